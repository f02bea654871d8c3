/*
 * Holds the settings of abilities that hinder enemies: slowing, stunning, blinding or freezing
 * them, or stopping and draining a hero's charge. Several classes pair a base value with a scale
 * or step in a column of its own. No level is known here, so the two are never combined; the final
 * figure has to be worked out where the level is at hand. Bounds such as MaxDuration and
 * MinDuration are likewise only carried, not applied.
 */
namespace Kelvarn.Definitions;

/// <summary>All enemies fire more slowly.</summary>
public sealed class AttackSpeedDebuffSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.AttackSpeedDebuff)
{
    public float WindupDelay { get; } = data.Float("windup_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    /// <summary>
    /// Passed on as the row has it, without a division by 100 or a turn into a speed factor; code
    /// that slows the fire has to know which form the data uses.
    /// </summary>
    public float SlowPercent { get; } = data.Float("slow_percent");
    public float SlowDuration { get; } = data.Float("slow_duration");
}

/// <summary>Strikes a few enemies and may stun them.</summary>
public sealed class CrowdControlSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.CrowdControl)
{
    public float BaseStun { get; } = data.Float("base_stun");
    public float StunLevelScale { get; } = data.Float("stun_level_scale");
    public float StunSeconds { get; } = data.Float("stun_seconds");
    /// <summary>
    /// Goes with StunSeconds, as StunLevelScale goes with BaseStun. With separate scales the stun
    /// can grow likelier by level without growing longer, or the reverse.
    /// </summary>
    public float StunSecondsLevelScale { get; } = data.Float("stun_seconds_level_scale");
    public float DamageDelay { get; } = data.Float("damage_delay");
    public int Targets { get; } = data.Int("targets");
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public string DamageType { get; } = data.Text("damage_type");
}

/// <summary>Blinds the strongest enemy.</summary>
public sealed class SmokeAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Smoke)
{
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
    public float DelayAbility { get; } = data.Float("delay_ability");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float Duration { get; } = data.Float("duration");
    public float DurationLevelScaling { get; } = data.Float("duration_level_scaling");
}

/// <summary>Freezes one enemy and those around it.</summary>
public sealed class FrostMissileAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.FrostMissiles)
{
    public float DamageDelay { get; } = data.Float("damage_delay");
    public float Duration { get; } = data.Float("duration");
    /// <summary>
    /// An upper bound that isn't applied to Duration here: 3 and 5 both come out as read, and code
    /// that lengthens the freeze by IncreasingPercent has to stop at 5 itself.
    /// </summary>
    public float MaxDuration { get; } = data.Float("maximium_duration");
    public float IncreasingPercent { get; } = data.Float("increasing_percent");
    /// <summary>
    /// A chance to fail, so a higher value makes the ability weaker, the reverse of a chance such
    /// as BaseStunChance.
    /// </summary>
    public float FailureChance { get; } = data.Float("failure_chance");
    public float Radius { get; } = data.Float("radius");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
}

/// <summary>Stops the charge of an enemy hero.</summary>
public sealed class LockdownSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Lockdown)
{
    public float WinupDelay { get; } = data.Float("windup_delay");
    public float Duration { get; } = data.Float("duration");
    public float DurationStepUp { get; } = data.Float("duration_step_up");
    public float DurationStepDown { get; } = data.Float("duration_step_down");
    /// <summary>
    /// The floor for a duration that steps down: from 4 with steps of 1.5, two steps leave 1, which
    /// a floor of 2 lifts back to 2. The lifting is up to the code that applies the steps.
    /// </summary>
    public float MinDuration { get; } = data.Float("min_duration");
    public float InactiveDuration { get; } = data.Float("inactive_duration");
}

/// <summary>Strikes enemy heroes and drains their charge.</summary>
public sealed class DrainChargeAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.DrainCharge)
{
    public float WindupDelay { get; } = data.Float("windup_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float DrainAmount { get; } = data.Float("drain_amount");
    public float DrainAmountLevelStep { get; } = data.Float("drain_amount_level_step");
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
    /// <summary>
    /// Doesn't guard the reading: TroopBaseDamage gets its value from the row whether this is true
    /// or false, so test the flag before using that number.
    /// </summary>
    public bool AffectTroops { get; } = data.Flag("affect_troops");
    public float TroopBaseDamage { get; } = data.Float("troop_base_damage");
    public int TargetCount { get; } = data.Int("target_count");
    public float InactiveDuration { get; } = data.Float("inactive_duration");
    /// <summary>
    /// Left as text and not parsed to an enum, so a comparison with == depends on exact spelling
    /// and case.
    /// </summary>
    public string HitOn { get; } = data.Text("hit_on");
}
