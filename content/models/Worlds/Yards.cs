/*
 * Fills the ground inside the wall by adding models at ground height to one shared block list,
 * which Build joins into a single part at the end. Square, Gatehouse and Strips set things at
 * places written out here or derived from HomeLayout, while Corners and Wild scatter things by
 * chance and ask IsTaken first. IsTaken knows the layout and the Grounds fields, not what has
 * already been put down, so nothing here stops two props from meeting. The order of steps in Build
 * matters, as Strips, Corners and Wild draw from the same seeded random sequence. A second call of
 * Build on the same instance would add everything again.
 */
namespace Kelvarn.Content.Models;

using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>
/// Everything inside the wall that is neither street nor plot: the square before the command centre, stores, camps, trees.
/// </summary>
sealed class Yards(Land land, Func<string, Solid> make)
{
    readonly Blocks blocks = new();
    readonly Greenery green = new(land);
    /// <summary>
    /// The fixed seed repeats the same yard on each run. Several draws happen only when a thing is
    /// really placed, so a changed test or one more draw in an early step also shifts whatever is
    /// drawn after it.
    /// </summary>
    readonly Random random = new(11);

    public Part Build()
    {
        Square();
        Gatehouse();
        Strips();
        Put(Grounds.Landing(make), Grounds.LandingField.X, Grounds.LandingField.Z);
        Put(Grounds.Obstacles(land), Grounds.Course.X, Grounds.Course.Z);
        Corners();
        Wild();
        return blocks.Join("Yards");
    }

    void Put(string model, float x, float z, float turned = 0) => blocks.Add(make(model), new(x, 0, z), turned);

    /// <summary>Lengthwise along the wall in the west or east, so that guards get by.</summary>
    void PutByWall(string model, float wall, float z)
    {
        // The model is moved so that its middle lies on the origin in x and z, since it may have
        // been built off centre; its height stays as it was. Only then do the turn and the
        // distance to the wall hold for the middle.
        var solid = make(model);
        var bounds = Bounds.Around([.. solid.Faces.SelectMany(face => face.Corners)]);
        // Half the shorter side plus 0.9 leaves a path of 0.9 along the wall. A model of 6 by 2.4
        // gets its middle 0.9 + 1.2 = 2.1 from the wall line.
        var away = 0.9f + MathF.Min(bounds.Size.X, bounds.Size.Z) / 2;
        // A negative wall coordinate means the west, where inwards is towards greater x. A model
        // that is longer in x than in z is turned by 90 so that its long side follows the wall.
        Put(solid.At(-bounds.Center with { Y = 0 }), wall < 0 ? wall + away : wall - away, z, bounds.Size.X > bounds.Size.Z ? 90 : 0);
    }

    void Put(Solid solid, float x, float z, float turned = 0) => blocks.Add(solid, new(x, 0, z), turned);

