/*
 * Sculpts a blast, a column of smoke, a muzzle flash and a row of flames out of coarse cones and
 * lumps. Each public method takes no arguments and returns a finished Sketch, so it can serve as
 * the Make of a Prop, which then gives it place, size and turn. Fire goes into parts with unlit
 * shading, while smoke and clods keep the default shading. Noise.At, fed with loop indices and
 * seeds, makes the shapes uneven.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Shapes;

/// <summary>Fire and smoke that stand still, for pictures.</summary>
static class Blaze
{
    /// <summary>Jets of fire to all sides, a hot ball before them, and the clods that it throws up. The viewer stands at -z.</summary>
    public static Sketch Blast()
    {
        const int jets = 13;
        var light = new Part("light") { Shading = Shading.Unlit };
        for (var i = 0; i < jets; i++)
        {
            // The lean grows from 8 degrees for the first jet to about 84 for the last (8 + 12 *
            // 82 / 13), so the jets go from nearly upright to nearly level while the turn scatters
            // them around.
            var (turn, lean) = (i * 137.5f + Noise.At(i, 3) * 20, 8 + i * 82f / jets);
            var reach = 1.9f + 0.7f * Noise.At(3, i);
            light.Add(Cone(0.42f, reach, Colour.Hex(i % 3 == 0 ? "D8401A" : "F06A1E"), 5).Turn(x: lean).Turn(y: turn));
            light.Add(Cone(0.34f, reach * 0.72f, Colour.Hex("FFA62E"), 5).Turn(x: lean - 7).Turn(y: turn + 9).At(0, 0.05f, -0.12f));
        }
        // Each paler and smaller ball lies further towards -z, at 0, -0.75 and -1.35. Seen from +z
        // the big orange one would hide the others.
        light.Add(
            Lump(0.95f, Colour.Hex("FF8A24"), 2).At(0, 0.45f, 0),
            Star(0.62f, Colour.Hex("FFC23A"), 3).At(0.1f, 0.6f, -0.75f),
            Star(0.36f, Colour.Hex("FFF1B8"), 8).At(0.05f, 0.62f, -1.35f));
        var clods = new Part("clods");
        // Shading is set on a part, so the clods need one of their own to stay out of the unlit
        // one.
        clods.Add(light);
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            clods.Add(Box(0.16f, 0.14f, 0.2f, Colour.Hex("2B2622"), 0.02f).Turn(i * 40, i * 70)
                .At(sin * (1.5f + i % 4 * 0.35f), 1 + i % 5 * 0.45f, cos * 1.3f));
        }
        return new(clods);
    }

    /// <summary>A column that leans with the wind and grows wider and paler.</summary>
    public static Sketch Smoke()
    {
        const int lumps = 9;
        var colour = Colour.Hex("4A4642");
        var column = Solid.Nothing;
        for (var i = 0; i < lumps; i++)
        {
            // Runs from 0 to 1, so lumps has to stay above 1. The lean takes its square: halfway
            // up it is 0.55 of the final 2.2, which bends the column instead of tilting it.
            var share = i / (lumps - 1f);
            var (size, lean) = (0.42f + share * 1.05f, share * share * 2.2f);
            column += Lump(size, colour.Light(0.05f + 0.34f * share), i).At(lean + Noise.At(i, 1) * 0.3f, 0.4f + i * 0.78f, Noise.At(1, i) * 0.3f)
                + Lump(size * 0.7f, colour.Light(0.34f * share), i + 20).At(lean - size * 0.6f, 0.1f + i * 0.78f, 0.2f);
        }
        return new(new Part("smoke").Add(column));
    }

    /// <summary>Fire out of a barrel, along z.</summary>
    public static Sketch Flash()
    {
        var flash = new Part("flash") { Shading = Shading.Unlit };
        foreach (var (colour, size) in new[] { ("F06A1E", 1f), ("FFB838", 0.72f), ("FFF4C4", 0.42f) })
        {
            flash.Add(Cone(0.34f * size, 2.1f * size, Colour.Hex(colour), 6).Turn(x: 90));
            for (var i = 0; i < 5; i++)
                flash.Add(Cone(0.24f * size, 1.25f * size, Colour.Hex(colour), 5).Turn(x: 48).Turn(z: i * 72 + 20).At(0, 0, (size - 1) * 0.06f));
        }
        return new(flash);
    }

    public static Sketch Flames()
    {
        var flames = new Part("flames") { Shading = Shading.Unlit };
        foreach (var (i, colour) in new[] { "E8501E", "FF8A1E", "FFC83A", "FFF2B0" }.Index())
        {
            // Layers shrink to 1, 0.78, 0.56 and 0.34 and step 0.3 towards -z each, so the paler
            // ones show before the darker.
            var size = 1 - i * 0.22f;
            for (var tongue = 0; tongue < 6; tongue++)
            {
                flames.Add(Cone(0.4f * size, size * (1.7f + 0.7f * Noise.At(tongue, i)), Colour.Hex(colour), 5).Turn(z: 9 * Noise.At(i, tongue))
                    .At(size * (tongue - 2.5f) * 0.34f, 0, -0.3f * i));
            }
        }
        return new(flames);
    }

    /// <summary>A hot core with short spikes of unequal length to the sides.</summary>
    static Solid Star(float radius, Colour colour, int seed) => Enumerable.Range(0, 9).Aggregate(Lump(radius, colour, seed), (star, i) =>
        star + Cone(radius * 0.42f, radius * (1.75f + 0.5f * Noise.At(i, seed)), colour, 4).Turn(z: i * 40 + 14 * Noise.At(seed, i)));

    static Solid Lump(float radius, Colour colour, int seed)
    {
        return new([.. Ball(radius, colour, 8, 5).At(0, -radius, 0).Faces.Select(face => face with { Corners = [.. face.Corners.Select(Shake)] })]);

        // Corners that meet move together.
        Vector3 Shake(Vector3 corner)
        {
            // Rounding to fiftieths gives corners of neighbouring faces the same whole numbers
            // despite tiny float differences, hence the same shift. With the raw values the faces
            // could come apart.
            var (x, y, z) = ((int)MathF.Round(corner.X * 50), (int)MathF.Round(corner.Y * 50), (int)MathF.Round(corner.Z * 50));
            return corner + new Vector3(
                Noise.At(x + seed * 91, y + z * 131), Noise.At(y + seed * 57, z + x * 71), Noise.At(z + seed * 33, x + y * 37)) * radius * 0.14f;
        }
    }
}
