/*
 * Holds the settings of abilities that strike over an area: a circle, a field, a growing ring, a
 * line of fire, a cone of frost, bombs and repeated passes. The columns of one Row are copied into
 * properties without setters, and the base constructor then gets that row with the
 * SpecialAbilityType. Bombing and strafing also turn damage_type from text into a TargetType on
 * the way. Shapes are kept as plain numbers: no hit is tested here, and sizes, angles and times
 * aren't checked against each other.
 */
namespace Kelvarn.Definitions;

using Kelvarn.AI.Weapons;
using Miravoll.Utility;

/// <summary>Strikes one enemy and, more lightly, all around it.</summary>
public sealed class AreaOfEffectDamageAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.AoEDamage)
{
    public float WindupDelay { get; } = data.Float("windup_delay");
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    /// <summary>
    /// That the hits around the target are lighter rests on the data alone; nothing here holds this
    /// below DamageMultiplier.
    /// </summary>
    public float SecondaryDamageMultiplier { get; } = data.Float("secondary_damage_multiplier");
    public float DamageRadius { get; } = data.Float("damage_radius");
    public float DamageDuration { get; } = data.Float("damage_duration");
    /// <summary>
    /// The time between ticks isn't stored and has to be derived from DamageDuration: 2 seconds
    /// over 4 ticks give 0.5 each. A count of zero must be kept out of that division, which in
    /// float yields infinity or NaN and no exception.
    /// </summary>
    public int DamageTicks { get; } = data.Int("damage_ticks");
}

/// <summary>Strikes all enemies in a field before the hero.</summary>
public sealed class RectagleDamageAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.RectagleAreaDamage)
{
    public float WindupDelay { get; } = data.Float("windup_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float DamageDuration { get; } = data.Float("damage_duration");
    public int DamageTicks { get; } = data.Int("damage_ticks");
    /// <summary>
    /// Width, depth and distance stay three separate numbers, so making the field deeper doesn't
    /// shift its distance.
    /// </summary>
    public float DamageAreaWidth { get; } = data.Float("damage_area_width");
    public float DamageAreaDepth { get; } = data.Float("damage_area_depth");
    public float DamageAreaDistance { get; } = data.Float("damage_area_distance");
}

/// <summary>A ring that spreads from the hero and hits whom it reaches.</summary>
public sealed class DamageWaveAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.DamageWave)
{
    public float WindupDelay { get; } = data.Float("windup_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float DamageRadiusStart { get; } = data.Float("damage_radius_start");
    public float DamageRadiusEnd { get; } = data.Float("damage_radius_end");
    /// <summary>
    /// With the two radii this sets the speed of the ring, which isn't stored: from 1 to 9 in 2
    /// seconds is 4 units a second if the growth is even. Changing one of the three changes the
    /// speed.
    /// </summary>
    public float RadiusGrowthDuration { get; } = data.Float("radius_growth_duration");
    public float CriticalMultiplier { get; } = data.Float("critical_multiplier");
    public float CriticalChance { get; } = data.Float("critical_chance");
}

/// <summary>Sets the ground on fire on a line across the field.</summary>
public sealed class FlameDropAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.FlameDrop)
{
    public float WindupDelay { get; } = data.Float("windup_delay");
    public float DamageDelay { get; } = data.Float("damage_delay");
    /// <summary>
    /// The property is Targeting but the key is targeting_type; SingleAttackSpecialAbilityData has
    /// a property of the same name with the key targeting.
    /// </summary>
    public string Targeting { get; } = data.Link("targeting_type", "targeting");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    /// <summary>
    /// Here the interval is given and the count follows, the reverse of the abilities with
    /// DamageTicks: 3 seconds at 0.5 make 6 intervals. It must be above zero for such a count to
    /// exist.
    /// </summary>
    public float DamageInterval { get; } = data.Float("damage_interval");
    public float DamageDuration { get; } = data.Float("damage_duration");
    public float DamageRadius { get; } = data.Float("damage_radius");

    /// <summary>The line, across the field.</summary>
    public float HorizontalPosition { get; } = data.Float("horizontal_position");
}

/// <summary>Sweeps a cone of frost over the field before the hero.</summary>
public sealed class ArcticBlastSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.ArcticBlast)
{
    public float WindupDelay { get; } = data.Float("windup_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float DamageInterval { get; } = data.Float("damage_interval");
    public float Angle { get; } = data.Float("angle");

    /// <summary>Degrees a second.</summary>
    public float SweepSpeed { get; } = data.Float("sweep_speed");

    /// <summary>
    /// SweepSpeed is in degrees a second, so 30 over 3 seconds turns the cone by 90 degrees.
    /// Duration, speed and angles are read independently, and the row has to make them agree.
    /// </summary>
    public float Duration { get; } = data.Float("duration");
    public float Range { get; } = data.Float("range");
    public float RangeAngle { get; } = data.Float("range_angle");
    /// <summary>
    /// Apart from DamageInterval, so the two can be tuned on their own: at 0.1 and 0.5, five checks
    /// fall within one damage interval.
    /// </summary>
    public float CheckingInterval { get; } = data.Float("checking_interval");
}

/// <summary>Bombs fall at once on a few enemies and on those around them.</summary>
public sealed class BombingSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Bombing)
{
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float DamageDelay { get; } = data.Float("damage_delay");
    public float DamageRadius { get; } = data.Float("damage_radius");
    public int Targets { get; } = data.Int("targets");
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
    /// <summary>
    /// Converted while the object is built, so later code compares TargetType values and not
    /// strings. The text in the row has to match the enum, so renaming a member of TargetType means
    /// changing the data as well.
    /// </summary>
    public TargetType DamageType { get; } = StringUtility.ParseEnum<TargetType>(data.Text("damage_type"));
}

/// <summary>Several passes over the field, each hitting a few enemies and those around them.</summary>
public sealed class StrafingSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Strafing)
{
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float DamageDelay { get; } = data.Float("damage_delay");
    public float DamageRadius { get; } = data.Float("damage_radius");
    public float HitTime { get; } = data.Float("hit_time");
    /// <summary>
    /// Together with Targets this bounds the direct hits: 3 passes at 4 enemies make up to 12,
    /// before those caught within DamageRadius are counted.
    /// </summary>
    public int Hits { get; } = data.Int("hits");
    public int Targets { get; } = data.Int("targets");
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
    public TargetType DamageType { get; } = StringUtility.ParseEnum<TargetType>(data.Text("damage_type"));
    public float LevelScaling { get; } = data.Float("level_scaling");
    public bool IgnoringProtection { get; } = data.Flag("ignoring_protection");
}
