namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>Light that falls in rays from behind a thing that the player gets, learns or wins.</summary>
public sealed class Rays : DrawnSprite, IEquatable<Rays>
{
    /// <summary>Something that grows: the next level of a building.</summary>
    public static readonly Rays Blue = new() { Near = Colour.Hex("79ADDA"), Far = Colour.Hex("1D3552") };

    /// <summary>Something that is learnt or found.</summary>
    public static readonly Rays Sand = new() { Near = Colour.Hex("B59F6C"), Far = Colour.Hex("3B3222") };

    /// <summary>Something that is done every day.</summary>
    public static readonly Rays Steel = new() { Near = Colour.Hex("7E9FBE"), Far = Colour.Hex("22364A") };

    public required Colour Near { get; init; }

    public required Colour Far { get; init; }

    /// <summary>Where they come from, in shares of width and height from the upper left.</summary>
    public Vector2 From { get; init; } = new(0.5f, 0.5f);

    public int Count { get; init; } = 16;

    /// <summary>The same light from another place.</summary>
    public Rays At(float x, float y) => new() { Near = Near, Far = Far, From = new(x, y), Count = Count };

    public bool Equals(Rays? other) =>
        other is not null && (Near, Far, From, Count) == (other.Near, other.Far, other.From, other.Count);

    public override bool Equals(object? other) => Equals(other as Rays);

    public override int GetHashCode() => HashCode.Combine(Near, Far, From, Count);

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        var middle = new SKPoint(size.X * From.X, size.Y * From.Y);
        var reach = size.Length();
        using var paint = new SKPaint { IsAntialias = true };
        using (var ground = SKShader.CreateRadialGradient(
            middle, reach * 0.62f, [Of(Near), Of(Far)], SKShaderTileMode.Clamp))
        {
            paint.Shader = ground;
            canvas.DrawRect(0, 0, size.X, size.Y, paint);
        }
        using var light = SKShader.CreateRadialGradient(
            middle, reach * 0.7f, [new(0x30FFFFFF), new(0x00FFFFFF)], SKShaderTileMode.Clamp);
        paint.Shader = light;
        using var builder = new SKPathBuilder();
        for (var i = 0; i < Count; i++)
        {
            var (angle, half) = ((i + 0.25f) * MathF.Tau / Count, MathF.PI / Count / 2);
            builder.MoveTo(middle);
            builder.LineTo(middle.X + reach * MathF.Cos(angle - half), middle.Y + reach * MathF.Sin(angle - half));
            builder.LineTo(middle.X + reach * MathF.Cos(angle + half), middle.Y + reach * MathF.Sin(angle + half));
            builder.Close();
        }
        using var rays = builder.Detach();
        canvas.DrawPath(rays, paint);
    }

    static SKColor Of(Colour colour) => new(colour.R, colour.G, colour.B, colour.A);
}
