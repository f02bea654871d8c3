/*
 * Works input fields, sliders, toggles, drop-downs and buttons the way a player does, by sending
 * pointer and key events and running frames. Show centres a control on a canvas in a window of 640
 * by 1136, so a tap at 320, 568 hits its middle. Pointer heights count from the top, while
 * positions on the canvas count upwards. Press sends no key-up, so a modifier pressed once stays
 * held for later calls in the same test.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;

public sealed class ControlTests : InterfaceFixture
{
    /// <summary>Lets the pointer touch a control, wherever it is.</summary>
    static Image Surface() => new() { Place = Place.Fill };

    [Fact]
    public void A_field_takes_what_is_typed_as_it_is()
    {
        List<string> heard = [];
        var field = Show(new InputField { Size = new(200, 50), Limit = 8, Submitted = heard.Add, Children = [Surface()] });
        // The field hasn't been tapped yet, so these letters go nowhere.
        Type("lost");
        Assert.Equal("", field.Value);

        Tap(320, 568);
        Type("<b>Ann");
        // From the end of "<b>Ann" two steps left stand behind the A, which Backspace removes;
        // Delete at the start takes the "<". That leaves "b>nn", and of the six characters typed
        // next only four fit the limit of 8.
        Press(Key.Left, Key.Left, Key.Backspace, Key.Home, Key.Delete, Key.End);
        Type("e!!!!!");
        Assert.Equal("b>nne!!!", field.Value);
        // The label holds the value in a form that markup reads back as plain text, so a typed tag
        // isn't taken for one.
        Assert.Equal(field.Value, Markup.Read(field.Label.Value));
        Assert.False(Keys.WasPressed(Key.Left));

        Press(Key.Enter);
        Assert.Equal(["b>nne!!!"], heard);
        Assert.False(field.IsFocused);
    }

    [Fact]
    public void Escape_leaves_a_field_as_it_was_and_only_then_the_screen()
    {
        var field = Show(new InputField { Value = "Ann", Size = new(200, 50), Children = [Surface()] });
        Tap(320, 568);
        Type("a");
        // The first Escape is used up by the field, which takes back the "a"; with the field left,
        // the second one counts as going back.
        Press(Key.Escape);
        Assert.False(Keys.BackWasPressed);
        Assert.Equal("Ann", field.Value);
        Press(Key.Escape);
        Assert.True(Keys.BackWasPressed);
    }

    [Fact]
    public void A_listener_that_fails_leaves_no_key_pressed()
    {
        using var log = Log.Capture();
        Show(new InputField
        {
            Size = new(200, 50),
            Submitted = _ => throw new InvalidOperationException(),
            Children = [Surface()],
        });
        Tap(320, 568);
        Stage.Input.Add(new(InputKind.KeyDown, Key: Key.Enter));
        // Down and up arrive in one frame. The up must still be handled after the listener has
        // thrown on the down, or Enter would stay down.
        Stage.Input.Add(new(InputKind.KeyUp, Key: Key.Enter));
        Frames(1);

        Assert.False(Keys.IsDown(Key.Enter));
        Assert.Single(log.Lines);
    }

    [Fact]
    public void What_is_pasted_obeys_the_rules_of_the_field()
    {
        var field = Show(new InputField { Size = new(200, 50), IsNumeric = true, Limit = 4, Children = [Surface()] });
        Tap(320, 568);
        Window.Clipboard = "12\n<b>3456";
        // The line break and the tag are filtered out, leaving 123456, which the limit cuts to
        // 1234.
        Press(Key.Control, Key.V);
        Assert.Equal("1234", field.Value);
        // Control is still down from the paste, so X cuts, and it takes the whole value.
        Press(Key.X);
        Assert.Equal(("", "1234"), (field.Value, Window.Clipboard));
    }

    [Fact]
    public void What_is_marked_gives_way_to_what_is_written()
    {
        var field = Show(new InputField { Size = new(200, 50), Children = [Surface()] });
        Tap(320, 568);
        Type("Barbara");
        // With Shift held, Home carries the mark to the start and three steps right bring its
        // moving end to 3, so it spans 3 to 7 of "Barbara".
        Press(Key.Shift, Key.Left, Key.Left, Key.Home, Key.Right, Key.Right, Key.Right);
        Assert.Equal("bara", field.Marked);
        Type("a");
        Assert.Equal(("Bara", ""), (field.Value, field.Marked));

        // Shift has to be released first, or the keys that follow would go on marking.
        Stage.Input.Add(new(InputKind.KeyUp, Key: Key.Shift));
        Frames(1);
        // The field reaches from 220 to 420, so this drag passes over the whole text.
        Send(InputKind.Press, 224, 568);
        Send(InputKind.Move, 410, 568);
        Assert.Equal("Bara", field.Marked);
        Send(InputKind.Release, 410, 568);
        // Left drops the mark and goes to its start. Delete then takes the B; one step back from
        // the end would have cost the last letter instead.
        Press(Key.Left);
        Press(Key.Delete);
        Assert.Equal("ara", field.Value);
        Press(Key.Control, Key.A, Key.Backspace);
        Assert.Equal("", field.Value);
    }

    [Fact]
    public void A_number_is_marked_as_soon_as_its_field_is_chosen()
    {
        var field = Show(new InputField { Size = new(200, 50), IsNumeric = true, Limit = 1, Value = "1", Children = [Surface()] });
        Tap(320, 568);
        // The limit of 1 is already reached, so the 3 fits only because the tap marked the old
        // number.
        Type("3");
        Assert.Equal("3", field.Value);
    }

    [Fact]
    public void A_slider_follows_the_pointer_and_keeps_to_its_numbers()
    {
        List<float> heard = [];
        var slider = Show(new Slider { Size = new(220, 40), Min = 1, Max = 5, IsWhole = true, Children = [Surface()] });
        slider.Handle = new Image { Size = new(20, 40) };
        slider.AddChildren(slider.Handle);
        slider.Moved = heard.Add;
        // Show sets the number without telling the listener.
        slider.Show(1);
        Assert.Empty(heard);

        Send(InputKind.Press, 320, 568);
        // 360 is about 0.7 of the way along, and 1 + 0.7 × 4 = 3.8 goes to the nearest whole
        // number, 4. The next move is far outside the slider and still steers it, up to its end.
        Send(InputKind.Move, 360, 568);
        Send(InputKind.Move, 900, 700);
        Send(InputKind.Release, 900, 700);
        Assert.Equal([3, 4, 5], heard);
        Assert.Equal(320 + 110, slider.Handle.Object.Position.X, 0.1f);
    }

    [Fact]
    public void Of_a_group_of_switches_one_is_on()
    {
        var group = new ToggleGroup();
        Toggle[] toggles = [.. Enumerable.Range(0, 3).Select(_ => new Toggle { Group = group })];
        Show(new VerticalLayout { Children = toggles });
        toggles[0].Click();
        toggles[2].Click();
        // A second click on the toggle that is on doesn't switch it off.
        toggles[2].Click();
        Assert.Equal([false, false, true], toggles.Select(toggle => toggle.IsOn));
    }

    /// <summary>
    /// At -500 the field is near the bottom of the window and its list opens upwards. The second of
    /// three rows is the middle one, so it lies 84 beyond the field's edge in either direction.
    /// </summary>
    [Theory]
    [InlineData(0, 568 + 25 + 84)]
    [InlineData(-500, 568 + 500 - 25 - 84)]
    public void A_list_opens_where_there_is_room_for_it(float down, float secondRow)
    {
        var list = Show(new DropDown
        {
            Size = new(200, 50),
            Position = new(0, down),
            Options = ["one", "two", "three"],
            Children = [Surface()],
        });
        Tap(320, 568 - down);
        Assert.True(list.IsOpen);
        Tap(320, secondRow);
        Assert.Equal((1, false), (list.Value, list.IsOpen));

        Tap(320, 568 - down);
        // A tap elsewhere closes the list and leaves the choice alone.
        Tap(10, 10);
        Assert.Equal((1, false), (list.Value, list.IsOpen));

        Tap(320, 568 - down);
        Press(Key.Escape);
        // It leads out of the list, and no further.
        Assert.Equal((false, false), (list.IsOpen, Keys.BackWasPressed));
    }

    /// <summary>By the second it may do something else.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 2)]
    public void Of_a_quick_pair_of_clicks_a_button_may_take_only_the_first(bool ignoresRepeats, int taken)
    {
        var clicks = 0;
        Show(new Button { Size = new(200, 50), IgnoresRepeats = ignoresRepeats, Clicked = () => clicks++, Children = [Surface()] });
        Tap(320, 568);
        // A tap takes two frames of 0.02 seconds, so this click follows closely on the first.
        // After the half second below, a click counts again for either kind of button.
        Tap(320, 568);
        Assert.Equal(taken, clicks);
        Frames(10, 0.05);
        Tap(320, 568);
        Assert.Equal(taken + 1, clicks);
    }

    [Fact]
    public void A_button_works_on_a_canvas_that_stands_in_the_world()
    {
        var clicks = 0;
        var camera = Stage.Instantiate(() => new Camera());
        camera.LookFrom(new(3, 2, -10), Vector3.Zero);
        var sign = Stage.Instantiate(() => new Canvas
        {
            InWorld = true,
            Size = new(200, 100),
            Scale = new(0.01f),
            Children = [new Button { Place = Place.Right, Size = new(50, 50), Clicked = () => clicks++, Children = [Surface()] }],
        });
        // The canvas is 2 by 1 units in the world and now spans 0 to 2 across. The button covers
        // 1.5 to 2, so 1.75 is its middle, while 1.25 is on the canvas but beside the button.
        sign.Object.LocalPosition = new(1, 0, 0);
        Frames(1);

        var button = camera.PointOf(new(1.75f, 0, 0));
        var beside = camera.PointOf(new(1.25f, 0, 0));
        // PointOf counts height from the bottom and Tap from the top, hence the subtraction.
        Tap(beside.X, 1136 - beside.Y);
        Assert.Equal(0, clicks);
        Tap(button.X, 1136 - button.Y);
        Assert.Equal(1, clicks);
    }
}
