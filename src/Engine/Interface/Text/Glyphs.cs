namespace Kelvarn.Engine;

using System.Numerics;
using SkiaSharp;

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

    public void Draw(Shape shape, in SetCharacter character, Vector2 place, Colour colour, bool isShadow)
    {
        var size = character.Size * shape.PixelsPerUnit;
        var drawn = Math.Clamp((int)MathF.Round(size * 4) / 4f, 1, LargestSize);
        var unit = size > LargestSize ? character.Size / LargestSize : 1 / shape.PixelsPerUnit;
        var point = place / unit;
        var step = (int)MathF.Floor((point.X - MathF.Floor(point.X)) * Steps);
        var left = MathF.Floor(point.X);
        var glyph = Find(character.Letter!, drawn, step, character.IsBold, isShadow);
        var upperLeft = new Vector2(left + glyph.Left, MathF.Round(point.Y) + glyph.Top) * unit;
        var (patch, width, height) = (glyph.Patch, glyph.Patch.Width * unit, glyph.Patch.Height * unit);
        if (isShadow)
            colour = Colour.Black.Fade(colour.A / 255f);
        shape.Add(
            patch.Texture,
            new(new(upperLeft.X, upperLeft.Y - height), new(upperLeft.X + width, upperLeft.Y)),
            patch.UpperLeft,
            patch.LowerRight,
            colour);
    }

    Glyph Find(Letter letter, float size, int step, bool isBold, bool isShadow)
    {
        if (age != Atlas.Current.Age)
        {
            age = Atlas.Current.Age;
            glyphs.Clear();
        }
        var key = (letter, (int)(size * 4), step | (isBold ? Steps : 0) | (isShadow ? Steps * 2 : 0));
        if (glyphs.TryGetValue(key, out var glyph))
            return glyph;
        var bounds = letter.Outline!.Bounds;
        var rim = isShadow ? 2 + size * 0.12f : isBold ? 1 + size * 0.02f : 1;
        var left = (int)MathF.Floor(bounds.Left * size - rim);
        var top = (int)MathF.Floor(bounds.Top * size - rim);
        var width = (int)MathF.Ceiling(bounds.Right * size + rim) + 1 - left;
        var height = (int)MathF.Ceiling(bounds.Bottom * size + rim) + 1 - top;
        var patch = Atlas.Current.Draw(
            width, height, (letter, size, shift: (float)step / Steps, left, top, isBold, isShadow), static (canvas, it) =>
            {
                using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
                canvas.Translate(it.shift - it.left, -it.top);
                canvas.Scale(it.size);
                if (it.isBold || it.isShadow)
                {
                    paint.Style = SKPaintStyle.StrokeAndFill;
                    paint.StrokeWidth = it.isShadow ? 0.06f : 0.03f;
                }
                if (it.isShadow)
                    paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 0.05f);
                canvas.DrawPath(it.letter.Outline, paint);
            });
        return glyphs[key] = new(patch, left, -top);
    }

    /// <param name="Left">From the pen to the left edge of the patch, in points.</param>
    /// <param name="Top">From the baseline up to its upper edge.</param>
    readonly record struct Glyph(Patch Patch, int Left, int Top);
}
