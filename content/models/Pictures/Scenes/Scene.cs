/*
 * Paints a landscape in layers and returns it as encoded bytes. Draw renders the land and the
 * things as two separate images, then Paint lays them over a sky with disc, searchlights and
 * hills, and glows come last. See projects world points to picture points, which lines up the
 * painted layers with the rendered ones. Place and Paint also serve other pictures, and the models
 * that Place builds are kept in one static dictionary for all of them.
 */
namespace Kelvarn.Content.Models;

using System.Collections.Concurrent;
using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>Light of its own in a picture: a fire, a lamp, a window.</summary>
readonly record struct Glow(Vector3 Place, float Metres, Colour Colour);

/// <summary>The sun or the moon, in shares of the picture's width from its upper left.</summary>
readonly record struct Disc(float X, float Y, float Radius, Colour Colour, bool IsMoon = false);

/// <summary>
/// A piece of the world as a picture: sky, far hills, land and what stands there. It is drawn once, when the content is packed, so it
/// costs the game no more than any other picture.
/// </summary>
sealed record Scene(IReadOnlyList<Prop> Things)
{
    /// <summary>Metres to where the land ends in the haze.</summary>
    const float Deep = 90;

    /// <summary>
    /// Keyed by delegate: two made from the same static method are equal and share a model, while a
    /// lambda that captures something would get a new entry each time. GetOrAdd may run its factory
    /// twice when threads race, but only the Lazy that was stored is asked for its Value, so each
    /// sketch is built once. A failure is kept too and thrown again at the next use.
    /// </summary>
    static readonly ConcurrentDictionary<Func<Sketch>, Lazy<Model>> models = new();

    public int Width { get; init; } = 960;

    public int Height { get; init; } = 495;

    public Air Air { get; init; } = Air.Noon;

    public Colour Ground { get; init; } = Colour.Mix(Palette.Grass, Palette.Ally, 0.35f);

    /// <summary>
    /// Must differ from Target, and the line between them must not be vertical, or Forward or the
    /// right-hand direction in See has no length to normalise.
    /// </summary>
    public Vector3 Eye { get; init; } = new(0, 5.5f, -30);

    public Vector3 Target { get; init; } = new(0, 6.6f, 0);

    /// <summary>The view grows narrower with it.</summary>
    public float Zoom { get; init; } = 3.4f;

    /// <summary>
    /// Null leaves the sky without sun or moon.
    /// </summary>
    public Disc? Disc { get; init; }

    public IReadOnlyList<Glow> Glows { get; init; } = [];

    /// <summary>Where lights on the ground search the sky, and how far they lean to the right.</summary>
    public IReadOnlyList<(Vector3 Place, float Lean)> Searchlights { get; init; } = [];

    Vector3 Forward => Vector3.Normalize(Target - Eye);

    public byte[] Draw()
    {
        // So wide a land throws coarse shadows, also on itself: it lies in the same light from straight above, and things shade it.
        var light = Air.Light;
        // Has to come before the direction is overwritten, as it dims the sun by its height. At
        // Noon the normalised Y is about 0.78, so the red of 1.55 falls to about 1.20; after the
        // next line the factor would be 1.
        light.SunColour *= light.SunDirection.Y;
        light.SunDirection = Vector3.UnitY;
        // The land depends on this scene's camera and colours, so it is made afresh and kept out
        // of the shared models.
        var field = new Placed(Read(new Sketch(new Part("ground").Add(Land()))), Matrix4x4.Identity, Palette.Own);
        using var land = Look([field], light);
        using var things = Look(Place(Things), Air.Light);
        return Paint(Width, Height, canvas =>
        {
            // From back to front. The things are an image of their own on top of the land, so the
            // land can't hide any part of them, not even one below the ground.
            PaintSky(canvas);
            canvas.DrawImage(land, 0, 0, SKSamplingOptions.Default);
            canvas.DrawImage(things, 0, 0, SKSamplingOptions.Default);
            PaintGlows(canvas);
        });
    }

    /// <summary>
    /// Lazy: models are built while the result is enumerated, and PlaceOf needs the finished
    /// model's bounds.
    /// </summary>
    public static IEnumerable<Placed> Place(IEnumerable<Prop> things) => things.Select(thing =>
    {
        var model = models.GetOrAdd(thing.Make, make => new(() => Finish(make()))).Value;
        return new Placed(model, thing.PlaceOf(model.Bounds), thing.Side) { Wash = thing.Wash };
    });

