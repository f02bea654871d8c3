namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>Stretches a piece of a texture over an area in up to nine parts, so that its border keeps its size.</summary>
static class Slices
{
    /// <param name="source">In points of the texture from its upper left: Min is the upper left corner,
    /// Max the lower right.</param>
    /// <param name="border">In points of the texture.</param>
    /// <param name="unit">Units for each point.</param>
    public static void Draw(
        Shape shape,
        Texture texture,
        Area source,
        Edges border,
        float unit,
        Area area,
        Colour top,
        Colour bottom,
        bool hollow = false)
    {
        var scale = new Vector2(1f / texture.Width, 1f / texture.Height);
        // An area smaller than the border squeezes it.
        var squeezeX = Math.Min(1, area.Width / Math.Max(border.Size.X * unit, 1e-3f)) * unit;
        var squeezeY = Math.Min(1, area.Height / Math.Max(border.Size.Y * unit, 1e-3f)) * unit;
        Span<float> x = [area.Left, area.Left + border.Left * squeezeX, area.Right - border.Right * squeezeX, area.Right];
        Span<float> y = [area.Top, area.Top - border.Top * squeezeY, area.Bottom + border.Bottom * squeezeY, area.Bottom];
        Span<float> u = [source.Min.X, source.Min.X + border.Left, source.Max.X - border.Right, source.Max.X];
        Span<float> v = [source.Min.Y, source.Min.Y + border.Top, source.Max.Y - border.Bottom, source.Max.Y];
        for (var row = 0; row < 3; row++)
        {
            if (y[row] <= y[row + 1])
                continue;
            var upper = Colour.Mix(top, bottom, (area.Top - y[row]) / area.Height);
            var lower = Colour.Mix(top, bottom, (area.Top - y[row + 1]) / area.Height);
            for (var column = 0; column < 3; column++)
            {
                if (x[column + 1] <= x[column] || (hollow && row == 1 && column == 1))
                    continue;
                shape.Add(
                    texture,
                    new(new(x[column], y[row + 1]), new(x[column + 1], y[row])),
                    new Vector2(u[column], v[row]) * scale,
                    new Vector2(u[column + 1], v[row + 1]) * scale,
                    upper,
                    lower);
            }
        }
    }
}
