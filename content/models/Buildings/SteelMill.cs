/*
 * Builds the steel mill for a level: the level sets how many halls and chimneys stand and whether
 * there is a crane. Build fills one body part; Hall and Heap return shapes for it to place, while
 * AddFurnace and AddCrane add theirs to the body themselves. There is no movement here, only named
 * parts for smoke and melt.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>Melts ore in long halls. The parts "smoke1", "smoke2" and "smoke3" mark where smoke rises.</summary>
static class SteelMill
{
    public static Sketch Build(int level)
    {
        var body = new Part("body");
        var halls = level switch { < 7 => 1, < 18 => 2, _ => 3 };
        var chimneys = level switch { < 4 => 1, < 12 => 2, _ => 3 };
        body.Add(Site.Pad(12, 12));
        for (var i = 0; i < halls; i++)
            body.Add(Hall(3.2f, 7.2f, 2.6f + i * 0.3f).At(3.6f - i * 3.3f, Site.Floor, 1.4f));
        for (var i = 0; i < chimneys; i++)
        {
            // Whole-number division comes first, so height grows in steps of ten levels: the
            // second chimney is 7.7 high at level 19 and 8.3 at level 20.
            var (place, height) = (
                new Vector3(-4.6f + i % 2 * 1.7f, Site.Floor, 4.4f - i / 2 * 2.2f),
                6.4f + i * 0.7f + level / 10 * 0.6f);
            // The third hall covers x from -4.6 to -1.4, where the chimneys stood, so they move
            // into a row behind the halls.
            if (halls == 3)
                place = new Vector3(4.6f - i * 1.9f, Site.Floor, 5.3f);
            body.Add(House.Chimney(0.62f, height).At(place));
            body.Add(new Part($"smoke{i + 1}", place + new Vector3(0, height, 0)));
        }
        // Row centres its copies on its place: the lift of 0.35 sets the lowest of three bars,
        // 0.34 apart, 0.01 above the floor.
        body.Add(
            Heap(1.5f, DarkSteel.Light(0.08f)).At(-4.2f, Site.Floor, -3.6f),
            Heap(1.1f, Rust.Dark(0.25f)).At(-2.2f, Site.Floor, -4.5f),
            Pipe(0.22f, Steel.Dark(0.2f), 8, new(-4.4f, 0.3f, -2.4f), new(-3.2f, 2.2f, 0.2f), new(-1.6f, 2.6f, 0.4f)),
            Box(1.6f, 0.3f, 0.3f, Steel.Light(0.1f), 0.03f).Row(3, y: 0.34f).Row(2, z: 0.5f).At(3.4f, Site.Floor + 0.35f, -4.2f));
        AddFurnace(body, new Vector3(0.6f, Site.Floor, -3.6f));
        if (level >= 9)
            AddCrane(body, new Vector3(0, Site.Floor, -4.9f));
        return new Sketch(body);
    }

    static Solid Hall(float width, float depth, float height) =>
        House.Storeys(width, depth, 1, Concrete.Light(0.1f), height, 2, 4)
        + House.GableRoof(width + 0.2f, depth + 0.2f, 1.0f, Colour.Mix(Rust, Roof, 0.35f)).At(0, height, 0)
        + Box(0.8f, 0.35f, depth * 0.7f, Rust.Light(0.12f), 0.05f).At(0, height + 0.9f, 0)
        + House.Gate(1.6f, 1.7f, Rust).At(0, 0, -depth / 2 - 0.06f)
        + Box(width * 0.8f, 0.26f, 0.08f, Side, 0.01f).At(0, height - 0.35f, -depth / 2 - 0.04f);

    /// <summary>
    /// The smaller cone reaches past the larger: along +x the heap extends 1.2 times its radius.
    /// </summary>
    static Solid Heap(float radius, Colour colour) =>
        Cone(radius, radius * 0.75f, colour, 9)
        + Cone(radius * 0.6f, radius * 0.5f, colour.Light(0.07f), 7).At(radius * 0.6f, 0, radius * 0.35f);

    static void AddFurnace(Part body, Vector3 place)
    {
        body.Add((
            Cylinder(0.95f, 1.5f, Rust.Dark(0.2f), 12, top: 0.8f)
            + Cylinder(0.98f, 0.18f, DarkSteel, 12).At(0, 0.3f, 0)
            + Cylinder(0.86f, 0.16f, DarkSteel, 12).At(0, 1.4f, 0)).At(place));
        // A part of its own, because shading is set per part. Its discs end at 1.58 and 1.6, just
        // above the rim at 1.56, or the rim would hide them.
        body.Add(new Part("melt", place + new Vector3(0, 1.5f, 0)) { Shading = Shading.Unlit }).Add(
            Cylinder(0.68f, 0.08f, Signal.Light(0.1f), 12),
            Cylinder(0.4f, 0.1f, Signal.Light(0.55f), 10));
    }

    /// <summary>
    /// Trolley, cable and load share x = 1.4 and must be moved together.
    /// </summary>
    static void AddCrane(Part body, Vector3 place) => body.Add((
        Beam(new(4.8f, 0, 0), new(4.8f, 4.2f, 0), 0.28f, Signal).Both()
        + Beam(new(4.8f, 0, 1.0f), new(4.8f, 3.2f, 0), 0.16f, Signal).Both()
        + Box(10.2f, 0.4f, 0.4f, Signal, 0.04f).At(0, 4.1f, 0) + Box(0.8f, 0.35f, 0.7f, DarkSteel).At(1.4f, 4.5f, 0)
        + Beam(new(1.4f, 2.2f, 0), new(1.4f, 4.2f, 0), 0.04f, DarkSteel)
        + Box(0.4f, 0.3f, 0.3f, Rust).At(1.4f, 1.95f, 0)).At(place));
}
