namespace Kelvarn.Player;

/// <summary>How far the player has come in the campaigns.</summary>
public sealed class PlayerCampaigns
{
    /// <summary>Won, and not yet paid out.</summary>
    public int TotalUnclaimed => 0;

    public void UpdateCampaigns() { }
}
