namespace Kelvarn.AI.Targets;

using Kelvarn.AI.Events;

/// <summary>Answers weapons, missiles and abilities who is on the field.</summary>
/// <param name="getTargets">Everybody on the field, platoons first; good until it is asked again.</param>
public sealed class TargetLocator(Targeting targeting, Func<IReadOnlyList<ITarget>> getTargets)
{
    public ITarget? FindTargetById(AIGuid id)
    {
        foreach (var target in getTargets())
        {
            if (target.Id == id)
                return target;
        }
        return null;
    }

    /// <summary>The target that is worth most to a weapon; among equals the first.</summary>
    public ITarget? FindTarget(in FindTargetingArgs args)
    {
        ITarget? best = null;
        var bestWeight = float.NegativeInfinity;
        foreach (var target in getTargets())
        {
            if (!target.Targetable
                || (args.Role | target.Role) != args.Role
                || (args.AttackType | target.OwnType) != args.AttackType)
            {
                continue;
            }
            var weight = targeting.GetWeight(target, args);
            if (weight > bestWeight)
                (best, bestWeight) = (target, weight);
        }
        return best;
    }
}
