namespace Kelvarn.Engine;

using System.Numerics;
using SkiaSharp;

/// <summary>What is drawn of a letter: itself, or what lies behind it.</summary>
enum GlyphKind
{
    Letter,
    Bold,
    Shadow,
    Edge,
}

/// <summary>Letters in the atlas, each drawn once at the size in which the window shows it.</summary>
sealed class Glyphs
{
    /// <summary>Places between two points of the display at which a letter may begin.</summary>
    const int Steps = 4;

    /// <summary>Larger ones are enlarged from this.</summary>
    const int LargestSize = 160;

    readonly Dictionary<(Letter Letter, int Size, int Kind), Glyph> glyphs = [];
    int age;

    public static Glyphs Current => Game.Current.GetOrCreate<Glyphs>();

    public void Draw(Shape shape, in SetCharacter character, Vector2 place, Colour colour, GlyphKind kind)
    {
        var size = character.Size * shape.PixelsPerUnit;
        var drawn = Math.Clamp((int)MathF.Round(size * 4) / 4f, 1, LargestSize);
        var unit = size > LargestSize ? character.Size / LargestSize : 1 / shape.PixelsPerUnit;
        var point = place / unit;
        var step = (int)MathF.Floor((point.X - MathF.Floor(point.X)) * Steps);
        var left = MathF.Floor(point.X);
        if (kind == GlyphKind.Letter && character.IsBold)
            kind = GlyphKind.Bold;
        var glyph = Find(character.Letter!, drawn, step, kind);
        var upperLeft = new Vector2(left + glyph.Left, MathF.Round(point.Y) + glyph.Top) * unit;
        var (patch, width, height) = (glyph.Patch, glyph.Patch.Width * unit, glyph.Patch.Height * unit);
        if (kind is GlyphKind.Shadow or GlyphKind.Edge)
            colour = Colour.Black.Fade(colour.A / 255f);
        shape.Add(
            patch.Texture,
            new(new(upperLeft.X, upperLeft.Y - height), new(upperLeft.X + width, upperLeft.Y)),
            patch.UpperLeft,
            patch.LowerRight,
            colour);
    }

    Glyph Find(Letter letter, float size, int step, GlyphKind kind)
    {
        if (age != Atlas.Current.Age)
        {
            age = Atlas.Current.Age;
            glyphs.Clear();
        }
        var key = (letter, (int)(size * 4), step + Steps * (int)kind);
        if (glyphs.TryGetValue(key, out var glyph))
            return glyph;
        var bounds = letter.Outline!.Bounds;
        var (line, blur) = kind switch
        {
            GlyphKind.Bold => (0.03f, 0f),
            GlyphKind.Shadow => (0.06f, 0.05f),
            GlyphKind.Edge => (0.17f, 0f),
            _ => default,
        };
        // A blur is still seen at twice its width.
        var rim = 1 + size * (line / 2 + blur * 2);
        var left = (int)MathF.Floor(bounds.Left * size - rim);
        var top = (int)MathF.Floor(bounds.Top * size - rim);
        var width = (int)MathF.Ceiling(bounds.Right * size + rim) + 1 - left;
        var height = (int)MathF.Ceiling(bounds.Bottom * size + rim) + 1 - top;
        var patch = Atlas.Current.Draw(
            width, height, (letter, size, shift: (float)step / Steps, left, top, line, blur), static (canvas, it) =>
            {
                using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
                canvas.Translate(it.shift - it.left, -it.top);
                canvas.Scale(it.size);
                if (it.line > 0)
                    (paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (SKPaintStyle.StrokeAndFill, it.line, SKStrokeJoin.Round);
                if (it.blur > 0)
                    paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, it.blur);
                canvas.DrawPath(it.letter.Outline, paint);
            });
        return glyphs[key] = new(patch, left, -top);
    }

    /// <param name="Left">From the pen to the left edge of the patch, in points.</param>
    /// <param name="Top">From the baseline up to its upper edge.</param>
    readonly record struct Glyph(Patch Patch, int Left, int Top);
}
