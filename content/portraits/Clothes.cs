/*
 * Makes garments as solids around a neck that stands near the origin, with the front towards -z.
 * Torso is the base, and Jacket adds lapels to it; collars, scarves, plates and straps are
 * separate solids to be added on top. Their positions are fixed numbers that fit the Torso's
 * levels, so a changed level there can leave them floating or sunk.
 */
namespace Kelvarn.Content.Portraits;

using System.Numerics;
using Kelvarn.Content.Models;
using Kelvarn.Engine;

/// <summary>What people wear below the head. Chins are at height 0, shoulders at -0.4.</summary>
static class Clothes
{
    /// <summary>
    /// Width and depth are half measures. The power below 1 moves points outwards in x, 0.5 to
    /// about 0.55, which makes the flanks fuller than an ellipse. Sign and Abs are needed, as a
    /// negative number to this power is NaN.
    /// </summary>
    static Vector2[] Oval(float width, float depth, int sides = 16) =>
        [.. Shapes.Circle(1, sides).Select(point => new Vector2(
            MathF.Sign(point.X) * MathF.Pow(MathF.Abs(point.X), 0.85f) * width, point.Y * depth))];

    /// <summary>
    /// Levels run from the bottom up. The shoulder factor widens all but the topmost, which has to
    /// keep fitting the neck, and also moves the arms: at 1.2 they sit at 0.816 instead of 0.68.
    /// One arm is built and mirrored.
    /// </summary>
    public static Solid Torso(Colour colour, float shoulders = 1) => Shapes.Loft(
        colour,
        Shapes.Level(-1.7f, Oval(0.74f * shoulders, 0.40f)),
        Shapes.Level(-0.95f, Oval(0.86f * shoulders, 0.42f)),
        Shapes.Level(-0.60f, Oval(0.86f * shoulders, 0.39f)),
        Shapes.Level(-0.43f, Oval(0.70f * shoulders, 0.33f)),
        Shapes.Level(-0.30f, Oval(0.42f * shoulders, 0.26f)),
        Shapes.Level(-0.20f, Oval(0.24f, 0.22f))).At(0, 0, 0.08f)
        + Shapes.Loft(
            colour.Dark(0.05f),
            Shapes.Level(-1.9f, Oval(0.17f, 0.20f, 10)), Shapes.Level(-1.2f, Oval(0.20f, 0.24f, 10)),
                Shapes.Level(-0.86f, Oval(0.22f, 0.26f, 10)), Shapes.Level(-0.66f, Oval(0.13f, 0.18f, 10)))
            .Turn(z: 7).At(0.68f * shoulders, 0.02f, 0.07f).Both();

    /// <summary>An open collar of two lapels.</summary>
    public static Solid Lapels(Colour colour, Colour shirt) =>
        new Solid([new Face([new(-0.21f, -0.22f, -0.235f), new(0.21f, -0.22f, -0.235f), new(0, -0.76f, -0.395f)], shirt)])
        + new Solid(
        [
            new Face(
                [new(0.15f, -0.13f, -0.20f), new(0.30f, -0.20f, -0.18f), new(0.33f, -0.48f, -0.375f), new(0.0f, -0.82f, -0.42f)],
                colour),
            new Face([new(0.15f, -0.13f, -0.20f), new(0.25f, -0.08f, 0.05f), new(0.30f, -0.20f, -0.18f)], colour.Light(0.06f)),
        ]).Both();

    /// <summary>
    /// The opening is given to each side of the front, so 24 leaves 48 degrees free.
    /// </summary>
    public static Solid HighCollar(Colour colour, float height = 0.16f, float open = 24) =>
        Ring(colour, 0.25f, 0.30f, -0.28f, height, open);

    /// <summary>A band around the neck that is open in front.</summary>
    public static Solid Ring(Colour colour, float inner, float outer, float y, float height, float open)
    {
        var faces = new List<Face>();
        const int steps = 12;
        Vector3 P(int i, float r, float up)
        {
            // Angle 0 is the front. With 24 open, the points run from 24 to 336 in twelve steps of
            // 26 degrees.
            var angle = float.DegreesToRadians(open + (360 - 2 * open) * i / steps);
            // The cosine term lowers the front by 0.05 and raises the back by as much, as a collar
            // sits.
            return new Vector3(-MathF.Sin(angle) * r, y + up - 0.05f * MathF.Cos(angle), -MathF.Cos(angle) * r * 0.95f + 0.06f);
        }
        // Outside, top and inside for each step; there is no underside. The outside flares by 12 %
        // at its foot.
        for (var i = 0; i < steps; i++)
        {
            faces.Add(
                new Face(
                    [P(i, outer * 1.12f, 0), P(i, outer, height), P(i + 1, outer, height), P(i + 1, outer * 1.12f, 0)], colour));
            faces.Add(
                new Face(
                    [P(i, outer, height), P(i, inner, height), P(i + 1, inner, height), P(i + 1, outer, height)],
                    colour.Light(0.08f)));
            faces.Add(
                new Face([P(i, inner, height), P(i, inner, 0), P(i + 1, inner, 0), P(i + 1, inner, height)], colour.Dark(0.2f)));
        }
        // The band isn't closed, so both ends get a face that hides its hollow inside.
        foreach (var i in new[] { 0, steps })
            faces.Add(
                new Face(
                    [P(i, outer * 1.12f, 0), P(i, outer, height), P(i, inner, height), P(i, inner, 0)], colour.Light(0.04f)));
        return new Solid(faces);
    }

