namespace Quorvel.App;

// What the service says of a watched area. The session calls these.
public sealed partial class Area
{
    public void OnUpdate(PayloadArea? payload)
    {
        if (payload is null)
            return;
        TakeOver(payload.Base, payload.Props, payload.Profile);
        Enter(payload.Incoming);
        ForEach(payload.Outgoing, OnEntityExit);
        ForEach(payload.Updated, (layer, entity) => TellUpdate(layer, Location(entity.Loc), entity));
    }

    public void OnDispatch(string type, byte[]? data) => NotifyT1(listener => listener.OnAreaDispatch(this, type, data));

    public void OnDestroy()
    {
        RemoveInstance(Name);
        NotifyT1(listener => listener.OnAreaDestroyed(this));
    }

    public void OnEntityEnter(int layer, AreaEntity entity)
    {
        var (location, data) = (Location(entity.Loc), Data(entity));
        NotifyT2(listener => listener.OnAreaEntityEnter(this, layer, location, entity.Type, entity.Key, data));
    }

    public void OnEntityExit(int layer, AreaEntity entity)
    {
        var location = Location(entity.Loc);
        NotifyT2(listener => listener.OnAreaEntityExit(this, layer, location, entity.Type, entity.Key));
    }

    /// <param name="srcLoc">Where it came from.</param>
    public void OnEntityMove(int layer, byte[]? srcLoc, AreaEntity entity)
    {
        var (destination, source) = (Location(entity.Loc), Location(srcLoc));
        NotifyT2(listener => listener.OnAreaEntityMove(this, layer, destination, source, entity.Type, entity.Key));
    }

    /// <summary>The entity's document changed; where it stands isn't said.</summary>
    public void OnEntityUpdate(int layer, AreaEntity entity) => TellUpdate(layer, null, entity);

    static object? Location(byte[]? bytes) => Manager.Driver.Deserialize(App.Category.AREA, "location", bytes);

    static object? Data(AreaEntity entity) => Manager.Driver.Deserialize(App.Category.AREA, EntityName(entity.Type), entity.Data);

    static void ForEach(IReadOnlyList<IReadOnlyList<AreaEntity>>? layers, Action<int, AreaEntity> tell)
    {
        for (var layer = 0; layer < layers?.Count; layer++)
        {
            foreach (var entity in layers[layer])
                tell(layer, entity);
        }
    }

    void TakeOver(InfoArea? info, byte[]? props, byte[]? profile)
    {
        if (Update(info, props, profile))
            NotifyT1(listener => listener.OnAreaUpdated(this));
    }

    void Enter(IReadOnlyList<IReadOnlyList<AreaEntity>>? layers) => ForEach(layers, OnEntityEnter);

    void TellUpdate(int layer, object? location, AreaEntity entity)
    {
        var data = Data(entity);
        NotifyT2(listener => listener.OnAreaEntityUpdated(this, layer, location, entity.Type, entity.Key, data));
    }
}
