namespace Kelvarn.InputHandling;

using Kelvarn.Engine;

/// <summary>Moves the scene's camera: everything but taps is about the view.</summary>
public sealed class CameraInputHandler : Component, IInputHandler
{
    CameraControllerBase? controller;

    /// <summary>The main camera when there is none.</summary>
    public Camera? TargetCamera { get; set; }

    public InputState OnDoubleTap(PointerInfo info)
    {
        controller?.OnDoubleTap(info);
        return InputState.Unhandled;
    }

    public InputState OnPress(PointerInfo info)
    {
        controller?.OnPress(info);
        return InputState.Unhandled;
    }

    public InputState OnPan(PointerInfo info)
    {
        controller?.OnDrag(info);
        return InputState.Unhandled;
    }

    public InputState OnFlick(PointerInfo info)
    {
        controller?.OnFlick(info);
        return InputState.Unhandled;
    }

    public InputState OnPinch(PinchInfo info)
    {
        controller?.OnPinch(info);
        return InputState.Unhandled;
    }

    public void OnScroll(float scrollDelta) => controller?.OnWheel(scrollDelta);

    public void OnTouchCountChange(int touchCount) => controller?.OnTouchCountChange(touchCount);

    protected override void Started()
    {
        TargetCamera ??= Camera.Main;
        controller = TargetCamera?.Object.Find<CameraControllerBase>();
    }
}
