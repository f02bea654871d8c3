namespace Kelvarn.Troops;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>The picture of a troop in the colour of enemies: what is blue on the player's own is red.</summary>
sealed class EnemyPaint(Texture picture) : DrawnSprite, IEquatable<EnemyPaint>
{
    Texture Picture => picture;

    public override Vector2 NaturalSize => new(picture.Width, picture.Height);

    public static Sprite? On(Sprite? own) => own is TextureSprite { Piece: null } sprite ? new EnemyPaint(sprite.Texture) : own;

    public bool Equals(EnemyPaint? other) => other?.Picture == picture;

    public override bool Equals(object? other) => Equals(other as EnemyPaint);

    public override int GetHashCode() => picture.GetHashCode();

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        var points = picture.Pixels.ToArray();
        for (var i = 0; i < points.Length; i += 4)
        {
            var (red, green, blue) = (points[i], points[i + 1], points[i + 2]);
            var excess = blue - red;
            if (excess <= 0)
                continue;
            // The bluer it is, the redder it becomes; greys stay as they are.
            (points[i], points[i + 1], points[i + 2]) =
                (blue, (byte)Math.Max(0, green - excess * 7 / 10), (byte)Math.Max(0, red - excess * 3 / 10));
        }
        var form = new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var dyed = SKImage.FromPixelCopy(form, points);
        canvas.DrawImage(dyed, SKRect.Create(size.X, size.Y), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }
}
