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

    /// <summary>Where something has left since the last version.</summary>
    readonly List<Bounds> left = new(64);

    /// <summary>What has settled since then.</summary>
    readonly List<MeshView> settled = [];
    int version;

    public void Greet(MeshView view)
    {
        (view.IsSettled, view.IsRestless, view.RestsSince) = (false, false, time.RealNow);
    }

    public void Forget(MeshView view)
    {
        if (view.IsSettled)
            left.Add(view.SettledBounds);
        view.IsSettled = false;
    }

    /// <summary>Notices who has moved and who has come to rest.</summary>
    public void Follow(List<MeshGroup> groups)
    {
        var now = time.RealNow;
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
                else if (view.IsSettled)
                {
                    if (view.Tint.A < 255)
                        Forget(view);
                }
                else if (group.CastsShadow && view.Tint.A == 255 && now - view.RestsSince >= (view.IsRestless ? LongRest : Moment))
                {
                    (view.IsSettled, view.SettledBounds) = (true, view.Bounds);
                    settled.Add(view);
                }
            }
        }
        if (left.Count > 0 || settled.Count > 0)
            version++;
    }

    public void Collect(Picture picture, List<MeshGroup> groups, Camera camera)
    {
        var shadow = camera.Shadow;
        shadow.Take(version, left, settled);
        shadow.Still.Clear();
        foreach (var area in shadow.Stale)
            shadow.Still.Add(new ShadowPart(area, Collect(picture, groups, camera.Layers, shadow.ToMap, area)));
        shadow.Settled = Add(picture, shadow, camera.Layers);
        shadow.Moving = Collect(picture, groups, camera.Layers, shadow.ToMap, SunArea.Everything, camera);
        shadow.MovingArea = Measure(picture, shadow.Moving, shadow.ToMap);
    }

    /// <summary>Every camera knows what has changed.</summary>
    public void EndFrame()
    {
        left.Clear();
        settled.Clear();
    }

    /// <summary>Those that aren't drawn with the part in which they stand.</summary>
    static Range Add(Picture picture, ShadowDrawing shadow, int layers)
    {
        var start = picture.Batches.Count;
        foreach (var view in shadow.New)
        {
            if (view.IsSettled && (layers >> view.Object.Layer & 1) != 0)
                picture.Add(view.Mesh!, view.Material, view.Instance, start);
        }
        return start..picture.Batches.Count;
    }

    static SunArea Measure(Picture picture, Range moving, in Matrix4x4 toMap)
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
        return area is { } found ? SunArea.Of(found) : default;
    }

    /// <param name="movingFor">Of what moves, only what can darken the picture of this camera; without one,
    /// what stands still.</param>
    static Range Collect(Picture picture, List<MeshGroup> groups, int layers, in Matrix4x4 toMap, SunArea area, Camera? movingFor = null)
    {
        var sun = new Frustum(toMap * area.Enlarged);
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
