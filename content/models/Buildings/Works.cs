/*
 * Builds the places of work, from factory to power plant, one public method for each building. The
 * level decides how many halls, bays, floors or towers stand, and thresholds add further pieces;
 * everything goes into a part named "body", which a Sketch returns. The front faces -z, where
 * gates and signs are. RepairBay alone has movements: a pair that brings a lift in and takes it
 * out again, each starting where the other ends. The smoke parts of PowerPlant add no shape; they
 * only mark a place.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>Where things are made, mended, kept and found out.</summary>
static class Works
{
    /// <summary>A hangar with a rolling door, out of which vehicles come.</summary>
    public static Sketch WarFactory(int level)
    {
        var body = new Part("body");
        var halls = level switch { < 9 => 1, < 20 => 2, _ => 3 };
        // One hall is 6.2 wide. Several share 10.8, so two are 5.4 and three are 3.6 wide.
        var width = halls == 1 ? 6.2f : 10.8f / halls;
        body.Add(Site.Pad(12, 12));
        for (var i = 0; i < halls; i++)
        {
            // Several halls are centred on the site with 0.1 between them: two stand at -2.75 and
            // 2.75. The 2f matters, as whole-number division would shift an even count. A single
            // hall stands off centre and leaves room for the side house.
            var x = halls == 1 ? 1.4f : (i - (halls - 1) / 2f) * (width + 0.1f);
            body.Add(
                (Box(width, 1.9f, 7.0f, Concrete.Light(0.08f), 0.06f) + House.RoundRoof(
                    width + 0.2f,
                    7.2f,
                    1.5f,
                    i % 2 == 0 ? Roof : Roof.Light(0.08f)).At(0, 1.9f, 0)
                + House.Gate(width * 0.62f, 2.2f, Signal.Dark(0.1f)).At(0, 0, -3.52f)
                + Box(width * 0.7f, 0.3f, 0.1f, Side, 0.01f).At(0, 2.5f, -3.62f)
                + House.Window(0.8f, 0.6f).Turn(y: -90).Row(4, z: 1.5f).At(width / 2, 0.9f, 0).Both()
                + Cylinder(0.3f, 0.5f, Steel, 8).Row(3, z: 1.9f).At(0, 3.3f, 0)).At(x, Site.Floor, 2.0f));
        }
        body.Add(
            Box(0.3f, 0.03f, 1.0f, Signal, 0).Row(5, x: 1.2f).At(1.2f, Site.Floor, -2.6f),
            Site.Crate(0.9f).At(-4.9f, Site.Floor, -3.4f),
            Site.Crate(0.8f).Turn(y: 25).At(-4.0f, Site.Floor, -4.4f),
            Site.Barrel(Rust).Row(3, x: 0.7f).At(4.5f, Site.Floor, -4.9f));
        // The roof height follows the storeys, 1.8 each, so both tests for level 4 must change
        // together.
        if (halls == 1)
            body.Add(
                House.Storeys(2.6f, 3.4f, level >= 4 ? 2 : 1, House.Wall, 1.8f, 2, 2).At(-4.1f, Site.Floor, 3.2f),
                House.FlatRoof(2.9f, 3.7f).At(-4.1f, Site.Floor + (level >= 4 ? 3.6f : 1.8f), 3.2f));
        if (level >= 6)
        {
            // These points are measured from the site itself, not from the floor, so only the foot
            // of the post names Floor. Cable and load share x and z with the far end of the arm.
            body.Add(
                Beam(new(-5.2f, Site.Floor, -1.4f), new(-5.2f, 4.6f, -1.4f), 0.26f, Signal),
                Box(0.28f, 0.28f, 4.2f, Signal, 0.03f).At(-5.2f, 4.4f, -2.9f),
                Beam(new(-5.2f, 1.9f, -4.4f), new(-5.2f, 4.4f, -4.4f), 0.05f, DarkSteel),
                Box(0.4f, 0.26f, 0.4f, Rust).At(-5.2f, 1.7f, -4.4f));
        }
        return new Sketch(body);
    }

    /// <summary>
    /// Open roofs over lifts and tools. One lift brings in the vehicle that stands on it, raises it, and brings it out again.
    /// </summary>
    public static Sketch RepairBay(int level)
    {
        var body = new Part("body");
        var bays = level switch { < 8 => 1, < 18 => 2, _ => 3 };
        // x must be the middle of a bay, because the loop below compares the two to find the bay
        // of the lift. With two bays that is 0.5 * 3.7 = 1.85, and halving keeps the float exact.
        // If the spacing of 3.7 changes, this has to change with it.
        var outside = new Vector3(bays == 2 ? 1.85f : 0, Site.Floor + 0.03f, -3.5f);
        body.Add(
            Site.Pad(12, 12),
            House.Storeys(10.6f, 2.2f, 1, House.Wall, 2.4f, 6, 1, 2, 4).At(0, Site.Floor, 4.4f),
            House.FlatRoof(10.9f, 2.5f).At(0, Site.Floor + 2.4f, 4.4f));
        for (var i = 0; i < bays; i++)
        {
            var x = (i - (bays - 1) / 2f) * 3.7f;
            // The bay of the moving lift gets no fixed ramps, which would stand in the same bay.
            // With one or three bays it is the middle one, with two the right one.
            body.Add((
                Box(3.4f, 0.18f, 4.6f, Roof.Light(i % 2 * 0.08f), 0.05f).At(0, 3.2f, 0)
                + Box(3.3f, 0.34f, 0.1f, Side, 0.02f).At(0, 3.05f, -2.3f) + Box(1.2f, 0.04f, 1.2f, Side, 0).At(0, 3.37f, 0)
                + Beam(new(1.5f, 0, -2.0f), new(1.5f, 3.2f, -2.0f), 0.18f, Signal).Both()
                + Beam(new(1.5f, 0, 2.0f), new(1.5f, 3.2f, 2.0f), 0.18f, Signal).Both()
                + Box(2.8f, 0.05f, 4.2f, Palette.Road, 0)
                + (x == outside.X ? Solid.Nothing : Box(0.5f, 0.35f, 3.2f, Steel.Dark(0.35f), 0.04f).Row(2, x: 1.3f))
                + Box(0.16f, 0.03f, 4.0f, Signal, 0).Row(2, x: 2.6f).At(0, 0.04f, 0)).At(x, Site.Floor, 0.6f));
        }
        body.Add(
            Box(1.5f, 0.85f, 0.6f, Enemy.Dark(0.15f), 0.04f).At(-4.6f, Site.Floor, -4.6f),
            Box(1.4f, 0.08f, 0.5f, Steel, 0).At(-4.6f, Site.Floor + 0.85f, -4.6f),
            Site.Barrel(Olive).Row(2, x: 0.7f).At(-3.0f, Site.Floor, -4.8f),
            (Cylinder(0.42f, 0.3f, DarkSteel, 12, chamfer: 0.05f)).Row(3, y: 0.3f).At(4.7f, Site.Floor + 0.3f, -4.6f),
            Cylinder(0.42f, 0.3f, DarkSteel, 12, chamfer: 0.05f).At(3.8f, Site.Floor, -4.8f),
            Box(0.12f, 0.06f, 6.6f, Steel.Dark(0.3f), 0).Row(2, x: 1.4f).At(outside.X, Site.Floor, -1.9f));
        // The movements below find this part by its path, so a new name must be changed there as
        // well.
        var lift = body.Add(new Part("Building_Animator_0", outside)).Add(
            Box(2.3f, 0.12f, 3.7f, Steel.Dark(0.3f), 0.03f), Box(0.3f, 0.03f, 3.7f, Signal, 0).Row(2, x: 1.9f).At(0, 0.12f, 0));
        // Vehicles back in: the player looks at their fronts.
        lift.Add(new Part("Tank_Scale_Null", new Vector3(0, 0.13f, 0)) { Size = 0.75f, Turned = 180 });
        var (x0, y0, z0) = (outside.X, outside.Y, outside.Z);
        // The keys hold whole positions, not offsets, so each repeats x0 and y0. Intro rolls in
        // from z = -3.5 to -1.9 until 1.6, then rises by 0.55 and calls at its end, 2.6. Outro
        // starts from that raised place, calls at once, sinks until 1 and then rolls out. A change
        // to one end of either must be made in the other too.
        return new Sketch(
            body,
            new Movement("Intro", 2.6f, loops: false)
                .Move("body/Building_Animator_0", (0, x0, y0, z0), (1.6f, x0, y0, -1.9f), (2.6f, x0, y0 + 0.55f, -1.9f))
                .Call(2.6f, "OnElevatorUp"),
            new Movement("Outro", 2.6f, loops: false)
                .Move("body/Building_Animator_0", (0, x0, y0 + 0.55f, -1.9f), (1, x0, y0, -1.9f), (2.6f, x0, y0, z0))
                .Call(0, "OnElevatorDown"));
    }

    /// <summary>Halls, containers and crates: the fuller, the higher its level.</summary>
    public static Sketch Warehouse(int level)
    {
        var body = new Part("body");
        var hall = House.Storeys(4.6f, 6.4f, 1, Concrete.Light(0.12f), 2.7f, 0, 0)
            + House.GableRoof(4.9f, 6.6f, 1.1f, Roof).At(0, 2.7f, 0)
            + House.Gate(2.6f, 2.1f, Steel.Light(0.05f)).At(0, 0, -3.25f)
            + Box(3.8f, 0.3f, 0.08f, Side, 0.01f).At(0, 2.35f, -3.28f)
            + House.Window(0.9f, 0.5f).Turn(y: -90).Row(3, z: 2).At(2.3f, 1.7f, 0).Both();
        body.Add(Site.Pad(12, 12), hall.At(3.2f, Site.Floor, 2.4f));
        if (level >= 8)
            body.Add(hall.At(-2.0f, Site.Floor, 2.4f));
        var colours = new[] { Rust, Own.Dark(0.25f), Olive, Signal.Dark(0.2f), Roof };
        // One container at first, one more for every three levels, and eight from level 21 on.
        for (var i = 0; i < Math.Min(1 + level / 3, 8); i++)
        {
            // Two along x, two along z, then the next layer, 1.9 higher, the height of a
            // container. i = 5 gives x = 1.7, z = -4.7 in the upper layer, right above i = 1. So a
            // container above always has one below it.
            var place = new Vector3(i % 2 * 4.6f - 2.9f, Site.Floor + i / 4 * 1.9f, -4.7f + i / 2 % 2 * 2.1f);
            body.Add(Site.Container(colours[i % 5]).Turn(y: 90).At(place));
        }
        body.Add(
            Site.Crate(0.9f).At(4.9f, Site.Floor, -4.8f),
            Site.Crate(0.8f).Turn(y: 20).At(4.9f, Site.Floor, -3.6f),
            Site.Crate(0.6f).Turn(y: 40).At(4.9f, Site.Floor + 0.72f, -4.8f));
        return new Sketch(body);
    }

    /// <summary>White walls, glass and a dome; later solar panels and a second wing.</summary>
    public static Sketch ResearchLab(int level)
    {
        var (body, white) = (new Part("body"), Concrete.Light(0.5f));
        var floors = level switch { < 7 => 1, < 18 => 2, _ => 3 };
        // 2.0 is also the storey height given to House.Storeys; roof, sign, dome and dish are
        // placed from this sum.
        var top = Site.Floor + floors * 2.0f;
        body.Add(
            Site.Pad(12, 12),
            House.Storeys(6.4f, 5.2f, floors, white, 2.0f, 4, 3, 1, 2).At(1.8f, Site.Floor, 1.8f),
            House.FlatRoof(6.8f, 5.6f).At(1.8f, top, 1.8f),
            House.Door(1.5f, 1.4f, Own.Dark(0.2f)).At(1.8f, Site.Floor, -0.85f),
            Box(6.4f, 0.22f, 0.08f, Side, 0.01f).At(1.8f, top - 0.3f, -0.82f + (floors - 1) * 0.07f),
            Cylinder(1.55f, 0.35f, white, 16).At(0.4f, top + 0.26f, 2.2f),
            Dome(1.4f, 1.25f, Glass, 16, 5).At(0.4f, top + 0.6f, 2.2f),
            Cylinder(1.8f, 1.7f, white.Dark(0.06f), 16, chamfer: 0.08f).At(-3.8f, Site.Floor, 3.2f),
            Dome(1.7f, 1.1f, Roof.Light(0.15f), 16, 4).At(-3.8f, Site.Floor + 1.7f, 3.2f),
            Pipe(0.14f, Steel, 6, new(-2.2f, 1.2f, 3), new(-1.2f, 1.2f, 3)));
        // Panel and crossbar share one turn and one place, so the bar, 0.01 thicker, stays along
        // the tilted face.
        var panel = Box(1.7f, 0.08f, 1.1f, Own.Dark(0.5f), 0.02f).Turn(x: 25).At(0, 0.55f, 0) + Box(0.1f, 0.6f, 0.1f, Steel, 0)
            + Box(1.72f, 0.09f, 0.04f, Steel, 0).Turn(x: 25).At(0, 0.55f, 0);
        // The first panel comes at level 4 and the sixth at level 24. Three fill a row, so the
        // fourth starts the next one, 1.7 further back.
        for (var i = 0; i < Math.Min(level / 4, 6); i++)
            body.Add(panel.At(-4.6f + i % 3 * 2.1f, Site.Floor, -4.8f + i / 3 * 1.7f));
        if (level >= 13)
            body.Add(Site.StandingTank(0.6f, 1.9f, Concrete.Light(0.7f)).Row(2, x: 1.5f).At(4.3f, Site.Floor, -3.4f));
        if (level >= 10)
            body.Add(
                Site.Dish(0.8f).Turn(x: -40, y: 190).At(3.9f, top + 1.1f, 3.2f),
                Cylinder(0.12f, 1.0f, DarkSteel, 6).At(3.9f, top + 0.26f, 3.2f));
        return new Sketch(body);
    }

    /// <summary>Cooling towers, a turbine hall and masts for the lines.</summary>
    public static Sketch PowerPlant(int level)
    {
        var body = new Part("body");
        var towers = level switch { < 6 => 1, < 16 => 2, _ => 3 };
        body.Add(
            Site.Pad(12, 12),
            House.Storeys(6.0f, 3.4f, 1, House.Wall, 2.5f, 4, 2, 3).At(2.2f, Site.Floor, -2.8f),
            House.FlatRoof(6.3f, 3.7f).At(2.2f, Site.Floor + 2.5f, -2.8f),
            House.Gate(1.1f, 1.6f, Signal).At(4.2f, Site.Floor, -4.55f),
            Box(4.4f, 0.26f, 0.08f, Side, 0.01f).At(1.6f, Site.Floor + 2.1f, -4.54f));
        for (var i = 0; i < towers; i++)
        {
            var place = new Vector3(3.7f - i * 3.7f, Site.Floor, 3.3f);
            body.Add(CoolingTower().At(place));
            // The tower's wall ends 5.3 above the floor, so the smoke starts 0.1 over its mouth.
            body.Add(new Part($"smoke{i + 1}", place + new Vector3(0, 5.4f, 0)));
        }
        var coil = Cylinder(0.26f, 0.7f, Steel.Dark(0.2f), 10) + Cylinder(0.09f, 0.5f, Rust, 6).At(0, 0.7f, 0)
            + Cylinder(0.15f, 0.05f, Rust.Dark(0.2f), 8).Row(3, y: 0.15f).At(0, 0.95f, 0);
        body.Add(
            (Box(1.9f, 0.9f, 1.1f, Olive.Dark(0.1f), 0.05f).At(0, 0, 0.9f) + coil.Row(3, x: 0.65f)).At(-3.9f, Site.Floor, -3.9f),
            Site.Fence(3.0f).At(-3.9f, Site.Floor, -5.2f));
        if (level >= 10)
        {
            // Row centres the two arms on 4.0, at 3.55 and 4.45; the insulators, 3.2 to 3.5, hang
            // just under the lower one.
            body.Add((
                Site.Mast(4.8f, 0.4f)
                + Box(2.6f, 0.1f, 0.1f, Steel, 0).Row(2, y: 0.9f).At(0, 4.0f, 0)
                + Cylinder(0.06f, 0.3f, Rust, 6).Row(2, x: 2.4f).At(0, 3.2f, 0)).At(-4.6f, Site.Floor, -0.6f));
        }
        return new Sketch(body);
    }

    static Solid CoolingTower()
    {
        // Radii from bottom to top, one ring every 1.06: the waist of 1.06 is the fifth, at 4.24,
        // and the wall widens again to the rim at 5.3. Another entry makes the tower taller, and
        // the disc at 5.31 and the smoke would have to move with it.
        float[] radii = [1.7f, 1.5f, 1.28f, 1.12f, 1.06f, 1.12f];
        var shell = Loft(Concrete.Light(0.2f), [.. radii.Select((radius, i) => Level(i * 1.06f, Circle(radius, 18)))]);
        // Scale applies to the rust band only. Unscaled it would lie almost in the wall, which is
        // 1.08 wide at 4.6; 1.02 lifts it clear, and y stays 1 to keep its height.
        return shell + Cylinder(1.0f, 0.03f, DarkSteel, 18).At(0, 5.31f, 0)
            + Cylinder(1.08f, 0.3f, Rust, 18, top: 1.11f).At(0, 4.6f, 0).Scale(1.02f, 1, 1.02f);
    }
}
