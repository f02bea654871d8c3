namespace Kelvarn.Player;

/// <summary>How far the player has come in the campaigns.</summary>
public sealed class PlayerCampaigns
{
    public void UpdateCampaigns() { }
}
