/*
 * Holds the settings of damage abilities, one class to one SpecialAbilityType. Building an object
 * from a Row reads its columns through Float, Int, Flag, Text, Link and Art; these initializers
 * run before the base constructor, which then gets the same row and the type, so they can't lean
 * on base state. The properties have no setters, so the values stay as loaded. Nothing here times
 * a hit or deals damage. The compiler can't check the column names against the data: a property
 * can be renamed without touching the data, a key can't.
 */
namespace Kelvarn.Definitions;

/// <summary>Strikes one enemy and may interrupt its ability.</summary>
public sealed class PrecisionStrikesSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.PrecisionStrikes)
{
    public float DamageDelay { get; } = data.Float("damage_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float InterruptChance { get; } = data.Float("interrupt_chance");
    /// <summary>
    /// Read as it stands, like InterruptStepDown, with no change of sign and no clamp, so code that
    /// moves InterruptChance by these steps has to keep the chance in range itself.
    /// </summary>
    public float InterruptStepUp { get; } = data.Float("interrupt_step_up");
    public float InterruptStepDown { get; } = data.Float("interrupt_step_down");
    /// <summary>
    /// Kept as a string, not as a targeting object. The first argument of Link is the column; the
    /// second stays "targeting" whatever the column is called.
    /// </summary>
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
}

/// <summary>Strikes enemies one after another, each chosen anew.</summary>
public sealed class LaserFocusSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.LaserFocus)
{
    public int DamageNumber { get; } = data.Int("damage_number");
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float Time { get; } = data.Float("time");
    public float DamageDelay { get; } = data.Float("damage_delay");
    public float LevelScaling { get; } = data.Float("level_scaling");
}

/// <summary>A series of critical hits on one enemy, begun anew when it falls.</summary>
public sealed class DeadEyeSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Deadeye)
{
    public float CriticalDamageMultiplier { get; } = data.Float("critical_damage_multiplier");
    public float DamageDelay { get; } = data.Float("damage_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float Time { get; } = data.Float("time");
    /// <summary>
    /// Plural here, but the key is the singular damage_number, the same one that
    /// LaserFocusSpecialAbilityData reads into DamageNumber.
    /// </summary>
    public int DamageNumbers { get; } = data.Int("damage_number");
    public float LevelScaling { get; } = data.Float("level_scaling");
    public bool ContinueKill { get; } = data.Flag("continue_kill");
}

/// <summary>Strikes enemies picked at random, one after another.</summary>
public sealed class ScatterSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Scattershot)
{
    public float DamageDelay { get; } = data.Float("damage_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public int DamageNumbers { get; } = data.Int("damage_number");
    public float Time { get; } = data.Float("time");
    public float LevelScaling { get; } = data.Float("level_scaling");
}

/// <summary>Locks on one enemy and fires without pause.</summary>
public sealed class OverkillAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Overkill)
{
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float DamageDelay { get; } = data.Float("damage_delay");

    /// <summary>Shots a second.</summary>
    public float FireRate { get; } = data.Float("fire_rate");

    /// <summary>
    /// Read against FireRate, which counts in seconds: a rate of 5 leaves 0.2 seconds between
    /// shots, so 4 seconds hold about 20, DurationMultiplier left aside.
    /// </summary>
    public float Duration { get; } = data.Float("duration");
    public float DurationMultiplier { get; } = data.Float("duration_multiplier");
}

/// <summary>One aimed hit on one enemy.</summary>
public sealed class SingleAttackSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.SingleAttack)
{
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float DamageDelay { get; } = data.Float("damage_delay");
    /// <summary>
    /// The key is targeting, while the other links in this file read targeting_type; a key copied
    /// from one class to another would ask for the wrong column.
    /// </summary>
    public string Targeting { get; } = data.Link("targeting", "targeting");
    public bool Randomize { get; } = data.Flag("randomize");
}

/// <summary>Gathers force until the player lets it go.</summary>
public sealed class ChargedDamageAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.ChargedDamage)
{
    /// <summary>
    /// The lower end of a range that DamageMultiplierMax closes. The order isn't checked here, so
    /// the row has to keep the start below the maximum.
    /// </summary>
    public float DamageMultiplierStart { get; } = data.Float("damage_multiplier_start");
    public float DamageMultiplierMax { get; } = data.Float("damage_multiplier_max");
    public float MaxChargeDuration { get; } = data.Float("max_charge_duration");
    /// <summary>
    /// A span of its own, not added to MaxChargeDuration: 3 and 1.5 in the row stay 3 and 1.5, and
    /// a total of 4.5 has to be summed by the reader.
    /// </summary>
    public float OverChargeDuration { get; } = data.Float("over_charge_duration");
    public float DamageDelay { get; } = data.Float("damage_delay");
}

/// <summary>The hero vanishes in smoke and lands a critical hit.</summary>
public sealed class SneakAttackAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.SneakAttack)
{
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
    public float DelayAbility { get; } = data.Float("delay_ability");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float ShieldDuration { get; } = data.Float("shield_duration");
}

/// <summary>Strikes an enemy hero, and some troops more lightly.</summary>
public sealed class OverloadSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Overload)
{
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
    /// <summary>
    /// Stays text, unlike the damage_type of the bombing and strafing abilities, which becomes a
    /// TargetType on loading.
    /// </summary>
    public string DamageType { get; } = data.Text("damage_type");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public int SecondaryTargets { get; } = data.Int("secondary_targets");
    /// <summary>
    /// Stored beside DamageMultiplier and not multiplied by it: 2 and 0.5 in the row remain 2 and
    /// 0.5, so the code that strikes settles whether one scales the other.
    /// </summary>
    public float SecondaryDamageMultiplier { get; } = data.Float("secondary_targets_damage_multiplier");
    public float DamageDelay { get; } = data.Float("damage_delay");
    /// <summary>
    /// Art takes the kind of asset along with the column. Effects go with SpecialAbilities and
    /// sounds, as below, with AbilitySounds; a new asset column needs the kind that fits it.
    /// </summary>
    public string OverloadStunAssset { get; } = data.Art("overload_stun_asset", AssetKinds.SpecialAbilities);
    public float OverloadStunDurationFX { get; } = data.Float("overload_stun_duration_fx");
    public string OverloadStunAudioAssset { get; } = data.Art("overload_stun_audio_asset", AssetKinds.AbilitySounds);
}
