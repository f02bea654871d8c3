namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>What lies behind things in pictures.</summary>
static class Backdrops
{
    const int SheetWidth = 640, SheetHeight = 400;

    /// <summary>Half an idea on each sheet of drafts; grey, as every kind of research has a colour of its own.</summary>
    static readonly (string Name, string Outline)[] drafts =
    [
        ("tank", "M0,62 L14,48 L128,48 L150,60 L140,84 L22,84 Z M30,48 L40,26 L96,26 L108,48 M104,36 L176,30 L176,35 L106,42 M0,104 L176,104"),
        ("shell", "M6,20 L96,20 L112,28 L150,38 Q172,44 150,50 L112,60 L96,68 L6,68 Z M96,20 L96,68 M112,28 L112,60 M0,44 L178,44 M6,88 L164,88"),
        ("house", "M10,100 L10,44 L70,44 L70,20 L150,20 L150,100 Z M70,44 L70,100 M24,58 L50,58 L50,76 L24,76 Z M90,36 L130,36 M90,52 L130,52 M0,110 L166,110"),
        ("gear", "M90,60 m-44,0 a44,44 0 1 0 88,0 a44,44 0 1 0 -88,0 m30,0 a14,14 0 1 0 28,0 a14,14 0 1 0 -28,0 M90,4 L90,116 M34,60 L146,60"),
    ];

    /// <summary>"draft_tank" and its like, the same as blueprints, and the shade that makes things stand out from them.</summary>
    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets =>
    [
        .. drafts.Select(draft => ($"Pictures/draft_{draft.Name}", (Func<byte[]>)(() => Sheet(draft.Outline, 0xFFDADADA, 0xFF868686)))),
        .. drafts.Select(draft => ($"Pictures/draft_{draft.Name}_blue", (Func<byte[]>)(() => Sheet(draft.Outline, 0xFF3583C6, 0xFF1F5C99)))),
        ("Pictures/draft_shade", Shade),
        ("Pictures/workshop", Workshop),
        ("Pictures/campfire", Campfire.Draw),
        ("Pictures/campfire_sky", Campfire.DrawSky),
        ("Pictures/map_piece", () => MapPiece(
            Shapes.Cone(0.95f, 2.6f, Colour.Hex("E8A52C"), 10).Turn(x: 180).At(0, 2.7f, 0)
            + Shapes.Ball(1.15f, Colour.Hex("F6B93A"), 12, 9).At(0, 2.1f, 0))),
        ("Pictures/map_chance", () => MapPiece(Die().Scale(1.25f).Turn(y: 30).At(0, 0.1f, 0))),
        ("Pictures/map_travel", () => MapPiece(
            Shapes.Cylinder(0.12f, 4, Colour.Hex("D8D2C2"), 8)
            + Shapes.Box(2.1f, 1.3f, 0.12f, Palette.Own, 0.02f).At(1.1f, 2.6f, 0) + Shapes.Ball(0.2f, Palette.Signal, 8, 6).At(0, 3.9f, 0))),
        ("Pictures/chat_gift", Gift),
        ("Pictures/banner_rays", Light),
    ];

    static byte[] Workshop()
    {
        var sketch = Bench.Workshop();
        Daylight.Finish(sketch);
        var model = ModelFile.Read("workshop", ModelWriter.Write(sketch));
        var evening = new Surroundings
        {
            SunDirection = Vector3.Normalize(new(0.42f, 0.7f, -0.55f)),
            SunColour = new Vector3(1, 0.82f, 0.58f) * 1.75f,
        };
        evening.SkyColour *= 0.75f;
        var eye = new Vector3(0, 5.2f, -18);
        return new ModelPicture([new Placed(model, Matrix4x4.Identity, Palette.Own)], evening)
            .Draw(1100, 1000, eye, Vector3.Normalize(new Vector3(0, 0.75f, 0) - eye), 5.2f);
    }

    /// <summary>A bit of land with something on it.</summary>
    static byte[] MapPiece(Solid sign)
    {
        var pine = Shapes.Cone(0.7f, 1.9f, Colour.Hex("4F7A33"), 7);
        return Still(
            Shapes.Box(9, 0.4f, 8, Colour.Hex("7FA544"), 0.05f)
            + Shapes.Box(1.3f, 0.06f, 8, Palette.Road.Light(0.15f), 0).At(-1.4f, 0.4f, 0)
            + Shapes.Box(9, 0.05f, 1.4f, Colour.Hex("4E9BD0"), 0).At(0, 0.4f, 2.2f)
            + pine.Row(3, x: 1.1f).At(2.9f, 0.4f, 0.3f) + pine.Row(2, x: 1.1f).At(-3.4f, 0.4f, -2.2f)
            + sign.At(0.9f, 0.4f, -1));
    }

