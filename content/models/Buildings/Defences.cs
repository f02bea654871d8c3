/*
 * Builds the models of walls, corner towers, gates, gun turrets, a bunker and a mine, each
 * returned as a finished Sketch. Level decides the material and, for walls and turret bases, the
 * height. The three guns share Turret, which builds the base, nests "Gun" in "Turret" and then
 * calls the function it was given to fill both parts. Movements and recoil find their parts by
 * path, so the names of parts are a contract: renaming one means changing the paths too.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>Walls, gates and what shoots from behind them. Turrets turn in the part "Turret" and rise in "Gun".</summary>
static class Defences
{
    /// <summary>Four metres along x: sandbags and wood, then concrete, then steel plates.</summary>
    public static Sketch Wall(int level) => new(new Part("body").Add(level switch
    {
        < 6 => Beam(new(0, 0, 0), new(0, 1.9f, 0), 0.34f, Wood.Dark(0.15f)).Row(11, x: 0.37f)
            + Box(4, 0.16f, 0.1f, Wood, 0.02f).Row(2, y: 0.9f).At(0, 0.9f, -0.24f) + Site.Sandbags(6).At(0, 0, -0.6f),
        < 16 => Segment(Concrete, 0),
        < 25 => Segment(Concrete.Light(0.08f), 0.3f) + Box(0.5f, 2.5f, 1.0f, DarkConcrete, 0.06f, 0.8f).Row(2, x: 3.5f),
        _ => Segment(Roof.Light(0.12f), 0.5f)
            + Box(1.15f, 1.5f, 0.08f, Steel.Dark(0.2f), 0.02f).Row(3, x: 1.28f).Turn(x: 5).At(0, 0.35f, -0.42f)
            + Beam(new(-2, 2.75f, 0), new(2, 2.75f, 0), 0.06f, DarkSteel),
    }));

    /// <summary>A square tower where walls meet.</summary>
    public static Sketch Corner(int level)
    {
        // Changes at 6 and 25 like the wall, so that a corner matches the walls of its own level;
        // the wall's further step at 16 keeps to concrete and needs none here.
        var colour = level switch { < 6 => Wood, < 25 => Concrete, _ => Roof.Light(0.12f) };
        return new Sketch(new Part("body").Add(
            Box(2.2f, 2.9f, 2.2f, colour, 0.1f, 0.88f),
            Box(2.3f, 0.3f, 2.3f, colour.Dark(0.15f), 0.06f).At(0, 2.8f, 0),
            Box(0.5f, 0.4f, 0.4f, colour, 0.05f).Row(3, x: 0.85f).At(0, 3.1f, 0.95f).Around(4),
            Box(0.9f, 0.9f, 0.08f, Side, 0.02f).Turn(x: 4).At(0, 1.4f, 1.06f).Around(4)));
    }

    /// <summary>Two towers and a door that slides into the ground; eight metres along x.</summary>
    public static Sketch Gate(int level)
    {
        var colour = level switch { < 6 => Wood.Dark(0.05f), < 25 => Concrete, _ => Roof.Light(0.12f) };
        // One tower is built round the origin, moved to 3.15 and mirrored by Both. At 1.7 wide it
        // reaches from 2.3 to 4.0, which gives the gate its eight metres and leaves an opening of
        // 4.6, just the width of the door.
        var body = new Part("body").Add(
            (Box(1.7f, 3.6f, 2.0f, colour, 0.1f, 0.9f) + Box(1.9f, 0.35f, 2.2f, colour.Dark(0.18f), 0.06f).At(0, 3.5f, 0)
            + Box(0.8f, 1.4f, 0.08f, Side, 0.02f).Turn(x: 3).At(0, 1.2f, -0.98f)
            + Box(0.5f, 0.25f, 0.3f, Signal.Light(0.4f), 0.03f).At(0, 3.85f, -0.7f)).At(3.15f, 0, 0).Both(),
            Box(4.8f, 0.5f, 1.2f, colour.Dark(0.1f), 0.06f).At(0, 3.1f, 0),
            Box(0.45f, 0.28f, 0.06f, Signal, 0).Row(6, x: 0.8f).At(0, 3.2f, -0.62f));
        // A part of its own, so that the movements can lower it while the towers stay.
        body.Add(new Part("door")).Add(
            Box(4.6f, 2.9f, 0.4f, Steel.Dark(0.3f), 0.03f),
            Box(0.14f, 2.8f, 0.5f, DarkSteel, 0).Row(5, x: 0.95f),
            Box(4.6f, 0.3f, 0.46f, Signal.Dark(0.1f), 0).At(0, 0.5f, 0));
        // The door is 2.9 high and sinks by 2.8, so a rim of 0.1 still shows when it is open.
        // Closing starts from the height where opening ends; change both together or the door will
        // jump.
        return new Sketch(
            body,
            new Movement("open", 1.2f, loops: false).Move("body/door", (0, 0, 0, 0), (1.2f, 0, -2.8f, 0)),
            new Movement("close", 1.2f, loops: false).Move("body/door", (0, 0, -2.8f, 0), (1.2f, 0, 0, 0)));
    }

    /// <summary>
    /// Like the other guns, points along +z. What goes into the turret is measured from the top of
    /// the base, and what goes into the barrel from the gun's pivot.
    /// </summary>
    public static Sketch MachineGun(int level) => Turret(level, 0.9f, (turret, barrel) =>
    {
        turret.Add(
            Cylinder(0.75f, 0.5f, Roof, 10, top: 0.6f, chamfer: 0.06f),
            Box(1.1f, 0.7f, 0.1f, Olive, 0.03f).Turn(x: -12).At(0, 0.35f, 0.45f));
        barrel.Add(
            Cylinder(0.05f, 1.5f, DarkSteel, 6).Turn(x: 90).Row(2, x: 0.3f),
            Box(0.5f, 0.26f, 0.8f, DarkSteel, 0.03f).At(0, -0.13f, -0.4f));
    });

    public static Sketch Cannon(int level) => Turret(level, 1.2f, (turret, barrel) =>
    {
        turret.Add(
            Cylinder(1.15f, 0.85f, Roof.Light(0.05f), 12, top: 0.9f, chamfer: 0.1f),
            Cylinder(0.3f, 0.14f, DarkSteel, 10).At(-0.3f, 0.85f, -0.3f),
            Box(0.9f, 0.05f, 0.5f, Side, 0.01f).At(0.2f, 0.84f, -0.1f));
        // The barrel is set back by 0.2, so it passes through the pivot and ends at 2.4; the
        // muzzle starts at 2.2 and overlaps it.
        barrel.Add(
            Cylinder(0.17f, 2.6f, Steel.Dark(0.4f), 10, top: 0.13f).Turn(x: 90).At(0, 0, -0.2f),
            Cylinder(0.2f, 0.4f, DarkSteel, 10).Turn(x: 90).At(0, 0, 2.2f),
            Box(0.7f, 0.5f, 0.4f, Roof.Dark(0.15f), 0.06f).At(0, -0.25f, 0));
    });

    public static Sketch Rockets(int level) => Turret(level, 1.1f, (turret, barrel) =>
    {
        turret.Add(
            Cylinder(0.85f, 0.4f, Roof, 12, chamfer: 0.06f),
            Box(0.25f, 0.9f, 0.6f, Roof.Light(0.08f), 0.04f).Row(2, x: 1.5f).At(0, 0.3f, 0));
        // A tube and its rocket are laid flat as a pair, then repeated three across and two high,
        // which makes six.
        var box = Box(1.15f, 0.85f, 1.8f, Olive, 0.05f).At(0, -0.3f, -0.7f)
            + Box(1.2f, 0.3f, 0.5f, Side, 0.02f).At(0, 0, -0.3f)
            + (Cylinder(0.15f, 0.05f, DarkSteel, 8) + Cone(0.11f, 0.2f, Rust, 6)).Turn(x: 90)
                .Row(3, x: 0.36f).Row(2, y: 0.38f).At(0, 0.12f, 1.1f);
        // The whole box is tilted after it has been put together, so the rockets rise with it. The
        // negative angle lifts the +z end.
        barrel.Add(box.Turn(x: -24).At(0, 0.35f, -0.3f));
    });

    /// <summary>A buried shelter with a slit to shoot from.</summary>
    public static Sketch Bunker(int level) => new(new Part("body").Add(
        Box(5.2f, 0.9f, 4.6f, Sand.Dark(0.12f), 0.35f, 0.85f),
        Box(4.0f, 1.7f, 3.4f, Concrete, 0.16f, 0.86f),
        Box(2.4f, 0.3f, 0.3f, DarkSteel.Dark(0.4f), 0).Turn(x: 8).At(0, 1.0f, -1.62f),
        Box(3.8f, 0.35f, 3.3f, DarkConcrete, 0.12f, 0.92f).At(0, 1.65f, 0),
        Box(1.6f, 0.05f, 1.0f, Side, 0.01f).At(0, 2.0f, 0.3f),
        Site.Sandbags(Math.Min(4 + level / 8, 7)).At(0, 0, -2.75f),
        Cylinder(0.08f, 0.5f, Steel, 6).Row(2, x: 0.6f).At(1.2f, 1.95f, -0.6f)));

    public static Sketch Mine() => new(new Part("body").Add(
        Cylinder(0.5f, 0.16f, Olive.Dark(0.2f), 12, top: 0.42f, chamfer: 0.04f),
        Cylinder(0.16f, 0.08f, Enemy, 8).At(0, 0.15f, 0),
        Box(0.1f, 0.06f, 0.1f, DarkSteel, 0).At(0.33f, 0.13f, 0).Around(4)));

    /// <summary>
    /// The outline is the wall's cross-section, 1.1 thick at the foot and 0.68 at the top, drawn
    /// out along x. A length of 3.92 in a four-metre piece leaves a narrow joint between
    /// neighbours. Only the top and the plate move up with higher; the foot stays as it is.
    /// </summary>
    static Solid Segment(Colour colour, float higher) =>
        Profile(3.92f, colour, 0.07f, new(-0.55f, 0), new(0.55f, 0), new(0.34f, 1.9f + higher), new(-0.34f, 1.9f + higher))
        + Box(3.9f, 0.18f, 1.3f, colour.Dark(0.15f), 0.04f)
        + Box(1.2f, 0.3f, 0.06f, Side, 0.01f).Turn(x: 6).At(0, 1.3f + higher, -0.44f);

    /// <summary>
    /// size scales the footprint of the base but neither its height nor the gun: 0.9 gives a base
    /// 2.97 wide, 1.2 one of 3.96.
    /// </summary>
    static Sketch Turret(int level, float size, Action<Part, Part> build)
    {
        var body = new Part("body");
        // Whole steps of five levels: 1.4 below level 5, 1.62 from 5 to 9, 2.72 at level 30.
        var height = 1.4f + level / 5 * 0.22f;
        var colour = level >= 20 ? Roof.Light(0.2f) : Concrete;
        // The plates on the four sides are tilted less and set further in as the base grows: about
        // 11 degrees at height 1.4, 6 at 2.72.
        body.Add(
            Box(3.3f * size, height, 3.3f * size, colour, 0.12f, 0.74f),
            Box(2.6f * size, 0.2f, 2.6f * size, colour.Dark(0.16f), 0.06f).At(0, height - 0.05f, 0),
            Box(1.2f, height * 0.5f, 0.08f, Side, 0.02f).Turn(x: 16 / height).At(
                0, height * 0.25f, 1.55f * size - 0.1f * height).Around(4));
        // Corner posts rise 0.3 above the base and move outwards with size, so they stay at its
        // corners.
        if (level >= 10)
            body.Add(Box(0.5f, height + 0.3f, 0.5f, colour.Dark(0.08f), 0.08f, 0.8f).At(1.45f * size, 0, 1.45f * size).Around(4));
        // The slab on the base starts at height - 0.05 and is 0.2 thick, so the turret rests
        // exactly on its upper face.
        var turret = body.Add(new Part("Turret", new Vector3(0, height + 0.15f, 0)));
        // Placed relative to the turret, so the gun goes round with it and can still rise about
        // its own pivot.
        var barrel = turret.Add(new Part("Gun", new Vector3(0, 0.45f, 0.6f)));
        build(turret, barrel);
        // The recoil is given the gun's resting place from the part itself, so moving the pivot
        // above needs no second change here.
        return Moves.Fixed(body, new Recoil("body/Turret/Gun", barrel.Place, 0.25f, 0.4f));
    }
}
