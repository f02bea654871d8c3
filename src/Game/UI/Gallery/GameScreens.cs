/*
 * Keeps a table of named actions that each put a screen, a popup or a view of the map before the
 * player. The helpers below the table fetch what a screen needs from the player, the definitions
 * or the Sample classes, and hand it to FullscreenSystem or PopupSystem. Helpers that return the
 * controller, or pass it to a callback, let an entry load a further page on it once it is shown.
 * The systems, the player and the definitions have to be ready before an action runs, though not
 * before the table is made.
 */
namespace Kelvarn.UI;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Battle;
using Kelvarn.Crates.Serialization;
using Kelvarn.DailyReward;
using Kelvarn.Debug;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Missions;
using Kelvarn.News;
using Kelvarn.Player;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Lingrel;
using Quorvel.App;

/// <summary>
/// The screens of the game, each opened as its player finds it: with a grown base, but without a service. One that takes a line
/// here can be looked at in the gallery, and is tried in every language.
/// </summary>
public static class GameScreens
{
    /// <summary>
    /// The lambdas look up buildings, heroes and definitions when they run, so a press meets the
    /// player as he is at that moment. The entries count on what he has: at least two heroes,
    /// because the one short of goods is AllHeroes[1], a hero that is still locked, and a building
    /// of each type named. Keys such as charge_nm_1, campaign_1_1 or 3_2_skill have to match the
    /// definitions letter for letter.
    /// </summary>
    public static readonly IReadOnlyList<(string Name, Action Open)> All =
    [
        ("Building", () => BuildingInteractionPopupController.Open(Building("StrategicCommand"))),
        ("Building levels", () => Show(new BuildingInfoFullscreenController(), Building("CommandCenter").TuningBuildingLevel)),
        ("New building", () => Show(new BuildingFullscreenController(), "Barracks_0")),
        ("Upgrade", () => Show(new BuildingUpgradeFullscreenController(), Building("Armory"))),
        ("Missing goods", () => Show(new NotEnoughResourcesPopup(), new NotEnoughResourcesInfo(
            Phrase.Key("NOT_ENOUGH_RESOURCES_UPGRADE_BUILDING"), "", null, Building("Armory").GetNextLevel()!.GetCostUpgrade()))),
        ("Missing goods for a hero", () => Show(new NotEnoughResourcesPopup(), new NotEnoughResourcesInfo(
            Phrase.Key("NOT_ENOUGH_RESOURCES_REPAIR_HERO"), "", null, [new InventoryItem("steel", 40_000, 0)])
        {
            Hero = PlayerSystem.Instance.PlayerHeroes.AllHeroes[1],
        })),
        ("Research", Destinations.Research),
        ("Research tree", () => ShowResearch(armory => armory.LoadResearchTree(Battle))),
        ("Research details", () => ShowResearch(armory => armory.LoadResearchDetails(
            Battle.Key, Battle.Slots["3_2_skill"], Researched("hero_damage", 5)))),
        ("Research levels", () => ShowResearch(armory => armory.LoadResearchInfo(Researched("troop_damage", 1)))),
        ("Troop research", () => TroopResearchFullscreenController.Open(
            Building("NewMilitiaComplex"), TroopResearchFullscreenController.SourceType.QueueManager)),
        ("Heroes", () => Show(new HeroesFullscreenController(), null)),
        ("Hero", () => ShowHero(Hero.DefinitionKey)),
        ("Missing hero", () => ShowHero(PlayerSystem.Instance.PlayerHeroes.GetLockedHeroes()[0].Key)),
        ("Hero stats", () => ShowHero(Hero.DefinitionKey).LoadHeroStats()),
        ("Hero training", () => ShowHero(Hero.DefinitionKey).LoadHeroExperience()),
        ("Hero parts", () => ShowHero(Hero.DefinitionKey).LoadHeroCollection("charge_nm_1", 5)),
        ("Hero repair", () => Show(
            new HeroRepairFullscreen(),
            new HeroRepairInfo(Building("Garage").InstanceId, HeroRepairInfo.ExpectedViewWhenClosed.None))),
        ("Hero level up", () => Show(new HeroLevelUpPopupController(), new HeroLevelUpData(Hero, Hero.Level - 1))),
        ("Hero promoted", () => Show(new HeroPromotionPopupController(), new HeroPromotionData(Hero, Hero.Promote()))),
        ("New hero", () => Show(
            new HeroUnlockedPopupController(), PlayerSystem.Instance.PlayerHeroes.GetLockedHeroes()[0])),
        ("Recruiting", () => Show(new FactionBuildingFullscreenController(), new FactionBuildingFullscreenData(
            "", Building("ArdentLegionHall"), FactionBuildingFullscreenData.ExpectedViewWhenClosed.BuildingInteraction))),
        ("Special operations", () => Show(
            new SpecialOpsBuildingFullscreenController(), new BuildingInteractionPopupData(Building("NewMilitiaComplex")))),
        ("Tasks at a glance", () => Destinations.QueueManager(QueueManagerDefinition.TaskManager)),
        ("Scouts at a glance", () => Destinations.QueueManager(QueueManagerDefinition.ExplorationManager)),
        ("Base at a glance", () => Destinations.QueueManager(QueueManagerDefinition.BaseManager)),
        ("Squads at a glance", ShowSquads),
        ("Missions", Destinations.Missions),
        ("Campaigns", () => Destinations.Missions(new(MissionsFullscreenController.GO_TO_CAMPAIGN_LIST_COMMAND))),
        ("Mission", () => Destinations.Missions(new(MissionsFullscreenController.GO_TO_CAMPAIGN_MISSION_COMMAND, "campaign_1_1"))),
        ("Find an alliance", () => OpenAlliances()),
        ("Alliance", () => OpenAlliances().LoadGuild(SampleGuild())),
        ("New alliance", () => OpenAlliances().LoadCreate()),
        ("Charter of a new alliance", () => OpenAlliances().LoadCharter(null)),
        ("Charter of an alliance", () => OpenAlliances().LoadCharter(SampleGuild())),
        ("Why alliances", () => Show(new JoinGuildPopupController(), new JoinGuildPopupInfo(
            Phrase.Key("GUILD_HUD_NOT_IN_GUILD_WARNING"),
            Phrase.Key("GUILD_CONTINUE_BUTTON_LABEL"),
            JoinGuildPopupController.JoinGuildPopupButtonType.Continue))),
        ("End of an alliance", () => PopupSystem.Instance.ShowCustomPopup(new DisbandGuildConfirmationPopupController())),
        ("Army", () => Show(new OperationsCenterFullscreenController(), new BuildingInteractionPopupData(Building("Barracks")))),
        ("Squad", () => Show(new AttackSquadManagementFullscreenController(), SampleBattle.Against(mission: 17))),
        ("Base defense", () => Show(new DefenseSquadManagementController(), new DefenseSquadManagementControllerData(
            DefenseSquadManagementController.SourceType.BuildingInteraction, Building("Gate")))),
        ("Scouting", () => ScoutPopupController.Open(new Coord(500, 500))),
        ("Go to a place", () => Show(new LocationInputPopupController(), new Vector2(546, 638))),
        ("Who beats whom", () => PopupSystem.Instance.ShowCustomPopup(new RPSInfoPopup())),
        ("Rewards", () => Show(new RewardsSummaryPopupController(), SampleRewards.Few)),
        ("Many rewards", () => Show(new RewardsSummaryPopupController(), SampleRewards.Many)),
        ("One reward", () => Show(new RewardsSummaryPopupController(), SampleRewards.One)),
        ("Prize of a zone", () => Show(new ZoneMasteryRewardSummaryContoller(), new ZoneMasteryRewardSummaryPayload(
            CrateRewards.RecipeAsCrate("zone_group_3_reward", 1), "Hero-Dune", null))),
        ("Reward", () => Show(new RewardItemInspectorPopupController(), new RewardItemInspectorPopupData(
            new CrateRewardItem("speedup_15m", 5, CrateRewardItem.InventoryType)) { ArrowPosition = new(200, 700) })),
        ("Opened crate", () => Show(new CrateScene(), SampleRewards.Opened("supply"))),
        ("Full crate", () => Show(new CrateScene(), SampleRewards.Opened("officer") with { Rewards = SampleRewards.Many.Rewards })),
        ("Celebrated purchase", () => Show(new FXPurchasingFullscreen(), SampleRewards.Opened("supply"))),
        ("Purchase", () => Show(new RewardsPopupController(), SampleRewards.Many)),
        ("Spoils", ShowSpoils),
        ("Squad taken in", () => Show(new RewardsSummaryPopupController(), SampleRewards.Brought)),
        ("Victory", () => FullscreenSystem.Instance?.ShowFullscreen(new VictoryFullscreenController(), SampleBattle.End(isVictory: true))),
        ("Defeat", () => FullscreenSystem.Instance?.ShowFullscreen(new DefeatFullscreenController(), SampleBattle.End(isVictory: false))),
        ("Reward of the day", DailyLoginPopupController.Open),
        ("News of the depots", () => ShowNews(AnnouncementDefinition.WardepotWelcomeAnnouncementKey)),
        ("News of the events", () => ShowNews("events_begin")),
        ("What goes on", () => PromotionalPopupController.Open()),
        ("Buy an item", () => Show(new InventoryBuyConfirmationPopup(), new InventoryBuyConfirmationPopupInfo("speedup_60m"))),
        ("Inventory", () => FullscreenSystem.Instance?.ShowFullscreen(new InventoryFullscreenController())),
        ("VIP", VIPFullscreenController.Open),
        ("VIP points", () => VIPItemsPopupController.Open(InventoryItemDefinition.VIPPointPack)),
        ("VIP time", () => VIPItemsPopupController.Open(InventoryItemDefinition.VIPActivationTime)),
        ("VIP level up", () => PopupSystem.Instance.ShowCustomPopup(new VIPLevelUpPopupController())),
        ("Fit a part", () => ShowPart(InventoryHeroesPartPayload.ActionName.Equip)),
        ("Make a part", () => ShowPart(InventoryHeroesPartPayload.ActionName.Fuse)),
        ("Find a part", () => ShowPart(InventoryHeroesPartPayload.ActionName.GoTo)),
        ("Odds of a crate", ShowOdds),
        ("Special offer", () => Show(new StoreSpecialOfferPopupController(), new StoreSpecialOfferPayload(
            StoreMain.Find(StoreMainDefinition.BundleDepartment)!.SubDepartments[0].Packs.AllPacks[0], ActivePack: true))),
        ("More shops", () => FullscreenSystem.Instance?.ShowFullscreen(new SampleShops())),
        ("Special offer at length", () => SpecialOfferPopupController.Open(
            StoreMain.Find(StoreMainDefinition.BundleDepartment)!.Carousel.AllPacks
                .First(pack => pack.Display.Includes(Manager.ServerNowUtc)))),
        ("Find more", () => Show(
            new InventoryFindMorePopupController(), DefinitionSystem.Instance.GetInventoryItemDefinition("cobalt")!)),
        ("Depot on the map", SampleDepot.ShowOnMap),
        ("Depot", () => SampleDepot.Open()),
        ("Squad for a depot", () => SampleDepot.Open(lane: 0, slot: 2)),
        ("Enemies in a depot", () => SampleDepot.Open(lane: 2, slot: 1)),
        ("Excavations", SampleDepot.ShowExcavations),
        ("Armies at a glance", SampleDepot.ShowArmies),
        ("Letter with pictures", SampleHelp.ShowLetter),
        ("Battle log", SampleReports.ShowLog),
        ("Battle report", SampleReports.ShowRaid),
        ("Report of a defeat", SampleReports.ShowDefeat),
        ("Battle for a depot", SampleReports.ShowDepotBattle),
        ("Hero part", () => Show(
            new PartInspectorTooltipController(), DefinitionSystem.Instance.Tables.HeroParts.Find("charge_nm_1")!)),
    ];

