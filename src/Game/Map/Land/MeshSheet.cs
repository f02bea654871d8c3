namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Collects flat triangles, each with a colour of its own, into one mesh. It may be used on any thread.</summary>
sealed class MeshSheet
{
    readonly List<Vector3> places = [];
    readonly List<Vector3> normals = [];
    readonly List<Colour> colours = [];

    public bool IsEmpty => places.Count == 0;

    public void Add(Vector3 a, Vector3 b, Vector3 c, Colour colour)
    {
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        Add(a, b, c, normal, colour);
    }

    public void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 normal, Colour colour)
    {
        places.Add(a);
        places.Add(b);
        places.Add(c);
        for (var i = 0; i < 3; i++)
        {
            normals.Add(normal);
            colours.Add(colour);
        }
    }

    /// <summary>A quad that is seen from above, whatever way round its corners come.</summary>
    public void AddFlat(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Colour colour)
    {
        if (Vector3.Cross(b - a, c - a).Y < 0)
            (b, d) = (d, b);
        Add(a, b, c, colour);
        Add(a, c, d, colour);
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
            Add(a, c, b, Colour.Mix(low, high, 0.3f));
            if (top > 0)
                Add(b, c, d, Colour.Mix(low, high, 0.7f));
        }
    }

    public Mesh ToMesh()
    {
        var mesh = new Mesh();
        mesh.Set([.. places], [.. normals], [.. colours], [.. Enumerable.Range(0, places.Count)]);
        return mesh;
    }
}
