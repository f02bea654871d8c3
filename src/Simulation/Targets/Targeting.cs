/*
 * Turns a row of the targeting table into one number per target, by which TargetLocator and
 * TargetUtility put their candidates in order. Both public methods look the row up by the
 * targeting type, give 0 if there is none, and leave the common sum to the private overload. The
 * charge of an ability is added only for a target on the field, so a charged hero can weigh
 * differently before a battle and in it.
 */
namespace Kelvarn.AI.Targets;

using Kelvarn.Battle;

/// <summary>Ranks targets by what a weapon or an ability prefers. The highest weight is shot at first.</summary>
public sealed class Targeting(IReadOnlyDictionary<string, TargetWeight> targetWeights)
{
    // Nobody prefers the dead.
    const float DeadWeight = -500;

    public float GetWeight(ITarget target, in FindTargetingArgs args) =>
        targetWeights.TryGetValue(args.TargetingType, out var weights)
            ? GetWeight(weights, target.Layer, args.Layer, target.TargetCategory, target.HealthPercentage, target.Power)
                + target.ChargePercentage * weights.ChargeWeight
            : 0;

    /// <summary>The same before a battle, to show whom a platoon would pick.</summary>
    public float GetWeightByPlatoonData(PlatoonData target, in FindTargetingArgs args) =>
        targetWeights.TryGetValue(args.TargetingType, out var weights)
            ? GetWeight(
                weights,
                target.Layer,
                args.Layer,
                target.PlatoonMetaData.TargetCategory,
                target.Stats.HealthPercent,
                target.Stats.Power)
            : 0;

    static float GetWeight(TargetWeight weights, int targetLayer, int soughtLayer, string category, float health, float power)
    {
        // Each sought column must be among the target's: sought 0b011 against 0b001 earns nothing,
        // while a sought layer of 0 fits every target.
        var column = (targetLayer & soughtLayer) == soughtLayer ? weights.ColumnWeight : 0;
        var kind = category switch
        {
            TargetableCategory.FrontTroop => weights.TroopWeight,
            TargetableCategory.Hero => weights.HeroWeight,
            TargetableCategory.SupportTroop => weights.SupportWeight,
            TargetableCategory.Fortification => weights.FortificationWeight,
            TargetableCategory.Building => weights.BuildingWeight,
            _ => 0,
        };
        // At a HealthWeight of 10, health 0.5 gives 20 and health 0.1 gives 100. The test also
        // avoids a division by zero; what the dead get is one term of the sum and doesn't replace
        // the others.
        var wounds = health > float.Epsilon ? 1 / health * weights.HealthWeight : DeadWeight;
        return column + kind + wounds + power * weights.PowerWeight;
    }
}
