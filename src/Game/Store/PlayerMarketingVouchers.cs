namespace Kelvarn.Player;

using Quorvel.App;

/// <summary>The vouchers that the player can turn in. One that was refused isn't tried again until the game starts anew.</summary>
public sealed class PlayerMarketingVouchers
{
    readonly HashSet<string> invalidVouchers = [];
    long? owner;
    IReadOnlyDictionary<string, long> vouchers = new Dictionary<string, long>();

    public void UpdateMarketingVouchers()
    {
        var player = Manager.LocalPlayer?.Key;
        if (owner != player)
            invalidVouchers.Clear();
        (owner, vouchers) = (player, Manager.LocalPlayer.Read<Vouchers>().Counts);
    }

    public IReadOnlyDictionary<string, MarketingVoucher> GetClaimableVouchers() => vouchers
        .Where(voucher => voucher.Value > 0 && IsVoucherValid(voucher.Key))
        .ToDictionary(voucher => voucher.Key, voucher => new MarketingVoucher(voucher.Key, voucher.Value));

    public bool IsVoucherValid(string voucherKey) => !invalidVouchers.Contains(voucherKey);

    public void InvalidateVoucher(string voucherKey) => invalidVouchers.Add(voucherKey);
}

public sealed record MarketingVoucher(string Key, long Count);
