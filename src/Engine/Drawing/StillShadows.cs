namespace Kelvarn.Engine;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>
/// Tells what stands still from what moves, so that the shadows of a whole base are drawn once and not in every frame. Nobody has
/// to say so: what has stood for a moment is still, and what has moved before must rest longer.
/// </summary>
sealed class StillShadows(GameTime time)
{
    const float Moment = 0.5f;

    const float LongRest = 10;

    double nextSettling;
    bool changed;
    int version;

    public void Greet(MeshView view)
    {
        (view.IsSettled, view.IsRestless, view.RestsSince) = (false, false, time.RealNow);
    }

    public void Forget(MeshView view)
    {
        changed |= view.IsSettled;
        view.IsSettled = false;
    }

    /// <summary>Notices who has moved and who has come to rest.</summary>
    public void Follow(List<MeshGroup> groups)
    {
        var now = time.RealNow;
        var mayMove = now >= nextSettling;
        foreach (var group in groups)
        {
            foreach (var view in group.Members)
            {
                if (view.Measure())
                {
                    // Whoever makes a thing may put it in its place within the same frame.
                    view.IsRestless = now > view.RestsSince;
                    view.RestsSince = now;
                    Forget(view);
                }
                else if (mayMove && !view.IsSettled && group.CastsShadow
                    && now - view.RestsSince >= (view.IsRestless ? LongRest : Moment))
                {
                    view.IsSettled = changed = true;
                }
            }
        }
        if (!changed)
            return;
        changed = false;
        version++;
        if (mayMove)
            nextSettling = now + Moment;
    }

    public void Collect(Picture picture, List<MeshGroup> groups, Camera camera)
    {
        var shadow = camera.Shadow;
        shadow.Take(version);
        var isDrawn = shadow.DrawnVersion == shadow.Version;
        shadow.Still = isDrawn ? null : Collect(picture, groups, camera.Layers, shadow.ToMap);
        shadow.Moving = Collect(picture, groups, camera.Layers, shadow.ToMap, camera);
        shadow.MovingArea = Measure(picture, shadow.Moving, shadow.ToMap);
    }

    static (Vector2 From, Vector2 To) Measure(Picture picture, Range moving, in Matrix4x4 toMap)
    {
        Bounds? area = null;
        foreach (ref readonly var batch in CollectionsMarshal.AsSpan(picture.Batches)[moving])
        {
            foreach (ref readonly var instance in CollectionsMarshal.AsSpan(picture.Instances).Slice(batch.First, batch.Count))
            {
                var covered = batch.Mesh.Bounds.Transformed(instance.World * toMap);
                area = area?.Union(covered) ?? covered;
            }
        }
        return area is { } found ? (new(found.Min.X, found.Min.Y), new(found.Max.X, found.Max.Y)) : default;
    }

    /// <param name="movingFor">Of what moves, only what can darken the picture of this camera; without one,
    /// what stands still.</param>
    static Range Collect(Picture picture, List<MeshGroup> groups, int layers, in Matrix4x4 toMap, Camera? movingFor = null)
    {
        var sun = new Frustum(toMap);
        var seen = movingFor is null ? sun : new Frustum(movingFor.Look * movingFor.Projection);
        var light = picture.Surroundings.SunDirection;
        var start = picture.Batches.Count;
        foreach (var group in groups)
        {
            if (!group.CastsShadow)
                continue;
            var first = picture.Instances.Count;
            foreach (var view in group.Members)
            {
                var isWanted = view.IsSettled == movingFor is null && (layers >> view.Object.Layer & 1) != 0;
                if (isWanted && view.Tint.A == 255 && sun.Meets(view.Bounds)
                    && (movingFor is null || seen.Meets(WithShadow(view.Bounds, light))))
                    picture.Instances.Add(view.Instance);
            }
            picture.Close(group.Mesh, group.Material, first);
        }
        return start..picture.Batches.Count;
    }

    /// <summary>Down to where its shadow meets the ground, or a little below.</summary>
    static Bounds WithShadow(in Bounds bounds, Vector3 sun)
    {
        var fall = Math.Max(bounds.Max.Y + 2, 0) / Math.Max(sun.Y, 0.1f) * sun;
        return bounds.Union(new Bounds(bounds.Min - fall, bounds.Max - fall));
    }
}
