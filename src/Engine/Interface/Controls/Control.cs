namespace Kelvarn.Engine;

/// <summary>What a control looks like now.</summary>
public enum ControlState
{
    Normal,

    /// <summary>Under the mouse.</summary>
    Hovered,
    Pressed,
    Off,
}

/// <summary>
/// A part that the player works with: a button, a switch, a field. It has no look of its own; graphics on it and below it have,
/// and <see cref="StateChanged"/> tells them when to look different.
/// </summary>
public abstract class Control : Element, IPointerEntered, IPointerPressed
{
    bool isInteractable = true;
    bool isHovered;
    bool isPressed;

    /// <summary>Off, it shows that it is switched off and swallows what it is sent.</summary>
    public bool IsInteractable
    {
        get => isInteractable;
        set
        {
            if (isInteractable == value)
                return;
            isInteractable = value;
            ShowState();
        }
    }

    /// <summary>Switched on itself, as are all groups it belongs to, and none of those is on its way.</summary>
    public bool Answers => IsSwitchedOn && !Group.Moves(Object);

    bool IsSwitchedOn => isInteractable && Group.Allows(Object);

    public ControlState State { get; private set; }

    public bool IsFocused => Focus.On == this;

    /// <summary>Called with the new state whenever that is another.</summary>
    public Action<ControlState>? StateChanged { get; set; }

    public virtual void PointerEntered(PointerEvent pointer)
    {
        isHovered = true;
        ShowState();
    }

    public virtual void PointerLeft(PointerEvent pointer)
    {
        isHovered = false;
        ShowState();
    }

    public virtual void PointerPressed(PointerEvent pointer)
    {
        if (!Answers || !pointer.IsPrimary)
            return;
        isPressed = true;
        Focus.Set(this);
        ShowState();
    }

    public virtual void PointerReleased(PointerEvent pointer)
    {
        isPressed = false;
        ShowState();
    }

    protected internal override void Activated() => ShowState();

    protected internal override void Deactivated()
    {
        (isHovered, isPressed) = (false, false);
        Focus.Leave(this);
    }

    /// <summary>It now gets what is typed, or no longer.</summary>
    protected internal virtual void FocusChanged() { }

    /// <summary>A key went down while it has the focus. True when it used it.</summary>
    protected internal virtual bool KeyPressed(Key key) => false;

    protected internal virtual void Typed(int character) { }

    internal void ShowState()
    {
        var state = !IsSwitchedOn ? ControlState.Off
            : isPressed ? ControlState.Pressed
            : isHovered ? ControlState.Hovered
            : ControlState.Normal;
        if (state == State)
            return;
        State = state;
        StateChanged?.Invoke(state);
    }
}
