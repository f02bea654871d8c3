namespace Kelvarn.Alliance;

/// <summary>What the player gave his alliance today.</summary>
public sealed class PlayerDailyDonationInfo
{
    public void UpdatePlayerDailyDonationInfo() { }
}
