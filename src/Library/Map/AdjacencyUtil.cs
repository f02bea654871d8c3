namespace XKCore;

using System.Collections.Frozen;
using System.Numerics;
using Kelvarn;
using Kelvarn.Map;

/// <summary>
/// Codes of three letters for how a tile ends: "-N-" in the north, "NEO" at a corner that juts out, "NEI" at one that is cut in,
/// "-C-" nowhere.
/// </summary>
public static class AdjacencyUtil
{
    /// <summary>In place of an orientation: the tile is mirrored.</summary>
    public const int Mirrored = -1;

    static readonly FrozenDictionary<string, (ContourType Contour, Adjacency Side)> codes =
        new Dictionary<string, (ContourType, Adjacency)>
        {
            ["-C-"] = (ContourType.Center, Adjacency.Central),
            ["-N-"] = (ContourType.Straight, Adjacency.North),
            ["-E-"] = (ContourType.Straight, Adjacency.East),
            ["-S-"] = (ContourType.Straight, Adjacency.South),
            ["-W-"] = (ContourType.Straight, Adjacency.West),
            ["NEI"] = (ContourType.InnerCorner, Adjacency.Northeast),
            ["SEI"] = (ContourType.InnerCorner, Adjacency.Southeast),
            ["SWI"] = (ContourType.InnerCorner, Adjacency.Southwest),
            ["NWI"] = (ContourType.InnerCorner, Adjacency.Northwest),
            ["NEO"] = (ContourType.OuterCorner, Adjacency.Northeast),
            ["SEO"] = (ContourType.OuterCorner, Adjacency.Southeast),
            ["SWO"] = (ContourType.OuterCorner, Adjacency.Southwest),
            ["NWO"] = (ContourType.OuterCorner, Adjacency.Northwest),
        }.ToFrozenDictionary();

    /// <summary>Reads a code. What can't be read ends nowhere.</summary>
    /// <param name="orientation">In degrees, or <see cref="Mirrored"/>.</param>
    public static void Serialize(string s, out Adjacency adjacency, out ContourType contourType, int orientation)
    {
        if (!codes.TryGetValue(s, out var read))
        {
            Log.Error($"Cannot parse map adjacency value: {s}");
            read = (ContourType.Center, Adjacency.Central);
            orientation = 0;
        }
        contourType = read.Contour;
        adjacency = (read.Side, orientation) switch
        {
            (Adjacency.North, Mirrored) => Adjacency.NorthMirrored,
            (Adjacency.East, Mirrored) => Adjacency.EastMirrored,
            (Adjacency.South, Mirrored) => Adjacency.SouthMirrored,
            (Adjacency.West, Mirrored) => Adjacency.WestMirrored,
            (Adjacency.Central, 90) => Adjacency.Central90,
            (Adjacency.Central, 180) => Adjacency.Central180,
            (Adjacency.Central, 270) => Adjacency.Central270,
            var (side, _) => side,
        };
    }

    /// <summary>How far a tile is turned, in degrees. As it is made it ends in the south, or at the southwestern corner.</summary>
    public static float Rotation(Adjacency adj) => adj switch
    {
        Adjacency.North or Adjacency.Northeast or Adjacency.NorthMirrored or Adjacency.Central180 => 180,
        Adjacency.East or Adjacency.Southeast or Adjacency.EastMirrored or Adjacency.Central90 => 90,
        Adjacency.West or Adjacency.Northwest or Adjacency.WestMirrored or Adjacency.Central270 => 270,
        _ => 0,
    };

    public static void Scale(Adjacency adj, out Vector3 scale) =>
        scale = adj is >= Adjacency.NorthMirrored and <= Adjacency.WestMirrored ? new(-1, 1, 1) : Vector3.One;
}
