namespace Kelvarn.AI.Nav;

using System.Numerics;
using Miravoll.Utility;

/// <summary>To which sides a platoon spreads when it looks for room.</summary>
public enum SearchDirection
{
    AllAround = 0,
    ToNorth = 1,
    ToSouth = 2,
    ToWest = 3,
    ToEast = 4,
}

/// <summary>Finds free cells for the members of a platoon, spreading out from a point.</summary>
public sealed class FloodFill(CostMap costMap, QVRandom random)
{
    const float BlockedCost = 5;

    readonly SearchSpace space = new(costMap.Width * costMap.Length);

    /// <summary>Adds free cells to <paramref name="positions"/>, the nearest first.</summary>
    /// <param name="checkRange">Take only cells within <paramref name="range"/> of <paramref name="rangeOf"/>, give or take a
    /// quarter of a cell, so that the edge of a crowd looks natural.</param>
    /// <param name="memberWidth">Cells that each member keeps free around itself; at most
    /// <see cref="CostMap.MaxClearance"/>.</param>
    /// <returns>Whether there was room for all.</returns>
    public bool FindPositions(
        Vector3 startPosition,
        int positionsCount,
        List<Vector3> positions,
        bool checkRange,
        float range,
        Vector3 rangeOf,
        int memberWidth,
        SearchDirection searchDirection)
    {
        var start = Tile.FromVector3(startPosition);
        if (!costMap.Contains(start.X, start.Z))
            return false;

        space.Begin(start.X + costMap.Width * start.Z, 0);
        while (!space.IsExhausted)
        {
            var node = space.TakeNext();
            var (z, x) = Math.DivRem(node, costMap.Width);
            // Drawn for every cell, needed or not: all chance in a battle comes from one sequence.
            var (jitterX, jitterZ) = (random.Value, random.Value);
            var inRange = !checkRange
                || IsWithin(range, jitterX * 0.5f - 0.25f + x - rangeOf.X, jitterZ * 0.5f - 0.25f + z - rangeOf.Z);
            if (inRange && costMap.GetCost(x, z) <= 0 && costMap.GetClearance(x, z) >= memberWidth)
            {
                positions.Add(new Vector3(x, 0, z));
                positionsCount--;
            }
            if (positionsCount < 1)
                return true;

            space.Close(node);
            // Once one member stands, the next ones stand a member's width apart.
            Spread(node, x, z, positions.Count == 0 ? 1 : memberWidth + 1, searchDirection);
        }
        return false;
    }

    static bool IsWithin(float range, float dx, float dz) => dx * dx + dz * dz <= range * range;

    void Spread(int node, int x, int z, int step, SearchDirection direction)
    {
        var cost = space.CostTo(node);
        for (var move = 0; move < TileNeighbor.Count; move++)
        {
            var (dx, dz) = (TileNeighbor.X[move], TileNeighbor.Z[move]);
            var next = new Tile(x + step * dx, z + step * dz);
            if (!IsAllowed(direction, dx, dz) || !costMap.Contains(next.X, next.Z))
                continue;
            var way = costMap.GetCost(next.X, next.Z) > 0 ? BlockedCost : Helper.NeighborDistance(new Tile(x, z), next);
            space.Reach(next.X + costMap.Width * next.Z, node, cost + way, estimate: 0);
        }
    }

    static bool IsAllowed(SearchDirection direction, int dx, int dz) => direction switch
    {
        SearchDirection.ToNorth => dz >= 0,
        SearchDirection.ToSouth => dz <= 0,
        SearchDirection.ToWest => dx <= 0,
        SearchDirection.ToEast => dx >= 0,
        _ => true,
    };
}
