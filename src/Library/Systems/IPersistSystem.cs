namespace XKCore;

using Quorvel;

/// <summary>A service of the library: one instance, which lives through all scenes.</summary>
public interface IPersistSystem
{
    /// <summary>Comes right after it was made; there is no driver yet.</summary>
    void InitSystem();

    /// <summary>Comes once all systems exist and have their drivers.</summary>
    void StartSystem();

    /// <summary>Listens to the session from now on.</summary>
    void RegisterWithQuorvel(Action<Error> callback);

    void UnregisterWithQuorvel();
}

/// <typeparam name="TDriver">What the system asks its game.</typeparam>
public interface IPersistSystem<in TDriver> : IPersistSystem
{
    void SetDriver(TDriver systemDriver);
}
