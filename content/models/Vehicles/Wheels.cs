/*
 * Supplies wheels that turn and tracks that do not. AddAxles adds parts to a body and writes their
 * rotation into the caller's movement, while Track only returns a solid for the caller to place
 * and mirror.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using static Palette;
using static Shapes;

/// <summary>What vehicles roll on.</summary>
static class Wheels
{
    /// <summary>An axle with a wheel at each end; all axles turn while it drives.</summary>
    public static void AddAxles(this Part body, float radius, float track, Movement walk, params ReadOnlySpan<float> places)
    {
        var wheel = Cylinder(radius, 0.34f, DarkSteel, 12, chamfer: 0.05f).Turn(z: -90)
            + Cylinder(radius * 0.55f, 0.37f, Steel.Dark(0.3f), 8).Turn(z: -90);
        for (var i = 0; i < places.Length; i++)
        {
            var name = $"axle{i + 1}";
            // The part sits one radius up, so the wheels touch the ground and turn around their
            // own middle. A wheel is 0.34 wide, so taking off 0.17 puts its middle at half the
            // track.
            body.Add(new Part(name, new Vector3(0, radius, places[i]))).Add(wheel.At(track / 2 - 0.17f, 0, 0).Both());
            // Quarter turns keep the direction plain, as 0 and 360 are the same pose.
            walk.Turn(
                $"{body.Name}/{name}", (0, 0, 0, 0), (0.25f, 90, 0, 0), (0.5f, 180, 0, 0), (0.75f, 270, 0, 0), (1, 360, 0, 0));
        }
    }

    /// <summary>The right one, with road wheels, a fender above and skirts before them.</summary>
    public static Solid Track(float length, float height, Engine.Colour colour, int wheels, bool skirts = true)
    {
        var half = length / 2;
        // Needs at least two wheels. A length of 5 with six gives 3.5 / 5 = 0.7.
        var step = (length - 1.5f) / (wheels - 1);
        var track = Profile(
                0.5f, DarkSteel, 0.05f,
                new(half, height * 0.62f),
                new(half - 0.15f, height),
                new(-half + 0.15f, height),
                new(-half, height * 0.62f),
                new(-half + 0.6f, 0.02f),
                new(half - 0.6f, 0.02f))
            + (Cylinder(0.27f, 0.56f, Steel.Dark(0.45f), 10) + Cylinder(0.1f, 0.6f, colour, 6)).Turn(z: -90)
                .At(-0.28f, 0.33f, 0).Row(wheels, z: step)
            + Box(0.66f, 0.07f, length, colour.Dark(0.06f), 0.02f).At(0.02f, height + 0.03f, 0);
        return skirts ? track
            + Box(0.06f, 0.42f, step * 1.15f, colour, 0.015f).Row(wheels, z: step * 1.2f).At(0.33f, height - 0.37f, 0) : track;
    }
}
