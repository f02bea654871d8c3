/*
 * Keeps one component of a type where the current game can find it. Created registers it and
 * throws if another is there already, Destroyed takes it out again, and Instance looks it up. When
 * there is none, Instance logs an error and returns null, so callers must be ready for that.
 */
namespace Kelvarn.Debug;

using Kelvarn.Engine;

/// <summary>Something of which a game has at most one, and which complains when there are two.</summary>
public abstract class ExplicitSingletonComponent<T> : Component where T : ExplicitSingletonComponent<T>
{
    public static bool InstanceExists => Game.Current.Find<T>() is not null;

    public static T? Instance
    {
        get
        {
            if (!InstanceExists)
                Log.Error($"You are trying to access a Singleton that has not been initialised (of type {typeof(T).FullName}). "
                    + "This may be becuase of an initialisation order issue. Don't reach for it while components are being created.");
            return Game.Current.Find<T>();
        }
    }

    protected override void Created()
    {
        if (InstanceExists)
            throw new InvalidOperationException("Attempting to set an instance on a singleton when one is already set.");
        Game.Current.Set((T)this);
    }

    protected override void Destroyed()
    {
        // One that Created refused was never registered, and must not take the first one out with
        // it.
        if (Game.Current.Find<T>() == this)
            Game.Current.Remove((T)this);
    }
}
