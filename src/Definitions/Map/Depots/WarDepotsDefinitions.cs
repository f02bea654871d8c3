/*
 * Loads the tables that describe war depots, and ties places on the map to kinds of depot. A place
 * names its kind, and the kind's WarDepotDefinition names its rows in the lane, mining and ruleset
 * tables, so lookups go from one key to the next. Load has to run before GetMemberBonus, which
 * searches the loaded rows.
 */
namespace Kelvarn.Definitions;

using Kelvarn.MapTypes;

/// <summary>All that the rules say about war depots, besides their places.</summary>
public sealed class WarDepotsDefinitions : ITuningTable
{
    public Table<WarDepotDefinition> WarDepots { get; } = new("war_depots", nameof(WarDepots), row => new(row));

    public Table<WarDepotLaneType> LaneTypeDefinitions { get; } =
        new("war_depots_lane_types", nameof(LaneTypeDefinitions), row => new(row));

    public Table<WarDepotMiningType> MiningTypeDefinitions { get; } =
        new("war_depots_mining_types", nameof(MiningTypeDefinitions), row => new(row));

    public Table<WarDepotRulesetType> RulesetTypeDefinitions { get; } =
        new("war_depots_ruleset_types", nameof(RulesetTypeDefinitions), row => new(row));

    public Table<WarDepotMemberBonus> MemberBonusDefinitions { get; } =
        new("war_depots_member_bonuses", nameof(MemberBonusDefinitions), row => new(row));

    public Table<WarDepotEvent> WarDepotEventDefinition { get; } =
        new("war_depot_events", nameof(WarDepotEventDefinition), row => new(row));

    public void Load(TuningReader tuning, Tables tables)
    {
        // Only tables in this array are loaded here: one that is added as a property has to be
        // added to it, too.
        foreach (var table in new ITuningTable[]
        {
            WarDepots, LaneTypeDefinitions, MiningTypeDefinitions, RulesetTypeDefinitions, MemberBonusDefinitions, WarDepotEventDefinition,
        })
        {
            table.Load(tuning, tables);
        }
    }

    /// <summary>What exactly so many members bring; nothing between the steps. Of several rows the last counts.</summary>
    public WarDepotMemberBonus? GetMemberBonus(int members) =>
        MemberBonusDefinitions.Values.LastOrDefault(bonus => bonus.RequiredMembers == members);
}

/// <summary>A depot's place on the map.</summary>
/// <param name="WarDepotTuningId">Its kind.</param>
public sealed record MapWarDepotDefinition(string WarDepotTuningId, Coord WarDepotLocation);

/// <summary>
/// The row's key is the name of the tile and gives the location, while its value is the key of the
/// kind in WarDepots.
/// </summary>
public sealed class MapWarDepotTable() : Table<MapWarDepotDefinition>("map_0_war_depots", "GetMapWarDepotDefinition", row =>
    new(row.ValueIn("war_depots"), TileName.ParseOrCorner(row.Key)));
