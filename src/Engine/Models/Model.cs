namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// A thing of the world as it was made: named groups that can move on their own, and its clips. It is shared by all that show it
/// and never changes.
/// </summary>
public sealed class Model
{
    public Model(string name, IReadOnlyList<ModelGroup> groups, IReadOnlyList<MotionClip> clips)
    {
        (Name, Groups, Clips) = (name, groups, clips);
        Bounds = Measure(groups);
    }

    public string Name { get; }

    /// <summary>Parents stand before their children.</summary>
    public IReadOnlyList<ModelGroup> Groups { get; }

    public IReadOnlyList<MotionClip> Clips { get; }

    /// <summary>Around everything, all groups at rest.</summary>
    public Bounds Bounds { get; }

    static Bounds Measure(IReadOnlyList<ModelGroup> groups)
    {
        var places = new Matrix4x4[groups.Count];
        Bounds? whole = null;
        for (var i = 0; i < places.Length; i++)
        {
            var group = groups[i];
            places[i] = group.Place;
            if (group.Parent >= 0)
                places[i] *= places[group.Parent];
            foreach (var surface in group.Surfaces)
            {
                var part = surface.Mesh.Bounds.Transformed(places[i]);
                whole = whole?.Union(part) ?? part;
            }
        }
        return whole ?? default;
    }
}

/// <summary>A part of a model with a name of its own: turret, barrel, door. Groups may share their meshes.</summary>
/// <param name="Parent">Its place in <see cref="Model.Groups"/>; -1 at the top.</param>
public sealed record ModelGroup(
    string Name, int Parent, Vector3 Position, Quaternion Rotation, Vector3 Scale, IReadOnlyList<ModelSurface> Surfaces)
{
    public Matrix4x4 Place =>
        Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Position);
}

public readonly record struct ModelSurface(Mesh Mesh, Material Material);
