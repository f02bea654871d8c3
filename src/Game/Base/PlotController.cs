namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>A place in the home base where one building can stand.</summary>
public sealed class PlotController : Component
{
    public string PlotId { get; private set; } = "";

    /// <summary>The player taps it.</summary>
    public void OnClick() { }
}
