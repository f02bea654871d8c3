namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// A window over the screen, shown with <see cref="PopupSystem"/>. It closes itself with <see cref="Complete"/>. Its parts,
/// mostly one <see cref="Panel"/>, stand in the middle and are squeezed when the window is too low for them.
/// </summary>
public abstract class Popup : Overlay
{
    protected Popup() =>
        Frame = Inside.Add(new VerticalLayout { Padding = new Edges(30, 40), Spacing = 12, Align = Anchor.Center });

    const float CoverTime = 0.2f;

    Image? cover;

    public PopupType Type { get; private set; }

    /// <summary>It is about something in the world, which stays lit behind it.</summary>
    public virtual bool ShowsWorld => false;

    /// <summary>Where its parts stand in the window.</summary>
    protected VerticalLayout Frame { get; }

    /// <summary>Asks for the popup to be closed; it also tells whether the player has left it without an answer.</summary>
    public Event<(Popup Popup, bool IsDismissed)> Completed { get; } = new();

    /// <summary>Somebody wants it closed and leaves it to others to do so.</summary>
    public Event<Popup> CloseAction { get; } = new();

    /// <summary>The strips at the lower and the upper end of the window that stay lit, and can be worked with.</summary>
    internal (int Down, int Up) LitBars { get; set; }

    /// <summary>Another popup lies over it. It becomes dark, and a tap on it is a tap beside the upper one.</summary>
    internal bool IsCovered
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Canvas.TakesPointer = !value;
            if (cover is null)
            {
                cover = new Image { Name = "Cover", Place = Place.Fill, Colour = Colour.Clear, TakesPointer = false };
                cover.Object.SetParent(Object);
            }
            Tweens.Cancel(cover);
            Tweens.Value(
                cover, cover.Colour.A / 255f, value ? 0.45f : 0, CoverTime, shade => cover.Colour = Colour.Black.Fade(shade));
        }
    }

    protected override bool IsUnderOthers => IsCovered;

    public void Initialize(PopupType popupType, int targetSortingOrder)
    {
        Type = popupType;
        Canvas.SortOrder = targetSortingOrder;
    }

    public void Complete() => Completed.Raise((this, false));

    /// <summary>Only tells those who listen to <see cref="CloseAction"/>.</summary>
    public virtual void Close() => CloseAction.Raise(this);

    /// <summary>It was put on the screen, still invisible. What is asked for from here on is waited for.</summary>
    public virtual void StartPopup() { }

    /// <summary>The player left it with Escape or a tap beside it.</summary>
    public virtual void OnDismiss() { }

    /// <summary>It asks for one text: the player can write at once, and Enter does what its button does.</summary>
    /// <param name="confirm">Nothing while it costs something: nobody buys by Enter.</param>
    protected void AskFor(InputField field, Func<Button?> confirm)
    {
        Object.Add(new Pen(this, field));
        field.Submitted = _ =>
        {
            if (confirm() is { Answers: true } button)
                button.Click();
        };
    }

    /// <summary>Whatever was pressed meanwhile, what is typed goes into the field.</summary>
    sealed class Pen(Popup popup, InputField field) : Component, IUpdated
    {
        public void Update()
        {
            if (Focus.On is not InputField && popup is { State: UILoadState.Entering or UILoadState.Entered, IsCovered: false })
                Focus.Set(field);
        }
    }
}

/// <summary>A popup about something: what is passed when it is opened is there from <see cref="Component.Created"/> on.</summary>
public abstract class Popup<T> : Popup
{
    /// <summary>Nothing when it was opened without.</summary>
    public T Data { get; private set; } = default!;

    public void Initialize(PopupType popupType, int targetSortingOrder, T targetData)
    {
        Data = targetData;
        Initialize(popupType, targetSortingOrder);
    }
}

/// <summary>A popup that needs no code of its own; its close button leads to <see cref="Close"/>.</summary>
public class PopupController : Popup
{
    public override void Close() => Complete();
}
