namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>Keeps a pointer turned towards the eye, upright as far as that goes.</summary>
public sealed class PointerBillboard : Component, ILateUpdated
{
    public void LateUpdate()
    {
        if (Camera.Main is { } eye)
            Object.LookAt(eye.Object.Position);
    }
}
