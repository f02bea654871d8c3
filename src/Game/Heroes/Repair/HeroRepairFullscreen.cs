/*
 * Shows one garage, lets the player pick a damaged hero and sends the request that repairs him.
 * PlayerUpdate is the hub: it runs at the start and on each PlayerChangedEvent, reads the
 * building, reloads the list and then shows either the picked hero or the empty garage. A tap in
 * the list comes back through OnHeroCardSelected, which sets heroId, and Show fills stage, price
 * and button from it. The button leads through the check of resources to RepairHero, or to a popup
 * that names what is lacking.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Analytics;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A garage: the player picks a damaged hero and reads what his repair costs and how long it takes here.</summary>
public sealed class HeroRepairFullscreen : Fullscreen<HeroRepairInfo>
{
    readonly ScreenFrame frame;
    readonly HeroRepairStage stage;
    readonly Price price;
    readonly ContentDirector contentController;
    readonly ActionButton repairButton;
    string heroId = "";
    PlayerBuilding? playerBuilding;
    /// <summary>
    /// Seconds that a repair takes at this garage's level, before GetRepairTime works out the
    /// hero's actual time; 0 while the level is unknown. Analytics is told this figure, not the
    /// actual one.
    /// </summary>
    long repairTime;

    public HeroRepairFullscreen() => Children =
    [
        frame = new ScreenFrame
        {
            Icon = "repair",
            Title = Phrase.Key("BUILDING_INTERACTION_REPAIR"),
            Close = OnCloseClicked,
            Foot =
            [
                repairButton = new ActionButton
                {
                    Name = "Repair",
                    Icon = "repair",
                    Grow = new(1, 0),
                    Label = Phrase.Key("HERO_REPAIR_ACTION"),
                    Clicked = OnRepairClicked,
                },
            ],
            Children =
            [
                new Engine.VerticalLayout
                {
                    Place = Engine.Place.Fill,
                    Children =
                    [
                        stage = new HeroRepairStage(),
                        new Engine.Holder
                        {
                            Layout = new Engine.VerticalLayout { Padding = new Engine.Edges(14, 8, 14, 0) },
                            Children = [price = new Price { Active = false }],
                        },
                        new Engine.Holder
                        {
                            Grow = new(0, 1),
                            Children =
                            [
                                contentController = new ContentDirector
                                {
                                    Definitions = [new("heroes_repair_list", () => new HeroRepairListController())],
                                },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>
    /// Looked up by id at each read, so it follows changes in the player's data. Null means that
    /// the id leads to no hero.
    /// </summary>
    PlayerHeroData? Hero => Player.PlayerHeroes.GetHeroDataByInstanceId(heroId);

    public override void StartFullScreen()
    {
        PlayerUpdate();
        Player.PlayerChangedEvent.Subscribe(this, _ => PlayerUpdate());
    }

    public override void Reload(HeroRepairInfo newData) { }

    public override void OnComplete() => PlayerSystem.Existing?.PlayerChangedEvent.Unsubscribe(this);

    public void OnCloseClicked() => Close();

    public void PlayerUpdate()
    {
        // Null when the player has no building with this id. Note and stage then stay as they are,
        // and Show leaves the button off.
        playerBuilding = Player.PlayerHomebase.PlayerBuildingsByInstance.GetValueOrDefault(Data.BuildingId);
        if (playerBuilding is not null)
        {
            // The stage must be loaded before Show or ResetView, since both write the rate that
            // Load stores there.
            frame.Note = Phrase.Key("BUILDING_INTERACTION_LEVEL_TEXT", playerBuilding.Level);
            stage.Load(playerBuilding);
        }
        contentController.LoadContent("heroes_repair_list", (Action<string>)OnHeroCardSelected);
        // An update may have healed the picked hero or sent him into a bay; then the choice is
        // dropped. The list drops its own mark by the same test, which keeps the two in step.
        if (Hero is { } hero && HeroRepairItemController.CanBePicked(hero))
            Show(hero);
        else
            ResetView();
    }

    /// <summary>Nobody is picked.</summary>
    void ResetView()
    {
        heroId = "";
        stage.ShowGarage();
        price.Active = repairButton.IsInteractable = false;
    }

    void OnHeroCardSelected(string id)
    {
        // No test of CanBePicked is needed here, because the card of a hero who can't be picked
        // doesn't react.
        heroId = id;
        if (Hero is { } hero)
            Show(hero);
    }

    void Show(PlayerHeroData hero)
    {
        // A garage that is being rebuilt takes nobody in, nor one that has a hero already.
        repairButton.IsInteractable = playerBuilding is { } garage && !garage.IsUpgrading() && garage.GetHeroRepair() is null;
        repairTime = playerBuilding?.TuningBuildingLevel is { } level ? hero.GetBaseRepairTime(level) : 0;
        // The stage wants both times in milliseconds: a repairTime of 90 goes there as 90000,
        // beside what GetRepairTime makes of the same 90.
        var milliseconds = hero.GetRepairTime(repairTime);
        stage.ShowHero(hero, repairTime * 1000, milliseconds);
        price.Load(hero.GetRepairCost(), milliseconds);
        price.Active = true;
    }

    void OnRepairClicked()
    {
        if (Hero is { } hero)
            Player.PlayerInventory.ValidateResources(hero.GetRepairCost(), () => RepairHero(hero), OnNotEnoughResources);
    }

    void RepairHero(PlayerHeroData hero)
    {
        // Worked out before the request is sent, so that the callback reports this cost and not
        // one read from a hero who is already in repair.
        var cost = hero.GetRepairCost();
        RequestSystem.Instance.RepairHero(hero.InstanceId, Data.BuildingId, _ =>
        {
            // A resource that the cost doesn't list counts as 0.
            long Of(string resource) => cost.Find(item => item.ItemName == resource)?.Count ?? 0;
            AnalyticsSystem.Existing?.HeroRepaired(
                hero.DefinitionKey,
                hero.Level,
                hero.Tier,
                hero.Collection.Level,
                hero.Collection.EquippedPartsCount,
                Of("steel"),
                Of("oil"),
                repairTime);
            Close();
            // The other two views need nothing more than the closing.
            if (Data.View == HeroRepairInfo.ExpectedViewWhenClosed.QueueManager)
                Destinations.Squads();
        });
    }

    void OnNotEnoughResources(List<InventoryItem> cost) => PopupSystem.Instance.ShowCustomPopup(
        new NotEnoughResourcesPopup(),
        new NotEnoughResourcesInfo(Phrase.Key("NOT_ENOUGH_RESOURCES_REPAIR_HERO"), "Hero Repair", null, cost) { Hero = Hero });
}
