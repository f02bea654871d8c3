/*
 * Gathers the tables about the map: fields, zones, fog, points of interest, spawns, monuments and
 * war depots. Each property is created with its Tables object and can't be replaced afterwards.
 * The generic tables are given a source name and a function that makes a definition of a row; the
 * others bring a type of their own.
 */
namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public ConvoyDefinition Convoys { get; } = new();

    public AreaTable Areas { get; } = new();

    public MapZoneTable MapZones { get; } = new();

    public FogConfigDefinition Fog { get; } = new();

    public PointOfInterestTable PointsOfInterest { get; } = new();

    public Table<ResourceTileDefinition> ResourceTiles { get; } =
        new("resourceTile", "GetResourceTileDefinition", row => new(row));

    public MapSpawnsTable MapSpawns { get; } = new();

    public MapMonumentTable MapMonuments { get; } = new();

    public WarDepotsDefinitions WarDepots { get; } = new();

    /// <summary>The places of the war depots, by their tiles, like 12_40.</summary>
    public MapWarDepotTable MapWarDepots { get; } = new();

    public Table<PveGenericDefinition> PveGeneric { get; } = new("pve_generic", "GetPveGenericDefinition", row => new(row));

    public Table<BattleVariationDefinition> BattleVariations { get; } =
        new("battle_pve_generic", "GetBattleVariationDefinition", row => new(row));
}
