/*
 * Builds the model of a walled base for a given level: one still body with a waving flag fixed to
 * it. The height y climbs floor by floor, and mast, ball and flag are then set on whatever height
 * the loop leaves, so they must come after it. The look changes at levels 8, 12 and 16; any level
 * below 8, 0 included, gives the smallest base.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>Who lives on the map: few and large parts, told apart by their outline alone.</summary>
static class Settlements
{
    /// <summary>A walled base; its roofs are in the colour of its owner. Floors, towers and masts grow with its level.</summary>
    public static Sketch Base(int level)
    {
        var body = new Part("body");
        var idle = new Movement("idle", 4);
        var (sides, radius) = (8, 4.1f);
        var wall = level < 8 ? Palette.Wood : Concrete.Light(0.3f);
        // Length of one side of the octagon, and how far its middle lies from the centre: about
        // 3.14 and 3.79 for a radius of 4.1.
        var edge = 2 * radius * MathF.Sin(MathF.PI / sides);
        var apothem = radius * MathF.Cos(MathF.PI / sides);
        body.Add(
            Cylinder(radius, 0.24f, DarkConcrete.Light(0.12f), sides).Turn(y: 22.5f));
        var section = Box(edge, 1.0f, 0.42f, wall, 0.06f).At(0, 0.1f, apothem) + Box(edge * 0.94f, 0.2f, 0.5f, Side, 0).At(0, 1.08f, apothem);
        // Number 4 would stand at 180 degrees, towards -z; it is left out as the way in.
        for (var i = 0; i < sides; i++)
            if (i != 4)
                body.Add(section.Turn(y: 45 * i));
        var tower = Cylinder(0.62f, 1.7f, wall.Dark(0.06f), 6, top: 0.52f) + Cylinder(0.74f, 0.3f, wall.Light(0.15f), 6).At(0, 1.6f, 0)
            + Cone(0.86f, 0.85f, Side, 6).At(0, 1.9f, 0);
        // Corners lie halfway between the walls, hence the 22.5. Below level 12 every other corner
        // stays bare.
        for (var i = 0; i < sides; i++)
            if (level >= 12 || i % 2 == 0)
                body.Add(tower.At(0, 0, radius).Turn(y: 22.5f + 45 * i));
        var floors = level switch { < 8 => 1, < 16 => 2, _ => 3 };
        var y = 0.24f;
        for (var i = 0; i < floors; i++)
        {
            // Fronts step back from z -0.6 to -0.075 and 0.45. Window counts are cut to whole
            // numbers: 3.7 / 0.75 gives 4.
            var (wide, deep, high) = (3.7f - i * 1.0f, 2.7f - i * 0.65f, 1.45f);
            var back = 0.75f + i * 0.2f;
            body.Add(
                Box(wide, high, deep, Palette.Concrete.Light(0.35f).Light(0.1f * i), 0.08f).At(0, y, back),
                Box(0.42f, 0.5f, 0.1f, Glass.Dark(0.25f), 0).Row((int)(wide / 0.75f), x: 0.72f).At(0, y + 0.55f, back - deep / 2),
                Box(0.1f, 0.5f, 0.42f, Glass.Dark(0.25f), 0).Row((int)(deep / 0.75f), z: 0.72f).At(wide / 2, y + 0.55f, back),
                Box(wide + 0.34f, 0.3f, deep + 0.34f, Side, 0.07f).At(0, y + high, back),
                Box(wide - 0.3f, 0.06f, deep - 0.3f, Roof.Light(0.12f), 0).At(0, y + high + 0.28f, back));
            y += high + 0.3f;
        }
        body.Add(
            Cylinder(0.1f, 3.5f, Steel.Light(0.4f), 5).At(-0.7f, y, 1.2f),
            Ball(0.6f, Concrete.Light(0.8f), 9, 6).At(0.55f, y - 0.1f, 1.0f));
        // Adding a part returns that child, not the body; its place is the hinge.
        var flag = body.Add(new Part("flag", new Vector3(-0.62f, y + 2.8f, 1.2f)));
        flag.Add(Box(1.0f, 1.25f, 0.08f, Side, 0).At(0.5f, -0.6f, 0));
        flag.Add(new Part("tip", new Vector3(1.0f, 0, 0))).Add(Box(1.0f, 1.25f, 0.08f, Side, 0).At(0.5f, -0.6f, 0));
        // First and last keys match, so the loop does not jump.
        idle.Turn("body/flag", (0, 0, -20, 0), (2, 0, 4, 0), (4, 0, -20, 0)).Turn("body/flag/tip", (0, 0, 26, 0), (2, 0, -16, 0), (4, 0, 26, 0));
        var hut = Box(1.3f, 0.75f, 1.7f, Palette.Concrete.Light(0.35f), 0.04f).At(0, 0.2f, 0)
            + Profile(1.9f, Rust.Light(0.08f), 0, new(-0.85f, 0), new(0.85f, 0), new(0, 0.75f)).Turn(y: 90).At(0, 0.9f, 0);
        body.Add(hut.Turn(y: 90).At(-2.45f, 0, -1.0f));
        if (level >= 8)
            body.Add(hut.Turn(y: 90).At(2.45f, 0, -1.0f));
        body.Add(Site.Emblem(1.05f).At(0, 0.28f, -2.0f));
        return new Sketch(body, idle);
    }
}
