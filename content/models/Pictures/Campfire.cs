namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;
using static Palette;
using static Shapes;

/// <summary>The evening by the fire, before which the players talk.</summary>
static class Campfire
{
    const int Width = 1280, Height = 700;

    /// <summary>Metres as far as the fire reaches.</summary>
    const float Reach = 9.5f;

    static readonly Colour glow = Colour.Hex("FF9A40");

    static readonly string[] company = ["soldier", "officer", "soldier_medic", "worker", "pilot", "soldier_rocket", "soldier"];

    /// <summary>So much of the upper part stays when the lower fades away.</summary>
    const int Sky = 540, Fading = 150;

    static readonly Lazy<SKBitmap> whole = new(Paint);

    public static byte[] Draw() => Encode(whole.Value);

    /// <summary>The upper part, fading out below.</summary>
    public static byte[] DrawSky()
    {
        using var sky = new SKBitmap(Width, Sky, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(sky))
        {
            canvas.DrawBitmap(whole.Value, 0, 0, new SKSamplingOptions());
            using var fading = new SKPaint { BlendMode = SKBlendMode.DstIn };
            fading.Shader = SKShader.CreateLinearGradient(
                new(0, Sky - Fading), new(0, Sky), [SKColors.White, SKColors.Transparent], SKShaderTileMode.Clamp);
            canvas.DrawPaint(fading);
        }
        return Encode(sky);
    }

    static byte[] Encode(SKBitmap picture)
    {
        using var file = picture.Encode(SKEncodedImageFormat.Webp, 88);
        return file.ToArray();
    }

    static SKBitmap Paint()
    {
        var evening = new Surroundings
        {
            SunDirection = Vector3.Normalize(new(-0.5f, 0.7f, 0.35f)),
            SunColour = new Vector3(0.36f, 0.50f, 0.78f) * 0.42f,
            SkyColour = new Vector3(0.16f, 0.22f, 0.36f) * 0.6f,
            GroundColour = new Vector3(0.10f, 0.10f, 0.14f) * 0.6f,
        };
        var eye = new Vector3(0, 7, -20.5f);
        var forward = Vector3.Normalize(new Vector3(0, 1.15f, 0) - eye);
        var land = Read(Warm(Ground() + Wood()), Shading.Lit);
        var company = Read(Warm(Camp()), Shading.Lit);
        var fire = Read(Flames(), Shading.Unlit);
        using var camp = SKBitmap.Decode(new ModelPicture(
            [
                new Placed(land, Matrix4x4.Identity, Own),
                new Placed(company, Matrix4x4.Identity, Own) { Wash = 0.3f },
                new Placed(fire, Matrix4x4.Identity, Own),
            ],
            evening)
            .Draw(Width, Height, eye, forward, 5.5f));
        var picture = new SKBitmap(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(picture))
        {
            using var sky = new SKPaint();
            sky.Shader = SKShader.CreateLinearGradient(
                new(0, 0), new(0, Height * 0.45f), [new(0xFF0D1728), new(0xFF2C4058)], SKShaderTileMode.Clamp);
            canvas.DrawPaint(sky);
            canvas.DrawBitmap(camp, 0, 0, new SKSamplingOptions());
            Shine(canvas, 640, 410, 640, 0x58FF7A24);
            Shine(canvas, 640, 370, 240, 0x30FF8A30);
        }
        return picture;
    }

    static void Shine(SKCanvas canvas, float x, float y, float reach, uint colour)
    {
        using var light = new SKPaint { BlendMode = SKBlendMode.Plus };
        light.Shader = SKShader.CreateRadialGradient(
            new(x, y), reach, [new(colour), new(colour & 0xFFFFFF)], SKShaderTileMode.Clamp);
        canvas.DrawPaint(light);
    }

    /// <summary>The fire's own, and the trees around.</summary>
    static Solid Wood()
    {
        var wood = Ball(0.26f, DarkConcrete, 6, 4).At(1.25f, 0, 0).Around(9);
        for (var i = 0; i < 6; i++)
            wood += Cylinder(0.14f, 1.5f, Palette.Wood.Dark(0.3f), 6).Turn(z: 62).At(0.7f, 0, 0).Turn(y: i * 60);
        for (var i = 0; i < 36; i++)
        {
            wood += Finished.Model((i * 7 % 3) switch { 0 => "pine_1", 1 => "pine_2", _ => "tree_1" })
                .Scale(1.2f + i % 4 * 0.14f).Turn(y: i * 50).At(-27 + i * 1.55f, 0, 17 + i % 3 * 3);
        }
        return wood;
    }

