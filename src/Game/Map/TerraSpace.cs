namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.MapTypes;

/// <summary>Turns tiles into places of the scene and back. A tile's middle is its place.</summary>
/// <param name="size">The side of a tile, in metres.</param>
public readonly struct TerraSpace(int size)
{
    public int Size => size;

    public Vector3 GameCoordToWorldCoord(Coord coord) => new(coord.X * size, 0, coord.Y * size);

    public Vector3 TileCoordToWorldCoord(Vector2 tile) => new(tile.X * size, 0, tile.Y * size);

    public Vector2 WorldToTileCoord(Vector3 world) => new Vector2(world.X, world.Z) / size;

    /// <summary>The tile under a place. Halves go to the even neighbour.</summary>
    public Coord WorldToGameCoord(Vector3 world) => TileToGameCoord(WorldToTileCoord(world));

    public static Coord TileToGameCoord(Vector2 tile) => new((int)MathF.Round(tile.X), (int)MathF.Round(tile.Y));
}
