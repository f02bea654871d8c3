namespace Quorvel.App;

/// <summary>A part of the world that the client watches. The session hands it what the service says about it.</summary>
public abstract class Area
{
    /// <summary>The areas that are watched, by name.</summary>
    public static IReadOnlyDictionary<string, Area> Instances => Watched.Current.Areas;

    public static Area? Instance(string name) => Instances.GetValueOrDefault(name);

    /// <summary>Forgets an area. The service isn't told.</summary>
    public static void RemoveInstance(string name) => Watched.Current.Areas.Remove(name);

    /// <summary>Forgets all areas. The service isn't told.</summary>
    public static void Release() => Watched.Current.Areas.Clear();

    /// <summary>Stops watching.</summary>
    public abstract void UnregisterListener(ReqDel? callback);

    public abstract void OnUpdate(PayloadArea? payload);

    public abstract void OnDispatch(string type, byte[]? data);

    public abstract void OnDestroy();

    public abstract void OnEntityEnter(int layer, AreaEntity entity);

    public abstract void OnEntityExit(int layer, AreaEntity entity);

    public abstract void OnEntityMove(int layer, byte[]? srcLoc, AreaEntity entity);

    public abstract void OnEntityUpdate(int layer, AreaEntity entity);

    sealed class Watched
    {
        public static Watched Current => Kelvarn.Game.Current.GetOrCreate<Watched>();

        public Dictionary<string, Area> Areas { get; } = [];
    }
}
