/*
 * Gives access to the tables for damage effects, RPS types and their matrix, buffs, special
 * attacks and targeting, as single entries that may be null or as whole tables that are not
 * copied.
 */
namespace Kelvarn.Systems;

using Kelvarn.Battle;
using Kelvarn.Definitions;

/// <summary>How hits look and count, and whom weapons prefer.</summary>
public sealed partial class DefinitionSystem
{
    public DamageEffectDefinition? GetDamageEffect(string key) => Tables.DamageEffects.Get(key);

    public RPSTypeDefinition? GetRPSTypeDefinition(string key) => Tables.RPSTypes.Get(key);

    public IReadOnlyDictionary<string, RPSTypeDefinition> GetAllRPSTypesDefinitions() => Tables.RPSTypes;

    public RPSMatrixDefinition? GetRPSMatrixDefinition(string key) => Tables.RPSMatrix.Get(key);

    public IReadOnlyDictionary<string, RPSMatrixDefinition> GetAllRPSDefinition() => Tables.RPSMatrix;

    /// <summary>
    /// Describes the buff type itself; GetBuffsDefinitionsByType takes the type's name too, but
    /// reads the buffs from another table.
    /// </summary>
    public BuffsTypesDefinition? GetBuffsTypesDefinition(string name) => Tables.BuffsTypes.Find(name);

    /// <summary>
    /// The selection is made inside the Buffs table, so a change to how buffs are matched to a type
    /// belongs there.
    /// </summary>
    public IReadOnlyList<BuffsDefinition> GetBuffsDefinitionsByType(string name) =>
        Tables.Buffs.GetBuffsDefinitionsByType(name);

    public SpecialAttackDefinition? GetSpecialAttackDefinition(string key) => Tables.SpecialAttacks.Get(key);

    public IReadOnlyDictionary<string, SpecialAttackDefinition> GetAllSpecialAttackDefinition() => Tables.SpecialAttacks;

    public TargetingDefinition? GetTargetingDefinition(string key) => Tables.Targeting.Get(key);

    public IReadOnlyDictionary<string, TargetingDefinition> GetAllTargetingDefinition() => Tables.Targeting;
}
