/*
 * Builds the large landmarks of the map, one sketch to a method, with no state shared between
 * them. Most are stacks of simple solids in which the height of each piece is written out as a
 * number, so a piece that grows or shrinks means moving what rests on it. The mill and the mine
 * also hold a part that turns, placed at its axle and named in the path of an idle movement. The
 * ship is built level and tilted only at the end.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What people give directions by: each is two tiles wide and known from afar.</summary>
static class Landmarks
{
    /// <summary>Steps, a needle with a golden star, fires at the corners.</summary>
    public static Sketch Needle()
    {
        var white = Concrete.Light(0.22f);
        // Each block starts where the one below ends: 0.2, 0.7, 1.2, 2.7, 3.0 and 8.4, and the tip
        // reaches 9.5. The tip is a cylinder of four sides with a top radius of 0, which makes a
        // pyramid.
        var body = new Part("body").Add(
            Box(9.6f, 0.2f, 9.6f, DarkConcrete.Light(0.1f), 0.05f), Site.Plates(9, 9, 1.5f, Concrete.Light(0.1f)).At(0, 0.22f, 0),
            Box(5.6f, 0.5f, 5.6f, white, 0.08f).At(0, 0.2f, 0), Box(4.2f, 0.5f, 4.2f, white.Light(0.2f), 0.08f).At(0, 0.7f, 0),
            Box(2.4f, 1.5f, 2.4f, white, 0.1f, 0.9f).At(0, 1.2f, 0), Box(2.6f, 0.3f, 2.6f, Signal, 0.08f).At(0, 2.7f, 0),
            Box(1.5f, 5.4f, 1.5f, white.Light(0.3f), 0.08f, 0.62f).At(0, 3.0f, 0),
            Cylinder(0.95f, 1.1f, Signal.Light(0.15f), 4, top: 0).Scale(0.8f, 1, 0.8f).Turn(y: 45).At(0, 8.4f, 0));
        var pillar = Box(0.9f, 0.3f, 0.9f, white, 0.05f) + Cylinder(0.3f, 2.0f, white.Light(0.2f), 8).At(0, 0.3f, 0)
            + Cylinder(0.5f, 0.3f, Signal, 8, top: 0.65f).At(0, 2.3f, 0);
        // At comes before Around here: the pillar is moved to one corner and then repeated at the
        // other three. The other way round, all four would stand on the same spot.
        body.Add(pillar.At(3.9f, 0.2f, 3.9f).Around(4));
        body.Add(Box(1.5f, 0.45f, 3.6f, Leaf.Light(0.08f), 0.1f).At(3.85f, 0.2f, 0).Around(4));
        return new Sketch(body);
    }

    /// <summary>Its sails turn in the wind, and the miller's house leans on it.</summary>
    public static Sketch OldMill()
    {
        var (white, thatch) = (Concrete.Light(0.45f), Wood.Light(0.12f));
        // A profile runs along x until it is turned. The quarter turn lays the house's ridge along
        // z, so that the 3.2 of the gable fits the 3.2 of the house in x.
        var body = new Part("body").Add(
            Cylinder(2.5f, 7.2f, white, 10, top: 1.75f), Cylinder(2.62f, 0.7f, DarkConcrete, 10), Cylinder(2.05f, 0.3f, Wood.Dark(0.2f), 10).At(0, 7.1f, 0),
            Cone(2.3f, 2.3f, thatch, 10).At(0, 7.3f, 0), Box(1.0f, 1.8f, 0.2f, Wood.Dark(0.35f), 0).At(0, 0.2f, -2.45f),
            Box(0.6f, 0.8f, 0.16f, Glass.Dark(0.3f), 0).At(0, 4.2f, -2.15f),
            Box(3.2f, 2.0f, 2.6f, white.Dark(0.06f), 0.06f).At(3.6f, 0.1f, 0.8f),
            Profile(3.6f, Rust.Light(0.1f), 0, new(-1.6f, 0), new(1.6f, 0), new(0, 1.5f)).Turn(y: 90).At(3.6f, 2.1f, 0.8f),
            Cylinder(0.45f, 0.9f, Sand.Light(0.2f), 7).Row(3, x: 1.0f).At(-3.6f, 0.1f, -1.6f));
        // The sail grows up from the origin, which is the hub, so quarter turns about z make the
        // cross. From a hub at 7.4 the tip of the 4.4 long spar passes 3.0 above the ground, and z
        // = -2.5 keeps it clear of the cap's radius of 2.3.
        var sail = Box(0.16f, 4.4f, 0.16f, Wood.Dark(0.3f), 0) + Box(0.95f, 3.2f, 0.06f, Concrete.Light(0.7f), 0).At(0.5f, 1.1f, 0);
        body.Add(new Part("sails", new Vector3(0, 7.4f, -2.5f))).Add(
            Cylinder(0.3f, 0.8f, Wood.Dark(0.4f), 8).Turn(x: 90).At(0, 0, -0.1f), sail, sail.Turn(z: 90), sail.Turn(z: 180), sail.Turn(z: 270));
        // A full circle looks like none, so the end meets the start.
        return new Sketch(body, new Movement("idle", 8).Turn("body/sails", (0, 0, 0, 0), (4, 0, 0, 180), (8, 0, 0, 360)));
    }

    /// <summary>The sea left it here, bow up.</summary>
    public static Sketch StrandedShip()
    {
        var hull = Colour.Mix(Rust, DarkSteel, 0.35f);
        // The outline mirrors itself about x = 0, with the bow at z = 6.6; a point changed on one
        // side needs its twin changed too.
        var ship = Plan(
            2.6f, hull, 0.1f, 1.12f, new(-2.0f, -5.6f), new(-2.2f, 2.2f), new(-1.2f, 5.2f), new(0, 6.6f), new(1.2f, 5.2f),
            new(2.2f, 2.2f), new(2.0f, -5.6f))
            + Box(3.9f, 0.2f, 8.2f, Wood.Dark(0.1f), 0).At(0, 2.55f, -1.2f) + Box(3.0f, 2.4f, 2.8f, Concrete.Light(0.4f), 0.08f).At(0, 2.7f, -3.4f)
            + Box(2.2f, 1.3f, 2.0f, Concrete.Light(0.55f), 0.08f).At(0, 5.1f, -3.4f) + Cylinder(0.7f, 2.6f, Rust, 8).At(0, 6.2f, -3.8f)
            + Cylinder(0.74f, 0.6f, DarkSteel, 8).At(0, 7.9f, -3.8f) + Cylinder(0.12f, 5.4f, Steel.Dark(0.3f), 5).At(0, 2.6f, 2.2f)
            + Beam(new(0, 7.4f, 2.2f), new(0, 4.4f, 5.6f), 0.1f, Steel.Dark(0.3f));
        // The whole ship tilts at once, so deck, cabins and mast stay fixed to the hull. Turning x
        // by -7 lifts the bow by about 0.8, and the shift of -0.5 sinks the hull into the ground.
        return new Sketch(new Part("body").Add(
            ship.Turn(x: -7, z: 14).At(0, -0.5f, 0), Cone(2.4f, 1.0f, Sand.Light(0.26f), 8).At(3.0f, 0, -3.2f),
            Cone(2.0f, 0.9f, Sand.Light(0.3f), 7).At(-2.8f, 0, 2.6f)));
    }

    /// <summary>A tower over a hole as deep as the hills are high.</summary>
    public static Sketch GreatMine()
    {
        var stone = Colour.Mix(Rust, Sand, 0.4f);
        var leg = Beam(new(2.2f, 0, 2.2f), new(0.7f, 8.2f, 0.7f), 0.45f, Steel.Dark(0.35f)).Around(4);
        // Both discs are laid on their side, so the axle runs along z, the axis that the movement
        // turns. The inner one is 0.1 thicker and starts 0.05 earlier, so it stands out on both
        // faces.
        var wheel = Cylinder(1.7f, 0.4f, Signal, 14).Turn(x: 90) + Cylinder(1.15f, 0.5f, DarkSteel, 12).Turn(x: 90).At(0, 0, -0.05f);
        var body = new Part("body").Add(
            Cylinder(2.9f, 0.3f, DarkSteel, 10), leg, Box(2.2f, 0.5f, 2.2f, Steel.Dark(0.3f), 0.05f).At(0, 8.1f, 0),
            Box(3.4f, 2.6f, 2.4f, Rust.Light(0.05f), 0.05f).At(4.3f, 0.1f, -1.4f),
            Profile(3.8f, Roof, 0, new(-1.5f, 0), new(1.5f, 0), new(0, 1.2f)).Turn(y: 90).At(4.3f, 2.7f, -1.4f),
            Cone(2.7f, 2.6f, stone.Light(0.08f), 8).At(-4.1f, 0, 1.8f), Cone(2.0f, 1.8f, stone, 7).At(-3.2f, 0, -2.8f),
            Beam(new(4.2f, 2.8f, -1.0f), new(0.6f, 8.6f, 0), 0.12f, DarkSteel));
        body.Add(new Part("wheel", new Vector3(0, 9.6f, 0))).Add(wheel);
        return new Sketch(body, new Movement("idle", 6).Turn("body/wheel", (0, 0, 0, 0), (3, 0, 0, 180), (6, 0, 0, 360)));
    }

    /// <summary>The island's only radio sends from here.</summary>
    public static Sketch RadioMast()
    {
        var (red, white) = (Palette.Enemy.Light(0.1f), Concrete.Light(0.75f));
        var mast = Solid.Nothing;
        // Each section starts where the last one ended: the first narrows from 1.0 to 0.86 and the
        // second goes on from 0.86. Six sections of 1.9 end at 11.4, where the aerial is set by
        // number, so another count means moving the aerial and its ball too.
        for (var i = 0; i < 6; i++)
            mast += Beam(
                new(1.0f - i * 0.14f, i * 1.9f, 1.0f - i * 0.14f), new(0.86f - i * 0.14f, (i + 1) * 1.9f, 0.86f - i * 0.14f),
                0.2f, i % 2 == 0 ? red : white).Around(4)
                + Box(2.0f - i * 0.28f, 0.14f, 2.0f - i * 0.28f, i % 2 == 0 ? red : white, 0).At(0, (i + 1) * 1.9f, 0);
        return new Sketch(new Part("body").Add(
            Box(3.0f, 0.3f, 3.0f, DarkConcrete, 0.05f), mast, Cylinder(0.1f, 2.4f, white, 5).At(0, 11.4f, 0),
            Ball(0.28f, red, 7, 5).At(0, 13.6f, 0), Dome(0.9f, 0.5f, white, 9, 3).Turn(x: 100).At(0, 8.4f, -0.9f),
            Box(3.2f, 2.0f, 2.6f, Concrete.Light(0.3f), 0.06f).At(3.7f, 0.1f, 0.6f), Box(3.5f, 0.3f, 2.9f, red, 0.05f).At(3.7f, 2.1f, 0.6f)));
    }

    /// <summary>Somebody up here still counts the stars.</summary>
    public static Sketch Observatory()
    {
        var (wall, dome) = (Concrete.Light(0.3f), Steel.Light(0.35f));
        // Drum, ledge and dome overlap a little, so no gap shows: the drum ends at 3.8, the ledge
        // runs from 3.7 to 4.05, and the dome starts at 4.0. Slit and telescope both lean towards
        // negative z, the side of the door.
        return new Sketch(new Part("body").Add(
            Cylinder(3.7f, 0.5f, DarkConcrete, 12), Cylinder(3.1f, 3.4f, wall, 12).At(0, 0.4f, 0),
            Cylinder(3.3f, 0.35f, DarkConcrete.Light(0.2f), 12).At(0, 3.7f, 0), Dome(3.0f, 2.9f, dome, 12, 4).At(0, 4.0f, 0),
            Box(0.9f, 2.6f, 1.6f, DarkSteel, 0).Turn(x: -35).At(0, 4.6f, -1.9f), Cylinder(0.42f, 3.0f, Signal, 9).Turn(x: -52).At(0, 5.6f, -1.4f),
            Box(2.6f, 1.9f, 2.6f, wall.Light(0.1f), 0.06f).At(4.3f, 0.2f, 0), Box(2.9f, 0.35f, 2.9f, Concrete.Light(0.85f), 0.08f).At(4.3f, 2.1f, 0),
            Box(0.9f, 1.5f, 0.14f, Wood.Dark(0.3f), 0).At(0, 0.4f, -3.1f)));
    }
}
