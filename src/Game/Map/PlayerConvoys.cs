namespace Kelvarn.Player;

using Kelvarn.Analytics;
using Kelvarn.Battle;
using Kelvarn.Convoys;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Missions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;

/// <summary>The player's squads and trucks on the map.</summary>
public sealed class PlayerConvoys
{
    const string PlayerProperty = "player_convoys";

    static readonly string[] returning = [Journey.BailedOut, Journey.BattleReturn, Journey.WarDepotReturn];

    readonly OrderedDictionary<string, Convoy> convoys = [];
    readonly List<Tickable> tickables = [];

    /// <summary>By their ids, also those that are back.</summary>
    public IReadOnlyDictionary<string, Convoy> Convoys => convoys;

    public IReadOnlyList<Tickable> Tickables => tickables;

    public int TotalConvoys { get; private set; }

    /// <summary>Those that are back and wait to be taken in.</summary>
    public int ReturnedConvoys { get; private set; }

    /// <summary>Whether screens offer to take in all at once.</summary>
    public bool EnabledClaimAll { get; set; } = true;

    /// <summary>What is on its way and can be made faster.</summary>
    public IEnumerable<Activity> Activities =>
        from convoy in convoys.Values
        let state = convoy.StateAt(Manager.ServerNowUtc)
        where state?.IsExpired() == false
        select convoy.ConvoyPayload is ResourceGatherConvoyPayload
            ? new Activity(ActivityKind.Convoy, convoy.Id, state)
            {
                Title = Phrase.Key("CONVOY_TRUCK"),
                Art = () => JourneyArt.Truck(JourneyArt.GoodsOf(convoy)),
                Status = StatusOf(state),
                SpeedUp = new SpeedUp(InventoryItemDefinition.All, AnalyticsSystem.QueueAppliedToConvoys, (item, count, buy, done) =>
                    RequestSystem.Instance.SpeedUpMobilization(convoy.Target, convoy.Id, item, count, buy, done)),
            }
            : new Activity(ActivityKind.Convoy, convoy.Id, state)
            {
                Title = Phrase.Key(JourneyArt.DepotOf(convoy)?.LocalizationKey ?? "CONVOY_SQUAD"),
                Art = JourneyArt.DepotOf(convoy) is { } depot ? () => new DepotPicture(depot) : null,
                Status = StatusOf(state),
                Picture = convoy.ConvoyPayload is BattleConvoyPayload battle
                    && DefinitionSystem.Instance.GetHeroDefinition(battle.CommanderHero) is { } leader
                    ? (image, show) => HeroAsset.GetHeroProfileSprite(leader.Thumbnail, image, show)
                    : null,
                SpeedUp = new SpeedUp(
                    InventoryItemDefinition.All,
                    convoy.Type == Journey.WarDepotReturn
                        ? AnalyticsSystem.QueueAppliedToConvoyWarDepot
                        : AnalyticsSystem.QueueAppliedToConvoyBattle,
                    (item, count, buy, done) =>
                        RequestSystem.Instance.SpeedupConvoy(convoy.AreaId, convoy.Id, item, count, buy, done)),
            };

    public void UpdateConvoys()
    {
        (TotalConvoys, ReturnedConvoys) = (0, 0);
        convoys.Clear();
        tickables.Clear();
        foreach (var (area, journeys) in Manager.LocalPlayer.Read<Journeys>().Areas)
        {
            foreach (var (id, journey) in journeys)
                Add(Convoy.Decode(area, id, journey, isOwn: true));
        }
    }

    /// <summary>Whether a squad has arrived. A button looks in every frame, so nothing is made for the answer.</summary>
    public bool HasReturned
    {
        get
        {
            foreach (var (_, convoy) in convoys)
            {
                if (returning.Contains(convoy.Type) && convoy.IsExpired())
                    return true;
            }
            return false;
        }
    }

    /// <summary>The squads that have arrived.</summary>
    public IReadOnlyList<Convoy> GetAllReturnedConvoys() => FindReturned(returning);

    /// <summary>The squads that have arrived from a battle.</summary>
    public IReadOnlyList<Convoy> GetReturnedBattleConvoys() => FindReturned(Journey.BailedOut, Journey.BattleReturn);

