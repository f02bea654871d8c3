/*
 * Sets up the interface, fullscreen and popup systems for tests that open screens, and gives them
 * a simple popup, `Note`, that records what happens to it. `Open` shows a popup and waits until it
 * has slid in.
 */
namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A scene that can open screens of every kind.</summary>
public class ScreenFixture : InterfaceFixture
{
    /// <summary>Seconds until whatever slides has arrived.</summary>
    protected const double Arrival = 0.4;

    public ScreenFixture()
    {
        Stage.Instantiate(() => new UISystem());
        Fullscreens = Stage.Instantiate(() => new FullscreenSystem());
        Popups = Stage.Instantiate(() => new PopupSystem());
        // Lets the new systems run for a frame before a test uses them.
        Frames(1);
    }

    protected PopupSystem Popups { get; }

    protected FullscreenSystem Fullscreens { get; }

    /// <summary>
    /// Rounds down and adds one frame, so the time is reached in full: 0.4 seconds become 9 frames,
    /// or 0.45.
    /// </summary>
    protected void Wait(double seconds) => Frames((int)(seconds / 0.05) + 1, 0.05);

    /// <summary>
    /// Waits for the slide only. A popup whose `Loads` are unanswered comes back still hidden.
    /// </summary>
    protected T Open<T>(T popup) where T : Popup
    {
        Popups.ShowCustomPopup(popup);
        Wait(Arrival);
        return popup;
    }

    /// <summary>A popup with a panel in the middle of the window.</summary>
    protected sealed class Note : Popup
    {
        public Note() => Children = [new Panel { Children = [new Image { Height = 200 }] }];

        public bool CanBeLeft { get; init; } = true;

        public bool WasLeft { get; private set; }

        /// <summary>What it waits for before it opens.</summary>
        public IReadOnlyList<int> Loads { get; init; } = [];

        /// <summary>
        /// One function for each entry of `Loads`, in the same order. The list is empty until the
        /// popup has started.
        /// </summary>
        public List<Action<Sprite?>> Answers { get; } = [];

        public List<Sprite?> Shown { get; } = [];

        public bool IsOpen => IsAlive && Canvas.Enabled && State == UILoadState.Entered;

        public override bool CanDismiss() => CanBeLeft;

        /// <summary>
        /// Only a dismissal comes through here, which is why `Complete` leaves `WasLeft` false.
        /// </summary>
        public override void OnDismiss() => WasLeft = true;

        protected override void Started()
        {
            foreach (var load in Loads)
                Answers.Add(GetPreloadCallback<Sprite>(load, Shown.Add));
        }
    }
}
