/*
 * Turns claims, clicks and shop visits into events by filling the shared attribute map and, for
 * many of them, passing it to Telemetry. Crates take a fixed path: AddEarned moves the named
 * currencies into entries of their own, and what is left becomes Reward entries. Elapsed times
 * come from two clocks, the service's through SecondsSince and the device's through UtcNow, so a
 * timestamp must be compared with the clock it was taken from. Reports without a Telemetry call
 * leave their values in the map until the next Fill.
 */
namespace Kelvarn.Analytics;

using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Systems;

// Mail, missions, objectives, events and the shop.
public sealed partial class AnalyticsSystem
{
    const string Solo = "solo";

    public void OpenInbox() => Telemetry.InboxOpen();

    public void InboxAction(string tab, string action)
    {
        Fill((InboxTab, tab), (ActionTaken, action));
        Telemetry.InboxAction(tab, action);
    }

    /// <param name="activityPoints">Below 0 when the mail brings none; so too the medals.</param>
    public void InboxRewardClaim(
        string rewardSource, CrateRewards crateRewards, string eventType, long activityPoints, long medals)
    {
        Fill();
        // These six currencies are written even when the crate holds none, then as 0. The rest is
        // kept aside and added last, so no currency is told twice.
        var rest = AddEarned(
            crateRewards,
            (GoldEarned, Gold), (BlueEarned, Blue), (PurpleEarned, Purple),
            (OilEarned, Oil), (SteelEarned, Steel), (SilverEarned, Silver));
        // Zero counts as a real amount and is reported; a value such as -1 leaves the entry out
        // altogether. The event type decides which key the points get.
        if (activityPoints >= 0)
            Add((PointsKey(eventType), activityPoints));
        if (medals >= 0)
            Add(("Reward.MedalsEarned", medals));
        Add((InboxRewardSource, rewardSource));
        Telemetry.InboxRewardClaim(AddRewards(rest));
    }

    public void ObjectiveHudClicked(ObjectiveDefinition? tuning)
    {
        // Without an objective nothing is sent, and the map still holds the previous event.
        if (tuning is not null)
            Telemetry.ObjectiveHud(Fill((DisplayedObjective, tuning.Name)));
    }

    /// <summary>An objective of the player was paid.</summary>
    public void ObjectivesRewardClaimed(ObjectiveDefinition tuning, CrateRewards crateRewards)
    {
        // An objective that isn't among the unlocked ones has no unlock time to measure from, so
        // the report ends before the map is touched.
        if (PlayerSystem.Instance.PlayerObjectives.GetUnLockedObjective(tuning.Name) is not { } objective)
            return;
        Fill(("Objective_ID", tuning.Name), (TimeSinceUnlock, SecondsSince(objective.UnlockedDateTime)));
        var rest = AddEarned(crateRewards, (OilEarned, Oil), (SteelEarned, Steel), (SilverEarned, Silver), (GoldEarned, Gold));
        Telemetry.ObjectiveClaimed(AddRewards(rest));
    }

    /// <summary>The reward of a day is on its way to the player.</summary>
    /// <param name="dailyRewards">As things stood when he asked for it.</param>
    public void DailyLoginClaimed(DailyReward.DailyReward dailyRewards)
    {
        var definitions = DefinitionSystem.Instance;
        // The active streak leads to its definition, and the index picks the day's entry there. A
        // missing definition or an index outside the list gives an empty recipe id instead of an
        // exception.
        var recipe = definitions.GetDailyLoginDefinition(dailyRewards.ActiveStreakId)?.Rewards
            .ElementAtOrDefault(dailyRewards.ActiveStreakIndex)?.RecipeId ?? "";
        // The first output of the recipe stands for the whole reward. When there is none, the
        // entries below still appear, with empty texts and a count of 0.
        var reward = definitions.GetRecipeDefinition(recipe)?.Output.FirstOrDefault();
        Fill(
            ("Login_Reward_Day", recipe),
            ("Login_Reward_ID", reward?.Id ?? ""),
            ("Login_Reward_Type", reward?.Type ?? ""),
            ("Login_Reward_Count", reward?.Count ?? 0L),
            ("Streak_Active", dailyRewards.LoginStreakCount > 0));
    }

    /// <param name="unlockTimestamp">By the service's clock.</param>
    public void DailyMissionClaimed(string missionGroupName, long unlockTimestamp, CrateRewards crateRewards)
    {
        // The age is counted in seconds on the service's clock, so a wrong clock on the device
        // doesn't distort it.
        Fill((DailyMissionID, missionGroupName), (TimeSinceUnlock, SecondsSince(unlockTimestamp)));
        Telemetry.DailyMission(AddMissionRewards(crateRewards));
    }

    /// <inheritdoc cref="DailyMissionClaimed"/>
    public void DailyObjectiveClaimed(string missionName, string setId, int tier, long unlockTimestamp, CrateRewards crateRewards)
    {
        Fill((DailyObjectiveID, missionName), (TimeSinceUnlock, SecondsSince(unlockTimestamp)), (Set, setId), (Tier, tier));
        Telemetry.DailyObjectives(AddMissionRewards(crateRewards));
    }

    public void CampaignClaimed(string campaign, CrateRewards rewards)
    {
        Fill((Campaign, campaign));
        Telemetry.CampaignSetRewardClaim(AddCampaignRewards(rewards));
    }

