/*
 * Works out the battle numbers of one troop platoon from its definition, level, tier and the
 * owner's bonuses. The short GetTroopStats looks up the tier and passes full health to the long
 * one, which does the work. That one scales each base value by level and tier, applies the
 * matching bonus and fills a record. Damage per second and power come last, because they are
 * reckoned from the filled record. The Calculate methods are plain formulas without state.
 */
namespace Kelvarn.Battle;

using Kelvarn.Definitions;

/// <summary>The numbers of one troop platoon at a level and tier.</summary>
public sealed record TroopStats : IBattleStats
{
    public string TroopName { get; init; } = "";

    public int TroopLevel { get; init; }

    public int TroopTier { get; init; }

    /// <summary>
    /// Level comes before tier: a troop "Rifle" of level 3 and tier 2 has the key "Rifle_3_2".
    /// </summary>
    public string TroopKey => $"{TroopName}_{TroopLevel}_{TroopTier}";

    /// <summary>
    /// Stays 0 in the first record that GetTroopStats builds and is set only in the copy that it
    /// returns, as is TroopPower.
    /// </summary>
    public int TroopDPS { get; init; }

    public int TroopPower { get; init; }

    /// <summary>Always 0: troops have no ability to charge.</summary>
    public int TroopChargePowerMod => 0;

    /// <summary>Shots a second: the mean of the two bounds.</summary>
    public float TroopFireRate { get; init; }

    /// <summary>
    /// The definition's lower bound, already scaled by the attack speed.
    /// </summary>
    public float TroopFireRateMin { get; init; }

    public float TroopFireRateMax { get; init; }

    public float Damage { get; init; }

    public float AttackSpeed { get; init; }

    public float HitPoints { get; init; }

    public float Speed { get; init; }

    public float TurnSpeed { get; init; }

    public float CriticalChance { get; init; }

    /// <summary>
    /// A factor with the normal hit included: 1.5 means half as much again.
    /// </summary>
    public float CriticalDamageModifier { get; init; }

    /// <summary>
    /// Built on the damage before its "Damage" bonus, so only the "CriticalDamage" bonus raises it.
    /// </summary>
    public float CriticalDamage { get; init; }

    /// <summary>What its ammunition deals.</summary>
    public float BaseDamage { get; init; }

    public float DamageSpread { get; init; }

    public float BonusDamage { get; init; }

    /// <summary>What it enters the battle with.</summary>
    public float TroopHitPoints { get; init; }

    public float MaxTroopHitPoints { get; init; }

    /// <summary>
    /// A share from 0 to 1, not 0 to 100: 200 full hit points at 0.25 enter the battle as 50.
    /// </summary>
    public float TroopHealthPercent { get; init; }

    BattleStatType IBattleStats.Type => BattleStatType.Troop;

    float IBattleStats.Power => TroopPower;

    float IBattleStats.HealthPercent => TroopHealthPercent;

    /// <summary>The numbers of a healthy platoon. The tier has to exist.</summary>
    public static TroopStats GetTroopStats(
        Tables tables, TroopDefinition troopDef, int troopLevel, int troopTier, IReadOnlyDictionary<string, float> bonusData) =>
        GetTroopStats(tables, 1, troopDef, troopLevel, tables.TroopTiers.Get($"{troopDef.TroopTier}_{troopTier}")!, bonusData);

