/*
 * Renders a bust to a bitmap with a transparent ground, without a graphics card. The constructor
 * cuts faces into triangles, notes a normal and a colour for each, and shrinks busts that are too
 * tall. Draw projects the corners into a DepthMap, which tells the nearest triangle for each fine
 * point, then lights that place through Studio, tones it and averages the fine points. Three
 * entries in corners belong to one in triangles, in the same order, because the index from the map
 * is used for both.
 */
namespace Kelvarn.Content.Portraits;

using System.Numerics;
using Kelvarn.Content.Models;
using Kelvarn.Engine;
using SkiaSharp;

/// <summary>Photographs a bust from a little below its eyes, before nothing.</summary>
sealed class BustPicture
{
    const int Finer = 2;
    const float Distance = 16;

    // What the picture shows, in metres: the middle, and from the lower to the upper edge.
    const float MiddleHeight = 1.36f, Height = 5.3f, Bottom = MiddleHeight - Height / 2;

    /// <summary>Whoever wears more than this on the head steps back a little.</summary>
    const float Highest = 3.9f;

    /// <summary>
    /// Static fields are set in the order they are written, and each of these four uses the ones
    /// before it. Keep the order.
    /// </summary>
    static readonly Vector3 eye = new(0, MiddleHeight - 0.5f, -Distance);
    static readonly Vector3 forward = Vector3.Normalize(new Vector3(0, MiddleHeight, 0) - eye);
    static readonly Vector3 right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, forward));
    static readonly Vector3 above = Vector3.Cross(forward, right);

    readonly Vector3[] corners;
    readonly List<(Vector3 Normal, Vector3 Colour, bool Shines)> triangles = [];

    public BustPicture(Solid bust)
    {
        var all = new List<Vector3>();
        foreach (var face in bust.Faces)
        {
            // The sum of cross products around the outline gives the normal of a face with any
            // number of corners.
            var normal = Vector3.Zero;
            for (var i = 0; i < face.Corners.Length; i++)
                normal += Vector3.Cross(face.Corners[i], face.Corners[(i + 1) % face.Corners.Length]);
            // Faces with hardly any area have no direction; normalising would give NaN.
            if (normal.LengthSquared() < 1e-12f)
                continue;
            normal = Vector3.Normalize(normal);
            // A fan from the first corner: four corners give 0-1-2 and 0-2-3. This asks for convex
            // faces.
            for (var i = 2; i < face.Corners.Length; i++)
            {
                all.AddRange([face.Corners[0], face.Corners[i - 1], face.Corners[i]]);
                triangles.Add((normal, face.Colour.ToLight().AsVector3(), face.Colour.A < 255));
            }
        }
        // Shrinks towards the lower edge, so the chest still meets it. Bottom is -1.29; a top at
        // 4.5 gives 5.19 / 5.79 = 0.9 and ends at 3.9. An even scale leaves the normals valid. Max
        // throws if no triangle is left.
        var size = MathF.Min(1, (Highest - Bottom) / (all.Max(corner => corner.Y) - Bottom));
        var foot = new Vector3(0, Bottom, 0);
        corners = [.. all.Select(corner => foot + (corner - foot) * size)];
    }

    /// <param name="rim">The light from behind.</param>
    public SKBitmap Draw(int width, int height, Colour rim)
    {
        var studio = new Studio(corners, rim, height);
        var (wide, high) = (width * Finer, height * Finer);
        // Fine points per metre, times depth: at depth 16 the height of 5.3 fills the picture.
        var zoom = high * Distance / Height;
        var view = new DepthMap(wide, high);
        // Minus one over depth runs evenly across the screen, unlike depth itself, so it can be
        // interpolated between corners. Point turns it back in the same way.
        view.DrawInParallel([.. corners.Select(corner =>
        {
            var away = corner - eye;
            var depth = Vector3.Dot(away, forward);
            return new Vector3(
                wide / 2f + Vector3.Dot(away, right) * zoom / depth, high / 2f - Vector3.Dot(away, above) * zoom / depth,
                    -1 / depth);
        })]);
        var points = new byte[width * height * 4];
        // Rows can run side by side, as each writes only its own bytes.
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                var colour = Point(x, y) * 255;
                var at = (y * width + x) * 4;
                (points[at], points[at + 1], points[at + 2], points[at + 3]) =
                    ((byte)colour.X, (byte)colour.Y, (byte)colour.Z, (byte)colour.W);
            }
        });
        // Empty fine points add zero to colour and alpha alike, so an edge covered by two of four
        // has both halved. That is premultiplied colour.
        var picture = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        points.CopyTo(picture.GetPixelSpan());
        return picture;

        Vector4 Point(int x, int y)
        {
            var sum = Vector4.Zero;
            var (last, colour) = (-1, Vector4.Zero);
            for (var i = 0; i < Finer * Finer; i++)
            {
                var (fineX, fineY) = (x * Finer + i % Finer, y * Finer + i / Finer);
                var triangle = view.Triangle(fineX, fineY);
                // Within one point a surface hardly changes.
                if (triangle != last)
                {
                    // Goes through the middle of the fine point and has length 1 along forward, so
                    // multiplying it by the depth lands on the surface.
                    var ray = forward + right * ((fineX + 0.5f - wide / 2f) / zoom) + above * ((high / 2f - fineY - 0.5f) / zoom);
                    colour = triangle < 0
                        ? Vector4.Zero
                        : new Vector4(Tone(Shade(studio, triangle, eye + ray * (-1 / view.Depth(fineX, fineY)))), 1);
                    last = triangle;
                }
                sum += colour;
            }
            return sum / (Finer * Finer);
        }
    }

    Vector3 Shade(Studio studio, int triangle, Vector3 place)
    {
        var (normal, colour, shines) = triangles[triangle];
        // Colours that aren't fully opaque are marked as shining and skip the studio's light.
        if (shines)
            return colour * 1.6f;
        // Hair and cloth are thin, and seen from both sides.
        return colour * studio.Light(place, Vector3.Dot(normal, place - eye) > 0 ? -normal : normal);
    }

    static Vector3 Tone(Vector3 light)
    {
        // Bends any brightness from 0 up into 0 to 1, then applies the screen's gamma: 0 stays 0,
        // and 1 becomes about 0.92.
        static float One(float value) => MathF.Pow(1 - MathF.Exp(-1.75f * value), 1 / 2.2f);
        var seen = new Vector3(One(light.X), One(light.Y), One(light.Z));
        // A third of an S-curve for contrast: darks sink, lights rise, and 0, 0.5 and 1 stay.
        seen = Vector3.Lerp(seen, seen * seen * (new Vector3(3) - 2 * seen), 0.35f);
        var grey = new Vector3(Vector3.Dot(seen, new(0.30f, 0.59f, 0.11f)));
        // The colour is pushed 12 % away from grey, which can leave the range; Draw casts to bytes
        // and needs 0 to 1.
        return Vector3.Clamp(Vector3.Lerp(grey, seen, 1.12f), Vector3.Zero, Vector3.One);
    }
}
