/*
 * Builds army camps as Sketches out of simple solids. Each public method gathers Solids into one
 * part named "body" and wraps it; most helpers return a Solid around its own origin, which the
 * caller turns and then moves into place. AddFire and AddBowl instead take the body itself and
 * hang an unlit flame part on it, so they run once the body exists and before the Sketch is
 * returned. Entrances face negative z, and the placements are fixed numbers that depend on one
 * another.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>
/// Where the four armies live on the map: each is known by its outline and colours from afar. Whoever ends a campaign holds a larger one.
/// </summary>
static class Camps
{
    static readonly Colour orderRed = Colour.Hex("8A2F2F");
    static readonly Colour verdigris = Colour.Mix(Ally, Glass, 0.55f).Dark(0.25f);

    /// <summary>Stakes, dark tents and a fire.</summary>
    public static Sketch Raiders()
    {
        var body = new Part("body").Add(
            Stakes(3.5f, 26, 1.25f),
            Tent(Rust.Dark(0.15f), 1.15f).Turn(y: 60).At(-1.2f, 0.1f, 1.1f), Tent(Rust.Dark(0.35f), 0.95f).Turn(y: 115).At(1.5f, 0.1f, 0.9f),
            Tent(DarkSteel.Light(0.15f), 0.8f).Turn(y: 20).At(-1.9f, 0.1f, -1.2f),
            Lookout(2.5f).At(1.9f, 0, -1.3f),
            Cylinder(0.07f, 3.4f, Wood.Dark(0.3f), 5).At(0.15f, 0, 2.3f), Box(1.1f, 1.3f, 0.06f, DarkSteel, 0).At(0.72f, 2.0f, 2.3f));
        AddFire(body, new(0, 0.1f, -0.9f), 1);
        return new Sketch(body);
    }

    /// <summary>Their chief sleeps on top of everything that he has taken.</summary>
    public static Sketch RaiderFortress()
    {
        // The levels are stacked by hand: containers at 0 and 1.9, the deck at 3.8 with its top at
        // 4.0, and the tent at 3.95, sunk 0.05 into it. Changing one level means shifting what
        // rests on it.
        var body = new Part("body").Add(
            Stakes(4.7f, 34, 1.6f),
            Site.Container(Rust.Dark(0.1f)).Turn(y: 90).At(-0.3f, 0, 0.7f), Site.Container(Signal.Dark(0.3f)).Turn(y: 90).At(0.2f, 0, 2.6f),
            Site.Container(Roof.Light(0.08f)).Turn(y: 82).At(0, 1.9f, 1.5f),
            Box(4.2f, 0.2f, 2.9f, Wood.Dark(0.2f), 0.03f).At(0, 3.8f, 1.5f), Tent(Rust.Dark(0.1f), 1.5f).At(0, 3.95f, 1.5f),
            Beam(new(-1.2f, 0.1f, -1.9f), new(-1.2f, 1.9f, -0.2f), 0.9f, Wood.Dark(0.3f)),
            Lookout(3.3f).At(2.9f, 0, -2.0f), Lookout(3.3f).At(-2.9f, 0, -2.0f),
            Tent(DarkSteel.Light(0.15f), 0.9f).Turn(y: 70).At(-3.2f, 0.1f, 0.9f), Tent(Rust.Dark(0.35f), 0.9f).Turn(y: 110).At(3.2f, 0.1f, 0.9f),
            // Tusks on both sides of the gate.
            Pipe(0.24f, Concrete.Light(0.4f), 5, new(1.2f, 0, -4.7f), new(1.5f, 1.4f, -4.9f), new(1.1f, 2.5f, -4.8f), new(0.4f, 3.1f, -4.7f)).Both(),
            Cylinder(0.09f, 3.6f, Wood.Dark(0.3f), 5).At(0, 5.4f, 2.6f), Box(1.9f, 1.6f, 0.08f, DarkSteel, 0).At(1.0f, 7.3f, 2.6f),
            Box(1.9f, 0.34f, 0.1f, Signal, 0).At(1.0f, 7.9f, 2.6f));
        AddFire(body, new(0.6f, 0.1f, -2.6f), 1.35f);
        return new Sketch(body);
    }

    /// <summary>Everything at right angles, and somebody who looks down on it.</summary>
    public static Sketch Order()
    {
        var body = new Part("body").Add(
            Wall(6.2f, 1.15f),
            Tower(4.3f, 1.0f).At(0, 0, 0.9f),
            Hut().Row(2, z: 1.55f).At(-2.0f, 0, 0.4f), Hut().Row(2, z: 1.55f).At(2.0f, 0, 0.4f),
            Barrier().At(0, 0, -3.3f));
        return new Sketch(body);
    }

    /// <summary>A hall of books without windows, as high as a hill.</summary>
    public static Sketch OrderFortress()
    {
        var stone = Roof.Dark(0.25f);
        // The trim bands are fitted by hand to the taper: 1.5 up, the lower hall has narrowed from
        // 5.4 to about 5.07, so the 5.15 band stands out by 0.04 on each side. A wider hall would
        // swallow it. The storeys start at 0, 1.7 and 3.2, each where the one below ends.
        var body = new Part("body").Add(
            Wall(8.4f, 1.5f),
            (Box(1.7f, 2.7f, 1.7f, stone, 0.06f, 0.86f) + Box(1.75f, 0.3f, 1.75f, orderRed, 0.04f).At(0, 2.45f, 0) + Box(1.95f, 0.2f, 1.95f, DarkSteel, 0.04f).At(0, 2.75f, 0)).At(3.9f, 0, 3.9f).Around(4),
            Box(5.4f, 1.7f, 4.8f, stone.Light(0.1f), 0.1f, 0.93f).At(0, 0, 0.9f), Box(5.15f, 0.2f, 4.55f, orderRed, 0.03f).At(0, 1.5f, 0.9f), Box(5.3f, 0.16f, 4.7f, stone, 0.03f).At(0, 1.68f, 0.9f),
            Box(3.9f, 1.5f, 3.4f, stone.Light(0.05f), 0.1f, 0.93f).At(0, 1.7f, 1.1f), Box(3.75f, 0.2f, 3.25f, orderRed, 0.03f).At(0, 3.0f, 1.1f), Box(3.9f, 0.16f, 3.4f, stone, 0.03f).At(0, 3.18f, 1.1f),
            Tower(3.6f, 1.15f).At(0, 3.2f, 1.2f),
            House.Gate(1.7f, 1.3f, DarkSteel.Light(0.2f)).At(0, 0, -1.58f),
            Hut().Row(3, z: 1.5f).At(-3.3f, 0, -0.2f), Hut().Row(3, z: 1.5f).At(3.3f, 0, -0.2f),
            Barrier().At(0, 0, -4.5f));
        return new Sketch(body);
    }

    /// <summary>A dome on columns, two fires and a standard: even an outpost has manners.</summary>
    public static Sketch Legion()
    {
        var stone = Concrete.Light(0.2f);
        var pavilion = Cylinder(1.5f, 0.12f, stone.Dark(0.1f), 10) + Cylinder(0.8f, 1.0f, stone.Dark(0.3f), 10)
            + Cylinder(0.14f, 1.0f, stone.Light(0.4f), 6).At(1.15f, 0.1f, 0).Around(6) + Cylinder(1.4f, 0.2f, stone, 10).At(0, 1.05f, 0)
            + Dome(1.3f, 0.9f, verdigris, 10, 3).At(0, 1.25f, 0) + Ball(0.14f, Signal, 6, 4).At(0, 2.1f, 0);
        var body = new Part("body").Add(
            Cylinder(3.6f, 0.25f, stone.Dark(0.2f), 8).Turn(y: 22.5f), Cylinder(2.9f, 0.25f, stone, 8).Turn(y: 22.5f).At(0, 0.2f, 0),
            Rotunda(1.75f, 1.5f).At(0, 0.45f, 0.6f),
            pavilion.Scale(0.8f).At(-2.4f, 0.2f, -1.4f), pavilion.Scale(0.8f).At(2.4f, 0.2f, -1.4f),
            Standard(4.6f).At(2.2f, 0.2f, 2.1f));
        AddBowl(body, new(-0.95f, 0.4f, -2.5f), 1);
        AddBowl(body, new(0.95f, 0.4f, -2.5f), 2);
        return new Sketch(body);
    }

    /// <summary>A farm behind sandbags: barn, silo and hay, and a look-out on the water tower.</summary>
    public static Sketch Militia()
    {
        var (white, green) = (Concrete.Light(0.35f), Leaf.Light(0.12f));
        var fence = Box(0.14f, 0.75f, 0.14f, Wood.Dark(0.1f), 0).Row(5, x: 1.45f) + Box(5.9f, 0.12f, 0.08f, Wood.Light(0.1f), 0).Row(2, y: 0.3f).At(0, 0.45f, 0);
        // Tipped over, the cylinder runs 0.85 along z from the origin, so 0.42 back centres it,
        // and 0.5, its radius, sets it on the ground. Only thus does a later turn about y spin the
        // bale on the spot.
        var hay = Cylinder(0.5f, 0.85f, Signal.Light(0.15f), 9).Turn(x: 90).At(0, 0.5f, -0.42f);
        // Profile draws its outline out along x, so the quarter turn makes the barn's ridge run
        // along z. The roof then covers 3.0 by 3.3 over walls of 2.7 by 3.0, which leaves 0.15 of
        // eaves all round.
        var body = new Part("body").Add(
            fence.At(0, 0, 3.1f), fence.Turn(y: 90).At(3.1f, 0, 0).Both(), Site.Sandbags(3).At(-2.1f, 0, -3.1f), Site.Sandbags(3).At(2.1f, 0, -3.1f),
            // A roof that bends twice makes it a barn.
            Box(2.7f, 1.5f, 3.0f, white, 0.04f).At(-1.0f, 0, 1.1f),
            Profile(3.3f, green, 0, new(-1.5f, 0), new(1.5f, 0), new(1.1f, 0.85f), new(0, 1.3f), new(-1.1f, 0.85f)).Turn(y: 90).At(-1.0f, 1.45f, 1.1f),
            Box(1.3f, 1.15f, 0.1f, green.Dark(0.3f), 0).At(-1.0f, 0, -0.42f), Box(0.1f, 1.15f, 0.12f, white, 0).Row(3, x: 0.6f).At(-1.0f, 0, -0.43f),
            Cylinder(0.72f, 3.3f, Steel.Light(0.3f), 10).At(1.35f, 0, 1.9f), Dome(0.74f, 0.55f, green, 10, 3).At(1.35f, 3.3f, 1.9f),
            Cylinder(0.75f, 0.16f, Steel, 10).Row(3, y: 0.9f).At(1.35f, 0.5f, 1.9f),
            // The water tower.
            Beam(new(0.55f, 0, 0.55f), new(0.4f, 2.2f, 0.4f), 0.15f, Wood.Dark(0.2f)).Around(4).At(2.1f, 0, -1.0f),
            Cylinder(0.8f, 0.14f, Wood.Dark(0.3f), 8).At(2.1f, 2.2f, -1.0f), Cylinder(0.62f, 0.95f, Wood.Light(0.1f), 8).At(2.1f, 2.3f, -1.0f),
            Cone(0.8f, 0.5f, green, 8).At(2.1f, 3.2f, -1.0f),
            hay.Turn(y: 20).At(-2.2f, 0, -1.5f), hay.Turn(y: 50).At(-1.2f, 0, -1.9f), hay.Turn(y: 35).At(-1.7f, 0.8f, -1.65f),
            Cylinder(0.07f, 3.2f, Wood.Dark(0.3f), 5).At(0.25f, 0, -2.4f), Box(1.2f, 0.8f, 0.06f, Ally.Dark(0.2f), 0).At(0.88f, 2.35f, -2.4f));
        return new Sketch(body);
    }

    static Solid Stakes(float radius, int count, float high)
    {
        var stakes = Solid.Nothing;
        for (var i = 0; i < count; i++)
        {
            // Leaves the gateway: of 26 stakes, 12, 13 and 14 are missing, and 13 would stand at
            // 180 degrees, in the middle of the front. An odd count sets the gap off centre, and 3
            // or fewer give no stakes at all.
            if (Math.Abs(i - count / 2) <= 1)
                continue;
            var own = high + Noise.At(i, 2) * 0.25f;
            // The tip is set on at own, so it follows the stake's height. Moving out first and
            // turning afterwards swings the stake round the camp; the other way round they would
            // all stand on one spot.
            stakes += (Cylinder(0.25f, own, Wood.Tone(Noise.At(i, 3) * 0.12f - 0.15f), 5) + Cone(0.25f, 0.45f, Wood.Light(0.2f), 5).At(0, own, 0))
                .At(0, 0, radius).Turn(y: 360f * i / count);
        }
        return stakes;
    }

    /// <summary>
    /// Three nested prisms: the pale stripe is slightly taller and wider than the cloth, so it lies
    /// on top of it, and the dark wedge is 0.04 longer, so it peeps out as a doorway at both ends.
    /// Scaling the sum keeps these margins in proportion.
    /// </summary>
    static Solid Tent(Colour colour, float size) =>
        (Profile(2.4f, colour, 0, new(-1.1f, 0), new(1.1f, 0), new(0, 1.5f))
        + Profile(0.5f, colour.Light(0.35f), 0, new(-1.14f, 0), new(1.14f, 0), new(0, 1.55f))
        + Profile(2.44f, DarkSteel, 0, new(-0.4f, 0), new(0.4f, 0), new(0, 0.9f))).Scale(size);

    /// <summary>A platform on legs under a roof of rust.</summary>
    static Solid Lookout(float high) =>
        Beam(new(0.5f, 0, 0.5f), new(0.36f, high + 0.1f, 0.36f), 0.16f, Wood.Dark(0.2f)).Around(4)
        + Box(1.3f, 0.14f, 1.3f, Wood, 0).At(0, high, 0) + Box(1.3f, 0.4f, 0.1f, Wood.Light(0.1f), 0).At(0, high + 0.1f, -0.6f)
        + Box(0.1f, 0.4f, 1.3f, Wood.Light(0.1f), 0).At(0.6f, high + 0.1f, 0)
        + Cone(1.05f, 0.75f, Rust.Dark(0.1f), 4).Turn(y: 45).At(0, high + 1.0f, 0) + Cylinder(0.05f, 1, Wood, 4).Row(2, x: 1).At(0, high + 0.1f, 0.5f);

    static void AddFire(Part body, Vector3 place, float size)
    {
        // The hearth grows in width but stays 0.2 high, so the flame can start at 0.15 for any
        // size and still sit in it.
        body.Add(Cylinder(0.55f * size, 0.2f, DarkConcrete.Dark(0.4f), 7).At(place));
        // Shading is set on the part, so the flame needs one of its own. The paler cone is shifted
        // 0.2 forward to break through the front of the larger one.
        body.Add(new Part("fire", place + new Vector3(0, 0.15f, 0)) { Shading = Shading.Unlit }).Add(
            (Cone(0.4f, 1.0f, Signal.Light(0.1f), 5) + Cone(0.24f, 0.7f, Signal.Light(0.6f), 5).At(0.05f, 0, -0.2f)).Scale(size));
    }

    /// <summary>Slabs in a square, with a gate in front.</summary>
    static Solid Wall(float side, float high)
    {
        var slab = Box(side / 6 - 0.06f, high, 0.36f, Roof.Dark(0.15f), 0.04f, 0.96f) + Box(side / 6 - 0.04f, 0.16f, 0.42f, orderRed, 0).At(0, high - 0.3f, 0);
        var long6 = slab.Row(6, x: side / 6);
        // Six centred slabs stand at one, three and five twelfths of side to the left and right.
        // The front takes only the outer two on each hand, from side / 4 outwards, so the missing
        // middle pair is the gate: about 2.13 wide for a side of 6.2.
        return long6.At(0, 0, side / 2) + long6.Turn(y: 90).At(side / 2, 0, 0).Both()
            + (slab + slab.At(side / 6, 0, 0)).At(side / 4, 0, -side / 2).Both();
    }

    /// <summary>It narrows upwards, speaks to all sides and has a light on top.</summary>
    static Solid Tower(float high, float size) =>
        (Box(1.9f, high, 1.9f, Roof.Dark(0.3f), 0.08f, 0.6f) + Box(1.5f, 0.34f, 1.5f, orderRed, 0.04f).At(0, high * 0.68f, 0)
        + Cylinder(0.12f, 0.6f, Concrete.Light(0.3f), 7, top: 0.36f).Turn(x: -90).At(0, high * 0.88f, -0.55f).Around(4)
        + Box(1.6f, 0.2f, 1.6f, DarkSteel, 0.03f).At(0, high, 0) + Box(0.8f, 0.5f, 0.8f, Signal.Light(0.5f), 0.04f).At(0, high + 0.2f, 0)
        + Box(1.3f, 0.16f, 1.3f, DarkSteel, 0.03f).At(0, high + 0.7f, 0)).Scale(size, 1, size);

    /// <summary>
    /// The door faces negative z, like the gates, and stands 0.035 out of the wall, whose front is
    /// at -0.575.
    /// </summary>
    static Solid Hut() => Box(1.5f, 0.8f, 1.15f, Concrete.Dark(0.12f), 0.03f) + Box(1.6f, 0.14f, 1.25f, DarkSteel.Light(0.1f), 0.02f).At(0, 0.8f, 0)
        + Box(0.3f, 0.5f, 0.1f, DarkSteel, 0).At(0, 0.1f, -0.56f);

    /// <summary>Whoever comes in pays.</summary>
    static Solid Barrier() => Box(0.3f, 0.85f, 0.3f, orderRed, 0.03f).At(0.95f, 0, 0) + Box(0.38f, 0.14f, 0.14f, Concrete.Light(0.7f), 0).Row(3, x: 0.76f).At(-0.1f, 0.62f, 0)
        + Box(0.38f, 0.14f, 0.14f, orderRed.Light(0.1f), 0).Row(2, x: 0.76f).At(-0.1f, 0.62f, 0);

    /// <summary>
    /// Needs a radius above about 0.88: the columns reach inwards to radius - 0.3 while the drum
    /// takes 0.66 of the radius, so below that they merge. The upper pieces are placed from high:
    /// with 1.75 and 1.5 the dome rises from 2.2 to 3.46, and the spire starts at 3.41, just inside
    /// it.
    /// </summary>
    static Solid Rotunda(float radius, float high)
    {
        var stone = Concrete.Light(0.25f);
        return Cylinder(radius + 0.15f, 0.2f, stone.Dark(0.1f), 12) + Cylinder(radius * 0.66f, high, stone.Dark(0.35f), 12).At(0, 0.1f, 0)
            + Cylinder(0.15f, high, stone.Light(0.45f), 6).At(radius - 0.15f, 0.15f, 0).Around(10)
            + Cylinder(radius + 0.1f, 0.28f, stone.Light(0.1f), 12).At(0, high + 0.15f, 0) + Cylinder(radius * 0.8f, 0.3f, stone, 12).At(0, high + 0.4f, 0)
            + Dome(radius * 0.78f, radius * 0.72f, verdigris, 12, 4).At(0, high + 0.7f, 0)
            + Cone(0.14f, 0.7f, Signal, 5).At(0, high + 0.65f + radius * 0.72f, 0);
    }

    /// <summary>A long banner under a golden bird.</summary>
    static Solid Standard(float high) =>
        Cylinder(0.08f, high, Signal.Dark(0.2f), 5) + Box(1.1f, 0.1f, 0.1f, Signal, 0).At(0, high - 0.5f, 0)
        + Profile(0.06f, Own.Dark(0.15f), 0, new(-0.45f, 0.5f), new(0, 0.1f), new(0.45f, 0.5f), new(0.45f, 2.2f), new(-0.45f, 2.2f)).Turn(y: 90)
            .At(0, high - 2.7f, -0.08f)
        + Cone(0.2f, 0.5f, Signal.Light(0.2f), 4).At(0, high, 0) + Beam(new(0, high + 0.2f, 0), new(0.6f, high + 0.5f, 0), 0.14f, Signal.Light(0.2f)).Both();

    /// <summary>
    /// The number goes into the flame part's name, so each bowl on the same body needs its own.
    /// </summary>
    static void AddBowl(Part body, Vector3 place, int number)
    {
        body.Add((Cylinder(0.2f, 0.7f, Concrete.Light(0.4f), 7, top: 0.14f) + Cylinder(0.2f, 0.2f, Signal.Dark(0.2f), 8, top: 0.4f).At(0, 0.7f, 0)).At(place));
        body.Add(new Part($"fire{number}", place + new Vector3(0, 0.85f, 0)) { Shading = Shading.Unlit }).Add(
            Cone(0.28f, 0.75f, Signal.Light(0.1f), 5), Cone(0.16f, 0.5f, Signal.Light(0.6f), 5).At(0.04f, 0, -0.12f));
    }
}
