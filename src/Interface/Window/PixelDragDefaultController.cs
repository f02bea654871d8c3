namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Lets a finger tremble as far on a dense display as on any other before it drags instead of tapping.</summary>
public sealed class PixelDragDefaultController : Component
{
    /// <summary>Points for each inch up to which the usual way is enough.</summary>
    const float Dense = 160;

    protected override void Started()
    {
        var (pointers, density) = (Pointers.Current, Stage.Current.Window.DotsPerInch / Dense);
        pointers.DragThreshold = MathF.Max(pointers.DragThreshold, MathF.Truncate(pointers.DragThreshold * density));
    }
}