    /// <summary>Cloth wound around the neck.</summary>
    public static Solid Scarf(Colour colour, float thick = 0.10f, int turns = 2, int seed = 1)
    {
        var result = Solid.Nothing;
        // Each turn is a closed tube, 0.055 wider and 0.12 lower than the one before.
        for (var t = 0; t < turns; t++)
        {
            const int sides = 14;
            var faces = new List<Face>();
            Vector3 P(int i, int j)
            {
                var around = MathF.Tau * i / sides;
                var (sin, cos) = MathF.SinCos(MathF.Tau * j / 6);
                // The noise takes i and j modulo their counts, so point 14 gets the same bump as
                // point 0 and the tube closes without a gap.
                var r = 0.27f + t * 0.055f + cos * thick * (1 + 0.25f * Noise.At(i % sides + seed * 9, j % 6 + t * 7));
                // Hangs 0.07 lower in front and sits as much higher at the back.
                var y = -0.15f - t * 0.12f + sin * thick * 0.85f - 0.07f * MathF.Cos(around) + 0.02f
                    * Noise.At(i % sides + seed, t);
                return new Vector3(-MathF.Sin(around) * r * 1.08f, y, -MathF.Cos(around) * r + 0.05f);
            }
            for (var i = 0; i < sides; i++)
            {
                for (var j = 0; j < 6; j++)
                    faces.Add(
                        new Face(
                            [P(i, j), P(i, j + 1), P(i + 1, j + 1), P(i + 1, j)],
                            Head.Toned(colour, 1 + 0.05f * Noise.At(i + seed, j))));
            }
            result += new Solid(faces);
        }
        return result;
    }

    /// <summary>A plate on each shoulder.</summary>
    public static Solid Shoulders(Colour colour, float size = 1, float wide = 1) =>
        (Shapes.Box(0.44f * size, 0.10f, 0.52f * size, colour, 0.035f, 0.8f).Turn(z: -24).At(0.66f * wide, -0.50f, 0.06f)
        + Shapes.Box(
            0.36f * size, 0.08f, 0.46f * size, colour.Dark(0.08f), 0.03f,
            0.9f).Turn(z: -48).At(0.86f * wide, -0.68f, 0.06f)).Both();

    /// <summary>
    /// Stars follow the slope of the plate: 0.038 down for 0.085 outwards is about 24 degrees, the
    /// same as the turn. Change them together. With 0 stars only the plates remain.
    /// </summary>
    public static Solid Epaulettes(Colour colour, int stars, Colour gold) =>
        (Shapes.Box(0.34f, 0.035f, 0.17f, colour, 0.012f).Turn(z: -24).At(0.52f, -0.395f, 0.04f)
        + Enumerable.Range(0, stars).Aggregate(Solid.Nothing, (all, i) =>
            all
                + Shapes.Cylinder(0.032f, 0.02f, gold, 5).Turn(z: -24).At(
                    0.44f + i * 0.085f, -0.335f - i * 0.038f, 0.0f))).Both();

    /// <summary>A pocket, a strap, a patch: a plate on the chest.</summary>
    public static Solid Plate(Colour colour, float x, float y, float width, float height, float turn = 0) =>
        Shapes.Box(width, height, 0.05f, colour, 0.015f).Turn(x: 10, y: x * 28, z: turn).At(x, y, -0.33f + x * x * 0.18f);

    /// <summary>
    /// Side is 1 or -1 and names the shoulder; the strap crosses to the other side of the chest. It
    /// is a single face whose winding flips with side, which BustPicture allows for by turning
    /// normals towards the eye.
    /// </summary>
    public static Solid Strap(Colour colour, float side) => new([
        new Face(
            [
                new(side * 0.30f, -0.33f, -0.22f), new(side * 0.42f, -0.37f, -0.20f), new(side * -0.16f, -1.2f, -0.385f),
                new(side * -0.34f, -1.2f, -0.385f)
            ],
            colour),
    ]);

    public static Solid Jacket(Colour colour) => Torso(colour) + Lapels(colour.Dark(0.12f), Colour.Hex("3A3F3A"));
}
