/*
 * Gives Tables its unit, troop, tier, special operations and faction tables, each made once with
 * the instance; tiers and factions pass the delegate that turns a row into a definition.
 */
namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public UnitTable Units { get; } = new();

    public TroopTable Troops { get; } = new();

    public Table<TroopTierDefinition> TroopTiers { get; } =
        new("troops_tiers", "GetTroopTierDefinition", row => new(row), rowName: "tropo tier definition");

    public SpecialOpsSetDefinition SpecialOps { get; } = new();

    public Table<FactionDefinition> Factions { get; } = new("factions", "GetFactionDefinition", row => new(row));
}
