namespace Kelvarn.UI;

using Kelvarn.Convoys;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Systems;

/// <summary>What the player has got, for the popups that show it.</summary>
/// <param name="OnClaimAction">What comes after he has seen it. It is called once.</param>
/// <param name="Title">The key of a title of its own, where the source leaves that open.</param>
/// <param name="ConvoyPayload">Of the squad that brought it, if one did.</param>
public readonly record struct RewardsPopupPayload(
    CrateRewards Rewards,
    RewardsPopupPayload.Source CrateSource = RewardsPopupPayload.Source.Other,
    Action? OnClaimAction = null,
    string Title = "",
    IConvoyPayload? ConvoyPayload = null)
{
    /// <summary>What he got it for.</summary>
    public enum Source
    {
        DailyReward = 0,
        Other = 1,
        PvE = 2,
        PvP = 3,
        Store = 4,
        Objectives = 5,
        Missions = 6,
        Guild = 7,
        Marketing = 8,
    }

    /// <summary>Shows it. A crate in it is opened before the player's eyes first.</summary>
    public void Open()
    {
        var payload = this;
        if (Rewards.FindOpened() is not { } crate)
        {
            ShowSummary();
            return;
        }
        Popup<CrateSceneData> scene = CrateSource == Source.Store ? new FXPurchasingFullscreen() : new CrateScene();
        PopupSystem.Instance.ShowCustomPopup(scene, new CrateSceneData(crate, Rewards, () => payload.ShowSummary(), Title));
    }

    /// <summary>Shows it on one page, for what the player has seen already. Nothing is to be seen of nothing.</summary>
    public void ShowSummary()
    {
        if (Rewards.Stack().Count > 0)
            PopupSystem.Instance.ShowCustomPopup(new RewardsSummaryPopupController(), this);
        else
            OnClaimAction?.Invoke();
    }
}

public static class RewardSums
{
    /// <summary>All that is in a crate and in those inside it, each thing once, in the order in which it comes out.</summary>
    public static List<CrateRewardItem> Stack(this CrateRewards crate) => Stack(Flatten(crate));

    /// <summary>What several rewards are together, each thing once.</summary>
    public static List<CrateRewardItem> Stack(IEnumerable<CrateRewardItem> rewards)
    {
        var sums = new OrderedDictionary<string, CrateRewardItem>();
        foreach (var reward in rewards)
        {
            sums[reward.RewardItem] = sums.TryGetValue(reward.RewardItem, out var before)
                ? before with { Quantity = before.Quantity + reward.Quantity }
                : reward;
        }
        return [.. sums.Values];
    }

    /// <summary>The first in it that players know as a crate: others are only lists of what was won.</summary>
    public static RewardBundleDefinition? FindOpened(this CrateRewards crate) =>
        crate is { Opened: true, CrateId.Length: > 0 }
        && DefinitionSystem.Instance.Tables.RewardBundles.Find(crate.CrateId) is { } bundle
            ? bundle
            : crate.Crates.Select(FindOpened).FirstOrDefault(found => found is not null);

    public static bool IsCurrency(this CrateRewardItem reward) =>
        DefinitionSystem.Instance.Tables.InventoryItems.Find(reward.RewardItem) is { } item
        && (item.IsSoftCurrency() || item.IsHardCurrency());

    public static IEnumerable<CrateRewardItem> Flatten(this CrateRewards crate) => crate.RewardItems.Concat(crate.Crates.SelectMany(Flatten));
}
