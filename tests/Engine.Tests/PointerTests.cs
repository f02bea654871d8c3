/*
 * Sends presses, moves, releases and wheel turns to the stage and checks who answers: buttons,
 * scroll views or objects in the world. Buttons made by the helper write their names to heard,
 * which the tests compare and clear between steps. Input places count pixels downwards while
 * Position counts upwards, and (320, 568) is the middle of the window, so a button at up 40 is
 * tapped at 568 - 40.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;

public sealed class PointerTests : InterfaceFixture
{
    readonly List<string> heard = [];

    [Fact]
    public void A_click_goes_to_the_uppermost_part_and_a_drag_away_is_none()
    {
        // Seen from the middle, the first button spans -50 to 50 and the second -10 to 90. They
        // overlap at 40, where the later one wins, and at -45 only the first is there.
        Show(Button("below", 0), Button("above", 40));
        Tap(320, 568 - 40);
        Assert.Equal(["above"], heard);

        heard.Clear();
        Tap(320, 568 + 45);
        Assert.Equal(["below"], heard);

        heard.Clear();
        Send(InputKind.Press, 320, 568 + 45);
        // The pointer goes from a spot of the lower button to one that the upper button covers, so
        // neither gets both press and release.
        Send(InputKind.Move, 320, 568 - 45);
        Send(InputKind.Release, 320, 568 - 45);
        Assert.Empty(heard);
    }

    [Fact]
    public void A_list_keeps_the_drag_that_began_on_one_of_its_buttons()
    {
        var list = new ScrollView
        {
            Size = new(200, 200),
            Children = [.. Enumerable.Range(0, 20).Select(i => Button($"{i}", 0, 50))],
        };
        Show(list);
        Tap(320, 480);
        Assert.Equal(["0"], heard);

        heard.Clear();
        Send(InputKind.Press, 320, 600);
        Send(InputKind.Move, 320, 580);
        Send(InputKind.Move, 320, 280);
        // The first move of 20 only begins the drag; the content then follows from 580 to 280,
        // which is 300.
        Assert.Equal(300, list.Content.Position.Y, 1f);
        Send(InputKind.Release, 320, 280);
        Assert.Empty(heard);

        // It runs on, and comes to rest inside its ends.
        Frames(300, 0.02);
        Assert.True(list.Content.Position.Y > 300);
        Stage.Input.Add(new(InputKind.Wheel, new(320, 568), Amount: -100));
        Frames(1);
        // 100 notches are far more than the list is long, and its share must still stop at exactly
        // 1.
        Assert.Equal(new Vector2(0, 1), list.Share);
    }

    [Theory]
    [InlineData(-100, 0)]
    [InlineData(0, -100)]
    public void A_row_of_cards_goes_sideways_and_the_list_around_it_up_and_down(float across, float down)
    {
        var row = new ScrollView
        {
            Height = 150,
            IsHorizontal = true,
            IsVertical = false,
            Children = [new Image { Width = 900 }],
        };
        var list = Show(new ScrollView { Size = new(300), Children = [row, new Image { Height = 900 }] });
        Send(InputKind.Press, 320, 500);
        Send(InputKind.Move, 320 + across / 5, 500 + down / 5);
        // Only the way after the first move counts: 1.2 - 0.2 of the distance is the full 100. A
        // move across goes to the row, and one up or down is passed on to the list around it.
        Send(InputKind.Move, 320 + across * 1.2f, 500 + down * 1.2f);
        Assert.Equal(new Vector2(across, 0), row.Content.Position);
        Assert.Equal(new Vector2(0, -down), list.Content.Position);
    }

    [Fact]
    public void The_interface_is_met_before_the_world_and_the_world_with_its_place()
    {
        var touched = new Touched();
        // Touched sits on the parent of the collider, so the click has to find its way up from the
        // object that was hit.
        Stage.Instantiate(() => new Holder { Children = [new BoxCollider { Size = new(100, 1, 100) }] }).Object.Add(touched);
        var camera = Stage.Instantiate(() => new Camera());
        camera.LookFrom(new(0, 10, -10), Vector3.Zero);
        Show(Button("button", 200));

        Tap(320, 568);
        Assert.Single(touched.Clicks);
        // The camera looks down at 45 degrees through the middle. The top of the box is at y =
        // 0.5, which the ray meets after falling 9.5, so z is -10 + 9.5 = -0.5.
        Assert.True(Vector3.Distance(touched.Clicks[0], new(0, 0.5f, -0.5f)) < 0.01f);
        Tap(320, 568 - 200);
        // The ground lies behind the button as well, but the button has taken the tap, so the
        // count stays at one.
        Assert.Single(touched.Clicks);
        Assert.Equal(["button"], heard);
    }

    [Fact]
    public void What_is_switched_off_answers_nobody()
    {
        var group = new Group { Place = Place.Fill, Children = [Button("button", 0)] };
        Show(group);
        group.IsInteractable = false;
        Tap(320, 568);
        Assert.Empty(heard);
        // The button itself was not touched; it takes its state from the group above it.
        Assert.Equal(ControlState.Off, group.Object.FindBelow<Button>()!.State);

        group.IsInteractable = true;
        Tap(320, 568);
        Assert.Equal(["button"], heard);
    }

    [Fact]
    public void A_branch_can_be_lifted_above_others_and_put_back()
    {
        var lifted = Button("lifted", 0);
        // The image comes later and fills the window, so it covers the button and catches the
        // first tap.
        Show(lifted, new Image { Place = Place.Fill });
        Tap(320, 568);
        Assert.Empty(heard);

        var canvas = lifted.Object.Add(new Canvas { SortOrder = 10 });
        Frames(1);
        Tap(320, 568);
        Assert.Equal(["lifted"], heard);

        canvas.Remove();
        Frames(1);
        Tap(320, 568);
        // heard was not cleared, so a single entry means that the last tap was caught by the image
        // again.
        Assert.Single(heard);
    }

    [Fact]
    public void Two_clicks_within_one_frame_act_once_when_the_first_opens_something()
    {
        var button = Button("buy", 0);
        button.Clicked += () => Stage.Instantiate(() => new Canvas { SortOrder = 10, Children = [Button("receipt", 0)] });
        Show(button);
        // All four events wait in the queue before the frame begins. The first click opens a
        // canvas over the button, and the second must not buy again: it is held back until the
        // next frame, where it meets the receipt.
        foreach (var kind in new[] { InputKind.Press, InputKind.Release, InputKind.Press, InputKind.Release })
            Stage.Input.Add(new(kind, new(320, 568)));
        Frames(1);
        Assert.Equal(["buy"], heard);
        Frames(1);
        Assert.Equal(["buy", "receipt"], heard);
    }

    Button Button(string name, float up, float height = 100) => new()
    {
        Name = name,
        Position = new(0, up),
        Size = new(200, height),
        Clicked = () => heard.Add(name),
        Children = [new Image { Place = Place.Fill }],
    };

    sealed class Touched : Component, IPointerClicked
    {
        public List<Vector3> Clicks { get; } = [];

        /// <summary>
        /// Keeps the place in the world that was hit, so that a test can check the point as well as
        /// the number of clicks.
        /// </summary>
        public void PointerClicked(PointerEvent pointer) => Clicks.Add(pointer.HitPoint);
    }
}
