/*
 * Paints a white radial gradient, opaque in the middle and clear at the rim, which the colour of
 * an Image can tint.
 */
namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>Soft light around a middle, to be tinted.</summary>
public sealed class Glow : DrawnSprite
{
    public static readonly Glow White = new();

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        // From here on the canvas measures 1 by 1, so the gradient stretches with any size.
        canvas.Scale(size.X, size.Y);
        using var shader = SKShader.CreateRadialGradient(
            new(0.5f, 0.5f), 0.5f, [new(0xFFFFFFFF), new(0x80FFFFFF), new(0x00FFFFFF)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, 1, 1, paint);
    }
}
