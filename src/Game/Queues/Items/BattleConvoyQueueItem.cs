namespace Kelvarn.Queues;

using Kelvarn.Analytics;
using Kelvarn.Convoys;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.Missions;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>One of the player's squads on its way home, or back with what it brings.</summary>
public sealed class BattleConvoyQueueItem : QueueItem<BattleConvoyQueue>
{
    readonly SingleRequest claim;
    Convoy convoy = null!;

    public BattleConvoyQueueItem() => claim = new("convoy_claim", UpdateQueueState);

    bool IsFromDepot => convoy.Type == Journey.WarDepotReturn;

    protected override void Show(BattleConvoyQueue entry)
    {
        convoy = entry.Convoy;
        UpdateQueueState();
    }

    void UpdateQueueState()
    {
        var now = Player.PlayerConvoys.Convoys.GetValueOrDefault(convoy.Id);
        convoy = now ?? convoy;
        Name = convoy.Id;
        ShowOrigin();
        if (now is null || convoy.IsExpired())
        {
            SetDialog(IsFromDepot ? QueueState.CompleteWarDepotQueue : QueueState.CompleteQueue);
            if (now is null)
                ShowDone(Phrase.Key("QUEUE_SQUAD_TAKEN_IN"));
            else
                OfferReward("collect", Phrase.Key("QUEUE_TAKE_SQUAD_IN"), OnCompleteClicked, !claim.IsPending);
            return;
        }
        SetDialog(IsFromDepot ? QueueState.InProgressWarDepotQueue : QueueState.InProgressQueue);
        OfferWay("speed_up", Phrase.Key("BUILDING_INTERACTION_SPEEDUP_LABEL"), () =>
            PopupSystem.Instance.ShowCustomPopup(new TravelConvoyInfoPopup(), convoy));
        ShowTime(convoy.StateAt(Manager.ServerNowUtc));
    }

    /// <summary>The depot from which it comes, or who leads it.</summary>
    void ShowOrigin()
    {
        if (JourneyArt.DepotOf(convoy) is { } depot)
        {
            Introduce(Phrase.Key(depot.LocalizationKey), Phrase.Key("TROOPTRAINING_TROOP_LVL_NUM_LABEL", depot.WarDepotLevel));
            ShowPicture(depot);
        }
        else if (convoy.ConvoyPayload is BattleConvoyPayload battle && Definitions.GetHeroDefinition(battle.CommanderHero) is { } hero)
        {
            Introduce(Phrase.Key(hero.LocalizationKey));
            ShowPicture(hero.Key, FactionLight.Of(hero.Faction), (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
        }
        else
        {
            Introduce(Phrase.Key("CONVOY_SQUAD"));
        }
    }

    void OnCompleteClicked()
    {
        CrateRewards? brought = null;
        claim.Send(
            (done, refused) => RequestSystem.Instance.ClaimConvoy(
                convoy.AreaId,
                convoy.Id,
                rewards =>
                {
                    brought = rewards;
                    done("");
                },
                refused),
            () => OnClaimConvoy(brought!));
    }

    /// <summary>Whoever fled brings nothing.</summary>
    void OnClaimConvoy(CrateRewards crate)
    {
        if (convoy.Type == Journey.BailedOut)
            return;
        if (convoy.ConvoyPayload is WarDepotConvoyPayload depot && crate.Stack().Count > 0)
            Report(depot, crate);
        MissionRewardRequest.Welcome([convoy], crate);
    }

    /// <summary>Tells the statistics what came from a depot, and what the alliance has of it.</summary>
    static void Report(WarDepotConvoyPayload depot, CrateRewards crate)
    {
        StringUtility.TrySplitKey(depot.WarDepotTuningKey, out var name, out var level);
        StringUtility.TrySplitSlotKey(depot.WarDepotSlot, out var lane, out _);
        var stock = Player.PlayerAlliance.GetPlayerGuildData()?.Resources;
        var goods = Definitions.Tables.InventoryItems.Values
            .Where(item => item is { Type: InventoryItemDefinition.TuningTypeResources, IsGuildResource: true })
            .ToDictionary(item => item.ItemKey, item => stock?.GetValueOrDefault(item.ItemKey)?.Count ?? 0);
        AnalyticsSystem.Existing?.WarDepotResourcesClaim(name, level, lane, crate, goods);
    }
}
