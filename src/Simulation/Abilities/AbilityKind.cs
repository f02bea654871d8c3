namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>One kind of hero ability.</summary>
/// <param name="Build">Makes the ability at the moment it is triggered; nothing for a hero that can't have it.</param>
/// <param name="FiresAtOnce">It is seen to take effect as soon as it is triggered; the others tell when they do.</param>
/// <param name="ReportsItself">It tells when its charge is spent, at its end at the latest; the others spend it at once.</param>
/// <param name="IsUnstoppable">It goes on when somebody interrupts it.</param>
public sealed record AbilityKind(
    Func<AbilityUse, ISpecialAbility?> Build,
    bool FiresAtOnce = false,
    bool ReportsItself = false,
    bool IsUnstoppable = false)
{
    /// <summary>All kinds by their names in the tables. One that is missing here spends the charge for nothing.</summary>
    public static IReadOnlyDictionary<string, AbilityKind> All { get; } = new Dictionary<string, AbilityKind>
    {
        // What stays on the field.
        [SpecialAbilityType.TrapAbility] = new(use => new TrapSpecialAbility(use), ReportsItself: true),

        // Blows on chosen enemies.
        [SpecialAbilityType.SingleAttack] = new(use => new SingleAttackSpecialAbility(use), ReportsItself: true),
        [SpecialAbilityType.ChargedDamage] = new(use => new ChargedDamageAbility(use), ReportsItself: true),
        [SpecialAbilityType.SneakAttack] = new(use => new SneakAttackAbility(use)),
        [SpecialAbilityType.Overload] = new(use => new OverloadSpecialAbility(use), IsUnstoppable: true),

        // Healing and reinforcements.
        [SpecialAbilityType.WolfPack] = new(use => new WolfPackSpecialAbility(use), FiresAtOnce: true, IsUnstoppable: true),
        [SpecialAbilityType.TargetingHeal] = new(use => new TargetingHealSpecialAbility(use)),
        [SpecialAbilityType.TroopSpawn] = new(use => new TroopSpawnSpecialAbility(use), FiresAtOnce: true),

        // Strength and shields for allies.
        [SpecialAbilityType.DamageBuff] = new(use => new DamageBuffSpecialAbility(use), FiresAtOnce: true),
        [SpecialAbilityType.CriticalChanceBuff] = new(use => new CriticalChanceBuffSpecialAbility(use), FiresAtOnce: true),
        [SpecialAbilityType.Relentless] = new(use => new RelentlessSpecialAbility(use), FiresAtOnce: true),
        [SpecialAbilityType.DeathDoor] = new(use => new DeathDoorSpecialAbility(use), FiresAtOnce: true),
        [SpecialAbilityType.Shield] = new(use => new ShieldSpecialAbility(use), FiresAtOnce: true),
        [SpecialAbilityType.Heal] = new(use => new HealSpecialAbility(use), FiresAtOnce: true, IsUnstoppable: true),

        // Guards that strike back.
        [SpecialAbilityType.Defender] = new(use => new DefenderAbility(use), FiresAtOnce: true),
        [SpecialAbilityType.ChargingPhalanx] = new(use => new PhalanxSpecialAbility(use), FiresAtOnce: true, IsUnstoppable: true),
        [SpecialAbilityType.Reflector] = new(use => new ReflectorAbility(use), ReportsItself: true),
        [SpecialAbilityType.DesertGuardian] = new(use => new DesertGuardianSpecialAbility(use), FiresAtOnce: true),
        [SpecialAbilityType.CounterProtection] = new(use => new CounterProtectionAbility(use), ReportsItself: true),
        [SpecialAbilityType.Berserker] = new(use => new BerserkerSpecialAbility(use), FiresAtOnce: true, ReportsItself: true),

        // What weakens the enemy.
        [SpecialAbilityType.AttackSpeedDebuff] = new(use => new AttackSpeedDebuffSpecialAbility(use), ReportsItself: true),
        [SpecialAbilityType.CrowdControl] = new(use => new CrowdControlSpecialAbility(use), FiresAtOnce: true),
        [SpecialAbilityType.Smoke] = new(use => new SmokeAbility(use)),
        [SpecialAbilityType.FrostMissiles] = new(use => new FrostMissileAbility(use)),
        [SpecialAbilityType.Lockdown] = new(use => new LockdownAbility(use), ReportsItself: true),
        [SpecialAbilityType.DrainCharge] = new(use => new DrainChargeAbility(use), ReportsItself: true),

        // What wears the enemy down.
        [SpecialAbilityType.DamageOverTime] = new(use => new DamageOverTimeAbility(use), ReportsItself: true),
        [SpecialAbilityType.Poison] = new(use => new PoisonSpecialAbility(use), FiresAtOnce: true, IsUnstoppable: true),
        [SpecialAbilityType.ChokingFog] = new(use => new ChokingFogSpecialAbility(use), FiresAtOnce: true, ReportsItself: true),
        [SpecialAbilityType.ArcticBlast] = new(ArcticBlastSpecialAbility.Build, ReportsItself: true),
        [SpecialAbilityType.ScumSlinger] = new(use => new ScumSlingerAbility(use)),

        // One enemy after another, each aimed at.
        [SpecialAbilityType.PrecisionStrikes] = new(use => new PrecisionStrikesSpecialAbility(use)),
        [SpecialAbilityType.LaserFocus] = new(use => new LaserFocusSpecialAbility(use), IsUnstoppable: true),
        [SpecialAbilityType.Deadeye] = new(use => new DeadEyeSpecialAbility(use), IsUnstoppable: true),

        // Areas.
        [SpecialAbilityType.AoEDamage] = new(use => new AreaOfEffectDamageAbility(use)),
        [SpecialAbilityType.RectagleAreaDamage] = new(use => new RectangleDamageAbility(use), ReportsItself: true),
        [SpecialAbilityType.DamageWave] = new(use => new DamageWaveSpecialAbility(use), ReportsItself: true),
        [SpecialAbilityType.FlameDrop] = new(use => new FlameDropAbility(use)),

        // Barrages across the field.
        [SpecialAbilityType.Bombing] = new(use => new BombingSpecialAbility(use), FiresAtOnce: true),
        [SpecialAbilityType.Strafing] = new(use => new StrafingSpecialAbility(use), FiresAtOnce: true),
        [SpecialAbilityType.Scattershot] = new(use => new ScatterSpecialAbility(use)),
        [SpecialAbilityType.Thunderstorm] =
            new(use => new ThunderStormSpecialAbility(use), FiresAtOnce: true, IsUnstoppable: true),
        [SpecialAbilityType.Exterminate] =
            new(use => new ExterminateSpecialAbility(use), FiresAtOnce: true, IsUnstoppable: true),

        // Single blows and allied fire.
        [SpecialAbilityType.Deathblow] = new(use => new DeathBlowSpecialAbility(use), FiresAtOnce: true, IsUnstoppable: true),
        [SpecialAbilityType.ScrapHeap] = new(use => new ScrapHeapSpecialAbility(use), FiresAtOnce: true),
        [SpecialAbilityType.Overkill] = new(use => new OverkillAbility(use)),
        [SpecialAbilityType.AmmoDump] = new(use => new AmmoDumpSpecialAbility(use), FiresAtOnce: true),
        [SpecialAbilityType.InfernoDance] = new(use => new InfernoSpecialAbility(use), FiresAtOnce: true),
    };
}
