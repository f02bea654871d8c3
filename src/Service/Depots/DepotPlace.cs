namespace Kelvarn.Service.Depots;

using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.MapTypes;

/// <summary>A war depot's place on the map, and the rules by which it is held.</summary>
/// <param name="Id">What its group is called.</param>
sealed record DepotPlace(
    string Id, string Area, Coord Tile, WarDepotDefinition Kind, WarDepotLaneType Lanes, WarDepotMiningType Mining, WarDepotRulesetType Rules)
{
    /// <summary>The small ones are for beginners, who are left alone there by all but the computer.</summary>
    public bool IsForBeginners => Kind.WarDepotLevel <= 1;

    /// <summary>Nothing where no depot stands.</summary>
    public static DepotPlace? Find(Tables tables, string area, Coord tile) =>
        tables.MapWarDepots.Find($"{tile.X}_{tile.Y}") is { } place
        && tables.WarDepots.WarDepots.Find(place.WarDepotTuningId) is { } kind
        && tables.WarDepots.LaneTypeDefinitions.Find(kind.LaneType) is { } lanes
        && tables.WarDepots.MiningTypeDefinitions.Find(kind.MiningType) is { } mining
        && tables.WarDepots.RulesetTypeDefinitions.Find(kind.RulesType) is { } rules
            ? new DepotPlace(WarDepot.NameOf(area, tile.X, tile.Y), area, tile, kind, lanes, mining, rules)
            : null;

    /// <summary>The same by the name of its group.</summary>
    public static DepotPlace? Find(Tables tables, string id) => ReadId(id) is var (area, tile) ? Find(tables, area, tile) : null;

    /// <summary>Where the depot of a group stands, or stood.</summary>
    public static (string Area, Coord Tile)? ReadId(string id) =>
        id.Split('_') is [var area, "WarDepot", var x, var y] ? (area, new Coord(LevelKey.Number(x), LevelKey.Number(y))) : null;
}
