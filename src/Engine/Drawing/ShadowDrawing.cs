namespace Kelvarn.Engine;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>
/// The sun's view of the scene. What stands still is drawn into the shadow map once and kept: where something comes or goes only
/// that part is drawn anew, and when the camera moves on, only the land that is new. What moves is drawn on top in every frame.
/// </summary>
public sealed class ShadowDrawing
{
    /// <summary>The map's points from edge to edge for a camera that shows the window.</summary>
    public const int WindowMapSize = 2048;

    /// <summary>How far above the ground things may be that throw shadows into the picture.</summary>
    const float Height = 40;

    /// <summary>Many small parts take longer than a few that share their neighbours.</summary>
    const int MostParts = 6;

    const int MostNew = 500;

    Matrix4x4 look;
    Vector3 place;
    (int X, int Y) shift;
    int settledVersion = -1;

    /// <summary>Points of the map from edge to edge.</summary>
    public int MapSize { get; private set; }

    /// <summary>From the world to the map: x and y from -1 to 1, depth from 0 to 1.</summary>
    public Matrix4x4 ToMap { get; private set; } = Matrix4x4.Identity;

    /// <summary>Metres that the map covers from edge to edge.</summary>
    public float Span { get; private set; }

    /// <summary>How many points what the display has in its map lies further to the right and up by now.</summary>
    public (int X, int Y) Shift => shift;

    /// <summary>What the display has to draw anew of what stands still.</summary>
    public List<ShadowPart> Still { get; } = [];

    /// <summary>What has come to rest, to be drawn on top of what the map holds, as a range of <see cref="Picture.Batches"/>.</summary>
    public Range Settled { get; internal set; }

    /// <summary>For the display's own map.</summary>
    public object? Uploaded { get; set; }

    public Range Moving { get; internal set; }

    /// <summary>The part of the map that the moving ones lie in.</summary>
    public SunArea MovingArea { get; internal set; }

    /// <summary>The parts of the map that aren't as the world is.</summary>
    internal List<SunArea> Stale { get; } = [];

    /// <summary>What has settled since the display drew its map.</summary>
    internal List<MeshView> New { get; } = [];

    /// <summary>Called by the display once its map holds all that stands still.</summary>
    public void MarkDrawn()
    {
        Stale.Clear();
        New.Clear();
        shift = default;
    }

    /// <summary>Called by a display that has no map yet.</summary>
    public void Forget()
    {
        Stale.Clear();
        New.Clear();
        Stale.Add(SunArea.Everything);
        shift = default;
    }

    /// <summary>Learns where things have settled or left since the last version.</summary>
    internal void Take(int version, List<Bounds> left, List<MeshView> settled)
    {
        if (version == settledVersion)
            return;
        if (version != settledVersion + 1)
            Forget();
        settledVersion = version;
        // Nobody may look for hours.
        if (New.Count > MostNew)
            Forget();
        if (Stale is [var all] && all == SunArea.Everything)
            return;
        foreach (ref readonly var change in CollectionsMarshal.AsSpan(left))
            Spoil(SunArea.Of(change.Transformed(ToMap)));
        New.AddRange(settled);
    }

    /// <summary>
    /// Covers the ground that a camera sees, with some room around it, in steps: a camera that glides needs new land only now
    /// and then, and the edges of the shadows don't swim.
    /// </summary>
    internal void Aim(Surroundings surroundings, Camera camera)
    {
        MapSize = camera.Target is null ? WindowMapSize : 1024;
        var (center, radius) = Seen(camera, surroundings.ShadowReach);
        radius = MathF.Pow(2, MathF.Ceiling(MathF.Log2(radius * 1.15f) * 3) / 3);
        var sun = Vector3.Normalize(surroundings.SunDirection);
        var look = Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, -sun, MathF.Abs(sun.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY);
        // Whole points of the map, as far as the room around goes. Depths stay what they are for a long way.
        var (step, depthStep) = (radius / 4, radius * 16);
        var place = Vector3.Transform(center, look);
        place = new Vector3(MathF.Round(place.X / step) * step, MathF.Round(place.Y / step) * step, MathF.Round(place.Z / depthStep) * depthStep);
        if (place == this.place && look == this.look && Span == radius * 2)
            return;
        var reach = radius + Height + depthStep / 2;
        ToMap = look * Matrix4x4.CreateOrthographicOffCenterLeftHanded(
            place.X - radius, place.X + radius, place.Y - radius, place.Y + radius, place.Z - reach, place.Z + reach);
        var way = new Vector2(this.place.X - place.X, this.place.Y - place.Y) / radius;
        var isNear = look == this.look && Span == radius * 2 && this.place.Z == place.Z && MathF.Abs(way.X) < 1 && MathF.Abs(way.Y) < 1;
        (this.look, this.place, Span) = (look, place, radius * 2);
        if (isNear)
            Move(way);
        else
            Forget();
    }

