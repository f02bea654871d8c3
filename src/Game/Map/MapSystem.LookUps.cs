namespace Kelvarn.Systems;

using Kelvarn.Alliance;
using Kelvarn.ControlTiles;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.PVEGenericBase;
using Quorvel.App;

// Questions about tiles. None of them asks the service.
public sealed partial class MapSystem
{
    public IReadOnlyDictionary<long, MapEntity> GetAllMapEntities() => mapEntities;

    public IReadOnlyDictionary<long, MapPVEGenericBase> GetAllPVEEntities() => pveEntities;

    /// <summary>Where the bases stand, by their players' keys.</summary>
    public IReadOnlyDictionary<long, Coord> GetAllPVPEntities() => pvpEntities;

    /// <summary>What covers a tile; an empty one when nothing does.</summary>
    public MapEntity GetTileAt(Coord coord) =>
        entitiesLocation.TryGetValue(coord, out var key) && mapEntities.TryGetValue(key, out var entity)
            ? entity
            : new MapEntity(coord.X, coord.Y);

    /// <summary>Whether the player knows of it: what covers several tiles shows once the fog over its first has lifted.</summary>
    public static bool IsSeen(MapEntity entity) => FogSwitch.IsOff || Player.PlayerMapRegion.IsGameCoordUncovered(entity.Origin);

    public MapEntity.EntityType GetTileType(Coord coord) => GetTileAt(coord).Type;

    public long GetEntityKey(Coord coord) => entitiesLocation.GetValueOrDefault(coord);

    public PlayerMapMetadata? GetPlayerInfo(Coord coord) => GetTileAt(coord) as PlayerMapMetadata;

    /// <summary>The player's own base.</summary>
    public PlayerMapMetadata? GetPlayerInfo() => LocalPlayerLocation is { } home ? GetPlayerInfo(home) : null;

    public ResourceInfo? GetResouceInfo(Coord coord) => GetTileAt(coord) as ResourceInfo;

    public MapPVEGenericBase? GetPveGenericTileData(Coord coord) => GetTileAt(coord) as MapPVEGenericBase;

    public PVECampaignEntity? GetPVECampaignEntity(Coord coord) => GetTileAt(coord) as PVECampaignEntity;

    public MonumentEntity? GetMonumentEntity(Coord coord) => GetTileAt(coord) as MonumentEntity;

    public MapControlTile? GetControlTileData(Coord coord) => GetTileAt(coord) as MapControlTile;

    public WarFactory.WarFactory? GetWarFactoryData(Coord coord) => GetTileAt(coord) as WarFactory.WarFactory;

    public WarDepotEntity? GetWarDepotEntity(Coord coord) => GetTileAt(coord) as WarDepotEntity;

    /// <summary>What a tile is to the player.</summary>
    public TileDiplomacy GetPlayerDiplomacy(Coord tileCoord)
    {
        if (GetPlayerInfo(tileCoord) is not { } other)
            return TileDiplomacy.Neutral;
        if (tileCoord == Player.PlayerLocation.HomeLocation)
            return TileDiplomacy.Self;
        var own = Player.PlayerAlliance.IsPlayerMemberGuild() ? Manager.LocalPlayer.Read<GuildTies>().GuildId ?? "" : "";
        return own.Length > 0 && own == other.AllianceName ? TileDiplomacy.Friendly : TileDiplomacy.Enemy;
    }

    /// <summary>What a tile is to somebody else's base.</summary>
    public TileDiplomacy GetPlayerDiplomacy(Coord playerCoord, Coord tileCoord)
    {
        if (GetPlayerInfo(tileCoord) is not { } other)
            return TileDiplomacy.Neutral;
        if (playerCoord == tileCoord)
            return TileDiplomacy.Self;
        var alliance = GetPlayerInfo(playerCoord)?.Adjacency.AdjacencyAllianceName ?? "";
        return alliance.Length > 0 && alliance == other.Adjacency.AdjacencyAllianceName
            ? TileDiplomacy.Friendly
            : TileDiplomacy.Enemy;
    }

    public MapZoneGroupDefinition? GetZoneGroupFromCoord(Coord coord) =>
        Definitions.GetMapDefinition(MapType)?.GetZoneGroup(Definitions.Tables, coord);

    /// <summary>The number of the zone, 0 outside of all.</summary>
    public byte GetZoneIndexFromCoord(Coord coord) => Definitions.GetMapDefinition(MapType)?.GetZoneIndex(coord) ?? 0;

    public static bool CanMoveToZone(MapZoneGroupDefinition from, MapZoneGroupDefinition to) => from.CanMoveTo(to);

    /// <param name="action">One of the names in <see cref="MapZoneGroupDefinition"/>.</param>
    public static bool CanPerformActionInZone(string action, MapZoneGroupDefinition zone) => zone.CanPerform(action);
}
