namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// A pointer and what it is doing. Every listener on its way gets the same object, which goes on changing: keep values, not it.
/// Places are points of the window from its lower left, y up, like the places of parts on the screen.
/// </summary>
public sealed class PointerEvent
{
    /// <summary>Fingers are 0 and up, the mouse's left, right and middle buttons -1, -2 and -3.</summary>
    public int Pointer { get; init; } = -1;

    public Vector2 Place { get; set; }

    /// <summary>How far it moved since its last event.</summary>
    public Vector2 Delta { get; set; }

    public Vector2 PressPlace { get; set; }

    /// <summary>When it was pressed, by <see cref="GameTime.RealNow"/>.</summary>
    public double PressTime { get; set; }

    /// <summary>1 for a click, 2 for the second in quick succession at the same place, and so on.</summary>
    public int ClickCount { get; set; }

    /// <summary>What it meets now: an interface part or a collider's object.</summary>
    public SceneObject? Hit { get; set; }

    /// <summary>Where it meets that in the world. For interface parts on the screen, the place.</summary>
    public Vector3 HitPoint { get; set; }

    /// <summary>The object whose listener took the press.</summary>
    public SceneObject? Pressed { get; set; }

    /// <summary>It has moved far enough since the press; there will be no click.</summary>
    public bool IsDragging { get; set; }

    /// <summary>Notches, away from the player positive; across when the player turns it so.</summary>
    public Vector2 Wheel { get; set; }

    /// <summary>A finger or the left button.</summary>
    public bool IsPrimary => Pointer >= -1;
}

/// <summary>Hears the pointer come and go. Parts above it hear it too.</summary>
public interface IPointerEntered
{
    void PointerEntered(PointerEvent pointer);

    void PointerLeft(PointerEvent pointer);
}

/// <summary>Gets presses on itself and below, and the release wherever that happens.</summary>
public interface IPointerPressed
{
    void PointerPressed(PointerEvent pointer);

    void PointerReleased(PointerEvent pointer) { }
}

/// <summary>Gets presses that were released over it again without a drag.</summary>
public interface IPointerClicked
{
    void PointerClicked(PointerEvent pointer);
}

/// <summary>Gets drags that began on it or below; they stay with it wherever the pointer goes.</summary>
public interface IPointerDragged
{
    /// <summary>Whether it can be dragged this way; if not, the drag goes to the next one around it that can.</summary>
    bool TakesDrag(Vector2 way) => true;

    /// <summary>Pressed; a drag may follow.</summary>
    void DragAwaited(PointerEvent pointer) { }

    void DragStarted(PointerEvent pointer) { }

    void Dragged(PointerEvent pointer);

    void DragEnded(PointerEvent pointer) { }
}

public interface IPointerScrolled
{
    void PointerScrolled(PointerEvent pointer);
}
