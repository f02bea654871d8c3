namespace Kelvarn.Battle;

using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.AI.Weapons;
using Kelvarn.Definitions;
using Kelvarn.Heroes;

/// <summary>One hero or one troop platoon, ready for battle.</summary>
public sealed class PlatoonData
{
    Ammo ammo = null!;

    /// <summary>The owned hero's id, or a new one.</summary>
    public required string PlatoonId { get; init; }

    /// <summary>The troop or hero key.</summary>
    public required string Name { get; init; }

    public int Level { get; init; }

    public int Tier { get; init; }

    /// <summary>The columns of the field it stands in, one bit each.</summary>
    public int Layer { get; init; }

    public int Count { get; init; } = 1;

    /// <summary>Hit points at the start of the battle.</summary>
    public float InitialHealth { get; init; }

    /// <summary>Hit points at the end, for attacking heroes.</summary>
    public float FinalHealth { get; private set; }

    public required NavData NavData { get; init; }

    /// <summary>Its own: damage buffs change it.</summary>
    public required Ammo Ammo
    {
        get => ammo;
        init => ammo = value;
    }

    public required WeaponData WeaponData { get; init; }

    public required PlatoonMetaData PlatoonMetaData { get; init; }

    public required IBattleStats Stats { get; init; }

    public string NameInternal => $"{Name}_{Level}_{Tier}";

    public void UpdateFinalHealth(float health) => FinalHealth = health;

    /// <summary>A troop platoon; nothing for an unknown troop or tier.</summary>
    /// <param name="health">The health that it has left, 0 to 1.</param>
    /// <param name="bonuses">Those of the platoon's owner.</param>
    public static PlatoonData? FromTroopName(
        ArmyRules rules,
        string troopName,
        int level,
        int tier,
        float health,
        int layer,
        IReadOnlyDictionary<string, float> bonuses)
    {
        var tables = rules.Tables;
        return tables.Troops.Get(troopName) is { } troop && tables.TroopTiers.Get($"{troop.TroopTier}_{tier}") is { } troopTier
            ? FromTroopStats(rules, TroopStats.GetTroopStats(tables, health, troop, level, troopTier, bonuses), troop, layer)
            : null;
    }

    public static PlatoonData FromTroopStats(ArmyRules rules, TroopStats troopStats, TroopDefinition troopDef, int layer) => new()
    {
        PlatoonId = NewId(),
        Name = troopStats.TroopName,
        Level = troopStats.TroopLevel,
        Tier = troopStats.TroopTier,
        Layer = layer,
        InitialHealth = troopStats.TroopHitPoints,
        NavData = troopDef.ToNavData(troopStats),
        Ammo = troopDef.ToAmmo(troopStats),
        WeaponData = troopDef.ToWeaponData(troopStats, rules.TroopClassesCount),
        PlatoonMetaData = troopDef.ToPlatoonMetaData(),
        Stats = troopStats,
    };

    /// <summary>A hero that nobody owns. Its rows have to exist.</summary>
    /// <param name="health">The health that it has left, 0 to 1.</param>
    /// <param name="bonuses">Those of the hero's side.</param>
    public static PlatoonData FromHeroKey(
        ArmyRules rules,
        string heroKey,
        int level,
        int tier,
        int collection,
        IReadOnlyList<bool>? activeParts,
        float health,
        int layer,
        IReadOnlyDictionary<string, float> bonuses) =>
        FromHeroData(rules, NewId(), heroKey, level, tier, collection, activeParts, health, layer, bonuses);

    /// <summary>The same for a hero with an id.</summary>
    public static PlatoonData FromHeroData(
        ArmyRules rules,
        string id,
        string heroKey,
        int level,
        int tier,
        int collection,
        IReadOnlyList<bool>? activeParts,
        float health,
        int layer,
        IReadOnlyDictionary<string, float> bonuses)
    {
        var stats = HeroStats.GetHeroStats(rules.Tables, heroKey, level, tier, collection, activeParts, health, bonuses);
        return FromHeroStats(rules, id, stats, rules.Tables.Heroes.Get(heroKey)!, layer);
    }

    public static PlatoonData FromHeroStats(ArmyRules rules, string id, HeroStats stats, HeroDefinition hero, int layer) => new()
    {
        PlatoonId = id,
        Name = stats.HeroKey,
        Level = stats.HeroLevel,
        Tier = stats.HeroTier,
        Layer = layer,
        InitialHealth = stats.HeroHitPoints,
        NavData = hero.ToNavData(stats),
        Ammo = hero.ToAmmo(stats),
        WeaponData = hero.ToWeaponData(stats, rules.HeroClassesCount),
        PlatoonMetaData = hero.ToPlatoonMetaData(),
        Stats = stats,
    };

    /// <summary>The same platoon with ammunition of its own.</summary>
    public PlatoonData Copy()
    {
        var copy = (PlatoonData)MemberwiseClone();
        copy.ammo = ammo.Copy();
        return copy;
    }

    static string NewId() => Guid.NewGuid().ToString();
}

/// <summary>A special attack that was used in a battle.</summary>
public sealed record SpecialsUsed(string InstanceId, string NameInternal);

/// <summary>A platoon of vehicles that fought, and what is left of it.</summary>
public sealed record TankPlatoonsUsed(PlatoonData PlatoonInfo, float Health, float MaxHealth);

/// <summary>A platoon of infantry that fought, and how many fell.</summary>
public sealed record UnitPlatoonsUsed(PlatoonData PlatoonInfo, int Casualties);
