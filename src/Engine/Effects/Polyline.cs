namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// A ribbon along points, lying level or facing the camera: routes on the map, range rings, tracers. Width and colour may change
/// along the way. Rebuilt only when something about it has changed.
/// </summary>
public sealed class Polyline : Component
{
    readonly List<Vector3> points = [];
    LooseVertex[] vertices = [];
    int[] triangles = [];
    int triangleCount;
    int drawnAt = -1;
    bool changed = true;

    public IReadOnlyList<Vector3> Points => points;

    /// <summary>Joins the last point with the first.</summary>
    public bool IsClosed { get; init; }

    public float Width
    {
        get;
        set { field = value; changed = true; }
    } = 0.2f;

    /// <summary>The share of the width at a share of the way; none is the full width everywhere.</summary>
    public Func<float, float>? WidthAlong { get; init; }

    public Colour Start
    {
        get;
        set { field = value; changed = true; }
    } = Colour.White;

    public Colour End
    {
        get;
        set { field = value; changed = true; }
    } = Colour.White;

    /// <summary>Metres after which the material's picture repeats along the way.</summary>
    public float Repeat { get; init; } = 1;

    public Material Material { get; init; } = new(Shading.Unlit) { Transparent = true, CastsShadow = false, TwoSided = true };

    public void Set(params ReadOnlySpan<Vector3> way)
    {
        points.Clear();
        points.AddRange(way);
        changed = true;
    }

    protected internal override void Activated() => Game.Current.GetOrCreate<Polylines>().Members.Add(this);

    protected internal override void Deactivated() => Game.Current.GetOrCreate<Polylines>().Members.Remove(this);

    internal void Draw(Picture picture)
    {
        if (changed || drawnAt != Object.MoveCount)
            Build();
        if (triangleCount > 0)
            picture.LooseMeshes.Add(new LooseMesh(vertices, triangles, triangleCount, Material, Object.Layer));
    }

    void Build()
    {
        (changed, drawnAt) = (false, Object.MoveCount);
        var corners = points.Count + (IsClosed && points.Count > 2 ? 1 : 0);
        triangleCount = Math.Max(0, corners - 1) * 2;
        if (triangleCount == 0)
            return;
        if (vertices.Length < corners * 2)
            (vertices, triangles) = (new LooseVertex[corners * 2], new int[(corners - 1) * 6]);
        var length = 0f;
        for (var i = 1; i < corners; i++)
            length += Vector3.Distance(At(i - 1), At(i));
        var gone = 0f;
        for (var i = 0; i < corners; i++)
        {
            if (i > 0)
                gone += Vector3.Distance(At(i - 1), At(i));
            var share = length > 0 ? gone / length : 0;
            var side = Side(i, corners) * (Width / 2 * (WidthAlong?.Invoke(share) ?? 1));
            var colour = Colour.Mix(Start, End, share);
            vertices[i * 2] = new LooseVertex(At(i) - side, new(gone / Repeat, 1), colour);
            vertices[i * 2 + 1] = new LooseVertex(At(i) + side, new(gone / Repeat, 0), colour);
            if (i > 0)
            {
                var first = (i - 1) * 2;
                ReadOnlySpan<int> pair = [first, first + 1, first + 3, first, first + 3, first + 2];
                pair.CopyTo(triangles.AsSpan((i - 1) * 6));
            }
        }
    }

    Vector3 At(int corner) => Vector3.Transform(points[corner % points.Count], Object.World);

    /// <summary>Level and square to the way; in a bend as long as it takes to keep the ribbon's width, up to a point.</summary>
    Vector3 Side(int corner, int corners)
    {
        var wraps = IsClosed && points.Count > 2;
        var before = corner > 0 ? Along(corner - 1, corner) : wraps ? Along(points.Count - 1, points.Count) : Along(0, 1);
        var after = corner < corners - 1 ? Along(corner, corner + 1) : wraps ? Along(0, 1) : before;
        var middle = before + after;
        var way = middle.LengthSquared() > 1e-6f ? Vector3.Normalize(middle) : after;
        var side = new Vector3(way.Z, 0, -way.X);
        if (side.LengthSquared() < 1e-6f)
            side = Vector3.UnitX;
        var stretch = MathF.Max(0.4f, Vector3.Dot(way, after));
        return Vector3.Normalize(side) / stretch;
    }

    Vector3 Along(int from, int to)
    {
        var way = At(to) - At(from);
        return way.LengthSquared() > 1e-12f ? Vector3.Normalize(way) : Vector3.UnitZ;
    }
}

sealed class Polylines
{
    public Polylines()
    {
        var stage = Stage.Current;
        stage.OnEach(Phase.Drawing, () =>
        {
            foreach (var line in Members)
                line.Draw(stage.Picture);
        });
    }

    public StepList<Polyline> Members { get; } = new();
}
