namespace Kelvarn.Definitions;

/// <summary>One blow that finishes whoever is weak enough.</summary>
public sealed class DeathBlowSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Deathblow)
{
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float DamageDelay { get; } = data.Float("damage_delay");

    /// <summary>The share of full health below which the target is finished.</summary>
    public float KillPercent { get; } = data.Float("kill_percent");
}

/// <summary>One blow, stronger for each enemy that fell to it before.</summary>
public sealed class ScrapHeapSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.ScrapHeap)
{
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float BonusDamageMultiplier { get; } = data.Float("bonus_damage_multiplier");
    public float DamageDelay { get; } = data.Float("damage_delay");
    public float InactiveTime { get; } = data.Float("inactive_time");
}

/// <summary>One blow, the stronger the more health the hero has lost.</summary>
public sealed class BerserkerSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Berserker)
{
    public float WindupDelay { get; } = data.Float("windup_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float BonusDamage { get; } = data.Float("bonus_damage");
    public float InactiveDuration { get; } = data.Float("inactive_duration");
}

/// <summary>A blow on all enemies near by, which may ignore their protection.</summary>
public sealed class CounterProtectionAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.CounterProtection)
{
    public float WindupDelay { get; } = data.Float("windup_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float FailChance { get; } = data.Float("fail_chance");
    public float FailChanceLevelStep { get; } = data.Float("fail_chance_level_step");
}

/// <summary>The hero soaks up damage and gives it back in one blow.</summary>
public sealed class ReflectorAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Reflector)
{
    public float BaseDamageMultiplier { get; } = data.Float("base_damage_multiplier");
    public float MaxDeltaDamage { get; } = data.Float("max_delta_damage");
    public float MaxDeltaDamageMultiplier { get; } = data.Float("max_delta_damage_multiplier");
    public float AbsortionDuration { get; } = data.Float("absortion_duration");
    public float DelayAbility { get; } = data.Float("delay_ability");
}
