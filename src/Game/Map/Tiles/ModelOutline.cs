namespace Kelvarn.Map;

using System.Numerics;
using System.Runtime.CompilerServices;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A golden line around a model, for what waits for the player. It belongs below the view of that model.</summary>
sealed class ModelOutline : Component
{
    /// <summary>Metres.</summary>
    const float Width = 0.16f;

    static readonly Material matter = new(Shading.Unlit) { CastsShadow = false };

    // Many places look alike.
    static readonly ConditionalWeakTable<Model, Mesh> hulls = [];

    public ModelOutline(Model model) => Object.Add(new MeshView { Mesh = hulls.GetValue(model, MakeHull), Material = matter });

    /// <summary>The model a little thicker and turned inside out: only what reaches beyond its edge is seen.</summary>
    static Mesh MakeHull(Model model)
    {
        List<Vector3> places = [];
        List<int> triangles = [];
        var groups = new Matrix4x4[model.Groups.Count];
        for (var i = 0; i < groups.Length; i++)
        {
            var group = model.Groups[i];
            groups[i] = group.Parent < 0 ? group.Place : group.Place * groups[group.Parent];
            foreach (var mesh in group.Surfaces.Select(surface => surface.Mesh))
            {
                var first = places.Count;
                places.AddRange(mesh.Positions.Select(place => Vector3.Transform(place, groups[i])));
                for (var corner = 0; corner + 2 < mesh.Triangles.Length; corner += 3)
                    triangles.AddRange([first + mesh.Triangles[corner], first + mesh.Triangles[corner + 2], first + mesh.Triangles[corner + 1]]);
            }
        }
        // Corners where several faces meet have to move as one, or the line would have gaps.
        Dictionary<Vector3, Vector3> outwards = [];
        for (var i = 0; i < triangles.Count; i += 3)
        {
            var (a, b, c) = (places[triangles[i]], places[triangles[i + 1]], places[triangles[i + 2]]);
            var face = Vector3.Cross(c - a, b - a);
            if (face.LengthSquared() < 1e-10f)
                continue;
            foreach (var corner in new[] { a, b, c })
                outwards[Round(corner)] = outwards.GetValueOrDefault(Round(corner)) + Vector3.Normalize(face);
        }
        var hull = new Mesh();
        hull.Set(
            [.. places.Select(place => outwards.GetValueOrDefault(Round(place)) is var way && way.LengthSquared() > 1e-6f
                ? place + Vector3.Normalize(way) * Width
                : place)],
            [.. places.Select(_ => Vector3.UnitY)],
            [.. places.Select(_ => Palette.Amber)],
            [.. triangles]);
        return hull;

        static Vector3 Round(Vector3 place) => new(MathF.Round(place.X, 2), MathF.Round(place.Y, 2), MathF.Round(place.Z, 2));
    }
}
