/*
 * Answers what lies on the world map: areas, zones, points of interest, resource tiles, monuments
 * and war depots. Requests go directly to the tables in Tables, and a lookup that finds nothing
 * can return null. Fog and the war depot rules exist once and need no key, while areas and spawns
 * are both keyed by map type.
 */
namespace Kelvarn.Systems;

using Kelvarn.Definitions;

/// <summary>The world map and what stands on it.</summary>
public sealed partial class DefinitionSystem
{
    public AreaDefinition? GetMapDefinition(string mapType) => Tables.Areas.Get(mapType);

    public IReadOnlyDictionary<string, MapZoneGroupDefinition> GetAllMapZoneGroupDefinitions() => Tables.MapZones;

    /// <summary>
    /// Expects the key of the group itself; when only a zone's key is known, use
    /// GetMapZoneGroupByZoneKey.
    /// </summary>
    public MapZoneGroupDefinition? GetMapZoneGroupByKey(string key) => Tables.MapZones.Get(key);

    /// <summary>
    /// Goes from a zone to the group that holds it through the ByZone index.
    /// </summary>
    public MapZoneGroupDefinition? GetMapZoneGroupByZoneKey(string key) => Tables.MapZones.ByZone.Get(key);

    /// <summary>
    /// Takes the category's definition, not its name, so the result of
    /// GetObjectiveCategoryDefinition can be passed in directly, null included.
    /// </summary>
    public MapZoneGroupDefinition? GetMapZoneFromCategoryName(ObjectiveCategoryDefinition? def) => Tables.MapZones.GetFromCategory(def);

    public FogConfigDefinition GetFogConfigDefinition() => Tables.Fog;

    public PointOfInterestDefinition? GetPointOfInterestDefinition(string key) => Tables.PointsOfInterest.Get(key);

    public IReadOnlyDictionary<string, PointOfInterestDefinition> GetAllPointOfInterestDefinitions() => Tables.PointsOfInterest;

    public ResourceTileDefinition? GetResourceTileDefinition(string key) => Tables.ResourceTiles.Get(key);

    public IReadOnlyDictionary<string, ResourceTileDefinition> GetAllResourceTileDefinitions() => Tables.ResourceTiles;

    public MapSpawnsStaticDefinition? GetMapSpawnStaticDefinition(string mapType) => Tables.MapSpawns.Get(mapType);

    public IReadOnlyDictionary<string, MapMonumentDefinition> GetAllMapMonumentDefinitions() => Tables.MapMonuments.All;

    /// <summary>
    /// Holds the general rules for depots, member bonuses among them; the depots on the map come
    /// from GetAllMapWarDepotDefinitions.
    /// </summary>
    public WarDepotsDefinitions WarDepotDefinitions => Tables.WarDepots;

    public IReadOnlyDictionary<string, MapWarDepotDefinition> GetAllMapWarDepotDefinitions() => Tables.MapWarDepots;

    /// <summary>What exactly so many members of an alliance in one depot bring; nothing between the steps.</summary>
    public WarDepotMemberBonus? GetMemberBonusForMemberCount(int numMembers) => Tables.WarDepots.GetMemberBonus(numMembers);

    public PveGenericDefinition? GetPveGenericDefinition(string key) => Tables.PveGeneric.Get(key);

    public BattleVariationDefinition? GetBattleVariationDefinition(string key) => Tables.BattleVariations.Get(key);

    public IReadOnlyDictionary<string, BattleVariationDefinition> GetAllBattleVariationDefinition() => Tables.BattleVariations;
}
