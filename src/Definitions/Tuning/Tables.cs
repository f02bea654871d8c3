/*
 * Holds the tables and the settings of one load and runs that load. InOrder lists the steps,
 * LoadTasks wraps each in an action that does nothing until it is called, and Load reads the
 * settings and then calls the actions one after another. The actions fill the tables of the
 * instance they were made from, and each table receives that instance, so it can look into those
 * filled before it. Whoever calls LoadTasks directly has to set GameConfig first and decide what a
 * failed step means. Within a step with two tables, a failure in the first skips the second.
 */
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
    public IReadOnlyList<(string Task, ITuningTable[] Tables)> InOrder =>
    [
        ("Countries", [Countries]),
        ("Languages", [Languages]),
        ("Announcements", [Announcements]),
        ("Notifications", [Notifications]),
        ("Units", [Units]),
        ("Troops", [Troops]),
        ("Troops_Tiers", [TroopTiers]),
        ("SpecialOps", [SpecialOps]),
        ("Heroes", [Heroes]),
        ("Heroes Tiers", [HeroTiers]),
        ("Experience_levels", [ExperienceLevels]),
        ("Heroes Levels", [HeroLevels]),
        ("Heroes Parts", [HeroParts]),
        ("Heroes Collections", [HeroCollections]),
        ("Mailbox Rewards", [MailboxRewards]),
        ("Special Abilities", [SpecialAbilities]),
        ("Inventory Items", [InventoryItems]),
        ("Hero Damage States", [HeroDamageStates]),
        ("RewardBundles", [RewardBundles]),
        ("Login Bonus", [LoginBonuses]),
        ("Fog", [Fog]),
        ("Research", [Research]),
        ("ResearchAsset", [ResearchAssets]),
        ("ResearchTree", [ResearchTrees]),
        ("Special Attacks", [SpecialAttacks]),
        ("ResourceTile", [ResourceTiles]),
        ("Convoys", [Convoys]),
        ("Equipment", [Equipment]),
        ("Commanders", [Commanders]),
        ("PVE Generic", [PveGeneric]),
        ("Tutorial Battle", [TutorialBattle]),
        ("Tutorial Map", [TutorialMap]),
        ("Tutorials", [Tutorials, TutorialStates]),
        ("Equipment Buffs", [EquipmentBuffs]),
        ("Alliance Roles", [AllianceRoles]),
        ("UI Assets", [UIAssets]),
        ("Description", [UIDescriptions]),
        ("Objectives", [Objectives]),
        ("Objective Category", [ObjectiveCategories]),
        ("Research Bonus", [ResearchBonuses]),
        ("VIP Levels", [VIPLevels]),
        ("VIP Bonus", [VIPBonuses]),
        ("Information", [Information]),
        ("Store Bundles", [StoreBundles]),
        ("Store Refreshes", [StoreRefreshes]),
        ("Store Packs", [StorePacks]),
        ("Store Main", [StoreMain]),
        ("Flash Sales", [FlashSales]),
        ("Bank", [Bank]),
        ("Templates", [HeaderTemplates]),
        ("AnnouncementTemplates", [AnnouncementTemplates]),
        ("Maps", [Areas]),
        ("Map Static Spawns", [MapSpawns]),
        ("Recipes", [Recipes]),
        ("Battle Arenas", [BattleArenas, BattleGround]),
        ("Battle", [Battles]),
        ("Battle Variation", [BattleVariations]),
        ("Battle speedups", [BattleSpeedups]),
        ("Damage Effects", [DamageEffects]),
        ("Rps Matrix", [RPSMatrix]),
        ("RPS Types", [RPSTypes]),
        ("Leaderboards", [Leaderboards]),
        ("Leaderboard Tiers", [LeaderboardsTiers]),
        ("Buffs", [Buffs]),
        ("Buffs Types", [BuffsTypes]),
        ("Battle Power Level", [BattlePower]),
        ("PVP Battle Rewards", [PVPBattleRewards]),
        ("PVP Rewards Scaling", [PVPRewardScaling]),
        ("Targeting", [Targeting]),
        ("Missions", [Missions]),
        ("Mission Periods", [MissionSets]),
        ("Queue Manager", [QueueManagers]),
        ("Daily Login Reward", [DailyLogins]),
        ("Mails", [Mails]),
        ("Tutorial Mails", [TutorialMails]),
        ("Tutorial Popups", [TutorialPopups]),
        ("Tutorial Hints", [TutorialHints]),
        ("Bundle Drop Rates", [BundleDropRates]),
        ("Point Of Interest", [PointsOfInterest]),
        ("Guild Definitions", [GuildReputations, GuildReputationCooldowns]),
        ("Lod1 Definitions", [Lod1]),
        ("Analytic Prices Definitions", [AnalyticsPrices]),
        ("Campaign", [Campaigns]),
        ("CampaignMissions", [CampaignMissions]),
        ("CampaignTypes", [CampaignMissionTypes]),
        ("Events", [Events]),
        ("EventsTasks", [EventTasks]),
        ("EventsMilestones", [EventMilestones]),
        ("BannerPriority", [BannerPriorities]),
        ("PromoBanners", [PromotionalBanners]),
        ("Dialogs", [Dialogs]),
        ("Monuments", [Monuments]),
        ("Map Monuments", [MapMonuments]),
        ("Map Zones", [MapZones]),
        ("War Depot", [WarDepots]),
        ("Map War Depots", [MapWarDepots]),
        ("Lod1 roads", [Roads]),
        ("Factions", [Factions]),
        ("Bad Words", [BadWords]),
        ("Tips", [Tips]),
        ("Hints", [Hints]),
        ("Inventory Categories", [InventoryCategories]),
        ("Inventory Type", [InventoryTypes]),
    ];

    /// <summary>The steps of a load, each to be tried even if one before it failed.</summary>
    public IEnumerable<(string Task, Action Load)> LoadTasks(TuningReader tuning) =>
        InOrder.Select(step => (step.Task, (Action)(() => Array.ForEach(step.Tables, table => table.Load(tuning, this)))));

    /// <summary>Loads everything at once; the first failure ends it.</summary>
    public static Tables Load(TuningReader tuning)
    {
        // The settings have to be in place before the first action runs, because each table's Load
        // gets this object and may rely on them. LoadTasks doesn't read them itself. If reading
        // them throws, no table is touched.
        var tables = new Tables { GameConfig = GameConfigDefinition.Read(tuning) };
        // Each action finishes before the next is taken, which keeps the order of InOrder: units
        // are filled before troops, and troops before their tiers. Nothing is caught here, so an
        // exception leaves the method and the remaining steps don't run. A caller that wants them
        // tried regardless goes through LoadTasks and catches around each action. The names of the
        // steps serve only such callers and are dropped here.
        foreach (var (_, load) in tables.LoadTasks(tuning))
            load();
        // Reached only when all steps have ended without an exception. After a failure the caller
        // gets the exception and no half-filled object, so tables that it holds from an earlier
        // load stay usable as they were.
        return tables;
    }
}
