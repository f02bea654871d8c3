namespace Kelvarn.AI.Targets;

using System.Numerics;
using Kelvarn.AI.Buildings;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;

/// <summary>
/// Answers weapons, missiles and abilities who is on the field. Whoever asks for several targets brings the list; what it held
/// before is gone.
/// </summary>
/// <param name="getTargets">Everybody on the field, platoons first; good until it is asked again.</param>
public sealed class TargetLocator(Battlefield battlefield, Targeting targeting, Func<List<ITarget>> getTargets)
{
    readonly List<(float Weight, int Place, ITarget Target)> ranking = [];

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
    /// <param name="fits">Who else doesn't count.</param>
    public ITarget? FindTarget(in FindTargetingArgs args, Func<ITarget, bool>? fits = null)
    {
        (ITarget? Target, float Weight) best = default;
        foreach (var target in getTargets())
        {
            if (!TargetUtility.IsValidTarget(target, args) || fits?.Invoke(target) == false)
                continue;
            var weight = targeting.GetWeight(target, args);
            if (best.Target is null || weight.CompareTo(best.Weight) > 0)
                best = (target, weight);
        }
        return best.Target;
    }

    /// <summary>The best target around a place; among equals the first.</summary>
    public ITarget? FindTarget(in FindTargetArgs args)
    {
        Rank(args);
        return ranking.Count > 0 ? ranking[0].Target : null;
    }

    /// <summary>All that a weapon can hit, best first.</summary>
    public void FindTargets(in FindTargetingArgs args, List<ITarget> found)
    {
        ranking.Clear();
        foreach (var target in getTargets())
        {
            if (TargetUtility.IsValidTarget(target, args))
                ranking.Add((targeting.GetWeight(target, args), ranking.Count, target));
        }
        SortRanking();
        TakeRanking(found);
    }

    /// <summary>All targets around a place, best first.</summary>
    public void FindTargets(in FindTargetArgs args, List<ITarget> found)
    {
        Rank(args);
        TakeRanking(found);
    }

    /// <summary>Everybody of these sides whom a ball around a point touches.</summary>
    public void FindTargetsInRadius(Vector3 position, float radius, BattleRole role, List<ITarget> found)
    {
        found.Clear();
        foreach (var target in getTargets())
        {
            if ((role & target.Role) != 0
                && Vector3.Distance(position, target.Position) < target.Radius + radius
                && target.Targetable)
            {
                found.Add(target);
            }
        }
    }

    /// <summary>Everybody of these sides whose centre lies in a shape on the ground, the hidden and the dead included.</summary>
    public void FindTargetsInPolygon(IReadOnlyList<Vector3> points, BattleRole role, List<ITarget> found)
    {
        found.Clear();
        foreach (var target in getTargets())
        {
            if ((role & target.Role) == target.Role && TargetUtility.IsPointInPolygonXZ(target.Position, points))
                found.Add(target);
        }
    }

    public void FindBuildingsIntersectingLine(Vector3 lineStart, Vector3 lineEnd, List<ITarget> found)
    {
        found.Clear();
        foreach (var target in getTargets())
        {
            if (target is Building { Targetable: true } && TargetUtility.IsIntersecting(target, lineStart, lineEnd))
                found.Add(target);
        }
    }

    void Rank(in FindTargetArgs args)
    {
        ranking.Clear();
        foreach (var target in getTargets())
        {
            if (TargetUtility.IsValidTarget(target, args))
                ranking.Add((TargetUtility.CalculeWeight(target, args, battlefield.MaxDistance), ranking.Count, target));
        }
        SortRanking();
    }

    // Equals stay in the order of the field, so that a battle takes the same course every time.
    void SortRanking() => ranking.Sort(static (a, b) =>
        a.Weight.CompareTo(b.Weight) is var order and not 0 ? -order : a.Place.CompareTo(b.Place));

    void TakeRanking(List<ITarget> found)
    {
        found.Clear();
        foreach (var (_, _, target) in ranking)
            found.Add(target);
    }
}
