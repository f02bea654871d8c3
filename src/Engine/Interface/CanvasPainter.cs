/*
 * Turns a canvas's branch of the scene into one list of vertices and batches, and finds which part
 * lies under a point. Paint walks the objects depth first; PaintObject hands down what the parents
 * make of a part, Add rebuilds shapes that need it and Copy appends them, so later ones lie on
 * top. The walk also fills the list that Find searches between paintings. A lifted canvas gets its
 * starting place from the walk of the canvas around it, so outer canvases must be painted first,
 * as Canvases sorts them.
 */
namespace Kelvarn.Engine;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>
/// Keeps the triangles of a canvas in step with its parts. Nothing is done for a canvas on which nothing has changed; otherwise
/// the shapes that look different are built anew and all are copied into one drawing.
/// </summary>
sealed class CanvasPainter
{
    const float FarAway = 500;

    readonly List<Seen> seen = [];
    Around start = new(Matrix3x2.Identity, Area.Everywhere, 1, true);
    Vector2 window;
    float pixels;
    Vector2 center;
    Area shown;
    int atlasAge;

    public CanvasDrawing Drawing { get; } = new();

    public bool IsStale { get; set; } = true;

    /// <summary>What could be seen of the canvas when it was last drawn, from the back to the front.</summary>
    public ReadOnlySpan<Seen> Parts => CollectionsMarshal.AsSpan(seen);

    /// <summary>Where a canvas that lifts a branch out of another takes it up.</summary>
    void StartAt(in Around around)
    {
        // Compared by value, so repainting the outer canvas redraws this one only if something
        // handed down has changed.
        if (start == around)
            return;
        start = around;
        IsStale = true;
    }

    public void Paint(Canvas canvas, Vector2 size)
    {
        var top = canvas.Top;
        Drawing.InWorld = top.InWorld;
        Drawing.Layer = top.Object.Layer;
        // Set before the early return, so a canvas in the world can move without new vertices. On
        // the screen, units from the middle become -1 to 1: in a window 1280 wide at resolution 2,
        // x = 320 gives 320 * 2 * 2 / 1280 = 1.
        Drawing.Transform = top.InWorld
            ? top.Object.World
            : Matrix4x4.CreateScale(2 * top.Resolution / size.X, 2 * top.Resolution / size.Y, 1);
        if (!IsStale && window == size && pixels == top.Resolution && atlasAge == Atlas.Current.Age)
            return;
        // Cleared before the walk, as the atlas age is read before it: a mark set or an atlas aged
        // while shapes are built leads to another painting at the next call.
        IsStale = false;
        (window, pixels, atlasAge) = (size, top.Resolution, Atlas.Current.Age);
        center = top.InWorld ? new(float.NaN) : size / 2;
        shown = top.InWorld ? Area.Everywhere : top.Box.Area;
        seen.Clear();
        Drawing.Vertices.Clear();
        Drawing.Batches.Clear();
        if (canvas.IsTop)
            PaintBelow(canvas.Object, Around.Nothing);
        else
            PaintObject(canvas.Object, start, canvas);
        MatchIndices();
        Drawing.Version++;
    }

    void PaintBelow(SceneObject each, Around around) => PaintObject(each, around, each.Find<Canvas>());

    void PaintObject(SceneObject each, in Around outside, Canvas? own = null)
    {
        if (!each.Active || each.Box is not { } box)
            return;
        var around = outside;
        // Vertices are in units of the top canvas, whose own place and scale are left to
        // Drawing.Transform and would otherwise count twice.
        if (own is not { IsTop: true })
            around.Matrix = Local(each) * outside.Matrix;
        if (box.Side != ReadingSide.AsAround)
            around.BeginsRight = box.BeginsRight;
        for (var i = 0; i < each.Components.Count; i++)
        {
            switch (each.Components[i])
            {
                // The canvas being painted is passed over, or it would be handed back to itself
                // and draw nothing.
                case Canvas canvas when canvas != own:
                    if (!canvas.Enabled)
                        return;
                    // It gets outside, not around, because its own painter visits this object
                    // again and applies the object's matrix and groups there.
                    if (canvas.IsLifted)
                    {
                        // It is above what would cut it off here.
                        canvas.Painter.StartAt(outside with { Clip = Area.Everywhere });
                        return;
                    }
                    break;
                case Group { Enabled: true } group:
                    around.Opacity *= group.Opacity;
                    around.TakesPointer &= group.TakesPointer;
                    break;
            }
        }
        // A second pass, so that a group fades the graphics on its own object wherever it stands
        // among the components.
        for (var i = 0; i < each.Components.Count; i++)
        {
            if (each.Components[i] is Graphic { IsRunning: true } graphic)
                Add(graphic, around);
        }
        if (each.Children.Count == 0)
            return;
        if (box.CutsOff)
        {
            // Cuts the children but not the graphics added above. The clip is an upright
            // rectangle, so a turned mask also lets through what lies in the corners around it.
            around.Clip = around.Clip.Cut(Bounds(box.Area, around.Matrix));
            if (around.Clip.IsEmpty)
                return;
        }
        for (var i = 0; i < each.Children.Count; i++)
            PaintObject(each.Children[i], around);
    }

