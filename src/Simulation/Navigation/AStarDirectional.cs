namespace Kelvarn.AI.Nav;

using Kelvarn.AI.Platoons;

/// <summary>
/// Finds ways for what must be steered. Near its start a vehicle's heading counts, and every turn costs time; farther on it
/// has long settled on its way, and a cell is a cell.
/// </summary>
public sealed class AStarDirectional(CostMap costMap) : AStar(costMap, TileNeighbor.Count)
{
    const int ManoeuvreZoneSize = 5;
    const float ManoeuvreZoneTurnBaseCost = 10;
    const float ManoeuvreZoneTurnMultiplierCost = 4;
    const float TurnCostPerOctant = 0.25f;
    const float NarrowPenalty = 100;

    BattleRole role;
    bool flies;
    int unitWidth;
    float turnCost;

    protected override int Prepare(PathFindingInput input)
    {
        var request = (PathFindingInputSteered)input;
        role = request.Role;
        flies = request.Type == PathFindingInput.PathingType.Flying;
        (unitWidth, turnCost) = (request.UnitWidth, request.TurnCost);
        return request.InitialDirection;
    }

    protected override bool IsSuccess(Tile tile) => tile == Target;

    protected override bool KeepsHeading(Tile tile) => Helper.InManoeuvreZone(tile, Start, ManoeuvreZoneSize);

    protected override float Cost(Tile tile, int heading, Tile neighbour, int neighbourHeading, float time)
    {
        var (blockers, penalty) = flies ? (0, 0) : GroundCost(neighbour);
        return penalty + (blockers / Firepower + time + TurnTime(tile, heading, neighbour, neighbourHeading));
    }

    (float Blockers, float Penalty) GroundCost(Tile tile)
    {
        ref readonly var cell = ref CostMap.Cells[tile.X + CostMap.Width * tile.Z];
        return (cell.Cost.GetCostForHeavy(role), cell.Clearance.GetClearanceForHeavy(role) < unitWidth ? NarrowPenalty : 0);
    }

    float TurnTime(Tile tile, int heading, Tile neighbour, int neighbourHeading)
    {
        if (!Helper.InManoeuvreZone(neighbour, Start, ManoeuvreZoneSize))
            return 0;
        // Coming back to where it started would mean a wide turn.
        if (!Helper.InManoeuvreZone(tile, Start, ManoeuvreZoneSize))
            return turnCost * 0.125f * ManoeuvreZoneTurnMultiplierCost + ManoeuvreZoneTurnBaseCost;
        return Helper.GetOctantsBetweenDirections(heading, neighbourHeading) switch
        {
            0 => 0,
            1 => TurnCostPerOctant,
            var octants => turnCost * 0.125f * octants,
        };
    }
}
