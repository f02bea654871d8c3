/*
 * Builds headgear, glasses and skin marks as Solids that callers add to a figure. Each method
 * returns one Solid, joined with + from simple shapes and from pieces the Head fits to itself
 * through Shell, Patch, Ridge and On. The face looks towards negative z. In the Shell functions a
 * is an angle in degrees, 0 at the front, and y is the height; the first function is above zero
 * where there is cloth, so Min cuts two areas to what they share and Max joins them. Paired parts
 * are built once, at positive x, and mirrored by Both.
 */
namespace Kelvarn.Content.Portraits;

using System.Numerics;
using Kelvarn.Content.Models;
using Kelvarn.Engine;
using static Kelvarn.Content.Models.Shapes;

/// <summary>What people wear on their heads, and marks on their skin.</summary>
static class Wear
{
    /// <summary>
    /// Goggles fall back on this when no lens is given; Glasses without a lens stay open rims.
    /// </summary>
    static readonly Colour glass = Colour.Hex("7FB4C8");

    /// <summary>
    /// Both edges shift by the same amount, so a slope tilts the band without changing its breadth.
    /// At 60 degrees nothing moves. With the goggles' slope of -0.12 the front rises by 0.08 and
    /// the back sinks by 0.16.
    /// </summary>
    public static Solid Band(Head head, Colour colour, float from, float to, float thick = 0.05f, float slope = 0) => head.Shell(
        colour, (a, y) =>
            MathF.Min(y - from - slope * (MathF.Abs(a) - 60) / 90, to + slope * (MathF.Abs(a) - 60) / 90 - y), (_, _) =>
                thick, 0, 1, 0.025f, 26, thick);

    /// <summary>Two round glasses on a strap, pushed up to the forehead.</summary>
    public static Solid Goggles(Head head, Colour frame, Colour strap, float y = 0.80f, Colour? lens = null) =>
        Band(head, strap, y - 0.03f, y + 0.035f, 0.055f, -0.12f)
        + (Cylinder(0.108f, 0.09f, frame, 12, chamfer: 0.025f) + Cylinder(0.078f, 0.012f, lens ?? glass, 12).At(0, 0.086f, 0)
            + new Solid(
                [
                    new Face(
                        [
                            new(-0.05f, 0.0995f, 0.01f), new(0.0f, 0.0995f, 0.062f), new(0.022f, 0.0995f, 0.056f),
                            new(-0.036f, 0.0995f, -0.01f)
                        ],
                        new Colour(235, 246, 250, 220))
                ]))
            .Turn(x: -72).Turn(y: -13).At(0.118f, y * 1, -0.385f).Both()
        + Box(0.07f, 0.035f, 0.05f, frame, 0.01f).At(0, y - 0.005f, -0.45f);

