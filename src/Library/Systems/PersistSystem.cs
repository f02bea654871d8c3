namespace XKCore;

using Kelvarn;
using Kelvarn.Engine;

/// <summary>
/// Starts the systems of the library. Its host calls <see cref="Init"/>, gives each system its driver, calls
/// <see cref="FinalizeSystemsInitialization"/>, and <see cref="Teardown"/> at the end.
/// </summary>
public sealed class PersistSystem : Component
{
    public static readonly LogTag PersistSystemTag = new("PersistSystem");

    /// <summary>Makes the systems, in the order in which they start.</summary>
    public IReadOnlyList<Func<Component>> PersistentPrefabs { get; init; } = [];

    public IReadOnlyList<IPersistSystem> PersistSystems { get; private set; } = [];

    public static PersistSystem? Instance => Game.Current.Find<PersistSystem>();

    public void Init()
    {
        Game.Current.Set(this);
        List<IPersistSystem> systems = [];
        PersistSystems = systems;
        Name = "PersistSystem";
        Object.IsPersistent = true;
        foreach (var template in PersistentPrefabs)
        {
            var made = Stage.Current.Instantiate(template, Object);
            if (made is IPersistSystem system)
            {
                systems.Add(system);
                system.InitSystem();
            }
            else
            {
                XKDebug.LogErrorFormat(PersistSystemTag, "{0} does not support IPersistSystem!", made.Name);
            }
        }
    }

    public void FinalizeSystemsInitialization()
    {
        foreach (var system in PersistSystems)
            system.StartSystem();
    }

    public void Teardown()
    {
        foreach (var system in PersistSystems)
            system.UnregisterWithQuorvel();
        Object.Destroy();
        Game.Current.Remove(this);
    }
}
