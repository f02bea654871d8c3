namespace XKCore;

/// <summary>A bar that runs to its value: the game's.</summary>
public sealed class ProgressBar : Kelvarn.UI.ProgressBar;
