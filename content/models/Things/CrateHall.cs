/*
 * Lays out a still scene in one body: a floor of 13 by 14 slabs around the origin, and behind it a
 * row of nine stacks of containers.
 */
namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>Where crates are opened: a dim hall full of other crates. The floor is lit by what bursts open on it.</summary>
static class CrateHall
{
    public static Sketch Build()
    {
        var body = new Part("body");
        for (var i = -6; i <= 6; i++)
        {
            for (var j = -3; j < 11; j++)
            {
                // Falls from 1 at the origin to 0 at a distance of 9; a slab 2 away gets 0.78,
                // squared 0.6.
                var near = 1 - Math.Clamp(new Vector2(i * 2, j * 2).Length() / 9, 0, 1);
                var stone = Colour.Mix(Colour.Hex("39454C"), Colour.Hex("B4844A"), near * near * 0.8f).Tone(0.05f * Noise.At(i, j));
                body.Add(Box(1.96f, 0.1f, 1.96f, stone, 0.03f).At(i * 2, -0.1f, j * 2));
            }
        }
        for (var i = 0; i < 9; i++)
        {
            // Heights repeat as 3, 2, 1, in step with the colours below.
            for (var level = 0; level < 1 + (i * 5 + 2) % 3; level++)
            {
                var colour = (i % 3) switch { 0 => Roof, 1 => Own.Dark(0.35f), _ => Olive.Dark(0.2f) };
                body.Add(Site.Container(colour).Scale(1.5f).Turn(y: 90 + 6 * Noise.At(i, level)).At((i - 4) * 6.9f, level * 2.86f, 13));
            }
        }
        return new Sketch(body);
    }
}
