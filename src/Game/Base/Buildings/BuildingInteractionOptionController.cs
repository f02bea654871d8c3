namespace Kelvarn.Base;

using Kelvarn.UI;

/// <summary>One thing that the player can do with a building.</summary>
sealed class BuildingInteractionOptionController : Tile
{
    string shown = "";

    public void Load(BuildingFunction function, Action clicked)
    {
        (Name, Label, Clicked, IsInteractable) = (function.Icon, function.Text, clicked, function.IsEnabled);
        Light = function.Icon == "research" ? Rays.Sand : Rays.Steel;
        if (function.HasBadge)
            Badge.SetExclamationPoint();
        else
            Badge.ToggleBadge(false);
        // What is there already isn't loaded again with each news of the player.
        if (shown == function.Icon)
            return;
        shown = function.Icon;
        function.Show(Picture);
    }
}
