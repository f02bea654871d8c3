namespace Kelvarn.Systems;

using Kelvarn.ControlTiles;
using Kelvarn.Convoys;
using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.PVEGenericBase;
using Quorvel;
using Area = Quorvel.App.Area;

// What stands where, as the service tells it.
public sealed partial class MapSystem
{
    readonly Dictionary<long, MapEntity> mapEntities = [];
    readonly Dictionary<Coord, long> entitiesLocation = [];
    readonly Dictionary<long, MapPVEGenericBase> pveEntities = [];
    readonly Dictionary<long, Coord> pvpEntities = [];

    /// <summary>Every convoy that anything on the map has told of, by its key. They stay when the map is left.</summary>
    public Dictionary<string, ConvoyNodeData> Convoys { get; } = [];

    public void OnAreaEntityEnter(Area area, int layer, object? location, AreaEntityType type, long key, object? data)
    {
        if (location is not Point2i place || data is not MsgPackMap card)
        {
            log.Warn("{0} {1} has no place or no document", type, key);
            return;
        }
        if (Decode(type, key, place as Point4i ?? new Point4i(place.X, place.Y, 1, 1), card) is { } entity)
            Enter(entity);
    }

    public void OnAreaEntityExit(Area area, int layer, object? location, AreaEntityType type, long key) => CleanTile(key);

    /// <summary>A base that moves away from where nobody knew of it comes from nowhere.</summary>
    public void OnAreaEntityMove(Area area, int layer, object? destination, object? source, AreaEntityType type, long key)
    {
        if (type != AreaEntityType.PLAYER || destination is not Point2i place)
        {
            log.Warn("Move Not implemented for {0} {1}", type, key);
            return;
        }
        if (mapEntities.GetValueOrDefault(key) is not PlayerMapMetadata before)
        {
            log.Warn("Actor Cannot be move because current location does not contain the target player key");
            return;
        }
        CleanTile(key);
        var moved = before.MovedTo(before.Area with { X = place.X, Y = place.Y });
        Store(moved);
        TriggerEvent(new MapEventArgs(MapEvent.PlayerMoved, moved.Origin, moved));
    }

    public void OnAreaEntityUpdated(Area area, int layer, object? location, AreaEntityType type, long key, object? data)
    {
        if (mapEntities.GetValueOrDefault(key) is not { } before)
        {
            log.Warn("Entity not found with key {0}", key);
            return;
        }
        if (data is not MsgPackMap card || Decode(type, key, before.Area, card) is not { } entity)
            return;
        Store(entity);
        TriggerEvent(new MapEventArgs(MapEvents.Of(entity)!.Changed, entity.Origin, entity));
    }

    /// <summary>Tells of something on the map, unless it lies under the fog.</summary>
    public void TriggerEvent(MapEventArgs change, bool checkFog = true)
    {
        if (!checkFog || FogSwitch.IsOff || Player.PlayerMapRegion.IsGameCoordUncovered(change.Coord))
            MapEventHandler.Raise(change);
    }

    /// <summary>The fog was switched on or off for the whole map.</summary>
    public void ToggleFog(bool isInForce)
    {
        var tiles = entitiesLocation.Keys.ToList();
        if (isInForce)
        {
            foreach (var tile in tiles.Where(tile => !Player.PlayerMapRegion.IsGameCoordUncovered(tile)))
                HideEntityAt(tile);
        }
        foreach (var tile in tiles)
            UncoverEntityAt(tile);
    }

    /// <summary>Forgets everything but the convoys.</summary>
    public void ClearEntities()
    {
        LOD2Map.Existing?.Options?.CloseTileOptions();
        foreach (var tile in entitiesLocation.Keys.ToList())
            HideEntityAt(tile);
        mapEntities.Clear();
        entitiesLocation.Clear();
        pveEntities.Clear();
        pvpEntities.Clear();
    }

