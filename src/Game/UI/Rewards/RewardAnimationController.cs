namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Keeps a tile of a list hidden until it lies on the screen as a whole, and reveals it then: the first at once, each further one a
/// moment after its neighbour.
/// </summary>
public sealed class RewardAnimationController : Component, ILateUpdated
{
    const float DELAY_FACTOR = 0.05f;

    /// <summary>Those far down a list don't wait for all before them.</summary>
    const int MostSteps = 12;

    bool hasAnimationPlayed;

    public required Action Hide { get; init; }

    public required Action Reveal { get; init; }

    protected override void Started() => Hide();

    public void LateUpdate()
    {
        if (hasAnimationPlayed || !IsOnScreen())
            return;
        hasAnimationPlayed = true;
        Tweens.After(this, DELAY_FACTOR * (Object.SiblingIndex % MostSteps), Reveal);
    }

    bool IsOnScreen()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        Object.Box!.GetCorners(corners);
        var window = Stage.Current.Window.Size;
        foreach (var corner in corners)
        {
            if (corner.X < 0 || corner.X > window.X || corner.Y < 0 || corner.Y > window.Y)
                return false;
        }
        return true;
    }
}
