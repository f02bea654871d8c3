/*
 * Checks the bars, counters and switch at the edges of the window, and how signs and names in the
 * world keep clear of them. Each test builds its own elements, moves time on with `Frames` and
 * compares exact positions or states. The tests of signs and names tell `HudRoom.Current` which
 * elements are in the way; its `WayOut` answers with the shift that frees a rectangle. There, y
 * counts upwards from the lower edge of the window.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.UI;

public sealed class HudTests : InterfaceFixture
{
    [Fact]
    public void Bars_take_turns_and_answer_only_when_they_have_arrived()
    {
        var made = 0;
        var bars = Stage.Instantiate(() => new BottomHudSystem
        {
            HUDs =
            [
                new("kept", () => new Bar { Number = ++made }, HudBehavior.Deactivate),
                new("fresh", () => new Bar { Number = ++made }),
            ],
        });
        var kept = bars.ShowHUD("kept", skipAnimation: true);
        Assert.Equal((true, 0), (kept.IsInteractable, kept.Position.Y));

        var fresh = bars.ShowHUD("fresh");
        // Asking again for a bar that is on its way makes no second one and does not cut its slide
        // short, even with `skipAnimation`: it still stands at -100, the full `HudHeight` below
        // its place.
        Assert.Same(fresh, bars.ShowHUD("fresh", skipAnimation: true));
        Assert.Equal((false, -100), (fresh.IsInteractable, fresh.Position.Y));
        Frames(4);
        Assert.Equal((true, 0, false), (fresh.IsInteractable, fresh.Position.Y, kept.Active));

        // An unknown name must throw before anything changes, so the current bar stays.
        Assert.Throws<ArgumentException>(() => bars.ShowHUD("unheard of"));
        Assert.Same(fresh, bars.CurrentHud);

        // Back before the other one has left.
        Assert.Same(kept, bars.ShowHUD("kept"));
        // One step of 0.05 seconds leaves the slides unfinished, so the next calls reverse bars
        // that are still moving.
        Frames(1, 0.05);
        Assert.NotSame(fresh, bars.ShowHUD("fresh"));
        Assert.Same(kept, bars.ShowHUD("kept"));
        Frames(6);
        Assert.Equal((true, true, false), (kept.Active, kept.IsInteractable, fresh.IsAlive));
    }

    [Theory]
    [InlineData(500, 1000, 0.5f)]
    [InlineData(300, 100, 1)]
    [InlineData(0, 0, 0)]
    [InlineData(70, -1, 0)]
    public void A_counter_shows_how_full_the_stores_are(int count, int most, float share)
    {
        var dial = Show(new TopHudSmallDial("oil"));
        dial.Set(new InventoryItem("oil", count, most));
        Frames(60);
        Assert.Equal((count.ToString(), share), (dial.Text, dial.Share));
    }

    [Fact]
    public void The_switch_turns_back_from_where_it_is()
    {
        var button = Show(new BottomHudToggle());
        button.ChooseMap();
        Assert.Equal(BottomHudToggle.ToggleState.Left, button.CurrentState);
        button.ChooseBase();
        // This frame brings the switch between its two ends. `Toggle` must then turn it round at
        // once and not wait until it has arrived on the right.
        Frames(1, 0.05);
        button.Toggle();
        Assert.Equal(BottomHudToggle.ToggleState.AnimatingToLeft, button.CurrentState);
        Frames(5);
        Assert.Equal(BottomHudToggle.ToggleState.Left, button.CurrentState);
    }

    [Theory]
    [InlineData(300, 300, 0, 0)]
    // Half under the buttons, out of the window, and both.
    [InlineData(50, 1000, 66, 0)]
    [InlineData(630, 500, -20, 0)]
    [InlineData(-10, 1000, 126, 0)]
    public void A_sign_in_the_world_hangs_beside_the_buttons(float x, float y, float right, float up)
    {
        var buttons = new Image { Place = Place.TopLeft, Size = new(80, 400) };
        Stage.Instantiate(() => new Canvas { Children = [buttons] });
        Frames(1);
        HudRoom.Current.Add(buttons);
        var half = new Vector2(30);
        // The sign reaches 30 to each side. At x = 50 its left edge is at 20; the buttons end at
        // 80 and want 6 more, so it moves 86 - 20 = 66. At x = 630 its right edge is at 660, 20
        // beyond the window's 640. At x = -10 the left edge is at -40, and 126 clears window and
        // buttons in one go.
        Assert.Equal(new(right, up), HudRoom.Current.WayOut(new(new Vector2(x, y) - half, new Vector2(x, y) + half)));
    }

    [Fact]
    public void A_sign_between_a_bar_and_the_buttons_below_it_goes_round_their_corner()
    {
        Image bar = new() { Place = Place.FillTop, Height = 100 }, buttons = new() { Place = Place.TopLeft, Position = new(0, -120), Size = new(80, 600) };
        Stage.Instantiate(() => new Canvas { Children = [bar, buttons] });
        Frames(1);
        HudRoom.Current.Add(bar);
        HudRoom.Current.Add(buttons);
        // From 10 to 70 across, and from 1040 to 1100 up.
        Assert.Equal(new(76, -70), HudRoom.Current.WayOut(new(new(10, 1040), new(70, 1100))));
    }

    [Fact]
    public void A_sign_finds_its_way_also_past_a_bar_that_has_just_gone()
    {
        Image left = new() { Place = Place.TopLeft, Size = new(80, 400) }, gone = new() { Place = Place.TopLeft, Size = new(200, 400) };
        Stage.Instantiate(() => new Canvas { Children = [left, gone] });
        Frames(1);
        HudRoom.Current.Add(left);
        HudRoom.Current.Add(gone);
        // The destroyed bar is still registered and was 200 wide. If it counted, the sign would
        // have to move 186; only the 80 of the other one may matter, which gives 86 - 20 = 66.
        gone.Object.Destroy();
        Frames(1);
        Assert.Equal(new(66, 0), HudRoom.Current.WayOut(new(new(20, 970), new(80, 1030))));
    }

    [Theory]
    [InlineData(30, 1)]
    // Too far from its site, the name would name another.
    [InlineData(400, 0)]
    public void A_name_on_the_map_is_seen_whole_beside_the_buttons_or_not_at_all(float width, float size)
    {
        // As high as the window, so the name can get clear only sideways.
        var buttons = new Image { Place = Place.TopLeft, Size = new(width, 1136) };
        Stage.Instantiate(() => new UISystem { Children = [buttons] });
        Stage.Instantiate(() => new Camera()).LookFrom(new(0, 50, -50), Vector3.Zero);
        HudRoom.Current.Add(buttons);
        Frames(1);
        var eye = Camera.Main!;
        // Steps to the left by half a unit until the site appears at less than 60 across, close to
        // the buttons or under them. `First` throws if none of the 100 places does.
        var site = Enumerable.Range(0, 100).Select(step => new Vector3(-step / 2f, 0, 0)).First(place => eye.PointOf(place).X < 60);
        var name = new MapLabel("Robin", Colour.White, level: 4) { Target = site };
        name.Attach(buttons);
        Frames(2);
        // The name is hidden by a scale of 0, so it is either whole or gone. With buttons 30 wide
        // it must stand further right than 50.
        Assert.Equal(new Vector2(size), name.Scale);
        if (size > 0)
            Assert.True(name.Position.X > width + 20);
    }

    sealed class Bar : BottomHud
    {
        /// <summary>
        /// `HudHeight` is 20 more than the height, so a bar that has slid down by it is wholly out
        /// of the window.
        /// </summary>
        public Bar() => (Place, Height, HudHeight) = (Place.FillBottom, 80, 100);

        public int Number { get; init; }

        /// <summary>
        /// The function given to `Slide` reports the arrival to the base class. Until the slide is
        /// over, the bar does not take input.
        /// </summary>
        public override void AnimateIn(bool skipAnimation) => Slide(0, skipAnimation, OnAnimateInComplete);

        public override void AnimateOut(bool skipAnimation) => Slide(-HudHeight, skipAnimation, OnAnimateOutComplete);
    }
}
