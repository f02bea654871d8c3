namespace Kelvarn.Buildings;

using System.Numerics;
using Kelvarn.Controllers;
using Kelvarn.Engine;
using Anchor = BuildingPlacementValidator.Anchor;
using DeployArea = BuildingPlacementValidator.DeployArea;

/// <summary>Shows the tiles around a base on which troops can be dropped.</summary>
public sealed class DropableAreaGrid : Component
{
    readonly GridController gridController = new();
    readonly BuildingPlacementValidator validator;
    DeployArea area;

    /// <param name="tilePrefab">What shows a single tile.</param>
    public DropableAreaGrid(BuildingPlacementValidator validator, MeshView tilePrefab)
    {
        this.validator = validator;
        var grid = new MeshView { Name = "DroppableAreaGrid" };
        AddChildren(grid);
        gridController.AddGridType(HomeGridType.DroppableArea, grid, tilePrefab);
    }

    public void UpdateGrid(DeployArea deployArea) => area = deployArea;

    public void ShowGrid()
    {
        // The last row and column belong to the wall.
        var tiles = validator.Tiles.Where(tile => InDeployArea(tile) && validator.InBounds(new(default, new(tile.X + 1, tile.Z + 1))));
        gridController.UpdateGrid(HomeGridType.DroppableArea, [.. tiles.Select(tile => new Vector3(tile.X + 0.5f, 0, tile.Z + 0.5f))]);
        gridController.SetActiveGrid(HomeGridType.DroppableArea, true);
    }

    public void HideGrid() => gridController.SetActiveGrid(HomeGridType.DroppableArea, false);

    public bool InDeployArea(Anchor tile)
    {
        var (min, max) = validator.Bounds;
        return tile.X < min.X + area.BeyondMinX || tile.X > max.X - 1 + area.BeyondMaxX
            || tile.Z < min.Z + area.BeyondMinZ || tile.Z > max.Z - 1 + area.BeyondMaxZ;
    }
}
