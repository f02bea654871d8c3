namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Marks the main canvas of the scene.</summary>
public sealed class MainCanvas : SystemComponent<MainCanvas>;
