namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>A model placed for its picture.</summary>
readonly record struct Placed(Model Model, Matrix4x4 Place, Colour Paint)
{
    /// <summary>How much of that colour its steel and cloth take on. Tracks stay dark, and what is warm stays as it is.</summary>
    public float Wash { get; init; }

    public Colour Tone(Colour own)
    {
        if (own.A < 128)
            return Paint;
        var light = (byte)(0.3f * own.R + 0.59f * own.G + 0.11f * own.B);
        var isPaintwork = own.A < 255;
        own = own with { A = 255 };
        return Wash <= 0 || (!isPaintwork && (light < 56 || own.R > own.G * 1.2f))
            ? own
            : Colour.Mix(Colour.Mix(own, new Colour(light, light, light), 0.6f).Light(0.06f), Paint, Wash);
    }
}

/// <summary>Draws models in the game's light without a display: how their makers look at them, and how lists show them.</summary>
sealed class ModelPicture
{
    const int Finer = 2;

    const int ToneSteps = 2048;

    static readonly float[] tones = [.. Enumerable.Range(0, ToneSteps * 3).Select(i =>
        MathF.Pow(1 - MathF.Exp(-1.75f * (i + 0.5f) / ToneSteps), 1 / 2.2f))];

    /// <summary>Nothing below it catches its shadow.</summary>
    public bool FloatsInAir { get; init; }

    readonly List<Corner> corners = [];
    readonly Surroundings light;

    /// <param name="light">The game's daylight, unless it says otherwise.</param>
    public ModelPicture(IEnumerable<Placed> models, Surroundings? light = null)
    {
        this.light = light ?? new Surroundings();
        foreach (var placed in models)
            Add(placed);
    }

    /// <summary>Colour in light; the fourth number is 1 where the light does not matter.</summary>
    readonly record struct Corner(Vector3 Place, Vector3 Normal, Vector4 Colour);

    /// <summary>What has to fit into the picture, when that isn't everything.</summary>
    public IReadOnlyList<Vector3>? Frame { get; init; }

