namespace Kelvarn.InputHandling;

using Kelvarn.Base;
using Kelvarn.Engine;

/// <summary>Taps on the plots of the base, built on or empty, and on what belongs to them.</summary>
public sealed class PlotsInputHandler : Component, IInputHandler
{
    public InputState OnTap(PointerInfo info)
    {
        if (info.HitGO?.FindAbove<PlotController>() is not { } plot)
            return InputState.Unhandled;
        plot.OnClick();
        return InputState.Handled;
    }
}
