/*
 * Fills the land beyond the wall and joins it into one Part. Build lays the fields, for green land
 * only, then the power line, then the woods, which keep clear of the fields by testing IsField.
 * They share blocks, which collects the pieces, and Woods and Pick draw from one random with a
 * fixed seed, so the order of draws decides where plants stand. An instance is good for one Build,
 * since both go on from where they were.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What lies outside the wall: woods, fields, and a line that brings the current.</summary>
sealed class Outskirts(Land land, Func<string, Solid> make)
{
    readonly Blocks blocks = new(24);
    readonly Greenery green = new(land);
    readonly Random random = new(7);

    public Part Build()
    {
        if (land.IsGreen)
        {
            Field(-84, -32, 26, 30, Signal.Dark(0.08f));
            Field(-84, 4, 26, 24, Grass.Dark(0.16f));
            Field(-58, -62, 34, 20, Wood.Dark(0.3f));
        }
        Line();
        Woods();
        return blocks.Join("Outskirts");
    }

    public static Vector3 OnGround(float x, float z, float above = 0) => new(x, Terrain.Height(x, z) + above, z);

    /// <summary>
    /// These bounds repeat the rectangles that Build passes to Field, with a margin of 2: the first
    /// covers both western fields and the gap between them. Move a field and they must move too.
    /// </summary>
    static bool IsField(float x, float z) =>
        x is > -86 and < -56 && z is > -34 and < 30 || x is > -60 and < -22 && z is > -64 and < -40;

    void Woods()
    {
        var ((west, east), (south, north)) = (Terrain.Across, Terrain.Along);
        for (var i = 0; i < 3800; i++)
        {
            var (x, z) = (float.Lerp(west + 6, east - 6, random.NextSingle()), float.Lerp(south + 6, north - 6, random.NextSingle()));
            var outside = HomeLayout.Outside(x, z);
            var thick = Noise.Waves(new(x, z), 21) + outside / 45;
            var isRoad = MathF.Abs(x - HomeLayout.Street) < 9 && z < 0;
            var isRiver = MathF.Abs(x - Terrain.River(z)) < 12;
            // A refused try has used two draws, a planted one more. Changing a limit here
            // therefore rearranges the plants that follow as well.
            if (outside < 5 || thick < 0.18f || isRoad || isRiver || land.IsGreen && IsField(x, z))
                continue;
            var plant = random.Next(10) switch
            {
                0 => make(Pick(land.Stones)),
                < 5 when land.IsGreen => green.Tree(i),
                9 => green.Shrub(i),
                _ => make(Pick(land.Forest)),
            };
            blocks.Add(plant.Scale(0.85f + random.NextSingle() * 0.5f), OnGround(x, z, -0.05f), random.Next(360));
        }
    }

    /// <summary>Rows of crops in two tones, behind a fence.</summary>
    void Field(float left, float near, float width, float depth, Colour colour)
    {
        const float row = 1.5f, high = 0.45f;
        // The depth is cut to measure, the width is not: 26 takes 18 strips of 1.5 and ends at 27,
        // still within the margin of IsField.
        for (var x = left; x < left + width; x += row)
        {
            var tone = colour.Tone((int)((x - left) / row) % 2 * 0.14f);
            for (var z = near; z < near + depth; z += 3)
            {
                var end = MathF.Min(z + 3, near + depth);
                Vector3[] strip =
                [
                    OnGround(x, z, high),
                    OnGround(x, end, high),
                    OnGround(x + row, end, high),
                    OnGround(x + row, z, high),
                ];
                blocks.Add(new Solid([new Face(strip, tone)]));
            }
        }
        var post = Box(0.14f, 0.9f, 0.14f, Wood.Dark(0.2f), 0);
        for (var x = left; x <= left + width; x += 4)
        {
            blocks.Add(post, OnGround(x, near - 0.8f));
            blocks.Add(post, OnGround(x, near + depth + 0.8f));
        }
    }

    /// <summary>Pylons from the hills to the base.</summary>
    void Line()
    {
        var pylon = Site.Mast(8.6f, 0.8f)
            + Box(4.6f, 0.14f, 0.2f, Steel, 0).At(0, 7.2f, 0)
            + Box(3, 0.12f, 0.2f, Steel, 0).At(0, 8.2f, 0);
        Vector3? last = null;
        for (var x = Terrain.Across.From + 1; x < 60; x += 26)
        {
            var place = OnGround(x, HomeLayout.North + 13 + MathF.Abs(x + 10) * 0.08f);
            blocks.Add(pylon, place, 90);
            if (last is { } from)
            {
                foreach (var side in new[] { -2.1f, 2.1f })
                {
                    // The pylon is turned by 90, so its arms reach along z and the wires are
                    // shifted on that axis. The lowered midpoint makes them sag by 1.1.
                    var (a, b) = (from + new Vector3(0, 7.2f, side), place + new Vector3(0, 7.2f, side));
                    blocks.Add(Pipe(0.035f, DarkSteel, 3, a, (a + b) / 2 - new Vector3(0, 1.1f, 0), b), default);
                }
            }
            last = place;
        }
    }

    /// <summary>
    /// The smaller of two draws favours the front of the list: of three names the first comes up in
    /// 5 of 9 cases, the last in 1 of 9. An empty list throws.
    /// </summary>
    string Pick(string[] names) => names[Math.Min(random.Next(names.Length), random.Next(names.Length))];
}
