namespace Kelvarn.Map;

using Kelvarn.UI;

/// <summary>The base of somebody in the player's alliance.</summary>
public sealed class AllyPopup : GuardedBasePopup
{
    protected override Side Side => Side.Ally;

    protected override void Destroyed() => Data?.DeslectAction?.Invoke();
}
