/*
 * Sends a walker, a tank and an aircraft across a map with a wall and checks that they arrive, and
 * that repeated marches allocate nothing. Each call of March schedules one search for every unit,
 * then steps scheduler and movers together. When a search is answered, its OnComplete hands the
 * path to the unit's mover. Movers, inputs and outputs are made once and shared by all marches.
 */
namespace Kelvarn.Tests.Navigation;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;

public class MarchTests
{
    [Fact]
    public void Armies_find_their_ways_and_follow_them_without_using_up_memory()
    {
        var map = new CostMap(30, 30);
        map.AddObstacles([new(new(10, 5), new(3, 20), BlockerType.Heavy, BattleRole.Defender)]);
        var scheduler = new AStarScheduler(new AStarSimple(map), new AStarDirectional(map), maxNodesPerUpdate: 50);
        var (start, tank, flying) = (new Vector3(2, 0, 15), new TankNavData(1, 3, 120, 2), new FlyingNavData(1, 3, 120, 2));
        (IPathTraverser Mover, PathFindingInput Input)[] army =
        [
            (
                new PathTraverserBiped(new AIGuid(0), start, Vector3.UnitX, map, new BipedNavData(1, 2, 90)),
                new PathFindingInputTroop(BattleRole.Attacker)),
            (
                new PathTraverserTank(new AIGuid(1), start, Vector3.UnitX, map, tank),
                new PathFindingInputTank(tank, BattleRole.Attacker)),
            (
                new PathTraverserFlying(start, Vector3.UnitX, flying),
                new PathFindingInputFlying(flying, BattleRole.Attacker)),
        ];
        var ways = army.Select(_ => new PathFindingOutput()).ToArray();
        for (var i = 0; i < army.Length; i++)
        {
            var ((mover, input), way) = (army[i], ways[i]);
            // Set once rather than in March, where a new lambda for each search would itself be an
            // allocation. Both captured variables are declared inside the loop, so each callback
            // keeps its own pair.
            input.OnComplete = () => mover.Init(way.Path, null);
        }

        // Stays outside the measurement because buffers may still grow here; the measured marches
        // have to manage with what exists by then.
        March(new Vector3(25, 0, 15));
        Assert.Equal(0, Allocations.Of(() =>
        {
            March(start);
            March(new Vector3(25, 0, 15));
        }));
        Assert.All(army, unit => Assert.InRange(Vector3.Distance(unit.Mover.Get().Position, new Vector3(25, 0, 15)), 0, 0.75f));

        void March(Vector3 goal)
        {
            for (var i = 0; i < army.Length; i++)
            {
                var (mover, input) = army[i];
                (input.StartPosition, input.TargetPosition) = (mover.Get().Position, goal);
                scheduler.Schedule(input, ways[i], SearchPriorityLevel.Normal, i);
            }
            for (var step = 0; step < 2000; step++)
            {
                scheduler.Update(0.02f);
                foreach (var (mover, _) in army)
                {
                    // A mover that has arrived is left alone until its next path is handed to
                    // Init.
                    if (!mover.Get().Done)
                        mover.Update(0.02f);
                }
            }
        }
    }
}
