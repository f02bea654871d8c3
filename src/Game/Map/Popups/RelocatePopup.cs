namespace Kelvarn.Map;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Free ground, to which the player can move his base for an item.</summary>
public sealed class RelocatePopup : TileOptionPopup<TileOptionPayload>
{
    public const string RELOCATOR_ITEM_NAME = "BaseRelocator_1";

    readonly RewardItemUI relocators;
    readonly Obstacle noRelocator;
    readonly ActionButton relocateButton;
    Coord gameCoord;

    public RelocatePopup()
    {
        Panel.Title = Phrase.Key("RELOCATE_TITLE");
        Panel.AddChildren(
            new ReadingLine
            {
                Spacing = 16,
                Children = [relocators = new RewardItemUI(), new Paragraph(Phrase.Key("RELOCATE_TEXT")) { Grow = new(1, 0) }],
            },
            noRelocator = new Obstacle
            {
                Picture = { Sprite = Sign.Find("relocate") },
                Need = Phrase.Key("RELOCATE_NO_ITEM"),
                Way = GetRelocator,
                WayName = Phrase.Key("BUY").InCapitals,
            },
            relocateButton = new ActionButton
            {
                Name = "Relocate", Height = 68, Icon = "relocate", Label = Phrase.Key("RELOCATE_BUTTON"), Clicked = OnRelocateClicked,
            });
    }

    protected override float Shown => 0.6f;

    static PlayerSystem Player => PlayerSystem.Instance;

    public override void StartPopup()
    {
        LoadCoordBox(Data.Coord);
        gameCoord = new Coord((int)Data.Coord.X, (int)Data.Coord.Y);
        ShowStock();
        Player.PlayerChangedEvent.Subscribe(this, _ => ShowStock());
    }

    public void OnRelocateClicked()
    {
        var popups = PopupSystem.Instance;
        var home = Player.PlayerLocation.HomeLocation;
        var (from, to) = (MapSystem.Instance.GetZoneGroupFromCoord(home), MapSystem.Instance.GetZoneGroupFromCoord(gameCoord));
        if (from is not null && to is not null && !from.CanMoveTo(to))
        {
            popups.ShowCustomPopup(
                new ZoneMasteryWarningPopupController(), new ZoneWarningPopupData(MapZoneGroupDefinition.RELOCATE, to));
        }
        else if (Player.PlayerScout.PlayerFogScouts.Values.Any(scout => !scout.State.IsExpired())
            || Player.PlayerConvoys.ReturnedConvoys < Player.PlayerConvoys.TotalConvoys)
        {
            popups.ShowCustomPopup(new RelocateWarningPopup());
        }
        else if (Player.PlayerShield.HasActiveShield())
        {
            popups.ShowCustomPopup(new RelocateShieldWarningController(), DoRelocate);
        }
        else if (to is not null && Player.PlayerPower.PlayerLevel < to.MinPlayerLevel)
        {
            popups.ShowCustomPopup(new ZoneRelocationWarningPopupController(), new ZoneRelocationData(gameCoord, DoRelocate));
        }
        else
        {
            DoRelocate();
        }
    }

    protected override void Destroyed() => Data?.DeslectAction?.Invoke();

    void ShowStock()
    {
        var count = Player.PlayerInventory.GetItemCount(RELOCATOR_ITEM_NAME);
        relocators.Load(new RecipeComponent(RELOCATOR_ITEM_NAME, RecipeComponent.Key_type_item, count));
        (noRelocator.Active, relocateButton.IsInteractable) = (count < 1, count >= 1);
    }

    static void GetRelocator() => PopupSystem.Instance.ShowCustomPopup(
        new InventoryBuyConfirmationPopup(), new InventoryBuyConfirmationPopupInfo(RELOCATOR_ITEM_NAME));

    void DoRelocate()
    {
        Complete();
        var (from, to, zone) = (Player.PlayerLocation.HomeLocation, gameCoord, MapSystem.Instance.GetZoneIndexFromCoord(gameCoord));
        RequestSystem.Instance.TargetedRelocate(
            to, _ => AnalyticsSystem.Existing?.BaseRelocation(RELOCATOR_ITEM_NAME, $"{from}", $"{to}", zone));
    }
}

/// <summary>Scouts and columns that are out would come back to where the base was.</summary>
public sealed class RelocateWarningPopup : PopupController
{
    public RelocateWarningPopup() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("RELOCATE_WARNING_TITLE"),
            Close = Close,
            Children =
            [
                new Paragraph(Phrase.Key("RELOCATE_WARNING_TEXT")),
                new ActionButton { Name = "Ok", Label = Phrase.Key("GENERIC_OK_CAPS"), Clicked = Close },
            ],
        },
    ];
}

/// <summary>Asks whether the move is worth the shield. It is opened with what moves the base.</summary>
public sealed class RelocateShieldWarningController : Popup<Action>
{
    readonly AttackerShieldWarningContentController warning;
    readonly ConfirmationPromp confirmation;

    public RelocateShieldWarningController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("DEPARTMENT_NAME_SHIELD"),
            Close = Complete,
            Children =
            [
                warning = new AttackerShieldWarningContentController(Phrase.Key("SHIELD_WARNING_RELOCATE")),
                confirmation = new ConfirmationPromp(),
            ],
        },
    ];

    public void OnRelocateClicked()
    {
        Data?.Invoke();
        Complete();
    }

    protected override void Started()
    {
        warning.Load();
        confirmation.Load(OnRelocateClicked, Complete);
    }
}
