namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Makes one mesh for each material of all that stands below its object and never moves, so that it is drawn at once. What was shown
/// by itself before is so no longer.
/// </summary>
public sealed class StaticBatch : Component
{
    readonly List<SceneObject> gos = [];

    /// <summary>Those that were taken together.</summary>
    public IReadOnlyList<SceneObject> Batched => gos;

    /// <summary>Takes in what stands there now.</summary>
    public void Batch()
    {
        gos.Clear();
        gos.AddRange(Object.Children);
        var views = gos.SelectMany(static child => child.FindAll<MeshView>()).Where(static view => view.Mesh is not null);
        foreach (var alike in views.GroupBy(static view => (view.Material, view.Tint, view.Paint, view.Wash, view.Glow)).ToList())
        {
            var mesh = Combine([.. alike]);
            foreach (var view in alike)
                view.Remove();
            var (material, tint, paint, wash, glow) = alike.Key;
            Object.Add(new MeshView { Mesh = mesh, Material = material, Tint = tint, Paint = paint, Wash = wash, Glow = glow });
        }
    }

    protected override void Started() => Batch();

    Mesh Combine(IReadOnlyList<MeshView> views)
    {
        Matrix4x4.Invert(Object.World, out var home);
        var (positions, normals, colours, coordinates, triangles) =
            (new List<Vector3>(), new List<Vector3>(), new List<Colour>(), new List<Vector2>(), new List<int>());
        var hasCoordinates = views.Any(static view => view.Mesh!.Coordinates.Length > 0);
        foreach (var view in views)
        {
            var (mesh, way, first) = (view.Mesh!, view.Object.World * home, positions.Count);
            positions.AddRange(mesh.Positions.Select(place => Vector3.Transform(place, way)));
            normals.AddRange(mesh.Normals.Select(normal => Vector3.Normalize(Vector3.TransformNormal(normal, way))));
            colours.AddRange(mesh.Colours);
            triangles.AddRange(mesh.Triangles.Select(corner => corner + first));
            if (hasCoordinates)
                coordinates.AddRange(mesh.Coordinates.Length > 0 ? mesh.Coordinates : new Vector2[mesh.Positions.Length]);
        }
        var combined = new Mesh();
        combined.Set([.. positions], [.. normals], [.. colours], [.. triangles], hasCoordinates ? [.. coordinates] : null);
        return combined;
    }
}
