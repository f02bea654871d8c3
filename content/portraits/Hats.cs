namespace Kelvarn.Content.Portraits;

using System.Numerics;
using Kelvarn.Content.Models;
using Kelvarn.Engine;
using static Kelvarn.Content.Models.Shapes;

/// <summary>Hats and helmets that make an outline of their own.</summary>
static class Hats
{
    /// <summary>A brim on all sides, and a crown that is flat on top or round.</summary>
    public static Solid Brimmed(Colour felt, Colour ribbon, float brim = 0.30f, float crown = 0.30f, bool isRound = false)
    {
        var rim = Loft(
            felt.Dark(0.06f),
            Level(0.80f, Oval(0.36f + brim, 0.44f + brim)), Level(0.825f, Oval(0.36f + brim, 0.44f + brim)),
                Level(0.87f, Oval(0.38f, 0.46f)));
        var top = isRound
            ? Loft(
                felt,
                Level(0.82f, Oval(0.375f, 0.455f)), Level(0.82f + crown * 0.5f, Oval(0.365f, 0.44f)),
                Level(0.82f + crown * 0.85f, Oval(0.27f, 0.33f)), Level(0.82f + crown, Oval(0.10f, 0.13f)))
            : Loft(
                felt,
                Level(0.82f, Oval(0.375f, 0.455f)), Level(0.82f + crown * 0.9f, Oval(0.33f, 0.40f)),
                    Level(0.82f + crown, Oval(0.27f, 0.33f)));
        var band = Loft(ribbon, Level(0.855f, Oval(0.383f, 0.463f)), Level(0.925f, Oval(0.378f, 0.456f)));
        return (rim + top + band).Turn(x: -5).At(0, 0.02f, 0.03f);
    }

    /// <summary>Steel down to the ears, with a strap under the chin.</summary>
    public static Solid Helmet(Head head, Colour steel, Colour strap) =>
        head.Shell(
            steel, (a, y) => y - Edge(a, 0.79f, 0.50f), (a, y) => 0.085f + 0.03f * MathF.Max(0, y - 0.8f), 0, 1, 0.06f, 26, 0.10f)
        + Wear.Band(head, steel.Dark(0.18f), 0.775f, 0.815f, 0.115f)
        + Pipe(
            0.016f, strap, 5, new(0.37f, 0.44f, -0.04f), new(0.30f, 0.10f, -0.16f), new(0.14f, -0.045f, -0.27f),
            new(-0.01f, -0.05f, -0.30f)).Both();

    /// <summary>A brush from the forehead to the neck.</summary>
    public static Solid Crest(Colour colour, float height) => Enumerable.Range(0, 9).Aggregate(Solid.Nothing, (all, i) =>
    {
        var angle = -42 + i * 17f;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle));
        return all + Box(0.11f, height, 0.17f, Head.Toned(colour, 1 + 0.09f * Noise.At(i, 4)), 0.02f, 0.8f, 1.25f)
            .Turn(x: angle).At(0, 0.53f + 0.53f * cos, 0.02f + 0.52f * sin);
    });

    /// <summary>A pilot's, with its glass pushed up.</summary>
    public static Solid Pilot(Head head, Colour shell, Colour glass) =>
        head.Shell(shell, (a, y) => y - Edge(a, 0.80f, 0.12f), (_, _) => 0.10f, 0, 1, 0.06f, 26, 0.10f)
        + Wear.Band(head, glass, 0.83f, 0.965f, 0.135f, 0.02f)
        + (
            Cylinder(0.12f, 0.06f, shell.Dark(0.2f), 10, chamfer: 0.02f)
                + Cylinder(0.06f, 0.08f, glass, 8)).Turn(z: -90).At(0.42f,
                0.44f, 0.03f).Both();

    /// <summary>Round and white, its edge turned up.</summary>
    public static Solid Sailor(Colour cloth, Colour ribbon) =>
        (Loft(ribbon, Level(0.80f, Oval(0.385f, 0.465f)), Level(0.845f, Oval(0.385f, 0.465f)))
        + Loft(
            cloth.Dark(0.05f), Level(0.84f, Oval(0.38f, 0.46f)), Level(0.99f, Oval(0.46f, 0.54f)),
            Level(1.0f, Oval(0.40f, 0.48f)))
        + Loft(cloth, Level(0.93f, Oval(0.37f, 0.45f)), Level(1.05f, Oval(0.32f, 0.40f)), Level(1.09f, Oval(0.18f, 0.23f))))
        .Turn(x: -9, z: 7).At(0.02f, 0.02f, 0.05f);

    /// <summary>Cloth wound high, with a stone in front.</summary>
    public static Solid Turban(Colour cloth, Colour stone) =>
        (Clothes.Scarf(cloth, 0.105f, 3, 4).Scale(1.24f, 1.15f, 1.42f).Turn(x: 184).At(0, 0.72f, 0.05f)
        + Loft(
            cloth.Dark(0.08f), Level(0.90f, Oval(0.36f, 0.44f)), Level(1.20f, Oval(0.30f, 0.36f)),
            Level(1.28f, Oval(0.12f, 0.15f))))
        + Cylinder(0.055f, 0.05f, stone, 6, chamfer: 0.015f).Turn(x: -80).At(0, 0.93f, -0.53f);

    /// <summary>A knitted cap, its edge folded up.</summary>
    public static Solid Knitted(Head head, Colour wool) =>
        head.Shell(
            wool, (a, y) => y - Edge(a, 0.80f, 0.58f), (_, y) => 0.07f + 0.10f * MathF.Max(0, y - 0.8f), 0.08f, 3, 0.06f, 26,
            0.07f)
        + head.Shell(
            wool.Light(0.12f), (a, y) => MathF.Min(y - Edge(a, 0.77f, 0.56f), Edge(a, 0.87f, 0.66f) - y), (_, _) => 0.105f, 0.10f,
            5, 0.05f, 30, 0.10f);

    /// <summary>A cap that sits lower at the ears than over the eyes.</summary>
    static float Edge(float angle, float front, float side)
    {
        var at = MathF.Abs(angle);
        return at < 46 ? front : at < 68 ? front + (side - front) * (at - 46) / 22 : side;
    }

    static Vector2[] Oval(float width, float depth) =>
        [.. Circle(1, 18).Select(point => new Vector2(point.X * width, point.Y * depth))];
}
