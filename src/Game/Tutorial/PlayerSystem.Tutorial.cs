namespace Kelvarn.Systems;

using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Server;
using Quorvel.App;
using TutorialReward = Kelvarn.Definitions.TutorialReward;

// What lessons do to the player's state, without the service.
public sealed partial class PlayerSystem
{
    /// <summary>What the battle of a lesson brings.</summary>
    public CrateRewards TutorialCrateRewards { get; } = new();

    /// <summary>Who fights it for the player.</summary>
    public TutorialBattleTroops TutorialBattleTroops { get; private set; } = TutorialBattleTroops.None;

    /// <summary>Sends a scout into the fog; one that is on his way already turns there.</summary>
    public void SendTutorialScout(Coord regionCoord)
    {
        var (fog, now) = (DefinitionSystem.Instance.Tables.Fog, Manager.ServerNowUtc);
        var open = PlayerMapRegion.GetCurrentUncoveredRegions().Count;
        var duration = (fog.clearTime + (long)open * fog.scalingTime) * 1000;
        PlayerScout.SendTutorialScout(regionCoord, State<FogScoutState>.Create("0", FogScoutState.Scouting, now, now + duration, 0, duration));
        foreach (var cost in fog.CalculateClearCost(open, PlayerScout.GetScoutBonuses()))
            PlayerInventory.DebitInventoryItem(cost.ItemName, cost.Count);
        PlayerChangedEvent.Raise(this);
    }

    public void SpeedUpTutorialScout(string scoutId, string inventoryItemKey)
    {
        if (!PlayerScout.PlayerFogScouts.TryGetValue(scoutId, out var scout)
            || DefinitionSystem.Instance.Tables.InventoryItems.Find(inventoryItemKey) is not { } item)
            return;
        scout.State.Speedup(item.Value * 1000L);
        PlayerChangedEvent.Raise(this);
    }

    public void ApplyTutorialScoutAdditive(IEnumerable<TutorialScout> scouts)
    {
        var now = Manager.ServerNowUtc;
        foreach (var wanted in scouts)
        {
            if (!PlayerScout.PlayerFogScouts.TryGetValue(wanted.ScoutId, out var scout))
                continue;
            var end = now + wanted.RemainingTime;
            scout.State = State<FogScoutState>.Create(
                "0",
                wanted.IsScouting ? FogScoutState.Scouting : FogScoutState.Standby,
                end - wanted.Duration,
                end,
                wanted.BonusTime,
                wanted.Duration);
        }
        PlayerChangedEvent.Raise(this);
    }

    /// <summary>The fog opens where a scout was.</summary>
    public void ReportTutorialScout(string scoutId)
    {
        if (!PlayerScout.PlayerFogScouts.TryGetValue(scoutId, out var scout))
            return;
        if (scout.TargetQuad is { } region)
            PlayerMapRegion.AddTutorialRegions(PlayerLocation.HomeAreaId, [region]);
        PlayerScout.RemoveTutorialScout(scout);
        PlayerChangedEvent.Raise(this);
    }

    public void ReportTutorialScout(Coord regionCoord)
    {
        PlayerMapRegion.AddTutorialRegions(PlayerLocation.HomeAreaId, [regionCoord]);
        PlayerChangedEvent.Raise(this);
    }

    public void ApplyTutorialBattleTroops(TutorialBattleTroops battleTroops) => TutorialBattleTroops = battleTroops;

    public void ApplyTutorialReward(IEnumerable<TutorialReward> crateReward)
    {
        TutorialCrateRewards.RewardItems.Clear();
        TutorialCrateRewards.RewardItems.AddRange(
            crateReward.Select(reward => new CrateRewardItem(reward.RewardItem, reward.Quantity, reward.RewardType)));
    }

    public long TutorialCollectCurrency(string instanceId)
    {
        var amount = PlayerHomebase.TutorialCollectCurrency(instanceId);
        PlayerChangedEvent.Raise(this);
        return amount;
    }

    public void TutorialApplyTroopTrainingSpeedup(string buildingId, string slotKey, string itemKey)
    {
        PlayerInventory.DebitInventoryItem(itemKey, 1);
        PlayerTroops.TutorialApplyTroopTrainingSpeedup(buildingId, slotKey);
        PlayerChangedEvent.Raise(this);
    }

    public void ApplyTutorialBuildingState(IEnumerable<TutorialState> buildings)
    {
        PlayerHomebase.ApplyTutorialBuildingState(buildings);
        PlayerChangedEvent.Raise(this);
    }

    public void ApplyTutorialBuildings(IEnumerable<TutorialBuildingData> buildings, bool additive)
    {
        PlayerHomebase.ApplyTutorialBuildings(buildings, additive);
        PlayerChangedEvent.Raise(this);
    }

    public void ApplyTutorialBattleConvoys(IEnumerable<TutorialBattleConvoyState> battleConvoys)
    {
        if (BattleSystem.Instance.CurrentBattleData is { } battle)
            PlayerConvoys.ApplyTutorialBattleConvoys(battle, battleConvoys);
        PlayerChangedEvent.Raise(this);
    }

    public void TutorialStartBattle(Action<StartedBattle>? successCallback) => BattleSystem.TutorialStartBattle(successCallback);

    public void TutorialEndBattle(Action<BattleEndResult>? successCallback, Coord coord) =>
        BattleSystem.TutorialEndBattle(successCallback, coord);

    public void ClaimTutorialBattleConvoy(string convoyId, Action<CrateRewards> success)
    {
        PlayerConvoys.ClaimTutorialConvoy(convoyId, success);
        PlayerChangedEvent.Raise(this);
    }

    public void ApplyTutorialConvoys(int convoys, bool additive) => PlayerResourceTrucks.ApplyTutorialConvoys(convoys, additive);

    public void ApplyTutorialPlayerExperience(int experience, int level, bool additive)
    {
        PlayerPower.ApplyTutorialPlayerExperience(experience, level, additive);
        PlayerChangedEvent.Raise(this);
    }

    public void ApplyTutorialRegions(IReadOnlyList<Coord> regions, bool additive) => PlayerMapRegion.ApplyTutorialRegions(regions, additive);

    public void ApplyInventoryItems(IEnumerable<InventoryItem> inventory) => PlayerInventory.ApplyInventoryItems(inventory);

    public void ApplyTutorialTroops(IEnumerable<TutorialTroop> troops, bool additive)
    {
        PlayerTroopContracts.ApplyTutorialTroops(troops, additive);
        PlayerChangedEvent.Raise(this);
    }
}
