namespace Kelvarn.Troops;

using Kelvarn.Analytics;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>
/// The screen on which the player hires troops that join at once. There are few of each, and after a while others are offered; he
/// can pay to see them sooner.
/// </summary>
public sealed class SpecialOpsBuildingFullscreenController : RecruitingFullscreenController<BuildingInteractionPopupData>, IUpdated
{
    readonly NextOffers next;

    public SpecialOpsBuildingFullscreenController() : this(new NextOffers()) { }

    SpecialOpsBuildingFullscreenController(NextOffers next)
        : base("SPECIAL_OPS_HIRED_LABEL", "SPECIAL_OPS_HIRE", hasStock: true, next)
    {
        this.next = next;
        next.RefreshClicked = OnRefreshClicked;
    }

    protected override PlayerBuilding Building =>
        Player.PlayerHomebase.PlayerBuildingsByInstance.GetValueOrDefault(Asked.Building.InstanceId) ?? Asked.Building;

    /// <summary>Those in training don't count here.</summary>
    protected override int ArmySize => Player.PlayerTroopContracts.TotalTroopCount;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    public override List<InventoryItem> GetTroopCost() => SelectedTroop is { } troop
        ? Define(troop)?.GetSpecialOpsCost(troop.Level, troop.Tier) ?? []
        : [];

    public static List<InventoryItem> GetRefreshCost() => Tables.SpecialOps.GetRefreshCost(Tables, Player.PlayerSpecialOps.RefreshCount);

    public override void OnCloseClicked() => Close();

    public override void OnBackClicked()
    {
        Close();
        BuildingInteractionPopupController.Open(Building);
    }

    public void OnRefreshClicked()
    {
        var cost = GetRefreshCost();
        if (!cost.TrueForAll(item => item.ItemName != PlayerInventory.Gold || HasEnoughGold(item)))
            PopupSystem.Instance.ShowStandardPopup(
                "STORE_NOT_ENOUGH_GOLD_POPUP_TITLE",
                "STORE_NOT_ENOUGH_GOLD_POPUP_BODY",
                dualAction: true,
                "GENERIC_YES_CAP",
                OnNotEnoughGold);
        else
            RequestSystem.Instance.ReFreshSpecialOpsSet(
                _ => AnalyticsSystem.Existing?.StorefrontRefresh("special_ops", "", cost));
    }

    public void Update() => next.TimeLeft = Math.Max(0, Player.PlayerSpecialOps.NextReRoll - Manager.ServerNowUtc);

    protected override Fullscreen<BuildingInteractionPopupData> MakeAnew() => new SpecialOpsBuildingFullscreenController();

    protected override void Pay(List<InventoryItem> cost)
    {
        if (cost is not [{ ItemName: PlayerInventory.Gold } gold, ..])
            base.Pay(cost);
        else if (HasEnoughGold(gold))
            TrainTroopContract();
        else
            OnNotEnoughGold();
    }

    protected override void TrainTroopContract() =>
        RequestSystem.Instance.StartSpecialOpsTroopContractTraining(SelectedTroop!.TroopId);

    protected override void Refresh()
    {
        Offers.Load(Player.PlayerSpecialOps.Contracts);
        base.Refresh();
        next.Cost = GetRefreshCost();
        // The service offers others when it is time.
        RequestSystem.Existing?.ReRollSpecialOpsSet();
    }

    static bool HasEnoughGold(InventoryItem price) => Player.PlayerInventory.GetItemCount(PlayerInventory.Gold) >= price.Count;

    static void OnNotEnoughGold() => StoreWays.Open(StoreMainDefinition.Gold);
}

/// <summary>When others will be offered, and the button that has them come now.</summary>
sealed class NextOffers : ReadingLine
{
    readonly Label time;
    readonly Price price;
    readonly ActionButton refresh;

    public NextOffers()
    {
        (Padding, Spacing) = (new Edges(14, 10), 14);
        Object.Add(new Image { Colour = Palette.Shade(24), TakesPointer = false });
        AddChildren(
            new Sign("time", 34),
            new VerticalLayout
            {
                Grow = new(1, 0),
                Align = Anchor.Left,
                Children =
                [
                    new Label(Phrase.Key("SPECIAL_OPS_NEXT"), TextKind.Value) { IsQuiet = true, Height = 24 },
                    time = new Label { Height = 28 },
                ],
            },
            price = new Price { Width = 156 },
            refresh = new ActionButton(Tone.Grey) { Name = "Refresh", Icon = "refresh", Label = Phrase.Key("SPECIAL_OPS_REFRESH").InCapitals });
    }

    public Action? RefreshClicked
    {
        set => refresh.Clicked = value;
    }

    /// <summary>In milliseconds.</summary>
    public long TimeLeft
    {
        set => time.Value = TimeUtility.TimeToDisplayFullFormatStringConverter(value);
    }

    public List<InventoryItem> Cost
    {
        set => price.Load(value);
    }
}
