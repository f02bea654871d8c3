/*
 * Builds the loose pieces that are fixed to vehicles, putting each together from a few primitives
 * around its own origin, so that the caller turns it and sets it in place. Nothing is kept between
 * calls but the shared colours. The order inside a chain counts: a Turn before At tips a piece
 * where it stands, while one after it swings the piece around the origin.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What crews strap on. It breaks up the one colour of a hull, and one knows the machine by it.</summary>
static class Gear
{
    /// <summary>
    /// Mixed from the palette, so a change there shifts these too. Gold is Signal itself, with no
    /// tint of its own.
    /// </summary>
    public static readonly Colour Canvas = Sand.Light(0.28f), Leather = Wood.Dark(0.3f), Bone = Concrete.Light(0.5f),
    Scrap = Rust.Dark(0.15f),
        Gold = Signal, White = Concrete.Light(0.7f);

    /// <summary>
    /// The cylinder is laid down along x and moved back by half its length to centre it. The
    /// straps, at radius 0.215 against 0.2, stand out from the cloth.
    /// </summary>
    public static Solid Roll(float length, Colour colour) =>
        Cylinder(0.2f, length, colour, 8, chamfer: 0.04f).Turn(z: 90).At(length / 2, 0.2f, 0)
        + Cylinder(0.215f, 0.07f, Leather, 8).Turn(z: 90).At(0.035f, 0.2f, 0).Row(2, x: length * 0.55f);

    /// <summary>
    /// A step of 0.34 against a width of 0.3 leaves a gap of 0.04 between cans.
    /// </summary>
    public static Solid Cans(int count) => Box(0.3f, 0.42f, 0.2f, Signal.Dark(0.3f), 0.03f).Row(count, x: 0.34f);

    /// <summary>
    /// Each layer ends a little higher than the one below, 0.03, 0.05 and 0.06, so that none lies
    /// in the same plane as another.
    /// </summary>
    public static Solid Badge(float radius) =>
        Cylinder(radius * 1.12f, 0.03f, White, 16) + Cylinder(radius, 0.05f, Side, 16)
            + Star(radius * 0.8f, Concrete.Light(0.85f)).At(0, 0.06f, 0);

    /// <summary>
    /// Five kites that meet in the middle, flat and without thickness. Their corners run so that
    /// the normal points up; the other way round they would face down.
    /// </summary>
    public static Solid Star(float radius, Colour colour) => new([.. Enumerable.Range(0, 5).Select(i =>
    {
        // A step is a tenth of a turn, counted from z towards x: step 2 is 72 degrees.
        Vector3 At(float step, float r) => new(MathF.Sin(step * MathF.Tau / 10) * r, 0, MathF.Cos(step * MathF.Tau / 10) * r);
        // Even steps are tips, odd ones the notches between. For i = 0 the steps are -1, 0 and 1,
        // and the next kite starts at 1, so neighbours share an edge.
        return new Face([Vector3.Zero, At(i * 2 - 1, radius * 0.42f), At(i * 2, radius), At(i * 2 + 1, radius * 0.42f)], colour);
    })]);

    /// <summary>A blade with teeth, before the front.</summary>
    public static Solid Plough(float width) =>
        Box(width, 0.85f, 0.12f, Steel.Dark(0.35f), 0.03f).Turn(x: -16).At(0, 0.25f, 0)
        + Box(width * 0.98f, 0.14f, 0.14f, Signal, 0.02f).Turn(x: -16).At(0, 0.9f, -0.2f)
        + Cone(0.11f, 0.75f, Bone, 5).Turn(x: 74).Row(5, x: width / 5.2f).At(0, 0.5f, 0.05f);

    /// <summary>Spikes along the right side.</summary>
    public static Solid Teeth(int count, float step) => Cone(0.12f, 0.6f, Bone, 5).Turn(z: -62).Row(count, z: step);

    /// <summary>
    /// Scaled last, so that the offsets of jaw and eyes grow along with the ball.
    /// </summary>
    public static Solid Skull(float size) => (
        Ball(0.5f, Bone, 8, 6) + Box(0.5f, 0.36f, 0.4f, Bone, 0.05f).At(0, -0.12f, 0.22f)
        + Ball(0.13f, DarkSteel, 6, 4).At(0.2f, 0.36f, 0.38f).Both()).Scale(size);

    /// <summary>A pole with a cloth that streams back.</summary>
    public static Solid Flag(float height, Colour colour, float size = 1)
    {
        // Size stretches the cloth but not the height it hangs from. Its lowest corner is at
        // height - size, which has to stay above the ground.
        Vector3 P(float x, float y, float z) => new(x * size, height + y * size, z * size);
        // Once around the outline: down the pole, back along the lower edge, up the loose end and
        // forward along the upper edge.
        Vector3[] cloth =
        [
            P(0, 0, 0), P(0, -0.9f, 0), P(-0.25f, -0.8f, -0.7f), P(-0.1f, -1.0f, -1.4f), P(-0.1f, -0.2f, -1.4f),
            P(-0.25f, 0, -0.7f)
        ];
        // The cloth bends at its middle, so the six corners share no plane. Cut there, each half
        // is flat, because both its upright edges run along y.
        Vector3[][] halves = [[cloth[0], cloth[1], cloth[2], cloth[5]], [cloth[5], cloth[2], cloth[3], cloth[4]]];
        // A face looks one way, given by the order of its corners, so each half comes a second
        // time in reverse, 0.03 aside to keep the two out of one plane.
        return Beam(Vector3.Zero, new(0, height + 0.15f, 0), 0.07f, DarkSteel.Light(0.1f))
            + Ball(0.07f, Gold, 6, 4).At(0, height + 0.1f, 0)
            + new Solid(
                [
                    .. halves.SelectMany(
                        half =>
                            new[]
                            {
                                new Face(half, colour),
                                new Face([.. half.Reverse().Select(corner => corner + new Vector3(0.03f, 0, 0))], colour),
                            })
                ]);
    }

    /// <summary>A horn that looks along z.</summary>
    public static Solid Speaker(float size, Colour colour) =>
        (
            Cylinder(0.12f, 0.25f, DarkSteel, 8) + Cylinder(0.14f, 0.45f, colour, 10, top: 0.42f).At(0, 0.22f, 0)
                + Cylinder(0.36f, 0.02f, DarkSteel, 10).At(0, 0.665f, 0))
        .Turn(x: 90).Scale(size);

    /// <summary>
    /// The light is narrower than its housing but longer, 0.93 against 0.9 of the radius, so it
    /// shows in front.
    /// </summary>
    public static Solid Lamp(float radius, Colour light) =>
        Cylinder(radius, radius * 0.9f, DarkSteel.Light(0.12f), 12, chamfer: 0.03f).Turn(x: 90)
            + Cylinder(radius * 0.82f, radius * 0.93f, light, 12).Turn(x: 90);

    /// <summary>Four tubes in a box that looks along z, a little up.</summary>
    public static Solid RocketBox(Colour colour) =>
        (Box(0.8f, 0.8f, 2.0f, colour, 0.05f) + Box(0.84f, 0.84f, 0.4f, Side, 0.04f).At(0, -0.02f, -0.4f)
        + Cone(0.15f, 0.3f, Signal, 6).Turn(x: 90).Row(2, x: 0.38f).Row(2, y: 0.38f).At(0, 0.4f, 1.0f)).Turn(x: -14);

    /// <summary>
    /// The tip stays at 1.7 whatever the reach, so a longer boom lies flatter.
    /// </summary>
    public static Solid Crane(float reach) =>
        Cylinder(0.24f, 0.5f, Signal, 10) + Beam(new(0, 0.45f, 0), new(0, 1.7f, reach), 0.22f, Signal)
        + Beam(new(0, 1.7f, reach), new(0, 0.9f, reach + 0.05f), 0.05f, DarkSteel)
        + Box(0.25f, 0.2f, 0.25f, DarkSteel, 0.04f).At(0, 0.7f, reach + 0.05f);

    /// <summary>
    /// Only the ball is flattened; the knot is added afterwards and keeps its shape.
    /// </summary>
    public static Solid Sack(Colour colour) =>
        Ball(0.36f, colour, 8, 5).Scale(1, 0.85f, 0.85f) + Cone(0.13f, 0.22f, colour.Dark(0.1f), 6).At(0, 0.56f, 0);

    /// <summary>
    /// The height is that of the pipe alone. The cap starts 0.12 above it and ends at 0.28, with a
    /// gap of 0.05 over the ring.
    /// </summary>
    public static Solid Chimney(float height) =>
        Cylinder(0.13f, height, DarkSteel.Light(0.08f), 8) + Cylinder(0.19f, 0.07f, DarkSteel, 8).At(0, height, 0)
            + Cone(0.22f, 0.16f, DarkSteel.Light(0.08f), 8).At(0, height + 0.12f, 0);

    /// <summary>
    /// Two rows make four bolts, moved up to the middle of the plate and out by half its thickness,
    /// 0.06, onto its front.
    /// </summary>
    public static Solid Plate(float width, float height, Colour colour) =>
        Box(width, height, 0.12f, colour, 0.05f)
            + Cylinder(
                0.05f, 0.04f, DarkSteel,
                6).Turn(x: 90).Row(2, x: width * 0.78f).Row(2, y: height * 0.72f).At(0, height / 2, 0.06f);
}
