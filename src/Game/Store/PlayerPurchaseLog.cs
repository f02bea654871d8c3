namespace Kelvarn.Store;

/// <summary>What the player has bought.</summary>
public sealed class PlayerPurchaseLog
{
    public void UpdatePlayerPurchaseLog() { }
}
