namespace Kelvarn.Analytics;

using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Systems;

// Alliances, chat and the world map.
public sealed partial class AnalyticsSystem
{
    public void GuildCreated() => Telemetry.GuildCreated();

    public void GuildDissolved() => Telemetry.GuildDissolved();

    public void GuildJoined(string guildName) => Telemetry.JoinGuild();

    public void GuildLeave() => Telemetry.LeaveGuild();

    public void GuildHelpRequested(string requestType) => Telemetry.HelpRequest(Fill((GuildHelpRequestType, requestType)));

    public void GuildHelpRequestedFulfilled(string requestType, int honor) =>
        Telemetry.GuildHelpRequestFulfilled(Fill((GuildHelpRequestType, requestType), (HonorEarned, honor)));

    public void GuildClaimGift(CrateRewards crates)
    {
        Fill();
        Telemetry.GuildGiftClaim(AddRewards(crates));
    }

    public void GuildApplyGuildResourcePack(string itemId)
    {
        Fill();
        if (DefinitionSystem.Instance.Tables.InventoryItems.Find(itemId) is not { } pack)
            return;
        foreach (var resource in GuildResources())
            Add((resource, resource == pack.ValueType ? pack.Value : 0));
    }

    public void GuildBonusPurchased(IReadOnlyList<InventoryItem> items, string guildBonusReceived)
    {
        Fill();
        foreach (var resource in GuildResources())
            Add((resource, items.Where(item => item.ItemName == resource).Sum(item => item.Count)));
        Telemetry.GuildBonus(Add((GuildBonus, guildBonusReceived)));
    }

    public void ChatMessageSent(string channelId) => Telemetry.ChatSent(Fill((ChannelID, channelId.Replace("Alliance", "Guild"))));

    /// <param name="readySince">By the service's clock.</param>
    public void ConvoyRewardClaimed(string resourceType, long amount, long readySince, long timeCost)
    {
        Fill();
        AddEarnedByType(resourceType, amount);
        Telemetry.ConvoyRewardClaim(Add((TimeCost, timeCost), (TimeSinceUnlock, SecondsSince(readySince))));
    }

    public void BaseRelocation(string itemKey, string oldLocation, string newLocation, byte zoneIndex)
    {
        Fill();
        AddReward(itemKey, 1);
        Telemetry.BaseRelocation(Add((OldLocation, oldLocation), (NewLocation, newLocation), (ZoneIndex, (int)zoneIndex)));
    }

    public void LOD3Navigation(string navigationSourceType, string location, bool didGo) =>
        Fill((NavigationSourceType, navigationSourceType), (NavigationLocation, location), (NavigationDidGo, didGo));

    static IEnumerable<string> GuildResources() => DefinitionSystem.Instance.Tables.InventoryItems.Values
        .Where(item => item.ItemType == InventoryItemDefinition.TuningTypeResources && item.IsGuildResource)
        .Select(item => item.ItemKey);
}