    /// <summary>
    /// Between the street and the command centre: a way to its door, lawns, a monument, flags; behind it a park.
    /// </summary>
    void Square()
    {
        // The centre line of the whole group: both halves lie 7.9 to either side, at x 14.7 and
        // 30.5.
        const float middle = 22.6f;
        Put(Site.Plates(25, 7.6f, 1.9f, Concrete.Dark(0.1f), 0.04f).At(0, 0.05f, 0), middle, 12.2f);
        foreach (var (x, seed) in new[] { (middle - 7.9f, 1), (middle + 7.9f, 2) })
        {
            Put(green.Lawn(7.4f, 5.2f), x, 12.2f);
            Put(green.Hedge(7.4f), x, 9.4f);
            // First and last plant of the garden; with a single entry both are the same one, and
            // an empty garden would throw here.
            Put(land.Garden[0], x - 2.6f, 13.6f, seed * 70);
            Put(land.Garden[^1], x + 2.7f, 13.5f, seed * 50);
            Put(green.Flowerbed(2.6f, 0.9f, seed), x, 10.4f);
        }
        Put(Plinth(), middle - 7.9f, 12.6f);
        // Stands on the plinth, whose two steps are 0.6 + 0.35 = 0.95 high. Whoever changes Plinth
        // has to change this height too.
        Put(make("tank_light").At(0, 0.95f, 0), middle - 7.9f, 12.7f, 205);
        Put(Obelisk(), middle + 7.9f, 12.7f);
        foreach (var x in new[] { -3.1f, 3.1f })
        {
            for (var i = 0; i < 3; i++)
                Put(Banner(), middle + x, 9.4f + i * 2.4f);
        }
        // The car park.
        Put(Site.Plates(6.4f, 17, 2, Palette.Road.Light(0.02f), 0).At(0, 0.05f, 0), 34.6f, 26);
        // Lifted by 0.06 where the plates below are lifted by 0.05.
        Put(Box(5, 0.02f, 0.12f, Concrete.Light(0.4f), 0).Row(6, z: 3.2f).At(0, 0.06f, 0), 34.6f, 26);
        // The park.
        Put(green.Lawn(19, 4.8f), 21, 32.9f);
        // The third value picks the plant, taken modulo the garden's length so that a garden with
        // one entry works as well. The turn comes from x, which gives each tree another one.
        foreach (var (x, z, plant) in new[] { (13.2f, 33.6f, 0), (16.8f, 32.1f, 1), (20.4f, 33.9f, 0), (24.4f, 32.4f, 1),
            (28.6f, 33.6f, 0) })
            Put(land.Garden[plant % land.Garden.Length], x, z, x * 40);
        Put(Bench(), 18.6f, 31.2f);
        Put(Bench(), 26.4f, 31.2f);
        // Four shrubs, at z 18, 21.6, 25.2 and 28.8. The whole part of z, 18, 21, 25 and 28, tells
        // them apart.
        for (var z = 18f; z < 30; z += 3.6f)
            Put(green.Shrub((int)z), 10.4f, z);
        Put(land.Garden[0], 12.4f, 20, 30);
        Put(land.Garden[1 % land.Garden.Length], 12.2f, 26.6f, 80);
    }

    /// <summary>Whoever comes in is looked at from both sides.</summary>
    void Gatehouse()
    {
        // Everything below is relative to where the street meets the south wall and moves along
        // with it. Greater z is inside the wall, smaller z outside.
        const float x = HomeLayout.Street, z = HomeLayout.South;
        Put("turret_gun_8", x - 7.5f, z + 3.4f, 180);
        Put("turret_gun_8", x + 7.5f, z + 3.4f, 180);
        Put("sandbags", x - 5.4f, z + 6.6f, 90);
        Put("sandbags", x + 5.4f, z + 6.6f, 270);
        Put(Booth(), x + 4.9f, z - 4, 90);
        Put(Barrier(), x + 3.4f, z - 4.6f);
        for (var i = 0; i < 5; i++)
        {
            // Two rows outside, with every second hedgehog set 1 further in. They begin 6.5 west
            // and 8 east of the street's middle, which leaves the way in open.
            Put("hedgehog", x - 6.5f - i * 2.6f, z - 5.5f + i % 2, i * 40);
            Put("hedgehog", x + 8 + i * 2.6f, z - 6 + i % 2, i * 55);
        }
        for (var i = 0; i < 4; i++)
            Put("tent", x - 16 - i * 4.6f, z + 4.6f);
        Put("tank", x + 15, z + 5, 0);
        Put("tank", x + 20, z + 5, 0);
        Put("howitzer", x + 25.4f, z + 5, 0);
        Put("howitzer", x + 30, z + 5, 0);
        // Between the first two tents, at x - 16 and x - 20.6, and 3.4 further in.
        Put(Fireplace(), x - 18.4f, z + 8);
    }

