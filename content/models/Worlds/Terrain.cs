/*
 * Shapes the land as a mesh of jittered cells and lays the river's water and foam on it. Height is
 * the one source for levels: Corner reads it for the mesh, and Outskirts uses it to stand things
 * on the ground. River gives the middle line that Height, Foam and Water follow, so bed and water
 * bend together. Ground builds the cells through Corner, Facets and Facet, then adds foam to the
 * faces that cross the water level. Shapes and colours come from position alone, so neighbouring
 * cells agree on shared corners.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>The ground under a base and around it: level inside the wall, then meadows, a river in the east, and hills.</summary>
sealed class Terrain(Land land)
{
    const float Cell = 4;

    /// <summary>How low the river lies.</summary>
    public const float Surface = -0.55f;

    const float Bed = -1.6f;

    /// <summary>Wherever the player flies, he sees no end of it, in a wide window either.</summary>
    public static readonly (float From, float To) Across = (-149, 111), Along = (-106, 206);

    public Part Ground()
    {
        var blocks = new Blocks();
        for (var x = Across.From; x < Across.To; x += Cell)
        {
            for (var z = Along.From; z < Along.To; z += Cell)
            {
                var (a, b, c, d) = (Corner(x, z), Corner(x, z + Cell), Corner(x + Cell, z + Cell), Corner(x + Cell, z));
                // Diagonals in turn, so that no direction shows. Where people live it is seen from near.
                var isNear = HomeLayout.Outside(x, z) < 4;
                // Both splits keep the corners in an order that makes the facets look up. Facet
                // needs this, as it reads the slope from the upward part of the normal.
                blocks.Add(((int)(x / Cell) + (int)(z / Cell)) % 2 == 0
                    ? new Solid([.. Facets(a, b, c, isNear), .. Facets(a, c, d, isNear)])
                    : new Solid([.. Facets(a, b, d, isNear), .. Facets(b, c, d, isNear)]));
            }
        }
        // A line of foam where the river meets its banks.
        foreach (var face in blocks.Faces.Where(IsShore).ToList())
            blocks.Add(new Solid([Foam(face.Corners)]));
        return blocks.Join("Ground");
    }

    static bool IsShore(Face face) =>
        face.Corners.Min(corner => corner.Y) < Surface && face.Corners.Max(corner => corner.Y) > Surface;

    /// <summary>
    /// Needs a triangle that IsShore has accepted: with corners on both sides of the level, exactly
    /// two edges cross it, and they give the ends of the line. An edge from -0.35 to -0.75 is cut
    /// at (-0.2) / (-0.4) = 0.5. The strip widens towards the river's middle and is reversed if it
    /// would face down.
    /// </summary>
    Face Foam(Vector3[] corners)
    {
        Vector3[] line = [.. Enumerable.Range(0, corners.Length)
            .Select(i => (From: corners[i], To: corners[(i + 1) % corners.Length]))
            .Where(edge => edge.From.Y < Surface != edge.To.Y < Surface)
            .Select(edge => Vector3.Lerp(edge.From, edge.To, (Surface - edge.From.Y) / (edge.To.Y - edge.From.Y)))];
        var (from, to) = (line[0] with { Y = Surface + 0.03f }, line[1] with { Y = Surface + 0.03f });
        var out1 = Vector3.Normalize(new Vector3(River(from.Z) - from.X, 0, 0)) * Width(from);
        var out2 = Vector3.Normalize(new Vector3(River(to.Z) - to.X, 0, 0)) * Width(to);
        Vector3[] strip = [from, to, to + out2, from + out1];
        if (Vector3.Cross(strip[1] - strip[0], strip[2] - strip[0]).Y < 0)
            Array.Reverse(strip);
        return new Face(strip, Colour.Mix(land.Water, Palette.Concrete.Light(0.8f), 0.7f));

        static float Width(Vector3 place) => 0.26f + 0.14f * Noise.At((int)(place.X * 9), (int)(place.Z * 9));
    }

    /// <summary>Dark over its deep middle, light at the banks.</summary>
    public Part Water()
    {
        ReadOnlySpan<(float Across, float Light)> depths =
            [(-12, 1), (-9, 0.97f), (-6, 0.74f), (0, 0.6f), (6, 0.74f), (9, 0.97f), (12, 1)];
        var blocks = new Blocks(64);
        for (var z = Along.From; z < Along.To; z += 8)
        {
            var (near, far) = (River(z), River(z + 8));
            for (var i = 1; i < depths.Length; i++)
            {
                var ((left, leftLight), (right, rightLight)) = (depths[i - 1], depths[i]);
                blocks.Add(new Solid([new Face(
                    [new(near + left, Surface, z), new(far + left, Surface, z + 8), new(far + right, Surface, z + 8),
                        new(near + right, Surface, z)],
                    land.Water) { Light = [leftLight, leftLight, rightLight, rightLight] }]));
            }
        }
        return blocks.Join("Water", Shading.Water);
    }

    /// <summary>
    /// The river comes first, so it cuts into level ground too. Its bed is deepest up to 5 from the
    /// middle and rises to 0 at 13, where the land also starts from 0, so there is no step. Land is
    /// flat until 14 beyond the wall; hills reach full height 46 further out and fade in beside the
    /// river and, south of the wall, beside the road.
    /// </summary>
    public static float Height(float x, float z)
    {
        var outside = HomeLayout.Outside(x, z) - 14;
        var river = MathF.Abs(x - River(z));
        if (river < 13)
            return Bed * Noise.Smooth(1 - (river - 5) / 8);
        if (outside <= 0)
            return 0;
        // The road from the gate stays level.
        var road = Noise.Smooth((MathF.Abs(x - HomeLayout.Street) - 7) / 16);
        var away = z < HomeLayout.South ? road : 1;
        var hills = (0.35f + Noise.Waves(new(x, z), 34)) * 13 + Noise.Waves(new(x + 50, z), 13) * 3;
        return MathF.Max(0, hills) * Noise.Smooth(outside / 46) * away * Noise.Smooth((river - 13) / 16);
    }

    /// <summary>The middle of the river.</summary>
    public static float River(float z) => 59 + 3 * MathF.Sin(z * 0.045f) + 1.5f * MathF.Sin(z * 0.11f + 1);

    static Vector3 Corner(float x, float z)
    {
        // The shift depends on the grid point alone, so the cells around a corner move it alike
        // and no cracks open. The height is taken after the shift.
        var (column, row) = ((int)MathF.Round(x / Cell), (int)MathF.Round(z / Cell));
        var place = new Vector2(x + Noise.At(column, row) * 1.1f, z + Noise.At(row, column + 7) * 1.1f);
        return new Vector3(place.X, Height(place.X, place.Y), place.Y);
    }

    IEnumerable<Face> Facets(Vector3 a, Vector3 b, Vector3 c, bool isNear)
    {
        if (!isNear)
            return [Facet(a, b, c)];
        // Neighbouring facets find the same midpoint for a shared edge. It is moved only well
        // inside the wall; further out it stays on the straight edge, so it fits undivided
        // neighbours.
        var (ab, bc, ca) = (Between(a, b), Between(b, c), Between(c, a));
        return [Facet(a, ab, ca), Facet(ab, b, bc), Facet(ca, bc, c), Facet(ab, bc, ca)];

        static Vector3 Between(Vector3 from, Vector3 to)
        {
            var middle = (from + to) / 2;
            // At the rim the whole facets go on.
            var free = HomeLayout.Outside(middle.X, middle.Z) < -3 ? 0.55f : 0;
            var (column, row) = ((int)MathF.Round(middle.X * 8), (int)MathF.Round(middle.Z * 8));
            return middle + new Vector3(Noise.At(column, row), 0, Noise.At(row, column + 5)) * free;
        }
    }

    Face Facet(Vector3 a, Vector3 b, Vector3 c)
    {
        var middle = (a + b + c) / 3;
        // 0 on level ground, 1 on a vertical face. Rock begins at 0.08, a slope of about 23
        // degrees, and is complete at 0.24, about 41 degrees. It is mixed in last, so it also
        // covers steep banks and worn ground.
        var steep = 1 - Vector3.Normalize(Vector3.Cross(b - a, c - a)).Y;
        // Feet and wheels have worn the ground along their ways.
        var worn = Noise.Smooth(0.85f - HomeLayout.FromWays(middle.X, middle.Z) / 1.9f + Noise.Waves(new(middle.X, middle.Z), 6) * 0.7f);
        var ripe = Noise.Smooth(0.3f + Noise.Waves(new(middle.X + 40, middle.Z + 70), 15)) * 0.3f;
        var colour = Colour.Mix(Colour.Mix(land.Meadow, land.Yard, ripe), land.Yard, worn);
        if (middle.Y < -0.1f)
            colour = Colour.Mix(colour, Colour.Mix(land.Yard, Palette.Sand.Dark(0.2f), 0.4f), 0.8f);
        colour = Colour.Mix(colour, land.Rock, Noise.Smooth((steep - 0.08f) / 0.16f));
        var tone = Noise.Waves(new(middle.X + 90, middle.Z), 7) * 0.07f + Noise.At((int)(middle.X * 3), (int)(middle.Z * 3)) * 0.028f;
        return new Face([a, b, c], colour.Tone(tone));
    }
}
