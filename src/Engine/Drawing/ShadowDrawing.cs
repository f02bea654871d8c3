namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// The sun's view of the scene. What stands still is drawn into the shadow map once and kept until it changes; what moves is
/// drawn on top in every frame.
/// </summary>
public sealed class ShadowDrawing
{
    /// <summary>How far above the ground things may be that throw shadows into the picture.</summary>
    const float Height = 40;

    int settledVersion;

    /// <summary>Points of the map from edge to edge.</summary>
    public int MapSize { get; private set; }

    /// <summary>From the world to the map: x and y from -1 to 1, depth from 0 to 1.</summary>
    public Matrix4x4 ToMap { get; private set; } = Matrix4x4.Identity;

    /// <summary>Metres that the map covers from edge to edge.</summary>
    public float Span { get; private set; }

    /// <summary>Grows when what stands still must be drawn anew.</summary>
    public int Version { get; private set; } = 1;

    /// <summary>The version that the display has in its map.</summary>
    public int DrawnVersion { get; set; }

    /// <summary>For the display's own map.</summary>
    public object? Uploaded { get; set; }

    /// <summary>The still batches in <see cref="Picture.Batches"/>; none while the display has them in its map.</summary>
    public Range? Still { get; internal set; }

    public Range Moving { get; internal set; }

    /// <summary>The part of the map, from -1 to 1, that the moving ones lie in.</summary>
    public (Vector2 From, Vector2 To) MovingArea { get; internal set; }

    /// <summary>Tells which of all settled things there are; another version of them needs another map.</summary>
    internal void Take(int settled)
    {
        if (settledVersion != settled)
            Version++;
        settledVersion = settled;
    }

    /// <summary>
    /// Covers the ground that a camera sees, with some room around it, in steps: a camera that glides needs a new map only now
    /// and then, and the edges of the shadows don't swim.
    /// </summary>
    internal void Aim(Surroundings surroundings, Camera camera)
    {
        MapSize = camera.Target is null ? 2048 : 1024;
        var (center, radius) = Seen(camera, surroundings.ShadowReach);
        radius = MathF.Pow(2, MathF.Ceiling(MathF.Log2(radius * 1.15f) * 3) / 3);
        var sun = Vector3.Normalize(surroundings.SunDirection);
        var look = Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, -sun, MathF.Abs(sun.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY);
        var step = radius / 8;
        var place = Vector3.Transform(center, look) / step;
        place = new Vector3(MathF.Round(place.X), MathF.Round(place.Y), MathF.Round(place.Z)) * step;
        var reach = radius + Height;
        var toMap = look * Matrix4x4.CreateOrthographicOffCenterLeftHanded(
            place.X - radius, place.X + radius, place.Y - radius, place.Y + radius, place.Z - reach, place.Z + reach);
        if (toMap == ToMap)
            return;
        (ToMap, Span) = (toMap, radius * 2);
        Version++;
    }

    static (Vector3 Center, float Radius) Seen(Camera camera, float farthest)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        var size = camera.Size;
        for (var i = 0; i < 4; i++)
        {
            var ray = camera.RayThrough(size * new Vector2(i & 1, i >> 1));
            var ground = ray.AtHeight(0) ?? ray.At(farthest);
            corners[i] = Vector3.Distance(ground, ray.Origin) < farthest ? ground : ray.At(farthest);
        }
        var bounds = Bounds.Around(corners);
        var radius = 0f;
        foreach (var corner in corners)
            radius = MathF.Max(radius, Vector3.Distance(corner, bounds.Center));
        return (bounds.Center, radius);
    }
}
