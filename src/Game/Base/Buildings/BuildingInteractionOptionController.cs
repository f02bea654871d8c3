namespace Kelvarn.Base;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>One thing that the player can do with a building.</summary>
public sealed class BuildingInteractionOptionController : ActionButton
{
    readonly BadgeController badge;

    public BuildingInteractionOptionController(Tone tone = Tone.Grey) : base(tone) =>
        badge = Object.Add(new BadgeController { Position = Badge.BadgePosition.CenterRight, Offset = new(-28, 0) });

    /// <param name="badgeActive">Something new waits there.</param>
    /// <param name="active">It can be done now.</param>
    public void Load(Phrase text, string sprite, Action action, bool badgeActive, bool active)
    {
        (Name, Label, Icon, Clicked, IsInteractable) = (sprite, text, sprite, action, active);
        if (badgeActive)
            badge.SetExclamationPoint();
        else
            badge.ToggleBadge(false);
    }
}
