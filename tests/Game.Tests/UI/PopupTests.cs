/*
 * Checks when popups open, which of them a tap or key reaches, and what closing one leaves behind.
 * Most tests open a `Note` by `Open`, which waits for the slide, and then tap: (320, 20) is beside
 * the panel, (320, 568) is the middle of the window. `WasLeft` tells a popup the player dismissed
 * from one that ended by `Complete`. Tests with `Unasked` also depend on how long a popup has lain
 * uppermost.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Mail;
using Kelvarn.UI;

public sealed class PopupTests : ScreenFixture
{
    [Fact]
    public void A_popup_opens_when_what_its_parts_asked_for_is_there()
    {
        var popup = Open(new Note { Loads = [1, 2] });
        // Null is an answer, too: it ends the wait for that part. The popup stays hidden until the
        // second part has answered.
        popup.Answers[0](null);
        Wait(Arrival);
        Assert.False(popup.Canvas.Enabled);

        popup.Answers[1](null);
        Wait(Arrival);
        Assert.True(popup.IsOpen);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void Whoever_is_asked_for_a_text_writes_it_at_once_and_answers_with_Enter_unless_that_costs_something(bool costs, int answers)
    {
        var question = Open(new Question(costs));
        Tap(320, 568);
        Type("Robin");
        Press(Key.Enter);
        Assert.Equal(("Robin", answers), (question.Field.Value, question.Answers));
    }

    [Fact]
    public void A_popup_whose_picture_never_comes_opens_without_and_shows_it_when_it_comes_late()
    {
        using var log = Log.Capture();
        var popup = Open(new Note { Loads = [1] });
        // Once `Patience` has run out, the popup opens with the picture for missing ones and logs
        // one line. The late answer must still reach `Shown`.
        Wait(Screen.Patience + Arrival);
        Assert.True(popup.IsOpen);
        Assert.Equal([Assets.Current.MissingPicture], popup.Shown);
        Assert.Single(log.Lines);

        var picture = new Icon("late", "M0,0H1V1Z");
        popup.Answers[0](picture);
        Assert.Same(picture, popup.Shown[^1]);
    }

    [Fact]
    public void A_popup_closed_while_it_loads_is_never_seen_and_leaves_the_one_below_it_open_to_taps()
    {
        var below = Open(new Note());
        var loading = Open(new Note { Loads = [1] });
        Tap(320, 20);
        Assert.False(loading.WasLeft);

        // Closed first and answered afterwards: the late answer must not bring the popup back.
        loading.Complete();
        loading.Answers[0](null);
        Wait(Arrival);
        Assert.False(loading.IsAlive);

        // Shows that the closed popup no longer stands between the finger and the one below.
        Tap(320, 20);
        Assert.True(below.WasLeft);
    }

    [Fact]
    public void A_tap_beside_or_on_a_lower_popup_closes_the_upper_one()
    {
        var (first, second, third) = (Open(new Note()), Open(new Note()), Open(new Note()));
        Tap(320, 20);
        Assert.Equal((false, false, true), (first.WasLeft, second.WasLeft, third.WasLeft));
        Wait(Arrival);

        // The upper one is as large as the lower: only its own panel stops a tap.
        Tap(320, 568);
        Assert.False(second.WasLeft);

        // `Complete` closes without dismissing, so `WasLeft` stays false though the popup is gone.
        second.Complete();
        Wait(Arrival);
        Assert.False(second.WasLeft);
        Assert.False(second.IsAlive);
        Assert.True(first.IsOpen);
    }

    [Fact]
    public void A_tap_beside_a_popup_does_not_close_another_that_came_while_the_finger_was_down()
    {
        var first = Open(new Note());
        // The press is meant for the first popup, but at the release the second lies on top.
        // Neither may take it, and only a whole new tap closes the second.
        Send(InputKind.Press, 320, 20);
        var second = Open(new Note());
        Send(InputKind.Release, 320, 20);
        Assert.Equal((false, false), (first.WasLeft, second.WasLeft));
        Wait(Arrival);
        Tap(320, 20);
        Assert.True(second.WasLeft);
    }

    [Fact]
    public void What_comes_up_by_itself_takes_neither_tap_nor_key_before_one_can_have_read_it()
    {
        Offer offer = null!;
        // The popup is made inside the function given to `Unasked.Open`; that is what sets it
        // apart from one the player opened himself.
        Unasked.Open(() => Popups.ShowCustomPopup(offer = new Offer()));
        Wait(Arrival);
        Tap(320, 568);
        Tap(320, 20);
        // The key counts as used although the popup stays; otherwise something behind it could
        // react.
        Assert.True(BackKey.GoBack());
        Assert.Equal((0, true), (offer.Sold, Popups.IsShowingPopup(PopupType.Generic)));

        // Nor does a finger that was down before.
        Send(InputKind.Press, 320, 568);
        Wait(Unasked.ReadingTime);
        Send(InputKind.Release, 320, 568);
        Assert.Equal(0, offer.Sold);
        Tap(320, 568);
        Assert.Equal(1, offer.Sold);
        Tap(320, 20);
        Assert.False(Popups.IsShowingPopup(PopupType.Generic));

        // What he opens himself answers at once.
        var asked = Open(new Offer());
        Tap(320, 568);
        Assert.Equal(1, asked.Sold);
    }

    [Fact]
    public void What_lies_under_another_popup_is_not_read_meanwhile()
    {
        Note news = null!;
        Unasked.Open(() => Popups.ShowCustomPopup(news = new Note()));
        Wait(Arrival);
        var upper = Open(new Note());
        // Twice the reading time goes by, but under another popup. It must not count: when the
        // upper one has gone, a tap still does nothing until a full `ReadingTime` has passed.
        Wait(2 * Unasked.ReadingTime);
        upper.Complete();
        Wait(Arrival);
        Tap(320, 20);
        Assert.False(news.WasLeft);
        Wait(Unasked.ReadingTime);
        Tap(320, 20);
        Assert.True(news.WasLeft);
    }

    [Fact]
    public void The_second_of_two_quick_taps_does_not_close_what_the_first_one_opened()
    {
        Note? opened = null;
        Show(new Button
        {
            Size = new(600),
            Clicked = () => Popups.ShowCustomPopup(opened = new Note()),
            Children = [new Image { Place = Place.Fill }],
        });
        // 250 above the middle is on the button, which reaches 300, but beside the panel round a
        // picture 200 high. The second tap, 0.06 seconds later, would therefore close the new
        // popup.
        Tap(100, 568 - 250);
        Frames(3, 0.02);
        Tap(100, 568 - 250);
        Wait(Arrival);
        Assert.True(opened!.IsOpen);
        // Looks among hidden popups, too, so that a second one opened by the second tap would be
        // found.
        Assert.Single(Popups.Object.FindAll<Note>(inactiveToo: true));
    }

    [Theory]
    [InlineData(PopupType.Unknown, true, "system")]
    [InlineData(PopupType.Generic, true, "generic")]
    [InlineData(PopupType.Unknown, false, "")]
    [InlineData(PopupType.Tutorial, true, "")]
    public void The_uppermost_popup_of_the_kind_is_left_unless_it_refuses(PopupType type, bool systemCanBeLeft, string left)
    {
        var generic = Open(new Note());
        var system = Popups.ShowSystemPopup(new Note { CanBeLeft = systemCanBeLeft });
        Popups.DismissCurrentPopup(type);
        Assert.Equal((left == "generic", left == "system"), (generic.WasLeft, system.WasLeft));
    }

    [Theory]
    [InlineData(true, "Ok", "ok")]
    [InlineData(true, "", "ok")]
    [InlineData(false, "Ok", "ok")]
    [InlineData(false, "Cancel", "cancel")]
    [InlineData(false, "", "cancel")]
    public void A_message_that_is_left_counts_as_read_and_a_question_as_declined(bool isMessage, string button, string heard)
    {
        List<string> answers = [];
        // The third argument decides whether there is a second button. "Yes" and "No" are only
        // captions; the buttons are found by their names, "Ok" and "Cancel".
        Popups.ShowStandardPopupRaw(
            "Title", "Body", !isMessage, "Yes", () => answers.Add("ok"), "No", () => answers.Add("cancel"));
        Wait(Arrival);
        // An empty name stands for a tap beside the popup. Exactly one answer may come: "ok" for a
        // message, "cancel" for a question.
        if (button.Length == 0)
            Popups.OnTapOutsidePopup();
        else
            Popups.Object.FindAll<ActionButton>().Single(each => each.Name == button).Click();
        Assert.Equal([heard], answers);
        Assert.False(Popups.IsShowingPopup(PopupType.Generic));
    }

    [Fact]
    public void Notes_wait_as_long_as_a_popup_is_open()
    {
        var popup = Open(new Note());
        Assert.Equal(1, NotificationsSystem.Instance.PauseRequestCount);
        popup.Complete();
        // The second call must not take back a second pause, or the count would fall below zero.
        popup.Complete();
        Assert.Equal(0, NotificationsSystem.Instance.PauseRequestCount);
    }

    [Fact]
    public void A_popup_that_finds_itself_not_needed_leaves_nothing_behind()
    {
        Popups.ShowCustomPopup(new Unneeded());
        Wait(Arrival);
        Assert.False(Popups.IsShowingPopup(PopupType.Generic));
        // Nothing invisible may be left that still catches taps.
        Assert.Null(Canvases.Current.Find(new(320, 20)));
    }

    [Fact]
    public void A_locked_device_is_unlocked_before_a_field_opens()
    {
        var device = new Device { IsLocked = true };
        var field = Show(new TextField { KeyguardManager = device, Width = 200, Place = Place.Top });
        // On a locked device the tap opens a popup with a single button and gives the field no
        // focus. Only that button unlocks, and the next tap reaches the field.
        Tap(320, 20);
        Wait(Arrival);
        Assert.Null(Focus.On);
        Assert.True(device.IsLocked);

        Popups.Object.FindAll<ActionButton>().Single().Click();
        Wait(Arrival);
        Assert.False(device.IsLocked);
        Tap(320, 20);
        Assert.Same(field, Focus.On);
    }

    /// <summary>Its button stands in the middle of the window.</summary>
    sealed class Offer : Popup
    {
        /// <summary>
        /// The button covers the middle of the window, so a tap at (320, 568) sells, and one at
        /// (320, 20) falls beside the panel.
        /// </summary>
        public Offer() => Children =
        [
            new Panel { Children = [new Button { Height = 200, Clicked = () => Sold++, Children = [new Image { Place = Place.Fill }] }] },
        ];

        public int Sold { get; private set; }
    }

    sealed class Unneeded : Popup
    {
        public override void StartPopup() => Complete();
    }

    sealed class Device : QVCore.AndroidKeyguardManager
    {
        public bool IsLocked { get; set; }

        public override bool ShouldUseWorkaround() => IsLocked;

        public override void BeginSoftKeyboardWorkaround(Action<QVCore.AndroidKeyguardDismissResult> completed)
        {
            // Unlocked before the base class gets `completed`, so that whoever hears of the result
            // finds the device open.
            IsLocked = false;
            base.BeginSoftKeyboardWorkaround(completed);
        }
    }

    sealed class Question : Popup
    {
        public Question(bool costs)
        {
            var answer = new Button { Size = new(200, 50), Clicked = () => Answers++ };
            AddChildren(new Panel { Children = [Field = new TextField(), answer] });
            // Enter presses the button this function returns. With null there is none to press, so
            // an answer that costs something needs a tap.
            AskFor(Field, () => costs ? null : answer);
        }

        public TextField Field { get; }

        public int Answers { get; private set; }
    }
}