    /// <summary>
    /// A picture file in which everything fits, seen from in front and above, turned by degrees to the left. On sand, or without
    /// ground on nothing but its own shadow.
    /// </summary>
    public byte[] Draw(int width, int height, float turned = 35, float raised = 42, bool ground = true)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turned));
        var (up, flat) = MathF.SinCos(float.DegreesToRadians(raised));
        var forward = new Vector3(-sin * flat, -up, cos * flat);
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, forward));
        var above = Vector3.Cross(forward, right);
        const float zoom = 4.5f;
        var extent = Bounds.Around([.. (Frame ?? corners.Select(corner => corner.Place)).Select(place => new Vector3(
            Vector3.Dot(place, right),
            Vector3.Dot(place, above),
            Vector3.Dot(place, forward)))]);
        var distance = MathF.Max(extent.Size.X * height / width, extent.Size.Y) * 0.55f * zoom + extent.Size.Z * 0.4f;
        var eye = right * extent.Center.X + above * extent.Center.Y + forward * (extent.Center.Z - distance);
        return Draw(width, height, eye, forward, zoom, ground);
    }

    /// <summary>What somebody sees who stands somewhere and looks ahead. The view grows narrower with the zoom.</summary>
    public byte[] Draw(int width, int height, Vector3 eye, Vector3 forward, float zoom, bool ground = false)
    {
        var (wide, high) = (width * Finer, height * Finer);
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, forward));
        var above = Vector3.Cross(forward, right);
        var half = high / 2f;
        var seen = corners.Select(corner =>
        {
            var away = corner.Place - eye;
            var depth = MathF.Max(0.1f, Vector3.Dot(away, forward));
            return new Vector3(
                wide / 2f + Vector3.Dot(away, right) * zoom * half / depth,
                half - Vector3.Dot(away, above) * zoom * half / depth,
                -1 / depth);
        }).ToArray();
        var view = new DepthMap(wide, high);
        view.DrawInParallel(seen);
        var shadow = new SunShadow([.. corners.Select(corner => corner.Place)], light.SunDirection, Math.Min(2048, high * 2));
        var points = new Vector4[width * height];
        Parallel.For(0, points.Length / width, y =>
        {
            for (var x = 0; x < width; x++)
                points[y * width + x] = Point(x, y);
        });
        return Save(points, width, height, ground ? SKEncodedImageFormat.Png : SKEncodedImageFormat.Webp);

        Vector4 Point(int x, int y)
        {
            var sum = Vector4.Zero;
            var (last, colour) = (-2, Vector4.Zero);
            for (var i = 0; i < Finer * Finer; i++)
            {
                var (fineX, fineY) = (x * Finer + i % Finer, y * Finer + i / Finer);
                var triangle = view.Triangle(fineX, fineY);
                // Within one point a surface hardly changes.
                if (triangle != last)
                {
                    var across = (fineX + 0.5f - wide / 2f) / (zoom * half);
                    var upward = (half - fineY - 0.5f) / (zoom * half);
                    var ray = forward + right * across + above * upward;
                    colour = triangle >= 0
                        ? new Vector4(Tone(Shade(triangle, eye + ray * (-1 / view.Depth(fineX, fineY)), shadow)), 1)
                        : Ground(eye - ray * (eye.Y / ray.Y), shadow, ground);
                    last = triangle;
                }
                sum += colour;
            }
            return sum / (Finer * Finer);
        }
    }

    void Add(Placed placed)
    {
        var places = new Matrix4x4[placed.Model.Groups.Count];
        for (var i = 0; i < places.Length; i++)
        {
            var group = placed.Model.Groups[i];
            places[i] = group.Place * (group.Parent >= 0 ? places[group.Parent] : placed.Place);
            foreach (var (mesh, material) in group.Surfaces)
            {
                foreach (var corner in mesh.Triangles)
                {
                    var colour = mesh.Colours[corner];
                    corners.Add(new Corner(
                        Vector3.Transform(mesh.Positions[corner], places[i]),
                        Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[corner], places[i])),
                        new Vector4(
                            placed.Tone(colour).ToLight().AsVector3(),
                            material.Shading == Shading.Lit ? 0 : 1)));
                }
            }
        }
    }

    Vector3 Shade(int triangle, Vector3 place, SunShadow shadow)
    {
        var (a, b, c) = (corners[triangle * 3], corners[triangle * 3 + 1], corners[triangle * 3 + 2]);
        // Shares of the corners by the areas across from them.
        var whole = Vector3.Cross(b.Place - a.Place, c.Place - a.Place);
        var ofB = Vector3.Dot(Vector3.Cross(place - a.Place, c.Place - a.Place), whole) / whole.LengthSquared();
        var ofC = Vector3.Dot(Vector3.Cross(b.Place - a.Place, place - a.Place), whole) / whole.LengthSquared();
        var colour = a.Colour + (b.Colour - a.Colour) * ofB + (c.Colour - a.Colour) * ofC;
        return colour.W > 0.5f ? colour.AsVector3() : Lit(colour.AsVector3(), a.Normal, place, shadow);
    }

    /// <summary>Sand, or only the shadow on it.</summary>
    Vector4 Ground(Vector3 place, SunShadow shadow, bool isSeen)
    {
        if (!isSeen)
            return new Vector4(0, 0, 0, FloatsInAir ? 0 : (1 - shadow.Light(place)) * 0.35f);
        var tone = Noise.At((int)MathF.Floor(place.X / 4), (int)MathF.Floor(place.Z / 4));
        return new Vector4(Tone(Lit(Palette.Sand.ToLight().AsVector3() * (1 + tone * 0.06f), Vector3.UnitY, place, shadow)), 1);
    }

    Vector3 Lit(Vector3 colour, Vector3 normal, Vector3 place, SunShadow shadow)
    {
        var direct = MathF.Max(0, Vector3.Dot(normal, light.SunDirection));
        if (direct > 0)
            direct *= shadow.Light(place + normal * 0.03f);
        return colour * (light.SunColour * direct + Vector3.Lerp(light.GroundColour, light.SkyColour, normal.Y * 0.5f + 0.5f));
    }

    static byte[] Save(Vector4[] points, int width, int height, SKEncodedImageFormat format)
    {
        using var picture = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var bytes = picture.GetPixelSpan();
        for (var i = 0; i < points.Length; i++)
        {
            var point = points[i] * 255;
            (bytes[i * 4], bytes[i * 4 + 1], bytes[i * 4 + 2], bytes[i * 4 + 3]) =
                ((byte)point.X, (byte)point.Y, (byte)point.Z, (byte)point.W);
        }
        using var file = picture.Encode(format, 88);
        return file.ToArray();
    }

    /// <summary>From light to what the screen shows, as the game does it.</summary>
    static Vector3 Tone(Vector3 light)
    {
        var seen = new Vector3(Tone(light.X), Tone(light.Y), Tone(light.Z));
        seen = Vector3.Lerp(seen, seen * seen * (new Vector3(3) - 2 * seen), 0.35f);
        var grey = new Vector3(Vector3.Dot(seen, new(0.30f, 0.59f, 0.11f)));
        return Vector3.Clamp(Vector3.Lerp(grey, seen, 1.18f), Vector3.Zero, Vector3.One);
    }

    static float Tone(float light) => tones[Math.Min((int)(light * ToneSteps), tones.Length - 1)];
}