    /// <summary>Along the wall there is room for what a base has too much of.</summary>
    void Strips()
    {
        var things = new[] { "jeep", "crates", "barrels", "truck_open", "water_tower", "crates", "jeep", "sandbags" };
        for (var i = 0; i < 12; i++)
        {
            // Twelve places from 14 to 104.2 north of the south wall. Places less than 6 from the
            // middle of a cross street are left out, and their item in the list is passed over
            // with them.
            var z = HomeLayout.South + 14 + i * 8.2f;
            if (HomeLayout.CrossStreets.Any(street => MathF.Abs(street - z) < 6))
                continue;
            // The east takes the item three further on in the list. With this list the two sides
            // never show the same thing at one z: the first jeep faces an open truck.
            PutByWall(things[i % 8], HomeLayout.West, z);
            // Trucks back up to the wall there.
            if (z is < 17 or > 35)
                PutByWall(things[(i + 3) % 8], HomeLayout.East, z);
        }
        for (var x = HomeLayout.West + 10; x < HomeLayout.East - 6; x += 9.3f)
        {
            // Nothing is drawn for a place near the street, so the width of this gap also decides
            // which things follow.
            if (MathF.Abs(x - HomeLayout.Street) > 6)
                Put(random.Next(3) switch { 0 => "crates", 1 => "tent", _ => "containers" }, x, HomeLayout.North - 3.2f, 180);
        }
        // 5.3 from the middle of both streets, beyond the 3.5 that IsTaken counts as street. At
        // least two cross streets are needed.
        Put(Signpost(), HomeLayout.Street - 5.3f, HomeLayout.CrossStreets[1] - 5.3f);
        Put(Signpost(), HomeLayout.Street + 5.3f, HomeLayout.CrossStreets[0] - 5.3f, 90);
        // Where a street ends, nobody shall drive on.
        foreach (var z in HomeLayout.CrossStreets)
        {
            // Three barriers per end, at z - 2.5, z and z + 2.5.
            for (var i = -1; i <= 1; i++)
            {
                Put("barrier", HomeLayout.West + 1.8f, z + i * 2.5f, 90);
                Put("barrier", HomeLayout.East - 1.8f, z + i * 2.5f, 90);
            }
        }
        // The turn is read from x alone: below -30 counts as west, above 38 as east, and the two
        // at -17 and 23 between them as north. These limits must still part the sides if the wall
        // is moved.
        foreach (var (x, z) in new[] { (HomeLayout.West + 2.6f, 23f), (HomeLayout.East - 2.6f, 23f),
            (-17f, HomeLayout.North - 2.8f), (23f, HomeLayout.North - 2.8f) })
            Put("watch_tower_12", x, z, x < -30 ? 90 : x > 38 ? 270 : 180);
    }

    /// <summary>In the gaps between plots, where paths don't run.</summary>
    void Corners()
    {
        foreach (var (id, place) in HomeLayout.Plots)
        {
            if (id.StartsWith("Gate", StringComparison.Ordinal) || id.StartsWith("Command", StringComparison.Ordinal))
                continue;
            // 7.5 from the plot's middle on the side away from the street. IsTaken keeps 6.2 +
            // room free around a plot, at most 7.4 for the rooms used below, so a thing isn't
            // refused because of its own plot.
            var side = place.X < HomeLayout.Street ? -1 : 1;
            var (x, z) = (place.X + side * 7.5f, place.Z + random.NextSingle() * 8 - 4);
            // Chosen before the place is tested, so these draws are used up even if nothing is put
            // there. The turn is drawn only when the thing is placed.
            Solid thing = random.Next(6) switch
            {
                0 => Generator(),
                1 => Drum(),
                2 => Pallets(),
                3 => make("barrels").Scale(0.9f),
                4 => green.Shrub(random.Next(99)),
                _ => Tyres(),
            };
            if (MathF.Abs(x) < 35 && !IsTaken(x, z, 0.8f))
                Put(thing, x, z, random.Next(4) * 90);
            if (!IsTaken(x, z + 4, 1.2f))
                Put(land.Garden[random.Next(land.Garden.Length)], x, z + 4, random.Next(360));
        }
    }

    /// <summary>Grass, stones and shrubs wherever nobody walks.</summary>
    void Wild()
    {
        for (var i = 0; i < 1500; i++)
        {
            // Both coordinates stay 1.5 away from the walls.
            var x = HomeLayout.West + 1.5f + random.NextSingle() * (HomeLayout.East - HomeLayout.West - 3);
            var z = HomeLayout.South + 1.5f + random.NextSingle() * (HomeLayout.North - HomeLayout.South - 3);
            // Where the noise is low the ground stays bare, so growth comes in patches instead of
            // evenly.
            if (IsTaken(x, z, 0.3f) || Noise.Waves(new(x, z), 9) < -0.25f)
                continue;
            // The first match wins: 126 divides by 9 and by 14 and gives pebbles, 70 by 14 and by
            // 5 and gives a shrub. 10 gives flowers on green land and a tuft elsewhere.
            Put(
                i % 9 == 0 ? green.Pebbles(i)
                    : i % 14 == 0 ? green.Shrub(i).Scale(0.7f)
                    : i % 5 == 0 && land.IsGreen ? green.Flowers(i)
                    : green.Tuft(i),
                x, z, random.Next(-30, 30));
        }
    }