    /// <summary>The squad that fought a mission, until the player has received it.</summary>
    public Convoy? FindSquadFrom(string mission) =>
        convoys.Values.FirstOrDefault(convoy => convoy.ConvoyPayload is BattleConvoyPayload battle && battle.EnemyName == mission);

    /// <summary>Asks the player whether to take in everybody who is back, and shows him what they bring.</summary>
    public void ClaimAllConvoys() => PopupSystem.Instance.ShowStandardPopup(
        "CLAIM_ALL_CONVOYS_POPUP_TITLE",
        "CLAIM_ALL_CONVOYS_POPUP_MESSAGE",
        dualAction: false,
        "CLAIM_ALL_CONVOYS_POPUP_BUTTON",
        () => TakeInAll(Refusal.Show),
        "GENERIC_CANCEL_CAPS");

    /// <summary>Takes in everybody who is back and shows what they and their mission bring.</summary>
    public void TakeInAll(Action<string> refused)
    {
        var squads = GetAllReturnedConvoys();
        RequestSystem.Instance.ClaimAllConvoys(rewards => MissionRewardRequest.Welcome(squads, rewards), refused);
    }

    /// <summary>A lesson has squads come home from the battle that was fought.</summary>
    internal void ApplyTutorialBattleConvoys(BattleData battle, IEnumerable<TutorialBattleConvoyState> squads)
    {
        foreach (var squad in squads)
        {
            var convoy = Convoy.CreateTutorialConvoy(battle, squad);
            convoys[convoy.Id] = convoy;
            TotalConvoys++;
            if (convoy.IsExpired())
                ReturnedConvoys++;
            MapSystem.Instance.TutorialUpdatePveGeneric(
                battle.BattleLocation, ConvoyNodeData.CreateTutorialConvoy(convoy.Id, squad.Version));
        }
    }

    /// <summary>One of them is taken in, and with it the lesson's squads are home.</summary>
    internal void ClaimTutorialConvoy(string convoyId, Action<CrateRewards> success)
    {
        var reward = (convoys.GetValueOrDefault(convoyId)?.ConvoyPayload as BattleConvoyPayload)?.BattleReward ?? new CrateRewards();
        convoys.Clear();
        (TotalConvoys, ReturnedConvoys) = (0, 0);
        success(reward);
    }

    void Add(Convoy convoy)
    {
        convoys[convoy.Id] = convoy;
        TotalConvoys++;
        var state = convoy.StateAt(Manager.ServerNowUtc);
        if (state?.IsExpired() != false)
            ReturnedConvoys++;
        if (convoy.ConvoyPayload is WarDepotConvoyPayload squad)
            AddFromDepot(convoy, squad, state);
        else if (convoy.Type is Journey.BattleReturn or Journey.Gathering && state?.IsExpired() == false)
            tickables.Add(new Tickable(PlayerProperty, state));
    }

    /// <summary>A squad leaves its depot some time after it was called. When it does, the player hears what it has gathered.</summary>
    void AddFromDepot(Convoy convoy, WarDepotConvoyPayload squad, State<ConvoyState>? state)
    {
        if (convoy.States.Count == 0)
            return;
        if (!convoy.HasStarted())
        {
            var (first, now) = (convoy.States[0], Manager.ServerNowUtc);
            tickables.Add(new Tickable(PlayerProperty, State<ConvoyState>.Create(
                first.Id, ConvoyState.gathering, now, first.InitialTime, 0, Math.Max(0, first.InitialTime - now))));
        }
        else if (squad.HasSentMail)
        {
            if (state is not null)
                tickables.Add(new Tickable(PlayerProperty, state));
        }
        else
        {
            // Also of one that is back: he may have been away meanwhile.
            RequestSystem.Instance.RequestWarDepotMiningReport(convoy.AreaId, convoy.Id);
        }
    }

    static Phrase StatusOf(State<ConvoyState> state) => Phrase.Key(state.Name switch
    {
        ConvoyState.travel_to_tile => "SPEEDUP_POPUP_TRAVELING_TO_STATUS_V2",
        ConvoyState.gathering => "SPEEDUP_POPUP_COLLECTING_STATUS_V2",
        _ => "SPEEDUP_POPUP_TRAVELING_FROM_STATUS_V2",
    });

    List<Convoy> FindReturned(params string[] types) =>
        [.. convoys.Values.Where(convoy => types.Contains(convoy.Type) && convoy.IsExpired())];
}