    /// <summary>
    /// Read anew at each use, so this class can be initialised before the definitions are loaded.
    /// </summary>
    static StoreMainDefinition StoreMain => DefinitionSystem.Instance.Tables.StoreMain;

    /// <summary>
    /// Equip, Fuse and GoTo all come with the part charge_nm_2, so the entries that use this differ
    /// in nothing but the action.
    /// </summary>
    static void ShowPart(InventoryHeroesPartPayload.ActionName action) => Show(
        new InventoryHeroesPartPopupController(),
        new InventoryHeroesPartPayload(DefinitionSystem.Instance.Tables.HeroParts.Find("charge_nm_2")!, action));

    /// <summary>
    /// Looks through the shops of the currency department for the first offer that has odds, and
    /// opens the popup about it. The query is lazy and First stops it at the first match, so later
    /// bundles are neither looked up nor made into offers. First throws when nothing matches: the
    /// tables need at least one bundle with odds in this department.
    /// </summary>
    static void ShowOdds()
    {
        var department = StoreMain.Find(StoreMainDefinition.CurrencyDepartment)!;
        // A place in a shop holds only the name of its bundle, so the bundle itself is fetched
        // from StoreBundles. IsUnlimited belongs to the place and not to the bundle, and is taken
        // from there.
        var offers = from shop in department.SubDepartments
                     from place in shop.Bundles
                     let bundle = DefinitionSystem.Instance.Tables.StoreBundles.Find(place.BundleName)
                     select new StoreOffer(bundle, department, shop, place.IsUnlimited, IsSoldOut: false);
        // Bought is an empty action, so nothing happens here when the popup calls it.
        Show(new BundleInfoController { Bought = () => { } }, offers.First(offer => offer.Odds is not null));
    }

