namespace Kelvarn.AI;

using System.Numerics;
using Kelvarn.AI.Events;

/// <summary>One hit on its way to a target.</summary>
/// <param name="Amount">Before the target's own protection.</param>
/// <param name="BoostedDamage">The attacker's class is strong against the target's.</param>
/// <param name="ProtectionModifier">How much of the target's protection counts against this hit, 1 for all of it.</param>
public readonly record struct Damage(
    float Amount,
    AIGuid DamagerId,
    Vector3 FromDirection,
    DamageCause DamageCause,
    DamageCategory DamageCategory,
    DamageType DamageType,
    bool BoostedDamage,
    float ProtectionModifier)
{
    /// <summary>What the tables mean by the name of an effect; a bullet when they name none.</summary>
    public static DamageCause GetDamageCause(string name) => name switch
    {
        "damageExterminate" => DamageCause.Exterminate,
        "damageFire" => DamageCause.Fire,
        "damageGrenade" => DamageCause.Grenade,
        "damageDeadEye" => DamageCause.DeadEye,
        "damageBombingRun" => DamageCause.BombingRun,
        "damageDeathBlow" => DamageCause.DeathBlow,
        "damageDiveBomb" => DamageCause.SingleAttack,
        "damageRocket" => DamageCause.Rocket,
        "damageScatterShot" => DamageCause.ScatterShot,
        "damageShell" => DamageCause.Shell,
        "damageStrafingRun" => DamageCause.StrafingRun,
        "damageTroopPoison" => DamageCause.TroopPoison,
        _ => DamageCause.Bullet,
    };
}

public enum DamageCategory
{
    Missile,
    SpecialAbility,
    SpecialEntity,
}

public enum DamageType
{
    SimpleDamage,
    CriticalDamage,
}

/// <summary>What dealt a hit, and how it looks.</summary>
public enum DamageCause
{
    Bullet,
    Exterminate,
    Fire,
    Grenade,
    BombingRun,
    Overload,
    OverloadStun,
    Relentless,
    DeadEye,
    DeathBlow,
    Berserker,
    PrecisionStrikes,
    SingleAttack,
    Rocket,
    ScatterShot,
    Shell,
    StrafingRun,
    TroopPoison,
    WolfPack,
    LaserFocus,
    ThunderStorm,
    AttackSpeedDebuff,
    ThunderStormStun,
    BlidingSmoke,
    PhalanxAlly,
    PhalanxEnemy,
    FirewallAlly,
    CrowdControl,
    SneakAttack,
    Reflector,
    Overkill,
    Defender,
    Freezing,
    ScumSlinger,
    ArmorUp,
    ScrapHeap,
    TargetingHeal,
    AmmoDump,
    AmmoDumpAlly,
    DamageBuff,
    DamageBuffAlly,
    CriticalChanceBuffAlly,
    AoEDamage,
    Lockdown,
    CounterProtection,
    DamageWave,
    RectangleDamage,
    ChokingFog,
    DamageOverTime,
    DrainCharge,
    ArcticBlast,
    Trap,
    ChargedDamage,
}
