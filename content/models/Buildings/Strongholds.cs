/*
 * Builds the faction halls and the sites that are dug deep or locked, one public method for each
 * building. Each of these turns the level into counts and heights, fills a part named "body" with
 * shapes, and returns it in a Sketch. Those with moving parts also fill an "Idle" movement, whose
 * paths start at "body" and must match the names of the parts added. AddTower serves the militia
 * and Scrap the junkyard. Later shapes are placed by heights worked out earlier, such as top or y,
 * so a change to one storey or step has to reach those sums too.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>The halls of the factions, and what lies deep or is locked away.</summary>
static class Strongholds
{
    /// <summary>Barracks of volunteers: brick, sandbags, a range to shoot at, and a tower to look out from.</summary>
    public static Sketch MilitiaComplex(int level)
    {
        var (body, idle) = (new Part("body"), new Movement("Idle", 4));
        var floors = level switch { < 8 => 1, < 18 => 2, _ => 3 };
        var brick = Rust.Light(0.22f);
        // 2.1 is also the storey height given to House.Storeys below; roof, sign, roof sandbags
        // and flag all rest on this sum. Two floors give 0.2 + 4.2 = 4.4.
        var top = Site.Floor + floors * 2.1f;
        body.Add(
            Site.Pad(12, 12), House.Storeys(7.4f, 4.2f, floors, brick, 2.1f, 5, 2, 2).At(-1.4f, Site.Floor, 2.6f),
            House.FlatRoof(7.8f, 4.6f).At(-1.4f, top, 2.6f),
            House.Door(1.3f, 1.5f, Olive).At(-1.4f, Site.Floor, 0.4f),
            Box(7.4f, 0.26f, 0.1f, Side, 0.01f).At(-1.4f, top - 0.35f, 0.5f),
            Site.Sandbags(5).At(-1.4f, top + 0.26f, 0.75f), Site.Sandbags(4).At(-4.2f, Site.Floor, -1.6f),
            Site.Sandbags(4).At(1.2f, Site.Floor, -1.6f));
        // The range.
        body.Add(
            Site.Plates(3, 8, 1.4f, Sand.Light(0.08f), 0).At(4.2f, Site.Floor + 0.02f, -1.4f),
            (Cylinder(0.4f, 0.06f, Concrete.Light(0.5f), 12) + Cylinder(0.24f, 0.08f, Enemy, 10)).Turn(x: -90).Row(3, x: 0.95f)
                .At(4.2f, Site.Floor + 1.2f, 1.9f),
            Box(3, 2, 0.3f, Wood.Dark(0.1f), 0.04f).At(4.2f, Site.Floor, 2.3f));
        // Grows in steps of eight levels: 3.4 at level 4, 4.1 at level 8, 4.8 at level 16.
        if (level >= 4)
            AddTower(body, new Vector3(4.2f, Site.Floor, 4.4f), 3.4f + level / 8 * 0.7f);
        Site.AddFlag(body, new Vector3(-4.6f, top, 4.2f), idle);
        return new Sketch(body, idle);
    }

    /// <summary>Where raiders turn wrecks into weapons: heaps of scrap under a crane with a magnet.</summary>
    public static Sketch Junkyard(int level)
    {
        var (body, idle) = (new Part("body"), new Movement("Idle", 10));
        // Two heaps at first, one more for every four levels, and seven from level 20 on.
        var heaps = Math.Min(2 + level / 4, 7);
        body.Add(Site.Pad(12, 12), Site.Plates(11.4f, 11.4f, 2.2f, Sand.Dark(0.16f), 0.02f).At(0, Site.Floor + 0.015f, 0));
        // Three heaps to a row: the fourth, i = 3, starts the second row at x = -4.2, z = 1.5. The
        // index is also the seed, so neither place nor seed of a heap changes when others join it.
        for (var i = 0; i < heaps; i++)
            body.Add(Scrap(i).At(-4.2f + i % 3 * 2.9f, Site.Floor, 4.2f - i / 3 * 2.7f));
        // A container is 1.9 high, hence the second one at Floor + 1.9 and the flag further down
        // at Floor + 3.8.
        body.Add(
            Site.Container(Rust.Dark(0.1f)).Turn(y: 90).At(2.8f, Site.Floor, -3.4f),
            Site.Container(Signal.Dark(0.25f)).Turn(y: 82).At(2.9f, Site.Floor + 1.9f, -3.3f),
            House.Door(0.9f, 1.5f, DarkSteel).At(1.6f, Site.Floor, -4.36f),
            Box(2.4f, 0.5f, 0.06f, Side, 0.02f).At(3.4f, Site.Floor + 0.9f, -4.38f),
            Site.Barrel(Rust).Row(3, x: 0.7f).At(-1.6f, Site.Floor, -4.9f));
        for (var i = 0; i < 3; i++)
            body.Add(Beam(
                new(-5.4f + i * 0.9f, Site.Floor, -5.2f),
                new(-5.2f + i * 0.9f, Site.Floor + 1.9f, -5),
                0.14f, Rust.Dark(0.2f)));
        var crane = new Vector3(4.6f, Site.Floor, 1.4f);
        var height = 4.6f + level / 10 * 0.9f;
        // Site.Mast gives its legs plain Steel and its braces a darker tone. The comparison tells
        // them apart by that exact colour, so another leg colour there would turn the whole mast
        // dark here.
        body.Add(Site.Mast(height, 0.5f).Paint((_, own) => own == Steel ? Rust : Rust.Dark(0.2f)).At(crane));
        // The jib's origin is the top of the mast, so turning it swings the arm about the mast.
        // Everything added to it is measured from there and swings along, cable, magnet and scrap
        // included.
        var jib = body.Add(new Part("jib", crane + new Vector3(0, height, 0)));
        jib.Add(
            Box(0.9f, 0.8f, 0.9f, Signal.Dark(0.1f), 0.05f),
            Beam(new(0, 0.7f, -1.6f), new(0, 0.7f, 5.6f), 0.2f, Signal.Dark(0.1f)),
            Box(0.7f, 0.7f, 0.7f, DarkConcrete, 0.05f).At(0, 0.2f, -1.6f),
            Beam(new(0, -1.4f, 5.4f), new(0, 0.7f, 5.4f), 0.05f, DarkSteel),
            Cylinder(0.6f, 0.3f, DarkSteel, 10).At(0, -1.7f, 5.4f),
            Box(0.9f, 0.35f, 0.6f, Rust, 0.06f).Turn(y: 25).At(0.1f, -2.05f, 5.4f));
        // Swings out until 3.5, waits until 5, is back at 8.5 and rests until 10, the length of
        // the movement. It ends at the angle it began with, so the loop has no jump.
        idle.Turn("body/jib", (0, 0, 255, 0), (3.5f, 0, 320, 0), (5, 0, 320, 0), (8.5f, 0, 255, 0), (10, 0, 255, 0));
        Site.AddFlag(body, new Vector3(2.0f, Site.Floor + 3.8f, -3.3f), idle);
        return new Sketch(body, idle);
    }

    /// <summary>Columns, a dome and two fires: the legion remembers better days.</summary>
    public static Sketch LegionHall(int level)
    {
        var (body, idle) = (new Part("body"), new Movement("Idle", 4));
        var (stone, bronze) = (Concrete.Light(0.3f), Engine.Colour.Mix(Ally, Roof, 0.6f));
        var height = 2.6f + Math.Min(level / 6, 4) * 0.5f;
        // The 0.6 is the two steps of 0.3 under the hall. At level 12 the height is 3.6 and the
        // roof slab starts at 4.4; from level 24 on it grows no further.
        var top = Site.Floor + 0.6f + height;
        body.Add(
            Site.Pad(12, 12), Box(10.4f, 0.3f, 9.6f, Concrete, 0.05f).At(0, Site.Floor, 0.7f),
            Box(9.8f, 0.3f, 8.9f, stone, 0.05f).At(0, Site.Floor + 0.3f, 0.9f),
            Box(7.4f, height, 6, stone.Dark(0.06f), 0.06f).At(0, Site.Floor + 0.6f, 1.5f),
            House.Door(1.6f, 2.1f, Wood.Dark(0.3f)).At(0, Site.Floor + 0.6f, -1.55f),
            (Cylinder(0.32f, height, stone.Light(0.2f), 10, top: 0.27f)
                + Box(0.8f, 0.16f, 0.8f, stone, 0.02f).At(0, height - 0.12f, 0)).Row(6, x: 1.7f).At(0, Site.Floor + 0.6f, -2.6f),
            Box(9.8f, 0.5f, 8.8f, stone.Dark(0.05f), 0.07f).At(0, top, 0.9f),
            Box(9.9f, 0.22f, 0.08f, Side, 0.01f).At(0, top + 0.14f, -3.52f),
            Cylinder(2.5f, 0.7f, stone, 16).At(0, top + 0.5f, 1.4f),
            Dome(2.3f, 1.4f + Math.Min(level / 10, 2) * 0.3f, bronze, 16, 4).At(0, top + 1.2f, 1.4f));
        for (var i = 0; i < 2; i++)
        {
            var fire = new Vector3(i * 8.6f - 4.3f, Site.Floor, -4.4f);
            body.Add((Cylinder(0.3f, 1.1f, stone, 8, top: 0.22f)
                + Cylinder(0.34f, 0.3f, Signal.Dark(0.2f), 10, top: 0.6f).At(0, 1.1f, 0)).At(fire));
            // Each fire is a part of its own, to be unlit and to be reached by the movement. Its
            // origin is the rim of the bowl, 1.1 + 0.3 = 1.4 up, so the flame grows from its foot
            // and stays in the bowl.
            body.Add(new Part($"fire{i + 1}", fire + new Vector3(0, 1.4f, 0)) { Shading = Engine.Shading.Unlit }).Add(
                Cone(0.34f, 0.9f, Signal.Light(0.1f), 6), Cone(0.2f, 0.6f, Signal.Light(0.6f), 5).At(0.05f, 0, -0.12f));
            // Where the flame gets taller it gets thinner, and the reverse. Both fires have the
            // same keys and flicker in step.
            idle.Grow(
                $"body/fire{i + 1}",
                (0, 1, 1, 1), (0.6f, 0.86f, 1.3f, 0.86f), (1.3f, 1.1f, 0.85f, 1.1f),
                (2.2f, 0.9f, 1.2f, 0.95f), (3.1f, 1.1f, 0.9f, 1), (4, 1, 1, 1));
        }
        // Both comes after At, so the second figure stands on the far side of the site at x =
        // -4.9. Called before At, it would lay the copy over the first.
        if (level >= 8)
            body.Add((Box(1.1f, 0.9f, 1.1f, stone, 0.05f) + Cylinder(0.22f, 1.3f, bronze, 7, top: 0.3f).At(0, 0.9f, 0)
                + Ball(0.2f, bronze, 7, 5).At(0, 2.2f, 0)
                + Beam(new(0.35f, 0.9f, 0), new(0.35f, 3, 0), 0.05f, Signal)).At(4.9f, Site.Floor, 4.9f).Both());
        return new Sketch(body, idle);
    }

    /// <summary>A derrick over a pit, with a belt that brings up what others have buried.</summary>
    public static Sketch Excavation(int level)
    {
        var (body, idle) = (new Part("body"), new Movement("Idle", 4));
        var height = 6.2f + Math.Min(level / 5, 5) * 0.6f;
        var earth = Sand.Dark(0.25f);
        // The pit is no hole: a dark plate ends 0.03 above the slab. Legs and braces are repeated
        // around the origin and only then moved to the pit; the other order would ring them about
        // the middle of the site. The two tests for level 12 belong together, as the roof must sit
        // on the number of storeys built.
        body.Add(
            Site.Pad(12, 12), Box(6.2f, 0.5f, 6.2f, DarkConcrete, 0.1f).At(-1.6f, Site.Floor, 1.4f),
            Box(4.6f, 0.06f, 4.6f, DarkSteel.Dark(0.6f), 0).At(-1.6f, Site.Floor + 0.47f, 1.4f),
            Beam(new(2.5f, 0.4f, 2.5f), new(0.45f, height, 0.45f), 0.24f, Signal).Around(4).At(-1.6f, Site.Floor, 1.4f),
            Beam(new(2.0f, 1.9f, 2.0f), new(-1.35f, height * 0.62f, 1.35f), 0.1f, Signal.Dark(0.2f))
                .Around(4).At(-1.6f, Site.Floor, 1.4f),
            Box(1.7f, 0.2f, 1.7f, Roof, 0.03f).At(-1.6f, height + Site.Floor, 1.4f),
            Site.Railing(3, 8).At(-1.6f, Site.Floor + 0.5f, 1.4f),
            House.Storeys(3, 3.4f, level >= 12 ? 2 : 1, House.Wall, 2.1f, 2, 2, 0).At(4, Site.Floor, 3.7f),
            House.FlatRoof(3.3f, 3.7f).At(4, Site.Floor + (level >= 12 ? 4.2f : 2.1f), 3.7f),
            Box(2.8f, 0.24f, 0.08f, Side, 0.01f).At(4, Site.Floor + 1.75f, 1.98f),
            Cone(1.7f, 1.3f, earth, 9).At(3.6f, Site.Floor, -3.6f),
            Cone(1.1f, 0.8f, earth.Light(0.08f), 8).At(2, Site.Floor, -4.4f),
            Box(0.9f, 0.16f, 5.6f, DarkSteel.Light(0.1f), 0.02f).Turn(x: 14, y: 128).At(1.4f, Site.Floor + 1.3f, -1.2f),
            Box(1.05f, 0.1f, 5.6f, Signal, 0.02f).Turn(x: 14, y: 128).At(1.4f, Site.Floor + 1.2f, -1.2f));
        // The origin lies on the axis of the derrick, so the drill turns in place. The teeth are
        // centred on a height of 2 and run from 0.5 to 3.5.
        body.Add(new Part("drill", new Vector3(-1.6f, Site.Floor + 0.4f, 1.4f))).Add(
            Cylinder(0.16f, height - 1, Steel.Dark(0.2f), 6), Box(0.9f, 0.8f, 0.9f, Rust, 0.08f).At(0, height * 0.5f, 0),
            Box(0.5f, 0.16f, 0.1f, Steel, 0).Row(6, y: 0.6f).At(0, 2, 0));
        // Spin takes 4 by default, the length of this movement. If one changes, the other must
        // follow, or the turn will not end with the loop.
        idle.Spin("body/drill");
        if (level >= 7)
            body.Add(Site.StandingTank(0.9f, 2.2f, Steel.Light(0.12f)).At(-4.7f, Site.Floor, -4.3f));
        return new Sketch(body, idle);
    }

    /// <summary>Steel doors in a hill of concrete; the silver behind them shines out.</summary>
    public static Sketch Vault(int level)
    {
        var body = new Part("body");
        var steps = level switch { < 8 => 1, < 18 => 2, _ => 3 };
        body.Add(Site.Pad(12, 12));
        var y = Site.Floor;
        for (var i = 0; i < steps; i++)
        {
            var side = 9.4f - i * 2.2f;
            body.Add(
                Box(side, 2.2f - i * 0.2f, side - 1.6f, Concrete.Light(0.04f + i * 0.05f), 0.14f, 0.93f).At(0, y, 1.2f),
                Box(side * 0.94f, 0.2f, (side - 1.6f) * 0.94f, Roof, 0.05f).At(0, y + 2.15f - i * 0.2f, 1.2f));
            // Each step is 0.2 lower than the last, and the next begins 0.05 inside its roof, so
            // no gap shows. Three steps end at 0.2 + 2.3 + 2.1 + 1.9 = 6.5; after the loop y is
            // the top, where the vents stand from level 5 on.
            y += 2.3f - i * 0.2f;
        }
        // The door is built lying down, with its face up, and turned upright when it is placed.
        // Around applies to the last cylinder only and makes eight bolts of it.
        var door = Cylinder(1.25f, 0.3f, Steel.Dark(0.1f), 18) + Cylinder(1.05f, 0.1f, Steel.Light(0.2f), 18).At(0, 0.3f, 0)
            + Cylinder(0.3f, 0.2f, DarkSteel, 10).At(0, 0.38f, 0)
            + Box(1.4f, 0.08f, 0.1f, Signal, 0).At(0, 0.44f, 0) + Box(0.1f, 0.08f, 1.4f, Signal, 0).At(0, 0.44f, 0)
            + Cylinder(0.08f, 0.12f, DarkSteel, 6).At(1.12f, 0.26f, 0).Around(8);
        body.Add(
            Box(3.4f, 2.7f, 0.9f, DarkConcrete, 0.1f).At(0, Site.Floor, -2.7f),
            door.Turn(x: -90).At(0, Site.Floor + 1.35f, -3.15f),
            Box(1.3f, 0.3f, 0.08f, Side, 0.01f).At(0, Site.Floor + 2.3f, -3.18f),
            Box(0.5f, 0.14f, 0.24f, Steel.Light(0.5f), 0.03f).Row(4, x: 0.56f).Row(2, z: 0.3f).At(3.4f, Site.Floor + 0.1f, -4.2f),
            Box(0.5f, 0.14f, 0.24f, Steel.Light(0.6f), 0.03f).Row(3, x: 0.56f).At(3.4f, Site.Floor + 0.25f, -4.2f),
            Box(2.5f, 0.1f, 0.9f, Wood, 0.02f).At(3.4f, Site.Floor, -4.2f),
            Cylinder(0.16f, 0.8f, Signal, 6).Row(4, x: 2.1f).At(-0.2f, Site.Floor, -5.3f));
        if (level >= 5)
            body.Add(Cylinder(0.3f, 0.9f, Steel, 8).Row(2, x: 2.2f).At(0, y, 1.2f));
        return new Sketch(body);
    }

    /// <summary>
    /// The height is that of the platform; posts and roof add 2.2. The roof is a cone of four
    /// sides, turned by 45 degrees to line up with the square below.
    /// </summary>
    static void AddTower(Part body, Vector3 place, float height) => body.Add((
        Beam(new(0.8f, 0, 0.8f), new(0.65f, height, 0.65f), 0.15f, Wood.Dark(0.15f)).Around(4)
            + Box(2, 0.12f, 2, Wood.Dark(0.2f), 0.02f).At(0, height, 0)
        + Box(1.9f, 0.6f, 0.08f, Wood, 0.02f).At(0, height + 0.1f, 0.92f).Around(4)
        + Beam(new(0.85f, height, 0.85f), new(0.85f, height + 1.5f, 0.85f), 0.08f, Wood.Dark(0.15f)).Around(4)
        + Cone(1.7f, 0.7f, Olive, 4).Turn(y: 45).At(0, height + 1.5f, 0)).At(place));

    /// <summary>What once drove, pressed and piled.</summary>
    static Solid Scrap(int seed)
    {
        var colours = new[] { Rust, Rust.Dark(0.25f), Steel.Dark(0.3f), Olive.Dark(0.15f), Signal.Dark(0.4f), DarkSteel };
        var heap = Cone(1.25f, 0.7f, DarkSteel.Light(0.05f), 7);
        // Seven pieces rise by 0.16 each, from 0.15 to 1.11. A piece is turned before it is moved,
        // so it tilts in place. The seed must not be negative, since the remainder that picks the
        // colour would be too.
        for (var i = 0; i < 7; i++)
        {
            var size = 0.5f + MathF.Abs(Noise.At(seed, i)) * 0.7f;
            heap += Box(size, size * 0.5f, size * 0.8f, colours[(seed + i) % 6], 0.05f, 0.85f)
                .Turn(Noise.At(i, seed) * 30, i * 53, Noise.At(seed, i + 4) * 30)
                .At(Noise.At(seed, i + 7) * 0.8f, 0.15f + i * 0.16f, Noise.At(seed, i + 9) * 0.8f);
        }
        return heap;
    }
}
