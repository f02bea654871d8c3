namespace Kelvarn.InputHandling;

using Kelvarn.Base;
using Kelvarn.Engine;

/// <summary>Taps on the plots of the base, built on or empty.</summary>
public sealed class PlotsInputHandler : Component, IInputHandler
{
    public InputState OnTap(PointerInfo info)
    {
        if (info.HitGO?.Find<PlotController>() is not { } plot)
            return InputState.Unhandled;
        plot.OnClick();
        return InputState.Handled;
    }
}
