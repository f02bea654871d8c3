namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>Trodden ground under whatever stands on the map, one for each climate. The map makes it as wide as what stands on it.</summary>
static class Plots
{
    const int Sides = 14;

    public static Sketch Grassland() => Build(Colour.Hex("7C7440"), Sand.Dark(0.12f), DarkConcrete);

    public static Sketch Desert() => Build(Colour.Hex("B99062"), Colour.Hex("A98359"), Colour.Hex("A97B52"));

    public static Sketch Arctic() => Build(Colour.Hex("C3CDD2"), Colour.Hex("A3ADB0"), Colour.Hex("DDE5E8"));

    /// <param name="edge">Between the land and what is trodden.</param>
    /// <param name="heaps">What was cleared away.</param>
    static Sketch Build(Colour edge, Colour trodden, Colour heaps)
    {
        var body = new Part("body").Add(
            Loft(edge, Level(-0.25f, Rough(4.2f, 1)), Level(0.03f, Rough(3.9f, 1))),
            Loft(trodden, Level(0, Rough(3.5f, 4)), Level(0.07f, Rough(3.35f, 4))),
            Loft(trodden.Dark(0.1f), Level(0, Rough(2.2f, 9)), Level(0.1f, Rough(2.1f, 9))).At(0.3f, 0, -0.9f));
        for (var i = 0; i < 7; i++)
        {
            var size = 0.3f + MathF.Abs(Noise.At(i, 12)) * 0.25f;
            body.Add(Cone(size, size * 0.8f, heaps.Tone(Noise.At(i, 5) * 0.1f), 5).Turn(y: i * 50).At(0, -0.04f, 3.72f + Noise.At(i, 8) * 0.12f)
                .Turn(y: i * 137.5f));
        }
        return new Sketch(body);
    }

    /// <summary>Round, but nobody drew it.</summary>
    static Vector2[] Rough(float radius, int seed) =>
        [.. Circle(radius, Sides).Select((corner, i) => corner * (1 + Noise.At(i, seed) * 0.07f))];
}
