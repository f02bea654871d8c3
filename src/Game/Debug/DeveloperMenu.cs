namespace Kelvarn.Debug;

using Kelv.Systems;

/// <summary>The way to the menu with which developers try things out. Only a game in developer mode has one.</summary>
public sealed class DeveloperMenu
{
    public static DeveloperMenu Instance => Game.Current.GetOrCreate<DeveloperMenu>();

    /// <summary>The game was started for those who build it.</summary>
    public bool IsOffered { get; set; }

    public static void Open() => FullscreenSystem.Instance?.ShowFullscreen(new CheatOptionsFullscreenController());
}
