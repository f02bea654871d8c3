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
    static readonly Dictionary<string, Func<Row, ISpecialAbilityData>> kinds = new()
    {
        [SpecialAbilityType.Bombing] = data => new BombingSpecialAbilityData(data),
        [SpecialAbilityType.Strafing] = data => new StrafingSpecialAbilityData(data),
        [SpecialAbilityType.Shield] = data => new ShieldSpecialAbilityData(data),
        [SpecialAbilityType.Poison] = data => new PoisonSpecialAbilityData(data),
        [SpecialAbilityType.WolfPack] = data => new WolfPackSpecialAbilityData(data),
        [SpecialAbilityType.Heal] = data => new HealSpecialAbilityData(data),
        [SpecialAbilityType.Overload] = data => new OverloadSpecialAbilityData(data),
        [SpecialAbilityType.Relentless] = data => new RelentlessSpecialAbilityData(data),
        [SpecialAbilityType.Scattershot] = data => new ScatterSpecialAbilityData(data),
        [SpecialAbilityType.Deadeye] = data => new DeadEyeSpecialAbilityData(data),
        [SpecialAbilityType.Deathblow] = data => new DeathBlowSpecialAbilityData(data),
        [SpecialAbilityType.PrecisionStrikes] = data => new PrecisionStrikesSpecialAbilityData(data),
        [SpecialAbilityType.SingleAttack] = data => new SingleAttackSpecialAbilityData(data),
        [SpecialAbilityType.Exterminate] = data => new ExterminateSpecialAbilityData(data),
        [SpecialAbilityType.LaserFocus] = data => new LaserFocusSpecialAbilityData(data),
        [SpecialAbilityType.Thunderstorm] = data => new ThunderStormSpecialAbilityData(data),
        [SpecialAbilityType.ChargingPhalanx] = data => new PhalanxAbilityData(data),
        [SpecialAbilityType.InfernoDance] = data => new InfernoAbilityData(data),
        [SpecialAbilityType.CrowdControl] = data => new CrowdControlSpecialAbilityData(data),
        [SpecialAbilityType.Smoke] = data => new SmokeAbilityData(data),
        [SpecialAbilityType.SneakAttack] = data => new SneakAttackAbilityData(data),
        [SpecialAbilityType.Reflector] = data => new ReflectorAbilityData(data),
        [SpecialAbilityType.Overkill] = data => new OverkillAbilityData(data),
        [SpecialAbilityType.Defender] = data => new DefenderAbilityData(data),
        [SpecialAbilityType.FrostMissiles] = data => new FrostMissileAbilityData(data),
        [SpecialAbilityType.ScumSlinger] = data => new ScumSlingerAbilityData(data),
        [SpecialAbilityType.DesertGuardian] = data => new DesertGuardianSpecialAbilityData(data),
        [SpecialAbilityType.ScrapHeap] = data => new ScrapHeapSpecialAbilityData(data),
        [SpecialAbilityType.TroopSpawn] = data => new TroopSpawnSpecialAbilityData(data),
        [SpecialAbilityType.TargetingHeal] = data => new TargetingHealAbilityData(data),
        [SpecialAbilityType.Lockdown] = data => new LockdownSpecialAbilityData(data),
        [SpecialAbilityType.AmmoDump] = data => new AmmoDumpSpecialAbilityData(data),
        [SpecialAbilityType.DamageBuff] = data => new DamageBuffSpecialAbilityData(data),
        [SpecialAbilityType.DeathDoor] = data => new DeathDoorSpecialAbilityData(data),
        [SpecialAbilityType.CounterProtection] = data => new CounterProtectionAbilityData(data),
        [SpecialAbilityType.AoEDamage] = data => new AreaOfEffectDamageAbilityData(data),
        [SpecialAbilityType.CriticalChanceBuff] = data => new CriticalChanceBuffSpecialAbilityData(data),
        [SpecialAbilityType.DamageWave] = data => new DamageWaveAbilityData(data),
        [SpecialAbilityType.RectagleAreaDamage] = data => new RectagleDamageAbilityData(data),
        [SpecialAbilityType.ChokingFog] = data => new ChokingFogSpecialAbilityData(data),
        [SpecialAbilityType.DamageOverTime] = data => new DamageOverTimeAbilityData(data),
        [SpecialAbilityType.DrainCharge] = data => new DrainChargeAbilityData(data),
        [SpecialAbilityType.AttackSpeedDebuff] = data => new AttackSpeedDebuffSpecialAbilityData(data),
        [SpecialAbilityType.ArcticBlast] = data => new ArcticBlastSpecialAbilityData(data),
        [SpecialAbilityType.Berserker] = data => new BerserkerSpecialAbilityData(data),
        [SpecialAbilityType.TrapAbility] = data => new TrapSpecialAbilityData(data),
        [SpecialAbilityType.FlameDrop] = data => new FlameDropAbilityData(data),
        [SpecialAbilityType.ChargedDamage] = data => new ChargedDamageAbilityData(data),
    };

    public string AbilityKey { get; } = data.Key;

    public string AbilityType { get; } = type;

    /// <summary>Reads the numbers of a kind; nothing when there is no such kind.</summary>
    public static ISpecialAbilityData? Read(string type, Row data) => kinds.GetValueOrDefault(type)?.Invoke(data);
}
