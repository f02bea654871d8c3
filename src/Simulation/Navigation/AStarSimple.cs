/*
 * Prices moves for the base class's search, which calls Prepare before IsSuccess and Cost; with a
 * single heading a node is just a cell, and turning costs nothing.
 */
namespace Kelvarn.AI.Nav;

using Kelvarn.AI.Platoons;

/// <summary>Finds ways for those who turn on the spot: infantry and scouts.</summary>
public sealed class AStarSimple(CostMap costMap) : AStar(costMap, headings: 1)
{
    const float NarrowPenalty = 5;

    BattleRole role;
    float width;
    IReadOnlySet<Tile>? ignored;
    float? stopDistance;

    protected override int Prepare(PathFindingInput input)
    {
        (role, width) = (input.Role, input.Width);
        ignored = input.IgnoredTiles is { Count: > 0 } tiles ? tiles : null;
        stopDistance = (input as PathFindingInputScout)?.StopWithinDistanceFromTarget;
        return 0;
    }

    protected override bool IsSuccess(Tile tile)
    {
        if (tile == Target)
            return true;
        var (dx, dz) = (Target.X - tile.X, Target.Z - tile.Z);
        // Without a stop distance the comparison with null is false, and only the target ends the
        // search. With 5, an offset of (3, 4) does too: 25 >= 25.
        return stopDistance * stopDistance >= dx * dx + dz * dz;
    }

    protected override bool KeepsHeading(Tile tile) => false;

    protected override float Cost(Tile tile, int heading, Tile neighbour, int neighbourHeading, float time)
    {
        ref readonly var cell = ref CostMap.Cells[neighbour.X + CostMap.Width * neighbour.Z];
        // An ignored cell loses only its blocker cost; the clearance below still counts what
        // blocks it.
        var blockers = ignored is not null && ignored.Contains(neighbour) ? 0f : cell.Cost.GetCostForLight(role);
        var penalty = width >= cell.Clearance.GetClearanceForLight(role) ? NarrowPenalty : 0;
        return penalty + (blockers / Firepower + time);
    }
}
