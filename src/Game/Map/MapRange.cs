namespace Kelvarn.MapTypes;

using Quorvel;

/// <summary>A rectangle of tiles. Its far edges belong to it, too.</summary>
public readonly record struct Range(int X, int Y, int Width, int Height)
{
    public bool IsWithinRange(Coord coord) => coord.X >= X && coord.X <= X + Width && coord.Y >= Y && coord.Y <= Y + Height;

    public Point4i Encode() => new(X, Y, Width, Height);
}
