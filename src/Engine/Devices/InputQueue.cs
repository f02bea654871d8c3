namespace Kelvarn.Engine;

using System.Numerics;
using System.Runtime.InteropServices;

public enum InputKind
{
    /// <summary>The pointer is at this place.</summary>
    Move,
    Press,
    Release,

    /// <summary>Turned by <see cref="InputEvent.Amount"/> notches, away from the player positive.</summary>
    Wheel,
    KeyDown,
    KeyUp,

    /// <summary>Typed text, a character each.</summary>
    Character,
}

public enum Key
{
    None,
    Escape,
    Enter,
    Tab,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Shift,
    Control,
    Space,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
}

/// <summary>
/// One thing the player did. Places are in points of the window from its top left. Fingers are 0 and up, the mouse's left, right
/// and middle buttons -1, -2 and -3.
/// </summary>
/// <param name="Amount">How far the wheel was turned away from the player.</param>
/// <param name="Aside">How far it was turned to the left, as a swipe over a touchpad does.</param>
public readonly record struct InputEvent(
    InputKind Kind, Vector2 Place = default, int Pointer = -1, float Amount = 0, Key Key = Key.None, int Character = 0, float Aside = 0);

/// <summary>
/// What the player did since the last frame, in order. Windows and scripts fill it the same way. Of two clicks the second waits for the
/// next frame: what the first one opens or switches off has to stand there before.
/// </summary>
public sealed class InputQueue
{
    readonly List<InputEvent> events = [];

    /// <summary>In their order. Going through them takes no memory.</summary>
    public ReadOnlySpan<InputEvent> Events => CollectionsMarshal.AsSpan(events)[..Count];

    int Count
    {
        get
        {
            for (var i = 0; i < events.Count; i++)
            {
                if (events[i].Kind == InputKind.Press && HasReleased(events[i].Pointer, i))
                    return i;
            }
            return events.Count;
        }
    }

    public void Add(InputEvent happened) => events.Add(happened);

    /// <summary>The frame is over.</summary>
    public void Clear() => events.RemoveRange(0, Count);

    bool HasReleased(int pointer, int before)
    {
        for (var i = 0; i < before; i++)
        {
            if (events[i].Kind == InputKind.Release && events[i].Pointer == pointer)
                return true;
        }
        return false;
    }
}
