/*
 * Makes two tiles once, both hidden, and then moves, stretches and switches them to mark an area,
 * so that at most one is seen at a time.
 */
namespace Kelvarn.Buildings;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.Tutorial;
using static BuildingPlacementValidator;

/// <summary>Lies under a building that is being placed, and shows whether it may stand there.</summary>
public sealed class BuildingBasePlate : Component
{
    readonly SceneObject goodTile, badTile;

    public BuildingBasePlate(Template validTile, Template invalidTile)
    {
        (goodTile, badTile) = (Lay(validTile, "GoodTile"), Lay(invalidTile, "BadTile"));
        Unselect();
    }

    public void Unselect() => GameContextSystem.Existing?.BuildingSelected("");

    public void ShowBuildingArea(Structure area, bool valid)
    {
        var ((width, length), (x, z)) = area;
        var tile = valid ? goodTile : badTile;
        // The anchor is the area's first corner, but the tile is placed by its middle: 3 by 2
        // tiles at (4, 6) give (5.5, 0, 7), with a scale of (3, 1, 2).
        tile.Position = new Vector3(x + width * 0.5f, 0, z + length * 0.5f);
        tile.LocalScale = new Vector3(width, 1, length);
        (goodTile.Active, badTile.Active) = (valid, !valid);
    }

    public void HideBuildingArea() => goodTile.Active = badTile.Active = false;

    SceneObject Lay(Template template, string name)
    {
        var tile = template.Make();
        (tile.Name, tile.Active) = (name, false);
        AddChildren(tile);
        return tile.Object;
    }
}
