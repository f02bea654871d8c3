namespace Kelvarn.Engine;

/// <summary>Does something when it is clicked, or when Enter or Space is pressed while it has the focus.</summary>
public class Button : Control, IPointerClicked
{
    public Action? Clicked { get; set; }

    /// <summary>
    /// For one that does something else after a click: the second of a quick pair was meant for what it did before, and does nothing.
    /// </summary>
    public bool IgnoresRepeats { get; init; }

    /// <summary>For those who listen besides the owner: sounds, the tutorial.</summary>
    public Event<Button> WasClicked { get; } = new();

    public virtual void PointerClicked(PointerEvent pointer)
    {
        if (pointer.IsPrimary && (pointer.ClickCount == 1 || !IgnoresRepeats))
            Click();
    }

    /// <summary>As the player would; nothing happens while it is switched off.</summary>
    public void Click()
    {
        if (!Answers || !Object.IsActive)
            return;
        OnClick();
        Clicked?.Invoke();
        WasClicked.Raise(this);
    }

    protected virtual void OnClick() { }

    protected internal override bool KeyPressed(Key key)
    {
        if (key is not (Key.Enter or Key.Space))
            return false;
        Click();
        return true;
    }
}
