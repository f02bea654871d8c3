/*
 * Builds the patrol boat as one part, bow towards +z, from an outline for the hull, a deck set
 * into it and fittings stacked on that deck.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>What keeps watch on the river.</summary>
static class Boats
{
    /// <summary>Seven metres long; a third of its hull lies under water.</summary>
    public static Sketch Patrol()
    {
        var grey = Roof.Light(0.25f);
        var body = new Part("body");
        // Heights depend on each other: the deck lies at 0.9 and is 0.1 thick, so crate, barrel
        // and gun mount stand at 1. Raise the deck and they must follow.
        body.Add(
            Plan(0.95f, grey, 0.06f, 1.14f, new(-1.05f, -3.2f), new(-1.05f, 1.4f), new(0, 3.7f), new(1.05f, 1.4f), new(1.05f, -3.2f)),
            Plan(0.1f, Wood.Light(0.12f), 0, 1, new(-0.98f, -3.1f), new(-0.98f, 1.4f), new(0, 3.5f), new(0.98f, 1.4f), new(0.98f, -3.1f))
                .At(0, 0.9f, 0),
            Box(0.05f, 0.22f, 3.9f, Side, 0).At(1.18f, 0.6f, -0.9f).Both(),
            Box(1.4f, 1.1f, 1.7f, Concrete.Light(0.35f), 0.06f, 0.86f).At(0, 0.95f, -0.5f),
            Box(1.3f, 0.4f, 1.62f, Glass, 0, 0.97f).At(0, 1.45f, -0.46f),
            Box(1.5f, 0.1f, 1.8f, Side, 0.02f).At(0, 2, -0.5f),
            Beam(new(0, 2, -0.9f), new(0, 3.5f, -0.9f), 0.07f, Steel), Box(0.9f, 0.1f, 0.16f, Steel.Light(0.3f), 0).At(0, 3.1f, -0.9f),
            Cylinder(0.3f, 0.3f, DarkSteel, 8).At(0, 1, 1.6f),
            Beam(new(0, 1.38f, 1.5f), new(0, 1.5f, 2.9f), 0.08f, DarkSteel), Box(0.5f, 0.34f, 0.1f, grey.Dark(0.2f), 0).At(0, 1.3f, 1.9f),
            Site.Crate(0.6f).At(0.4f, 1, -2.4f), Site.Barrel(Olive).Scale(0.7f).At(-0.5f, 1, -2.3f));
        // Holds no shape, only a place: 0.1 behind the stern, which ends at z = -3.2.
        body.Add(new Part("wake", new Vector3(0, 0.4f, -3.3f)));
        return new Sketch(body);
    }
}
