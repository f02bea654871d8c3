namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>Where heroes show themselves with their machines: a turntable in a workshop.</summary>
static class HeroStage
{
    const int Plates = 16;

    public static Sketch Build()
    {
        var body = new Part("body");
        var floor = Roof.Dark(0.25f);
        body.Add(
            Cylinder(4.98f, 0.30f, DarkSteel, 32, chamfer: 0.06f).At(0, -0.62f, 0),
            Cylinder(4.66f, 0.34f, floor.Light(0.06f), 32, chamfer: 0.07f).At(0, -0.36f, 0),
            Cylinder(1.38f, 0.02f, floor.Light(0.38f), Plates).At(0, -0.01f, 0));
        // Plates like pieces of a cake, each of its own tone.
        for (var i = 0; i < Plates; i++)
        {
            var tone = floor.Light(0.10f + 0.035f * Noise.At(i, 3));
            body.Add(new Solid(
            [
                Piece(i, 1.4f, 2.8f, tone.Light(0.22f)),
                Piece(i, 2.8f, 4.1f, tone.Light(0.08f)),
                Piece(i, 4.14f, 4.48f, i % 2 == 0 ? Concrete : DarkSteel.Light(0.05f)),
            ]));
        }
        // The lamps in the rim are lit whatever the light.
        body.Add(new Part("lamps") { Shading = Shading.Unlit })
            .Add(Box(0.62f, 0.07f, 0.05f, Signal.Light(0.45f), 0).At(0, -0.50f, -4.98f).Around(Plates));
        return new Sketch(body);
    }

    static Face Piece(int number, float inner, float outer, Colour colour)
    {
        var (a, b) = (MathF.Tau * number / Plates, MathF.Tau * (number + 1) / Plates);
        return new Face([At(a, inner), At(a, outer), At(b, outer), At(b, inner)], colour);

        static Vector3 At(float angle, float radius) => new(MathF.Cos(angle) * radius, 0, -MathF.Sin(angle) * radius);
    }
}
