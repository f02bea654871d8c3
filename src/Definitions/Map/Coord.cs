namespace Kelvarn.MapTypes;

/// <summary>A tile of the world map.</summary>
public readonly record struct Coord(int X, int Y)
{
    public override string ToString() => $"X:{X} Y:{Y}";
}
