/*
 * Builds the ground pieces, roads, building plots and craters, each as a sketch with a single part
 * named "body" and no movement. Road and RoadEnd share Surface for the roadway and its curbs, and
 * the road pieces take their measures from Width and Height, so a change there reaches them all,
 * save for numbers written out by hand.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What a base stands on. Ground pieces cover 40 metres, roads 8, and fit side by side.</summary>
static class Ground
{
    /// <summary>
    /// The crossing's curbs rest on this by hand: 3.07 is half of 6 plus half a curb of 0.14.
    /// </summary>
    const float Width = 6;

    /// <summary>Roads lie this much above the ground.</summary>
    const float Height = 0.06f;

    public static Sketch Earth(Colour colour) => new(new Part("body").Add(Site.Plates(40, 40, 4, colour, 0)));

    public static Sketch Water() => new(
        new Part("body") { Shading = Shading.Water }.Add(Site.Plates(40, 40, 4, Colour.Mix(Own, Leaf, 0.45f), 0)));

    /// <summary>
    /// Two marks at a step of 4 fill the 8 metres, so the rhythm carries on from one piece to the
    /// next.
    /// </summary>
    public static Sketch Road() => new(new Part("body").Add(Surface(8), Marks(1.6f, 4, 2)));

    public static Sketch Crossing()
    {
        var curb = Concrete.Dark(0.18f);
        // Two slabs form the cross. Each arm sticks out from 3 to 4, hence curbs of length 1
        // centred at 3.5, and Around(4) repeats them for the other corners.
        return new Sketch(new Part("body").Add(
            Box(8, Height, Width, Palette.Road, 0),
            Box(Width, Height, 8, Palette.Road.Light(0.01f), 0),
            Box(1.0f, Height * 2, 0.14f, curb, 0).At(3.5f, 0, 3.07f).Around(4),
            Box(0.14f, Height * 2, 1.0f, curb, 0).At(3.07f, 0, 3.5f).Around(4),
            Box(0.4f, 0.012f, 1.1f, Concrete.Light(0.3f), 0).Row(6, x: 0.85f).At(0, Height, 3.35f).Around(4)));
    }

    public static Sketch RoadEnd() => new(new Part("body").Add(
        Surface(8),
        Box(5.2f, 0.012f, 0.35f, Concrete.Light(0.3f), 0).At(0, Height, 3.4f),
        Box(0.3f, 0.7f, 0.3f, Rust, 0.04f).Row(4, x: 1.5f).At(0, Height, 3.8f),
        Box(5.6f, 0.2f, 0.12f, Signal, 0.02f).At(0, 0.55f, 3.8f)));

    /// <summary>A square of concrete plates on which something can be built.</summary>
    public static Sketch Plot(float size) => new(new Part("body").Add(
        Site.Pad(size, size),
        Box(0.5f, 0.02f, 0.14f, Signal, 0).Row((int)size / 2, x: 2).At(0, Site.Floor, size / 2 - 0.4f).Around(4)));

    /// <summary>A hole where a shell went off.</summary>
    public static Sketch Crater()
    {
        var earth = Sand.Dark(0.2f);
        // Four rings from the outside in: up to the lip, then down into the hole. Only the hole is
        // darkened, which takes both tests: the outer ring is low too, but 1.7 * 1.7 = 2.89 is not
        // below 1, while the inner one gives 0.36.
        return new Sketch(new Part("body").Add(Loft(
            earth,
            Level(0, Circle(1.7f, 12)),
            Level(0.22f, Circle(1.25f, 12)),
            Level(0.24f, Circle(1.05f, 12)),
            Level(0.06f, Circle(0.6f, 12)))
            .Paint((place, own) => place.Y < 0.16f && place.X * place.X + place.Z * place.Z < 1
                ? own.Dark(0.45f)
                : own.Tone(Noise.At((int)(place.X * 9), (int)(place.Z * 9)) * 0.06f))));
    }

    /// <summary>
    /// The plates are 0.25 narrower on each side and lifted by 0.005, so they do not share a plane
    /// with the slab.
    /// </summary>
    static Solid Surface(float length) =>
        Box(Width, Height, length, Palette.Road, 0)
        + Site.Plates(Width - 0.5f, length, 4, Palette.Road.Light(0.03f), 0).At(0, Height + 0.005f, 0)
        + Box(0.14f, Height * 2, length, Concrete.Dark(0.18f), 0).At(Width / 2 + 0.07f, 0, 0).Both();

    static Solid Marks(float length, float step, int count) =>
        Box(0.22f, 0.012f, length, Signal.Light(0.55f), 0).Row(count, z: step).At(0, Height + 0.005f, 0);
}
