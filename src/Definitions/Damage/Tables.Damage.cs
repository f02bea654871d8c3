/*
 * Gathers the tables for damage effects, class factors, buffs and targeting; apart from Buffs,
 * each gets a delegate that builds a definition from a row. The name "rps_types" is also what
 * RPSTypeDefinition passes when it links its target classes.
 */
namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public Table<DamageEffectDefinition> DamageEffects { get; } =
        new("damage_effects", "GetDamageEffect", row => new(row), rowName: "damage effect definition");

    public Table<RPSMatrixDefinition> RPSMatrix { get; } = new("rps_matrix", "GetRPSMatrixDefinition", row => new(row));

    public Table<RPSTypeDefinition> RPSTypes { get; } = new("rps_types", "GetRPSTypeDefinition", row => new(row));

    public BuffsTable Buffs { get; } = new();

    public Table<BuffsTypesDefinition> BuffsTypes { get; } = new("buffs_types", "GetBuffsTypesDefinition", row => new(row));

    public Table<TargetingDefinition> Targeting { get; } = new("targeting", "GetTargetingDefinition", row => new(row));
}
