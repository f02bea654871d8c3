namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>A model placed for its picture.</summary>
readonly record struct Placed(Model Model, Matrix4x4 Place, Colour Paint);

/// <summary>Draws models in the game's light without a display: how their makers look at them, and how lists show them.</summary>
sealed class ModelPicture
{
    const int ShadowSize = 2048;
    const int Finer = 2;

    readonly List<Corner> corners = [];
    readonly Surroundings light = new();

    public ModelPicture(IEnumerable<Placed> models)
    {
        foreach (var placed in models)
            Add(placed);
    }

    /// <summary>Colour in light; the fourth number is 1 where the light does not matter.</summary>
    readonly record struct Corner(Vector3 Place, Vector3 Normal, Vector4 Colour);

    /// <summary>A PNG file in which everything fits, seen from in front and above, turned by degrees to the left.</summary>
    public byte[] Draw(int width, int height, float turned = 35, float raised = 42, bool ground = true)
    {
        var (wide, high) = (width * Finer, height * Finer);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turned));
        var (up, flat) = MathF.SinCos(float.DegreesToRadians(raised));
        var forward = new Vector3(-sin * flat, -up, cos * flat);
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, forward));
        var above = Vector3.Cross(forward, right);
        const float zoom = 4.5f;
        var extent = Bounds.Around([.. corners.Select(corner =>
            new Vector3(Vector3.Dot(corner.Place, right), Vector3.Dot(corner.Place, above), Vector3.Dot(corner.Place, forward)))]);
        var distance = MathF.Max(extent.Size.X * height / width, extent.Size.Y) * 0.55f * zoom + extent.Size.Z * 0.4f;
        var eye = right * extent.Center.X + above * extent.Center.Y + forward * (extent.Center.Z - distance);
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
        var shadow = new Shadow(corners.Select(corner => corner.Place).ToArray(), light.SunDirection);
        var points = new Vector4[wide * high];
        Parallel.For(0, high, y =>
        {
            for (var x = 0; x < wide; x++)
            {
                var across = (x + 0.5f - wide / 2f) / (zoom * half);
                var upward = (half - y - 0.5f) / (zoom * half);
                var ray = forward + right * across + above * upward;
                var triangle = view.Triangle(x, y);
                if (triangle >= 0)
                    points[y * wide + x] = new Vector4(Shade(triangle, eye + ray * (-1 / view.Depth(x, y)), shadow), 1);
                else if (ground && ray.Y < 0)
                    points[y * wide + x] = new Vector4(Ground(eye - ray * (eye.Y / ray.Y), shadow), 1);
            }
        });
        return Save(points, wide, high);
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
                            (colour.A < 128 ? placed.Paint : colour).ToLight().AsVector3(),
                            material.Shading == Shading.Lit ? 0 : 1)));
                }
            }
        }
    }

    Vector3 Shade(int triangle, Vector3 place, Shadow shadow)
    {
        var (a, b, c) = (corners[triangle * 3], corners[triangle * 3 + 1], corners[triangle * 3 + 2]);
        // Shares of the corners by the areas across from them.
        var whole = Vector3.Cross(b.Place - a.Place, c.Place - a.Place);
        var ofB = Vector3.Dot(Vector3.Cross(place - a.Place, c.Place - a.Place), whole) / whole.LengthSquared();
        var ofC = Vector3.Dot(Vector3.Cross(b.Place - a.Place, place - a.Place), whole) / whole.LengthSquared();
        var colour = a.Colour + (b.Colour - a.Colour) * ofB + (c.Colour - a.Colour) * ofC;
        return colour.W > 0.5f ? colour.AsVector3() : Lit(colour.AsVector3(), a.Normal, place, shadow);
    }

    Vector3 Ground(Vector3 place, Shadow shadow)
    {
        var tone = Site.Noise((int)MathF.Floor(place.X / 4), (int)MathF.Floor(place.Z / 4));
        return Lit(Palette.Sand.ToLight().AsVector3() * (1 + tone * 0.06f), Vector3.UnitY, place, shadow);
    }

    Vector3 Lit(Vector3 colour, Vector3 normal, Vector3 place, Shadow shadow)
    {
        var direct = MathF.Max(0, Vector3.Dot(normal, light.SunDirection));
        if (direct > 0)
            direct *= shadow.Light(place + normal * 0.03f);
        return colour * (light.SunColour * direct + Vector3.Lerp(light.GroundColour, light.SkyColour, normal.Y * 0.5f + 0.5f));
    }

    static byte[] Save(Vector4[] points, int wide, int high)
    {
        var (width, height) = (wide / Finer, high / Finer);
        using var picture = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var bytes = picture.GetPixelSpan();
        for (var i = 0; i < width * height; i++)
        {
            var sum = Vector4.Zero;
            for (var j = 0; j < Finer * Finer; j++)
            {
                var point = points[(i / width * Finer + j / Finer) * wide + i % width * Finer + j % Finer];
                var toned = Tone(point.AsVector3());
                sum += new Vector4(toned, 1) * point.W;
            }
            sum *= 255f / (Finer * Finer);
            (bytes[i * 4], bytes[i * 4 + 1], bytes[i * 4 + 2], bytes[i * 4 + 3]) =
                ((byte)sum.X, (byte)sum.Y, (byte)sum.Z, (byte)sum.W);
        }
        using var file = picture.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }

    /// <summary>From light to what the screen shows, as the game does it.</summary>
    static Vector3 Tone(Vector3 light) => new(Tone(light.X), Tone(light.Y), Tone(light.Z));

    static float Tone(float light) => MathF.Pow(1 - MathF.Exp(-1.75f * light), 1 / 2.2f);

    /// <summary>What the sun sees.</summary>
    sealed class Shadow
    {
        readonly DepthMap map = new(ShadowSize, ShadowSize);
        readonly Matrix4x4 look;

        public Shadow(Vector3[] places, Vector3 sun)
        {
            var bounds = Bounds.Around(places);
            var radius = bounds.Size.Length() / 2 + 0.5f;
            var forward = Vector3.Normalize(-sun);
            var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, forward));
            var up = Vector3.Cross(forward, right);
            var scale = ShadowSize / 2 / radius;
            look = Matrix4x4.CreateTranslation(-bounds.Center) * new Matrix4x4(
                right.X * scale, up.X * scale, forward.X, 0,
                right.Y * scale, up.Y * scale, forward.Y, 0,
                right.Z * scale, up.Z * scale, forward.Z, 0,
                ShadowSize / 2, ShadowSize / 2, 0, 1);
            map.DrawInParallel([.. places.Select(place => Vector3.Transform(place, look))]);
        }

        /// <summary>How much sun arrives, softened over nine samples.</summary>
        public float Light(Vector3 place)
        {
            var at = Vector3.Transform(place, look);
            var lit = 0;
            for (var i = 0; i < 9; i++)
            {
                var (x, y) = ((int)at.X + i % 3 - 1, (int)at.Y + i / 3 - 1);
                if (x < 0 || y < 0 || x >= ShadowSize || y >= ShadowSize || map.Depth(x, y) > at.Z - 0.03f)
                    lit++;
            }
            return lit / 9f;
        }
    }
}