    /// <summary>Two metres wide, with one, two and three eyes in sight.</summary>
    static Solid Die()
    {
        var eye = Shapes.Cylinder(0.2f, 0.02f, Palette.DarkSteel, 10);
        return Shapes.Box(2, 2, 2, Colour.Hex("F1ECDD"), 0.16f)
            + (eye + eye.At(0.55f, 0, 0.55f) + eye.At(-0.55f, 0, -0.55f)).At(0, 2, 0)
            + (eye.At(0.45f, 0, 0.45f) + eye.At(-0.45f, 0, -0.45f)).Turn(x: -90).At(0, 1, -1)
            + eye.Turn(z: -90).At(1, 1, 0) + eye.Turn(z: 90).At(-1, 1, 0);
    }

    /// <summary>A parcel with a bow.</summary>
    static byte[] Gift()
    {
        var (paper, ribbon) = (Colour.Hex("2A6BC8"), Colour.Hex("F0B23A"));
        var loop = Shapes.Ball(0.4f, ribbon.Light(0.12f), 9, 7).At(0, -0.4f, 0).Scale(1.25f, 0.78f, 0.62f).Turn(z: 24).At(0.48f, 1.94f, 0);
        return Still(
            (Shapes.Box(2, 1.22f, 2, paper, 0.06f) + Shapes.Box(2.16f, 0.38f, 2.16f, paper.Light(0.14f), 0.06f).At(0, 1.22f, 0)
            + Shapes.Box(0.4f, 1.63f, 2.2f, ribbon, 0.01f) + Shapes.Box(2.2f, 1.625f, 0.4f, ribbon, 0.01f)
            + loop.Both() + Shapes.Ball(0.2f, ribbon.Dark(0.12f), 8, 6).At(0, 1.64f, 0)).Turn(y: 14));
    }

    static byte[] Still(Solid thing)
    {
        var model = ModelFile.Read("still", ModelWriter.Write(new Sketch(new Part("body").Add(thing))));
        return new ModelPicture([new Placed(model, Matrix4x4.Identity, Palette.Own)])
            .Draw(336, 272, turned: 20, raised: 28, ground: false);
    }

    static byte[] Sheet(string outline, uint middle, uint edge) => Paint(canvas =>
    {
        using var light = SKShader.CreateRadialGradient(
            new(SheetWidth * 0.5f, SheetHeight * 0.35f), SheetWidth * 0.7f, [new(middle), new(edge)], SKShaderTileMode.Clamp);
        using var ground = new SKPaint { Shader = light };
        canvas.DrawPaint(ground);
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.6f, Color = new(0x58FFFFFF) };
        for (var i = 20; i < SheetWidth; i += 40)
        {
            canvas.DrawLine(i, 0, i, SheetHeight, line);
            canvas.DrawLine(0, i, SheetWidth, i, line);
        }
        using var draft = SKPath.ParseSvgPathData(outline);
        canvas.Scale(3.1f);
        canvas.Translate(12, 4);
        line.Color = new(0xD0FFFFFF);
        canvas.DrawPath(draft, line);
    });

    static byte[] Shade() => Paint(canvas =>
    {
        using var slope = SKShader.CreateLinearGradient(
            new(0, 0), new(0, SheetHeight), [new(0x10000000), new(0xB8000000)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = slope };
        canvas.DrawPaint(paint);
    });

    /// <summary>Rays from behind somebody; grey, as each banner has a colour of its own.</summary>
    static byte[] Light() => Paint(canvas =>
    {
        var middle = new SKPoint(SheetWidth * 0.5f, SheetHeight * 0.55f);
        using var glow = SKShader.CreateRadialGradient(middle, SheetWidth * 0.62f, [new(0xFFFFFFFF), new(0xFF6E6E6E)], SKShaderTileMode.Clamp);
        using var ground = new SKPaint { Shader = glow };
        canvas.DrawPaint(ground);
        using var ray = new SKPaint { IsAntialias = true, Color = new(0x34FFFFFF) };
        for (var i = 0; i < 18; i++)
        {
            using var wedge = new SKPathBuilder();
            wedge.MoveTo(middle);
            foreach (var side in new[] { -0.25f, 0.25f })
            {
                var (sin, cos) = MathF.SinCos((i + side) * MathF.Tau / 18);
                wedge.LineTo(middle.X + cos * SheetWidth, middle.Y + sin * SheetWidth);
            }
            wedge.Close();
            using var path = wedge.Detach();
            canvas.DrawPath(path, ray);
        }
    });

    static byte[] Paint(Action<SKCanvas> draw)
    {
        using var picture = new SKBitmap(SheetWidth, SheetHeight, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(picture))
        {
            canvas.Clear(SKColors.Transparent);
            draw(canvas);
        }
        using var file = picture.Encode(SKEncodedImageFormat.Webp, 90);
        return file.ToArray();
    }
}
