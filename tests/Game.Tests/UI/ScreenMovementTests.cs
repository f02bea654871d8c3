/*
 * Checks how screens slide or fade in and out, and how popups, dimmer and spinner react to time
 * and touch. Most tests follow one pattern: Make or Show puts something on the stage, a movement
 * or a tap starts, Wait or Frames lets time pass, and then the state is read. Values read before
 * any wait show what a call does at once, those after it where things come to rest.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

public sealed class ScreenMovementTests : ScreenFixture
{
    [Theory]
    [InlineData(AnimationController.AnimationType.slideSmoothRight, 640, 0)]
    [InlineData(AnimationController.AnimationType.slidePunchLeft, -640, 0)]
    [InlineData(AnimationController.AnimationType.slidePunchDown, 0, -1136)]
    public void A_screen_comes_from_beyond_the_window_goes_back_there_and_finds_its_place_again(
        AnimationController.AnimationType type, float x, float y)
    {
        // The resting place is (5, 0) and not the origin, so an animation that simply returned to
        // zero would fail. A slide from the right therefore starts at 640 + 5 = 645.
        var (moved, animation) = Make(type);
        // The second round shows that the resting place outlives a departure: had AnimateOut's end
        // point been taken for it, the next arrival would stop in the wrong place.
        for (var round = 0; round < 2; round++)
        {
            animation.AnimateIn();
            Assert.Equal(new Vector2(x + 5, y), moved.Position);
            Wait(0.35);
            Assert.Equal(new Vector2(5, 0), moved.Position);

            animation.AnimateOut();
            Wait(0.35);
            Assert.Equal(new Vector2(x + 5, y), moved.Position);
        }
    }

    [Fact]
    public void Its_buttons_answer_only_while_it_stands()
    {
        var (moved, animation) = Make(AnimationController.AnimationType.fade);
        var button = new Button();
        moved.AddChildren(button);
        animation.AnimateIn();
        // The button is barred while the screen moves, yet its state stays Normal, so it must not
        // look disabled during the fade.
        Assert.False(button.Answers);
        Assert.Equal(ControlState.Normal, button.State);
        Wait(1.1);
        Assert.True(button.Answers);

        animation.AnimateOut();
        Wait(1.1);
        Assert.False(button.Answers);
    }

    [Fact]
    public void A_movement_that_another_one_replaces_never_reports_its_end()
    {
        var (_, animation) = Make(AnimationController.AnimationType.slidePunchRight);
        List<string> ended = [];
        animation.AnimateInCompleted.Subscribe(this, _ => ended.Add("in"));
        animation.AnimateOutCompleted.Subscribe(this, _ => ended.Add("out"));
        animation.AnimateIn();
        // A wait of 0.1 breaks in on the arrival, while the 0.5 below is long enough for either
        // movement to end, so a late "in" would show up in the list.
        Wait(0.1);
        animation.AnimateOut();
        Wait(0.5);
        Assert.Equal(["out"], ended);
    }

    [Fact]
    public void The_spinner_comes_when_a_load_takes_long_counted_from_the_last_one()
    {
        var dimmer = Stage.Instantiate(() => new ScreenDimmerController());
        dimmer.DimScreen(0, 0);
        dimmer.ShowSpinner();
        // Five frames before hiding and six after make eleven, more than the ten after which the
        // spinner stands there at the end. It is still absent after the six, so the second
        // ShowSpinner must start its count afresh.
        Frames(5);
        dimmer.HideSpinner();
        Frames(2);
        dimmer.ShowSpinner();
        Frames(6);
        Assert.Null(dimmer.Object.FindBelow<LoadingSpinner>());
        Frames(4);
        Assert.NotNull(dimmer.Object.FindBelow<LoadingSpinner>());
    }

    [Fact]
    public void The_bars_above_and_below_can_stay_lit_and_in_reach()
    {
        var touched = 0;
        Show(new Button { Place = Place.Fill, Clicked = () => touched++, Children = [new Image { Place = Place.Fill }] });
        Popups.ShowCustomPopup(new Note(), cutDown: 100, cutUp: 230);
        Wait(Arrival);
        // The count of touches runs on through the rows. With a height of 1136 the lit bars are y
        // below 230 and y above 1136 - 100 = 1036, so 225 and 1040 reach the button while 235 and
        // 1030 do not.
        foreach (var (y, reached) in new[] { (225, 1), (235, 1), (1030, 1), (1040, 2) })
        {
            Tap(20, y);
            Wait(Arrival);
            Assert.Equal(reached, touched);
            // A tap may have closed the popup, and the next row needs one standing.
            if (!Popups.IsShowingPopup(PopupType.Generic))
            {
                Popups.ShowCustomPopup(new Note(), cutDown: 100, cutUp: 230);
                Wait(Arrival);
            }
        }
    }

    [Fact]
    public void What_lies_behind_a_popup_can_be_tapped_while_that_slides_away_but_not_by_the_second_click_that_closed_it()
    {
        var touched = 0;
        Show(new Button { Place = Place.Fill, Clicked = () => touched++, Children = [new Image { Place = Place.Fill }] });
        Open(new Note());
        Tap(20, 500);
        Assert.False(Popups.IsShowingPopup(PopupType.Generic));
        // This tap falls on the same place right after the closing one and must be swallowed. The
        // next, at another place, goes through although no time was given for the popup to leave.
        Tap(20, 500);
        Assert.Equal(0, touched);
        Tap(320, 568);
        Assert.Equal(1, touched);
    }

    /// <summary>
    /// One type serves both ways, so a screen leaves to the side it came from.
    /// </summary>
    static AnimationController Controller(AnimationController.AnimationType type) =>
        new() { AnimateInType = type, AnimateOutType = type };

    (Holder Moved, AnimationController Animation) Make(AnimationController.AnimationType type)
    {
        var moved = new Holder { Size = new(100), Position = new(5, 0) };
        moved.Object.Add(new Group());
        var animation = moved.Object.Add(Controller(type));
        Show(moved);
        return (moved, animation);
    }
}
