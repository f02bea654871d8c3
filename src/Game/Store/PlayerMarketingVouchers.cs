namespace Kelvarn.Player;

/// <summary>The vouchers that the player can turn in.</summary>
public sealed class PlayerMarketingVouchers
{
    public void UpdateMarketingVouchers() { }
}