    /// <summary>One of his heroes is being repaired.</summary>
    static void ShowSquads()
    {
        // The repair is begun first, so that the squads are shown with the hero already in that
        // state.
        SampleBase.RepairHero();
        Destinations.Squads();
    }

    /// <summary>The army that has won them is still on its way.</summary>
    static void ShowSpoils()
    {
        // The squad is sent before the popup opens, so that it is under way by then. The with
        // expression changes CrateSource in a copy, and SampleRewards.Few stays as it is for the
        // Rewards entry.
        SampleBase.SendSquadHome();
        Show(new RewardsPopupController(), SampleRewards.Few with { CrateSource = RewardsPopupPayload.Source.PvE });
    }

    /// <summary>
    /// The research tree and the research details both start from this tree; the details also need
    /// its slot 3_2_skill. The ! is a promise to the compiler alone, so the key battle has to be in
    /// the definitions.
    /// </summary>
    static ResearchTreeDefinition Battle => DefinitionSystem.Instance.GetResearchTreeDefinition("battle")!;

    /// <summary>
    /// Joins name and level into the key: hero_damage and 5 give hero_damage_5. Each level is a
    /// definition of its own, so name and level have to exist as a pair.
    /// </summary>
    static ResearchDefinition Researched(string research, int level) =>
        DefinitionSystem.Instance.GetResearchDefinition($"{research}_{level}")!;