    public static byte[] Paint(int width, int height, Action<SKCanvas> paint)
    {
        // The canvas is disposed before the bitmap is encoded, so all drawing is done by then.
        using var picture = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(picture))
        {
            canvas.Clear(SKColors.Transparent);
            paint(canvas);
        }
        using var file = picture.Encode(SKEncodedImageFormat.Webp, 88);
        return file.ToArray();
    }

    public static SKColor Of(Colour colour) => new(colour.R, colour.G, colour.B, colour.A);

    /// <summary>
    /// The caller owns the image and has to dispose it.
    /// </summary>
    SKImage Look(IEnumerable<Placed> models, Surroundings light) =>
        SKImage.FromEncodedData(new ModelPicture(models, light).Draw(Width, Height, Eye, Forward, Zoom));

    static Model Finish(Sketch sketch)
    {
        Daylight.Finish(sketch);
        return Read(sketch);
    }

    /// <summary>
    /// Goes through the written model format and back in memory, since ModelPicture takes a Model
    /// and not a Sketch.
    /// </summary>
    static Model Read(Sketch sketch) => ModelFile.Read("scene", ModelWriter.Write(sketch));

    /// <summary>Facets that fade into the haze.</summary>
    Solid Land()
    {
        const float cell = 2.6f;
        var faces = new List<Face>();
        for (var z = -28f; z < Deep; z += cell)
        {
            // As wide as the view.
            var half = MathF.Ceiling((z - Eye.Z) / Zoom * Width / Height * 1.25f / cell) * cell + 8 * cell;
            // Half the width is a whole number of cells, so rows of different width still meet in
            // the same corners. With the default camera the first row, 2 metres from the eye, gets
            // one cell for the view and 8 spare: 23.4 metres to each side.
            for (var x = -half; x < half; x += cell)
            {
                // Two triangles share the diagonal from a to c and run in the same sense, so both
                // face up.
                var (a, b, c, d) = (Corner(x, z), Corner(x, z + cell), Corner(x + cell, z + cell), Corner(x + cell, z));
                faces.Add(Facet(a, b, c));
                faces.Add(Facet(a, c, d));
            }
        }
        return new Solid(faces);

        static Vector3 Corner(float x, float z)
        {
            // The noise is taken by grid index, which absorbs the rounding errors of repeatedly
            // adding cell. Neighbouring cells thus move a shared corner alike and leave no gaps.
            var (column, row) = ((int)MathF.Round(x / cell), (int)MathF.Round(z / cell));
            return new(x + Noise.At(column, row) * 0.8f, -0.06f + Noise.At(row, column + 5) * 0.05f, z + Noise.At(row, column) * 0.8f);
        }

        Face Facet(Vector3 a, Vector3 b, Vector3 c)
        {
            var middle = (a + b + c) / 3;
            var tone = 0.06f * MathF.Sin(middle.X / 7 + 1.4f * MathF.Sin(middle.Z / 9)) + Noise.At((int)(middle.X * 3), (int)(middle.Z * 3)) * 0.03f;
            // None up to Z 14, full at 90. At Z 52 it is 0.5, which mixes in a quarter of Air.Low.
            var haze = Math.Clamp((middle.Z - 14) / (Deep - 14), 0, 1);
            return new([a, b, c], Colour.Mix(Ground.Tone(tone), Air.Low, haze * 0.5f));
        }
    }

    /// <summary>Where something in the world is in the picture, and how many points a metre has there.</summary>
    (SKPoint Place, float Metre) See(Vector3 place)
    {
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, Forward));
        var above = Vector3.Cross(Forward, right);
        var away = place - Eye;
        // Points per metre shrink with depth: by default, 3.4 * 495 / 2 / 30 gives about 28 at 30
        // metres. The lower bound of 0.1 avoids a division by zero, or a mirrored place, for
        // points beside or behind the eye.
        var metre = Zoom * Height / 2f / MathF.Max(0.1f, Vector3.Dot(away, Forward));
        return (new(Width / 2f + Vector3.Dot(away, right) * metre, Height / 2f - Vector3.Dot(away, above) * metre), metre);
    }

    void PaintSky(SKCanvas canvas)
    {
        // The row where the land ends, about 319 of 495 by default. The 2 extra points let sky and
        // hills reach under the land's edge.
        var horizon = See(new(Eye.X, 0, Deep)).Place.Y + 2;
        using var paint = new SKPaint { IsAntialias = true };
        using (var sky = SKShader.CreateLinearGradient(new(0, 0), new(0, horizon), [Of(Air.High), Of(Air.Low)], SKShaderTileMode.Clamp))
        {
            paint.Shader = sky;
            canvas.DrawPaint(paint);
        }
        // While a shader is set, the paint takes its colours from there, so it is removed before
        // plain colours are used.
        paint.Shader = null;
        for (var i = 0; Air.HasStars && i < 90; i++)
        {
            // For noise from -1 to 1 the opacity runs from 30 to 230, and the stars spread over
            // the full width and the upper 80 percent of the sky.
            paint.Color = new SKColor(0xFFDDE6FF).WithAlpha((byte)(130 + 100 * Noise.At(i, 4)));
            canvas.DrawCircle((Noise.At(i, 1) + 1) / 2 * Width, (Noise.At(i, 2) + 1) / 2 * horizon * 0.8f, 1.5f + Noise.At(i, 3) * 0.7f, paint);
        }
        if (Disc is { } disc)
            PaintDisc(canvas, paint, disc);
        foreach (var (place, lean) in Searchlights)
            PaintSearchlight(canvas, paint, See(place).Place, lean);
        // The taller, hazier range comes first, so that the lower and stronger one covers its
        // foot.
        PaintHills(canvas, paint, horizon, 0.13f, 0.3f, 3);
        PaintHills(canvas, paint, horizon, 0.07f, 0.55f, 8);
    }

    void PaintDisc(SKCanvas canvas, SKPaint paint, Disc disc)
    {
        var (middle, radius) = (new SKPoint(disc.X * Width, disc.Y * Width), disc.Radius * Width);
        var colour = Of(disc.Colour);
        using (var halo = SKShader.CreateRadialGradient(middle, radius * 1.9f, [colour.WithAlpha(150), colour.WithAlpha(0)], SKShaderTileMode.Clamp))
        {
            paint.Shader = halo;
            canvas.DrawCircle(middle, radius * 1.9f, paint);
        }
        paint.Shader = null;
        paint.Color = colour;
        canvas.DrawCircle(middle, radius, paint);
        paint.Color = Of(disc.Colour.Dark(0.12f));
        for (var i = 0; disc.IsMoon && i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // The spots wind outwards from 0.35 to 0.83 of the radius. The last has a size of
            // 0.12, so it ends at 0.95 and stays on the disc.
            var away = radius * (0.35f + 0.06f * i);
            canvas.DrawCircle(middle.X + cos * away, middle.Y + sin * away, radius * (0.06f + 0.03f * (i % 3)), paint);
        }
    }

    void PaintSearchlight(SKCanvas canvas, SKPaint paint, SKPoint foot, float lean)
    {
        // The lean is in radians from upright: -0.3 at a height of 495 ends about 146 points to
        // the left and 473 up. The gradient has the same length, so the beam has faded out where
        // the triangle ends.
        var end = new SKPoint(foot.X + MathF.Sin(lean) * Height, foot.Y - MathF.Cos(lean) * Height);
        using var light = SKShader.CreateRadialGradient(foot, Height, [new(0xC0FFF0B8), new(0x00FFF0B8)], SKShaderTileMode.Clamp);
        paint.Shader = light;
        PaintTriangle(canvas, paint, foot, new(end.X - Height * 0.14f, end.Y), new(end.X + Height * 0.14f, end.Y));
        paint.Shader = null;
    }

    /// <summary>Peaks with a light and a dark side.</summary>
    /// <param name="near">How little of the haze lies before them.</param>
    void PaintHills(SKCanvas canvas, SKPaint paint, float foot, float height, float near, int seed)
    {
        var tone = Colour.Mix(Air.Low, Colour.Mix(Colour.Mix(Ground, Colour.Hex("46586A"), 0.7f), Air.High, 0.35f), near);
        // The start lies left of the picture, and each step is 60 percent of a hill's width, so
        // neighbours overlap and leave no gaps.
        for (var (i, left) = (0, -0.1f * Width); left < Width; i++)
        {
            var wide = Width * (0.2f + 0.06f * Noise.At(i, seed));
            var peak = new SKPoint(left + wide * (0.5f + 0.1f * Noise.At(seed, i)), foot - Width * height * (0.8f + 0.3f * Noise.At(i, seed + 2)));
            // The foot of the ridge lies a little right of the peak and divides the hill into a
            // light left side and a dark right one, wherever the sun stands.
            var ridge = new SKPoint(peak.X + wide * 0.07f, foot);
            paint.Color = Of(tone.Light(0.07f));
            PaintTriangle(canvas, paint, new(left, foot), peak, ridge);
            paint.Color = Of(tone.Dark(0.1f));
            PaintTriangle(canvas, paint, peak, new(left + wide, foot), ridge);
            left += wide * 0.6f;
        }
    }

    static void PaintTriangle(SKCanvas canvas, SKPaint paint, SKPoint a, SKPoint b, SKPoint c)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(a);
        builder.LineTo(b);
        builder.LineTo(c);
        builder.Close();
        using var path = builder.Detach();
        canvas.DrawPath(path, paint);
    }

    void PaintGlows(SKCanvas canvas)
    {
        // Screen can only brighten what is below. As the glows come last, they also shine over
        // things that stand nearer to the viewer.
        using var paint = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Screen };
        foreach (var glow in Glows)
        {
            var (place, metre) = See(glow.Place);
            var colour = Of(glow.Colour);
            using var light = SKShader.CreateRadialGradient(place, glow.Metres * metre, [colour, colour.WithAlpha(0)], SKShaderTileMode.Clamp);
            paint.Shader = light;
            canvas.DrawCircle(place, glow.Metres * metre, paint);
        }
    }
}
