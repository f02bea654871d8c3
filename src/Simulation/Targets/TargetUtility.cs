namespace Kelvarn.AI.Targets;

using System.Numerics;
using Kelvarn.AI.AIMath;
using Kelvarn.AI.Nav;
using Kelvarn.Battle;

/// <summary>Which targets fit a search, and what they are worth. All but lines are measured on the ground.</summary>
public static class TargetUtility
{
    public static bool IsValidTarget(ITarget target, in FindTargetingArgs args) =>
        target.Targetable
        && (args.Role | target.Role) == args.Role
        && (args.AttackType | target.OwnType) == args.AttackType;

    public static bool IsValidTarget(ITarget target, in FindTargetArgs args) =>
        target.Targetable
        && (args.BattleRole | target.Role) == args.BattleRole
        && (args.AttackType | target.OwnType) == args.AttackType
        && (args.Layer == 0 || args.Layer == target.Layer)
        && IsTargetInValidRange(target, args.AttackerPosition, args.Range, args.InnerRange);

    /// <summary>Whether any part of the target is in reach.</summary>
    public static bool IsTargetInValidRange(ITarget target, Vector3 position, float range, float innerRange) =>
        RangeIsWithinXZ(position, target.Position, range + target.Radius, Math.Max(innerRange - target.Radius, 0));

    public static bool RangeIsWithinXZ(Vector3 a, Vector3 b, float range, float innerRange)
    {
        var distance = DistanceInXZSqrd(a, b);
        return innerRange * innerRange <= distance && distance <= range * range;
    }

    public static float DistanceInXZSqrd(Vector3 a, Vector3 b)
    {
        var (x, z) = (a.X - b.X, a.Z - b.Z);
        return x * x + z * z;
    }

    /// <summary>Whether a target stands within the angle of view.</summary>
    public static bool BestTarget(ITarget target, Vector3 attackerPosition, Vector3 forwardDirection, float viewAngle) =>
        Vector3Utility.Angle(forwardDirection, Helper.DirectionOnGround(target.Position - attackerPosition)) < viewAngle;

    /// <param name="maxDistance">The diagonal of the map. What is farther away than its square root is worth less than
    /// nothing for its distance.</param>
    public static float CalculeWeight(ITarget target, in FindTargetArgs args, float maxDistance)
    {
        var distance = Math.Max(DistanceInXZSqrd(args.AttackerPosition, target.Position), float.Epsilon);
        var isPreferred = !string.IsNullOrEmpty(args.PrefTarget)
            && target.TargetCategory.Contains(args.PrefTarget, StringComparison.Ordinal);
        return args.DistanceWeight * (1 - distance / maxDistance)
            + (1 - target.HealthPercentage) * args.HealthWeight
            + (isPreferred ? args.PrefTargetWeight : 0);
    }

    /// <summary>Whom a platoon would pick, before a battle; the list is left in that order, best first.</summary>
    public static PlatoonData? TryFindAttackableByPlatoonData(
        List<PlatoonData> targets, FindTargetingArgs args, Targeting targeting)
    {
        targets.Sort((a, b) =>
            targeting.GetWeightByPlatoonData(b, args).CompareTo(targeting.GetWeightByPlatoonData(a, args)));
        return targets.Count > 0 ? targets[0] : null;
    }

    /// <summary>Whether a point lies in a shape of any form. Of the points on its edge, some do.</summary>
    public static bool IsPointInPolygonXZ(Vector3 point, IReadOnlyList<Vector3> corners)
    {
        var isInside = false;
        for (var i = 0; i < corners.Count; i++)
        {
            var (from, to) = (corners[i], corners[i > 0 ? i - 1 : corners.Count - 1]);
            if (from.Z < point.Z != to.Z < point.Z
                && from.X + (point.Z - from.Z) / (to.Z - from.Z) * (to.X - from.X) < point.X)
            {
                isInside = !isInside;
            }
        }
        return isInside;
    }

    /// <summary>Whether a line that begins at a point and never ends passes through a target.</summary>
    public static bool IsIntersecting(ITarget target, Vector3 start, Vector3 end)
    {
        var direction = Vector3.Normalize(end - start);
        var along = Vector3.Dot(target.Position - start, direction);
        return along > 0 && Vector3.Distance(target.Position, start + direction * along) < target.Radius;
    }
}
