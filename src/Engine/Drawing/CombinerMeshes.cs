namespace Miravoll.Utility.Gamehost;

using System.Numerics;
using Kelvarn;
using Kelvarn.Engine;

/// <summary>One mesh to be merged, and where it goes.</summary>
public readonly record struct CombineInstance(Mesh Mesh, Matrix4x4 Transform);

/// <summary>
/// Merges many copies of a template into the one mesh of a root. Whoever calls keeps the list of what is in it.
/// </summary>
public sealed class CombinerMeshes
{
    public static CombinerMeshes Instance => Game.Current.GetOrCreate<CombinerMeshes>();

    public void DrawMeshes(MeshView root, MeshView template, List<CombineInstance> instances, IReadOnlyList<Vector3> positions) =>
        DrawMeshes(root, template, instances, positions, 0, positions.Count);

    /// <param name="end">The place after the last one taken.</param>
    public void DrawMeshes(
        MeshView root, MeshView template, List<CombineInstance> instances, IReadOnlyList<Vector3> positions, int start, int end)
    {
        StartGridBatch(root, instances);
        for (var i = start; i < end; i++)
            AddGridBatch(root, template, instances, positions[i]);
        EndGridBatch(root, template, instances);
    }

    public void StartGridBatch(MeshView root, List<CombineInstance> instances) => ClearGridBatch(root, instances);

    /// <summary>Adds a copy that looks the way the template does.</summary>
    public void AddGridBatch(MeshView root, MeshView template, List<CombineInstance> instances, Vector3 position)
    {
        if (template.Mesh is not { } mesh)
            return;
        var turn = Quaternion.Inverse(root.Object.Rotation) * template.Object.Rotation;
        var transform = Matrix4x4.CreateScale(template.Object.LocalScale)
            * Matrix4x4.CreateFromQuaternion(turn)
            * Matrix4x4.CreateTranslation(position);
        instances.Add(new CombineInstance(mesh, transform));
    }

    /// <summary>Shows all that was added, and makes it as touchable as the root is.</summary>
    public void EndGridBatch(MeshView root, MeshView template, List<CombineInstance> instances)
    {
        root.Mesh = Merge(instances);
        root.Material = template.Material;
        if (root.Object.Find<BoxCollider>() is { } collider)
            (collider.Center, collider.Size) = (root.Mesh.Bounds.Center, root.Mesh.Bounds.Size);
    }

    public void ClearGridBatch(MeshView root, List<CombineInstance> instances)
    {
        instances.Clear();
        root.Mesh = null;
    }

    static Mesh Merge(List<CombineInstance> instances)
    {
        List<Vector3> positions = [], normals = [];
        List<Colour> colours = [];
        List<Vector2> coordinates = [];
        List<int> triangles = [];
        foreach (var (mesh, transform) in instances)
        {
            triangles.AddRange(mesh.Triangles.Select(corner => corner + positions.Count).ToArray());
            positions.AddRange(mesh.Positions.Select(position => Vector3.Transform(position, transform)));
            normals.AddRange(mesh.Normals.Select(normal => Vector3.Normalize(Vector3.TransformNormal(normal, transform))));
            colours.AddRange(mesh.Colours);
            coordinates.AddRange(mesh.Coordinates.Length > 0 ? mesh.Coordinates : new Vector2[mesh.Positions.Length]);
        }
        var merged = new Mesh();
        merged.Set([.. positions], [.. normals], [.. colours], [.. triangles], [.. coordinates]);
        return merged;
    }
}
