namespace Kelvarn.Engine;

using System.Buffers;
using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>
/// The triangles of one graphic in the space of its box, kept until it looks different. They come as quads, lower left corner
/// first and clockwise; a triangle repeats its last corner.
/// </summary>
public sealed class Shape
{
    readonly List<CanvasVertex> corners = [];
    readonly List<(Texture Texture, int End)> runs = [];

    internal bool IsStale { get; set; } = true;

    /// <summary>Points drawn for each unit; what it was built for.</summary>
    public float PixelsPerUnit { get; internal set; } = 1;

    /// <summary>Each corner goes to the nearest point of the display, for straight edges. Texts move as one instead.</summary>
    public bool SnapsCorners { get; set; }

    internal ReadOnlySpan<CanvasVertex> Corners => CollectionsMarshal.AsSpan(corners);

    /// <summary>Textures, each with the number of corners up to where it ends.</summary>
    internal ReadOnlySpan<(Texture Texture, int End)> Runs => CollectionsMarshal.AsSpan(runs);

    internal int AtlasAge { get; private set; }

    /// <summary>All that its triangles reach.</summary>
    internal Area Bounds { get; private set; }

    internal void Begin(float pixelsPerUnit, int atlasAge)
    {
        corners.Clear();
        runs.Clear();
        (PixelsPerUnit, AtlasAge, SnapsCorners, IsStale) = (pixelsPerUnit, atlasAge, false, false);
    }

