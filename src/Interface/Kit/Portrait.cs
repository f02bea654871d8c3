namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using SkiaSharp;

public enum Side
{
    Own,
    Enemy,
    Ally,
    Neutral,
}

/// <summary>
/// The face of someone whom the game knows by name only. A name always has the same one; the wall behind it shows the side.
/// </summary>
/// <param name="side">None where he stands before something else.</param>
public sealed class Portrait(string name, Side? side = Side.Own) : DrawnSprite, IEquatable<Portrait>
{
    readonly int face = Faces.Of(name);

    (int Face, Side? Wall) Look => (face, side);

    public bool Equals(Portrait? other) => other is not null && other.Look == Look;

    public override bool Equals(object? other) => Equals(other as Portrait);

    public override int GetHashCode() => Look.GetHashCode();

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        var wall = side switch
        {
            Side.Own => Wall.Steel,
            Side.Enemy => Wall.Red,
            Side.Ally => Wall.Green,
            Side.Neutral => Wall.Sand,
            _ => null,
        };
        wall?.PaintOn(canvas, size);
        if (Assets.Current.Find<Texture>(Faces.PictureOf(face)) is not { } person)
            return;
        var form = new SKImageInfo(person.Width, person.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var picture = SKImage.FromPixelCopy(form, person.Pixels);
        // All of the head is seen; shoulders may be cut off.
        var scale = Math.Max(size.X / person.Width, Math.Min(size.X * 1.2f / person.Width, size.Y / person.Height));
        var (width, height) = (person.Width * scale, person.Height * scale);
        canvas.DrawImage(
            picture,
            SKRect.Create((size.X - width) / 2, Math.Min(0, (size.Y - height) * 0.3f), width, height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }
}
