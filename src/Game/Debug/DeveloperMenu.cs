namespace Kelvarn.Debug;

/// <summary>The way to the menu with which developers try things out. Only a game in developer mode has one.</summary>
public sealed class DeveloperMenu
{
    public static DeveloperMenu Instance => Game.Current.GetOrCreate<DeveloperMenu>();

    /// <summary>Set by whoever brings the menu, when the game starts in developer mode.</summary>
    public Action? Open { get; set; }

    public bool IsOffered => Open is not null;
}
