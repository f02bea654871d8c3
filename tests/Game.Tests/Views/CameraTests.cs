/*
 * Checks how the camera follows fingers, wheel and game, at frame rates from 20 to 144. Rate sets
 * the frame rate, Do and Draw send pointer events, Wait lets the view settle, and Ground tells
 * which point of the land lies under a place on the screen. Comparing Ground before and after a
 * movement shows whether the land stayed under the hand, while LookPosition and ZoomDist show
 * where the view went.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;

public sealed class CameraTests : ViewFixture
{
    static readonly Vector2 middle = new(320, 568);

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(144)]
    public void The_ground_stays_under_a_finger_without_a_jump(int rate)
    {
        Rate = rate;
        Do(InputKind.Press, middle);
        // These first 12 points get the drag going. The ground under the finger is measured only
        // afterwards, so what passes before the drag takes hold does not count.
        Draw(middle, middle + new Vector2(0, -12), 0.2);
        var (held, last, longest) = (Ground(middle - new Vector2(0, 12)), View.Object.Position, 0f);
        // Steps of 300 / rate points keep the finger's speed equal at each rate: 15 points at 20
        // frames a second, 5 at 60.
        for (var way = 0f; way < 200; way += 300f / rate)
        {
            Do(InputKind.Move, middle - new Vector2(way / 2, 12 + way));
            longest = Math.Max(longest, Vector3.Distance(last, View.Object.Position));
            last = View.Object.Position;
        }
        // The loop stops short of 200, by a different amount at each rate, so this last move
        // brings the finger to the same end.
        var end = middle - new Vector2(100, 212);
        Do(InputKind.Move, end);
        Wait(0.2);
        Near(held, Ground(end), 0.05f);
        // An even hand moves the view evenly.
        Assert.True(longest < 1.5f * Vector3.Distance(held, Ground(middle)) / 200 * 300 / rate, $"{longest}");
    }

    [Fact]
    public void A_flick_carries_the_view_as_far_at_any_frame_rate()
    {
        var ends = new[] { 20, 60, 144 }.Select(rate =>
        {
            Rate = rate;
            // Each rate starts from the same place, since the three runs share one view.
            View.PanImmediately(Vector3.Zero, true);
            Do(InputKind.Press, middle);
            Draw(middle, middle + new Vector2(0, -240), 0.3);
            var released = View.LookPosition;
            Do(InputKind.Release, middle + new Vector2(0, -240));
            Wait(3);
            var end = View.LookPosition;
            Wait(1);
            // Compared without tolerance: after three seconds the view must be at rest, not
            // creeping on.
            Assert.Equal(end, View.LookPosition);
            return Vector3.Distance(released, end);
        }).ToArray();
        Assert.InRange(ends[0], ends[1] * 0.98f, ends[1] * 1.02f);
        Assert.InRange(ends[2], ends[1] * 0.98f, ends[1] * 1.02f);
        // Without this, a flick that carries the view nowhere would pass the two comparisons
        // above.
        Assert.InRange(ends[1], 5, 50);
    }

    [Fact]
    public void A_finger_that_rests_before_it_lifts_leaves_the_view_where_it_is()
    {
        Do(InputKind.Press, middle);
        Draw(middle, middle + new Vector2(0, -240), 0.3);
        // A tenth of a second of rest is enough for the earlier speed to be forgotten, so lifting
        // the finger starts no flick.
        Wait(0.1);
        var held = View.LookPosition;
        Do(InputKind.Release, middle + new Vector2(0, -240));
        Wait(1);
        Near(held, View.LookPosition, 0.01f);
    }

    [Theory]
    [InlineData(20)]
    [InlineData(144)]
    public void The_wheel_zooms_to_the_pointer_and_stops_at_the_limits(int rate)
    {
        Rate = rate;
        var place = new Vector2(500, 800);
        Do(InputKind.Move, place);
        var pointed = Ground(place);
        Do(InputKind.Wheel, place, amount: 2);
        Wait(0.5);
        Assert.Equal(50, View.ZoomDist, 0.01f);
        Near(pointed, Ground(place), 0.05f);

        Do(InputKind.Wheel, place, amount: -50);
        for (var i = 0; i < rate; i++)
        {
            Frames(1, 1.0 / rate);
            // Looks at each frame and not just the last, since a zoom that shot past 80 and came
            // back would otherwise go unseen.
            Assert.InRange(View.ZoomDist, 50, 80.01f);
        }
        Assert.Equal(80, View.ZoomDist, 0.01f);
        Near(pointed, Ground(place), 0.05f);
    }

    [Fact]
    public void Two_fingers_zoom_by_their_distance_and_keep_the_ground_between_them()
    {
        View.SetZoom(80);
        Wait(0.2);
        var (left, right) = (new Vector2(300, 600), new Vector2(400, 600));
        Do(InputKind.Press, left, 0);
        Do(InputKind.Press, right, 1);
        var held = Ground(new(350, 600));
        // The fingers move 25 points each, so their distance grows from 100 to 150. Counted in
        // full, that would bring the zoom from 80 to 53.3.
        for (var i = 1; i <= 10; i++)
        {
            Do(InputKind.Move, left - new Vector2(2.5f * i, 0), 0);
            Do(InputKind.Move, right + new Vector2(2.5f * i, 0), 1);
        }
        Wait(0.2);
        // What moved before it was a drag does not count: 10 of 50 points, and each finger's share is its own.
        Assert.InRange(View.ZoomDist, 80 * 100 / 150f, 80 * 120 / 150f);
        Near(held, Ground(new(350, 600)), 0.6f);

        // One lies on the other: there is no telling how far that is.
        Do(InputKind.Move, new(350, 600), 0);
        Do(InputKind.Move, new(350, 600), 1);
        Do(InputKind.Release, new(350, 600), 0);
        Do(InputKind.Release, new(350, 600), 1);
        Wait(1);
        Assert.Equal(80, View.ZoomDist, 0.1f);
        // A distance of zero between the fingers could bring a division by zero into the zoom and
        // from there into the position, where it would stay.
        Assert.True(float.IsFinite(View.Object.Position.X));
    }

    [Fact]
    public void A_second_finger_takes_hold_of_the_view_where_the_first_has_stopped()
    {
        Do(InputKind.Press, middle, 0);
        Draw(middle, middle + new Vector2(0, -120), 0.05, 0);
        Do(InputKind.Press, middle, 1);
        Do(InputKind.Move, middle + new Vector2(0, 9), 1);
        Do(InputKind.Move, middle + new Vector2(0, 10), 1);
        // The fingers are 120 apart when the second one lands. Its move to 129 starts the pinch,
        // and only the step from 129 to 130 zooms: 60 * 129 / 130 is about 59.5.
        Assert.Equal(60 * 129 / 130f, View.ZoomDist, 0.01f);
    }

    [Fact]
    public void A_double_tap_returns_to_where_the_view_began_and_a_press_stops_it_on_its_way()
    {
        View.PanImmediately(new(60, 0, 40), true);
        DoubleTap();
        Wait(0.2);
        Do(InputKind.Press, middle);
        var stopped = View.LookPosition;
        // The range proves that the press caught the view on its way, neither still at 60 nor
        // already back at 0.
        Assert.InRange(stopped.X, 5, 55);
        Wait(0.5);
        Near(stopped, View.LookPosition, 0.01f);
        Do(InputKind.Release, middle);

        DoubleTap();
        Wait(2);
        Near(Vector3.Zero, View.LookPosition, 0.1f);
        Assert.Equal(80, View.ZoomDist, 0.3f);

        void DoubleTap()
        {
            foreach (var kind in new[] { InputKind.Press, InputKind.Release, InputKind.Press, InputKind.Release })
                Do(kind, middle);
        }
    }

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(144)]
    public void Beyond_its_limits_the_zoom_gives_way_and_springs_back(int rate)
    {
        Rate = rate;
        Do(InputKind.Press, middle, 0);
        View.SetZoom(80 + 25);
        Wait(1);
        // While a finger is down, only a tenth of the 25 beyond the limit shows: 80 + 2.5.
        Assert.Equal(82.5f, View.ZoomDist, 0.01f);
        Do(InputKind.Release, middle, 0);
        // This wait is three sixtieths of a second. The frame that takes the release adds 60 /
        // rate more, one at 60 and three at 20, hence the exponent below.
        Wait(0.05);
        // 58 of 100 parts go in each sixtieth of a second.
        Assert.Equal(80 + 25 * MathF.Pow(25 / 60f, 3 + 60f / rate), View.RawZoomDist, 0.5f);
        Wait(0.5);
        // No tolerance here: the spring must land on the limit itself and not merely come near it.
        Assert.Equal(80, View.RawZoomDist);
    }

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(144)]
    public void The_game_moves_the_view_smoothly_and_never_out_of_its_bounds(int rate)
    {
        Rate = rate;
        // The target's X of 500 lies far outside the bounds, so the view ends at 100. The player
        // has no say until it has arrived.
        View.FocusAtPosition(new(500, 0, 50), Vector2.Zero, 45, canPlayerOverride: false);
        Wait(0.5);
        Assert.InRange(View.LookPosition.X, 60, 75);
        Assert.False(View.CanRespondToInput());
        Wait(2.5);
        Near(new(100, 0, 50), View.LookPosition, 0.1f);
        Assert.Equal(45, View.ZoomDist, 0.3f);
        Assert.True(View.CanRespondToInput());
    }

    static void Near(Vector3 expected, Vector3 found, float tolerance) =>
        Assert.True(Vector3.Distance(expected, found) <= tolerance, $"expected {expected}, found {found}");
}
