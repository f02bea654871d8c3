namespace Kelvarn.AI.Nav;

using System.Numerics;

/// <summary>A cell of the battle's grid. A place belongs to the cell it is nearest to, halfway to the even one.</summary>
public readonly record struct Tile(int X, int Z)
{
    public static Tile FromVector3(Vector3 place) => new((int)MathF.Round(place.X), (int)MathF.Round(place.Z));

    public Vector3 ToVector3() => new(X, 0, Z);
}

/// <summary>The eight moves to a neighbouring cell, which are also the eight headings of a vehicle. Searches try them in
/// this order.</summary>
public static class TileNeighbor
{
    public const int North = 0;
    public const int NorthEast = 1;
    public const int East = 2;
    public const int SouthEast = 3;
    public const int South = 4;
    public const int SouthWest = 5;
    public const int West = 6;
    public const int NorthWest = 7;

    public const int Count = 8;

    internal static ReadOnlySpan<sbyte> X => [0, 1, 1, 1, 0, -1, -1, -1];

    internal static ReadOnlySpan<sbyte> Z => [1, 1, 0, -1, -1, -1, 0, 1];
}
