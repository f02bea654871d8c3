namespace Kelvarn.Definitions;

/// <summary>
/// Every tuning table of the game. Each load fills a new one, and whoever computes with the rules takes it as an argument. A
/// subject keeps its tables in a part of this class beside its rows.
/// </summary>
public sealed partial class Tables
{
    /// <summary>The settings, read before all others; empty until then.</summary>
    public GameConfigDefinition GameConfig { get; set; } = new();

    /// <summary>
    /// What a load does, in this order: some tables need those before them. The names are those that progress is reported under.
    /// </summary>
    public IReadOnlyList<(string Task, ITuningTable Table)> InOrder =>
    [
        ("Countries", Countries),
        ("Languages", Languages),
        ("Notifications", Notifications),
        ("Mails", Mails),
        ("Tutorial Mails", TutorialMails),
        ("Units", Units),
        ("Troops", Troops),
        ("Troops_Tiers", TroopTiers),
        ("Heroes", Heroes),
        ("Heroes Tiers", HeroTiers),
        ("Experience_levels", ExperienceLevels),
        ("Heroes Levels", HeroLevels),
        ("Heroes Parts", HeroParts),
        ("Heroes Collections", HeroCollections),
        ("Special Abilities", SpecialAbilities),
        ("Inventory Items", InventoryItems),
        ("Hero Damage States", HeroDamageStates),
        ("Commanders", Commanders),
        ("Equipment", Equipment),
        ("Equipment Buffs", EquipmentBuffs),
        ("Fog", Fog),
        ("Research", Research),
        ("ResearchAsset", ResearchAssets),
        ("ResearchTree", ResearchTrees),
        ("ResourceTile", ResourceTiles),
        ("Convoys", Convoys),
        ("PVE Generic", PveGeneric),
        ("Tutorial Battle", TutorialBattle),
        ("Tutorial Map", TutorialMap),
        ("Tutorials", Tutorials),
        ("Tutorial States", TutorialStates),
        ("Objectives", Objectives),
        ("Objective Category", ObjectiveCategories),
        ("Research Bonus", ResearchBonuses),
        ("VIP Levels", VIPLevels),
        ("VIP Bonus", VIPBonuses),
        ("Information", Information),
        ("Bank", Bank),
        ("Maps", Areas),
        ("Map Static Spawns", MapSpawns),
        ("Recipes", Recipes),
        ("Battle Arenas", BattleArenas),
        ("Battle", Battles),
        ("Battle Variation", BattleVariations),
        ("Battle ground", BattleGround),
        ("Special Attacks", SpecialAttacks),
        ("Battle speedups", BattleSpeedups),
        ("Damage Effects", DamageEffects),
        ("Rps Matrix", RPSMatrix),
        ("RPS Types", RPSTypes),
        ("Buffs", Buffs),
        ("Buffs Types", BuffsTypes),
        ("Battle Power Level", BattlePower),
        ("PVP Battle Rewards", PVPBattleRewards),
        ("PVP Rewards Scaling", PVPRewardScaling),
        ("Targeting", Targeting),
        ("Missions", Missions),
        ("Mission Periods", MissionSets),
        ("Point Of Interest", PointsOfInterest),
        ("Lod1 Definitions", Lod1),
        ("Campaign", Campaigns),
        ("CampaignMissions", CampaignMissions),
        ("CampaignTypes", CampaignMissionTypes),
        ("Dialogs", Dialogs),
        ("Monuments", Monuments),
        ("Map Monuments", MapMonuments),
        ("Map Zones", MapZones),
        ("War Depot", WarDepots),
        ("Map War Depots", MapWarDepots),
        ("Lod1 roads", Roads),
        ("Factions", Factions),
        ("Bad Words", BadWords),
        ("Tips", Tips),
        ("Inventory Categories", InventoryCategories),
        ("Inventory Type", InventoryTypes),
        ("Hints", Hints),
        ("Queue Manager", QueueManagers),
        ("SpecialOps", SpecialOps),
        ("RewardBundles", RewardBundles),
        ("Daily Login Reward", DailyLogins),
        ("Login Bonus", LoginBonuses),
        ("Guild Reputation", GuildReputations),
        ("Announcements", Announcements),
        ("AnnouncementTemplates", AnnouncementTemplates),
        ("Tutorial Popups", TutorialPopups),
        ("Tutorial Hints", TutorialHints),
        ("Templates", HeaderTemplates),
        ("Events", Events),
        ("EventsTasks", EventTasks),
        ("EventsMilestones", EventMilestones),
        ("PromoBanners", PromotionalBanners),
        ("BannerPriority", BannerPriorities),
        ("UI Assets", UIAssets),
        ("UI Descriptions", UIDescriptions),
        ("Store Main", StoreMain),
        ("Store Packs", StorePacks),
        ("Store Bundles", StoreBundles),
        ("Store Refreshes", StoreRefreshes),
        ("Flash Sales", FlashSales),
        ("Bundle Drop Rates", BundleDropRates),
        ("Analytic Prices Definitions", AnalyticsPrices),
        ("Leaderboards", Leaderboards),
        ("Leaderboard Tiers", LeaderboardsTiers),
    ];

    /// <summary>The steps of a load, each to be tried even if one before it failed.</summary>
    public IEnumerable<(string Task, Action Load)> LoadTasks(TuningReader tuning) =>
        InOrder.Select(step => (step.Task, (Action)(() => step.Table.Load(tuning, this))));

    /// <summary>Loads everything at once; the first failure ends it.</summary>
    public static Tables Load(TuningReader tuning)
    {
        var tables = new Tables { GameConfig = GameConfigDefinition.Read(tuning) };
        foreach (var (_, load) in tables.LoadTasks(tuning))
            load();
        return tables;
    }
}
