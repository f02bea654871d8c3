/*
 * Holds the settings of abilities that protect the hero or allies, some of which also strike, draw
 * fire or improve aim. The values are read once from a Row and have no setters; which allies are
 * protected is left to a targeting link where a class has one. Similar settings have different
 * keys from class to class, such as delay, delay_ability and damage_delay, or duration and
 * shield_duration, so take the key from the class at hand. Percentages, durations and their scales
 * are stored side by side and not combined.
 */
namespace Kelvarn.Definitions;

/// <summary>Protects the hero, chosen allies or both.</summary>
public sealed class ShieldSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Shield)
{
    public float Delay { get; } = data.Float("delay");
    public float BasePercent { get; } = data.Float("base_percent");
    public float LevelScaling { get; } = data.Float("level_scaling");
    public float Duration { get; } = data.Float("duration");
    /// <summary>
    /// Independent of AllyNum, which gives the three cases: true with 0 allies protects the hero
    /// alone, false with 2 only the allies, true with 2 all three.
    /// </summary>
    public bool Self { get; } = data.Flag("self");
    public int AllyNum { get; } = data.Int("ally_num");
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
}

/// <summary>Protects one ally until it has been spared enough.</summary>
public sealed class DefenderAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Defender)
{
    public float DamageDelay { get; } = data.Float("damage_delay");
    public float BlockedDamagePercent { get; } = data.Float("damage_blocked_percent");
    /// <summary>
    /// Pairs with BlockedDamagePercent, both keys starting with damage_blocked, while
    /// BlockedDamageMultiplier pairs with BlockedDamageThreshold, whose keys start with
    /// blocked_damage. All four are floats, so a mix-up would still compile.
    /// </summary>
    public float DamagePercentMultiplier { get; } = data.Float("damage_blocked_multiplier");
    public float MinimumDuration { get; } = data.Float("minimum_duration");
    public float MinimunDurationMultiplier { get; } = data.Float("minimum_duration_multiplier");
    public float MaximumDuration { get; } = data.Float("maximum_duration");
    /// <summary>
    /// The two bounds have multipliers of their own and could cross: a minimum of 4 times 2 is 8,
    /// above a maximum of 6 times 1. The order isn't tested here, so the data must keep it.
    /// </summary>
    public float MaximumDurationMultiplier { get; } = data.Float("maximum_duration_multiplier");
    public float BlockedDamageThreshold { get; } = data.Float("blocked_damage_threshold");
    public float BlockedDamageMultiplier { get; } = data.Float("blocked_damage_multiplier");
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
}

/// <summary>Protects the whole side while blows rain on one enemy.</summary>
public sealed class PhalanxAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.ChargingPhalanx)
{
    public float DelayAbility { get; } = data.Float("delay_ability");
    public float DamageDelay { get; } = data.Float("damage_delay");
    public float BasePercent { get; } = data.Float("base_percent");
    public float BasePercentLevelScaling { get; } = data.Float("base_percent_level_scaling");
    public float ShieldDuration { get; } = data.Float("shield_duration");
    public float ShieldDurationLevelScaling { get; } = data.Float("shield_duration_level_scaling");
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public int DamageNumber { get; } = data.Int("damage_number");
    /// <summary>
    /// The time over which the blows fall: 5 of them in 2 seconds are 0.4 apart, counting one gap
    /// to a blow. It is separate from ShieldDuration, so shield and blows needn't end together.
    /// </summary>
    public float DamageDuration { get; } = data.Float("damage_duration");
    public string ShieldAssetName { get; } = data.Art("shield_asset_name", AssetKinds.SpecialAbilities);
    /// <summary>
    /// Not derived from ShieldDuration or its level scaling, so a shield made longer there doesn't
    /// change this value.
    /// </summary>
    public float ShieldDurationFX { get; } = data.Float("shield_duration_fx");
}

/// <summary>Draws every enemy's fire on the shielded hero.</summary>
public sealed class DesertGuardianSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.DesertGuardian)
{
    public float Delay { get; } = data.Float("delay");
    /// <summary>
    /// Each phase has its own length and shield, and the total is their sum: 3 and 5 seconds make
    /// 8, Delay not counted. The phases are fixed pairs of properties, so a third would need new
    /// columns and new properties.
    /// </summary>
    public float Phase1Duration { get; } = data.Float("phase_1_duration");
    public float Phase1Shield { get; } = data.Float("phase_1_shield");
    public float Phase2Duration { get; } = data.Float("phase_2_duration");
    public float Phase2Shield { get; } = data.Float("phase_2_shield");
}

/// <summary>Protects all heroes of the side and sharpens their aim.</summary>
public sealed class InfernoAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.InfernoDance)
{
    public float DelayAbility { get; } = data.Float("delay_ability");
    public float BasePercent { get; } = data.Float("base_percent");
    public float BasePercentLevelScaling { get; } = data.Float("base_percent_level_scaling");
    public float ShieldDuration { get; } = data.Float("shield_duration");
    public float ShieldDurationLevelScaling { get; } = data.Float("shield_duration_level_scaling");
    /// <summary>
    /// Runs on its own clock, with its own scaling: if both start together, a shield of 6 seconds
    /// and a buff of 4 leave 2 seconds of protection without the better aim.
    /// </summary>
    public float BuffDuration { get; } = data.Float("buff_duration");
    public float BuffDurationLevelScaling { get; } = data.Float("buff_duration_level_scaling");
    public float BuffValue { get; } = data.Float("buff_value");
}

/// <summary>A few allies can't be destroyed and shoot back.</summary>
public sealed class DeathDoorSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.DeathDoor)
{
    public float Duration { get; } = data.Float("duration");
    public float DurationLevelScaling { get; } = data.Float("duration_level_scaling");
    /// <summary>
    /// A lower limit on the gap between two shots: 0.5 caps the steady rate at two a second,
    /// however fast the occasions to shoot back come.
    /// </summary>
    public float MinimumTimeBetweenShots { get; } = data.Float("minimum_time_between_shots");
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
    /// <summary>
    /// How many allies are protected, while TargetingType tells how they are chosen; fewer may be
    /// standing, so treat it as an upper limit.
    /// </summary>
    public int NumTarget { get; } = data.Int("num_target");
}
