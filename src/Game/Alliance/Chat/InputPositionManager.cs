namespace Kelvarn.Alliance;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Lifts a line to write in over the keyboard of a phone, once for each time that it comes up.</summary>
public sealed class InputPositionManager : Component, IUpdated
{
    Action<Vector3>? setPosition;
    bool startingKeyboard;
    float inputPosition;
    float delta;

    /// <param name="inputPosition">How high the line stands over the foot of the window.</param>
    /// <param name="setPosition">Is told where it shall stand.</param>
    /// <param name="delta">Room between it and the keyboard.</param>
    public void SetData(float inputPosition, Action<Vector3> setPosition, float delta) =>
        (this.inputPosition, this.setPosition, this.delta, startingKeyboard) = (inputPosition, setPosition, delta, true);

    public void ResetData() => (inputPosition, setPosition) = (0, null);

    /// <summary>A keyboard on its way up has no size yet.</summary>
    public void Update()
    {
        if (!startingKeyboard || setPosition is null || !KelvKeyboard.IsActive()
            || KelvKeyboard.GetArea() is not { Height: > 0, Bottom: > 0 } keyboard)
            return;
        startingKeyboard = false;
        var lift = Math.Max(keyboard.Height + delta - inputPosition, 0);
        Matrix4x4.Invert(Object.World, out var local);
        setPosition(Vector3.Transform(Object.Position + new Vector3(0, lift, 0), local));
    }
}
