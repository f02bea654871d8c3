namespace Kelvarn.Troops;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

/// <summary>What the screen of a faction's building is opened with.</summary>
/// <param name="Unit">The name of a troop that the player was sent here for; empty when he came by himself.</param>
/// <param name="View">Where he goes from here.</param>
public sealed record FactionBuildingFullscreenData(
    string Unit, PlayerBuilding Building, FactionBuildingFullscreenData.ExpectedViewWhenClosed View)
{
    public enum ExpectedViewWhenClosed
    {
        BuildingInteraction,
        QueueManager,
        None,
    }
}

/// <summary>The screen on which a faction's building trains troops, one after another.</summary>
public sealed class FactionBuildingFullscreenController : RecruitingFullscreenController<FactionBuildingFullscreenData>, IUpdated
{
    public const string TroopsKey = "troops_fullscreen";

    readonly TrainingQueue queue;

    public FactionBuildingFullscreenController() : this(new TrainingQueue()) { }

    FactionBuildingFullscreenController(TrainingQueue queue)
        : base("FACTION_BUILDING_TRAINED_LABEL", "FACTION_BUILDING_RECRUIT", hasStock: false, queue)
    {
        this.queue = queue;
        queue.CancelClicked = CheckForCancel;
    }

    protected override PlayerBuilding Building =>
        Player.PlayerHomebase.PlayerBuildingsByInstance.GetValueOrDefault(Asked.Building.InstanceId) ?? Asked.Building;

    protected override int ArmySize => Player.PlayerTroopContracts.ArmySize;

    protected override (long Actual, long Usual) TrainingTime =>
        (GetTroopTrainingTimeSeconds(false) * 1000L, GetTroopTrainingTimeSeconds(true) * 1000L);

    TroopContractQueue? Queue => Player.PlayerTroopContracts.TroopContractQueues.GetValueOrDefault(Asked.Building.InstanceId);

    public override void StartFullScreen()
    {
        GameContextSystem.Existing?.UISelect(TroopsKey);
        base.StartFullScreen();
        StartRoutine(CountDown());
    }

    public override void Reload(FactionBuildingFullscreenData newData)
    {
        Offers.Wanted = newData.Unit;
        base.Reload(newData);
    }

    public override List<InventoryItem> GetTroopCost() => GetTroopCost(SelectedTroop);

    /// <param name="originalTime">As it would be without the player's research.</param>
    public int GetTroopTrainingTimeSeconds(bool originalTime) => SelectedTroop is { } troop
        ? Define(troop)?.GetTrainingSeconds(troop.Level, troop.Tier, originalTime) ?? 0
        : 0;

    public override void OnCloseClicked()
    {
        Close();
        if (Asked.View == FactionBuildingFullscreenData.ExpectedViewWhenClosed.QueueManager)
            Destinations.Squads();
    }

    public override void OnBackClicked()
    {
        OnCloseClicked();
        if (Asked.View == FactionBuildingFullscreenData.ExpectedViewWhenClosed.BuildingInteraction)
            BuildingInteractionPopupController.Open(Building);
    }

    /// <summary>A lesson waits until nobody is in training any more.</summary>
    public void Update()
    {
        if (Queue?.QueuedContracts.Count == 0 && TutorialSystem.Existing is { IsActive: true } tutorial)
            tutorial.TutorialAction?.Invoke("TroopsTrained");
    }

    protected override Fullscreen<FactionBuildingFullscreenData> MakeAnew() => new FactionBuildingFullscreenController();

    protected override void TrainTroopContract()
    {
        var (troop, cost, seconds) = (SelectedTroop!, GetTroopCost(), GetTroopTrainingTimeSeconds(false));
        var name = Building.TuningBuilding?.Name ?? "";
        RequestSystem.Instance.StartTroopContractTraining(Building.InstanceId, troop.TroopName, troop.Tier, _ =>
        {
            long Of(string good) => cost.Where(item => item.ItemName == good).Sum(item => item.Count);
            AnalyticsSystem.Existing?.TroopTrained(
                troop.TroopName, name, troop.Level, troop.Tier, Of("silver"), Of("steel"), Of("oil"), seconds);
        });
    }

    protected override void Refresh()
    {
        Offers.Load([.. FindOffers()]);
        base.Refresh();
        queue.Load(Building);
        ShowHindrance(TrainingHindrance.Of(Building));
    }

    protected override void Destroyed()
    {
        GameContextSystem.Existing?.UIClosed(TroopsKey);
        base.Destroyed();
    }

    static List<InventoryItem> GetTroopCost(TroopContract? troop) =>
        troop is null ? [] : Define(troop)?.GetTrainingCost(troop.Level, troop.Tier) ?? [];

    /// <summary>Every tier of every troop that the player can have from this building, as strong as that is.</summary>
    IEnumerable<TroopContract> FindOffers() =>
        from troop in DefinitionSystem.Instance.GetTroopDefinitionsByFaction(Building.TuningBuilding?.Faction ?? "")
        where troop.Trainable
        from tier in Enumerable.Range(1, Math.Max(0, Player.PlayerTroopContracts.GetMaxUnlockedTierForTroopContract(troop.TroopName)))
        select new TroopContract(troop.TroopName, Building.Level, tier, 1);

    IEnumerator<Wait> CountDown()
    {
        while (true)
        {
            yield return Wait.For(1);
            ShowHindrance(TrainingHindrance.Of(Building));
        }
    }

    /// <summary>Part of the price is lost, and all that belongs into a full store.</summary>
    void CheckForCancel(State<TroopContractState> timer)
    {
        if (Queue?.Contracts.GetValueOrDefault(timer.Id) is not { } troop)
            return;
        var stocks = Player.PlayerInventory.GetResourceInventoryItems();
        var isFull = GetTroopCost(troop).Exists(item => stocks.Exists(stock => stock.ItemName == item.ItemName && stock.Count >= stock.Max));
        var returned = DefinitionSystem.Instance.GetGameConfigDefinition().Get<float>(GameConfigKey.cancel_troop_refund_scalar) * 100;
        var (title, body) = isFull
            ? (Phrase.Key("CANCEL_TROOP_RECRUIT_REFUND_WARNING_TITLE"), Phrase.Key("CANCEL_TROOP_RECRUIT_REFUND_WARNING_BODY"))
            : (Phrase.Key("CANCEL_TROOP_RECRUIT_REFUND_TAX_TITLE"), Phrase.Key("CANCEL_TROOP_RECRUIT_REFUND_TAX_BODY", returned));
        PopupSystem.Instance.ShowStandardPopupRaw(
            title,
            body,
            dualAction: true,
            Phrase.Key(PopupSystem.GenericOkCapsKey),
            () => RequestSystem.Instance.CancelTroopContract(Building.InstanceId, timer.InitialTime),
            Phrase.Key(PopupSystem.GenericCancelCapsKey));
    }
}
