namespace Kelvarn.AI.Nav;

// Distances as the searches count them.
public static partial class Helper
{
    public const float SQRT_2 = 1.4142135f;

    /// <summary>The way between two cells on an empty map, scaled.</summary>
    public static float Heuristic(Tile a, Tile b, float multiplier)
    {
        var (dx, dz) = (Math.Abs(a.X - b.X), Math.Abs(a.Z - b.Z));
        return (dx + dz) * multiplier + (SQRT_2 * multiplier - (multiplier + multiplier)) * Math.Min(dx, dz);
    }

    /// <summary>The way to a neighbouring cell. Two cells straight on count as one diagonal, more as nothing.</summary>
    public static float NeighborDistance(Tile a, Tile b) => (Math.Abs(a.X - b.X) + Math.Abs(a.Z - b.Z)) switch
    {
        1 => 1,
        2 => SQRT_2,
        _ => 0,
    };

    /// <summary>Whether a cell lies so close to the start that it matters which way a vehicle is heading.</summary>
    public static bool InManoeuvreZone(Tile cell, Tile start, int size) =>
        Math.Abs(cell.X - start.X) < size && Math.Abs(cell.Z - start.Z) < size;

    /// <summary>The eighths of a turn between two headings, the short way round.</summary>
    public static int GetOctantsBetweenDirections(int first, int second)
    {
        var difference = Math.Abs(first - second);
        return Math.Min(difference, TileNeighbor.Count - difference);
    }
}
