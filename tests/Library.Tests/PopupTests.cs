/*
 * Tests how popups are stacked, opened and closed, and what the builder for standard popups
 * demands. The constructor gives the system its driver and then starts it. Tests show popups, let
 * some frames pass so that they can come in, and then tap at 5,5, which is beside them, or close
 * them through the system. Callbacks write to a shared log, whose order is often what is being
 * tested.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using XKCore;
using static XKCore.StandardPopupController.Builder;

public sealed class PopupTests : InterfaceFixture
{
    readonly PopupSystem system;
    readonly List<string> log = [];

    public PopupTests()
    {
        system = Stage.Instantiate(() => new PopupSystem());
        system.SetDriver(new PopupSystemDriverDefault());
        system.InitSystem();
    }

    [Fact]
    public void Each_popup_lies_above_those_of_its_kind_and_the_uppermost_takes_the_tap_beside_it()
    {
        var popups = new[] { PopupType.Generic, PopupType.Generic, PopupType.System, PopupType.Generic }
            .Select(type => system.ShowPopup(() => new Plain(), type)).ToArray();
        // Each kind counts for itself: Generic goes up from 10001 in steps of 4, and System begins
        // at 30001, above them.
        Assert.Equal([10001, 10005, 30001, 10009], popups.Select(popup => popup.SortingOrder));
        Frames(8);

        // The System popup was opened third, but it lies highest and so it takes the tap.
        Tap(5, 5);
        Assert.False(system.IsShowingPopup(PopupType.System));
        system.DismissCurrentPopup(PopupType.Generic);
        // The latest Generic popup has just been closed, so the one opened before it is current
        // again.
        Assert.Equal(popups[1], system.GetCurrentPopup(PopupType.Generic));
        Tap(5, 5);
        Assert.Equal(popups[1], system.GetCurrentPopupOfAnyType());
        Frames(8);
        Assert.Equal([false, true, false, false], popups.Select(popup => popup.IsAlive));
    }

    [Fact]
    public void A_popup_comes_in_when_all_is_there_and_one_closed_before_that_holds_up_nobody()
    {
        var below = system.ShowPopup(() => new Plain());
        Frames(8);
        Action<string?>? arrives = null, late = null;
        var slow = new Plain()
        {
            Asks = popup =>
            {
                arrives = popup.GetPreloadCallback<string>(log.Add!);
                late = popup.GetAsyncLoadCallback<string>(log.Add!);
            },
        };
        system.ShowPopup(() => slow);
        Frames(11);
        // While the preload is open the popup can't be seen, and a spinner turns in its stead.
        Assert.False(slow.Canvas.Enabled);
        Assert.True(Turns());
        Tap(5, 5);
        Assert.True(system.IsShowingPopupOfAnyType());
        // Called first but delivered last, because such answers wait until the popup has what it
        // preloads.
        late!("late");
        arrives!("waited for");
        Frames(8);
        Assert.Equal(["waited for", "late"], log);
        Assert.False(Turns());

        // This popup is completed while its preload is still open and will not be answered. If the
        // system went on waiting for it, the tap below couldn't close the first popup.
        system.ShowPopup(() => new Plain() { Asks = popup => popup.GetPreloadCallback<string>(log.Add!) }).Complete();
        slow.Complete();
        Tap(5, 5);
        Assert.False(system.IsShowingPopupOfAnyType());
        Frames(8);
        Assert.False(below.IsAlive);

        bool Turns() => system.Object.FindBelow<Kelvarn.UI.LoadingSpinner>() is not null;
    }

    [Theory]
    [InlineData(1, false, false, "Positive")]
    [InlineData(2, false, false, "Negative")]
    [InlineData(2, false, true, "Negative")]
    [InlineData(2, true, true, "Negative")]
    [InlineData(2, true, false, "")]
    public void Leaving_a_standard_popup_does_what_was_agreed_once(int buttons, bool noDefault, bool callOnDismiss, string does)
    {
        // A lone button is what leaving stands for; with two it is the negative one.
        // CALL_ON_DISMISS names the same button again, yet it acts once.
        var builder = system.StandardPopup().SetTitleRaw("Retreat?").SetPositiveButtonRaw("Yes", () => log.Add("Positive"));
        if (buttons == 2)
        {
            builder.SetNegativeButtonRaw(
                "No", () => log.Add("Negative"), callOnDismiss ? SPButtonOptions.CALL_ON_DISMISS : SPButtonOptions.NONE);
        }
        // Without the default only a button marked CALL_ON_DISMISS is called on leaving. If there
        // is none, the popup can't be left this way and stays, as the last case expects.
        if (noDefault)
            builder.SetNoDefaultDismiss();
        builder.Show();
        Frames(8);
        system.DismissCurrentPopupOfAnyType();
        Assert.Equal(does, string.Join(' ', log));
        Assert.Equal(does.Length == 0, system.IsShowingPopupOfAnyType());
    }

    [Fact]
    public void A_button_does_its_work_and_closes_the_popup()
    {
        var popup = system.StandardPopup().SetPositiveButtonRaw("Yes", () => log.Add("yes")).Show();
        popup.Completed.Subscribe(this, completed => log.Add($"{completed.CompleteType}"));
        Frames(8);
        popup.Object.FindAll<Button>().Single(button => button.Name == "PositiveButton").Click();
        // The button's own action runs before the popup reports that it is completed.
        Assert.Equal(["yes", "COMPLETE"], log);
        // What lies behind can be worked with while the dark still fades.
        Frames(1);
        Assert.False(Pointers.Current.IsOverInterface(new(5, 5)));
    }

    [Fact]
    public void A_builder_says_what_it_lacks()
    {
        var builder = system.StandardPopup();
        Assert.Equal(
            "Popup with 0 not specified. Please look at XKCore.PopupSystem.standardPopupPrefabs",
            Assert.Throws<InvalidOperationException>(builder.Show).Message);
        // The refused Show has not used up the builder, so it can be completed here. A lone
        // negative button isn't enough either.
        builder.SetButton(ButtonPosition.Negative, "No", null, SPButtonOptions.NONE);
        Assert.Equal(
            "Popup with 1 buttons requires Positive button", Assert.Throws<InvalidOperationException>(builder.Show).Message);
        // The first Show that succeeds ends the builder's life, and a further one throws with the
        // advice in ObjectName.
        builder.SetPositiveButtonRaw("Yes").Show();
        Assert.Equal(
            "Builder is disposed. Use XKCore.PopupSystem.StandardPopup()",
            Assert.Throws<ObjectDisposedException>(builder.Show).ObjectName);
    }

    [Fact]
    public void A_popup_knows_what_it_is_about_before_it_opens()
    {
        // The callback already sees the sorting order, so the popup has its place by then.
        system.ShowPopup(() => new About(), "Crow", PopupType.System, popup => log.Add($"{popup.SortingOrder}"));
        Assert.Equal(["30001"], log);
        Assert.Equal("Crow", system.Object.FindBelow<About>()!.Opened);
    }

    sealed class About : Popup<string>
    {
        public string Opened { get; private set; } = "";

        /// <summary>
        /// Created runs after the data is set; otherwise Opened would not be "Crow".
        /// </summary>
        protected override void Created() => Opened = Data;
    }

    sealed class Plain : Popup
    {
        public Action<Plain>? Asks { get; init; }

        public override void StartPopup() => Asks?.Invoke(this);
    }
}
