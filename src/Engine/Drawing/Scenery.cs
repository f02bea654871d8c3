/*
 * Keeps the shown mesh views grouped by mesh and material, along with the cameras, and turns them
 * into the views, instances and batches of a frame. Mesh views enter and leave through Add and
 * Remove as they are activated, deactivated or given another mesh or material. Collect then runs
 * once over the cameras, lets See cull and batch for each, and has the shadows aimed and gathered
 * for those that own some. Batches refer to instances by position, so both lists only grow while a
 * picture is collected.
 */
namespace Kelvarn.Engine;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>
/// All that can be seen in the world of a stage. For each frame it picks what each camera sees and sums up equal meshes, so that
/// the display draws a hundred trees at once.
/// </summary>
public sealed class Scenery
{
    readonly Dictionary<(Mesh, Material), MeshGroup> groups = [];
    /// <summary>
    /// The same groups as in the dictionary, in a list that can be sorted; both must change
    /// together.
    /// </summary>
    readonly List<MeshGroup> order = [];
    readonly List<Camera> cameras = [];
    /// <summary>
    /// Scratch space for See, empty between calls.
    /// </summary>
    readonly List<SheerMesh> sheer = [];
    readonly StillShadows still;
    readonly GameTime time;

    internal Scenery(GameTime time) => (this.time, still) = (time, new StillShadows(time));

    public IReadOnlyList<Camera> Cameras => cameras;

    public Camera? MainCamera
    {
        get
        {
            Camera? main = null;
            foreach (var camera in cameras)
            {
                // Cameras with a target are passed over; of equal orders the earlier in the list
                // wins.
                if (camera.Target is null && (main is null || camera.Order < main.Order))
                    main = camera;
            }
            return main;
        }
    }

    internal void Add(Camera camera) => cameras.Add(camera);

    internal void Remove(Camera camera) => cameras.Remove(camera);

    /// <summary>
    /// The view must have a mesh and be in no group, or its old place would be left behind.
    /// </summary>
    internal void Add(MeshView view)
    {
        var key = (view.Mesh!, view.Material);
        if (!groups.TryGetValue(key, out var group))
        {
            groups[key] = group = new MeshGroup(view.Mesh!, view.Material);
            order.Add(group);
        }
        (view.Group, view.PlaceInGroup) = (group, group.Members.Count);
        group.Members.Add(view);
        view.Measure();
        still.Greet(view);
    }

    internal void Remove(MeshView view)
    {
        // Regroup also calls this for views that were never added.
        if (view.Group is not { } group)
            return;
        still.Forget(view);
        var last = group.Members[^1];
        // The last member fills the gap, so nothing shifts: removing B from A, B, C, D leaves A,
        // D, C. A view that is last just overwrites itself.
        group.Members[view.PlaceInGroup] = last;
        last.PlaceInGroup = view.PlaceInGroup;
        group.Members.RemoveAt(group.Members.Count - 1);
        view.Group = null;
        if (group.Members.Count > 0)
            return;
        // The key comes from the group, because the view's own mesh or material may already be the
        // new one.
        groups.Remove((group.Mesh, group.Material));
        order.Remove(group);
    }

    /// <summary>Completes the picture of a frame with all that its cameras see.</summary>
    internal void Collect(Picture picture)
    {
        still.Follow(order);
        // Starts again each hour, 3725 becoming 125, so that the float keeps its fine steps.
        picture.Time = (float)(time.Now % 3600);
        // Textures first: cameras that fill the window may see them.
        CollectionsMarshal.AsSpan(cameras).Sort(static (a, b) =>
            a.Target is null == b.Target is null ? a.Order.CompareTo(b.Order) : a.Target is null ? 1 : -1);
        var main = MainCamera;
        foreach (var camera in cameras)
        {
            // Whatever fills the window shares the shadows that the main camera sees.
            var shaded = camera.Target is null ? main! : camera;
            var hasShadows = shaded.HasShadows && picture.Surroundings.ShadowReach > 0;
            // The view holds a reference to the shadow drawing, so what Aim sets afterwards
            // reaches it too.
            picture.Views.Add(See(picture, camera, hasShadows ? shaded.Shadow : null));
            // Other window cameras only borrow the main camera's shadows, which are prepared once,
            // in its own turn.
            if (shaded != camera || !hasShadows)
                continue;
            camera.Shadow.Aim(picture.Surroundings, camera);
            still.Collect(picture, order, camera);
        }
        still.EndFrame();
    }

