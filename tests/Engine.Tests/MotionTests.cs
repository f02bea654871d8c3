/*
 * Checks what moves with the game's clock, tweens and sounds, and the rays that are cast against
 * colliders. The fixture supplies the stage, and Frames moves time on by a number of steps, so
 * ends and callbacks come at times the tests can foresee. Box places a collider for the ray test.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;

public sealed class MotionTests : GameFixture
{
    [Fact]
    public void A_tween_ends_exactly_and_a_cancelled_one_stays_where_it_is()
    {
        var moved = new SceneObject("moved");
        var stopped = new SceneObject("stopped");
        Stage.Place(moved);
        Stage.Place(stopped);
        var ends = 0;
        var target = new Vector3(1.1f, 2.2f, 3.3f);
        Tweens.Move(moved, target, 0.3f).Completed = () => ends++;
        Tweens.Move(stopped, target, 0.3f, id: 7).Completed = () => ends++;
        Frames(1);
        Tweens.Cancel(stopped, 7);
        var place = stopped.LocalPosition;
        // Four steps of 0.09 make 0.36 and overshoot the 0.3 of the tween, yet the object must
        // stand on the target to the last bit.
        Frames(4, 0.09);
        Assert.Equal(target, moved.LocalPosition);
        Assert.Equal(place, stopped.LocalPosition);
        Assert.NotEqual(Vector3.Zero, place);
        // Only the finished tween reports its end; the cancelled one does not.
        Assert.Equal(1, ends);
    }

    [Fact]
    public void A_ray_meets_the_nearest_box_of_its_layers_wherever_that_was_turned()
    {
        var near = Box(new Vector3(0, 0, 5), layer: 1);
        var far = Box(new Vector3(0, 0, 10), layer: 2);
        // Turned by an eighth of a circle, the box of side 2 points an edge at the ray. That edge
        // is the square root of 2 from its centre, so the hit comes at about 8.586 instead of 9.
        far.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 4);
        var ray = new Ray(Vector3.Zero, Vector3.UnitZ);

        Assert.Same(near, Colliders.Cast(ray)!.Value.Object);
        // The second argument is a mask with a bit for each layer, so 1 << 2 leaves out the nearer
        // box on layer 1.
        var hit = Colliders.Cast(ray, 1 << 2)!.Value;
        Assert.Same(far, hit.Object);
        Assert.Equal(10 - MathF.Sqrt(2), hit.Distance, 3);
        near.Active = false;
        Assert.Same(far, Colliders.Cast(ray)!.Value.Object);
        Assert.Null(Colliders.Cast(new Ray(Vector3.Zero, -Vector3.UnitZ)));
    }

    [Fact]
    public void The_end_of_a_sound_may_stop_all_the_others()
    {
        using var log = Log.Capture();
        Voice[] loops =
            [.. Enumerable.Range(0, 3).Select(_ => Audio.Current.Play(new Sound(new short[100], 1, 1000), loops: true))];
        var last = Audio.Current.Play(new Sound(new short[100], 1, 1000));
        // The loops do not end by themselves, so only this callback can stop them. It alters the
        // playing voices while the end of one is being handled, and the empty log shows that this
        // raised no error.
        last.Ended = () => Array.ForEach(loops, loop => Audio.Current.Stop(loop));
        Frames(3);
        Assert.All(loops, loop => Assert.False(loop.IsPlaying));
        Assert.Empty(log.Lines);
    }

    [Fact]
    public void A_sound_ends_by_the_games_clock()
    {
        var ended = 0;
        var voice = Audio.Current.Play(new Sound(new short[2000], 1, 1000));
        voice.Ended = () => ended++;
        // The sound lasts 2000 / 1000 = 2 seconds: 19 frames of the usual length fall short of
        // that, and 21 are enough.
        Frames(19);
        Assert.True(voice.IsPlaying);
        Frames(2);
        Assert.Equal((1, false), (ended, voice.IsPlaying));
    }

    SceneObject Box(Vector3 place, int layer)
    {
        // The collider is 2 along each side, so its faces lie 1 from the place given.
        var box = Stage.Instantiate(() => new BoxCollider { Size = new Vector3(2) }).Object;
        (box.LocalPosition, box.Layer) = (place, layer);
        return box;
    }
}
