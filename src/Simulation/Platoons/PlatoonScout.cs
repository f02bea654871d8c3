/*
 * Works out where a platoon would end up if it followed an order, without moving it. Scout turns
 * the order into a goal and a stop distance, searches a path at once, and lets the flood fill
 * place the units around the path's end. A null result means that the order has no usable target,
 * while a report without success means that no path or no room was found.
 */
namespace Kelvarn.AI.Platoons;

using System.Numerics;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;

/// <summary>Where the members of a platoon would stand after an order.</summary>
/// <param name="TargetId">Whom the order is aimed at; nobody for a move.</param>
public sealed record ScoutReport(bool Success, int PlatoonSize, AIGuid TargetId, IReadOnlyList<Vector3> Positions);

/// <summary>Plans an order to a platoon before it is given.</summary>
public sealed class PlatoonScout(
    AStarScheduler pathSearches, CostMap costMap, Battalion battalion, FloodFill floodFill, BattleRole role, int memberWidth)
{
    /// <summary>
    /// Both objects are reused and overwritten by each Scout call, so calls on one scout must not
    /// overlap.
    /// </summary>
    readonly PathFindingInputScout pathFindingInput = new(role);
    readonly PathFindingOutput pathFindingOutput = new();

    /// <summary>The plan; none when the order has no such target.</summary>
    public ScoutReport? Scout(PlatoonCommand command, Vector3 platoonPosition, int platoonSize, float weaponRange)
    {
        if (FindGoal(command, weaponRange) is not var (targetId, goal, stopDistance))
            return null;

        // The platoon's own tiles are left out, or it would stand in its own way at the start.
        pathFindingInput.IgnoredTiles = costMap.FindOwnTiles(command.PlatoonId.Value);
        pathFindingInput.StartPosition = platoonPosition;
        pathFindingInput.TargetPosition = goal;
        pathFindingInput.StopWithinDistanceFromTarget = stopDistance;
        pathSearches.DoImmediate(pathFindingInput, pathFindingOutput);

        // Without a path the flood fill is not run and the list stays empty. A path without points
        // makes the platoon's present place the start of the fill.
        var positions = new List<Vector3>();
        var success = pathFindingOutput.PathFound && floodFill.FindPositions(
            pathFindingOutput.Path.Count > 0 ? pathFindingOutput.Path[^1] : platoonPosition,
            platoonSize,
            positions,
            command is AttackWithPlatoon,
            stopDistance,
            command is AttackWithPlatoon ? goal : Vector3.Zero,
            memberWidth,
            role == BattleRole.Attacker ? SearchDirection.ToEast : SearchDirection.ToWest);
        return new ScoutReport(success, platoonSize, targetId, positions);
    }

    (AIGuid TargetId, Vector3 Goal, float StopDistance)? FindGoal(PlatoonCommand command, float weaponRange)
    {
        if (command is MovePlatoon move)
            return (AIGuid.Default, move.TargetPosition, 0);
        if (command is not AttackWithPlatoon attack)
            return null;
        if (costMap.LookUpBuilding(attack.TargetId.Value, out var building))
        {
            // The anchor is the corner with the lowest coordinates. With anchor X 10, width 4 and
            // range 6, the centre lies at X 12 and the stop distance is 2 + 6 = 8.
            var (anchor, size) = (building.Anchor, building.Size);
            var centre = new Vector3(anchor.X + size.Width * 0.5f, 0, anchor.Z + size.Length * 0.5f);
            return (attack.TargetId, centre, size.Width * 0.5f + weaponRange);
        }
        // Takes the target's place as it is now; a radius of 1 and a range of 6 stop the path
        // within 7.
        return battalion.TryGetTarget(attack.TargetId, out var target)
            ? (target.Id, target.Position, target.Radius + weaponRange)
            : null;
    }
}
