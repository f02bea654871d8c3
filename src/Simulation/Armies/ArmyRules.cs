namespace Kelvarn.Battle;

using Kelvarn.AI;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Targets;
using Kelvarn.Definitions;

/// <summary>By what rows become fighters.</summary>
/// <param name="TroopClassesCount">The player has earned that the classes of troops count when they attack.</param>
/// <param name="HeroClassesCount">The same for heroes.</param>
public sealed record ArmyRules(Tables Tables, bool TroopClassesCount = true, bool HeroClassesCount = true)
{
    /// <summary>A battle in which classes are as strong, and weapons choose, as the tables say. Nobody is on it yet.</summary>
    public AI.API.Battle OpenField(int width, int length, int seed = 0) => new(
        width,
        length,
        new Queue<AICommand>(),
        new DamageRPSModifiers(RPSTypeDefinition.GetRPSModifiers(Tables.RPSTypes), defaultValue: 1),
        WeighTargets(),
        seed);

    /// <summary>Whom each kind of weapon prefers.</summary>
    public Targeting WeighTargets() => new(Tables.Targeting.Values.ToDictionary(type => type.Key, Weigh));

    static TargetWeight Weigh(TargetingDefinition type) => new(
        type.ColumnWeight,
        type.TroopWeight,
        type.HeroWeight,
        type.SupportWeight,
        type.FortificationWeight,
        type.BuildingWeight,
        type.HealthWeight,
        type.PowerWeight,
        type.ChargeWeight);
}
