/*
 * Builds piles of goods as sketches with one part, "body", and no moving pieces. The public
 * methods choose and place goods, and Pile wraps the result. Private helpers such as Barrel,
 * Girder, Bar and Book return solids that stand on height 0, so a caller stacks them by adding the
 * height of what lies below. Turns go round the origin, which is why most goods are shaped and
 * turned there before At moves them into place.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>Goods as players hold, win and buy them. More of something is a larger pile.</summary>
static class Piles
{
    static readonly Colour drum = Colour.Hex("94401F");
    static readonly Colour beam = Colour.Hex("66818F");
    static readonly Colour silver = Colour.Hex("A3AFB9");
    static readonly Colour gold = Colour.Hex("DE9420");

    /// <summary>
    /// The third barrel is laid on its side and raised by 0.36, its own radius, so that it rests on
    /// the ground.
    /// </summary>
    public static Sketch OilBarrels() => Pile(
        Barrel(drum),
        Barrel(drum.Dark(0.1f)).At(0.8f, 0, 0.2f),
        Barrel(drum.Light(0.06f)).Turn(x: 90).Turn(y: 60).At(0.25f, 0.36f, -0.85f));

    /// <summary>
    /// The pallet is 0.12 thick and a barrel 0.98 high, so the upper layer starts at 1.11. Its two
    /// barrels stand at x -0.39 and 0.39, over the gaps between the three below, and midway between
    /// the two rows.
    /// </summary>
    public static Sketch OilPallet() => Pile(
        Box(2.5f, 0.12f, 1.7f, Wood, 0.02f),
        Barrel(drum).Row(3, x: 0.78f).At(0, 0.12f, -0.4f),
        Barrel(drum.Dark(0.12f)).Row(3, x: 0.78f).At(0, 0.12f, 0.4f),
        Barrel(drum.Light(0.05f)).Row(2, x: 0.78f).At(0, 1.11f, 0));

    /// <summary>What a base has in store, with a tap.</summary>
    public static Sketch OilTank() => Pile(
        Cylinder(0.72f, 2.1f, drum, 16, chamfer: 0.16f).Turn(x: 90).At(0, 0.98f, -1.05f).Turn(y: 90),
        Cylinder(0.75f, 0.13f, drum.Dark(0.32f), 16).Turn(x: 90).Row(2, z: 1.15f).At(0, 0.98f, -0.065f).Turn(y: 90),
        Box(0.24f, 0.5f, 1.2f, Roof, 0.03f).Row(2, x: 1.15f),
        Cylinder(0.2f, 0.2f, Roof, 10, chamfer: 0.03f).At(0, 1.62f, 0),
        Pipe(0.08f, Signal, 8, new(0.9f, 0.7f, -0.3f), new(1.25f, 0.7f, -0.3f), new(1.25f, 0.1f, -0.3f)));

    /// <summary>
    /// The upper coil's centre is about 1.14 from those below, a little less than the radii's sum
    /// of 1.16. It sinks in slightly and so looks carried. A change of radius needs new offsets.
    /// </summary>
    public static Sketch SteelCoils() => Pile(
        Coil(0.62f, 0.9f).At(-0.62f, 0, 0), Coil(0.62f, 0.9f).At(0.66f, 0, 0), Coil(0.54f, 0.8f).At(0.02f, 1.02f, 0.02f));

    /// <summary>Ore, as it comes out of the mine.</summary>
    public static Sketch SilverWagon()
    {
        var ore = Solid.Nothing;
        for (var i = 0; i < 26; i++)
        {
            // Steps of 2.4 radians, close to the golden angle, keep the stones from lining up in
            // spokes.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // The square root spreads the stones evenly over the area; a plain i / 26 would crowd
            // them in the middle.
            var wide = MathF.Sqrt(i / 26f);
            // Stones sink as they move outwards, which heaps the ore. Stone 0 lies in the middle
            // at 1.12, and stone 13 lies 0.71 of the way out at 0.95.
            ore += Trees.Rock(i, silver).Body.Solid.Scale(0.3f).Turn(y: i * 70)
                .At(0.74f * cos * wide, 1.12f - 0.34f * i / 26f, 0.44f * sin * wide);
        }
        // A wheel reaches from 0 to 0.1 along z once it is turned. That is why the pairs go to
        // -0.62 and 0.52: both then end 0.62 from the middle. The height of 0.24 is the radius.
        var wheels = Cylinder(0.24f, 0.1f, DarkSteel, 12).Turn(x: 90).Row(2, x: 0.9f);
        // The rails follow the tub's upper rim: its outline of 0.75 by 0.5, times 1.25, comes to
        // about 0.94 by 0.63.
        return Pile(
            ore,
            Plan(0.72f, Roof, 0.04f, 1.25f, new(0.75f, 0.5f), new(0.75f, -0.5f), new(-0.75f, -0.5f), new(-0.75f, 0.5f)).At(0, 0.2f, 0),
            Box(2.0f, 0.16f, 0.1f, Signal, 0.02f).Row(2, z: 1.24f).At(0, 0.88f, 0),
            Box(0.1f, 0.16f, 1.3f, Signal, 0.02f).Row(2, x: 1.9f).At(0, 0.88f, 0),
            wheels.At(0, 0.24f, -0.62f),
            wheels.At(0, 0.24f, 0.52f));
    }

    public static Sketch SteelGirders() => Pile(
        Girder(1.9f).Row(2, z: 0.42f), Girder(1.9f).At(0, 0.38f, 0), Straps(1.1f, 0.42f, 0.82f));

    /// <summary>
    /// Layers rise by 0.38, the height of a girder, from the 0.14 of the timbers. The straps go
    /// round the lower two layers, which are 0.76 high and 1.22 deep.
    /// </summary>
    public static Sketch SteelStack() => Pile(
        Box(0.2f, 0.14f, 1.5f, Wood, 0.02f).Row(2, x: 1.3f),
        Girder(2.3f).Row(3, z: 0.42f).At(0, 0.14f, 0),
        Girder(2.3f).Row(3, z: 0.42f).At(0, 0.52f, 0),
        Girder(2.3f).Row(2, z: 0.42f).At(0, 0.9f, 0),
        Straps(1.3f, 0.76f, 1.24f).At(0, 0.14f, 0));

    public static Sketch SilverBars() => Pile(
        Bars(silver, 2), Coins(silver, 4).At(0.75f, 0, -0.2f), Coins(silver, 2).At(0.55f, 0, -0.65f));

    public static Sketch SilverHoard() => Pile(
        Bars(silver, 4),
        Coins(silver, 6).At(0.8f, 0, -0.35f),
        Coins(silver, 3).At(0.75f, 0, -0.9f),
        Coins(silver, 4).At(-0.8f, 0, -0.5f));

    public static Sketch GoldBars() => Pile(Bars(gold, 3));

    public static Sketch Manual() => Pile(Book(Own.Dark(0.1f), Signal).Turn(y: 14));

    /// <summary>
    /// A book is 0.3 high, hence the steps of 0.3. Emblems stand out by up to 0.035 and vanish into
    /// the cover of the book above, so just the top one shows.
    /// </summary>
    public static Sketch Manuals() => Pile(
        Book(Own.Dark(0.1f), Steel).Turn(y: -12),
        Book(Rust, Steel).Turn(y: 10).At(0.04f, 0.3f, 0),
        Book(Olive, Steel).Turn(y: -6).At(-0.03f, 0.6f, 0.02f),
        Book(Own, Signal).Turn(y: 16).At(0, 0.9f, 0));

    public static Sketch Bars(Colour colour) => Pile(Bars(colour, 2), Bar(colour.Light(0.08f)).Turn(y: 62).At(0.75f, 0, -0.5f));

    /// <summary>Three gas bottles with a glowing window each.</summary>
    public static Sketch Cells() => Pile(
        Cell().At(-0.5f, 0, 0), Cell().At(0.5f, 0, 0.1f), Cell().At(0.02f, 0, -0.62f));

    /// <summary>Old gears and plates, out of which parts are made.</summary>
    public static Sketch Scrap() => Pile(
        Gear(0.85f, Steel.Dark(0.18f)),
        Gear(0.6f, Rust).Turn(x: -64, y: 24).At(-0.35f, 0.72f, -0.1f),
        Gear(0.42f, Signal.Dark(0.1f)).Turn(x: 8).At(0.8f, 0.24f, -0.45f),
        Box(1.1f, 0.07f, 0.7f, Rust.Dark(0.2f), 0.02f).Turn(z: 16, y: 30).At(0.75f, 0.3f, 0.6f),
        Cylinder(0.09f, 0.7f, Steel, 8).Turn(x: 90).Turn(y: 50).At(-0.95f, 0.12f, -0.75f),
        Cylinder(0.19f, 0.14f, Steel.Light(0.1f), 6).Turn(x: 90).Turn(y: 50).At(-0.95f, 0.18f, -0.75f));

    /// <summary>A sheet with a name on it, and the pencil that changes it.</summary>
    public static Sketch NameSheet()
    {
        // Built upright round its own axis, from the rubber at -0.32 to the lead at 2.16, so that
        // the pieces line up. It is laid down as a whole afterwards, at 84 degrees and not 90,
        // which leaves the tip a little raised.
        var pencil = Cylinder(0.15f, 1.7f, Signal, 6) + Cylinder(0.15f, 0.36f, Skin.Light(0.2f), 6, top: 0.05f).At(0, 1.7f, 0)
            + Cylinder(0.05f, 0.1f, DarkSteel, 6, top: 0).At(0, 2.06f, 0)
            + Cylinder(0.16f, 0.14f, Steel, 6).At(0, -0.12f, 0) + Cylinder(0.15f, 0.2f, Enemy.Light(0.2f), 6).At(0, -0.32f, 0);
        // The printed lines start at 0.115, just inside the paper whose top is at 0.12, and rise
        // 0.015 above it so that they show.
        return Pile(
            Box(2.2f, 0.08f, 1.7f, Wood, 0.03f),
            Box(2.0f, 0.04f, 1.5f, Concrete.Light(0.65f), 0).At(0, 0.08f, 0),
            Box(1.4f, 0.02f, 0.16f, Own, 0).At(-0.1f, 0.115f, 0.3f),
            Box(1.0f, 0.02f, 0.08f, DarkConcrete, 0).At(-0.3f, 0.115f, -0.02f),
            pencil.Scale(0.8f).Turn(x: -84).Turn(y: 62).At(-0.55f, 0.32f, -0.25f));
    }

    /// <summary>
    /// Teeth reach from 0.89 to 1.23 of the radius, so their roots are buried in the disc and leave
    /// no gap. The darker discs on top each stand slightly higher than what they cover.
    /// </summary>
    static Solid Gear(float radius, Colour colour) =>
        Cylinder(radius, 0.22f, colour, 18, chamfer: 0.03f)
        + Box(radius * 0.3f, 0.2f, radius * 0.34f, colour.Dark(0.08f), 0.02f).At(0, 0.01f, radius * 1.06f).Around(9)
        + Cylinder(radius * 0.66f, 0.02f, colour.Dark(0.22f), 18).At(0, 0.215f, 0)
        + Cylinder(radius * 0.3f, 0.03f, DarkSteel, 12).At(0, 0.225f, 0);

    /// <summary>
    /// The coloured band is 0.015 wider than the bottle, or it would be hidden inside it.
    /// </summary>
    static Solid Cell() =>
        Cylinder(0.36f, 1.15f, Concrete.Light(0.4f), 14, chamfer: 0.1f)
        + Cylinder(0.375f, 0.5f, Colour.Hex("35B8D8"), 14).At(0, 0.32f, 0)
        + Cylinder(0.14f, 0.18f, DarkSteel, 10, chamfer: 0.03f).At(0, 1.14f, 0);

    static Sketch Pile(params ReadOnlySpan<Solid> things) => new(new Part("body").Add(things));

    /// <summary>With an emblem on its cover.</summary>
    static Solid Book(Colour cover, Colour emblem) =>
        Box(1.3f, 0.06f, 1.7f, cover, 0.02f)
        + Box(1.2f, 0.18f, 1.58f, Concrete.Light(0.55f), 0).At(0.03f, 0.06f, 0)
        + Box(1.3f, 0.06f, 1.7f, cover.Light(0.08f), 0.02f).At(0, 0.24f, 0)
        + Box(0.08f, 0.3f, 1.7f, cover.Dark(0.15f), 0.02f).At(-0.64f, 0, 0)
        + Cylinder(0.34f, 0.03f, emblem, 5).At(0.04f, 0.29f, 0.1f)
        + Cylinder(0.2f, 0.02f, emblem.Light(0.35f), 5).At(0.04f, 0.315f, 0.1f);

    static Solid Barrel(Colour colour) =>
        Cylinder(0.36f, 0.98f, colour, 14, chamfer: 0.05f)
        + Cylinder(0.385f, 0.07f, colour.Dark(0.3f), 14).At(0, 0.27f, 0)
        + Cylinder(0.385f, 0.07f, colour.Dark(0.3f), 14).At(0, 0.62f, 0)
        + Cylinder(0.3f, 0.02f, colour.Dark(0.25f), 14).At(0, 0.975f, 0)
        + Cylinder(0.07f, 0.05f, Steel, 8).At(0.15f, 0.98f, -0.08f);

    /// <summary>
    /// Shaped upright, then tipped so that the end with the rings faces -z, and raised by its
    /// radius to rest on the ground.
    /// </summary>
    static Solid Coil(float radius, float width) => (
        Cylinder(radius, width, beam.Light(0.08f), 20, chamfer: 0.04f)
        + Cylinder(radius * 0.78f, 0.015f, beam.Dark(0.12f), 20).At(0, width, 0)
        + Cylinder(radius * 0.42f, 0.02f, DarkSteel, 16).At(0, width + 0.01f, 0)
        + Cylinder(radius + 0.02f, 0.08f, Signal, 20).At(0, width * 0.46f, 0)).Turn(x: -90).At(0, radius, 0);

    /// <summary>
    /// Two flanges with a web between them, 0.38 high in all. The web reaches 0.01 into both
    /// flanges, and the stacks above count on that height.
    /// </summary>
    static Solid Girder(float length) =>
        Box(length, 0.07f, 0.38f, beam, 0.02f)
        + Box(length, 0.26f, 0.08f, beam.Dark(0.18f), 0).At(0, 0.06f, 0)
        + Box(length, 0.07f, 0.38f, beam.Light(0.12f), 0.02f).At(0, 0.31f, 0);

    /// <summary>Two around a stack, so far apart.</summary>
    static Solid Straps(float apart, float height, float depth) =>
        Box(0.07f, height + 0.03f, depth + 0.05f, Signal, 0).Row(2, x: apart);

    /// <summary>Each layer has one less than the one that carries it.</summary>
    static Solid Bars(Colour colour, int layers)
    {
        // Three layers give rows of 3, 2 and 1, six bars in all. Rows are centred, so upper bars
        // lie over the gaps below. Zero layers give an empty solid.
        var pile = Solid.Nothing;
        for (var i = 0; i < layers; i++)
            pile += Bar(colour.Light(i * 0.03f)).Row(layers - i, z: 0.47f).At(0, i * 0.25f, 0);
        return pile;
    }

    static Solid Bar(Colour colour) =>
        Box(0.9f, 0.24f, 0.42f, colour, 0.045f, 0.86f, 0.7f)
        + Box(0.4f, 0.02f, 0.14f, colour.Dark(0.22f), 0).At(0, 0.235f, 0);

    static Solid Coins(Colour colour, int count)
    {
        // Coins rise by 0.078 at a thickness of 0.075, and every second one is darker, so that
        // they can be told apart. The wobble depends just on the index, so equal stacks look the
        // same.
        var pile = Solid.Nothing;
        for (var i = 0; i < count; i++)
        {
            pile += Cylinder(0.24f, 0.075f, colour.Dark(i % 2 * 0.12f), 12, chamfer: 0.02f)
                .At(0.02f * Noise.At(i, 4), i * 0.078f, 0.02f * Noise.At(i, 9));
        }
        return pile;
    }
}
