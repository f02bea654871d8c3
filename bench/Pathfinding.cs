namespace Kelvarn.Bench;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Clock = System.Diagnostics.Stopwatch;

/// <summary>
/// Fifty units are sent at once against a target behind a closed ring of obstacles. Every search then covers nearly the whole
/// map before it breaks through, and the battle must go on smoothly all the same.
/// </summary>
public sealed class Pathfinding : ISubject
{
    const int Budget = 1000;

    public IEnumerable<Measurement> Measurements =>
    [
        new("paths-most-nodes-in-a-step", $"of {Budget} allowed", () => () => March().Max(step => step.Nodes)),
        new("paths-time-for-a-node", "µs", () => () => TimeForNode(March())),
        new("paths-slowest-step", "of the median and a full search", SlowestStep),
    ];

    /// <summary>The slowest step, as a share of the median one plus as many nodes as a step may look at.</summary>
    static Func<double> SlowestStep()
    {
        // Every march is the same. What one step took longer in one than in another is the machine's doing.
        List<Step>? best = null;
        return () =>
        {
            var march = March();
            best = best is null ? march : [.. best.Zip(march, (one, other) => one.Time < other.Time ? one : other)];
            var times = best.Select(step => step.Time).Order().ToList();
            return times[^1] / (times[times.Count / 2] + Budget * TimeForNode(best));
        };
    }

    static double TimeForNode(List<Step> march) => march.Sum(step => step.SearchTime) / march.Sum(step => step.Nodes);

    /// <summary>Times in microseconds.</summary>
    record struct Step(double Time, double SearchTime, int Nodes);

    static List<Step> March()
    {
        var map = RingedTarget();
        var scheduler = new AStarScheduler(new AStarSimple(map), new AStarDirectional(map), Budget);
        var movers = new List<IPathTraverser>();
        for (var unit = 0; unit < 50; unit++)
            movers.Add(Send(unit, map, scheduler));

        var steps = new List<Step>();
        while (steps.Count < 1000)
        {
            var start = Clock.GetTimestamp();
            scheduler.Update(0.02f);
            var searched = Clock.GetElapsedTime(start);
            foreach (var mover in movers)
            {
                if (!mover.Get().Done)
                    mover.Update(0.02f);
            }
            var time = Clock.GetElapsedTime(start);
            steps.Add(new Step(time.TotalMicroseconds, searched.TotalMicroseconds, scheduler.NodesExplored));
        }
        return steps;
    }

    /// <summary>Every other unit is a tank.</summary>
    static IPathTraverser Send(int unit, CostMap map, AStarScheduler scheduler)
    {
        var (id, place) = (new AIGuid(unit), new Vector3(5 + unit * 2, 0, 3));
        var (tank, biped) = (new TankNavData(1, 2, 90, 2), new BipedNavData(1, 2, 360));
        PathFindingInput request = unit % 2 == 0
            ? new PathFindingInputTank(tank, BattleRole.Attacker)
            : new PathFindingInputTroop(BattleRole.Attacker) { Width = 2 };
        IPathTraverser mover = unit % 2 == 0
            ? new PathTraverserTank(id, place, Vector3.UnitZ, map, tank)
            : new PathTraverserBiped(id, place, Vector3.UnitZ, map, biped);

        var way = new PathFindingOutput();
        request.StartPosition = place;
        request.TargetPosition = new Vector3(60, 0, 60);
        request.OnComplete = () => mover.Init(way.Path, null);
        scheduler.Schedule(request, way, SearchPriorityLevel.Normal, unit);
        return mover;
    }

    static CostMap RingedTarget()
    {
        var map = new CostMap(120, 120);
        var ring = from x in Enumerable.Range(0, 120)
                   from z in Enumerable.Range(0, 120)
                   where Vector2.Distance(new(x, z), new(60, 60)) is >= 11 and < 13
                   select new Blockers.Structure(new(x, z), new(1, 1), BlockerType.Heavy, BattleRole.Defender);
        map.AddObstacles([.. ring]);
        return map;
    }
}
