namespace Kelvarn.InputHandling;

/// <summary>Whether a gesture has found its meaning or goes on to the next handler.</summary>
public enum InputState
{
    Unhandled,
    Handled,
}

/// <summary>Gives gestures on a 3D view their meaning. A handler writes down only those that it cares for.</summary>
public interface IInputHandler
{
    InputState OnTap(PointerInfo info) => InputState.Unhandled;

    InputState OnDoubleTap(PointerInfo info) => InputState.Unhandled;

    InputState OnPress(PointerInfo info) => InputState.Unhandled;

    InputState OnPan(PointerInfo info) => InputState.Unhandled;

    InputState OnFlick(PointerInfo info) => InputState.Unhandled;

    InputState OnTouchEnded(PointerInfo info) => InputState.Unhandled;

    InputState OnPinch(PinchInfo info) => InputState.Unhandled;

    void OnScroll(float scrollDelta) { }

    void OnTouchCountChange(int touchCount) { }
}
