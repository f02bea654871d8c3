/*
 * Turns what happens around alliances, chat, convoys, relocation, fog and depots into telemetry
 * attributes and events. Events with attributes begin with Fill; Add, AddReward, AddEarned and
 * their like then extend the same collection, which the class shares, so this order has to be kept
 * and sending comes last. Some values are passed on as given, others are worked out here from the
 * map, the player's state or the definition tables.
 */
namespace Kelvarn.Analytics;

using Kelvarn.Convoys;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Player;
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
        // Each alliance resource gets an attribute, with 0 if the items hold none of it. Several
        // entries of one item are added up: 20 and 30 give 50.
        foreach (var resource in GuildResources())
            Add((resource, items.Where(item => item.ItemName == resource).Sum(item => item.Count)));
        Telemetry.GuildBonus(Add((GuildBonus, guildBonusReceived)));
    }

    /// <summary>
    /// Replaces the word wherever it stands in the id, with regard to case: Alliance_12 goes out as
    /// Guild_12, while alliance_12 stays as it is.
    /// </summary>
    public void ChatMessageSent(string channelId) =>
        Telemetry.ChatSent(Fill((ChannelID, channelId.Replace("Alliance", "Guild"))));

    /// <summary>A truck has set out for a field.</summary>
    public void ConvoyDeployed(Convoy convoy)
    {
        // Nothing is sent if there is no map or it knows nothing of the target. What remains is
        // the field's amount less what has been consumed, and the total time is divided by 1000,
        // so 90000 goes out as 90.
        if (MapSystem.Existing?.GetResouceInfo(convoy.Target) is { } field)
            Telemetry.ConvoyDeployed(Fill(
                (TileID, field.ResourceId),
                (TileLocation, $"{convoy.Target}"),
                (ResourceTileAmountRemaining, field.Amount - field.CalculateConsumedResources()),
                (TimeCost, convoy.GetTotalTime() / 1000)));
    }

    /// <param name="readySince">By the service's clock.</param>
    public void ConvoyRewardClaimed(string resourceType, long amount, long readySince, long timeCost)
    {
        Fill();
        AddEarnedByType(resourceType, amount);
        // Two different spans: what the convoy took, and how long its reward had been ready before
        // it was claimed.
        Telemetry.ConvoyRewardClaim(Add((TimeCost, timeCost), (TimeSinceUnlock, SecondsSince(readySince))));
    }

    public void BaseRelocation(string itemKey, string oldLocation, string newLocation, byte zoneIndex)
    {
        Fill();
        AddReward(itemKey, 1);
        // The cast passes the zone on as an int instead of a byte.
        Telemetry.BaseRelocation(Add((OldLocation, oldLocation), (NewLocation, newLocation), (ZoneIndex, (int)zoneIndex)));
    }

    public void LOD3Navigation(string navigationSourceType, string location, bool didGo) =>
        Fill((NavigationSourceType, navigationSourceType), (NavigationLocation, location), (NavigationDidGo, didGo));

    public void FogOfWarCleared(FogScout scout)
    {
        var (player, tables) = (PlayerSystem.Instance, DefinitionSystem.Instance.Tables);
        var open = player.PlayerMapRegion.GetCurrentUncoveredRegions().Count;
        var bonuses = PlayerScout.GetScoutBonuses();
        // Of the cost only the oil is counted, added up over its entries and 0 if there are none.
        // The total of visible tiles is one more than the uncovered regions: 4 give 5.
        Fill(
            (TileLocation, $"{scout.TargetQuad}"),
            (OilCost, tables.Fog.CalculateClearCost(open, bonuses).Where(item => item.ItemName == Oil).Sum(item => item.Count)),
            (TimeCost, tables.Fog.CalculateTimeToDiscoverFogRegion(open, player.PlayerScout.BusyScoutsCount, bonuses)),
            (TotalVisibleTiles, open + 1));
    }

    /// <summary>A fight for one of the alliance's own depots.</summary>
    /// <param name="battleStartTime">By the service's clock.</param>
    public void PvEWarDepotBattleResultHomefield(
        string warDepotID,
        int warDepotLevel,
        int warDepotNode,
        int warDepotSquadSlot,
        string warDepotGuildOccupancyID,
        bool isVictory,
        long battleStartTime,
        float squadPower,
        float enemySquadPower,
        CrateRewards crateRewards)
    {
        // Comes first because it calls Fill, which the additions below build on. It also raises
        // the node by one, so node 0 goes out as 1.
        FillWarDepot(warDepotID, warDepotLevel, warDepotNode);
        Add(
            (WarDepotSquadSlot, warDepotSquadSlot),
            (WarDepotGuildOccupancyID, warDepotGuildOccupancyID),
            (PvEWin, isVictory),
            (SquadPower, squadPower),
            (EnemySquadPower, enemySquadPower),
            (BattleTime, SecondsSince(battleStartTime)));
        AddEarned(
            crateRewards,
            (OilEarned, Oil), (SteelEarned, Steel), (SilverEarned, Silver),
            (GoldEarned, Gold), (PurpleEarned, Purple), (BlueEarned, Blue));
        // Sends the shared collection, so it has to follow all the additions above.
        Telemetry.PvEWarDepotBattleResultHomefield(attributes);
    }

    /// <param name="guildResources">What the alliance had before.</param>
    public void WarDepotResourcesClaim(
        string warDepotID,
        int warDepotLevel,
        int warDepotNode,
        CrateRewards rewards,
        IReadOnlyDictionary<string, long> guildResources)
    {
        var items = Flatten(rewards);
        var definitions = DefinitionSystem.Instance.Tables.InventoryItems;
        // Items without a gain or a definition are dropped first, which is why the key selector
        // can rely on Find. The rest are split into the alliance's and the player's own; a lookup
        // gives an empty sequence for a missing key, so either side may be empty.
        var earned = items.Where(item => item.Value > 0 && definitions.Find(item.Key) is not null)
            .ToLookup(item => definitions.Find(item.Key)!.IsGuildResource);
        FillWarDepot(warDepotID, warDepotLevel, warDepotNode);
        // The totals are what the alliance had plus this claim: 1000 and a gain of 200 give 1200.
        // They list only resources that guildResources already holds; one that is new to it shows
        // up just among those earned.
        Add(
            (GuildResourcesEarned, RewardsToString(earned[true])),
            (PlayerResourceEarned, RewardsToString(earned[false])),
            (GuildResourceBankTotals, RewardsToString(
                guildResources.Select(item => KeyValuePair.Create(item.Key, item.Value + items.GetValueOrDefault(item.Key))))));
    }

    /// <param name="node">Counted from 0.</param>
    void FillWarDepot(string id, int level, int node) => Fill((WarDepotID, id), (WarDepotLevel, level), (WarDepotNode, node + 1));

    /// <summary>
    /// An item has to be of the resource type and also marked as the alliance's. Since callers take
    /// the names from here, their attributes follow the definition table and not a fixed list.
    /// </summary>
    static IEnumerable<string> GuildResources() => DefinitionSystem.Instance.Tables.InventoryItems.Values
        .Where(item => item.ItemType == InventoryItemDefinition.TuningTypeResources && item.IsGuildResource)
        .Select(item => item.ItemKey);
}
