/*
 * Passes gestures on to the controller of the scene's camera. Each one is reported as unhandled
 * even when the camera has moved, so handlers further down the list still get it. Taps and the end
 * of a touch keep the interface's default and don't reach the camera.
 */
namespace Kelvarn.InputHandling;

using Kelvarn.Engine;

/// <summary>Moves the scene's camera: everything but taps is about the view. Others may hear of it too.</summary>
public sealed class CameraInputHandler : Component, IInputHandler
{
    /// <summary>
    /// Null until Started, and afterwards if the camera has no controller; gestures then do nothing
    /// here.
    /// </summary>
    CameraControllerBase? controller;

    /// <summary>The main camera when there is none.</summary>
    public Camera? TargetCamera { get; set; }

    public InputState OnDoubleTap(PointerInfo info) => Pass(info, static (camera, info) => camera.OnDoubleTap(info));

    public InputState OnPress(PointerInfo info) => Pass(info, static (camera, info) => camera.OnPress(info));

    public InputState OnPan(PointerInfo info) => Pass(info, static (camera, info) => camera.OnDrag(info));

    public InputState OnFlick(PointerInfo info) => Pass(info, static (camera, info) => camera.OnFlick(info));

    public InputState OnPinch(PinchInfo info) => Pass(info, static (camera, info) => camera.OnPinch(info));

    public void OnScroll(float scrollDelta) => controller?.OnWheel(scrollDelta);

    public void OnTouchCountChange(int touchCount) => controller?.OnTouchCountChange(touchCount);

    protected override void Started()
    {
        // A camera of one's own must be set before this runs, since the controller is looked up
        // just once.
        TargetCamera ??= Camera.Main;
        controller = TargetCamera?.Object.Find<CameraControllerBase>();
    }

    InputState Pass<T>(T gesture, Action<CameraControllerBase, T> move)
    {
        if (controller is not null)
            move(controller, gesture);
        return InputState.Unhandled;
    }
}