    /// <summary>Ear cups with a bow over the head.</summary>
    public static Solid Headphones(
        Colour cup, Colour bow, float wide = 0.40f, float top = 1.10f, bool microphone = false, float over = 0)
    {
        // Over much hair the bow makes a wider arc than the ears ask for.
        Vector3[] arc = [.. Enumerable.Range(0, 13).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / 12);
            // The widening by over fades to nothing at both ends, so that the bow still meets the
            // cups, and at the top, where the sign of cos flips and would otherwise tear the arc.
            // At 15 degrees sin * 2.2 gives 57 percent of it, at 30 degrees all.
            return new Vector3(
                -cos * wide - MathF.Sign(cos) * over * MathF.Min(1, sin * 2.2f) * MathF.Min(1, MathF.Abs(cos) * 2.5f),
                0.46f + sin * (top - 0.46f), 0.05f);
        })];
        var result = Pipe(0.034f, bow, 6, arc)
            + (Cylinder(0.135f, 0.10f, cup, 12, chamfer: 0.03f) + Cylinder(0.075f, 0.02f, cup.Light(0.25f), 10).At(0, 0.095f, 0)
                + Cylinder(0.12f, 0.05f, Colour.Hex("22252A"), 12).At(0, -0.045f, 0)).Turn(z: -90).At(wide - 0.03f, 0.45f,
                0.04f).Both();
        // Added after the cups were mirrored, so it stays on one side. Its start follows wide, but
        // its end is fixed before the mouth.
        if (microphone)
            result += Pipe(
                0.012f, Colour.Hex("22252A"), 5, new(-wide - 0.03f, 0.40f, -0.03f), new(-wide + 0.02f, 0.24f, -0.22f),
                new(-0.20f, 0.16f, -0.44f))
                + Ball(0.03f, Colour.Hex("22252A"), 6, 4).At(-0.19f, 0.13f, -0.45f);
        return result;
    }

    /// <summary>
    /// Side is 1 or -1: the cloth leans and shifts one way, and the badge sits on the other. The
    /// ball is lowered before it is turned, so it tilts around a point above its middle.
    /// </summary>
    public static Solid Beret(Head head, Colour colour, Colour badge, float side = 1) =>
        Band(head, colour.Dark(0.3f), 0.785f, 0.85f, 0.082f)
        + Ball(0.5f, colour, 14, 8).Scale(0.98f, 0.34f, 1.08f).At(0, -0.16f, 0).Turn(x: -4, z: -13 * side).At(
            0.075f * side, 0.99f, 0.03f)
        + Cylinder(0.05f, 0.03f, badge, 6, chamfer: 0.01f).Turn(x: -80).At(-0.14f * side, 0.87f, -0.45f);

    public static Solid PeakedCap(Head head, Colour colour, Colour band, Colour badge)
    {
        Vector2[] Ring(float w, float d) => [.. Circle(1, 18).Select(p => new Vector2(p.X * w, p.Y * d))];
        var faces = new List<Face>();
        const int steps = 10;
        // A point of the peak: i runs from -62 to 62 degrees, share from 0 at the cap to 1 at the
        // rim. In the middle the rim reaches 0.21 forward and drops 0.10, at the ends only about
        // 0.045 and 0.047. The inner edge lies slightly inside the band's ring, which hides the
        // seam.
        Vector3 V(int i, float share)
        {
            var a = float.DegreesToRadians(-62 + 124f * i / steps);
            var reach = 0.21f * MathF.Cos(a * 1.25f) * share;
            return new Vector3(
                MathF.Sin(a) * (0.375f + reach * 0.6f), 0.775f - share * 0.10f * MathF.Cos(a),
                -MathF.Cos(a) * (0.44f + reach) + 0.01f);
        }
        for (var i = 0; i < steps; i++)
        {
            faces.Add(new Face([V(i, 0), V(i + 1, 0), V(i + 1, 1), V(i, 1)], Colour.Hex("15181C")));
            // A lip in the badge's colour, 0.022 high and slanting back to the head, gives the
            // flat peak a visible edge.
            faces.Add(
                new Face(
                    [
                        V(i, 1), V(i + 1, 1), V(i + 1, 1) - new Vector3(0, 0.022f, -0.01f),
                        V(i, 1) - new Vector3(0, 0.022f, -0.01f)
                    ],
                    badge));
        }
        // The braid's rings are a little wider than the band's, or it would vanish inside the
        // band.
        return new Solid(faces)
            + Loft(band, Level(0.765f, Ring(0.385f, 0.455f)), Level(0.875f, Ring(0.385f, 0.465f)))
            + Loft(badge, Level(0.775f, Ring(0.390f, 0.463f)), Level(0.797f, Ring(0.392f, 0.465f)))
            + Loft(
                colour, Level(0.86f, Ring(0.39f, 0.47f)), Level(1.00f, Ring(0.49f, 0.56f)), Level(1.045f, Ring(0.47f, 0.54f)),
                Level(1.07f, Ring(0.36f, 0.42f))).Turn(x: -5).At(0, 0.03f, 0.03f)
            + Cylinder(0.062f, 0.03f, badge, 6, chamfer: 0.012f).Turn(x: -82).At(0, 0.965f, -0.55f)
            + Box(0.20f, 0.03f, 0.02f, badge, 0.006f, 0.5f).At(0, 0.935f, -0.56f);
    }

    /// <summary>A padded leather cap with ribs, as tank crews wear it.</summary>
    public static Solid CrewCap(Head head, Colour leather, Colour lining)
    {
        var rib = Enumerable.Range(-1, 3).Aggregate(Solid.Nothing, (all, i) =>
        {
            Vector3[] line = [.. Enumerable.Range(0, 9).Select(j =>
            {
                // Runs from 25 to 173 degrees, front to back, so the rib starts above the brow and
                // ends low on the nape.
                var (sin, cos) = MathF.SinCos(MathF.PI * (0.14f + 0.82f * j / 8f));
                var x = i * 0.19f;
                // The skull counts as an ellipsoid about 0.406 wide to each side. The outer ribs,
                // at 0.19, get r = 0.88 and so run lower than the middle one. The floor of 0.05
                // keeps the root valid for ribs placed further out.
                var r = MathF.Sqrt(MathF.Max(0.05f, 1 - x * x / 0.165f));
                return new Vector3(
                    x * (0.86f + 0.14f * sin), 0.68f + (0.365f * r + 0.02f) * sin, 0.02f - cos * (0.46f * r + 0.01f));
            })];
            return all + Pipe(0.042f, leather.Light(0.06f), 6, line);
        });
        // The lower edge is at 0.77 over the face, falls between 44 and 62 degrees and stays at
        // 0.20 behind; at 53 degrees it is 0.485. The darker shell opens 6 degrees later and
        // reaches 0.02 lower, so it shows as a rim; change both together. The chin strap ends just
        // past the middle, so its mirrored halves meet.
        return head.Shell(
            leather,
            (a, y) => y - (MathF.Abs(a) < 44 ? 0.77f : MathF.Abs(a) < 62 ? 0.77f - 0.57f * (MathF.Abs(a) - 44) / 18 : 0.20f),
            (_, _) => 0.055f, 0.05f, 2, 0.06f, 26, 0.055f)
            + head.Shell(
                leather.Dark(0.2f),
                (a, y) => y - (MathF.Abs(a) < 38 ? 0.75f : MathF.Abs(a) < 56 ? 0.75f - 0.57f * (MathF.Abs(a) - 38) / 18 : 0.18f),
                (_, _) => 0.04f, 0, 1, 0.06f, 26, -0.018f)
            + Band(head, lining, 0.755f, 0.805f, 0.072f)
            + rib
            + (
                Cylinder(0.13f, 0.07f, leather.Dark(0.15f), 10, chamfer: 0.025f)
                    + Cylinder(0.075f, 0.03f, Colour.Hex("2B2D2A"), 10).At(0, 0.06f, 0)).Turn(z: -90).At(0.37f,
                    0.43f, 0.03f).Both()
            + Pipe(
                0.016f, leather.Dark(0.25f), 5, new(0.36f, 0.30f, -0.04f), new(0.29f, 0.06f, -0.16f), new(0.14f, -0.045f, -0.27f),
                new(-0.01f, -0.05f, -0.30f)).Both();
    }

    /// <summary>
    /// The opening is 52 degrees to each side and widens below 0.22: at -0.28 it is 82. Dividing by
    /// 100 brings degrees to the scale of heights. The cloth is thicker around the face, and swells
    /// towards the crown, most at the back.
    /// </summary>
    public static Solid Hood(Head head, Colour colour, float thick = 0.10f, int seed = 2) => head.Shell(
        colour,
        (a, y) => MathF.Max((MathF.Abs(a) - 52 - 60 * MathF.Max(0, 0.22f - y)) / 100, y - 0.875f + 0.05f * MathF.Abs(a) / 52),
        (a, y) =>
            thick + (MathF.Abs(a) < 70 ? 0.045f : 0) + 0.07f * MathF.Max(0, y - 0.8f) * 5 * (MathF.Abs(a) > 120 ? 1 : 0.3f),
                0.10f, seed, 0.07f, 24, thick + 0.03f);

    /// <summary>
    /// Cloth bulges by up to 0.085 over the nose, fading out at 34 degrees to each side and
    /// flattening below 0.14.
    /// </summary>
    public static Solid Veil(Head head, Colour colour) => head.Shell(
        colour, (a, y) => MathF.Min(0.375f + 0.03f * MathF.Abs(a) / 60 - y, (110 - MathF.Abs(a)) / 100),
        (a, y) =>
            0.035f + MathF.Max(0, 1 - MathF.Abs(a) / 34) * 0.085f * (y > 0.14f ? 1 : 0.35f + y * 4), 0.05f, 4, 0.05f, 30, 0.06f);

    /// <summary>Cloth wound around the head, with a cord.</summary>
    public static Solid Headcloth(Head head, Colour cloth, Colour cord) =>
        head.Shell(
            cloth, (a, y) => MathF.Max(y - 0.80f, (MathF.Abs(a) - 54) / 100),
            (a, y) => 0.06f + (MathF.Abs(a) > 55 ? 0.05f * (1 - y) : 0), 0.16f, 5, 0.07f, 24, 0.05f)
        + Band(head, cord, 0.83f, 0.875f, 0.092f) + Band(head, cord.Light(0.06f), 0.895f, 0.935f, 0.085f)
        + Hair.Curtain(cloth, 0.30f, -0.34f, 0.40f, 66, 0.10f, 0.04f, 4, 0.05f);

    /// <summary>
    /// The fur overlaps the cloth between 0.88 and 0.925, leaving no gap. The flaps are centred on
    /// 92 degrees, 24 to each side, and reach up under the fur.
    /// </summary>
    public static Solid FurCap(Head head, Colour cloth, Colour fur) =>
        head.Shell(cloth, (_, y) => y - 0.88f, (_, _) => 0.115f, 0.05f, 1, 0.07f, 20, 0.1f)
        + head.Shell(fur, (a, y) => MathF.Min(y - 0.735f, 0.925f - y), (_, _) => 0.155f, 0.10f, 6, 0.066f, 24, 0.14f)
        + head.Shell(
            fur, (a, y) => MathF.Min(MathF.Min(y - 0.16f, 0.80f - y), (24 - MathF.Abs(MathF.Abs(a) - 92)) / 80), (_, _) => 0.095f,
            0.28f, 4, 0.066f, 30, 0.06f);

    public static Solid Glasses(Head head, Colour frame, float size = 1, Colour? lens = null)
    {
        var result = Solid.Nothing;
        foreach (var side in new[] { -1, 1 })
        {
            Vector3[] ring = [.. Enumerable.Range(0, 11).Select(i =>
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * i / 10);
                // Only x and y are kept from the head. Depth is measured from the middle of the
                // eye and recedes outwards, so the rim stays flat instead of following nose and
                // cheek.
                return head.On(side * 0.140f + cos * 0.088f * size, 0.485f + sin * 0.076f * size, 0.05f) with
                {
                    Z = head.On(side * 0.14f, 0.485f).Z - 0.055f + MathF.Abs(side * 0.14f + cos * 0.088f) * 0.22f,
                };
            })];
            result += Pipe(0.011f, frame, 5, ring);
            // The eleventh point repeats the first to close the rim; the lens leaves it out.
            if (lens is { } tint)
                result += new Solid([new Face(ring[..10], tint)]);
            // Both rings start at positive x, so the outer point is 0 on one side and 5 on the
            // other.
            result += Pipe(0.010f, frame, 4, ring[side > 0 ? 0 : 5], new(side * 0.36f, 0.50f, 0.02f));
        }
        return result
            + Pipe(
                0.011f, frame, 5, new(-0.055f, 0.50f, head.On(0, 0.5f).Z - 0.055f), new(0, 0.515f, head.On(0, 0.5f).Z - 0.066f),
                new(0.055f, 0.50f, head.On(0, 0.5f).Z - 0.055f));
    }

    public static Solid Scar(Head head, Colour skin, params ReadOnlySpan<(float X, float Y)> line)
    {
        var places = new (float, float, float)[line.Length];
        // The ridge runs out to 0 at both ends; a line needs at least three points to have any
        // height between them.
        for (var i = 0; i < line.Length; i++)
            places[i] = (line[i].X, line[i].Y, i == 0 || i == line.Length - 1 ? 0 : 0.009f);
        return head.Ridge(Colour.Mix(skin, Colour.Hex("F2C0B0"), 0.55f), 0.012f, places);
    }

    public static Solid Freckles(Head head, Colour skin, int count = 16)
    {
        var result = Solid.Nothing;
        for (var i = 0; i < count; i++)
        {
            // Even and odd numbers take opposite cheeks. The place depends on the index alone, not
            // on the head.
            var x = (i % 2 * 2 - 1) * (0.075f + 0.13f * (Noise.At(i, 3) * 0.5f + 0.5f));
            var y = 0.355f + 0.05f * Noise.At(i, 8);
            const float r = 0.0075f;
            result += head.Patch(
                Colour.Mix(skin, Colour.Hex("8A4326"), 0.6f), 0.006f, (x - r, y), (x, y + r), (x + r, y), (x, y - r));
        }
        return result;
    }

    /// <summary>A welder's mask, pushed up.</summary>
    public static Solid WeldingMask(Colour steel, Colour window) =>
        (Profile(0.60f, steel, 0.05f, new(-0.10f, 0), new(0.02f, 0), new(0.12f, 0.26f), new(0.06f, 0.50f), new(-0.10f, 0.52f))
            + Box(0.40f, 0.17f, 0.04f, Colour.Hex("22252A"), 0.015f).At(0, 0.20f, 0.115f)
            + new Solid(
                [
                    new Face(
                        [
                            new(-0.16f, 0.235f, 0.139f), new(0.16f, 0.235f, 0.139f), new(0.16f, 0.335f, 0.139f),
                            new(-0.16f, 0.335f, 0.139f)
                        ],
                        window)
                ]))
            .Turn(x: -58).Turn(y: 180).At(0, 0.935f, -0.37f)
        + Cylinder(0.07f, 0.06f, Colour.Hex("2B2D2A"), 8).Turn(z: -90).At(0.36f, 0.80f, -0.03f).Both()
        + Box(0.03f, 0.07f, 0.36f, Colour.Hex("2B2D2A"), 0.01f).Turn(x: -18).At(0.375f, 0.80f, -0.16f).Both();

    /// <summary>Covers one eye; its cord runs around the head.</summary>
    public static Solid EyePatch(Head head, Colour colour, int side) =>
        head.Patch(
            colour, 0.045f,
            (side * 0.060f, 0.555f), (side * 0.225f, 0.555f), (side * 0.230f, 0.465f), (side * 0.150f, 0.405f),
                (side * 0.065f, 0.455f))
        + head.Ridge(colour, 0.03f, (side * 0.08f, 0.55f, 0.010f), (side * -0.08f, 0.68f, 0.010f), (side * -0.25f, 0.77f, 0.010f))
        + head.Ridge(colour, 0.03f, (side * 0.21f, 0.51f, 0.010f), (side * 0.28f, 0.53f, 0.010f));

    /// <summary>Rubber over nose and mouth, with a filter on each side.</summary>
    public static Solid Respirator(Head head, Colour rubber, Colour filter) =>
        head.Shell(
            rubber,
            (a, y) => MathF.Min(0.37f - 0.10f * MathF.Abs(a) / 50 - y, (58 - MathF.Abs(a)) / 100),
            (a, y) => 0.05f + MathF.Max(0, 1 - MathF.Abs(a) / 36) * 0.10f, 0, 1, 0.05f, 30, 0.03f)
        + (Cylinder(0.10f, 0.10f, filter, 10, chamfer: 0.02f) + Cylinder(0.07f, 0.02f, filter.Dark(0.35f), 8).At(0, 0.10f, 0))
            .Turn(x: -78).Turn(y: -48).At(0.19f, 0.14f, -0.38f).Both()
        + Cylinder(0.07f, 0.06f, filter.Dark(0.2f), 8, chamfer: 0.015f).Turn(x: -88).At(0, 0.15f, -0.53f);
}
