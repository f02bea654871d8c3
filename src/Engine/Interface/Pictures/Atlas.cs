namespace Kelvarn.Engine;

using System.Numerics;
using SkiaSharp;

/// <summary>A rectangle of the atlas, in its points from the upper left.</summary>
readonly record struct Patch(Texture Texture, int X, int Y, int Width, int Height)
{
    public Vector2 UpperLeft => new((float)X / Texture.Width, (float)Y / Texture.Height);

    public Vector2 LowerRight => new((float)(X + Width) / Texture.Width, (float)(Y + Height) / Texture.Height);
}

/// <summary>
/// One texture for all that is drawn for the interface at the real size of the window: glyphs, icons, panels. So a whole screen
/// is a single batch.
/// </summary>
sealed class Atlas
{
    const int Side = 2048;
    const int MostPages = 4;

    /// <summary>Anything larger is drawn at this size and enlarged.</summary>
    public const int LargestPatch = Side - 2;

    readonly List<Page> pages = [];
    readonly Dictionary<(object What, int Size, int Kind), Patch> drawn = [];

    public static Atlas Current => Game.Current.GetOrCreate<Atlas>();

    /// <summary>Grows when everything was thrown away, so that shapes must be built anew.</summary>
    public int Age { get; private set; }

    (Texture Texture, Vector2 Middle) White
    {
        get
        {
            var patch = Get("white", 4, 0, 4, 4, static (canvas, _, _) => canvas.Clear(SKColors.White));
            return (patch.Texture, (patch.UpperLeft + patch.LowerRight) / 2);
        }
    }

    /// <summary>What was drawn of something at this size, or draws it now. The canvas lies at the patch's upper left.</summary>
    public Patch Get<T>(T what, int size, int kind, int width, int height, Action<SKCanvas, T, int> draw) where T : class
    {
        if (drawn.TryGetValue((what, size, kind), out var patch))
            return patch;
        patch = Draw(width, height, (what, size, draw), static (canvas, it) => it.draw(canvas, it.what, it.size));
        drawn[(what, size, kind)] = patch;
        return patch;
    }

    public Patch Draw<T>(int width, int height, T what, Action<SKCanvas, T> draw)
    {
        (width, height) = (Math.Clamp(width, 1, LargestPatch), Math.Clamp(height, 1, LargestPatch));
        foreach (var page in pages)
        {
            if (page.Take(width, height) is { } free)
                return page.Draw(free, width, height, what, draw);
        }
        if (pages.Count == MostPages)
        {
            // What is still shown comes back, sharp for the present size of the window.
            pages.Clear();
            drawn.Clear();
            Age++;
        }
        pages.Add(new Page());
        return pages[^1].Draw(pages[^1].Take(width, height)!.Value, width, height, what, draw);
    }

    /// <summary>An area in one colour, or in a run from one to another.</summary>
    public void DrawPlain(Shape shape, Area area, Colour top, Colour bottom)
    {
        var (white, middle) = White;
        shape.Add(white, area, middle, middle, top, bottom);
    }

    public void DrawFrame(Shape shape, Area outer, Area inner, Colour outside, Colour inside)
    {
        var (white, middle) = White;
        Span<Vector2> far = [outer.Min, new(outer.Left, outer.Top), outer.Max, new(outer.Right, outer.Bottom)];
        Span<Vector2> near = [inner.Min, new(inner.Left, inner.Top), inner.Max, new(inner.Right, inner.Bottom)];
        for (var i = 0; i < 4; i++)
        {
            var next = (i + 1) % 4;
            shape.Add(
                white,
                new CanvasVertex(far[i], middle, outside),
                new CanvasVertex(far[next], middle, outside),
                new CanvasVertex(near[next], middle, inside),
                new CanvasVertex(near[i], middle, inside));
        }
    }

    public void DrawTriangle(Shape shape, Vector2 a, Vector2 b, Vector2 c, Colour colour)
    {
        var (white, middle) = White;
        var last = new CanvasVertex(c, middle, colour);
        shape.Add(white, new CanvasVertex(a, middle, colour), new CanvasVertex(b, middle, colour), last, last);
    }

    public void DrawIcon(Icon icon, Shape shape, Area area, Colour colour)
    {
        var size = Math.Min((int)MathF.Round(Math.Max(area.Width, area.Height) * shape.PixelsPerUnit), LargestPatch);
        if (size <= 0)
            return;
        var patch = Get(icon, size, 0, size, size, static (canvas, icon, size) =>
        {
            using var path = SKPath.ParseSvgPathData(icon.Path);
            if (path is null)
                return;
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
            canvas.Scale(size / icon.Extent);
            canvas.DrawPath(path, paint);
        });
        shape.Add(patch.Texture, area, patch.UpperLeft, patch.LowerRight, colour);
    }

    sealed class Page
    {
        readonly SKSurface surface;
        readonly List<(int Top, int Height, int End)> shelves = [];
        int bottom;

        public unsafe Page()
        {
            var points = GC.AllocateArray<byte>(Side * Side * 4, pinned: true);
            Texture = new Texture(Side, Side, points) { IsSheet = true };
            var form = new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul);
            fixed (byte* start = points)
                surface = SKSurface.Create(form, (nint)start, Side * 4);
        }

        public Texture Texture { get; }

        /// <summary>A free place on the lowest shelf that is hardly higher than needed, with a clear point all around.</summary>
        public (int X, int Y)? Take(int width, int height)
        {
            for (var i = 0; i < shelves.Count; i++)
            {
                var (top, high, end) = shelves[i];
                if (height > high || height < high * 3 / 4 || end + width + 1 > Side)
                    continue;
                shelves[i] = (top, high, end + width + 1);
                return (end, top);
            }
            var shelf = (height + 3) / 4 * 4;
            if (bottom + shelf + 2 > Side)
                return null;
            shelves.Add((bottom + 1, shelf, width + 2));
            bottom += shelf + 1;
            return (1, shelves[^1].Top);
        }

        public Patch Draw<T>((int X, int Y) at, int width, int height, T what, Action<SKCanvas, T> draw)
        {
            var canvas = surface.Canvas;
            canvas.Save();
            canvas.ClipRect(SKRect.Create(at.X, at.Y, width, height));
            canvas.Translate(at.X, at.Y);
            draw(canvas, what);
            canvas.Restore();
            // With the clear row on either side, into which smooth edges reach.
            Texture.MarkChanged(at.Y - 1, at.Y + height + 1);
            return new Patch(Texture, at.X, at.Y, width, height);
        }
    }
}
