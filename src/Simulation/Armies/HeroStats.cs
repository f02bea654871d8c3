namespace Kelvarn.Heroes;

using Kelvarn.Battle;
using static FormattableString;

/// <summary>The numbers of one hero at a level, tier and collection, with its parts.</summary>
public sealed partial record HeroStats : IBattleStats
{
    public string HeroKey { get; init; } = "";

    public int HeroLevel { get; init; }

    public int HeroTier { get; init; }

    public int HeroCollectionLevel { get; init; }

    /// <summary>Which slots of its collection are filled.</summary>
    public IReadOnlyList<bool> HeroParts { get; init; } = [];

    public int HeroXP { get; init; }

    public float Damage { get; init; }

    public float AttackSpeed { get; init; }

    public float HitPoints { get; init; }

    public float TurnSpeed { get; init; }

    public float Speed { get; init; }

    public float CriticalChance { get; init; }

    public float CriticalDamageModifier { get; init; }

    public float CriticalDamage { get; init; }

    public float RawDamage { get; init; }

    /// <summary>What its ammunition deals, without the parts' share.</summary>
    public float BaseDamage { get; init; }

    /// <summary>The parts' share of the damage.</summary>
    public float BonusDamage { get; init; }

    public float DamageSpread { get; init; }

    /// <summary>The charge at which the hero's ability is ready.</summary>
    public float ChargeRequired { get; init; }

    public float InitialCharge { get; init; }

    public float ChargePerSec { get; init; }

    public float ChargePerDamage { get; init; }

    /// <summary>The most that one hit dealt can charge.</summary>
    public float ChargePerDamageMax { get; init; }

    public float ChargePerDamageTaken { get; init; }

    /// <summary>The most that one hit taken can charge.</summary>
    public float ChargePerDamageTakenMax { get; init; }

    public float MaxHeroHitPoints { get; init; }

    public float HeroHealthPercent { get; init; }

    /// <summary>What it enters the battle with.</summary>
    public float HeroHitPoints { get; init; }

    public float HeroFireRateMin { get; init; }

    public float HeroFireRateMax { get; init; }

    /// <summary>Shots a second: the mean of the two bounds.</summary>
    public float HeroFireRate { get; init; }

    public int HeroDPS { get; init; }

    public int HeroChargePowerMod { get; init; }

    public int HeroPower { get; init; }

    BattleStatType IBattleStats.Type => BattleStatType.Hero;

    float IBattleStats.Power => HeroPower;

    float IBattleStats.HealthPercent => HeroHealthPercent;

    public override string ToString() =>
        Invariant($"[HeroStats: HeroDPS={HeroDPS}, HeroPower={HeroPower}, HeroChargePowerMod={HeroChargePowerMod}, ")
        + Invariant($"HeroAttacksPerSecond={HeroFireRate}, Damage={Damage}, AttackSpeed={AttackSpeed}, HitPoints={HitPoints}, ")
        + Invariant($"TurnSpeed={TurnSpeed}, Speed={Speed}, CriticalChance={CriticalChance}, CriticalDamage={CriticalDamage}, ")
        + Invariant($"BaseDamage={BaseDamage}, DamageSpread={DamageSpread}, BonusDamage={BonusDamage}, Type=Hero, ")
        + Invariant($"Power={HeroPower}, HeroKey={HeroKey}, HeroLevel={HeroLevel}, HeroTier={HeroTier}, ")
        + Invariant($"HeroCollectionLevel={HeroCollectionLevel}, HeroParts={string.Join(", ", HeroParts)}, ")
        + Invariant($"ChargeRequired={ChargeRequired}, InitialCharge={InitialCharge}, ChargePerSec={ChargePerSec}, ")
        + Invariant($"ChargePerDamage={ChargePerDamage}, ChargePerDamageTaken={ChargePerDamageTaken}]");
}
