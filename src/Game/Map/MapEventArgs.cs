namespace Kelvarn.MapTypes;

using Kelvarn.Map;

/// <summary>Something on the map came, went or changed.</summary>
/// <param name="Coord">Its first tile.</param>
/// <param name="Entity">An empty one when nothing stands there any more.</param>
public sealed record MapEventArgs(MapEvent EventType, Coord Coord, MapEntity Entity);

public enum MapEvent
{
    PlayerLeftTile = 0,
    PlayerEnteredTile = 1,

    /// <summary>Something stood there before, as far as the map knew.</summary>
    PlayerEnteredTileFirstTime = 2,
    PlayerChanged = 3,
    PlayerMoved = 4,
    ResourceAdded = 5,
    ResouceRemoved = 6,
    ResourceChanged = 7,
    ControlTileAdded = 8,
    ControlTileChanged = 9,
    ControlTileRemoved = 10,
    PVEGenericBaseAdded = 11,
    PVEGenericBaseChanged = 12,
    PVEGenericBaseRemoved = 13,
    WarFactoryAdded = 14,
    WarFactoryChanged = 15,
    WarFactoryRemoved = 16,
    PVECampaignAdded = 17,
    PVECampaignChanged = 18,
    PVECampaignRemoved = 19,
    MonumentAdded = 20,
    MonumentChanged = 21,
    MonumentRemoved = 22,
    WarDepotAdded = 23,
    WarDepotChanged = 24,
    WarDepotRemoved = 25,
}

/// <summary>What is told of each kind of thing on the map.</summary>
/// <param name="Added">Also when the fog over it lifts.</param>
/// <param name="Removed">Also when it is hidden.</param>
sealed record MapEvents(MapEvent Added, MapEvent Changed, MapEvent Removed)
{
    static readonly Dictionary<MapEntity.EntityType, MapEvents> all = new()
    {
        [MapEntity.EntityType.Player] = new(MapEvent.PlayerEnteredTile, MapEvent.PlayerChanged, MapEvent.PlayerLeftTile),
        [MapEntity.EntityType.Resource] = new(MapEvent.ResourceAdded, MapEvent.ResourceChanged, MapEvent.ResouceRemoved),
        [MapEntity.EntityType.PVECampaign] =
            new(MapEvent.PVECampaignAdded, MapEvent.PVECampaignChanged, MapEvent.PVECampaignRemoved),
        [MapEntity.EntityType.ControlTile] =
            new(MapEvent.ControlTileAdded, MapEvent.ControlTileChanged, MapEvent.ControlTileRemoved),
        [MapEntity.EntityType.PVEGenericBase] =
            new(MapEvent.PVEGenericBaseAdded, MapEvent.PVEGenericBaseChanged, MapEvent.PVEGenericBaseRemoved),
        [MapEntity.EntityType.WarFactory] = new(MapEvent.WarFactoryAdded, MapEvent.WarFactoryChanged, MapEvent.WarFactoryRemoved),
        [MapEntity.EntityType.Monument] = new(MapEvent.MonumentAdded, MapEvent.MonumentChanged, MapEvent.MonumentRemoved),
        [MapEntity.EntityType.WarDepot] = new(MapEvent.WarDepotAdded, MapEvent.WarDepotChanged, MapEvent.WarDepotRemoved),
    };

    /// <summary>Nothing for an empty tile.</summary>
    public static MapEvents? Of(MapEntity entity) => all.GetValueOrDefault(entity.Type);
}
