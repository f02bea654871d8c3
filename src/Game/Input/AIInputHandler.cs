namespace Kelvarn.InputHandling;

using Kelvarn.Engine;

/// <summary>Keeps taps on the ground from the handlers behind it.</summary>
public sealed class AIInputHandler : Component, IInputHandler
{
    public InputState OnTap(PointerInfo info) =>
        Camera.Main?.PlaneRaycast(info.CurrentPosition) is null ? InputState.Unhandled : InputState.Handled;

    public InputState OnDoubleTap(PointerInfo info) => OnTap(info);
}
