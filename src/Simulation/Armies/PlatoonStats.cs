/*
 * Computes the strength of a platoon from one unit's row, the number of units and the owner's
 * bonuses. GetPlatoonStats copies the row through the constructor, applies the bonuses to the
 * single unit, and only then derives the platoon's totals, which therefore include them. Members
 * whose names start with Platoon describe all units together, and Damage, HitPoints and the like a
 * single one. During battle GetDeployedTroops turns remaining health into visible figures,
 * rounding up so that a platoon with any health left still shows one.
 */
namespace Kelvarn.Battle;

using Kelvarn.Definitions;
using static FormattableString;

/// <summary>The numbers of a platoon of units, of each and of all together.</summary>
public sealed record PlatoonStats : IBattleStats
{
    /// <summary>One unit without bonuses.</summary>
    public PlatoonStats(UnitDefinition unitDef)
    {
        Damage = unitDef.Damage;
        HitPoints = unitDef.HitPoints;
        AttackSpeed = unitDef.AttackSpeed;
        Speed = unitDef.Speed;
        TurnSpeed = unitDef.TurnSpeed;
        CriticalChance = unitDef.CriticalChance;
        DamageSpread = unitDef.DamageSpread;
        BaseAttacksPerSecond = unitDef.BaseAttackPerSeconds;
        // Reads Damage, so it must follow that assignment: 40 damage with a critical value of 0.5
        // gives 60. A later copy does not recompute it, so a "Damage" bonus leaves it alone and
        // only "Critical_Damage" raises it.
        CriticalDamage = Damage * (unitDef.CriticalDamage + 1);
        UnitType = unitDef.Type;
        MaxDeployedTroops = unitDef.BattlePlatoonSize;
    }

    /// <summary>
    /// The totals stay 0 on an instance that comes straight from the constructor; GetPlatoonStats
    /// fills them.
    /// </summary>
    public float PlatoonPower { get; init; }
    public float PlatoonAttacksPerSecond { get; init; }
    public float PlatoonDPS { get; init; }
    public float PlatoonDamage { get; init; }
    public float PlatoonCriticalDamage { get; init; }
    public float PlatoonHitPoints { get; init; }
    public float PlatoonMaxHitPoints { get; init; }

    public float Damage { get; init; }
    public float BaseAttacksPerSecond { get; init; }
    public float AttackSpeed { get; init; }
    public float HitPoints { get; init; }
    public float Speed { get; init; }
    public float TurnSpeed { get; init; }
    public float CriticalChance { get; init; }
    /// <summary>
    /// The interface asks for it, but the row's modifier is already worked into CriticalDamage.
    /// </summary>
    public float CriticalDamageModifier => 0;
    public float CriticalDamage { get; init; }
    public float DamageSpread { get; init; }

    /// <summary>
    /// Only the constructor can set this, and copies made by "with" carry it along unchanged.
    /// </summary>
    public string UnitType { get; }
    public int TroopCount { get; init; }
    public int MaxTroopCount { get; init; }

    /// <summary>How many figures show a whole platoon.</summary>
    public int MaxDeployedTroops { get; }

    BattleStatType IBattleStats.Type => BattleStatType.Troop;

    float IBattleStats.Power => PlatoonPower;

    /// <summary>
    /// Health is expressed through the troop count instead, so the share is fixed at full.
    /// </summary>
    float IBattleStats.HealthPercent => 1;

