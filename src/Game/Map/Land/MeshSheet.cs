namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Collects flat triangles, each with a colour of its own, into one mesh. It may be used on any thread.</summary>
sealed class MeshSheet
{
    readonly List<Vector3> places = [];
    readonly List<Vector3> normals = [];
    readonly List<Colour> colours = [];
    readonly List<int> triangles = [];

    public bool IsEmpty => places.Count == 0;

    public void Add(Vector3 a, Vector3 b, Vector3 c, Colour colour)
    {
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        Add(a, b, c, normal, colour);
    }

    public void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 normal, Colour colour)
    {
        Start(0, 1, 2);
        Add(a, normal, colour);
        Add(b, normal, colour);
        Add(c, normal, colour);
    }

    /// <summary>A quad that is seen from above, whatever way round its corners come.</summary>
    public void AddFlat(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Colour colour)
    {
        if (Vector3.Cross(b - a, c - a).Y < 0)
            (b, d) = (d, b);
        Add(a, b, c, d, colour, colour);
    }

    /// <summary>
    /// A plane with four corners in turn. They are shared by its two triangles: what a corner costs is the most of a frame without a
    /// graphics card.
    /// </summary>
    /// <param name="low">The colour of the first and the last corner.</param>
    public void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Colour low, Colour high)
    {
        var normal = Vector3.Normalize(Vector3.Cross(c - a, d - b));
        Start(0, 1, 2, 0, 2, 3);
        Add(a, normal, low);
        Add(b, normal, high);
        Add(c, normal, high);
        Add(d, normal, low);
    }

    /// <summary>A cone with flat sides, or a part of one: from one ring of corners up to another.</summary>
    /// <param name="turn">Radians.</param>
    public void AddRing(Vector3 foot, float radius, float top, float height, int sides, float turn, Colour low, Colour high)
    {
        for (var side = 0; side < sides; side++)
        {
            var (sin, cos) = MathF.SinCos(turn + side * MathF.Tau / sides);
            var (nextSin, nextCos) = MathF.SinCos(turn + (side + 1) * MathF.Tau / sides);
            var (a, b) = (foot + new Vector3(cos * radius, 0, sin * radius), foot + new Vector3(nextCos * radius, 0, nextSin * radius));
            var peak = foot + new Vector3(0, height, 0);
            var (c, d) = (peak + new Vector3(cos * top, 0, sin * top), peak + new Vector3(nextCos * top, 0, nextSin * top));
            if (top > 0)
                Add(a, c, d, b, low, high);
            else
                AddTip(a, c, b, low, high);
        }
    }

    public Mesh ToMesh()
    {
        var mesh = new Mesh();
        mesh.Set([.. places], [.. normals], [.. colours], [.. triangles]);
        return mesh;
    }

    void AddTip(Vector3 a, Vector3 tip, Vector3 b, Colour low, Colour high)
    {
        var normal = Vector3.Normalize(Vector3.Cross(tip - a, b - a));
        Start(0, 1, 2);
        Add(a, normal, low);
        Add(tip, normal, high);
        Add(b, normal, low);
    }

    /// <summary>The triangles between the corners that come next.</summary>
    void Start(params ReadOnlySpan<int> corners)
    {
        foreach (var corner in corners)
            triangles.Add(places.Count + corner);
    }

    void Add(Vector3 place, Vector3 normal, Colour colour)
    {
        places.Add(place);
        normals.Add(normal);
        colours.Add(colour);
    }
}