    void Add(Graphic graphic, in Around around)
    {
        var shape = graphic.Shape;
        var visible = around.Clip.Cut(shown);
        var box = Bounds(graphic.Box.Area, around.Matrix);
        if (shape.IsStale || shape.PixelsPerUnit != pixels || shape.AtlasAge != atlasAge)
        {
            // Shapes reach little beyond their boxes; what is far away is built when it comes near.
            if (!visible.Overlaps(new(box.Min - new Vector2(FarAway), box.Max + new Vector2(FarAway))))
                return;
            Build(graphic, shape);
        }
        // Mirrors the part about the middle of its box before the parents' matrix: with the middle
        // at x = 50, a corner at 60 goes to 2 * 50 - 60 = 40.
        var matrix = around.BeginsRight && graphic.IsAlwaysUpright
            ? new Matrix3x2(-1, 0, 0, 1, 2 * graphic.Box.Area.Center.X, 0) * around.Matrix
            : around.Matrix;
        var isVisible = visible.Overlaps(Bounds(shape.Bounds, matrix));
        // A part faded to almost nothing, or with its box but not its shape in view, draws no
        // vertices yet stays here for the pointer.
        if (isVisible || visible.Overlaps(box))
            seen.Add(new(graphic, around));
        if (isVisible && around.Opacity > 0.002f)
            Copy(shape, around, matrix);
    }

    void Build(Graphic graphic, Shape shape)
    {
        shape.Begin(pixels, atlasAge);
        try
        {
            graphic.Build(shape);
        }
        catch (Exception error)
        {
            Log.Error($"[{graphic.GetType().Name}] could not be drawn on \"{graphic.Object}\"", error);
        }
        shape.End();
    }

    void Copy(Shape shape, in Around around, Matrix3x2 matrix)
    {
        var corners = shape.Corners;
        var first = Drawing.Vertices.Count;
        CollectionsMarshal.SetCount(Drawing.Vertices, first + corners.Length);
        var target = CollectionsMarshal.AsSpan(Drawing.Vertices)[first..];
        // The centre is NaN in the world, where there are no display points to round to; turned
        // parts would be bent by rounding. Shapes that don't snap their corners move as a whole,
        // which keeps the distances within them.
        var snaps = !float.IsNaN(center.X) && matrix.M12 == 0 && matrix.M21 == 0;
        if (snaps && !shape.SnapsCorners)
            matrix.Translation = Snap(matrix.Translation);
        snaps &= shape.SnapsCorners;
        for (var i = 0; i < corners.Length; i++)
        {
            ref readonly var corner = ref corners[i];
            var place = Vector2.Transform(corner.Position, matrix);
            target[i] = new(
                snaps ? Snap(place) : place,
                corner.Coordinate,
                around.Opacity < 1 ? corner.Colour.Fade(around.Opacity) : corner.Colour);
        }
        Clip? clip = around.Clip == Area.Everywhere
            ? null
            : new Clip(around.Clip.Left, around.Clip.Bottom, around.Clip.Right, around.Clip.Top);
        var begin = 0;
        foreach (var (texture, end) in shape.Runs)
        {
            // Four corners make six indices: corners 0 to 8 of a shape that begins at vertex 8
            // start at index 12 and take 12.
            AddBatch(texture, (first + begin) / 4 * 6, (end - begin) / 4 * 6, clip);
            begin = end;
        }
    }

