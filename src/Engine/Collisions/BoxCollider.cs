namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>Makes its object touchable: a box in the object's own space that rays hit.</summary>
public sealed class BoxCollider : Component
{
    public Vector3 Center { get; set; }

    public Vector3 Size { get; set; } = Vector3.One;

    protected internal override void Activated() => Game.Current.GetOrCreate<Colliders>().Add(this);

    protected internal override void Deactivated() => Game.Current.GetOrCreate<Colliders>().Remove(this);

    /// <summary>How far along the ray it is hit, in lengths of the direction; none when it is missed.</summary>
    internal float? Meets(Ray ray)
    {
        if (!Matrix4x4.Invert(Object.World, out var inverse))
            return null;
        var from = Vector3.Transform(ray.Origin, inverse) - Center;
        var along = Vector3.TransformNormal(ray.Direction, inverse);
        float near = 0, far = float.MaxValue;
        for (var axis = 0; axis < 3; axis++)
        {
            var half = MathF.Abs(Size[axis]) / 2;
            if (MathF.Abs(along[axis]) < 1e-9f)
            {
                if (MathF.Abs(from[axis]) > half)
                    return null;
                continue;
            }
            var (a, b) = ((-half - from[axis]) / along[axis], (half - from[axis]) / along[axis]);
            near = Math.Max(near, Math.Min(a, b));
            far = Math.Min(far, Math.Max(a, b));
        }
        return near <= far ? near : null;
    }
}

/// <summary>A line into the world. The direction has length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Where it goes through a level plane; none when it runs along it or away.</summary>
    public Vector3? AtHeight(float height)
    {
        var distance = (height - Origin.Y) / Direction.Y;
        return float.IsFinite(distance) && distance >= 0 ? At(distance) : null;
    }
}

public readonly record struct Hit(BoxCollider Collider, Vector3 Point, float Distance)
{
    public SceneObject Object => Collider.Object;
}

/// <summary>All that can be touched in the world of one game.</summary>
public sealed class Colliders
{
    public const int EveryLayer = -1;

    readonly StepList<BoxCollider> colliders = new();

    internal void Add(BoxCollider collider) => colliders.Add(collider);

    internal void Remove(BoxCollider collider) => colliders.Remove(collider);

    /// <summary>The nearest hit on these layers, a bit each.</summary>
    public static Hit? Cast(Ray ray, int layers = EveryLayer, float reach = float.MaxValue) =>
        Game.Current.GetOrCreate<Colliders>().First(ray, layers, reach);

    Hit? First(Ray ray, int layers, float reach)
    {
        Hit? first = null;
        foreach (var collider in colliders)
        {
            if ((layers >> collider.Object.Layer & 1) != 0 && collider.Meets(ray) is { } distance && distance <= reach)
            {
                reach = distance;
                first = new Hit(collider, ray.At(distance), distance);
            }
        }
        return first;
    }
}