    /// <param name="way">How far what the map shows moves on it.</param>
    void Move(Vector2 way)
    {
        if (Stale is [var all] && all == SunArea.Everything)
            return;
        var points = way * MapSize / 2;
        shift = (shift.X + (int)MathF.Round(points.X), shift.Y + (int)MathF.Round(points.Y));
        for (var i = 0; i < Stale.Count; i++)
            Stale[i] = new SunArea(Stale[i].From + way, Stale[i].To + way);
        // The old edges were free.
        var edge = new Vector2(2f * SunArea.Edge / MapSize);
        if (way.X != 0)
            Spoil(way.X > 0 ? new(new(-1), new(way.X - 1 + edge.X, 1)) : new(new(1 + way.X - edge.X, -1), new(1)));
        if (way.Y != 0)
            Spoil(way.Y > 0 ? new(new(-1), new(1, way.Y - 1 + edge.Y)) : new(new(-1, 1 + way.Y - edge.Y), new(1)));
    }

    void Spoil(SunArea area)
    {
        area = area.WithinMap();
        if (area.IsEmpty)
            return;
        // Whatever it meets, or the one that grows least by it, takes it in.
        while (true)
        {
            var (nearest, least) = (-1, float.MaxValue);
            for (var i = 0; i < Stale.Count; i++)
            {
                var growth = Stale[i].Union(area).Size - Stale[i].Size - area.Size;
                if (growth < least)
                    (nearest, least) = (i, growth);
            }
            if (nearest < 0 || least > 0 && Stale.Count < MostParts)
                break;
            area = area.Union(Stale[nearest]);
            Stale.RemoveAt(nearest);
        }
        Stale.Add(area);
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

/// <summary>A part of the shadow map with all that stands in it, as a range of <see cref="Picture.Batches"/>.</summary>
public readonly record struct ShadowPart(SunArea Area, Range Batches);

/// <summary>A rectangle of the shadow map, which goes from -1 to 1.</summary>
public readonly record struct SunArea(Vector2 From, Vector2 To)
{
    /// <summary>Points along the edge of the map that stay free: what lies beyond finds no shadow there.</summary>
    public const int Edge = 3;

    public static readonly SunArea Everything = new(new(-1), new(1));

    public bool IsEmpty => To.X <= From.X || To.Y <= From.Y;

    public float Size => (To.X - From.X) * (To.Y - From.Y);

    /// <summary>From places on the map to such that go from -1 to 1 within the area.</summary>
    internal Matrix4x4 Enlarged
    {
        get
        {
            var scale = new Vector2(2) / (To - From);
            var middle = (From + To) / 2;
            return Matrix4x4.CreateTranslation(-middle.X, -middle.Y, 0) * Matrix4x4.CreateScale(scale.X, scale.Y, 1);
        }
    }

    public static SunArea Of(in Bounds onMap) => new(new(onMap.Min.X, onMap.Min.Y), new(onMap.Max.X, onMap.Max.Y));

    public SunArea Union(SunArea other) => new(Vector2.Min(From, other.From), Vector2.Max(To, other.To));

    public SunArea WithinMap() => new(Vector2.Max(From, new(-1)), Vector2.Min(To, new(1)));

    public bool Meets(SunArea other) => From.X < other.To.X && To.X > other.From.X && From.Y < other.To.Y && To.Y > other.From.Y;
}
