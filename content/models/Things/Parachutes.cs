/*
 * Builds sketches of gift drops: a load hanging under a canopy, a canopy on the ground, a bare
 * pallet and a cloud. Blue and Gold go through Hanging and differ just in their colours, while
 * Parcel repeats that layout by hand around a crate. Each sketch holds a single part named "body".
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>What brings players their gifts: still in the air with a pallet, or on the ground behind it.</summary>
static class Parachutes
{
    static readonly Colour cloth = Colour.Hex("F4F0E4");

    public static Sketch Blue() => Hanging(Colour.Hex("3C86E0"), cloth);

    public static Sketch Gold() => Hanging(Colour.Hex("F2A81E"), Colour.Hex("FFF3D0"));

    /// <summary>With a crate in place of the pallet, tied up in gold.</summary>
    public static Sketch Parcel() => new(new Part("body").Add(
        Site.Crate(2.1f) + Box(2.2f, 0.34f, 2.2f, Colour.Hex("F2A81E"), 0.02f).At(0, 0.68f, 0),
        Canopy(2.9f, 1.7f, Colour.Hex("F9B91C"), cloth).At(0, 5, 0),
        Cylinder(2.85f, 0.05f, Colour.Hex("F2A81E").Dark(0.45f), 12).At(0, 4.96f, 0),
        Beam(new(1, 1.6f, 1), new(1.95f, 5, 1.95f), 0.06f, DarkSteel).Around(4)));

    public static Sketch Landed() => new(new Part("body").Add(
        Canopy(3.3f, 2.3f, Colour.Hex("E5573E"), cloth).Turn(x: -7).At(0, -0.1f, 0)));

    public static Sketch Unloaded() => new(new Part("body").Add(Pallet()));

    public static Sketch Cloud() => new(new Part("body").Add(
        Lump(1.5f, 3).Scale(1.3f, 0.72f, 1).At(0, 0.9f, 0),
        Lump(1.1f, 5).Scale(1.3f, 0.72f, 1).At(-1.7f, 0.6f, 0.2f),
        Lump(1.0f, 9).Scale(1.4f, 0.7f, 1).At(1.75f, 0.55f, -0.1f)));

    /// <summary>
    /// The ropes end 1.95 out on both axes, about 2.76 from the middle, so they meet the canopy
    /// just inside its radius of 2.9. Change the two together.
    /// </summary>
    static Sketch Hanging(Colour one, Colour other) => new(new Part("body").Add(
        Pallet().Scale(1.15f, 1, 1.15f),
        Canopy(2.9f, 2.0f, one, other).At(0, 4.5f, 0),
        Cylinder(2.85f, 0.05f, one.Dark(0.45f), 12).At(0, 4.46f, 0),
        Beam(new(1.28f, 0.2f, 1.2f), new(1.95f, 4.5f, 1.95f), 0.045f, DarkSteel).Around(4)));

    static Solid Pallet() =>
        Box(2.3f, 0.1f, 0.34f, Wood.Light(0.25f), 0.02f).Row(5, z: 0.46f).At(0, 0.16f, 0)
        + Box(0.2f, 0.16f, 2.2f, Wood, 0.02f).Row(3, x: 0.95f);

    /// <summary>
    /// Cuts the circle into 12 sectors and alternates the colours. A place on the +X axis has angle
    /// 0, which gives sector 6 and so the first colour. An angle of exactly pi gives 12, which is
    /// even like sector 0, so the seam doesn't show.
    /// </summary>
    static Solid Canopy(float radius, float height, Colour one, Colour other) => Dome(radius, height, one, 12, 5).Paint((place, _) =>
        (int)MathF.Floor((MathF.Atan2(place.Z, place.X) + MathF.PI) / MathF.Tau * 12) % 2 == 0 ? one : other);

    /// <summary>
    /// Centres the ball on the origin before its corners move, so that Scale in Cloud flattens it
    /// about its middle.
    /// </summary>
    static Solid Lump(float radius, int seed) => new([.. Ball(radius, Colour.Hex("F4F7FA"), 8, 5).At(0, -radius, 0).Faces
        .Select(face => face with { Corners = [.. face.Corners.Select(Shake)] })]);

    /// <summary>
    /// The offset depends on nothing but the corner's position, so faces that share a corner move
    /// it alike and no gaps open between them.
    /// </summary>
    static Vector3 Shake(Vector3 corner) => corner + new Vector3(
        Noise.At((int)(corner.X * 50), (int)(corner.Y * 50)),
        Noise.At((int)(corner.Y * 50), (int)(corner.Z * 50)),
        Noise.At((int)(corner.Z * 50), (int)(corner.X * 50))) * 0.16f;
}
