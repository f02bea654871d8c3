namespace Kelvarn.AI.Nav;

using Kelvarn.AI.Platoons;

/// <summary>
/// The battle's grid: what it costs to get through each cell, and how much room there is around it. No cell is closed for
/// good, because a unit can always shoot its way through.
/// </summary>
public sealed partial class CostMap
{
    /// <summary>Farther than this from every blocker, all cells are alike.</summary>
    public const int MaxClearance = 4;

    const int ObstacleCost = 200;
    const int BuildingCost = 100;

    readonly Data[] cells;
    readonly Dictionary<int, Blockers.Structure> buildings = [];

    public CostMap(int width, int length)
    {
        Width = width;
        Length = length;
        cells = new Data[width * length];
        Array.Fill(cells, new Data { Clearance = new ClearanceData(MaxClearance) });
    }

    /// <summary>Cells along X.</summary>
    public int Width { get; }

    /// <summary>Cells along Z.</summary>
    public int Length { get; }

    /// <summary>All cells, a row of equal Z after the other.</summary>
    internal ReadOnlySpan<Data> Cells => cells;

    public bool Contains(int x, int z) => (uint)x < (uint)Width && (uint)z < (uint)Length;

    public Data GetDataCost(int x, int z) => cells[Index(x, z)];

    /// <summary>The cost of a cell for a mover that everything stops; off the grid, that of the nearest cell.</summary>
    public float GetCost(int x, int z) => Nearest(x, z).Cost.GetTotalCost();

    /// <summary>The room around a cell, whatever the blockers; off the grid, that of the nearest cell.</summary>
    public int GetClearance(int x, int z) => Nearest(x, z).Clearance.GetTotalClearance();

    /// <summary>Rocks, walls and the like. They stay for the whole battle.</summary>
    public void AddObstacles(ReadOnlySpan<Blockers.Structure> structures)
    {
        foreach (var structure in structures)
            AddStructure(structure, ObstacleCost);
    }

    public void AddBuilding(int id, Blockers.Structure structure)
    {
        buildings.Add(id, structure);
        AddStructure(structure, BuildingCost);
    }

    /// <summary>Frees the ground of a building. One that isn't there changes nothing.</summary>
    public void RemoveBuilding(int id)
    {
        if (buildings.Remove(id, out var structure))
            AddStructure(structure, -BuildingCost);
    }

    public bool LookUpBuilding(int id, out Blockers.Structure structure) => buildings.TryGetValue(id, out structure);

    int Index(int x, int z) => x + Width * z;

    ref readonly Data Nearest(int x, int z) =>
        ref cells[Index(Math.Clamp(x, 0, Width - 1), Math.Clamp(z, 0, Length - 1))];

    // A structure blocks like a heavy one, whatever its own type says.
    void AddStructure(in Blockers.Structure structure, int cost)
    {
        var ((x, z), (width, length), _, role) = structure;
        if (width <= 0 || length <= 0)
            return;
        AddCost(x, z, x + width - 1, z + length - 1, BlockerType.Heavy, role, cost);
        UpdateClearance(x - 3, z - 3, x + width + 2, z + length + 2);
    }

    // Parts of a blocker that lie beyond the border block nothing.
    void AddCost(int minX, int minZ, int maxX, int maxZ, BlockerType type, BattleRole role, int cost)
    {
        for (var z = Math.Max(minZ, 0); z <= Math.Min(maxZ, Length - 1); z++)
        {
            for (var x = Math.Max(minX, 0); x <= Math.Min(maxX, Width - 1); x++)
                cells[Index(x, z)].Cost.AccumulateCost(type, role, cost);
        }
    }

    void UpdateClearance(int minX, int minZ, int maxX, int maxZ)
    {
        for (var z = Math.Max(minZ, 0); z <= Math.Min(maxZ, Length - 1); z++)
        {
            for (var x = Math.Max(minX, 0); x <= Math.Min(maxX, Width - 1); x++)
                cells[Index(x, z)].Clearance = MeasureClearance(x, z);
        }
    }

    ClearanceData MeasureClearance(int x, int z)
    {
        // Distances in whole cells, rounded up, by the offsets along both axes.
        ReadOnlySpan<byte> distances =
        [
            0, 1, 2, 3,
            1, 2, 3, 4,
            2, 3, 3, 4,
            3, 4, 4, 5,
        ];
        var clearance = new ClearanceData(MaxClearance);
        for (var j = Math.Max(z - 3, 0); j <= Math.Min(z + 3, Length - 1); j++)
        {
            for (var i = Math.Max(x - 3, 0); i <= Math.Min(x + 3, Width - 1); i++)
            {
                ref readonly var cost = ref cells[Index(i, j)].Cost;
                if (cost.GetTotalCost() != 0)
                    clearance.Narrow(cost, distances[Math.Abs(z - j) * 4 + Math.Abs(x - i)]);
            }
        }
        return clearance;
    }
}