    /// <summary>A platoon of so many units, for somebody with these bonuses.</summary>
    public static PlatoonStats GetPlatoonStats(
        Tables tables, UnitDefinition unitDef, int troopCount, int maxTroopCount, IReadOnlyDictionary<string, float> bonusData)
    {
        var config = tables.GameConfig;
        var bonuses = BattleBonuses.Find(tables, "Troop", unitDef.Properties, bonusData);
        var unit = new PlatoonStats(unitDef);
        // The count is capped at the maximum, so 15 units with a maximum of 12 fight as 12. This
        // copy must be complete before the totals below read from it.
        unit = unit with
        {
            MaxTroopCount = maxTroopCount,
            TroopCount = Math.Min(troopCount, maxTroopCount),
            Damage = bonuses.Apply(unit.Damage, "Damage"),
            HitPoints = bonuses.Apply(unit.HitPoints, "Health"),
            BaseAttacksPerSecond = bonuses.Apply(unit.BaseAttacksPerSecond, "Base_Attacks_Per_Second"),
            AttackSpeed = bonuses.Apply(unit.AttackSpeed, "Attack_Speed"),
            CriticalChance = bonuses.Apply(unit.CriticalChance, "Critical_Chance"),
            CriticalDamage = bonuses.Apply(unit.CriticalDamage, "Critical_Damage"),
            Speed = bonuses.Apply(unit.Speed, "Speed"),
            TurnSpeed = bonuses.Apply(unit.TurnSpeed, "Turn_Speed"),
        };

        var count = config.Get<float>(GameConfigKey.troop_count_scalar);
        var health = count * config.Get<float>(GameConfigKey.troop_health_scalar);
        // The troop scalar divides the count by its base-10 logarithm, but by no less than 1: 10
        // units count as 10, 100 as 50, and 0 as 0. The count scalar from the configuration goes
        // into damage and health alike.
        var damage = count * config.Get<float>(GameConfigKey.troop_damage_scalar) * TroopScalar(unit.TroopCount);
        var platoonDamage = damage * unit.Damage;
        var platoonCriticalDamage = damage * unit.CriticalDamage;
        var hitPoints = health * TroopScalar(unit.TroopCount) * unit.HitPoints;
        // An attack speed of 500 raises 2 attacks a second to 3.
        var attacksPerSecond = unit.BaseAttacksPerSecond * (unit.AttackSpeed / 1000 + 1);
        // Critical damage comes on top of normal damage and does not replace it: 100 damage, 150
        // critical, a chance of 0.2 and 2 attacks a second give 200 + 60 = 260.
        var dps = platoonDamage * attacksPerSecond + platoonCriticalDamage * unit.CriticalChance * attacksPerSecond;
        // The maximum hit points differ from the current ones only in the troop count they use, so
        // a full platoon has both equal.
        return unit with
        {
            PlatoonHitPoints = hitPoints,
            PlatoonMaxHitPoints = health * TroopScalar(unit.MaxTroopCount) * unit.HitPoints,
            PlatoonDamage = platoonDamage,
            PlatoonCriticalDamage = platoonCriticalDamage,
            PlatoonAttacksPerSecond = attacksPerSecond,
            PlatoonDPS = dps,
            PlatoonPower = BattlePower.Of(config, dps, hitPoints),
        };
    }

    /// <summary>How many figures are left of a platoon.</summary>
    public int GetDeployedTroops(float currentHealth, float maxHealth) =>
        (int)MathF.Ceiling(currentHealth / maxHealth * MaxDeployedTroops);

    /// <summary>
    /// Invariant formatting keeps the decimal point the same under every culture.
    /// </summary>
    public override string ToString() =>
        Invariant($"[PlatoonStats: PlatoonPower={PlatoonPower}, PlatoonAttacksPerSecond={PlatoonAttacksPerSecond}, ")
        + Invariant($"PlatoonDPS={PlatoonDPS}, PlatoonDamage={PlatoonDamage}, PlatoonCriticalDamage={PlatoonCriticalDamage}, ")
        + Invariant($"PlatoonHitPoints={PlatoonHitPoints}, PlatoonMaxHitPoints={PlatoonMaxHitPoints}, Damage={Damage}, ")
        + Invariant($"BaseAttacksPerSecond={BaseAttacksPerSecond}, AttackSpeed={AttackSpeed}, HitPoints={HitPoints}, ")
        + Invariant($"Speed={Speed}, TurnSpeed={TurnSpeed}, CriticalChance={CriticalChance}, CriticalDamage={CriticalDamage}, ")
        + Invariant($"DamageSpread={DamageSpread}, TroopCount={TroopCount}, MaxTroopCount={MaxTroopCount}, ")
        + Invariant($"MaxDeployedTroops={MaxDeployedTroops}, Type={BattleStatType.Troop}, Power={PlatoonPower}]");

    // Above ten, each further unit counts for less.
    static float TroopScalar(int count) => (float)(count / Math.Max(1, Math.Log10(count)));
}
