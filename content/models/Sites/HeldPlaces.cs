/*
 * Builds two places held on the map, a war factory and a lookout. Each method makes a body and
 * returns it as a new sketch, with Side as the colour on the parts that show the holder. The
 * factory stands still. The lookout hangs its heights on two constants and has its flag as a
 * separate part, which an idle movement turns.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>What players hold on the map besides their bases and depots.</summary>
static class HeldPlaces
{
    /// <summary>A hall under a saw roof with smoking stacks, and a new tank before its gate.</summary>
    public static Sketch WarFactory()
    {
        var body = new Part("body");
        body.Add(
            Box(6.0f, 0.12f, 5.6f, DarkConcrete, 0.04f).At(0, 0.05f, 0.2f),
            Box(5.2f, 1.7f, 3.4f, Concrete.Light(0.25f), 0.05f).At(0, 0.15f, 1.1f),
            Box(5.3f, 0.26f, 3.5f, Side, 0.03f).At(0, 1.55f, 1.1f),
            House.Gate(1.6f, 1.25f, Signal.Dark(0.1f)).At(0, 0.15f, -0.63f),
            Box(0.6f, 0.45f, 0.1f, Glass.Dark(0.2f), 0).At(1.9f, 0.75f, -0.62f).Both());
        for (var i = 0; i < 3; i++)
        {
            // Teeth are 1.14 deep and 1.14 apart, so they join without a gap: their middles lie at
            // -0.04, 1.1 and 2.24, and together they cover the hall's 3.4. The glass stands
            // against the tall side of each tooth, at z + 0.56.
            var z = 1.1f + ((i - 1) * 1.14f);
            body.Add(
                Profile(5.3f, Roof.Light(0.1f), 0, new(-0.57f, 0), new(0.57f, 0), new(0.57f, 0.85f)).At(0, 1.8f, z),
                Box(4.9f, 0.5f, 0.08f, Glass.Light(0.1f), 0).At(0, 1.95f, z + 0.56f));
        }
        // A stack starts at 0.1, so the one of 4.9 ends at 5.0; its cap starts at 4.95 and closes
        // over the rim.
        foreach (var (x, high) in new[] { (-1.9f, 4.9f), (-0.9f, 4.2f) })
        {
            body.Add(
                Cylinder(0.44f, high, Rust, 9, top: 0.32f).At(x, 0.1f, 3.1f), Cylinder(0.42f, 0.4f, Side, 9).At(x, high - 0.9f, 3.1f),
                Cylinder(0.4f, 0.14f, DarkSteel, 9).At(x, high + 0.05f, 3.1f));
        }
        var tracks = Box(0.34f, 0.42f, 1.8f, DarkSteel.Dark(0.3f), 0.1f).At(0.5f, 0, 0).Both();
        // The tank is summed in brackets first, so that it turns by 14 degrees as one piece about
        // its own middle.
        body.Add(
            (tracks + Box(1.0f, 0.4f, 1.7f, Side.Dark(0.1f), 0.08f).At(0, 0.2f, 0) + Cylinder(0.42f, 0.34f, Side, 8, top: 0.34f).At(0, 0.6f, 0.1f)
                + Beam(new(0, 0.78f, -0.2f), new(0, 0.84f, -1.4f), 0.13f, Steel)).Turn(y: 14).At(0.2f, 0.16f, -2.0f),
            Site.Crate(0.6f).Turn(y: 20).At(-2.2f, 0.16f, -1.7f), Site.Crate(0.5f).At(-2.1f, 0.16f, -2.5f),
            Site.Barrel(Rust).Scale(0.7f).Row(3, x: 0.55f).At(2.2f, 0.16f, -1.9f));
        return new Sketch(body);
    }

    /// <summary>A wooden tower on a rock, with the flag of whoever holds it.</summary>
    public static Sketch Lookout()
    {
        var body = new Part("body");
        var stone = DarkConcrete.Light(0.06f);
        foreach (var (x, z, r, h) in new[] { (0f, 0.4f, 2.4f, 1.5f), (-1.6f, 1.4f, 1.3f, 1.9f), (1.7f, 1.2f, 1.1f, 1.1f) })
        {
            body.Add(Loft(stone, Level(0, Circle(r, 7)), Level(h * 0.6f, Circle(r * 0.82f, 7)), Level(h, Circle(r * 0.55f, 7))).Turn(y: x * 60).At(x, 0, z)
                .Paint((place, own) => own.Tone(Noise.At((int)(place.X * 9), (int)(place.Z * 9)) * 0.12f)));
        }
        // The legs start 0.1 below the top of the middle rock, so no gap shows under them.
        // Platform, rail, posts, roof and flag are all counted from floor and move with it.
        const float foot = 1.4f, floor = 4.0f;
        var wood = Palette.Wood;
        // Around needs the pieces centred on the origin, so the shift to z = 0.3 comes last.
        body.Add(
            Beam(new(0.85f, foot, 0.85f), new(0.6f, floor, 0.6f), 0.2f, wood.Dark(0.1f)).Around(4).At(0, 0, 0.3f),
            Beam(new(0.8f, foot + 0.4f, 0.8f), new(-0.65f, floor - 0.3f, 0.65f), 0.1f, wood).Around(4).At(0, 0, 0.3f),
            Box(2.0f, 0.16f, 2.0f, wood.Dark(0.2f), 0.02f).At(0, floor, 0.3f),
            Box(2.0f, 0.6f, 0.12f, wood.Light(0.15f), 0.02f).At(0, floor + 0.14f, 0.95f).Around(4).At(0, 0, 0.3f),
            Beam(new(0.9f, floor, 0.9f), new(0.9f, floor + 1.5f, 0.9f), 0.12f, wood).Around(4).At(0, 0, 0.3f),
            Cone(1.75f, 0.9f, Side, 4).Turn(y: 45).At(0, floor + 1.5f, 0.3f),
            Cylinder(0.07f, 1.9f, Steel.Light(0.4f), 5).At(0, floor + 2.2f, 0.3f));
        // The origin is the hinge at the pole, and the cloth hangs to one side of it.
        var flag = body.Add(new Part("flag", new Vector3(0.04f, floor + 3.7f, 0.3f)));
        flag.Add(Box(1.4f, 0.8f, 0.08f, Side, 0).At(0.72f, -0.4f, 0));
        return new Sketch(body, new Movement("idle", 4).Turn("body/flag", (0, 0, -16, 0), (2, 0, 12, 0), (4, 0, -16, 0)));
    }
}