    /// <summary>By a street or a building, with some room around.</summary>
    static bool IsTaken(float x, float z, float room) =>
        HomeLayout.FromWalks(new(x, z)) < 1.1f + room
        || MathF.Abs(x - HomeLayout.Street) < 3.5f + room
        || HomeLayout.CrossStreets.Any(street => MathF.Abs(z - street) < 3.5f + room)
        || (x > HomeLayout.Square.From.X && x < HomeLayout.Square.To.X && z > HomeLayout.Square.From.Y && z < HomeLayout.Square.To.Y)
        || Grounds.Cover(x, z, room)
        || HomeLayout.Plots.Any(plot => MathF.Abs(x - plot.Place.X) < 6.2f + room && z - plot.Place.Z < 6.2f + room
        && plot.Place.Z - z < 8.2f + room);

    static Solid Plinth() => Box(4.2f, 0.6f, 6.4f, Concrete.Dark(0.04f), 0.08f)
        + Box(3.6f, 0.35f, 5.8f, Concrete.Light(0.1f), 0.06f).At(0, 0.6f, 0)
        + Box(1.6f, 0.3f, 0.06f, Signal, 0).At(0, 0.2f, -3.22f);

    /// <summary>
    /// Each piece starts where the one below ends: 0.3, 0.6, then 0.6 + 4.2 = 4.8 for the tip.
    /// </summary>
    static Solid Obelisk() =>
        Cylinder(1.7f, 0.3f, Concrete, 8, chamfer: 0.05f)
        + Cylinder(1.2f, 0.3f, Concrete.Light(0.12f), 8, chamfer: 0.05f).At(0, 0.3f, 0)
        + Box(0.9f, 4.2f, 0.9f, Concrete.Light(0.35f), 0.06f, 0.62f).At(0, 0.6f, 0)
        + Cone(0.4f, 0.6f, Signal, 4).Turn(y: 45).At(0, 4.8f, 0)
        + Box(0.5f, 0.5f, 0.08f, Side, 0).At(0, 2.1f, -0.38f);

    /// <summary>A long flag that hangs from an arm.</summary>
    static Solid Banner() =>
        Cylinder(0.22f, 0.2f, DarkConcrete, 6) + Cylinder(0.05f, 4.4f, Steel.Light(0.2f), 5)
        + Beam(new(0, 4.25f, 0), new(0.9f, 4.25f, 0), 0.05f, Steel)
        + (Box(0.75f, 2.3f, 0.04f, Side, 0).At(0.48f, 1.9f, 0) + Box(0.75f, 0.16f, 0.05f, Signal, 0).At(0.48f, 1.85f, 0))
            .Swaying(heldAt: 4.2f, looseness: 3);

    static Solid Signpost()
    {
        // A board with a pointed end: its tip is at 1.6, halfway up its 0.44. The same board is
        // used three times, 0.55 apart, which leaves 0.11 between them.
        var board = Profile(
            0.06f, Signal.Light(0.1f), 0,
            new(0, 0), new(1.3f, 0), new(1.6f, 0.22f), new(1.3f, 0.44f), new(0, 0.44f));
        return Cylinder(0.09f, 3.2f, Wood.Dark(0.25f), 6) + Cone(0.16f, 0.2f, Side, 6).At(0, 3.2f, 0)
            + board.Turn(y: 90).At(0, 2.6f, 0) + board.Turn(y: 200).At(0, 2.05f, 0) + board.Turn(y: 0).At(0, 1.5f, 0);
    }

