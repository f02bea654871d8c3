namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>The wall behind people: lit where they stand, in the colour of their side.</summary>
public sealed class Wall(string near, string far) : DrawnSprite
{
    public static readonly Wall
        Steel = new("5B6B74", "2B353B"),
        Green = new("66794F", "262F24"),
        Red = new("7C4A42", "2B1A18"),
        Sand = new("8A7A5C", "332C20");

    public void PaintOn(SKCanvas canvas, Vector2 size)
    {
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(
                new(size.X * 0.42f, size.Y * 0.42f),
                Math.Max(size.X, size.Y) * 0.75f,
                [SKColor.Parse(near), SKColor.Parse(far)],
                SKShaderTileMode.Clamp),
        };
        canvas.DrawPaint(paint);
    }

    protected override void Paint(SKCanvas canvas, Vector2 size) => PaintOn(canvas, size);
}