    public void CampaignMissionClaimed(string campaign, string mission, CrateRewards rewards)
    {
        Fill((Campaign, campaign), (CampaignMission, mission));
        Telemetry.CampaignRewardClaim(AddCampaignRewards(rewards));
    }

    public void EventMilestone(
        string eventName, string eventType, string milestoneSequence, CrateRewards rewards, long activityPoints, int medals)
    {
        Fill((EventName, eventName), (EventType, eventType), (MilestoneSequence, milestoneSequence));
        // No currencies are named here, so the whole crate goes through GetRewardsKey, and an item
        // without a name there is left out of the event.
        AddRewards(rewards);
        Telemetry.EventMilestone(Add((PointsKey(eventType), activityPoints), ("Reward.MedalsEarned", medals)));
    }

    public void EventAction(string element) => Telemetry.EventAction(Fill((UIElement, element)));

    /// <param name="viewedAt">By the device's clock.</param>
    public void MainStorefrontViewed(DateTime viewedAt, int idleTimeSeconds, string departmentId) =>
        Telemetry.MainStorefrontView(Fill(
            (TimeSpent, Spent(TimeUtility.SecondsSince(viewedAt, UtcNow), idleTimeSeconds)),
            (StorefrontActionTaken, $"Open{GetStorefrontActionKey(departmentId)}")));

    /// <inheritdoc cref="MainStorefrontViewed"/>
    public void DepartmentStorefrontViewed(DateTime viewedAt, int idleTimeSeconds, string departmentId, string actionTaken) =>
        Telemetry.DepartmentStorefrontView(Fill(
            (TimeSpent, Spent(TimeUtility.SecondsSince(viewedAt, UtcNow), idleTimeSeconds)),
            (StorefrontName, GetStorefrontActionKey(departmentId)),
            (StorefrontActionTaken, actionTaken)));

    public void StoreNavigation(string buttonName, string buttonType)
    {
        // Button names go through the same table as departments, so a name missing from it is told
        // as "Sales".
        Fill((UIButtonName, GetStorefrontActionKey(buttonName)));
        // An empty type leaves the entry out; passing it through the table would have told it as
        // "Sales".
        if (buttonType.Length > 0)
            Add((UIButtonType, GetStorefrontActionKey(buttonType)));
    }

    public void StorefrontRefresh(string departmentId, string subDepartmentId, IReadOnlyList<InventoryItem> refreshCost)
    {
        Fill((DepartmentName, GetStorefrontActionKey(departmentId)));
        if (subDepartmentId.Length > 0)
            Add((SubDepartmentName, GetStorefrontActionKey(subDepartmentId)));
        // Only gold is told of the price. If the list names gold more than once, the last entry
        // counts: 10 and then 20 give 20. A price without gold gives 0.
        Telemetry.StorefrontRefresh(Add((GoldCost, refreshCost.LastOrDefault(item => item.ItemName == Gold)?.Count ?? 0L)));
    }

    /// <param name="rewards">How many of each there are.</param>
    public void MarketingRewardReceived(
        string status,
        string rewardId,
        bool incentivized,
        string creativeId,
        string scheduleId,
        IEnumerable<KeyValuePair<string, long>> rewards)
    {
        Fill(
            ("Status", status),
            ("RewardId", rewardId),
            ("Incentivized", incentivized),
            ("CreativeId", creativeId),
            ("ScheduleId", scheduleId));
        AddMarketingRewards(rewards);
    }

    /// <param name="status">What came of it: a word for success, or the error.</param>
    public void MarketingRewardClaimed(
        IEnumerable<KeyValuePair<string, long>> rewardIds, string status, CrateRewards crateRewards)
    {
        Fill();
        AddMarketingRewards(rewardIds);
        Add(("ClaimResult", status));
        // The crate's contents join the claimed ids and the result in the same map, with the four
        // currencies of AddMissionRewards under their own keys.
        AddMissionRewards(crateRewards);
    }

    /// <summary>
    /// Each id becomes a key of its own. A repeated id isn't summed: the later count replaces the
    /// earlier one.
    /// </summary>
    void AddMarketingRewards(IEnumerable<KeyValuePair<string, long>> rewards)
    {
        foreach (var (id, count) in rewards)
            Add(($"MarketingRewardId.{id}", count));
    }

    /// <summary>
    /// Comes from the game's time source, not from Manager.ServerNowUtc, and suits the storefront
    /// times, which are taken on the device.
    /// </summary>
    static DateTime UtcNow => Game.Current.Time.GetUtcNow().UtcDateTime;

    /// <summary>
    /// Any type other than "solo", an unknown one included, counts as bounty points.
    /// </summary>
    static string PointsKey(string eventType) => eventType == Solo ? "Reward.ActivityPoints" : "Reward.BountyPoints";

    /// <summary>
    /// Guild and PvP currency aren't named here, so they go the way of ordinary items;
    /// AddCampaignRewards gives them their own entries.
    /// </summary>
    OrderedDictionary<string, object?> AddMissionRewards(CrateRewards crate) =>
        AddRewards(crate, (OilEarned, Oil), (SteelEarned, Steel), (SilverEarned, Silver), (GoldEarned, Gold));

    OrderedDictionary<string, object?> AddCampaignRewards(CrateRewards crate) => AddRewards(
        crate,
        (SteelEarned, Steel), (SilverEarned, Silver), (OilEarned, Oil),
        (GoldEarned, Gold), (PurpleEarned, Purple), (BlueEarned, Blue));
}
