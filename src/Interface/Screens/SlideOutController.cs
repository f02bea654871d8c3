namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// A panel that waits beyond the right edge of its place and slides in when it is asked for:
/// <code>new SlideOutController { Inset = 0, Content = () => new Label("Here I am") }</code>
/// </summary>
public sealed class SlideOutController : Holder
{
    readonly Holder panel = new() { Place = Place.Fill, Active = false };
    readonly Image background = new() { Inset = 0, Colour = Palette.Shade(55), Active = false };
    Component? contentInstance;

    public SlideOutController() => AddChildren(background, panel);

    public enum SlideOutBehavior
    {
        /// <summary>The content is made once and kept.</summary>
        CreateAndHide,

        /// <summary>It is made each time.</summary>
        CreateAndDestroy,
    }

    public enum SlideOutState
    {
        Opened,
        InTransition,
        Closed,
    }

    public required Func<Component> Content { get; init; }

    public SlideOutBehavior Behavior { get; init; }

    /// <summary>In seconds.</summary>
    public float TransitionTime { get; init; } = 0.2f;

    public Ease TransitionType { get; init; } = Eases.Out;

    public SlideOutState State { get; private set; } = SlideOutState.Closed;

    /// <summary>Does nothing unless it is closed.</summary>
    public void Open()
    {
        if (State != SlideOutState.Closed)
            return;
        if (contentInstance is null)
            panel.AddChildren(contentInstance = Content());
        panel.Active = true;
        Slide(Box.ActualSize.X, 0, () => (background.Active, State) = (true, SlideOutState.Opened));
    }

    /// <summary>Does nothing unless it is open.</summary>
    public void Close()
    {
        if (State != SlideOutState.Opened)
            return;
        Slide(0, Box.ActualSize.X, () =>
        {
            if (Behavior == SlideOutBehavior.CreateAndDestroy)
            {
                contentInstance?.Object.Destroy();
                contentInstance = null;
            }
            (background.Active, panel.Active, State) = (false, false, SlideOutState.Closed);
        });
    }

    protected override void Started()
    {
        if (Behavior == SlideOutBehavior.CreateAndHide)
            panel.AddChildren(contentInstance = Content());
    }

    void Slide(float from, float to, Action arrived)
    {
        State = SlideOutState.InTransition;
        var slide = Tweens.Value(this, from, to, TransitionTime, x => panel.Position = new(x, 0));
        (slide.Ease, slide.Completed) = (TransitionType, arrived);
    }
}
