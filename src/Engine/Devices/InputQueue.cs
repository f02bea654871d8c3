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
public readonly record struct InputEvent(
    InputKind Kind, Vector2 Place = default, int Pointer = -1, float Amount = 0, Key Key = Key.None, int Character = 0);

/// <summary>What the player did since the last frame, in order. Windows and scripts fill it the same way.</summary>
public sealed class InputQueue
{
    readonly List<InputEvent> events = [];

    /// <summary>In their order. Going through them takes no memory.</summary>
    public ReadOnlySpan<InputEvent> Events => CollectionsMarshal.AsSpan(events);

    public void Add(InputEvent happened) => events.Add(happened);

    public void Clear() => events.Clear();
}
