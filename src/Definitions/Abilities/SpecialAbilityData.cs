/*
 * Turns the type text and the data row of an ability into an object with the numbers of that kind.
 * SpecialAbilityDefinition.Read calls SpecialAbilityData.Read, whose switch compares the text
 * exactly with the constants of SpecialAbilityType and builds the matching subclass. That subclass
 * passes the row and its own constant on to the base class, which keeps the key and the type. A
 * text that no arm matches gives null rather than an exception, and the caller reports it. A new
 * kind therefore needs three things together: a constant, a subclass and an arm in the switch.
 */
namespace Kelvarn.Definitions;

/// <summary>The numbers of one kind of ability.</summary>
public interface ISpecialAbilityData
{
    /// <summary>The row that owns them.</summary>
    string AbilityKey { get; }

    /// <summary>One of <see cref="SpecialAbilityType"/>.</summary>
    string AbilityType { get; }
}

/// <param name="data">What the row of an ability says about its kind, under the key of the row.</param>
public abstract class SpecialAbilityData(Row data, string type) : ISpecialAbilityData
{
    /// <summary>
    /// Taken from the row when the object is built; there is no setter to change it later.
    /// SpecialAbilityDefinition.Read first passes the nested map of numbers through Named(row.Key),
    /// so this is the key of the ability and equals the Key of the definition that holds the
    /// object. Without that step the match would rest on whatever key the nested map has.
    /// </summary>
    public string AbilityKey { get; } = data.Key;

    /// <summary>
    /// Comes from the constructor of the subclass, not from a column. For the type "heal", Read
    /// picks HealSpecialAbilityData, which passes SpecialAbilityType.Heal, so this is "heal" again.
    /// Nothing compares the two at run time: the constant in an arm of Read and the one its
    /// subclass passes have to be the same, or the object would name another kind than its row
    /// asked for.
    /// </summary>
    public string AbilityType { get; } = type;

    /// <summary>Reads the numbers of a kind; nothing when there is no such kind.</summary>
    public static ISpecialAbilityData? Read(string type, Row data) => type switch
    {
        SpecialAbilityType.Bombing => new BombingSpecialAbilityData(data),
        SpecialAbilityType.Strafing => new StrafingSpecialAbilityData(data),
        SpecialAbilityType.Shield => new ShieldSpecialAbilityData(data),
        SpecialAbilityType.Poison => new PoisonSpecialAbilityData(data),
        SpecialAbilityType.WolfPack => new WolfPackSpecialAbilityData(data),
        SpecialAbilityType.Heal => new HealSpecialAbilityData(data),
        SpecialAbilityType.Overload => new OverloadSpecialAbilityData(data),
        SpecialAbilityType.Relentless => new RelentlessSpecialAbilityData(data),
        SpecialAbilityType.Scattershot => new ScatterSpecialAbilityData(data),
        SpecialAbilityType.Deadeye => new DeadEyeSpecialAbilityData(data),
        SpecialAbilityType.Deathblow => new DeathBlowSpecialAbilityData(data),
        SpecialAbilityType.PrecisionStrikes => new PrecisionStrikesSpecialAbilityData(data),
        SpecialAbilityType.SingleAttack => new SingleAttackSpecialAbilityData(data),
        SpecialAbilityType.Exterminate => new ExterminateSpecialAbilityData(data),
        SpecialAbilityType.LaserFocus => new LaserFocusSpecialAbilityData(data),
        SpecialAbilityType.Thunderstorm => new ThunderStormSpecialAbilityData(data),
        SpecialAbilityType.ChargingPhalanx => new PhalanxAbilityData(data),
        SpecialAbilityType.InfernoDance => new InfernoAbilityData(data),
        SpecialAbilityType.CrowdControl => new CrowdControlSpecialAbilityData(data),
        SpecialAbilityType.Smoke => new SmokeAbilityData(data),
        SpecialAbilityType.SneakAttack => new SneakAttackAbilityData(data),
        SpecialAbilityType.Reflector => new ReflectorAbilityData(data),
        SpecialAbilityType.Overkill => new OverkillAbilityData(data),
        SpecialAbilityType.Defender => new DefenderAbilityData(data),
        SpecialAbilityType.FrostMissiles => new FrostMissileAbilityData(data),
        SpecialAbilityType.ScumSlinger => new ScumSlingerAbilityData(data),
        SpecialAbilityType.DesertGuardian => new DesertGuardianSpecialAbilityData(data),
        SpecialAbilityType.ScrapHeap => new ScrapHeapSpecialAbilityData(data),
        SpecialAbilityType.TroopSpawn => new TroopSpawnSpecialAbilityData(data),
        SpecialAbilityType.TargetingHeal => new TargetingHealAbilityData(data),
        SpecialAbilityType.Lockdown => new LockdownSpecialAbilityData(data),
        SpecialAbilityType.AmmoDump => new AmmoDumpSpecialAbilityData(data),
        SpecialAbilityType.DamageBuff => new DamageBuffSpecialAbilityData(data),
        SpecialAbilityType.DeathDoor => new DeathDoorSpecialAbilityData(data),
        SpecialAbilityType.CounterProtection => new CounterProtectionAbilityData(data),
        SpecialAbilityType.AoEDamage => new AreaOfEffectDamageAbilityData(data),
        SpecialAbilityType.CriticalChanceBuff => new CriticalChanceBuffSpecialAbilityData(data),
        SpecialAbilityType.DamageWave => new DamageWaveAbilityData(data),
        SpecialAbilityType.RectagleAreaDamage => new RectagleDamageAbilityData(data),
        SpecialAbilityType.ChokingFog => new ChokingFogSpecialAbilityData(data),
        SpecialAbilityType.DamageOverTime => new DamageOverTimeAbilityData(data),
        SpecialAbilityType.DrainCharge => new DrainChargeAbilityData(data),
        SpecialAbilityType.AttackSpeedDebuff => new AttackSpeedDebuffSpecialAbilityData(data),
        SpecialAbilityType.ArcticBlast => new ArcticBlastSpecialAbilityData(data),
        SpecialAbilityType.Berserker => new BerserkerSpecialAbilityData(data),
        SpecialAbilityType.TrapAbility => new TrapSpecialAbilityData(data),
        SpecialAbilityType.FlameDrop => new FlameDropAbilityData(data),
        SpecialAbilityType.ChargedDamage => new ChargedDamageAbilityData(data),
        _ => null,
    };
}
