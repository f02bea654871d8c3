/*
 * Builds a war depot in two states from one shared base. Rock makes the boulders, two gates and
 * their rails as a new body each time. Build adds crystals and loaded carts in the colour it is
 * given, and a flag that an idle movement swings; Empty adds only crossed planks before the gates.
 * The gates stand at x = -1.6 and 1.6, and both methods repeat these numbers for what they put
 * there.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>War depots: galleries driven into a rock, with what is dug out there in heaps and crystals around them.</summary>
static class Depots
{
    /// <param name="goods">The colour of what lies there.</param>
    public static Sketch Build(Colour goods)
    {
        var body = Rock();
        // The index seeds the lean, so an entry put in the middle changes the lean of those after
        // it. The ones with y above 2 sit on the boulders, the others on the ground.
        foreach (var (i, (x, y, z, high)) in new[]
        {
            (-3.4f, 0.1f, -1.2f, 1.3f), (-2.9f, 0.1f, -1.9f, 0.9f), (3.5f, 0.1f, -1.1f, 1.5f), (2.9f, 0.1f, -1.8f, 0.8f), (0, 2.3f, 0.7f, 1.6f),
            (0.5f, 2.1f, 0.4f, 1.1f), (-2.7f, 2.5f, 1.2f, 1.2f), (2.6f, 2.4f, 1.3f, 1.3f), (0, 0.1f, -0.9f, 0.8f),
        }.Index())
        {
            // Shaft and tip share the radius 0.44, so no step shows. With high = 1.3 the tip
            // starts at 0.91 and ends at 1.56. The crystal leans before At moves it, so it pivots
            // on its foot.
            body.Add((Cylinder(0.36f, high * 0.7f, goods, 5, top: 0.44f) + Cone(0.44f, high * 0.5f, goods.Light(0.35f), 5).At(0, high * 0.7f, 0))
                .Turn(x: Noise.At(i, 1) * 24 - 12, z: Noise.At(i, 2) * 28 - 14).At(x, y, z));
        }
        // A loaded cart before each gallery.
        var cart = Box(0.9f, 0.5f, 1.1f, DarkSteel.Light(0.15f), 0.05f).At(0, 0.35f, 0) + Ball(0.46f, goods.Light(0.1f), 6, 4).At(0, 0.8f, 0);
        body.Add(cart.At(-1.6f, 0, -2.6f), cart.At(1.6f, 0, -3.1f));
        // The part's origin is the hinge on the pole. The cloth starts 0.05 beside it, so it
        // swings from its edge and not about its middle.
        var flag = new Part("flag", new Vector3(0, 5.6f, 1.9f));
        flag.Add(Box(1.5f, 0.95f, 0.08f, Side, 0).At(0.8f, -0.5f, 0));
        body.Add(Cylinder(0.09f, 2.6f, Steel.Light(0.3f), 5).At(0, 3.1f, 1.9f));
        body.Add(flag);
        // The path must match the part names. Keys are a time and three angles, and the last
        // equals the first, so the end meets the start.
        return new Sketch(body, new Movement("idle", 4).Turn("body/flag", (0, 0, -16, 0), (2, 0, 12, 0), (4, 0, -16, 0)));
    }

    /// <summary>The same when everything has been carried off.</summary>
    public static Sketch Empty()
    {
        var body = Rock();
        var plank = Box(2.1f, 0.22f, 0.14f, Palette.Wood, 0);
        // The second plank of each cross lies 0.05 further forward, so their faces do not share a
        // plane.
        foreach (var x in new[] { -1.6f, 1.6f })
            body.Add(plank.Turn(z: 28).At(x, 0.9f, -0.75f), plank.Turn(z: -28).At(x, 0.9f, -0.8f));
        return new Sketch(body);
    }

    static Part Rock()
    {
        var body = new Part("body");
        var stone = DarkConcrete.Light(0.06f);
        foreach (var (x, z, r, h) in new[] { (-2.4f, 1.5f, 2.1f, 3.0f), (0, 1.9f, 2.2f, 3.6f), (2.5f, 1.6f, 2.0f, 2.8f), (0, 0.6f, 1.0f, 2.4f) })
        {
            // Paint comes after At, so the noise follows the place in the depot and boulders of
            // one shape still get different spots.
            body.Add(Loft(stone, Level(0, Circle(r, 7)), Level(h * 0.6f, Circle(r * 0.78f, 7)), Level(h, Circle(r * 0.32f, 7))).Turn(y: x * 60).At(x, 0, z)
                .Paint((place, own) => own.Tone(Noise.At((int)(place.X * 9), (int)(place.Z * 9)) * 0.12f)));
        }
        var gate = Box(0.4f, 1.9f, 0.7f, Concrete.Light(0.3f), 0.04f).At(0.95f, 0, 0).Both()
            + Box(2.5f, 0.5f, 0.85f, Concrete.Light(0.45f), 0.04f).At(0, 1.8f, 0)
            + Box(1.6f, 1.8f, 0.2f, DarkSteel.Dark(0.5f), 0).At(0, 0, 0.1f) + Box(1.7f, 0.18f, 0.1f, Side, 0).At(0, 1.95f, -0.42f);
        var rails = Box(0.09f, 0.09f, 3.4f, Steel, 0).At(0.32f, 0.1f, 0).Both() + Box(1.0f, 0.06f, 0.2f, Palette.Wood, 0).Row(6, z: 0.56f).At(0, 0.08f, 0);
        foreach (var x in new[] { -1.6f, 1.6f })
            body.Add(gate.At(x, 0, -0.4f), rails.At(x, 0, -2.2f));
        return body;
    }
}