    /// <param name="healthPercent">The health that it has left, 0 to 1.</param>
    /// <param name="bonusData">The bonuses of the platoon's owner.</param>
    public static TroopStats GetTroopStats(
        Tables tables,
        float healthPercent,
        TroopDefinition troopDef,
        int troopLevel,
        TroopTierDefinition troopTierDef,
        IReadOnlyDictionary<string, float> bonusData)
    {
        // Looked up once for this troop's properties; each Apply below then picks its bonus by
        // name.
        var bonuses = BattleBonuses.Find(tables, "Troop", troopDef.Properties, bonusData);
        // Kept without a bonus, since both the normal and the critical damage start from it and
        // each applies its own.
        var damage = Raise(troopDef.DamageLevelStep, troopDef.Damage, troopTierDef.Damage);
        var attackSpeed = bonuses.Apply(
            Raise(troopDef.AttackSpeedLevelStep, troopDef.AttackSpeed, troopTierDef.AttackSpeed), "AttackSpeed");
        var criticalDamageModifier = CalculateCriticalDamageModifier(
            troopDef.CriticalDamage,
            CalculateLevelValue(troopDef.CriticalDamageLevelStep, troopLevel),
            troopTierDef.CriticalDamage);
        // The bonus on hit points goes by the name "Health".
        var hitPoints = bonuses.Apply(
            Raise(troopDef.HitPointsLevelStep, troopDef.HitPoints, troopTierDef.HitPoints), "Health");
        // Attack speed counts in thousandths on top of 1. With 250 the factor is 1.25, so bounds
        // of 2 and 4 become 2.5 and 5, and the mean rate is 3.75. An attack speed of 0 leaves the
        // bounds as they are.
        var fireRateFactor = attackSpeed / 1000 + 1;
        var (fireRateMin, fireRateMax) = (troopDef.FireRateMin * fireRateFactor, troopDef.FireRateMax * fireRateFactor);

        var stats = new TroopStats
        {
            TroopName = troopDef.TroopName,
            TroopLevel = troopLevel,
            TroopTier = troopTierDef.TierLevel,
            Damage = bonuses.Apply(damage, "Damage"),
            BaseDamage = bonuses.Apply(damage, "Damage"),
            DamageSpread = troopDef.DamageSpread,
            HitPoints = hitPoints,
            AttackSpeed = attackSpeed,
            Speed = bonuses.Apply(Raise(troopDef.SpeedLevelStep, troopDef.Speed, troopTierDef.Speed), "Speed"),
            TurnSpeed = bonuses.Apply(
                Raise(troopDef.TurnSpeedLevelStep, troopDef.TurnSpeed, troopTierDef.TurnSpeed), "TurnSpeed"),
            CriticalChance = bonuses.Apply(
                CalculateCriticalChance(
                    troopDef.CriticalChance,
                    CalculateLevelValue(troopDef.CriticalChanceLevelStep, troopLevel),
                    troopTierDef.CriticalChance),
                "CriticalChance"),
            CriticalDamageModifier = criticalDamageModifier,
            CriticalDamage = bonuses.Apply(damage * criticalDamageModifier, "CriticalDamage"),
            MaxTroopHitPoints = hitPoints,
            TroopHealthPercent = healthPercent,
            TroopHitPoints = hitPoints * healthPercent,
            TroopFireRateMin = fireRateMin,
            TroopFireRateMax = fireRateMax,
            TroopFireRate = (fireRateMin + fireRateMax) * 0.5f,
        };
        // DamagePerSecond reads the finished record, so this can't move into the initializer
        // above. The power is given the full hit points, not those that are left.
        var dps = BattlePower.DamagePerSecond(stats, stats.TroopFireRate);
        return stats with { TroopDPS = dps, TroopPower = BattlePower.Of(tables.GameConfig, dps, hitPoints) };

        // Takes the level from the enclosing call, so that each stat names only its step, base and
        // tier.
        float Raise(float step, float value, float tier) =>
            CalculateTroopStat(value, CalculateLevelValue(step, troopLevel), tier);
    }

    /// <summary>
    /// The level adds to 1 while the tier multiplies: base 100, level value 0.5 and tier 1.2 give
    /// 1.5 * 100 * 1.2 = 180. A tier value of 0 makes the whole stat 0, so a neutral tier holds 1.
    /// </summary>
    public static float CalculateTroopStat(float troopValue, float troopLevelValue, float troopTierValue) =>
        (troopLevelValue + 1) * troopValue * troopTierValue;

    /// <summary>
    /// Level 1 already counts one step; only level 0 leaves the base value alone.
    /// </summary>
    public static float CalculateLevelValue(float stepValue, int level) => level * stepValue;

    /// <summary>
    /// Chances add up instead of multiplying, so a neutral tier holds 0 here, and a troop with no
    /// chance of its own can still gain one.
    /// </summary>
    public static float CalculateCriticalChance(float troopChance, float troopLevelChance, float troopTierChance) =>
        troopLevelChance + troopChance + troopTierChance;

    /// <summary>
    /// With base 0.5, level 0.1 and tier 0.2 this gives 1.3 * 0.5 + 1 = 1.65. A base of 0 gives 1
    /// whatever the level and tier, so a critical hit then adds nothing.
    /// </summary>
    public static float CalculateCriticalDamageModifier(float criticalBaseMod, float troopLevelMod, float troopTierMod) =>
        (troopLevelMod + troopTierMod + 1) * criticalBaseMod + 1;
}