    /// <summary>
    /// Lets an entry say which page of the research screen it wants: the callback gets the
    /// controller and calls LoadResearchTree, LoadResearchDetails or LoadResearchInfo on it.
    /// </summary>
    static void ShowResearch(Action<ResearchFullscreenController> page)
    {
        var screen = new ResearchFullscreenController();
        FullscreenSystem.Instance?.ShowFullscreen(screen);
        // Comes after the showing, so the page is loaded on top of whatever the screen does as it
        // opens.
        page(screen);
    }

    /// <summary>
    /// The screen is opened with the announcement itself, so the key is resolved here and has to be
    /// a known one, such as events_begin.
    /// </summary>
    static void ShowNews(string key) => AnnouncementsFullscreenController.Open(DefinitionSystem.Instance.GetAnnouncementDefinitionByKey(key)!);

    /// <summary>
    /// Made anew at each call, so the alliance page and the charter get equal data but not the same
    /// object.
    /// </summary>
    static GuildData SampleGuild() => GuildData.Create(
        "Iron Compact", "IRN", "The depot at the river falls tonight. All squads in by eight!", "GB", RecruitmentType.Open);

    /// <summary>
    /// Returns the controller it has shown, so that an entry can go on to LoadGuild, LoadCreate or
    /// LoadCharter. The entry that looks for an alliance ignores it and stays where the screen
    /// opens. LoadCharter gets null for an alliance yet to be founded and the sample for one that
    /// exists.
    /// </summary>
    static GuildsFullscreenController OpenAlliances()
    {
        var screen = new GuildsFullscreenController();
        Show(screen, new GuildsFullscreenController.GuildFullscreenData(ShowGuildWarning: false));
        return screen;
    }

    /// <summary>
    /// Looked up at each use. The level up entry reads it twice and passes the hero with the level
    /// before his present one: at level 8 the second value is 7.
    /// </summary>
    static PlayerHeroData Hero => PlayerSystem.Instance.PlayerHeroes.AllHeroes[0];

    /// <summary>
    /// Takes the key of a definition and not a hero of the player, so one call serves both a hero
    /// he owns, by DefinitionKey, and a locked one, by Key. The controller is returned for
    /// LoadHeroStats, LoadHeroExperience and LoadHeroCollection, which run after it is shown.
    /// </summary>
    static HeroesFullscreenController ShowHero(string key)
    {
        var screen = new HeroesFullscreenController();
        Show(screen, DefinitionSystem.Instance.GetHeroDefinition(key));
        return screen;
    }

    /// <summary>
    /// Takes the first building of the type, however many there are. The type carries no number: it
    /// is Barracks here, whereas the New building entry hands Barracks_0 straight to its screen.
    /// </summary>
    static PlayerBuilding Building(string type) => PlayerSystem.Instance.PlayerHomebase.PlayerBuildingsByType[type][0];

    /// <summary>
    /// T follows from the base class of the screen, so the compiler refuses data of another type,
    /// and the bare null of the Heroes entry still compiles. Without a FullscreenSystem nothing is
    /// shown.
    /// </summary>
    static void Show<T>(Fullscreen<T> screen, T about) => FullscreenSystem.Instance?.ShowFullscreen(screen, about);

    /// <summary>
    /// The type of the first argument picks this overload or the one above. Here a PopupSystem has
    /// to exist already.
    /// </summary>
    static void Show<T>(Popup<T> popup, T about) => PopupSystem.Instance.ShowCustomPopup(popup, about);
}
