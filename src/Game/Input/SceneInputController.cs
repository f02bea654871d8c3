namespace Kelvarn.InputHandling;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// Turns what fingers and mouse do on the world into gestures and hands them to the <see cref="InputHandlerManager"/> beside it.
/// Both stand on the scene's top object: a pointer that meets anything below them comes here.
/// </summary>
public sealed class SceneInputController
    : Component, IUpdated, IPointerPressed, IPointerClicked, IPointerDragged, IPointerScrolled
{
    /// <summary>So many fingers at once are about to do something else than tap.</summary>
    const int Multitap = 4;

    readonly List<PointerInfo> touches = [];
    InputHandlerManager handlers = null!;
    bool dragging;
    bool tryingToDetectMultitap;
    bool canStartPinching = true;
    bool pinching;
    PointerInfo? lastPointerUp;
    float timeSinceFirstTap;
    PointerInfo? heldBack;

    /// <summary>Points in a thirtieth of a second that a finger must move to flick.</summary>
    public float FlickThreshold { get; init; }

    /// <summary>Seconds within which a press must be released to be a tap. A mouse button takes longer than a finger.</summary>
    public float TapTime { get; init; } = 0.3f;

    /// <summary>Seconds after a tap in which a second one makes it a double tap.</summary>
    public float DoubleTapTime { get; init; } = 0.2f;

    /// <summary>The main camera when there is none.</summary>
    public Camera? SceneCamera { get; set; }

    public SceneInputTouchPlane TouchPlane { get; init; } = new();

    /// <summary>Fingers and buttons that are down.</summary>
    public int TouchCount => touches.Count;

    /// <summary>Gives the pointer something to meet wherever the scene is empty.</summary>
    public void LoadTouchPlane()
    {
        if (SceneCamera is not null)
            TouchPlane.Init(Object, SceneCamera);
    }

    public void Update()
    {
        foreach (var touch in touches)
            touch.Measure(Stage.Current.Time, FlickThreshold);
        if (lastPointerUp is not null && (timeSinceFirstTap += Stage.Current.Time.Delta) >= DoubleTapTime)
            StopAwaitingTap();
        TouchPlane.Follow();
    }

    public void PointerPressed(PointerEvent pointer)
    {
        if (IsOnInterface(pointer))
            return;
        if (lastPointerUp?.PointerID == pointer.Pointer)
        {
            // Perhaps the second press of a double tap: it stays secret until that is known.
            heldBack = new PointerInfo(pointer);
            return;
        }
        if (Find(pointer) is not null)
        {
            Log.Error($"---OnPointerDown: PointerId Already logged! Ignoring...   {pointer.Pointer}");
            return;
        }
        Begin(new PointerInfo(pointer));
    }

    public void PointerReleased(PointerEvent pointer)
    {
        if (Find(pointer) is not { } touch)
        {
            if (heldBack?.PointerID == pointer.Pointer)
                AwaitTap(heldBack);
            return;
        }
        touch.Release(pointer);
        if (!tryingToDetectMultitap)
            handlers.OnTouchEnded(touch);
        if (lastPointerUp is null && !dragging && !tryingToDetectMultitap && TouchCount == 1
            && IsShort(pointer))
        {
            // Between the bars that stay lit the land can be reached beside a popup, and would open another one over it.
            if (PopupSystem.Existing is { } popups && popups.IsShowingPopup(PopupType.Generic))
                popups.LeaveByTap(PopupType.Generic);
            else
                AwaitTap(touch);
        }
        if (pinching && touches.IndexOf(touch) < 2)
        {
            pinching = false;
            touch.Hold();
        }
        touch.Measure(Stage.Current.Time, FlickThreshold);
        if (touch.FlickVelocity != default)
            handlers.OnFlick(touch);
        touches.Remove(touch);
        handlers.OnTouchCountChange(TouchCount);
        if (TouchCount == 0)
            tryingToDetectMultitap = dragging = false;
        canStartPinching |= TouchCount == 1;
    }

    public void PointerClicked(PointerEvent pointer)
    {
        if (dragging || tryingToDetectMultitap || IsOnInterface(pointer)
            || lastPointerUp is not { } tap || tap.PointerID != pointer.Pointer)
        {
            return;
        }
        tap.Click(pointer);
        if (tap.TapCount == 1)
            handlers.OnTap(tap);
        if (tap.TapCount != 2)
            return;
        handlers.OnDoubleTap(tap);
        lastPointerUp = null;
    }

    /// <summary>A button that floats over the world has its taps, but the world can be moved by it.</summary>
    public void DragStarted(PointerEvent pointer)
    {
        if (Find(pointer) is null && pointer.Pressed?.FindAbove<WorldMarker>() is not null)
            Begin(new PointerInfo(pointer));
    }

    /// <summary>That button was told of the release; here it is news.</summary>
    public void DragEnded(PointerEvent pointer)
    {
        if (Find(pointer) is not null)
            PointerReleased(pointer);
    }

    public void Dragged(PointerEvent pointer)
    {
        if (Find(pointer) is null && heldBack?.PointerID == pointer.Pointer)
            StopAwaitingTap();
        if (Find(pointer) is not { } touch)
            return;
        touch.Drag(pointer);
        tryingToDetectMultitap = false;
        dragging = true;
        // The buttons of a mouse are always in one place: they can't pinch.
        if (TouchCount < 2 || touch.IsMouse || !canStartPinching && !pinching)
        {
            handlers.OnPan(touch);
            return;
        }
        canStartPinching = false;
        pinching = true;
        // The others stand still: their last moves have had their effect.
        foreach (var other in touches)
        {
            if (other != touch)
                other.Hold();
        }
        handlers.OnPinch(new PinchInfo(touches[0], touches[1]));
        // Fingers that pinched don't flick the view away in the end.
        touch.Hold();
    }

    /// <summary>Also over marks and bars that have no use for the wheel.</summary>
    public void PointerScrolled(PointerEvent pointer)
    {
        if (TouchCount == 0)
            handlers.OnScroll(pointer.Wheel.Y);
    }

    protected override void Started()
    {
        SceneCamera ??= Camera.Main;
        LoadTouchPlane();
    }

    protected override void Created() => handlers = Object.Find<InputHandlerManager>()
        ?? throw new InvalidOperationException($"\"{Object}\" has nobody who handles its gestures.");

    /// <summary>Whatever is released from now on is not told here.</summary>
    protected override void Deactivated()
    {
        lastPointerUp = heldBack = null;
        dragging = tryingToDetectMultitap = pinching = false;
        canStartPinching = true;
        if (TouchCount == 0)
            return;
        touches.Clear();
        handlers.OnTouchCountChange(0);
    }

    /// <summary>On a slow machine one frame takes longer than a tap: what was released by the next one may have been as short.</summary>
    bool IsShort(PointerEvent pointer)
    {
        var (time, rounding) = (Stage.Current.Time, 0.001);
        return time.RealNow - pointer.PressTime < Math.Max(TapTime, time.RealDelta + rounding);
    }

    /// <summary>The scene's own bars stand below it too, and what they don't use comes up here.</summary>
    static bool IsOnInterface(PointerEvent pointer) =>
        pointer.Hit is { Box: not null } part && part.FindAbove<WorldMarker>() is null;

    PointerInfo? Find(PointerEvent pointer)
    {
        foreach (var touch in touches)
        {
            if (touch.PointerID == pointer.Pointer)
                return touch;
        }
        return null;
    }

    void Begin(PointerInfo touch)
    {
        Track(touch);
        handlers.OnPress(touch);
        tryingToDetectMultitap |= TouchCount >= Multitap && !dragging;
    }

    void Track(PointerInfo touch)
    {
        touches.Add(touch);
        handlers.OnTouchCountChange(TouchCount);
    }

    void AwaitTap(PointerInfo released) => (lastPointerUp, heldBack, timeSinceFirstTap) = (released, null, 0);

    /// <summary>There is no second tap to come; a press that could have become one is a press like any other.</summary>
    void StopAwaitingTap()
    {
        var press = heldBack;
        lastPointerUp = heldBack = null;
        if (press is not null)
            Track(press);
    }
}
