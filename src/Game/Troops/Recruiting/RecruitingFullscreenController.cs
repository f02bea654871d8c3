namespace Kelvarn.Troops;

using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// The screens on which the player gets troops: the chosen one stands large before its hall, below it who else can be had, the
/// price and the button.
/// </summary>
public abstract class RecruitingFullscreenController<T> : Fullscreen<T>
{
    const string TROOP_CAPACITY_REACHED_POPUP_TITLE = "TROOP_CAPACITY_REACHED_POPUP_TITLE";
    const string TROOP_CAPACITY_REACHED_POPUP_BODY = "TROOP_CAPACITY_REACHED_POPUP_BODY";

    readonly ScreenFrame frame;
    readonly ChosenTroop chosen;
    readonly Price price;
    readonly ActionButton recruitButton;
    readonly Obstacle obstacle;

    /// <param name="countCaption">The key of what stands below the number of such troops that the player has.</param>
    /// <param name="buttonText">What the player does here, as a key.</param>
    /// <param name="between">Stands between the offers and the price.</param>
    protected RecruitingFullscreenController(string countCaption, string buttonText, bool hasStock, Element between)
    {
        Offers = new TroopContractInfiniteScroll { HasStock = hasStock };
        Children =
        [
            frame = new ScreenFrame
            {
                Close = OnCloseClicked,
                Back = OnBackClicked,
                Info = OnInfoClicked,
                Children =
                [
                    new VerticalLayout
                    {
                        Place = Place.Fill,
                        Children =
                        [
                            chosen = new ChosenTroop(countCaption) { Grow = new(0, 1) },
                            Offers,
                            between,
                            new VerticalLayout
                            {
                                Padding = new Edges(14, 10, 14, 14),
                                Spacing = 10,
                                Children =
                                [
                                    price = new Price(),
                                    obstacle = new Obstacle { Active = false },
                                    recruitButton = new ActionButton
                                    {
                                        Name = "Recruit",
                                        Height = 72,
                                        Icon = "train",
                                        IconSize = 32,
                                        FontSize = 30,
                                        Label = Phrase.Key(buttonText).InCapitals,
                                        Clicked = OnRecruitClicked,
                                    },
                                ],
                            },
                        ],
                    },
                ],
            },
        ];
    }

    protected static PlayerSystem Player => PlayerSystem.Instance;

    protected TroopContractInfiniteScroll Offers { get; }

    /// <summary>The building as it is now.</summary>
    protected abstract PlayerBuilding Building { get; }

    /// <summary>All that need room when another troop joins.</summary>
    protected abstract int ArmySize { get; }

    protected TroopContract? SelectedTroop => Offers.SelectedContract;

    protected static TroopDefinition? Define(TroopContract? troop) =>
        DefinitionSystem.Instance.GetTroopDefinition(troop?.TroopName ?? "");

    /// <summary>What the screen was asked for last.</summary>
    protected T Asked { get; private set; } = default!;

    public override void StartFullScreen()
    {
        Offers.OnTroopContractSelected.Subscribe(this, ShowTroop);
        Player.PlayerChangedEvent.Subscribe(this, _ => Refresh());
        Reload(Data);
    }

    public override void Reload(T newData)
    {
        Asked = newData;
        frame.Title = Building.TuningBuilding.GetTitle();
        Refresh();
    }

    /// <summary>What the chosen troop costs; nothing when none is chosen.</summary>
    public abstract List<InventoryItem> GetTroopCost();

    public abstract void OnCloseClicked();

    public abstract void OnBackClicked();

    public sealed override bool LeavePage()
    {
        OnBackClicked();
        return true;
    }

    public void OnInfoClicked()
    {
        // Whoever has read about the building comes back.
        Func<Fullscreen<T>> make = MakeAnew;
        var asked = Asked;
        FullscreenSystem.Instance?.ShowFullscreen(
            new BuildingInfoFullscreenController { Back = () => FullscreenSystem.Instance?.ShowFullscreen(make(), asked) },
            Building.TuningBuildingLevel);
    }

    public void OnRecruitClicked()
    {
        if (ArmySize >= Player.PlayerHomebase.TroopCapacity)
            PopupSystem.Instance.ShowStandardPopup(
                TROOP_CAPACITY_REACHED_POPUP_TITLE, TROOP_CAPACITY_REACHED_POPUP_BODY, dualAction: false);
        else if (SelectedTroop is not null)
            Pay(GetTroopCost());
    }

    /// <summary>The player can have the troop if he can pay for it.</summary>
    protected virtual void Pay(List<InventoryItem> cost) =>
        Player.PlayerInventory.ValidateResources(cost, TrainTroopContract, OnNotEnoughResources);

    protected abstract void TrainTroopContract();

    /// <summary>Both in milliseconds; 0 for troops that join at once.</summary>
    protected virtual (long Actual, long Usual) TrainingTime => default;

    protected abstract Fullscreen<T> MakeAnew();

    /// <summary>Shows what the player has now.</summary>
    protected virtual void Refresh() => ShowPrice();

    /// <summary>What keeps the building from taking another troop stands in place of the button.</summary>
    protected void ShowHindrance(Hindrance? hindrance)
    {
        // The second click of a quick pair was meant for the way past it, and buys nothing.
        if (obstacle.Active && hindrance is null)
            Pointers.Current.IgnoreRepeats(obstacle.Object);
        (obstacle.Active, recruitButton.Active) = (hindrance is not null, hindrance is null);
        hindrance?.ShowOn(obstacle);
    }

    void ShowTroop(TroopContract troop)
    {
        chosen.Show(troop);
        ShowPrice();
    }

    void ShowPrice()
    {
        var (actual, usual) = TrainingTime;
        price.Load(GetTroopCost(), actual);
        price.UsualTime = usual;
        // Of those that are offered only for a while, all may have been hired.
        recruitButton.IsInteractable = SelectedTroop?.Count > 0;
    }

    void OnNotEnoughResources(List<InventoryItem> items)
    {
        var asset = Define(SelectedTroop)?.TroopAsset ?? "";
        UnitAsset.GetTroopVehicleSprite(asset, 0, picture => PopupSystem.Instance.ShowCustomPopup(
            new NotEnoughResourcesPopup(),
            new NotEnoughResourcesInfo(Phrase.Key("NOT_ENOUGH_RESOURCES_BUILD"), "Training", picture, items)));
    }
}
