/*
 * Paint goes through the canvases of the stage's picture in their order, leaves out those that
 * stand in the world, and hands each remaining batch to the private Paint, which draws it as
 * textured triangles with Skia. Later batches cover earlier ones, so the order must be kept.
 * ToWindow carries canvas places to pixels for corners and clip alike. Save writes the same
 * picture to a PNG file.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using System.Runtime.InteropServices;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>
/// Draws the interface of a frame into a picture, without a display: for tests that look at what the player sees.
/// </summary>
public static class PaintedWindow
{
    /// <summary>
    /// The bitmap belongs to the caller, who has to dispose it, as Save does.
    /// </summary>
    public static SKBitmap Paint(Stage stage, Colour background = default)
    {
        var size = stage.Window.Size;
        var bitmap = new SKBitmap((int)size.X, (int)size.Y, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(ToSkia(background));
        foreach (var drawing in stage.Picture.Canvases)
        {
            if (drawing.InWorld)
                continue;
            foreach (var batch in drawing.Batches)
            {
                // What cameras draw exists on a display only.
                if (batch.Texture is not RenderTexture)
                    Paint(canvas, drawing, batch, size);
            }
        }
        return bitmap;
    }

    public static void Save(Stage stage, string path, Colour background = default)
    {
        using var bitmap = Paint(stage, background);
        using var file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    static void Paint(SKCanvas canvas, CanvasDrawing drawing, CanvasBatch batch, Vector2 size)
    {
        // Corners are written out once per index, not once per vertex, so that three in a row form
        // a triangle and Skia needs no index list.
        var places = new SKPoint[batch.IndexCount];
        var sources = new SKPoint[batch.IndexCount];
        var colours = new SKColor[batch.IndexCount];
        for (var i = 0; i < batch.IndexCount; i++)
        {
            var vertex = drawing.Vertices[drawing.Indices[batch.FirstIndex + i]];
            places[i] = ToWindow(vertex.Position);
            // Skia wants texture places in pixels: a coordinate of 0.5 in a texture 256 wide
            // becomes 128.
            sources[i] = new(vertex.Coordinate.X * batch.Texture.Width, vertex.Coordinate.Y * batch.Texture.Height);
            colours[i] = ToSkia(vertex.Colour);
        }
        canvas.Save();
        if (batch.Clip is { } clip)
        {
            var (low, high) = (ToWindow(new(clip.Left, clip.Bottom)), ToWindow(new(clip.Right, clip.Top)));
            // Window y grows downwards, so the clip's top comes from high.Y. Rounding puts its
            // edges on whole pixels.
            canvas.ClipRect(new SKRect(MathF.Round(low.X), MathF.Round(high.Y), MathF.Round(high.X), MathF.Round(low.Y)));
        }
        var info = new SKImageInfo(batch.Texture.Width, batch.Texture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        // The image reads the array through a bare pointer, so the garbage collector must not move
        // it until image and shader are disposed. For that reason Free comes after the using
        // block.
        var pin = GCHandle.Alloc(batch.Texture.Pixels, GCHandleType.Pinned);
        var sampling = new SKSamplingOptions(SKFilterMode.Linear);
        using (var image = SKImage.FromPixels(info, pin.AddrOfPinnedObject(), info.RowBytes))
        using (var shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, sampling))
        using (var paint = new SKPaint { Shader = shader })
        using (var vertices = SKVertices.CreateCopy(SKVertexMode.Triangles, places, sources, colours))
            canvas.DrawVertices(vertices, SKBlendMode.Modulate, paint);
        pin.Free();
        // Takes the clip away again; otherwise it would cut the batches that follow.
        canvas.Restore();

        SKPoint ToWindow(Vector2 place)
        {
            var clip = Vector4.Transform(new Vector4(place, 0, 1), drawing.Transform);
            // From -1..1 to pixels: in a window 640 wide, x = 0 lands at 320. For y the direction
            // is turned round, so 1 is the top row.
            return new((clip.X + 1) / 2 * size.X, (1 - clip.Y) / 2 * size.Y);
        }
    }

    static SKColor ToSkia(Colour colour) => new(colour.R, colour.G, colour.B, colour.A);
}
