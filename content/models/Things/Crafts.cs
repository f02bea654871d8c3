/*
 * Builds the still models for researches about building, producing and travelling, most of them
 * from plain shapes laid out for Bench.Show. Some borrow a finished model instead. As Show takes
 * solids and not parts, Whole first gathers such a model into one solid: it walks down the
 * children and carries each one's faces through its Rest, so wheels and the like land where they
 * belong. The rest of the body itself is not applied, and movements are lost.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What lies on the armory's bench for researches about building, producing and travelling.</summary>
static class Crafts
{
    static readonly Colour brick = Rust.Light(0.08f);
    static readonly Colour silver = Colour.Hex("A3AFB9");

    /// <summary>A wall that grows, with trowel and bucket.</summary>
    public static Sketch Bricks()
    {
        // Adding solids gives a new one, so the shared Nothing stays empty.
        var wall = Solid.Nothing;
        for (var row = 0; row < 5; row++)
        {
            // Whole-number division makes the wall step down: rows of 4, 4, 3, 2 and 2 bricks from
            // the ground up.
            for (var i = 0; i < 4 - row * 2 / 3; i++)
            {
                var tone = brick.Tone(Noise.At(i, row) * 0.12f);
                // Odd rows shift by 0.3, about half a brick, so that the joints are staggered. The
                // steps of 0.64 and 0.29 leave gaps of 0.04 and 0.03 around bricks of 0.6 by 0.26.
                wall += Box(0.6f, 0.26f, 0.34f, tone, 0.03f).At(-0.95f + i * 0.64f + row % 2 * 0.3f, row * 0.29f, 0);
            }
        }
        // The blade points to +z and the handle runs the other way, to -z, from the same origin.
        var trowel = Plan(0.05f, Steel, 0, 1, new(0, 0.6f), new(0.26f, 0), new(-0.26f, 0)) + Cylinder(0.07f, 0.5f, Wood, 8).Turn(x: -90).At(0, 0.06f, 0);
        // The bucket's filling ends at 0.56, a hair above the rim at 0.55; any lower and the
        // bucket's own top would cover it.
        return Bench.Show(
            wall.At(0, 0, 0.3f),
            trowel.Turn(y: 40).At(0.2f, 0.03f, -0.8f),
            Cylinder(0.3f, 0.55f, Side, 12, top: 0.38f).At(1.15f, 0, -0.45f),
            Cylinder(0.34f, 0.02f, Concrete, 12).At(1.15f, 0.54f, -0.45f));
    }

    /// <summary>A drill head on its pipe.</summary>
    public static Sketch DrillHead()
    {
        // A tooth is turned upside down so that its thin end points to the ground, then lifted by
        // 0.36 to stand on its tip. The 0.36 along z must come before Around, which turns about
        // the upright axis: it becomes the radius of the ring of three.
        var teeth = (Cylinder(0.24f, 0.34f, Steel.Light(0.1f), 8, top: 0.1f).Turn(x: 180).At(0, 0.36f, 0.36f)).Around(3);
        // Teeth and pipe reach 0.02 into the signal-coloured crown, which runs from 0.34 to 0.64,
        // so no gap shows between them.
        var head = teeth + Cylinder(0.62f, 0.3f, Signal, 12, top: 0.5f, chamfer: 0.04f).At(0, 0.34f, 0)
            + Cylinder(0.32f, 1.5f, Steel.Dark(0.2f), 12).At(0, 0.62f, 0)
            + Cylinder(0.42f, 0.18f, Side, 12).At(0, 1.0f, 0) + Cylinder(0.42f, 0.18f, DarkSteel, 12).At(0, 1.7f, 0);
        // The dark patch on the ground is stretched to an oval before it is moved; scaling
        // afterwards would shift its place too.
        return Bench.Show(
            head.Turn(z: -8), Site.Barrel(Colour.Hex("94401F")).Scale(1.05f).At(-1.1f, 0, 0.3f),
            Cylinder(0.7f, 0.02f, DarkSteel.Dark(0.4f), 14).Scale(1.3f, 1, 0.8f).At(-0.5f, 0, -0.5f));
    }

    /// <summary>A ladle that pours glowing steel into a mould.</summary>
    public static Sketch Ladle()
    {
        // One colour for the steel in the ladle, the stream and the mould, so that they are seen
        // as the same melt. The stream ends at 0.3, just under the surface in the mould at 0.32 to
        // 0.34.
        var glow = Colour.Hex("FF9A2E");
        return Bench.Show(
            (Cylinder(0.5f, 0.95f, DarkSteel.Light(0.15f), 14, top: 0.66f)
                + Cylinder(0.6f, 0.03f, glow, 14).At(0, 0.94f, 0)
                + Cylinder(0.7f, 0.1f, Steel.Dark(0.3f), 14).At(0, 0.6f, 0)).Turn(z: 38).At(-0.35f, 0.95f, 0.2f),
            Beam(new(-0.5f, 0, 0.9f), new(-0.5f, 2.2f, 0.9f), 0.14f, Side),
            Beam(new(-0.5f, 2.15f, 0.9f), new(-0.5f, 2.15f, 0), 0.12f, Side),
            Beam(new(-0.5f, 2.15f, 0.1f), new(-0.65f, 1.4f, 0.15f), 0.06f, DarkSteel),
            Beam(new(0.28f, 1.25f, 0.2f), new(0.62f, 0.3f, 0), 0.1f, glow),
            Box(1.1f, 0.32f, 0.66f, DarkSteel.Light(0.2f), 0.04f).At(0.75f, 0, 0),
            Box(0.86f, 0.02f, 0.42f, glow, 0).At(0.75f, 0.32f, 0));
    }

    /// <summary>A rock with veins of silver, and the pick that found them.</summary>
    public static Sketch Vein() => Bench.Show(
        Trees.Rock(4, DarkConcrete.Dark(0.1f)).Body.Solid.Scale(0.9f).At(-0.2f, 0, 0.3f),
        Trees.Rock(4, silver.Light(0.15f)).Body.Solid.Scale(0.42f).At(-0.75f, 0, -0.65f),
        Trees.Rock(1, silver.Light(0.3f)).Body.Solid.Scale(0.3f).At(0.05f, 0, -0.95f),
        Ball(0.3f, silver.Light(0.25f), 6, 3).At(-0.2f, 0.62f, 0.1f),
        (Cylinder(0.07f, 1.9f, Wood, 8) + Pipe(0.09f, Steel, 6, new(-0.75f, 1.55f, 0), new(0, 1.85f, 0), new(0.75f, 1.55f, 0)))
            .Turn(z: -24).At(0.85f, 0, -0.4f));

    /// <summary>A plan with coins on it that were not needed.</summary>
    public static Sketch Savings() => Bench.Show(
        Bench.Sheet.Turn(y: 8),
        Coins(5).At(0.55f, 0.03f, 0.1f), Coins(3).At(0.05f, 0.03f, -0.25f), Coins(7).At(0.6f, 0.03f, 0.65f),
        Cylinder(0.12f, 1.6f, Concrete.Light(0.6f), 10).Turn(z: 90).At(0.35f, 0.15f, 1.05f));

    /// <summary>A microscope.</summary>
    public static Sketch Microscope() => Bench.Show(
        Box(1.1f, 0.16f, 1.3f, DarkSteel.Light(0.1f), 0.05f),
        Pipe(0.14f, Side, 8, new(0, 0.1f, 0.5f), new(0, 0.9f, 0.65f), new(0, 1.5f, 0.3f)),
        Box(0.8f, 0.08f, 0.7f, DarkSteel, 0.02f).At(0, 0.62f, -0.1f),
        (Cylinder(0.2f, 1, Steel.Light(0.2f), 12)
            + Cylinder(0.1f, 0.3f, Signal, 10).At(0, -0.28f, 0)
            + Cylinder(0.24f, 0.14f, DarkSteel, 12).At(0, 1, 0)).Turn(x: 22).At(0, 1.1f, -0.12f),
        Flask(Ally).At(1.05f, 0, 0.2f), Flask(Own).Scale(0.75f).At(-0.95f, 0, -0.2f));

    /// <summary>Notes that go from hand to hand.</summary>
    public static Sketch Notes() => Bench.Show(
        Bench.Sheet.Scale(0.7f).Turn(y: -16).At(-0.3f, 0, 0.1f),
        Bench.Book(Rust, 10).At(0.55f, 0, 0.35f), Bench.Book(Side, -7).At(0.55f, 0.3f, 0.35f), Bench.Book(Signal, 4).At(0.6f, 0.6f, 0.35f),
        (Cylinder(0.06f, 0.95f, Signal, 6) + Cone(0.06f, 0.18f, Concrete, 6).At(0, 0.95f, 0)).Turn(z: 90, y: 25).At(0.3f, 0.08f, -0.7f));

    /// <summary>
    /// Takes the recipe from the watches by its key and runs it, without Bench.Show. First throws
    /// if no watch has that key, so the two must be renamed together.
    /// </summary>
    public static Sketch StopWatch() => Watch.All.First(watch => watch.Key == "watch_5m").Value();

    /// <summary>
    /// Both() belongs to the kerb alone and gives the one at -1.6. The jeep is made whole before it
    /// is scaled, so its parts shrink towards each other as well, and half a turn makes it drive
    /// towards the viewer. The last turn takes the road with all that is on it.
    /// </summary>
    public static Sketch PavedRoad() => Bench.Show(
        (Box(3, 0.25f, 4.4f, Road.Dark(0.1f), 0.04f)
            + Box(0.18f, 0.03f, 0.7f, Concrete.Light(0.6f), 0).Row(4, z: 1.15f).At(0, 0.25f, 0)
            + Box(0.25f, 0.32f, 4.4f, Concrete, 0.04f).At(1.6f, 0, 0).Both()
            + Whole(Trucks.Jeep().Body).Scale(0.8f).Turn(y: 180).At(0.6f, 0.2f, 0.2f)
            + (Cone(0.26f, 0.75f, Rust.Light(0.1f), 8)
                + Cylinder(0.17f, 0.14f, Concrete.Light(0.7f), 8, top: 0.13f).At(0, 0.27f, 0)
                + Box(0.6f, 0.07f, 0.6f, Rust, 0.02f)).At(-0.95f, 0.25f, -1.4f)).Turn(y: 20));

    /// <summary>
    /// Vehicles look along +z and the viewer stands at -z: 180 degrees would show the front
    /// straight on, and the other 35 show a flank too.
    /// </summary>
    public static Sketch Truck() => Bench.Show(Whole(Trucks.Cargo().Body).Turn(y: 215));

    public static Sketch Jeep() => Bench.Show(Whole(Trucks.Jeep().Body).Turn(y: 200));

    public static Sketch Scout() => Bench.Show(Whole(Aircraft.Drone().Body).Turn(y: 200));

    /// <summary>
    /// Needs no turn, since buildings already face -z.
    /// </summary>
    public static Sketch Gate() => Bench.Show(Whole(Defences.Gate(12).Body));

    public static Sketch Lessons() => Bench.Show(
        Bench.Book(Own.Dark(0.1f), 6), Bench.Book(Rust, -8).At(0, 0.3f, 0), Bench.Book(Ally.Dark(0.15f), 12).At(0.05f, 0.6f, 0),
        Bench.Medal.At(0, 1.35f, -0.1f));

    /// <summary>
    /// Only the belly takes the colour. The neck is slightly thinner than the belly's top, 0.12
    /// against 0.14, and so leaves a small shoulder.
    /// </summary>
    static Solid Flask(Colour colour) =>
        Cylinder(0.34f, 0.42f, colour, 12, top: 0.14f)
        + Cylinder(0.12f, 0.36f, Glass, 10).At(0, 0.42f, 0)
        + Cylinder(0.15f, 0.05f, Glass, 10).At(0, 0.76f, 0);

    /// <summary>
    /// Stands on y = 0; a count of 0 gives an empty solid.
    /// </summary>
    static Solid Coins(int count)
    {
        var pile = Solid.Nothing;
        // Coins of 0.075 are set 0.078 apart, and every other one is darker, so that single coins
        // can be told apart. Seven of them reach 0.543. The noise nudges each sideways a little,
        // as in a pile stacked by hand.
        for (var i = 0; i < count; i++)
            pile += Cylinder(0.24f, 0.075f, Signal.Dark(i % 2 * 0.12f), 12, chamfer: 0.02f).At(0.02f * Noise.At(i, 4), i * 0.078f, 0);
        return pile;
    }

    /// <summary>With all parts that could move, where they rest.</summary>
    static Solid Whole(Part part) => part.Children.Aggregate(part.Solid, (all, child) => all + Whole(child).Through(child.Rest));
}
