namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>Chooses a number by sliding a handle. Handle and bar are parts of its own children.</summary>
public class Slider : Control, IPointerDragged
{
    float value;

    public float Min { get; set; }

    public float Max { get; set; } = 1;

    /// <summary>Only whole numbers.</summary>
    public bool IsWhole { get; set; }

    public bool IsVertical { get; init; }

    public float Value
    {
        get => value;
        set => Set(value, tell: true);
    }

    /// <summary>Where between its ends it stands, 0 to 1.</summary>
    public float Share => Max > Min ? (value - Min) / (Max - Min) : 0;

    /// <summary>Called with the new value, whether the player or the game has changed it.</summary>
    public Action<float>? Moved { get; set; }

    /// <summary>Follows the value along the box of its parent.</summary>
    public Element? Handle
    {
        get;
        set
        {
            field = value;
            Follow();
        }
    }

    /// <summary>Covers its parent from the lower end up to the value.</summary>
    public Element? Bar
    {
        get;
        set
        {
            field = value;
            Follow();
        }
    }

    /// <summary>Brings it in step with the game's own state without telling anyone.</summary>
    public void Show(float shown) => Set(shown, tell: false);

    public override void PointerPressed(PointerEvent pointer)
    {
        base.PointerPressed(pointer);
        Dragged(pointer);
    }

    public void Dragged(PointerEvent pointer)
    {
        if (!Answers || !pointer.IsPrimary || Pointers.Current.Locate(pointer.Place, Box) is not { } place)
            return;
        var axis = IsVertical ? 1 : 0;
        var area = Box.Area;
        // The middle of the handle goes from half a handle behind one end to half a handle before the other.
        var room = Math.Max(area.Size[axis] - (Handle?.Box.ActualSize[axis] ?? 0), 1);
        var share = (place[axis] - area.Center[axis]) / room + 0.5f;
        Value = Min + (Max - Min) * Math.Clamp(share, 0, 1);
    }

    protected internal override bool KeyPressed(Key key)
    {
        var step = IsWhole ? 1 : (Max - Min) / 20;
        var (on, back) = IsVertical ? (Key.Up, Key.Down) : Box.BeginsRight ? (Key.Left, Key.Right) : (Key.Right, Key.Left);
        if (key == on)
            Value += step;
        else if (key == back)
            Value -= step;
        else
            return false;
        return true;
    }

    void Set(float to, bool tell)
    {
        to = Math.Clamp(IsWhole ? MathF.Round(to) : to, Min, Math.Max(Min, Max));
        if (value == to)
            return;
        value = to;
        Follow();
        if (tell)
            Moved?.Invoke(value);
    }

    void Follow()
    {
        if (Handle is { } handle)
        {
            var across = IsVertical ? new Vector2(0.5f, Share) : new Vector2(Share, 0.5f);
            handle.Place = new(across, across, across);
        }
        if (Bar is { } bar)
            bar.Place = new(Vector2.Zero, IsVertical ? new(1, Share) : new(Share, 1), new(0.5f));
    }
}
