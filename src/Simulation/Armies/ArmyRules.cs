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
    /// <summary>
    /// For a player, by what he has achieved. Rules that ask for nothing have classes count from his first battle on.
    /// </summary>
    /// <param name="getProgress">How far he is with an objective.</param>
    /// <param name="isSetCollected">Whether he was paid for all objectives of a zone.</param>
    public static ArmyRules For(Tables tables, Func<string, int> getProgress, Func<string, bool> isSetCollected)
    {
        var asked = tables.GameConfig.Get(GameConfigKey.class_rps_prerequisites, absent: "");
        return asked.Length == 0
            ? new ArmyRules(tables)
            : new ArmyRules(tables, getProgress(TroopDefinition.GetClassObjective(tables.GameConfig)) > 0, isSetCollected(asked));
    }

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
