namespace Kelvarn.MapTypes;

/// <summary>A tile of the world map.</summary>
public readonly record struct Coord(int X, int Y)
{
    /// <summary>As the crow flies, in tiles.</summary>
    public static double Distance(Coord a, Coord b) => Math.Sqrt(Math.Pow(a.X - (double)b.X, 2) + Math.Pow(a.Y - (double)b.Y, 2));

    public override string ToString() => $"X:{X} Y:{Y}";
}