    /// <summary>What a document says, or nothing when no such thing is known.</summary>
    static MapEntity? Decode(AreaEntityType type, long key, Point4i place, MsgPackMap card)
    {
        if (type == AreaEntityType.PLAYER)
            return new PlayerMapMetadata(BaseOnMap.Read(card)) { Id = key, Area = place };
        if (type != AreaEntityType.ELEMENT)
        {
            log.Warn("Unkown tileType on Event OnAreaEntityEnter = {0}", type);
            return null;
        }
        try
        {
            return NodeOnMap.Read(card).Kind switch
            {
                NodeOnMap.Resource => new ResourceInfo(ResourceOnMap.Read(card)) { Id = key, Area = place },
                NodeOnMap.Campaign => new PVECampaignEntity(CampaignOnMap.Read(card)) { Id = key, Area = place },
                NodeOnMap.Camp => new MapPVEGenericBase(CampOnMap.Read(card)) { Id = key, Area = place },
                NodeOnMap.Monument => new MonumentEntity(MonumentOnMap.Read(card)) { Id = key, Area = place },
                NodeOnMap.ControlTile => new MapControlTile(ControlTileOnMap.Read(card)) { Id = key, Area = place },
                NodeOnMap.WarFactory => new WarFactory.WarFactory(WarFactoryOnMap.Read(card)) { Id = key, Area = place },
                NodeOnMap.WarDepot => new WarDepotEntity(WarDepotOnMap.Read(card)) { Id = key, Area = place },
                null => throw new DocumentException("Node has no type"),
                _ => null,
            };
        }
        catch (DocumentException fault)
        {
            log.Error("{0}: {1}", key, fault.Message);
            return null;
        }
    }

    void Enter(MapEntity entity)
    {
        var wasTaken = Store(entity);
        var entered = wasTaken && entity is PlayerMapMetadata ? MapEvent.PlayerEnteredTileFirstTime : MapEvents.Of(entity)!.Added;
        TriggerEvent(new MapEventArgs(entered, entity.Origin, entity));
    }

    /// <returns>Whether one of its tiles was taken.</returns>
    bool Store(MapEntity entity)
    {
        mapEntities[entity.Id] = entity;
        var wasTaken = false;
        foreach (var tile in entity.Tiles)
        {
            wasTaken |= entitiesLocation.ContainsKey(tile);
            entitiesLocation[tile] = entity.Id;
        }
        if (entity is MapPVEGenericBase camp)
            pveEntities[entity.Id] = camp;
        if (entity is PlayerMapMetadata)
            pvpEntities[entity.Id] = entity.Origin;
        foreach (var convoy in entity.Convoys.Values.SelectMany(convoys => convoys))
        {
            if (Convoys.TryAdd(convoy.Id, convoy))
                Convoys.Remove(convoy.GetPreviousVersion());
        }
        return wasTaken;
    }

    void CleanTile(long key)
    {
        if (!mapEntities.Remove(key, out var entity))
            return;
        // Something else may have come to its tiles before the news that it went.
        foreach (var tile in entity.Tiles.Where(tile => entitiesLocation.GetValueOrDefault(tile) == key))
            entitiesLocation.Remove(tile);
        pveEntities.Remove(key);
        pvpEntities.Remove(key);
        var empty = new MapEntity(entity.Area.X, entity.Area.Y);
        TriggerEvent(new MapEventArgs(MapEvents.Of(entity)!.Removed, entity.Origin, empty));
    }

    void UncoverEntities(IReadOnlyList<Coord> regions)
    {
        var size = Player.PlayerMapRegion.GetRegionSize();
        foreach (var region in regions)
        {
            for (var i = 0; i < size * size; i++)
                UncoverEntityAt(new Coord(size * region.X + i / size, size * region.Y + i % size));
        }
    }

    void UncoverEntityAt(Coord tile)
    {
        if (entitiesLocation.ContainsKey(tile) && GetTileAt(tile) is { } entity && MapEvents.Of(entity) is { } events)
            TriggerEvent(new MapEventArgs(events.Added, tile, entity));
    }

    void HideEntityAt(Coord tile)
    {
        if (GetTileAt(tile) is { } entity && MapEvents.Of(entity) is { } events)
            TriggerEvent(new MapEventArgs(events.Removed, tile, entity), checkFog: false);
    }
}
