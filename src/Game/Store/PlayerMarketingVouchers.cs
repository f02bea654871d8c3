namespace Kelvarn.Player;

using Kelvarn.Analytics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>The vouchers that the player can turn in. One that was refused isn't tried again until the game starts anew.</summary>
public sealed class PlayerMarketingVouchers
{
    /// <summary>Why a voucher isn't taken, and the words for it.</summary>
    static readonly Dictionary<string, string> refusals = new()
    {
        ["MaxVouchersReached"] = "MAX_VOUCHERS_REACHED",
        ["VoucherNotStarted"] = "VOUCHER_NOT_STARTED",
        ["VoucherExpired"] = "VOUCHER_EXPIRED",
        ["VoucherDoesNotExist"] = "VOUCHER_DOES_NOT_EXIST",
    };

    readonly HashSet<string> invalidVouchers = [];
    long? owner;
    bool isClaiming;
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

    public static string GetWords(string error) => refusals.GetValueOrDefault(error, "DEFAULT_MARKETING_ERROR");

    public void InvalidateVoucher(string voucherKey) => invalidVouchers.Add(voucherKey);

    /// <summary>Turns in all that he has, and shows what they bring. Those that are refused are left alone from then on.</summary>
    /// <param name="present">Gets the popup to open when its turn comes; without it that is at once.</param>
    public void Claim(Action<Action>? present = null)
    {
        present ??= static open => open();
        var turnedIn = GetClaimableVouchers().ToDictionary(voucher => voucher.Key, voucher => voucher.Value.Count);
        if (isClaiming || turnedIn.Count == 0)
            return;
        isClaiming = true;
        RequestSystem.Instance.ClaimMarketingVoucher(
            new MarketingReward("id", MarketingRewardStatus.GrantReward, false, "reward_0", "", turnedIn),
            rewards =>
            {
                isClaiming = false;
                AnalyticsSystem.Existing?.MarketingRewardClaimed(turnedIn, "VoucherGranted", rewards);
                present(() => new RewardsPopupPayload(
                    rewards, RewardsPopupPayload.Source.Marketing, Title: "REWARD_SUMMARY_MARKETING_REWARD_TEXT").Open());
            },
            error =>
            {
                isClaiming = false;
                Log.Error($"Error claiming voucher {error}");
                AnalyticsSystem.Existing?.MarketingRewardClaimed(turnedIn, error, new CrateRewards());
                // After anything else, such as a lost connection, they are as good as before.
                if (!refusals.ContainsKey(error))
                    return;
                foreach (var voucher in turnedIn.Keys)
                    InvalidateVoucher(voucher);
                present(() => PopupSystem.Instance.ShowStandardPopup(
                    "MARKETING_REWARD_ERROR", GetWords(error), dualAction: false, "GENERIC_OK_CAPS", null));
            });
    }
}

public sealed record MarketingVoucher(string Key, long Count);

/// <summary>What a campaign promises a player.</summary>
/// <param name="Incentivized">He gets it for something that he does.</param>
/// <param name="Rewards">How many of each.</param>
public sealed record MarketingReward(
    string RewardId,
    MarketingRewardStatus Status,
    bool Incentivized,
    string CreativeId,
    string ScheduleId,
    IReadOnlyDictionary<string, long> Rewards);
