/*
 * Builds five kinds of outpost, one public method each, from a level. Each method turns the level
 * into sizes, puts still solids into a root part called "body", adds extras at certain levels and
 * returns a sketch. Pieces that turn or need a name become child parts, and movements reach them
 * by path, such as "body/dish". Heights are stacked from Site.Floor through a shared value such as
 * height or top, so what stands on a roof rises with it.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>What looks out, receives and represents.</summary>
static class Outposts
{
    /// <summary>A dish that turns on a squat tower and grows with its level.</summary>
    public static Sketch Radar(int level)
    {
        var (body, idle) = (new Part("body"), new Movement("Idle", 8));
        // Grows by 0.15 every third level and stops at level 27: level 10 gives 2.15, and the
        // largest is 3.05.
        var radius = 1.7f + Math.Min(level / 3, 9) * 0.15f;
        var height = level switch { < 8 => 1.6f, < 19 => 2.8f, _ => 4.0f };
        body.Add(
            Site.Pad(10, 10),
            Box(4.2f, height, 4.2f, House.Wall, 0.08f, 0.86f).At(0, Site.Floor, 1.2f),
            Box(4.0f, 0.2f, 4.0f, Roof, 0.06f).At(0, Site.Floor + height, 1.2f),
            House.Door(0.9f, 1.3f, Signal).At(0, Site.Floor, -0.86f),
            Cylinder(0.9f, 0.4f, Steel.Dark(0.3f), 14).At(0, Site.Floor + height + 0.2f, 1.2f),
            Box(3.4f, 0.2f, 0.08f, Side, 0.01f).At(0, Site.Floor + height - 0.3f, -0.6f + 0.04f * height),
            Box(1.2f, 1.0f, 0.8f, Olive, 0.05f).At(-3.4f, Site.Floor, -2.8f),
            Pipe(0.07f, DarkSteel, 4, new(-2.8f, 0.3f, -2.6f), new(-1.9f, 0.3f, -2.2f), new(-1.4f, 0.3f, -0.8f)));
        if (level >= 6)
            body.Add(Site.Mast(4 + level / 8, 0.35f).At(3.7f, Site.Floor, 3.4f));
        if (level >= 12)
            body.Add(
                Ball(0.9f, Concrete.Light(0.75f), 12, 8).At(-3.5f, Site.Floor + 0.2f, 3.2f),
                Cylinder(0.75f, 0.4f, Steel.Dark(0.2f), 12).At(-3.5f, Site.Floor, 3.2f));
        // The 0.6 is the roof slab of 0.2 plus the turntable of 0.4, so the dish starts on top of
        // both. Its x and z match the tower's centre, which keeps it over the turntable as it
        // spins.
        var dish = body.Add(new Part("dish", new Vector3(0, Site.Floor + height + 0.6f, 1.2f)));
        // Arms, dish and the box behind it are placed by radius, so they stay together as the dish
        // grows. At 1.7 the dish sits at 1.52 while the arms end at 1.76.
        dish.Add(
            Cylinder(0.5f, 0.5f, Steel.Dark(0.15f), 12),
            Box(0.3f, radius * 0.8f, 0.5f, Steel.Dark(0.15f), 0.04f).Row(2, x: 1.1f).At(0, 0.4f, 0),
            Site.Dish(radius).Turn(x: -28).At(0, 0.5f + radius * 0.6f, 0.35f),
            Box(0.9f, 0.5f, 0.8f, Steel.Dark(0.3f), 0.05f).At(0, 0.4f + radius * 0.3f, -0.5f));
        // The spin is given the same 8 as the movement's length; change the two together.
        return new Sketch(body, idle.Spin("body/dish", 8));
    }

    /// <summary>Where alliances meet: columns, steps and flags.</summary>
    public static Sketch Embassy(int level)
    {
        var (body, idle) = (new Part("body"), new Movement("Idle", 4));
        var floors = level switch { < 10 => 1, _ => 2 };
        var white = Concrete.Light(0.45f);
        // Plinth of 0.4 plus 2.3 a floor. The 2.3 has to equal the storey height passed to
        // Storeys, or roof and columns part from the walls.
        var top = Site.Floor + 0.4f + floors * 2.3f;
        // The door stands at x = 0 because bay 2 of five is the middle one. Columns are top -
        // Site.Floor - 0.4 high, so they run from plinth to roof at one floor or two. The steps
        // fall from the 0.4 plinth to 0.28 and 0.14.
        body.Add(
            Site.Pad(12, 12),
            Box(9.4f, 0.4f, 6.6f, Concrete, 0.06f).At(0, Site.Floor, 1.6f),
            House.Storeys(8, 4.6f, floors, white, 2.3f, 5, 3, 2).At(0, Site.Floor + 0.4f, 2.2f),
            Box(8.8f, 0.4f, 6.2f, white.Dark(0.08f), 0.08f).At(0, top, 1.6f),
            Profile(6.0f, Roof, 0.05f, new(-3.0f, 0), new(3.0f, 0), new(0, 1.1f))
                .Turn(y: 90).Scale(1.4f, 1, 1).At(0, top + 0.4f, 1.6f),
            (Cylinder(0.2f, top - Site.Floor - 0.4f, white.Light(0.2f), 10) + Box(0.55f, 0.14f, 0.55f, white, 0.02f))
                .Row(6, x: 1.6f).At(0, Site.Floor + 0.4f, -1.2f),
            House.Door(1.2f, 1.7f, Wood.Dark(0.2f)).At(0, Site.Floor + 0.4f, -0.12f),
            Box(3.4f, 0.28f, 0.5f, Concrete.Light(0.1f), 0.02f).At(0, Site.Floor, -1.9f),
            Box(3.6f, 0.14f, 0.5f, Concrete.Light(0.05f), 0.02f).At(0, Site.Floor, -2.35f),
            Box(8.4f, 0.2f, 0.08f, Side, 0.01f).At(0, top + 0.1f, -1.52f));
        var banner = Cylinder(0.05f, 3.0f, Steel.Light(0.2f), 6) + Ball(0.08f, Signal, 6, 4).At(0, 3.0f, 0);
        var colours = new[] { Ally, Signal, Own, Enemy, Neutral, Olive };
        // Flags come in pairs: 2 below level 5, 4 from level 5, 6 from level 10. The limit of 6
        // also keeps i within the colours array, so more flags need more colours.
        for (var i = 0; i < Math.Min(2 + level / 5 * 2, 6); i++)
        {
            // Even i goes left and odd i right, and i / 2 is the pair: 2.4, 3.6, then 4.8 from the
            // middle. So i = 3 stands at +3.6.
            var x = (i % 2 * 2 - 1) * (2.4f + i / 2 * 1.2f);
            body.Add(banner.At(x, Site.Floor, -4.4f), Box(0.04f, 0.9f, 0.55f, colours[i], 0).At(x, Site.Floor + 2.0f, -4.72f));
        }
        // The gable's ridge is at top + 1.5, so a pole starting at top + 1.3 is sunk a little into
        // it. The flag is given idle as well, so this comes before the sketch is made.
        Site.AddFlag(body, new Vector3(0, top + 1.3f, 1.6f), idle);
        var hedge = Box(2.6f, 0.6f, 0.6f, Leaf, 0.14f);
        body.Add(hedge.At(-4.3f, Site.Floor, -2.6f), hedge.At(4.3f, Site.Floor, -2.6f));
        return new Sketch(body, idle);
    }

    /// <summary>Whoever works here isn't to be seen: dark walls with hardly a window, and a place for a helicopter.</summary>
    public static Sketch Agency(int level)
    {
        var (body, idle) = (new Part("body"), new Movement("Idle", 6));
        var floors = level switch { < 9 => 1, < 20 => 2, _ => 3 };
        var dark = Roof.Dark(0.1f);
        // Base block of 2.2 plus 1.5 a floor, the same numbers the loop below stacks with. Two
        // floors give 5.2 over the ground.
        var top = Site.Floor + 2.2f + floors * 1.5f;
        body.Add(
            Site.Pad(12, 12),
            Box(6.4f, 2.2f, 5.2f, dark, 0.14f, 0.96f).At(-1.8f, Site.Floor, 2.4f),
            Box(6.3f, 0.16f, 0.08f, Signal, 0.01f).At(-1.8f, Site.Floor + 1.86f, -0.16f),
            House.Door(1.1f, 1.4f, Steel.Dark(0.4f)).At(-2.8f, Site.Floor, -0.16f),
            House.Gate(2.2f, 1.7f, Steel.Dark(0.3f)).At(0, Site.Floor, -0.14f));
        // Each tier is 0.5 narrower than the one below. The glass band is 0.02 wider than its own
        // tier, so it shows 0.01 in front of the wall on every side.
        for (var floor = 0; floor < floors; floor++)
            body.Add(
                Box(4.4f - floor * 0.5f, 1.5f, 3.6f - floor * 0.5f, dark.Light(0.03f), 0.1f)
                    .At(-2.2f, Site.Floor + 2.2f + floor * 1.5f, 2.8f),
                Box(4.42f - floor * 0.5f, 0.3f, 3.62f - floor * 0.5f, Glass.Dark(0.25f), 0)
                    .At(-2.2f, Site.Floor + 2.9f + floor * 1.5f, 2.8f));
        // The mast stands on the topmost tier. The third tier still covers x from -3.9 to -0.5 and
        // z from 1.5 to 4.1, so mast and lamp fit at any floor count; a further tier would need
        // checking.
        body.Add(
            Camp.Landing(2.3f).At(3.4f, Site.Floor, -3.2f),
            Site.Mast(2.6f + level / 8 * 0.5f, 0.3f).At(-3.2f, top, 3.4f),
            Site.Sandbags(4).At(-3.8f, Site.Floor, -4.6f));
        if (level >= 5)
            body.Add(
                Cylinder(0.12f, 1.2f, DarkSteel, 8).At(3.9f, Site.Floor, 3.9f),
                Site.Dish(0.9f).Turn(x: -40, y: 150).At(3.9f, Site.Floor + 1.3f, 3.9f));
        if (level >= 12)
            body.Add(Ball(0.8f, Concrete.Light(0.2f), 12, 8).At(0.9f, Site.Floor + 2.3f, 3.4f));
        // The coloured box sits off the part's origin, towards -z, so the turning can be seen.
        var lamp = body.Add(new Part("lamp", new Vector3(-1.2f, top, 2.2f)));
        lamp.Add(
            Cylinder(0.3f, 0.2f, DarkSteel, 10),
            Box(0.2f, 0.28f, 0.34f, Enemy, 0.03f).At(0, 0.2f, -0.1f));
        return new Sketch(body, idle.Spin("body/lamp", 6));
    }

    /// <summary>A marked pad with lights, fuel and a small control room.</summary>
    public static Sketch Helipad(int level)
    {
        var body = new Part("body");
        // A light is first moved out by 4.4, then copied eight times around the origin, and the
        // ring is moved to the pad's centre last. In another order the ring would not be centred
        // on the pad.
        body.Add(
            Site.Pad(12, 12),
            Camp.Landing(4.0f).At(0.8f, Site.Floor, -0.8f),
            (Cylinder(0.16f, 0.25f, Signal, 6)
            + Cylinder(0.1f, 0.1f, Signal.Light(0.6f), 6).At(0, 0.25f, 0)).At(4.4f, 0, 0).Around(8).At(0.8f, Site.Floor, -0.8f));
        // The level 12 test appears three times and must stay the same in each: two storeys of 2.0
        // put the cabin at 4.0 and its roof, after 0.9 of glass, at 4.9.
        if (level >= 4)
            body.Add(
                House.Storeys(2.4f, 2.4f, level >= 12 ? 2 : 1, House.Wall, 2.0f, 1, 1).At(-4.4f, Site.Floor, 4.3f),
                Box(2.9f, 0.9f, 2.9f, Glass.Dark(0.1f), 0.05f, 1.08f).At(-4.4f, Site.Floor + (level >= 12 ? 4.0f : 2.0f), 4.3f),
                Box(3.3f, 0.2f, 3.3f, Side, 0.05f).At(-4.4f, Site.Floor + (level >= 12 ? 4.9f : 2.9f), 4.3f));
        if (level >= 8)
            body.Add(Site.LyingTank(0.5f, 2.4f, Steel.Light(0.15f)).Turn(y: 90).At(3.6f, Site.Floor, 4.9f));
        return new Sketch(body);
    }

    /// <summary>A hut on stilts with a searchlight.</summary>
    public static Sketch WatchTower(int level)
    {
        var body = new Part("body");
        // Half a unit more at every sixth level, so level 12 gives 4.6, the level at which wood
        // also turns to steel.
        var height = 3.6f + level / 6 * 0.5f;
        var isSteel = level >= 12;
        var frame = isSteel ? Steel.Dark(0.25f) : Wood.Dark(0.15f);
        // One corner or side is described and Around(4) makes the rest. The brace runs from one
        // leg towards the next, giving one to a side. The roof starts at height + 1.8, where the
        // corner posts end.
        body.Add(
            Box(3.2f, 0.18f, 3.2f, DarkConcrete, 0.05f),
            Beam(new(1.15f, 0.1f, 1.15f), new(0.85f, height, 0.85f), 0.18f, frame).Around(4),
            Beam(new(1.08f, 0.8f, 1.08f), new(-0.9f, height * 0.85f, 0.9f), 0.08f, frame).Around(4),
            Box(2.6f, 0.14f, 2.6f, frame.Dark(0.1f), 0.03f).At(0, height, 0),
            Box(2.5f, 0.75f, 0.1f, isSteel ? Roof : Wood, 0.02f).At(0, height + 0.14f, 1.2f).Around(4),
            Box(1.7f, 0.3f, 0.12f, Side, 0.01f).At(0, height + 0.4f, 1.22f).Around(4),
            Beam(new(1.15f, height, 1.15f), new(1.15f, height + 1.8f, 1.15f), 0.1f, frame).Around(4),
            Cone(2.2f, 0.9f, Roof, 4).Turn(y: 45).At(0, height + 1.8f, 0),
            Site.Ladder(height).Turn(y: 180).At(0, 0.1f, -1.1f));
        // The lamp has its own part at a front corner, though the sketch is returned without a
        // movement, so it stands still here.
        body.Add(new Part("light", new Vector3(1.25f, height + 1.0f, -1.25f))).Add(
            Cylinder(0.2f, 0.35f, DarkSteel, 10, top: 0.26f).Turn(x: 90, y: 180),
            Cylinder(0.23f, 0.03f, Signal.Light(0.7f), 10).Turn(x: 90, y: 180).At(0, 0, -0.35f));
        return new Sketch(body);
    }
}
