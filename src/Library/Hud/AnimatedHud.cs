namespace XKCore;

using Kelvarn.UI;

/// <summary>A bar at an edge of the window, which <see cref="HudSystem"/> shows. This one is there and gone at once.</summary>
public abstract class AnimatedHud : HudBar
{
    /// <summary>Shows or hides the counts of what waits.</summary>
    public virtual void ToggleBadges(bool active) { }
}

/// <summary>A bar that can be shown by its name.</summary>
/// <param name="Type">Where it stands.</param>
public sealed record HUDDefinition(
    string Name, Func<AnimatedHud> Template, HudSystem.HUDType Type, HudBehavior DeselectBehavior = HudBehavior.Destroy)
    : HudDefinition<AnimatedHud>(Name, Template, DeselectBehavior);
