namespace Kelvarn.AI.Nav;

using System.Numerics;

// Whether a straight way is free.
public static partial class Helper
{
    /// <summary>Points about a cell apart, from one place to another. The last may fall short by part of a cell.</summary>
    public static IEnumerable<Vector3> GetPointsOnLine(float x0, float z0, float x1, float z1)
    {
        var (dx, dz) = (x1 - x0, z1 - z0);
        var distance = MathF.Max(MathF.Abs(dx), MathF.Abs(dz));
        var steps = (int)MathF.Round(distance);
        for (var i = 0; steps > 0 && i <= steps; i++)
            yield return new Vector3(x0 + i / distance * dx, 0, z0 + i / distance * dz);
    }

    public static bool IsPathBlocked(float x0, float z0, float x1, float z1, CostMap costMap) =>
        CellsOnLine(x0, z0, x1, z1).Any(cell => costMap.GetCost(cell.X, cell.Z) > 0);

    /// <summary>The same for a unit that has its place on the map: it doesn't block itself.</summary>
    public static bool IsPathBlockedForTank(int tankId, float x0, float z0, float x1, float z1, CostMap costMap) =>
        costMap.LookUpUnit(tankId, out var tank) && CellsOnLine(x0, z0, x1, z1).Except(tank.Occupancy)
            .Any(cell => costMap.GetDataCost(cell.X, cell.Z).Cost.GetCostForHeavy(tank.Role) > 0);

    public static bool IsPathBlockedForBiped(int platoonId, float x0, float z0, float x1, float z1, CostMap costMap) =>
        costMap.LookUpPlatoon(platoonId, out var platoon) && CellsOnLine(x0, z0, x1, z1).Except(platoon.Occupancy)
            .Any(cell => costMap.GetDataCost(cell.X, cell.Z).Cost.GetCostForLight(platoon.Role) > 0);

    /// <summary>Pulls a path tight: leaves out the points between which the straight way is free.</summary>
    public static void Straighten(List<Vector3> path, List<Vector3> straight, CostMap costMap)
    {
        if (path.Count == 0)
            return;
        var anchor = 0;
        straight.Add(path[0]);
        for (var i = 1; i < path.Count; i++)
        {
            if (!IsPathBlocked(path[anchor].X, path[anchor].Z, path[i].X, path[i].Z, costMap))
                continue;
            if (i > 1)
                straight.Add(path[i - 1]);
            anchor = i;
        }
        if (straight[^1] != path[^1])
            straight.Add(path[^1]);
    }

    static IEnumerable<Blockers.Anchor> CellsOnLine(float x0, float z0, float x1, float z1) =>
        GetPointsOnLine(x0, z0, x1, z1).Select(Tile.FromVector3).Select(cell => new Blockers.Anchor(cell.X, cell.Z));
}