    View See(Picture picture, Camera camera, ShadowDrawing? shadow)
    {
        var (look, projection) = (camera.Look, camera.Projection);
        var frustum = new Frustum(look * projection);
        var eye = camera.Place;
        // The third column of the look matrix gives depth, so this is the viewing direction in
        // world space.
        var ahead = new Vector3(look.M13, look.M23, look.M33);
        var solid = picture.Batches.Count;
        // Near things first, by the last frame, and the ground at the end: what they hide needs no light and no colour.
        CollectionsMarshal.AsSpan(order).Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        foreach (var group in order)
        {
            var first = picture.Instances.Count;
            var (depth, seen) = (0f, 0);
            foreach (var view in group.Members)
            {
                // Bit n of the mask stands for layer n: a mask of 5 shows layers 0 and 2.
                if ((camera.Layers >> view.Object.Layer & 1) == 0 || !frustum.Meets(view.Bounds))
                    continue;
                // Depth of the box's far end: its centre along the viewing direction plus its half
                // size's reach that way.
                depth += Vector3.Dot(view.Bounds.Center - eye, ahead) + Vector3.Dot(view.Bounds.Size / 2, Vector3.Abs(ahead));
                seen++;
                var distance = Vector3.DistanceSquared(eye, view.Bounds.Center);
                // Decided per view, so one group can feed both lists.
                if (group.Material.Transparent || view.Tint.A < 255)
                    sheer.Add(new SheerMesh(distance, group.Mesh, group.Material, view.Instance));
                else
                    picture.Instances.Add(view.Instance);
            }
            // Read by the next sort, which may be for another camera; groups with nothing seen get
            // 0 and go to the front.
            group.Depth = seen > 0 ? depth / seen : 0;
            picture.Close(group.Mesh, group.Material, first);
        }
        // These are checked by layer only, not against the frustum.
        foreach (var draw in picture.Meshes)
        {
            if ((camera.Layers >> draw.Layer & 1) == 0)
                continue;
            var instance = new MeshInstance(draw.World, draw.Tint, Colour.White, Colour.Clear);
            var distance = Vector3.DistanceSquared(eye, draw.World.Translation);
            if (draw.Material.Transparent || draw.Tint.A < 255)
                sheer.Add(new SheerMesh(distance, draw.Mesh, draw.Material, instance));
            else
                picture.Add(draw.Mesh, draw.Material, instance, solid);
        }
        // Solid batches end here. Passing this place to Add also keeps a sheer instance from
        // joining the last solid batch.
        var behind = picture.Batches.Count;
        CollectionsMarshal.AsSpan(sheer).Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        // Only neighbours in this order are merged, so equal meshes with another between them stay
        // apart and far to near holds.
        foreach (ref readonly var each in CollectionsMarshal.AsSpan(sheer))
            picture.Add(each.Mesh, each.Material, each.Instance, behind);
        sheer.Clear();
        // Ranges exclude their end: 12 solid and 3 sheer batches after 20 earlier ones give 20..32
        // and 32..35.
        return new View(
            eye,
            look,
            projection,
            camera.Layers,
            camera.Background,
            camera.Target,
            shadow,
            solid..behind,
            behind..picture.Batches.Count);
    }

    /// <summary>
    /// Distance is squared, which is enough for sorting.
    /// </summary>
    readonly record struct SheerMesh(float Distance, Mesh Mesh, Material Material, MeshInstance Instance);
}
