/*
 * Builds the models of four camp buildings out of simple solids, each for a given level. Every
 * building method turns the level into counts, materials and extras by fixed thresholds, collects
 * the solids in one "body" part and returns it as a sketch. Those with a flag also pass an "Idle"
 * movement to Site.AddFlag and on into the sketch; the hospital has neither. Places are measured
 * from the middle of a 12 by 12 pad with heights from Site.Floor, and the fronts face negative z.
 * Landing and Hut make solids that the buildings place.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>Where troops live, are healed and are led from.</summary>
static class Camp
{
    /// <summary>Huts around a training ground.</summary>
    public static Sketch Barracks(int level)
    {
        var (body, idle) = (new Part("body"), new Movement("Idle", 4));
        // Level 4 still has one hut, 5 has two, 12 three and 21 four. Levels aren't checked, so
        // anything lower looks like level 1.
        var huts = level switch { < 5 => 1, < 12 => 2, < 21 => 3, _ => 4 };
        body.Add(Site.Pad(12, 12), Site.Plates(5.4f, 4.6f, 1.4f, Sand.Light(0.05f), 0).At(-2.6f, Site.Floor + 0.02f, -3.1f));
        for (var i = 0; i < huts; i++)
        {
            // The first three stand in a row from right to left, at x 3.9, 0 and -3.9; at 3 wide,
            // their walls are 0.9 apart. They change from wood to solid walls together at level
            // 16. The fourth has no room in that row, so it stands turned at the right front, and
            // as it comes at level 21 it is solid from the start.
            body.Add(i < 3
                ? Hut(level >= 16).At(3.9f - i * 3.9f, Site.Floor, 2.6f)
                : Hut(true).Turn(y: 90).At(3.4f, Site.Floor, -3.4f));
        }
        // The way every recruit comes to know: beams, a wall, tyres, targets.
        body.Add(
            Box(2.0f, 0.9f, 0.18f, Wood, 0.03f).At(-3.8f, Site.Floor, -2.2f),
            Beam(new(-1.6f, 0.6f, -1.8f), new(-1.6f, 0.6f, -4.4f), 0.14f, Wood.Dark(0.2f)),
            Box(0.12f, 0.5f, 0.12f, Wood.Dark(0.2f), 0).Row(2, z: 2.2f).At(-1.6f, Site.Floor, -3.1f),
            (Cylinder(0.3f, 0.12f, DarkSteel, 10)
            + Cylinder(0.15f, 0.13f, Sand.Dark(0.3f), 8)).Row(4, x: 0.66f).At(-3.6f, Site.Floor, -4.2f),
            (Cylinder(0.34f, 0.06f, Concrete.Light(0.5f), 12)
            + Cylinder(0.2f, 0.08f, Enemy, 12)).Turn(x: -90).Row(2, x: 1).At(-3.8f, Site.Floor + 1.25f, -0.9f),
            Box(0.08f, 1.0f, 0.06f, Wood.Dark(0.2f), 0).Row(2, x: 1).At(-3.8f, Site.Floor, -0.85f));
        Site.AddFlag(body, new Vector3(0.6f, Site.Floor, -4.9f), idle);
        if (level >= 9)
            body.Add(Site.LampPost().At(-5.4f, Site.Floor, -5.2f));
        return new Sketch(body, idle);
    }

    /// <summary>Where troops sleep and eat: a long house that gains storeys, a second wing, washing and a field kitchen.</summary>
    public static Sketch Quarters(int level)
    {
        var (body, idle) = (new Part("body"), new Movement("Idle", 4));
        var floors = level switch { < 7 => 1, < 18 => 2, _ => 3 };
        // Walls change at level 4 and the roof at 12, apart from the storeys that come at 7 and
        // 18, so the house changes in small steps.
        var wall = level < 4 ? Wood.Light(0.1f) : House.Wall;
        // A storey is 1.9 high, and the roof sits at floors * 1.9, 5.7 for three; change both
        // together. The roof is turned so that its 9.7 runs along the house. The front wall lies
        // at 3.2 - 1.9 = 1.3, and doors and stripe at 1.24 stand just before it.
        body.Add(
            Site.Pad(12, 12),
            House.Storeys(9.6f, 3.8f, floors, wall, 1.9f, 6, 2, 1, 4).At(0, Site.Floor, 3.2f),
            House.GableRoof(4.1f, 9.7f, 1.2f, level < 12 ? Olive : Roof).Turn(y: 90).At(0, Site.Floor + floors * 1.9f, 3.2f),
            House.Door(0.85f, 1.35f, Roof).Row(2, x: 4.5f).At(0, Site.Floor, 1.24f),
            Box(9.2f, 0.18f, 0.08f, Side, 0.01f).At(0, Site.Floor + 1.62f, 1.24f));
        // The wing is one storey lower than the house. That needs at least two floors, which the
        // house has from level 7, so this threshold must not go below 7, or the wing would be
        // asked for with no storeys.
        if (level >= 10)
            body.Add(
                House.Storeys(3.4f, 4.4f, floors - 1, House.Wall, 1.9f, 2, 2, 0).At(-3.9f, Site.Floor, -2.2f),
                House.FlatRoof(3.7f, 4.7f).At(-3.9f, Site.Floor + (floors - 1) * 1.9f, -2.2f));
        else
            body.Add(Hut(false).Scale(0.8f).At(-3.9f, Site.Floor, -2.4f));
        // Shirts and blankets on two lines, and a table where the cook serves.
        var washing = Box(0.09f, 1.5f, 0.09f, Wood.Dark(0.2f), 0).Row(2, x: 4.2f)
            + Box(4.2f, 0.03f, 0.03f, DarkSteel, 0).At(0, 1.42f, 0)
            + Box(0.6f, 0.62f, 0.04f, Side, 0).Row(2, x: 2.2f).At(-0.5f, 0.78f, 0)
            + Box(0.8f, 0.8f, 0.04f, Concrete.Light(0.6f), 0).Row(2, x: 2.2f).At(0.5f, 0.6f, 0);
        // The table top lies on trestles 0.72 high and is 0.1 thick, so the pot stands at 0.82.
        body.Add(
            washing.At(2.4f, Site.Floor, -0.9f),
            Box(2.6f, 0.1f, 0.8f, Wood, 0.02f).At(2.4f, Site.Floor + 0.72f, -3.2f),
            Box(0.1f, 0.72f, 0.6f, Wood.Dark(0.2f), 0).Row(2, x: 2.2f).At(2.4f, Site.Floor, -3.2f),
            Box(2.6f, 0.36f, 0.35f, Wood.Dark(0.1f), 0.02f).Row(2, z: 1.7f).At(2.4f, Site.Floor, -3.2f),
            Cylinder(0.26f, 0.4f, DarkSteel, 10).At(1.7f, Site.Floor + 0.82f, -3.2f));
        Site.AddFlag(body, new Vector3(-0.6f, Site.Floor, -4.9f), idle);
        if (level >= 6)
            body.Add(Site.LampPost().At(5.3f, Site.Floor, -5.2f));
        return new Sketch(body, idle);
    }

    /// <summary>White walls and a green cross; tents at first, later storeys and a place for helicopters.</summary>
    public static Sketch Hospital(int level)
    {
        var body = new Part("body");
        var white = Concrete.Light(0.55f);
        var floors = level switch { < 6 => 1, < 17 => 2, _ => 3 };
        // Solids stand on their base, so the 0.34 high bar is raised by (1.1 - 0.34) / 2 = 0.38 to
        // cross the upright in its middle.
        var cross = Box(1.1f, 0.34f, 0.1f, Ally, 0).At(0, 0.38f, 0) + Box(0.34f, 1.1f, 0.1f, Ally, 0);
        // With each storey, the cross on the wall and the stripe go up by 2.0 and back by 0.07: at
        // three floors the cross is 4.5 above the floor at z 0.16. The other cross is laid flat on
        // the roof.
        body.Add(
            Site.Pad(12, 12), House.Storeys(6.6f, 4.6f, floors, white, 2.0f, 4, 2, 1, 2).At(1.8f, Site.Floor, 2.4f),
            House.FlatRoof(7.0f, 5.0f).At(1.8f, Site.Floor + floors * 2.0f, 2.4f),
            House.Door(1.6f, 1.4f, Glass.Dark(0.2f)).At(1.8f, Site.Floor, 0.05f),
            Box(2.6f, 0.14f, 1.3f, Ally.Dark(0.1f), 0.03f).At(1.8f, Site.Floor + 1.62f, -0.5f),
            Box(0.1f, 1.62f, 0.1f, Steel, 0).Row(2, x: 2.3f).At(1.8f, Site.Floor, -1.0f),
            cross.Turn(x: 90).Scale(1.5f).At(2.6f, Site.Floor + floors * 2.0f + 0.3f, 1.6f),
            cross.At(-0.7f, Site.Floor + floors * 2.0f - 1.5f, 0.02f + (floors - 1) * 0.07f),
            Box(6.6f, 0.2f, 0.08f, Side, 0.01f).At(1.8f, Site.Floor + floors * 2.0f - 0.26f, 0.04f + (floors - 1) * 0.07f));
        // The entrance at -1.62 lies just outside the tent's end at -1.6, or it would vanish in
        // it. This tent stays at every level, and the second joins it at level 4.
        var tent = House.RoundRoof(2.2f, 3.2f, 1.5f, white) + Box(0.7f, 1.2f, 0.05f, Roof, 0).At(0, 0, -1.62f);
        body.Add(tent.At(-4.2f, Site.Floor, 3.6f));
        if (level >= 4)
            body.Add(tent.At(-4.2f, Site.Floor, 0.0f));
        // The circle reaches back to z -1.8 and the second tent forward to about -1.6, so a larger
        // radius would soon run into it.
        if (level >= 10)
            body.Add(Landing(1.9f).At(-3.4f, Site.Floor, -3.7f), Site.LampPost().At(5.3f, Site.Floor, -5.2f));
        return new Sketch(body);
    }

    /// <summary>Low, six-sided and full of antennas.</summary>
    public static Sketch OperationsCenter(int level)
    {
        var (body, idle) = (new Part("body"), new Movement("Idle", 4));
        var rings = level switch { < 8 => 1, < 19 => 2, _ => 3 };
        body.Add(Site.Pad(12, 12));
        // The height at which the next ring begins; after the loop it is the top, where mast and
        // dish stand.
        var y = Site.Floor;
        for (var i = 0; i < rings; i++)
        {
            // 4.3, 3.15 and 2.0 for the three rings. A fourth would still fit, with 0.85.
            var radius = 4.3f - i * 1.15f;
            // The wall narrows to 0.92 of its radius at the top. At 0.75 up it is still about
            // 0.9625, so the glass at 0.965 shows just outside it. Only the topmost ring gets its
            // rim in the Side colour.
            body.Add(
                Cylinder(radius, 1.6f, Concrete.Light(0.12f - i * 0.04f), 6, top: radius * 0.92f, chamfer: 0.08f).At(0, y, 0),
                Cylinder(radius * 0.965f, 0.5f, Glass.Dark(0.1f), 6, top: radius * 0.95f).At(0, y + 0.75f, 0),
                Cylinder(radius * 0.98f, 0.2f, i == rings - 1 ? Side : Roof, 6).At(0, y + 1.5f, 0),
                Cylinder(radius * 0.9f, 0.04f, Roof.Light(0.05f), 6).At(0, y + 1.7f, 0));
            // Less than the 1.74 at which the ring's cover ends, so the next ring sinks in by 0.06
            // and leaves no gap.
            y += 1.68f;
        }
        // The division is between whole numbers, so the mast grows in steps of six levels: 3.7 at
        // level 11, 4.2 at level 12.
        body.Add(
            Box(2.2f, 1.5f, 1.4f, Roof, 0.08f).At(0, Site.Floor, -4.1f), House.Door(1.3f, 1.2f, Signal).At(0, Site.Floor, -4.8f),
            Site.Mast(3.2f + level / 6 * 0.5f, 0.35f).At(1.2f, y, 0.6f),
            Site.Dish(0.7f).Turn(x: -35, y: 205).At(-1.1f, y + 0.7f, 0.4f),
            Cylinder(0.1f, 0.7f, DarkSteel, 6).At(-1.1f, y, 0.4f));
        if (level >= 12)
            body.Add(
                Site.Dish(0.95f).Turn(x: -40, y: 160).At(4.6f, Site.Floor + 1.4f, 3.6f),
                Cylinder(0.16f, 1.4f, Steel.Dark(0.3f), 8).At(4.6f, Site.Floor, 3.6f));
        if (level >= 5)
            body.Add(Site.Sandbags(5).At(-3.6f, Site.Floor, -5.2f), Site.Sandbags(5).At(3.6f, Site.Floor, -5.2f));
        Site.AddFlag(body, new Vector3(-4.9f, Site.Floor, 4.6f), idle);
        return new Sketch(body, idle);
    }

    /// <summary>A marked circle for what lands upright.</summary>
    public static Solid Landing(float radius)
    {
        var white = Concrete.Light(0.6f);
        // Each smaller disc is 0.02 higher than the one around it, so its top shows; at equal
        // heights the faces would coincide. This leaves a dark rim, a white ring and a dark
        // middle, with the letter H on top at 0.12. Its parts scale with the radius, and the
        // crossbar is long enough to run into both uprights.
        return Cylinder(radius, 0.08f, Palette.Road, 18) + Cylinder(radius * 0.86f, 0.1f, white, 18)
            + Cylinder(radius * 0.76f, 0.12f, Palette.Road.Light(0.04f), 18)
            + Box(radius * 0.16f, 0.02f, radius * 0.9f, white, 0).Row(2, x: radius * 0.55f).At(0, 0.12f, 0)
            + Box(radius * 0.45f, 0.02f, radius * 0.16f, white, 0).At(0, 0.12f, 0);
    }

    /// <summary>
    /// The flag changes materials and not measures, so huts can switch without being moved. The
    /// roof begins at the storey's 1.7, and door and stripe lie just before the front wall at -2.6.
    /// </summary>
    static Solid Hut(bool isSolid) =>
        House.Storeys(3.0f, 5.2f, 1, isSolid ? House.Wall : Wood, 1.7f, 2, 3, 0)
        + House.GableRoof(3.2f, 5.3f, 0.95f, isSolid ? Roof : Olive).At(0, 1.7f, 0)
        + House.Door(0.75f, 1.3f, Roof).At(-0.6f, 0, -2.62f) + Box(2.7f, 0.18f, 0.06f, Side, 0.01f).At(0, 1.5f, -2.64f);
}
