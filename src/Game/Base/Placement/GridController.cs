namespace Kelvarn.Controllers;

using System.Numerics;
using Kelvarn.Engine;
using Miravoll.Utility.Gamehost;

public enum HomeGridType
{
    BuildableArea = 0,
    DroppableArea = 1,
}

/// <summary>Draws the tiles of each grid as one mesh.</summary>
public sealed class GridController
{
    readonly Dictionary<HomeGridType, HomeGrid> grids = [];

    public void AddGridType(HomeGridType type, MeshView grid, MeshView template) => grids[type] = new(grid, template, []);

    /// <summary>Shows a tile at each of the places, and none elsewhere.</summary>
    public void UpdateGrid(HomeGridType type, IReadOnlyList<Vector3> positions)
    {
        if (grids.TryGetValue(type, out var grid))
            CombinerMeshes.Instance.DrawMeshes(grid.Root, grid.Prefab, grid.Instances, positions);
    }

    public void SetActiveGrid(HomeGridType type, bool visible) => grids.GetValueOrDefault(type)?.Root.Active = visible;

    public void SetActiveAllGrids(bool visible)
    {
        foreach (var type in grids.Keys)
            SetActiveGrid(type, visible);
    }

    sealed record HomeGrid(MeshView Root, MeshView Prefab, List<CombineInstance> Instances);
}
