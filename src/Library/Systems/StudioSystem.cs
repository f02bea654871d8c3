namespace XKCore;

using Kelvarn;
using Kelvarn.Engine;
using Quorvel;

/// <summary>What all systems have in common. Each has a static <c>Instance</c> besides, which says what is wrong when there is none.</summary>
public abstract class StudioSystem<TSystem, TDriver> : Component, IPersistSystem<TDriver>
    where TSystem : StudioSystem<TSystem, TDriver>
    where TDriver : class
{
    TDriver? driver;

    /// <summary>The system once it is initialised, until it is destroyed.</summary>
    public static TSystem? Existing => Game.Current.Find<TSystem>();

    protected bool HasDriver => driver is not null;

    protected TDriver Driver => driver ?? throw new InvalidOperationException($"{typeof(TSystem).Name} has no driver.");

    public void SetDriver(TDriver systemDriver) => driver = systemDriver;

    public virtual void InitSystem() => Game.Current.Set((TSystem)this);

    public virtual void StartSystem()
    {
    }

    public virtual void RegisterWithQuorvel(Action<Error> callback) => callback(Error.NONE);

    public virtual void UnregisterWithQuorvel()
    {
    }

    protected override void Destroyed()
    {
        if (Existing == this)
            Game.Current.Remove((TSystem)this);
    }
}
