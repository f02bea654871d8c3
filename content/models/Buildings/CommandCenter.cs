/*
 * Puts together the command center's model for a given level out of solids from Shapes, House and
 * Site. Build settles the number of floors first, derives the roof height from it, and places
 * whatever stands on the roof by that height. One part, "body", gathers the solids, while one
 * movement, created at the start, is handed to the flag and radar helpers so that both are
 * animated in it. The other helpers either return a solid built round its own origin, for Build to
 * place, or add straight to the body.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>
/// The heart of a base. It begins as a single floor with a flag and grows a tower, a radome, storeys, wings, masts and a radar,
/// so that its level can be told from afar.
/// </summary>
static class CommandCenter
{
    const float Storey = 2.1f;

    public static Sketch Build(int level)
    {
        var body = new Part("body");
        var idle = new Movement("Idle", 4);
        var floors = level switch { < 8 => 1, < 18 => 2, _ => 3 };
        // The 0.27 is the share of the roof slab, which is why FlatRoof goes in at roof - 0.27, on
        // top of the storeys. With two floors the roof lies 4.47 above Site.Floor.
        var roof = Site.Floor + Storey * floors + 0.27f;
        body.Add(
            Site.Pad(14, 12),
            House.Storeys(9, 5.8f, floors, House.Wall, Storey, 5, 3, 1, 2).At(0, Site.Floor, 0),
            House.FlatRoof(9.4f, 6.2f).At(0, roof - 0.27f, 0),
            Entrance().At(-0.9f, Site.Floor, -3.2f),
            Box(9.1f, 0.24f, 0.1f, Side, 0.01f).At(0, roof - 0.6f, -2.9f));
        // Equals the roof until there is a tower and its top afterwards, so the flag needs no case
        // of its own.
        var towerTop = roof;
        if (level >= 4)
        {
            // The division drops the remainder, so the tower grows at every third level: 2.6 at
            // levels 4 and 5, 2.9 from 6 to 8.
            var height = 2.3f + 0.3f * (level / 3);
            body.Add(Tower(height).At(-2.6f, roof, 0.9f));
            towerTop += height + 0.25f;
        }
        Site.AddFlag(body, new Vector3(-3.9f, towerTop, 1.9f), idle);
        AddRoof(body, level, roof);
        if (level >= 10)
            body.Add(Wing(level >= 22 ? 2 : 1).At(5.6f, Site.Floor, 0.8f));
        if (level >= 13)
            body.Add(
                Site.LyingTank(0.5f, 2.6f, Steel.Light(0.15f)).At(-5.8f, Site.Floor, 2.6f),
                Site.LyingTank(0.5f, 2.6f, Steel.Light(0.15f)).At(-5.8f, Site.Floor, -0.9f));
        // level - 16 is divided as a whole number before 0.9 is applied: 6.3 for levels 16 to 18,
        // 7.2 for 19 to 21.
        if (level >= 16)
            body.Add(RadioMast(6.3f + (level - 16) / 3 * 0.9f).At(3.4f, roof, 2.1f));
        if (level >= 5)
            body.Add(Site.LampPost().Turn(y: 40).At(-6.3f, Site.Floor, -5.3f));
        if (level >= 11)
            body.Add(Site.LampPost().Turn(y: -40).At(6.3f, Site.Floor, -5.3f));
        if (level >= 3)
            body.Add(Site.Sandbags(4).At(-4.4f, Site.Floor, -4.9f), Site.Sandbags(4).At(3.2f, Site.Floor, -4.9f));
        if (level >= 20)
            AddRadar(body, new Vector3(-2.6f, towerTop, 0.6f), idle);
        return new Sketch(body, idle);
    }

    static Solid Entrance() =>
        Box(2.3f, 1.75f, 1.0f, Roof.Light(0.05f), 0.06f, 0.96f)
        + Box(2.6f, 0.16f, 1.4f, Roof.Dark(0.15f), 0.04f).At(0, 1.72f, -0.1f)
        + House.Door(1.45f, 1.35f, Signal).At(0, 0.05f, -0.5f)
        + Box(2.2f, 0.16f, 0.7f, Concrete, 0.03f).At(0, 0, -0.95f)
        + Box(2.4f, 0.08f, 0.7f, Concrete.Dark(0.08f), 0.02f).At(0, 0, -1.4f);

    static Solid Tower(float height) =>
        Box(3.4f, height, 3.2f, House.Wall.Dark(0.03f), 0.08f, 0.94f)
        + Box(2.6f, 0.62f, 0.1f, Glass, 0).At(0, height - 0.95f, -1.53f)
        + Box(0.08f, 0.62f, 0.14f, DarkSteel, 0).Row(3, x: 0.65f).At(0, height - 0.95f, -1.53f)
        + Box(0.1f, 0.62f, 2.4f, Glass, 0).At(1.63f, height - 0.95f, 0).Both()
        + House.FlatRoof(3.9f, 3.7f).At(0, height, 0);

    static void AddRoof(Part body, int level, float roof)
    {
        body.Add(House.AirUnit().Row(Math.Min(1 + level / 3, 4), x: 1.0f).At(1.4f, roof, -1.9f));
        if (level < 6)
            body.Add(Site.Emblem(1.75f).At(1.9f, roof + 0.02f, 0.85f));
        // These stand where the tower comes at level 4, so this limit has to move together with
        // the one in Build.
        if (level < 4)
            body.Add(
                Box(1.5f, 0.16f, 1.1f, Concrete.Dark(0.15f), 0.03f).Row(2, x: 2).At(-2.5f, roof, -0.7f),
                Box(1.3f, 0.05f, 0.9f, Glass, 0).Row(2, x: 2).At(-2.5f, roof + 0.16f, -0.7f),
                Box(1.1f, 0.9f, 1, House.Wall, 0.05f).At(-2.4f, roof, 1.7f),
                Box(1.3f, 0.1f, 1.2f, Side, 0.02f).At(-2.4f, roof + 0.9f, 1.7f),
                Site.Dish(0.5f).Turn(x: -35, y: 200).At(-0.9f, roof + 0.75f, 2.1f),
                Cylinder(0.07f, 0.7f, DarkSteel, 5).At(-0.9f, roof, 2.1f));
        if (level >= 6)
        {
            // Grows by 0.09 at every third level, from 1.13 at level 6 to 1.58 at level 21, where
            // the cap of 7 stops it.
            var radius = 0.95f + Math.Min(level / 3, 7) * 0.09f;
            body.Add(
                Cylinder(radius * 0.75f, 0.4f, Steel.Dark(0.25f), 14).At(2.0f, roof, 0.9f),
                Ball(radius, Concrete.Light(0.75f), 14, 9).At(2.0f, roof + 0.12f, 0.9f));
        }
        for (var i = 0; i < Math.Min(level / 4, 5); i++)
            body.Add(Cylinder(0.03f, 1.3f + i % 2 * 0.7f, DarkSteel, 4).At(-4.3f + i * 0.5f, roof, -2.5f));
    }

    static Solid Wing(int floors) =>
        House.Storeys(2.2f, 4.2f, floors, House.Wall.Dark(0.06f), 1.75f, 1, 2)
        + House.FlatRoof(2.5f, 4.5f).At(0, 1.75f * floors, 0);

    static Solid RadioMast(float height) =>
        Site.Mast(height)
        + Site.Dish(0.5f).Turn(y: 200).At(0, height * 0.62f, -0.3f)
        + Site.Dish(0.38f).Turn(y: 120).At(0.2f, height * 0.78f, 0)
        + Beam(new(0, height, 0), new(0, height + 1.4f, 0), 0.05f, Rust);

    static void AddRadar(Part body, Vector3 place, Movement idle)
    {
        body.Add(Cylinder(0.22f, 0.7f, Steel.Dark(0.3f), 10).At(place));
        // A part of its own, with its origin on top of the 0.7 post, so that it can turn while the
        // post stands still. The path given to Spin is made of the two part names and must follow
        // them.
        body.Add(new Part("radar", place + new Vector3(0, 0.7f, 0))).Add(
            Box(2.2f, 0.75f, 0.12f, Steel.Light(0.1f), 0.03f).Turn(x: -10).At(0, 0.05f, 0),
            Box(0.12f, 0.12f, 0.7f, DarkSteel, 0).At(0, 0.2f, -0.35f));
        idle.Spin("body/radar");
    }
}
