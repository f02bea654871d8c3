namespace Kelvarn;

using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>Where the player's base stands.</summary>
public sealed class PlayerLocation
{
    /// <summary>The first one is his home.</summary>
    public IReadOnlyList<MapLocation> Locations { get; private set; } = [];

    /// <summary>His base has lost its place, as the land has changed.</summary>
    public bool PlayerEvicted { get; set; }

    public PlayerEvictedData? EvictedData { get; set; }

    public string HomeAreaId => Home?.AreaId ?? "";

    /// <summary>What players call the area.</summary>
    public string HomeAreaName => Home?.AreaName ?? "";

    public LocationType HomeAreaType => Home?.Type ?? LocationType.Other;

    /// <summary>The map of the area.</summary>
    public string HomeAreaMap => Home?.AreaType ?? "";

    public Coord HomeLocation => Home?.Location ?? default;

    /// <summary>The land around the base, after which it looks.</summary>
    public string HomeType
    {
        get
        {
            if (DefinitionSystem.Instance.Tables.Areas.Find(HomeAreaMap) is { } map)
                LOD2MapCollision.Read(LOD2MapCollision.Root + map.CollisionName, map.Width);
            return LOD2MapCollision.GetTerrainFeatureZone(HomeLocation.X, HomeLocation.Y) is { Length: > 0 } zone ? zone : "grasslands";
        }
    }

    MapLocation? Home => Locations.FirstOrDefault();

    /// <summary>The base stands on the lessons' land until the service tells where it really is.</summary>
    public void ApplyTutorialPlayerLocation()
    {
        if (DefinitionSystem.Instance.GetTutorialMapDefinition() is { } land)
            Locations = [new MapLocation(land.MapId, "", LocationType.Other, land.MapType, land.PlayerPosition)];
    }

    public void UpdatePlayerLocation()
    {
        var places = Manager.LocalPlayer.Read<Places>();
        Locations = [.. places.Locations.Select(place => MapLocation.Decode(place.Key, place.Value))];
        PlayerEvicted = places.IsEvicted;
        EvictedData = places.Eviction is { } eviction
            ? new PlayerEvictedData(
                eviction.OldAreaId,
                eviction.OldTile is { } tile ? new Coord(tile.X, tile.Y) : null,
                eviction.Timestamp,
                eviction.Type)
            : null;
    }
}

/// <summary>How a base lost its place.</summary>
/// <param name="EvictionTimestamp">In milliseconds since 1970.</param>
public sealed record PlayerEvictedData(string OldAreaId, Coord? OldCoord, long EvictionTimestamp, string EvictionType);
