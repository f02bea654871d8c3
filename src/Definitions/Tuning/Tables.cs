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
    static readonly (string Task, Func<Tables, ITuningTable> Table)[] inOrder =
    [
        ("Countries", tables => tables.Countries),
        ("Languages", tables => tables.Languages),
        ("Notifications", tables => tables.Notifications),
        ("Units", tables => tables.Units),
        ("Troops", tables => tables.Troops),
        ("Troops_Tiers", tables => tables.TroopTiers),
        ("Heroes", tables => tables.Heroes),
        ("Heroes Tiers", tables => tables.HeroTiers),
        ("Experience_levels", tables => tables.ExperienceLevels),
        ("Heroes Levels", tables => tables.HeroLevels),
        ("Heroes Parts", tables => tables.HeroParts),
        ("Heroes Collections", tables => tables.HeroCollections),
        ("Special Abilities", tables => tables.SpecialAbilities),
        ("Inventory Items", tables => tables.InventoryItems),
        ("Hero Damage States", tables => tables.HeroDamageStates),
        ("Research", tables => tables.Research),
        ("ResearchAsset", tables => tables.ResearchAssets),
        ("ResearchTree", tables => tables.ResearchTrees),
        ("Convoys", tables => tables.Convoys),
        ("Tutorial Battle", tables => tables.TutorialBattle),
        ("Objectives", tables => tables.Objectives),
        ("Objective Category", tables => tables.ObjectiveCategories),
        ("Research Bonus", tables => tables.ResearchBonuses),
        ("VIP Levels", tables => tables.VIPLevels),
        ("VIP Bonus", tables => tables.VIPBonuses),
        ("Information", tables => tables.Information),
        ("Bank", tables => tables.Bank),
        ("Recipes", tables => tables.Recipes),
        ("Battle Arenas", tables => tables.BattleArenas),
        ("Battle", tables => tables.Battles),
        ("Battle speedups", tables => tables.BattleSpeedups),
        ("Damage Effects", tables => tables.DamageEffects),
        ("Rps Matrix", tables => tables.RPSMatrix),
        ("RPS Types", tables => tables.RPSTypes),
        ("Buffs", tables => tables.Buffs),
        ("Buffs Types", tables => tables.BuffsTypes),
        ("Battle Power Level", tables => tables.BattlePower),
        ("PVP Battle Rewards", tables => tables.PVPBattleRewards),
        ("PVP Rewards Scaling", tables => tables.PVPRewardScaling),
        ("Targeting", tables => tables.Targeting),
        ("Lod1 Definitions", tables => tables.Lod1),
        ("Dialogs", tables => tables.Dialogs),
        ("Monuments", tables => tables.Monuments),
        ("Lod1 roads", tables => tables.Roads),
        ("Factions", tables => tables.Factions),
        ("Bad Words", tables => tables.BadWords),
        ("Tips", tables => tables.Tips),
        ("Inventory Categories", tables => tables.InventoryCategories),
        ("Inventory Type", tables => tables.InventoryTypes),
        ("Hints", tables => tables.Hints),
    ];

    /// <summary>The steps of a load, each to be tried even if one before it failed.</summary>
    public IEnumerable<(string Task, Action Load)> LoadTasks(TuningReader tuning) =>
        inOrder.Select(step => (step.Task, (Action)(() => step.Table(this).Load(tuning))));

    /// <summary>Loads everything at once; the first failure ends it.</summary>
    public static Tables Load(TuningReader tuning)
    {
        var tables = new Tables { GameConfig = GameConfigDefinition.Read(tuning) };
        foreach (var (_, load) in tables.LoadTasks(tuning))
            load();
        return tables;
    }
}