    void AddBatch(Texture texture, int index, int count, Clip? clip)
    {
        var batches = Drawing.Batches;
        // Joins the last batch alone, as joining an earlier one would change what lies on top. The
        // index ranges adjoin because shapes are appended one after another.
        if (batches.Count > 0 && ReferenceEquals(batches[^1].Texture, texture) && batches[^1].Clip == clip)
            batches[^1] = batches[^1] with { IndexCount = batches[^1].IndexCount + count };
        else
            batches.Add(new(texture, index, count, clip));
    }

    /// <summary>To the nearest point of the display.</summary>
    Vector2 Snap(Vector2 place)
    {
        // The centre lies between two points when the window's size is odd: at 2 points a unit and
        // a width of 1281, x = 10.2 becomes 660.9, rounds to 661 and returns as 10.25.
        var point = place * pixels + center;
        return (new Vector2(MathF.Floor(point.X + 0.5f), MathF.Floor(point.Y + 0.5f)) - center) / pixels;
    }

    /// <summary>Every quad has the same six, so they only have to be enough.</summary>
    void MatchIndices()
    {
        var indices = Drawing.Indices;
        // Goes on where it left off and doesn't shrink: 12 indices cover 8 corners, so the next
        // quad begins at corner 8.
        for (var corner = indices.Count / 6 * 4; corner < Drawing.Vertices.Count; corner += 4)
        {
            indices.Add(corner);
            indices.Add(corner + 1);
            indices.Add(corner + 2);
            indices.Add(corner);
            indices.Add(corner + 2);
            indices.Add(corner + 3);
        }
    }

    /// <summary>The uppermost part at a place that takes the pointer, of those from the given one on.</summary>
    public Graphic? Find(Canvas canvas, Vector2 place, int from = 0)
    {
        if (!canvas.TakesPointer || Pointers.Current.Locate(place, canvas.Top.Box) is not { } point)
            return null;
        for (var i = seen.Count - 1; i >= from; i--)
        {
            var part = seen[i];
            // The list dates from the last painting, so a part may have stopped running since.
            if (!part.Graphic.TakesPointer || !part.Around.TakesPointer
                || !part.Graphic.IsRunning || !part.Around.Clip.Contains(point))
                continue;
            if (!Matrix3x2.Invert(part.Around.Matrix, out var inverse))
                continue;
            var local = Vector2.Transform(point, inverse);
            if (part.Graphic.Box.Area.Contains(local) && part.Graphic.Meets(local))
                return part.Graphic;
        }
        return null;
    }

    static Matrix3x2 Local(SceneObject each)
    {
        var place = each.LocalPosition;
        var scale = each.DrawnScale;
        if (each.LocalRotation.IsIdentity)
            return new(scale.X, 0, 0, scale.Y, place.X, place.Y);
        // Depth is dropped, so a turn out of the plane shortens an axis: 60 degrees about Y halve
        // the width.
        var x = Vector3.Transform(Vector3.UnitX * scale.X, each.LocalRotation);
        var y = Vector3.Transform(Vector3.UnitY * scale.Y, each.LocalRotation);
        return new(x.X, x.Y, y.X, y.Y, place.X, place.Y);
    }

    internal static Area Bounds(Area area, in Matrix3x2 matrix)
    {
        var center = Vector2.Transform(area.Center, matrix);
        var half = area.Size / 2;
        // Absolute values keep the reach positive for mirrored parts. A box of 100 x 40 turned by
        // 90 degrees reaches 20 across and 50 up, giving 40 x 100.
        var reach = new Vector2(
            MathF.Abs(matrix.M11) * half.X + MathF.Abs(matrix.M21) * half.Y,
            MathF.Abs(matrix.M12) * half.X + MathF.Abs(matrix.M22) * half.Y);
        return new(center - reach, center + reach);
    }
}

/// <summary>What the parents of a part make of it.</summary>
record struct Around(Matrix3x2 Matrix, Area Clip, float Opacity, bool TakesPointer, bool BeginsRight = false)
{
    public static readonly Around Nothing = new(Matrix3x2.Identity, Area.Everywhere, 1, true);
}

readonly record struct Seen(Graphic Graphic, Around Around);