    internal void End()
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (ref readonly var corner in Corners)
            (min, max) = (Vector2.Min(min, corner.Position), Vector2.Max(max, corner.Position));
        Bounds = corners.Count == 0 ? default : new(min, max);
    }

    /// <summary>Cuts away what a filled picture does not show yet.</summary>
    internal void Keep(Fill fill, float amount, Area area)
    {
        switch (fill)
        {
            case Fill.FromLeft:
                Cut(new(-1, 0), area.Left + area.Width * amount);
                break;
            case Fill.FromRight:
                Cut(new(1, 0), -(area.Right - area.Width * amount));
                break;
            case Fill.FromBottom:
                Cut(new(0, -1), area.Bottom + area.Height * amount);
                break;
            case Fill.FromTop:
                Cut(new(0, 1), -(area.Top - area.Height * amount));
                break;
            default:
                KeepSector(amount, area.Center, fill == Fill.Clockwise ? 1 : -1);
                break;
        }
    }

    /// <summary>Cuts away what lies outside.</summary>
    internal void Keep(Area area)
    {
        if (Corners.IsEmpty)
            return;
        Cut(new(1, 0), -area.Left);
        Cut(new(-1, 0), area.Right);
        Cut(new(0, 1), -area.Bottom);
        Cut(new(0, -1), area.Top);
    }

    internal void CutCorners(Vector2 cut, Area area)
    {
        var slope = new Vector2(1, -1) / MathF.Sqrt(2);
        if (cut.X > 0)
            Cut(slope, -Vector2.Dot(slope, new(area.Left + cut.X, area.Top)));
        if (cut.Y > 0)
            Cut(-slope, Vector2.Dot(slope, new(area.Right, area.Bottom + cut.Y)));
    }

    void KeepSector(float amount, Vector2 center, int turn)
    {
        var (sine, cosine) = MathF.SinCos(amount * MathF.Tau);
        // Points to the open side of the hand and of the upright line.
        var hand = new Vector2(-cosine * turn, sine);
        var noon = new Vector2(turn, 0);
        if (amount <= 0.5f)
        {
            Cut(noon, -Vector2.Dot(noon, center));
            Cut(hand, -Vector2.Dot(hand, center));
            return;
        }
        using var whole = new Copy(this);
        Cut(noon, -Vector2.Dot(noon, center));
        using var first = new Copy(this);
        corners.Clear();
        corners.AddRange(whole.Corners);
        runs.Clear();
        runs.AddRange(whole.Runs);
        Cut(-noon, Vector2.Dot(noon, center));
        Cut(hand, -Vector2.Dot(hand, center));
        var begin = 0;
        foreach (var (texture, end) in first.Runs)
        {
            for (var i = begin; i < end; i += 4)
                Add(texture, first.Corners[i], first.Corners[i + 1], first.Corners[i + 2], first.Corners[i + 3]);
            begin = end;
        }
    }

    /// <summary>Keeps what lies on the side that a normal points to: dot(place, normal) + distance > 0.</summary>
    void Cut(Vector2 normal, float distance)
    {
        using var copy = new Copy(this);
        var whole = copy.Corners;
        corners.Clear();
        runs.Clear();
        Span<CanvasVertex> kept = stackalloc CanvasVertex[8];
        var begin = 0;
        foreach (var (texture, end) in copy.Runs)
        {
            for (var quad = begin; quad < end; quad += 4)
            {
                var count = 0;
                for (var i = 0; i < 4; i++)
                {
                    var (from, to) = (whole[quad + i], whole[quad + (i + 1) % 4]);
                    var (inFrom, inTo) = (Side(from.Position), Side(to.Position));
                    if (inFrom >= 0)
                        kept[count++] = from;
                    if (inFrom >= 0 != inTo >= 0)
                        kept[count++] = Between(from, to, inFrom / (inFrom - inTo));
                }
                for (var i = 1; i + 1 < count; i += 2)
                    Add(texture, kept[0], kept[i], kept[i + 1], kept[Math.Min(i + 2, count - 1)]);
            }
            begin = end;
        }
        float Side(Vector2 place) => Vector2.Dot(place, normal) + distance;
    }

    /// <summary>What it was before it is cut. Dials are cut in every frame, so the memory is used again.</summary>
    readonly ref struct Copy
    {
        readonly CanvasVertex[] corners;
        readonly (Texture, int)[] runs;

        public Copy(Shape shape)
        {
            corners = ArrayPool<CanvasVertex>.Shared.Rent(shape.corners.Count);
            runs = ArrayPool<(Texture, int)>.Shared.Rent(shape.runs.Count);
            shape.corners.CopyTo(corners);
            shape.runs.CopyTo(runs);
            Corners = corners.AsSpan(0, shape.corners.Count);
            Runs = runs.AsSpan(0, shape.runs.Count);
        }

        public ReadOnlySpan<CanvasVertex> Corners { get; }

        public ReadOnlySpan<(Texture Texture, int End)> Runs { get; }

        public void Dispose()
        {
            ArrayPool<CanvasVertex>.Shared.Return(corners);
            ArrayPool<(Texture, int)>.Shared.Return(runs, clearArray: true);
        }
    }

    static CanvasVertex Between(CanvasVertex from, CanvasVertex to, float share) => new(
        Vector2.Lerp(from.Position, to.Position, share),
        Vector2.Lerp(from.Coordinate, to.Coordinate, share),
        Colour.Mix(from.Colour, to.Colour, share));

    /// <summary>A plain rectangle.</summary>
    public void Add(Area area, Colour colour) => Atlas.Current.DrawPlain(this, area, colour, colour);

    /// <summary>What lies between two rectangles, coloured from the outer edge to the inner one.</summary>
    public void Add(Area outer, Area inner, Colour outside, Colour inside) =>
        Atlas.Current.DrawFrame(this, outer, inner, outside, inside);

    /// <summary>An upright piece of a texture. Coordinates are shares of the texture, from its upper left.</summary>
    public void Add(Texture texture, Area area, Vector2 upperLeft, Vector2 lowerRight, Colour colour) =>
        Add(texture, area, upperLeft, lowerRight, colour, colour);

    /// <summary>Coloured from top to bottom.</summary>
    public void Add(Texture texture, Area area, Vector2 upperLeft, Vector2 lowerRight, Colour top, Colour bottom) => Add(
        texture,
        new CanvasVertex(area.Min, new(upperLeft.X, lowerRight.Y), bottom),
        new CanvasVertex(new(area.Left, area.Top), upperLeft, top),
        new CanvasVertex(area.Max, new(lowerRight.X, upperLeft.Y), top),
        new CanvasVertex(new(area.Right, area.Bottom), lowerRight, bottom));

    public void Add(Texture texture, CanvasVertex a, CanvasVertex b, CanvasVertex c, CanvasVertex d)
    {
        corners.Add(a);
        corners.Add(b);
        corners.Add(c);
        corners.Add(d);
        if (runs.Count > 0 && ReferenceEquals(runs[^1].Texture, texture))
            runs[^1] = (texture, corners.Count);
        else
            runs.Add((texture, corners.Count));
    }
}
