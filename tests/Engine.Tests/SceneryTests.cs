/*
 * Checks what the stage puts into its Picture for a display: the views of the cameras, the batches
 * of equal meshes and the shadows. A test places triangles with Put, runs frames and reads the
 * batches back through ranges into Picture.Batches, whose entries in turn point into
 * Picture.Instances. The constructor supplies a camera that looks down at the origin from (0, 20,
 * -20). Views that draw into textures come first, so the helpers take the last view for the
 * window. Shadows are kept from frame to frame, and what is still to be drawn of them stays
 * pending until MarkDrawn is called.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using System.Runtime.InteropServices;
using Kelvarn.Engine;

public sealed class SceneryTests : GameFixture
{
    readonly Mesh box = Block();
    readonly Camera camera;

    public SceneryTests()
    {
        camera = Stage.Instantiate(() => new Camera());
        camera.LookFrom(new(0, 20, -20), Vector3.Zero);
    }

    Picture Picture => Stage.Picture;

    ShadowDrawing Shadow => Picture.Views[^1].Shadow!;

    /// <summary>
    /// A round trip: the point becomes a ray, a place along it is projected back and must land
    /// within 0.1 of the start. The middle of the picture is (320, 568) and y grows upwards, so the
    /// other points lie near its upper left and lower right corners.
    /// </summary>
    [Theory]
    [InlineData(0, 320, 568)]
    [InlineData(0, 20, 1100)]
    [InlineData(0, 630, 5)]
    [InlineData(25, 20, 1100)]
    [InlineData(25, 630, 5)]
    public void The_ray_through_a_point_leads_to_places_that_are_seen_at_that_point(float flatHeight, float x, float y)
    {
        camera.FlatHeight = flatHeight;
        var ray = camera.RayThrough(new(x, y));
        var seen = camera.PointOf(ray.At(30));
        Assert.Equal(x, seen.X, 0.1f);
        Assert.Equal(y, seen.Y, 0.1f);
        Assert.True(seen.Z > 0);
        Assert.Equal(1, ray.Direction.Length(), 1e-4f);
    }

    [Fact]
    public void Right_is_right_and_up_is_up()
    {
        camera.LookFrom(new(5, 2, -10), new(5, 2, 0));
        var center = camera.PointOf(new(5, 2, 3));
        // The camera stands at z = -10, so a place at z = 3 has the depth 13.
        Assert.Equal(new Vector3(320, 568, 13), center);
        Assert.True(camera.PointOf(new(6, 2, 3)).X > center.X);
        Assert.True(camera.PointOf(new(5, 3, 3)).Y > center.Y);
        Assert.True(camera.PointOf(new(5, 2, -11)).Z < 0);
    }

    [Fact]
    public void Water_mirrors_what_stands_above_it_where_its_image_would_be_seen()
    {
        const float surface = -0.5f;
        var mirror = new Camera { Target = new RenderTexture(64, 64), Mirror = (camera, surface) };
        // Mirrored at -0.5, the height 4 becomes 2 * -0.5 - 4 = -5, which is where the image lies.
        // The bed at -1 is under the surface and has to fall in front of the near plane, or it
        // would cover the reflection.
        var (top, image, bed) = (new Vector3(2, 4, 3), new Vector3(2, -5, 3), new Vector3(2, -1, 3));
        var (seen, expected) = (InPicture(mirror, top), InPicture(camera, image));
        Assert.Equal(expected.X, seen.X, 1e-4f);
        Assert.Equal(expected.Y, seen.Y, 1e-4f);
        Assert.InRange(seen.Z, 0, 1);
        Assert.True(InPicture(mirror, bed).Z < 0);

        static Vector3 InPicture(Camera camera, Vector3 place)
        {
            // Vectors are rows here, so Look applies before Projection. The division by W gives
            // the place in the picture, with depths from 0 to 1 in sight.
            var point = Vector4.Transform(place, camera.Look * camera.Projection);
            return point.AsVector3() / point.W;
        }
    }

    [Fact]
    public void Equal_things_in_sight_are_drawn_as_one()
    {
        Put(new(0, 0, 0));
        Put(new(2, 0, 0));
        Put(new(0, 0, 200));
        Put(new(0, 0, -60));
        // Two of the five remain: one lies too far off at z = 200, one behind the camera at z =
        // -60, and this one is on a layer the camera leaves out.
        Put(new(1, 0, 0)).Object.Layer = 5;
        camera.Layers = ~(1 << 5);
        Stage.Frame();
        var batch = Assert.Single(Solid());
        Assert.Equal(2, batch.Count);
        // M41 holds the x of the translation. The places are sorted first because the order within
        // a solid batch is left open.
        Assert.Equal([0, 2], Picture.Instances.Slice(batch.First, 2).Select(each => each.World.M41).Order());
    }

    [Fact]
    public void What_shines_through_comes_last_and_far_ones_first()
    {
        Put(new(0, 0, -3)).Tint = new(255, 255, 255, 128);
        Put(new(0, 0, 6)).Tint = new(255, 255, 255, 128);
        Put(new(0, 0, 0));
        Put(new(0, 0, 2)).Tint = new(255, 255, 255, 128);
        Stage.Frame();
        Assert.Equal(1, Assert.Single(Solid()).Count);
        var sheer = Assert.Single(Batches(Picture.Views[0].Sheer));
        // M43 holds the z of the translation. The camera looks along growing z, so far to near is
        // 6, 2, -3, whatever the order of placing.
        Assert.Equal([6, 2, -3], Picture.Instances.Slice(sheer.First, sheer.Count).Select(each => each.World.M43));
    }

    [Fact]
    public void Textures_are_drawn_before_the_window_that_may_show_them()
    {
        var low = Stage.Instantiate(() => new Camera { Order = -5, Target = new RenderTexture(64, 64) });
        var over = Stage.Instantiate(() => new Camera { Order = 2, Background = null });
        Stage.Frame();
        Assert.Equal([low.Target, null, null], Picture.Views.Select(view => view.Target));
        Assert.Null(Picture.Views[2].Background);
        Assert.Same(camera, Camera.Main);
        Assert.Equal(new Vector2(64, 64), low.Size);
        Assert.NotSame(over, Camera.Main);
    }

    [Fact]
    public void A_mesh_without_an_object_is_drawn_for_one_frame_by_the_cameras_of_its_layer()
    {
        var mask = Stage.Instantiate(() => new Camera { Target = new RenderTexture(64, 64), Layers = 1 << 9 });
        camera.Layers = ~(1 << 9);
        var draws = 2;
        Stage.OnEach(Phase.Drawing, () =>
        {
            // Entries last for one frame, so this phase has to add them again each time. That is
            // why setting draws to 0 empties the next picture without anything being removed.
            for (var i = 0; i < draws; i++)
                Picture.Meshes.Add(new MeshDraw(box, Material.Standard, Matrix4x4.CreateTranslation(i, 0, 0), Colour.White, 9));
        });
        Stage.Frame();
        Assert.Equal(2, Assert.Single(Batches(Picture.Views[0].Solid)).Count);
        Assert.Empty(Solid());
        draws = 0;
        Stage.Frame();
        Assert.Empty(Batches(Picture.Views[0].Solid));
        Assert.Same(mask.Target, Picture.Views[0].Target);
    }

    /// <summary>
    /// Things that moved lately are drawn as moving, those at rest go into a map that the display
    /// keeps. Each tuple holds what that map still lacks and what moves: (1, 1) is the standing
    /// thing and the driving one, (2, 0) both of them after 120 quiet frames.
    /// </summary>
    [Fact]
    public void Shadows_of_what_stands_are_drawn_once()
    {
        var standing = Put(new(0, 0, 0));
        var driving = Put(new(3, 0, 0));
        Drive();
        Assert.Equal((1, 1), (Draw(), Moving()));

        // The camera glides a little: the map reaches far enough.
        camera.Object.Position += new Vector3(0.3f, 0, 0);
        Drive();
        Assert.Equal((0, 1), (Draw(), Moving()));

        standing.Object.LocalPosition += Vector3.UnitX;
        Frames(1);
        Assert.Equal((0, 2), (Draw(), Moving()));
        Assert.NotEqual(Shadow.MovingArea.From, Shadow.MovingArea.To);

        Frames(120);
        Assert.Equal((2, 0), (Draw(), Moving()));

        // Only its place is drawn anew, with whoever stands beside it.
        driving.Object.LocalPosition = standing.Object.LocalPosition + Vector3.UnitX / 2;
        Frames(120);
        // Called only to mark the pending shadows as drawn, so that the last count holds nothing
        // but the effect of switching one thing off.
        Draw();
        Put(new(-6, 0, 3));
        Frames(120);
        Draw();
        driving.Active = false;
        Frames(1);
        // Has to be read before Draw marks it as drawn. Two things are left, but the count is 1,
        // since the one at (-6, 0, 3) lies outside the small area.
        Assert.True(Assert.Single(Shadow.Still).Area.Size < 1);
        Assert.Equal((1, 0), (Draw(), Moving()));

        void Drive()
        {
            for (var i = 0; i < 10; i++)
            {
                driving.Object.LocalPosition += new Vector3(0, 0, 0.1f);
                Frames(1);
            }
        }

        // As a display does: it takes over what it lacks.
        int Draw()
        {
            var count = Shadow.Still.Select(part => part.Batches).Append(Shadow.Settled).Sum(range => Batches(range).Sum(batch => batch.Count));
            Shadow.MarkDrawn();
            return count;
        }

        int Moving() => Batches(Shadow.Moving).Sum(batch => batch.Count);
    }

    /// <summary>A display keeps what it has, moved by whole points.</summary>
    [Fact]
    public void A_camera_that_travels_needs_only_the_shadows_of_new_land()
    {
        var things = Enumerable.Range(0, 40).Select(i => Put(new(i * 3 - 30, 0, 0))).ToArray();
        Frames(120);
        Shadow.MarkDrawn();
        var moved = 0;
        for (var i = 0; i < 40; i++)
        {
            // Taken before the frame, because ToMap changes when the map follows the camera. The
            // old places plus Shift must then match the new ones to a tenth of a point, or kept
            // shadows would slide off their things.
            var before = Places();
            camera.Object.Position += new Vector3(0.5f, 0, 0);
            Stage.Frame();
            if (Shadow.Still.Count == 0)
                continue;
            moved++;
            var shift = new Vector2(Shadow.Shift.X, Shadow.Shift.Y);
            Assert.All(before.Zip(Places()), place => Assert.True(Vector2.Distance(place.First + shift, place.Second) < 0.1f));
            Assert.True(Shadow.Still.Sum(part => part.Area.Size) < 2);
            Shadow.MarkDrawn();
        }
        // The camera makes 40 steps of half a unit. The map has to follow at some time, but in no
        // more than half of the steps.
        Assert.InRange(moved, 1, 20);

        Vector2[] Places() => [.. things.Select(thing =>
        {
            var place = Vector3.Transform(thing.Object.Position, Shadow.ToMap);
            return new Vector2(place.X, place.Y) * Shadow.MapSize / 2;
        })];
    }

    [Fact]
    public void Out_of_the_picture_only_those_move_in_the_sun_whose_shadows_reach_into_it()
    {
        // The direction points towards the sun, so a shadow moves one unit to the right for each
        // unit it falls. From height 8 the near one reaches the ground at x = -11 + 8 = -3, in the
        // picture, the far one at 19, outside it.
        Picture.Surroundings.SunDirection = new(-1, 1, 0);
        var (near, far) = (Put(new(-11, 8, 0)), Put(new(11, 8, 0)));
        Stage.Frame();
        Assert.Empty(Solid());
        Assert.Equal(near.Object.Position.X, Assert.Single(MovingPlaces()).X);
        far.Object.LocalPosition = new(0, 1, 0);
        Stage.Frame();
        Assert.Equal(2, MovingPlaces().Count());

        IEnumerable<Vector3> MovingPlaces() => Batches(Shadow.Moving)
            .SelectMany(batch => Picture.Instances.GetRange(batch.First, batch.Count))
            .Select(instance => instance.World.Translation);
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        var things = Enumerable.Range(0, 300).Select(i => Put(new(i % 20 - 10, 0, i / 20))).ToArray();
        things[7].Tint = new(255, 255, 255, 100);
        // By then they have come to rest, and their shadows with them.
        Frames(40, 0.02);
        Assert.Equal(0, Allocations.Of(() =>
        {
            for (var i = 0; i < 100; i++)
            {
                // A different thing moves in each frame, so the passage from resting to moving is
                // measured too, and for number 7 that of a sheer one.
                things[i].Object.LocalPosition += new Vector3(0, 0.01f, 0);
                Frames(1, 0.02);
            }
        }));
        Assert.True(Picture.Instances.Count >= 300);
    }

    IEnumerable<MeshBatch> Solid() => Batches(Picture.Views[^1].Solid);

    /// <summary>
    /// The range counts in Picture.Batches, whichever view or shadow it comes from. The result is a
    /// copy and outlasts the next frame.
    /// </summary>
    MeshBatch[] Batches(Range range) => CollectionsMarshal.AsSpan(Picture.Batches)[range].ToArray();

    /// <summary>
    /// All share one mesh, without which equal things could not fall into one batch. The place is
    /// set inside the factory, so the thing is never on the stage anywhere else.
    /// </summary>
    MeshView Put(Vector3 place) => Stage.Instantiate(() =>
    {
        var view = new MeshView { Mesh = box };
        view.Object.LocalPosition = place;
        return view;
    });

    static Mesh Block()
    {
        var mesh = new Mesh();
        Vector3[] corners = [new(-0.5f, 0, -0.5f), new(-0.5f, 1, 0.5f), new(0.5f, 1, 0.5f)];
        mesh.Set(corners, [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY], [Colour.White, Colour.White, Colour.White], [0, 1, 2]);
        return mesh;
    }
}
