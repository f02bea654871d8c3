/*
 * Builds the places where trucks load: an oil field, a steel field, a silver field and the bare
 * patch left when one is used up. Each method makes its own body and shares no state with the
 * others. Only the oil field moves: its loop builds every pump as a part with an arm inside it,
 * and adds that arm's track to one idle movement before both go into the sketch. The steel and
 * silver fields pile lofted heaps from tables of place, radius and height.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>Where trucks go for goods.</summary>
static class Fields
{
    public static Sketch OilField()
    {
        var body = new Part("body");
        var idle = new Movement("idle", 4);
        body.Add(Cylinder(1.5f, 0.14f, DarkSteel.Dark(0.3f), 9).At(0.9f, 0, -1.9f),
            Cylinder(0.7f, 0.14f, DarkSteel.Dark(0.3f), 8).At(-0.9f, 0, -2.3f),
            Cylinder(1.15f, 1.9f, Rust.Light(0.05f), 12).At(1.7f, 0.1f, 1.5f), Cylinder(1.19f, 0.3f, Concrete.Light(0.5f), 12).At(1.7f, 0.9f, 1.5f),
            Dome(1.15f, 0.35f, Rust.Light(0.25f), 12, 2).At(1.7f, 2.0f, 1.5f),
            Pipe(0.14f, Steel, 5, new(1.7f, 0.4f, 0.3f), new(0.9f, 0.4f, -0.6f), new(-0.8f, 0.4f, -0.2f)));
        // Foot and arm are modelled once at full size and scaled for each pump. The legs of the
        // foot meet at y = 2.1, just under the arm's pivot at 2.2.
        var foot = Box(1.5f, 0.2f, 2.8f, DarkConcrete.Light(0.1f), 0.04f)
            + Beam(new(0.45f, 0.1f, 0.5f), new(0, 2.1f, 0), 0.2f, Signal.Dark(0.08f)).Both()
            + Beam(new(0.45f, 0.1f, -0.5f), new(0, 2.1f, 0), 0.2f, Signal.Dark(0.08f)).Both();
        // Modelled around its pivot at the origin, with the head at negative z and the
        // counterweight at positive z, so a turn about x rocks it.
        var arm = Box(0.36f, 0.4f, 3.6f, Signal.Light(0.1f), 0.04f).At(0, -0.1f, 0.1f)
            + Profile(0.42f, Signal.Light(0.2f), 0.04f, new(-1.6f, 0.5f), new(-2.15f, 0.35f), new(-2.2f, -0.7f), new(-1.7f, -0.5f))
            + Box(0.8f, 0.9f, 0.5f, Rust, 0.06f).At(0, -0.5f, 1.7f);
        (Vector3 Place, float Turned, float Size, float Start)[] pumps =
        [
            (new(-1.5f, 0.1f, 0.9f), 20, 1, 12), (new(-2.0f, 0.1f, -1.7f), -60, 0.72f, -12),
        ];
        // The index goes into the part's name and again into the movement's path; the two must
        // stay alike.
        foreach (var (i, (place, turned, size, start)) in pumps.Index())
        {
            var pump = body.Add(new Part($"pump{i}", place) { Turned = turned });
            pump.Add(foot.Scale(size), Beam(new(0, 0.1f, -1.95f * size), new(0, 1.6f * size, -1.95f * size), 0.1f, DarkSteel));
            // Scale changes the solid and not the part's place, so the pivot height is multiplied
            // by size here: 2.2 for the first pump, 1.58 for the second.
            pump.Add(new Part("arm", new Vector3(0, 2.2f * size, 0))).Add(arm.Scale(size));
            // From start to its opposite and back, so the end meets the beginning. With starts of
            // 12 and -12 one head rises while the other falls.
            idle.Turn($"body/pump{i}/arm", (0, start, 0, 0), (2, -start, 0, 0), (4, start, 0, 0));
        }
        return new Sketch(body, idle);
    }

    /// <summary>An open pit with heaps of red ore, a crane and beams.</summary>
    public static Sketch SteelField()
    {
        var body = new Part("body");
        var ore = Colour.Mix(Rust, DarkSteel, 0.3f);
        var metal = Palette.Steel;
        // Tone is set once for a whole heap, from its x. Paint then lightens upwards: in the heap
        // that is 2.0 high, a facet at y = 1.0 gets 0.08.
        foreach (var (x, z, r, h) in new[] { (-1.7f, 1.4f, 1.6f, 2.0f), (-0.2f, 2.1f, 1.3f, 1.5f), (-2.5f, -0.2f, 1.0f, 1.0f) })
            body.Add(Loft(
                ore.Tone(Noise.At((int)(x * 9), 3) * 0.1f), Level(0, Circle(r, 7)), Level(h * 0.5f, Circle(r * 0.72f, 7)),
                Level(h, Circle(r * 0.18f, 7))).Turn(y: x * 70).At(x, 0.05f, z)
                .Paint((place, own) => own.Light(place.Y / h * 0.16f)));
        // Used for the stack and for the crane's load. Scaled by 0.85 the load is 0.29 high, so
        // hung at 1.6 its top meets the end of the cable at 1.9.
        var beam = Box(0.34f, 0.34f, 3.0f, metal.Light(0.1f), 0.03f);
        // Each layer has one beam fewer and sits 0.36 higher, which is the beam's 0.34 and a gap
        // of 0.02.
        body.Add(
            beam.Row(4, x: 0.42f).At(0.5f, 0.1f, -2.0f), beam.Row(3, x: 0.42f).At(0.5f, 0.46f, -2.0f), beam.Row(2, x: 0.42f).At(0.5f, 0.82f, -2.0f));
        // A crane over them.
        body.Add(
            Box(1.0f, 0.3f, 1.0f, DarkConcrete, 0.05f).At(2.2f, 0.05f, 0.6f), Box(0.42f, 4.3f, 0.42f, Signal, 0.04f).At(2.2f, 0.3f, 0.6f),
            Box(0.75f, 0.6f, 0.75f, Signal.Light(0.2f), 0.05f).At(2.2f, 3.6f, 0.5f),
            Beam(new(2.9f, 4.4f, 1.5f), new(0.1f, 4.9f, -2.1f), 0.3f, Signal), Box(0.8f, 0.6f, 0.6f, DarkSteel, 0.04f).At(2.9f, 4.0f, 1.5f),
            Beam(new(0.4f, 4.8f, -1.8f), new(0.4f, 1.9f, -1.8f), 0.07f, DarkSteel), beam.Scale(0.85f).Turn(y: 20).At(0.4f, 1.6f, -1.8f));
        return new Sketch(body);
    }

    /// <summary>Rock with veins that shine, and the headframe of the mine.</summary>
    public static Sketch SilverField()
    {
        var body = new Part("body");
        var rock = DarkConcrete.Dark(0.18f);
        var shine = Concrete.Light(0.85f);
        foreach (var (x, z, r, h) in new[] { (-1.3f, 1.3f, 2.0f, 2.4f), (0.9f, 2.0f, 1.5f, 1.7f), (-2.5f, -0.4f, 1.1f, 1.1f) })
            body.Add(Loft(rock, Level(0, Circle(r, 7)), Level(h * 0.6f, Circle(r * 0.75f, 7)), Level(h, Circle(r * 0.3f, 7))).Turn(y: x * 90).At(x, 0, z)
                .Paint((place, own) => own.Tone(Noise.At((int)(place.X * 9), (int)(place.Z * 9)) * 0.12f)));
        // These places are set by hand to stick out of the rocks above, so they must be moved when
        // a rock is. The index seeds each lean.
        foreach (var (i, (x, y, z, h)) in new[]
        {
            (-1.2f, 1.9f, 0.4f, 1.5f), (-0.5f, 1.3f, 0.1f, 1.1f), (-1.9f, 1.2f, 0.2f, 1.2f), (1.0f, 1.2f, 1.1f, 1.2f), (1.6f, 0.7f, 1.0f, 0.9f),
            (-2.6f, 0.7f, -0.8f, 1.0f), (-1.2f, 0.1f, -1.5f, 0.9f), (-0.7f, 0.1f, -2.2f, 0.6f),
        }.Index())
            body.Add((Cylinder(0.26f, h * 0.7f, shine, 5, top: 0.34f) + Cone(0.34f, h * 0.4f, shine.Light(0.5f), 5).At(0, h * 0.7f, 0))
                .Turn(x: Noise.At(i, 1) * 24 - 12, z: Noise.At(i, 2) * 28).At(x, y, z));
        // Around turns about the origin, so it has to come before At moves the four legs to the
        // shaft. They end at y = 3.2, inside the deck that starts at 3.1.
        var leg = Beam(new(0.75f, 0, 0.75f), new(0.3f, 3.1f, 0.3f), 0.2f, Rust).Around(4);
        body.Add(leg.At(1.6f, 0.1f, -1.1f), Box(1.0f, 0.16f, 1.0f, Rust.Dark(0.2f), 0).At(1.6f, 3.1f, -1.1f),
            Cylinder(0.62f, 0.2f, Signal, 10).Turn(x: 90).At(1.6f, 3.8f, -1.2f), Cylinder(0.7f, 0.12f, DarkSteel, 8).At(1.6f, 0.08f, -1.1f));
        return new Sketch(body);
    }

    /// <summary>Nothing is left to dig for.</summary>
    public static Sketch Empty() => new(new Part("body").Add(
        Cylinder(2.0f, 0.16f, Sand.Dark(0.5f), 8).At(0.2f, 0.02f, 0.2f), Cone(0.9f, 0.6f, DarkConcrete.Dark(0.2f), 6).At(-2.0f, 0, 1.3f),
        Cone(0.7f, 0.5f, DarkConcrete.Dark(0.3f), 6).At(1.9f, 0, -1.7f)));
}