    static Solid Camp()
    {
        var camp = Solid.Nothing;
        for (var i = 0; i < company.Length; i++)
        {
            // The side of the one who looks stays open.
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(-28 + i * 39));
            var (x, z) = (cos * 4.3f, sin * 2.9f + 0.6f);
            var log = Cylinder(0.3f, 1.5f, Palette.Wood, 8) + Cylinder(0.24f, 1.54f, Palette.Wood.Light(0.45f), 8).At(0, -0.02f, 0);
            var guest = Sit(Recipes.All[company[i]]().Body, Matrix4x4.Identity).Scale(1.3f).At(0, -0.35f, 0.28f);
            camp += (log.Turn(z: 90).At(0.75f, 0.32f, 0) + guest)
                .Turn(y: float.RadiansToDegrees(MathF.Atan2(-x, -z))).At(x, 0, z);
        }
        return camp + Finished.Model("tank").Turn(y: 130).At(-9.4f, 0, 5.5f) + Finished.Model("tank").Turn(y: 226).At(9.6f, 0, 5.2f)
            + Finished.Model("tent").Scale(1.1f).Turn(y: 200).At(-4.6f, 0, 8.5f)
            + Finished.Model("tent").Scale(1.1f).Turn(y: 160).At(4.4f, 0, 9);
    }

    /// <summary>In one piece, legs ahead.</summary>
    static Solid Sit(Part part, Matrix4x4 parent)
    {
        var bent = part.Name is "left" or "right" ? Matrix4x4.CreateRotationX(-1.35f) : Matrix4x4.Identity;
        var place = bent * part.Rest * parent;
        return part.Children.Aggregate(part.Solid.Through(place), (all, child) => all + Sit(child, place));
    }

    static Solid Ground()
    {
        const float cell = 1.4f;
        var ground = new List<Face>();
        for (var x = -34f; x < 34; x += cell)
        {
            for (var z = -14f; z < 46; z += cell)
            {
                var (a, b, c, d) = (Corner(x, z), Corner(x, z + cell), Corner(x + cell, z + cell), Corner(x + cell, z));
                var colour = Colour.Mix(Grass, Sand, 0.45f).Tone(Noise.At((int)(x * 3), (int)(z * 3)) * 0.07f);
                ground.Add(new Face([a, b, c], colour));
                ground.Add(new Face([a, c, d], colour));
            }
        }
        return new Solid(ground);

        static Vector3 Corner(float x, float z) =>
            new(x, Noise.At((int)(x * 9), (int)(z * 9)) * 0.05f + MathF.Max(0, z - 14) * 0.1f, z);
    }

    /// <summary>What looks at the fire from near has its colour.</summary>
    static Solid Warm(Solid all) => new([.. all.Faces.Select(face =>
    {
        var middle = face.Corners.Aggregate(Vector3.Add) / face.Corners.Length;
        var way = new Vector3(0, 1.2f, 0) - middle;
        var normal = Vector3.Normalize(Vector3.Cross(face.Corners[1] - face.Corners[0], face.Corners[2] - face.Corners[0]));
        var near = Math.Clamp(1 - way.Length() / Reach, 0, 1);
        near *= near * (3 - 2 * near);
        var light = near * Math.Clamp(0.35f + MathF.Abs(Vector3.Dot(normal, Vector3.Normalize(way))), 0, 1);
        return face.Colour.A < 128 ? face : face with { Colour = Colour.Mix(face.Colour, glow, light * 0.7f) };
    })]);

    static Solid Flames()
    {
        var flames = Solid.Nothing;
        Add(6, 0.85f, 2.5f, 0.46f, "F2601C", 0);
        Add(5, 0.62f, 1.9f, 0.38f, "FF9A2A", 0.35f);
        Add(4, 0.42f, 1.25f, 0.30f, "FFD65C", 0.6f);
        Add(2, 0.2f, 0.8f, 0.24f, "FFF6CC", 0.8f);
        for (var i = 0; i < 26; i++)
        {
            flames += Ball(0.08f - i * 0.0016f, Colour.Hex(i % 3 == 0 ? "FFE08A" : "FF9A34"), 5, 3)
                .At(MathF.Sin(i * 2.4f) * (0.4f + i * 0.07f), 2.2f + i * 0.21f, -0.5f);
        }
        return flames;

        void Add(int count, float wide, float high, float thick, string colour, float ahead)
        {
            for (var i = 0; i < count; i++)
            {
                var away = (i - (count - 1) / 2f) / MathF.Max(1, (count - 1) / 2f);
                var tall = high * (1.05f - 0.5f * away * away) * (1 + 0.12f * MathF.Sin(i * 2.1f + count));
                flames += Cone(thick, tall, Colour.Hex(colour), 5).Turn(z: away * 22).At(away * wide, 0.15f, -ahead);
            }
        }
    }

    static Model Read(Solid solid, Shading shading)
    {
        var body = new Part("body") { Shading = shading };
        body.Add(solid);
        return ModelFile.Read("campfire", ModelWriter.Write(new Sketch(body)));
    }
}
