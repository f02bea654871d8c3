/*
 * Answers questions about troops, units, heroes, abilities and battles from the tables held in
 * Tables. Most methods are a single lookup whose null result the caller must handle. Some go
 * through a second index of the table instead, such as Highest, ByFaction or ByBlueprint, and
 * these take a different kind of key. Settings that exist once, such as battle power and PVP
 * rewards, take no key.
 */
namespace Kelvarn.Systems;

using Kelvarn.Definitions;

/// <summary>Who fights, where, and by which rules.</summary>
public sealed partial class DefinitionSystem
{
    public TroopDefinition? GetTroopDefinition(string key) => Tables.Troops.Get(key);

    public IReadOnlyDictionary<string, TroopDefinition> GetAllTroopDefinitions() => Tables.Troops;

    /// <summary>
    /// The argument is a faction, not a troop key, and the result is declared as a list that is
    /// never null, unlike the single lookups.
    /// </summary>
    public IReadOnlyList<TroopDefinition> GetTroopDefinitionsByFaction(string faction) => Tables.Troops.ByFaction.Get(faction);

    public TroopTierDefinition? GetTroopTierDefinition(string key) => Tables.TroopTiers.Get(key);

    public SpecialOpsSetDefinition GetSpecialOpsSetDefinition() => Tables.SpecialOps;

    public FactionDefinition? GetFactionDefinition(string key) => Tables.Factions.Get(key);

    public IReadOnlyDictionary<string, FactionDefinition> GetFactionDefinitions() => Tables.Factions;

    public UnitDefinition? GetUnitDefinition(string key) => Tables.Units.Get(key);

    /// <summary>
    /// Reads the same table with the same key as GetUnitDefinition, but also passes this method's
    /// name to the lookup. With nameof, that name follows a rename of the method.
    /// </summary>
    public UnitDefinition? GetSharedUnitDefinition(string key) => Tables.Units.Get(key, nameof(GetSharedUnitDefinition));

    /// <summary>
    /// Expects a unit type, because Highest holds one unit for each type; a key meant for
    /// GetUnitDefinition belongs to the other index.
    /// </summary>
    public UnitDefinition? GetMaxLevelUnitDefinition(string type) => Tables.Units.Highest.Get(type);

    public IReadOnlyDictionary<string, UnitDefinition> GetUnitDefinitions() => Tables.Units;

    public IReadOnlyDictionary<string, UnitDefinition> GetMaxLevelUnitDefinitions() => Tables.Units.Highest.All;

    public HeroDefinition? GetHeroDefinition(string key) => Tables.Heroes.Get(key);

    public IReadOnlyDictionary<string, HeroDefinition> GetAllHeroDefinitions() => Tables.Heroes;

    public IReadOnlyDictionary<string, HeroDefinition> GetCollectibleHeroesDefinitions() => Tables.Heroes.Collectible;

    /// <summary>
    /// Finds the hero through a separate index on blueprint ids, so hero keys don't belong here.
    /// </summary>
    public HeroDefinition? GetHeroDefinitionByBlueprint(string blueprintId) => Tables.Heroes.ByBlueprint.Get(blueprintId);

    public HeroLevelDefinition? GetHeroLevelDefinition(string key) => Tables.HeroLevels.Get(key);

    public IReadOnlyDictionary<string, HeroLevelDefinition> GetAllHeroLevelDefinition() => Tables.HeroLevels;

    public IReadOnlyDictionary<string, HeroLevelDefinition> GetMaxHeroLevelDefinitions() => Tables.HeroLevels.Highest.All;

    public HeroTierDefinition? GetHeroTierDefinition(string key) => Tables.HeroTiers.Get(key);

    /// <summary>The highest tier of a family, 0 for one without tiers.</summary>
    public int GetMaxHeroTierDefinition(string tierType) => Tables.HeroTiers.Values
        .Where(tier => tier.TierType == tierType).Select(tier => tier.TierLevel).DefaultIfEmpty().Max();

    public HeroDamageStateDefinition? GetHeroDamageStateDefinition(string stateName) => Tables.HeroDamageStates.Get(stateName);

    /// <summary>
    /// The whole set of tables is handed over because the choice of state is made in
    /// HeroDamageStateDefinition, not by a key lookup here.
    /// </summary>
    public HeroDamageStateDefinition? GetHeroDamageStateDefinitionByPercent(float percent) =>
        HeroDamageStateDefinition.GetByPercent(Tables, percent);

    public SpecialAbilityDefinition? GetSpecialAbilityDefinition(string key) => Tables.SpecialAbilities.Get(key);

    public SpecialAbilityDefinition? GetSharedSpecialAbilityDefinition(string key) =>
        Tables.SpecialAbilities.Get(key, nameof(GetSharedSpecialAbilityDefinition));

    public IReadOnlyList<SpecialAbilityDefinition> GetAllSpecialAbilityDefinitions() => Tables.SpecialAbilities.Values;

    public BattleArenaDefinition? GetBattleArenaDefinition(string key) => Tables.BattleArenas.Get(key);

    public IReadOnlyDictionary<string, BattleArenaDefinition> GetAllBattleArenaDefinition() => Tables.BattleArenas;

    /// <summary>
    /// Returns what Instance() makes of the table entry, not the entry itself, and skips that call
    /// when the key finds nothing. GetAllBattleDefinition hands out the entries without this step,
    /// so the two are not interchangeable.
    /// </summary>
    public BattleDefinition? GetBattleDefinition(string key) => Tables.Battles.Get(key)?.Instance();

    public IReadOnlyDictionary<string, BattleDefinition> GetAllBattleDefinition() => Tables.Battles;

    public BattlePowerDefinition GetBattlePowerDefinition() => Tables.BattlePower;

    public BattleSpeedup? GetBattleSpeedup(string key) => Tables.BattleSpeedups.Get(key);

    /// <summary>
    /// The order comes from the table's Sorted list; nothing is sorted here.
    /// </summary>
    public IReadOnlyList<BattleSpeedup> GetBattleSpeedups() => Tables.BattleSpeedups.Sorted;

    public PVPBattleRewards GetPVPBattleRewards() => Tables.PVPBattleRewards;

    public PVPRewardScaling GetPVPRewardScaling() => Tables.PVPRewardScaling;

    public TutorialBattleDefinition? GetBattleTutorialDefinition() => Tables.TutorialBattle.Definition;
}