    static Solid Bench() =>
        Box(1.8f, 0.08f, 0.5f, Wood, 0.02f).At(0, 0.42f, 0)
        + Box(1.8f, 0.4f, 0.08f, Wood, 0.02f).At(0, 0.52f, 0.25f)
        + Box(0.1f, 0.42f, 0.45f, DarkSteel, 0).Row(2, x: 1.4f);

    /// <summary>
    /// The glass is deeper than the walls, 1.86 against 1.8, but narrower, so it shows as windows
    /// on the two z sides only.
    /// </summary>
    static Solid Booth() => Box(1.8f, 2.3f, 1.8f, House.Wall, 0.05f) + Box(1.5f, 0.8f, 1.86f, Glass, 0).At(0, 1.1f, 0)
        + Box(2.2f, 0.16f, 2.2f, Roof, 0.04f).At(0, 2.3f, 0);

    /// <summary>Open: its bar stands up.</summary>
    static Solid Barrier()
    {
        // Six pieces of 0.8, red and light in turn by index, make a bar of 4.8 from its foot up.
        // It leans by 12 before it is lifted to 0.9, so it pivots at its foot.
        var bar = Solid.Nothing;
        for (var i = 0; i < 6; i++)
            bar += Box(0.12f, 0.8f, 0.12f, i % 2 == 0 ? Enemy : Concrete.Light(0.6f), 0).At(0, i * 0.8f, 0);
        return Box(0.4f, 1, 0.4f, Signal, 0.04f) + bar.Turn(z: 12).At(0, 0.9f, 0);
    }

    static Solid Generator() =>
        Box(2.4f, 1.2f, 1.2f, Olive, 0.06f).At(0, 0.2f, 0)
        + Box(0.9f, 0.7f, 1.24f, DarkSteel, 0).At(-0.5f, 0.4f, 0)
        + Box(0.3f, 0.2f, 1.3f, DarkSteel, 0).Row(2, x: 1.6f)
        + Cylinder(0.08f, 0.6f, Steel.Dark(0.3f), 6).At(0.9f, 1.4f, 0.2f);

    /// <summary>
    /// Built standing, 1 high, then laid on its side. The shift by 0.9, its radius, brings the rim
    /// to the ground, and -0.5 centres its length.
    /// </summary>
    static Solid Drum() => (Cylinder(0.9f, 0.1f, Wood, 12) + Cylinder(0.5f, 0.8f, DarkSteel, 10).At(0, 0.1f, 0)
        + Cylinder(0.9f, 0.1f, Wood, 12).At(0, 0.9f, 0))
        .Turn(x: 90).At(0, 0.9f, -0.5f);

    static Solid Pallets() => Box(1.3f, 0.14f, 1.1f, Wood.Dark(0.1f), 0.02f).Row(4, y: 0.2f).At(0, 0.3f, 0)
        + Box(1.1f, 0.7f, 0.9f, Concrete.Light(0.15f), 0.08f).At(0, 0.76f, 0);

    static Solid Tyres()
    {
        // Stacks of three and of two. Tyres are 0.24 thick and 0.25 apart, each shifted a little
        // sideways so that the stack looks piled by hand.
        var tyre = Cylinder(0.5f, 0.24f, DarkSteel, 9, chamfer: 0.05f)
            + Cylinder(0.26f, 0.02f, DarkSteel.Dark(0.5f), 7).At(0, 0.24f, 0);
        return tyre + tyre.At(0.04f, 0.25f, 0.03f) + tyre.At(-0.03f, 0.5f, 0)
            + tyre.At(1.1f, 0, 0.2f) + tyre.At(1.08f, 0.25f, 0.2f);
    }

    /// <summary>
    /// Each stone is moved out by 0.7 before it is turned, which carries it around the ring. Seven
    /// steps of 51 make 357, so the ring closes but for 3 degrees.
    /// </summary>
    static Solid Fireplace() => Enumerable.Range(0, 7).Aggregate(Solid.Nothing, (ring, i) => ring
            + Cylinder(0.2f, 0.22f, DarkConcrete, 5, top: 0.12f).At(0.7f, 0, 0).Turn(y: i * 51))
        + Cone(0.45f, 0.25f, DarkSteel, 6) + Box(0.3f, 0.35f, 1.5f, Wood.Dark(0.2f), 0.06f).At(1.7f, 0, 0).Around(3);
}
