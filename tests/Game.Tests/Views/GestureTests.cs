/*
 * Checks how raw presses, moves and releases become taps, drags, flicks and pinches, and who gets
 * them: the interface or the world. Each test sends pointer events and then reads from a Listener,
 * registered as an input handler, the gestures it heard as one line of text. Reading empties the
 * record, so the tests also call Told just to drop what came before. Where interface parts lie
 * over the world, an empty record means that they kept the touch.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.UI;

public sealed class GestureTests : ViewFixture
{
    static readonly Vector2 here = new(300, 500);
    /// <summary>
    /// About 224 points from the other place, far enough for two quick taps not to count as a
    /// double tap.
    /// </summary>
    static readonly Vector2 there = new(400, 700);

    readonly Listener heard = new();

    /// <summary>
    /// The test framework makes a new instance for each test, so each begins with an empty record.
    /// </summary>
    public GestureTests() => Handlers.InputHandlers.Add(heard);

    [Fact]
    public void A_short_press_is_a_tap_and_a_long_one_none()
    {
        Tap(here);
        Assert.Equal("count 1, press, ended, count 0, tap 1", heard.Told());

        // Without this pause the next press could count as the second half of a double tap.
        Wait(1);
        Do(InputKind.Press, here);
        Wait(0.5);
        Do(InputKind.Release, here);
        Assert.Equal("count 1, press, ended, count 0", heard.Told());
    }

    [Fact]
    public void A_popup_that_comes_while_the_player_taps_the_land_stays_until_he_taps_again()
    {
        Stage.Instantiate(() => new UISystem(), Touch.Object);
        var popups = Stage.Instantiate(() => new PopupSystem());
        Do(InputKind.Press, here);
        // Beside it the land stays lit, and open to taps.
        popups.ShowCustomPopup(new PopupController(), cutDown: 1136);
        Wait(0.1);
        Do(InputKind.Release, here);
        // The press began before the popup was there, so its release must not count as a tap
        // outside that closes it.
        Assert.True(popups.IsShowingPopup(PopupType.Generic));
        Wait(1);
        Tap(here);
        Assert.False(popups.IsShowingPopup(PopupType.Generic));
        Assert.DoesNotContain("tap", heard.Told());
    }

    [Fact]
    public void On_a_slow_machine_a_tap_is_what_the_next_frame_finds_released()
    {
        foreach (var kind in new[] { InputKind.Press, InputKind.Release })
        {
            Stage.Input.Add(new(kind, here));
            // One frame lasts longer than the 0.5 seconds that are too long for a tap in the test
            // above. The press must still count as a tap, because the release is there in the very
            // next frame.
            Frames(1, 0.8);
        }
        Assert.EndsWith("tap 1", heard.Told());
    }

    [Fact]
    public void A_second_tap_at_the_same_place_makes_a_double_tap()
    {
        Tap(here);
        heard.Told();
        Tap(here);
        // The second tap brings neither a count nor a press, only the double tap.
        Assert.Equal("double tap 2", heard.Told());
    }

    [Fact]
    public void Two_quick_taps_at_two_places_are_meant_for_what_lies_there()
    {
        var (one, other) = (Put(here), Put(there));
        Tap(here);
        Assert.Equal(one, heard.Hit);
        Tap(there);
        Assert.Equal(other, heard.Hit);
        Wait(1);
        Assert.Equal(0, Touch.TouchCount);
        // The distance makes the second tap a first one again: it says "tap 1" and hits its own
        // collider.
        Assert.EndsWith("tap 1, tap 1", heard.Told());
    }

    [Fact]
    public void A_second_press_that_is_held_becomes_a_finger_like_any_other()
    {
        Tap(here);
        heard.Told();
        Do(InputKind.Press, here);
        // Nothing is told yet, since this press may still become a double tap. Once held for 0.3
        // seconds it is announced as a finger, and lifting it then makes no tap.
        Assert.Equal("", heard.Told());
        Wait(0.3);
        Assert.Equal("count 1", heard.Told());
        Do(InputKind.Release, here);
        Assert.Equal("ended, count 0", heard.Told());
    }

    [Fact]
    public void Two_fingers_pinch_until_one_of_them_is_lifted()
    {
        Do(InputKind.Press, here, 0);
        Draw(here, here + new Vector2(0, 60), 0.05, 0);
        Do(InputKind.Press, there, 1);
        heard.Told();
        Draw(there, there + new Vector2(0, 60), 0.05, 1);
        Assert.Equal("pinch, pinch, pinch", heard.Told());
        // Lifting one finger ends the pinch and leaves a count of 1. The other can then drag and
        // flick without being pressed anew.
        Do(InputKind.Release, there, 1);
        Draw(here, here + new Vector2(0, 40), 0.05, 0);
        Do(InputKind.Release, here + new Vector2(0, 40), 0);
        Assert.Equal("ended, count 1, pan, pan, pan, ended, flick, count 0", heard.Told());
    }

    [Fact]
    public void Four_fingers_at_once_tap_nothing()
    {
        for (var finger = 0; finger < 4; finger++)
            Do(InputKind.Press, here + new Vector2(20 * finger, 0), finger);
        heard.Told();
        for (var finger = 0; finger < 4; finger++)
            Do(InputKind.Release, here + new Vector2(20 * finger, 0), finger);
        // The fourth finger is never counted, so four releases bring only three steps down from 3,
        // and no tap among them.
        Assert.Equal("count 3, count 2, count 1, count 0", heard.Told());
    }

    [Fact]
    public void Without_leave_to_begin_anything_a_hand_can_still_finish_what_it_holds()
    {
        Do(InputKind.Press, here);
        // Input is barred after the press, so the drag runs to its end, though without a flick.
        // The wheel is not heard, and the later tap brings its counts and its end but neither
        // press nor tap.
        Handlers.AllowInput = false;
        heard.Told();
        Draw(here, there, 0.05);
        Do(InputKind.Release, there);
        Do(InputKind.Wheel, there, amount: 1);
        Tap(here);
        Assert.Equal("pan, pan, pan, ended, count 0, count 1, ended, count 0", heard.Told());
    }

    [Fact]
    public void A_tap_that_found_its_meaning_goes_no_further()
    {
        // The first listener claims the gesture, and the one added after it must not hear the tap.
        heard.Answer = InputState.Handled;
        var behind = new Listener();
        Handlers.InputHandlers.Add(behind);
        Tap(here);
        Assert.DoesNotContain("tap", behind.Told());
    }

    [Fact]
    public void A_panel_over_the_world_keeps_taps_but_neither_drags_nor_the_wheel()
    {
        // The panel covers 220 to 420 across and 468 to 668 down.
        Stage.Instantiate(() => new Canvas { Children = [new Image { Size = new(200), Place = Place.Center }] }, Touch.Object);
        Frames(1);
        var panel = new Vector2(320, 568);
        Tap(panel);
        Assert.Equal("", heard.Told());
        Do(InputKind.Wheel, panel, amount: 1);
        Assert.Equal("scroll 1", heard.Told());

        // This drag begins at X = 50, beside the panel, and ends over it. Where it began decides,
        // so the world hears it to the end.
        Do(InputKind.Press, here with { X = 50 });
        Draw(here with { X = 50 }, panel, 0.05);
        Do(InputKind.Release, panel);
        Assert.Equal("count 1, press, pan, pan, pan, ended, flick, count 0", heard.Told());
    }

    [Fact]
    public void The_world_can_be_moved_by_a_button_that_floats_over_it()
    {
        var clicks = 0;
        var button = new Button { Clicked = () => clicks++, Size = new(80), Place = Place.Center };
        button.Object.Add(new Image());
        Stage.Instantiate(() => new UISystem(), Touch.Object);
        new WorldMarker { Target = Ground(here), Offset = 0, Children = [button] }.Attach(Touch);
        Frames(2);
        Tap(here);
        Assert.Equal(("", 1), (heard.Told(), clicks));

        Do(InputKind.Press, here);
        Draw(here, there, 0.05);
        Do(InputKind.Release, there);
        // A drag that starts on the button goes to the world, and its release must not click: the
        // count stays at 1 from the tap before.
        Assert.Equal(("count 1, press, pan, pan, pan, ended, flick, count 0", 1), (heard.Told(), clicks));
    }

    void Tap(Vector2 place)
    {
        Do(InputKind.Press, place);
        Do(InputKind.Release, place);
    }

    /// <summary>Something to touch on the ground.</summary>
    SceneObject Put(Vector2 place)
    {
        var made = new BoxCollider { Size = new(4) };
        made.Object.Position = Ground(place);
        // Placed below the touch system's object, so that a tap at this place can hit it. The
        // object is returned for comparison with Listener.Hit.
        Stage.Place(made.Object, Touch.Object);
        return made.Object;
    }

    sealed class Listener : IInputHandler
    {
        readonly List<string> told = [];

        /// <summary>
        /// Returned for each gesture that asks for an answer. Left unset, it is the default value
        /// of InputState.
        /// </summary>
        public InputState Answer { get; set; }

        /// <summary>
        /// Overwritten by each gesture that passes through Hear, also with null when nothing was
        /// hit. Counts and scrolling leave it alone.
        /// </summary>
        public SceneObject? Hit { get; private set; }

        /// <summary>
        /// Joins what was heard since the last call and clears it, so reading twice in a row gives
        /// an empty string the second time.
        /// </summary>
        public string Told()
        {
            var all = string.Join(", ", told);
            told.Clear();
            return all;
        }

        public InputState OnTap(PointerInfo info) => Hear($"tap {info.TapCount}", info);

        public InputState OnDoubleTap(PointerInfo info) => Hear($"double tap {info.TapCount}", info);

        public InputState OnPress(PointerInfo info) => Hear("press", info);

        public InputState OnPan(PointerInfo info) => Hear("pan", info);

        public InputState OnFlick(PointerInfo info) => Hear("flick", info);

        public InputState OnTouchEnded(PointerInfo info) => Hear("ended", info);

        /// <summary>
        /// Only the first of the two touches is kept for Hit.
        /// </summary>
        public InputState OnPinch(PinchInfo info) => Hear("pinch", info.Touch1);

        public void OnScroll(float scrollDelta) => told.Add($"scroll {scrollDelta}");

        public void OnTouchCountChange(int touchCount) => told.Add($"count {touchCount}");

        InputState Hear(string gesture, PointerInfo info)
        {
            told.Add(gesture);
            Hit = info.HitGO;
            return Answer;
        }
    }
}
