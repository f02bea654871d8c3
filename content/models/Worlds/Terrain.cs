namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>The ground under a base and around it: level inside the wall, then meadows, a river in the east, and hills.</summary>
sealed class Terrain(Land land)
{
    const float Cell = 4;

    /// <summary>How low the river lies.</summary>
    const float Bed = -1.6f, Surface = -0.55f;

    static readonly (float From, float To) across = (-101, 111), along = (-106, 158);

    public Part Ground()
    {
        var blocks = new Blocks();
        for (var x = across.From; x < across.To; x += Cell)
        {
            for (var z = along.From; z < along.To; z += Cell)
            {
                var (a, b, c, d) = (Corner(x, z), Corner(x, z + Cell), Corner(x + Cell, z + Cell), Corner(x + Cell, z));
                // Diagonals in turn, so that no direction shows.
                blocks.Add(((int)(x / Cell) + (int)(z / Cell)) % 2 == 0
                    ? new Solid([Facet(a, b, c), Facet(a, c, d)])
                    : new Solid([Facet(a, b, d), Facet(b, c, d)]));
            }
        }
        return blocks.Join("Ground");
    }

    public Part Water()
    {
        var blocks = new Blocks(64);
        for (var z = along.From; z < along.To; z += 8)
        {
            var (near, far) = (River(z), River(z + 8));
            blocks.Add(new Solid([new Face(
                [new(near - 11, Surface, z), new(far - 11, Surface, z + 8), new(far + 11, Surface, z + 8), new(near + 11, Surface, z)],
                land.Water)]));
        }
        return blocks.Join("Water", Shading.Water);
    }

    public static float Height(float x, float z)
    {
        var outside = HomeLayout.Outside(x, z) - 14;
        var river = MathF.Abs(x - River(z));
        if (river < 13)
            return Bed * Smooth(1 - (river - 5) / 8);
        if (outside <= 0)
            return 0;
        // The road from the gate stays level.
        var road = Smooth((MathF.Abs(x - HomeLayout.Street) - 7) / 16);
        var away = z < HomeLayout.South ? road : 1;
        var hills = (0.35f + Waves(x, z, 34)) * 13 + Waves(x + 50, z, 13) * 3;
        return MathF.Max(0, hills) * Smooth(outside / 46) * away * Smooth((river - 13) / 16);
    }

    /// <summary>The middle of the river.</summary>
    public static float River(float z) => 59 + 3 * MathF.Sin(z * 0.045f) + 1.5f * MathF.Sin(z * 0.11f + 1);

    /// <summary>Soft hills and hollows between -1 and 1, as wide as asked for.</summary>
    public static float Waves(float x, float z, float width)
    {
        var (left, near) = (MathF.Floor(x / width), MathF.Floor(z / width));
        var (right, up) = (Smooth(x / width - left), Smooth(z / width - near));
        float At(int dx, int dz) => Site.Noise((int)left + dx, (int)near + dz);
        var low = At(0, 0) + (At(1, 0) - At(0, 0)) * right;
        var high = At(0, 1) + (At(1, 1) - At(0, 1)) * right;
        return low + (high - low) * up;
    }

    static float Smooth(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }

    static Vector3 Corner(float x, float z)
    {
        var (column, row) = ((int)MathF.Round(x / Cell), (int)MathF.Round(z / Cell));
        var place = new Vector2(x + Site.Noise(column, row) * 1.1f, z + Site.Noise(row, column + 7) * 1.1f);
        return new Vector3(place.X, Height(place.X, place.Y), place.Y);
    }

    Face Facet(Vector3 a, Vector3 b, Vector3 c)
    {
        var middle = (a + b + c) / 3;
        var steep = 1 - Vector3.Normalize(Vector3.Cross(b - a, c - a)).Y;
        // Feet and wheels have worn the ground inside the wall, but not everywhere.
        var worn = Smooth(0.62f - HomeLayout.Outside(middle.X, middle.Z) / 14 + Waves(middle.X, middle.Z, 11) * 0.75f);
        var colour = Colour.Mix(land.Meadow, land.Yard, worn);
        if (middle.Y < -0.1f)
            colour = Colour.Mix(colour, Palette.Sand.Dark(0.12f), 0.8f);
        colour = Colour.Mix(colour, land.Rock, Smooth((steep - 0.08f) / 0.16f));
        var tone = Waves(middle.X + 90, middle.Z, 7) * 0.05f + Site.Noise((int)(middle.X * 3), (int)(middle.Z * 3)) * 0.028f;
        return new Face([a, b, c], colour.Tone(tone));
    }
}
