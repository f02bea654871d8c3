/*
 * Assembles a mine around a winding tower whose height grows with the level, while carts, heaps, a
 * conveyor and tanks join at set levels. Build places still solids in the body part, mostly from
 * helpers that model one item around the origin; Rails is already in place when returned. The
 * wheel is a part of its own, so that the four-second movement can turn it by its path,
 * "body/wheel".
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>A shaft under a winding tower, with carts and heaps. The wheel at its top turns.</summary>
static class SilverMine
{
    static readonly Engine.Colour ore = Steel.Light(0.25f);

    public static Sketch Build(int level)
    {
        var body = new Part("body");
        // Grows by 0.45 every fourth level up to level 24: level 10 gives 5.5, and the limit is
        // 7.3. Head plate, cable and wheel are placed from this value.
        var height = 4.6f + Math.Min(level / 4, 6) * 0.45f;
        // Legs and braces are copied around the origin before At moves them over the shaft; the
        // other order would spread them around the middle of the pad. The dark plate tops the
        // block by 0.03, so it shows as the shaft's mouth.
        body.Add(
            Site.Pad(12, 12),
            Beam(new(1.1f, 0, 1.1f), new(0.35f, height, 0.35f), 0.2f, Rust).Around(4).At(-1.5f, Site.Floor, 2.0f),
            Beam(
                new(0.85f, 1.5f, 0.85f), new(-0.6f, height * 0.62f, 0.6f), 0.1f, Rust.Dark(0.15f)).Around(4)
                .At(-1.5f, Site.Floor, 2.0f),
            Box(1.3f, 0.16f, 1.3f, Roof, 0.03f).At(-1.5f, height + 0.1f, 2.0f),
            Beam(new(-1.5f, height + 0.6f, 2.2f), new(2.7f, 1.9f, 3.2f), 0.05f, DarkSteel),
            Box(2.2f, 0.5f, 2.2f, DarkConcrete, 0.08f).At(-1.5f, Site.Floor, 2.0f),
            Box(1.3f, 0.04f, 1.3f, DarkSteel.Dark(0.5f), 0).At(-1.5f, Site.Floor + 0.49f, 2.0f),
            WindingHouse().At(3.4f, Site.Floor, 3.3f), Rails(), Cart().At(-1.5f, Site.Floor + 0.1f, -2.2f),
            Heap(1.4f).At(-4.3f, Site.Floor, -3.8f));
        // The second cart stands on the same track, which runs from z = -5.8 to 0.4.
        if (level >= 5)
            body.Add(Cart().At(-1.5f, Site.Floor + 0.1f, -4.3f), Heap(1.0f).At(-4.4f, Site.Floor, -1.4f));
        if (level >= 9)
            body.Add(Conveyor().At(3.2f, Site.Floor, -2.4f), Heap(1.25f).At(3.2f, Site.Floor, -4.6f));
        if (level >= 15)
            body.Add(Site.StandingTank(1.0f, 2.6f, Steel.Light(0.1f)).At(-4.6f, Site.Floor, 3.8f));
        if (level >= 21)
            body.Add(
                Site.StandingTank(1.0f, 3.2f, Steel.Light(0.1f)).At(-4.6f, Site.Floor, 1.2f),
                Site.LampPost().At(5.2f, Site.Floor, -0.4f));
        // The origin is the axle. Each disc is turned onto its side and shifted by half its
        // thickness to centre it there, or the wheel would wobble off its middle.
        body.Add(new Part("wheel", new Vector3(-1.5f, height + 0.85f, 2.0f))).Add(
            Cylinder(0.75f, 0.16f, Signal, 14).Turn(z: -90).At(-0.08f, 0, 0),
            Cylinder(0.55f, 0.18f, DarkSteel, 14).Turn(z: -90).At(-0.09f, 0, 0),
            Box(0.2f, 1.1f, 0.12f, Signal, 0).At(0, -0.55f, 0), Box(0.2f, 0.12f, 1.1f, Signal, 0).At(0, -0.06f, 0));
        // The pose at 360 equals the one at 0, so the turn repeats without a jump.
        return new Sketch(
            body,
            new Movement("Idle", 4).Turn(
                "body/wheel", (0, 0, 0, 0), (1, 90, 0, 0), (2, 180, 0, 0), (3, 270, 0, 0), (4, 360, 0, 0)));
    }

    /// <summary>
    /// The door belongs to bay 0 of two, centred near x = -0.65, which is why Storeys is passed 0.
    /// The roof's 2.2 must match the storey height.
    /// </summary>
    static Solid WindingHouse() =>
        House.Storeys(3.2f, 2.8f, 1, House.Wall, 2.2f, 2, 1, 0) + House.GableRoof(3.4f, 3.0f, 0.8f, Roof).At(0, 2.2f, 0)
        + House.Door(0.8f, 1.4f, Signal).At(-0.7f, 0, -1.42f) + Box(2.4f, 0.24f, 0.08f, Side, 0.01f).At(0, 1.85f, -1.44f);

    static Solid Rails() =>
        Box(0.9f, 0.05f, 0.14f, Wood.Dark(0.4f), 0).Row(11, z: 0.55f).At(-1.5f, Site.Floor, -2.7f)
        + Box(0.07f, 0.08f, 6.2f, Steel.Dark(0.2f), 0).Row(2, x: 0.62f).At(-1.5f, Site.Floor + 0.04f, -2.7f);

    /// <summary>
    /// A turned cylinder runs from the origin towards +x, so the 0.9 axles are moved back by 0.45
    /// to centre them.
    /// </summary>
    static Solid Cart() =>
        Box(0.9f, 0.6f, 1.3f, Rust.Dark(0.2f), 0.04f, 1.15f).At(0, 0.25f, 0)
        + Cone(0.55f, 0.35f, ore, 7).Scale(1, 1, 1.3f).At(0, 0.8f, 0)
        + Cylinder(0.17f, 0.9f, DarkSteel, 8).Turn(z: -90).Row(2, z: 0.8f).At(-0.45f, 0.18f, 0);

    static Solid Heap(float radius) =>
        Cone(radius, radius * 0.7f, ore, 9)
        + Cone(radius * 0.6f, radius * 0.5f, ore.Dark(0.12f), 7).At(radius * 0.55f, 0, -radius * 0.4f);

    /// <summary>
    /// Belt and frame share one tilt of 20 degrees, and the legs follow it: 1.9 high at z = -0.9,
    /// 1.1 at z = 1.4. The high end points to -z, over the heap that Build adds along with it, so a
    /// new tilt needs new legs.
    /// </summary>
    static Solid Conveyor() =>
        Box(0.8f, 0.16f, 4.2f, DarkSteel.Light(0.1f), 0.02f).Turn(x: 20).At(0, 1.5f, 0.4f)
        + Box(0.95f, 0.1f, 4.2f, Signal, 0.02f).Turn(x: 20).At(0, 1.42f, 0.4f)
        + Beam(new(0.4f, 0, -0.9f), new(0.3f, 1.9f, -0.9f), 0.12f, Signal).Both()
        + Beam(new(0.4f, 0, 1.4f), new(0.3f, 1.1f, 1.4f), 0.12f, Signal).Both();
}
