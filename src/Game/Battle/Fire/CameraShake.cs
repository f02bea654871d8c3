namespace Kelvarn.Battle;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Shakes the picture for a moment when something big happens, whoever moves the camera meanwhile.</summary>
sealed class CameraShake : Component, ILateUpdated
{
    const float Length = 0.35f;

    Vector3 offset;
    float strength;
    float rest;

    /// <param name="metres">How far, at first.</param>
    public void Begin(float metres)
    {
        if (metres >= strength * rest / Length)
            (strength, rest) = (metres, Length);
    }

    public void LateUpdate()
    {
        if (rest <= 0 && offset == default || Camera.Main?.Object is not { } camera)
            return;
        rest = MathF.Max(0, rest - Stage.Current.Time.Delta);
        var (share, before) = (rest / Length, offset);
        offset = new Vector3(MathF.Sin(rest * 71), MathF.Sin(rest * 89 + 1), 0) * (strength * share * share);
        camera.LocalPosition += offset - before;
    }
}
