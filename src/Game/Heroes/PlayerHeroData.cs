namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Systems;

/// <summary>A hero of the player as he was told last. Every change of the player brings new ones: keep their ids instead.</summary>
public sealed class PlayerHeroData
{
    readonly HeroDefinition? definition;

    public PlayerHeroData(OwnedHero hero)
        : this(
            hero.InstanceId,
            hero.Type,
            hero.Health,
            hero.GasPoints,
            hero.Tier,
            hero.XP,
            HeroTraining.GetLevel(Tables, hero.XP),
            HeroStates.ParseHeroState(hero.State),
            hero.Collection ?? HeroCollection.GetDefaultHeroCollection(0))
    {
    }

    public PlayerHeroData(
        string instanceId,
        string definitionKey,
        float normalizedHP,
        float gasPoints,
        int tier,
        int xp,
        int level,
        HeroState state,
        HeroCollection collection)
    {
        (InstanceId, DefinitionKey, Collection) = (instanceId, definitionKey, collection);
        definition = Tables.Heroes.Get(definitionKey);
        UpdateHeroData(normalizedHP, gasPoints, tier, xp, level, state);
    }

    public string InstanceId { get; }

    public string DefinitionKey { get; }

    public string LevelDefinitionKey => $"{DefinitionKey}_{Level}";

    public string TierDefinitionKey => $"{definition?.TierType}_{Tier}";

    public string CollectionDefinitionKey => $"{definition?.CollectionType}_{Collection.Level}";

    /// <summary>The health that it has left, from 0 to 1.</summary>
    public float NormalizedHP { get; private set; }

    public float GasPoints { get; private set; }

    public int Tier { get; private set; }

    public int XP { get; private set; }

    public int Level { get; private set; }

    public HeroState State { get; private set; }

    public HeroCollection Collection { get; private set; }

    static Tables Tables => DefinitionSystem.Instance.Tables;

    static PlayerSystem Player => PlayerSystem.Instance;

    public void UpdateHeroData(float hp, float gp, int tier, int xp, int level, HeroState state) =>
        (NormalizedHP, GasPoints, Tier, XP, Level, State) = (hp, gp, tier, xp, level, state);

    /// <summary>Whoever is too badly damaged has to be repaired first.</summary>
    public bool CanFight() => HeroDamageStateDefinition.CanFight(Tables, NormalizedHP);

    public bool IsHeroRepairRequired() => NormalizedHP < 1;

    /// <summary>Whether it is well, and the player has the dog tags for its next tier.</summary>
    public bool CanBePromoted() =>
        !IsHeroRepairRequired()
        && definition is not null
        && HeroPromotion.IsReady(Tables, definition, Tier, Player.PlayerInventory.GetItemCount(definition.BlueprintId));

    public bool IsDefenseOnly() => definition?.DefenseOnly == true;

    /// <summary>Whether what the player has for it would raise it by a level.</summary>
    public bool CanTrainHero()
    {
        var experience = Player.PlayerInventory.GetOwnedInventoryItemsByType(InventoryItemDefinition.XPBoost).Values
            .Sum(item => item.Count * (item.GetDefinition()?.Value ?? 0));
        return Level < GetMaxPossibleLevel(experience, HeroTraining.GetMaxLevel(Tables, Player.PlayerPower.PlayerLevel));
    }

    public int GetMaxPossibleLevel(long availableExperienceFromBoosts, int maxLevel) => Math.Min(
        HeroTraining.GetMaxPossibleLevel(Tables, Level, XP, availableExperienceFromBoosts, maxLevel), Player.PlayerPower.PlayerLevel);

    public List<InventoryItem> GetRepairCost() => definition is null
        ? []
        : HeroRepairRules.GetCost(
            Tables, definition, Level, NormalizedHP, Player.PlayerBonuses.Bonuses, Player.PlayerBuffs.Buffs);

    /// <param name="repairTimeSeconds">What the repair takes everybody.</param>
    /// <returns>Milliseconds.</returns>
    public long GetRepairTime(long repairTimeSeconds) => definition is null
        ? repairTimeSeconds * 1000
        : HeroRepairRules.GetMilliseconds(Tables, definition, repairTimeSeconds, Player.PlayerBonuses.Bonuses);

    /// <summary>What its repair takes everybody in a building of this level, in seconds.</summary>
    public long GetBaseRepairTime(TuningBuildingLevel building)
    {
        var stats = HeroStats.GetHeroStats(this);
        return HeroRepairRules.GetSeconds(
            Tables,
            Player.PlayerHeroes.HeroesByInstanceId.Count,
            NormalizedHP,
            stats.MaxHeroHitPoints - stats.HeroHitPoints,
            building.RepairHealthPerSecond);
    }

    /// <summary>A lesson fits a part.</summary>
    internal void Fill(int slot) => Collection = Collection.Fill(slot);
}
