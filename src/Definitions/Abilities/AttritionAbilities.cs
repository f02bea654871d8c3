/*
 * Holds the settings of abilities that wear enemies down with repeated hits, a share of their
 * health or stuns. The pace comes in two forms: an interval with a duration, as in
 * DamageOverTimeAbilityData and ScumSlingerAbilityData, or a tick time with a number of ticks, as
 * in the poison, thunderstorm and exterminate classes. Either form is stored as the row gives it,
 * and the missing figure is left for the reader to derive.
 */
namespace Kelvarn.Definitions;

/// <summary>Hits a few enemies at intervals.</summary>
public sealed class DamageOverTimeAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.DamageOverTime)
{
    public float WindupDelay { get; } = data.Float("windup_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float DamageInterval { get; } = data.Float("damage_interval");
    /// <summary>
    /// Reads damage_duration, while the Duration of ScumSlingerAbilityData reads duration; the key
    /// doesn't follow from the property's name.
    /// </summary>
    public float Duration { get; } = data.Float("damage_duration");
    /// <summary>
    /// Read as an integer and widened to float, so it holds a whole number, yet dividing by it
    /// keeps the fraction: 1 / 2f is 0.5, where two ints would give 0.
    /// </summary>
    public float TargetCount { get; } = data.Int("target_count");
    public bool TriggerInterval { get; } = data.Flag("trigger_interval");
}

/// <summary>Wears down every enemy troop.</summary>
public sealed class PoisonSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Poison)
{
    public float DamageDelay { get; } = data.Float("damage_delay");
    /// <summary>
    /// The factor of a single tick, not of the whole poison: 5 ticks at 0.2 add up to 1, so raising
    /// Ticks alone also raises the total damage.
    /// </summary>
    public float DamagePerTickMultiplier { get; } = data.Float("damage_per_tick_multiplier");
    public float DelayTime { get; } = data.Float("delay_time");
    /// <summary>
    /// No duration is read for the poison; it follows from the ticks, 6 of them at 0.5 seconds
    /// making 3.
    /// </summary>
    public float TickTime { get; } = data.Float("tick_time");
    public int Ticks { get; } = data.Int("ticks");
    public string DamageType { get; } = data.Text("damage_type");
    public float LevelScaling { get; } = data.Float("level_scaling");
}

/// <summary>Takes a share of the health that a few enemies have left.</summary>
public sealed class ChokingFogSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.ChokingFog)
{
    public float DamageDelay { get; } = data.Float("damage_delay");
    /// <summary>
    /// Counts from the health left, not from full health: at one fifth, 1000 loses 200, and a
    /// second use on the remaining 800 loses 160. The value isn't rescaled here, so keep to the
    /// form the data uses.
    /// </summary>
    public float DamagePercent { get; } = data.Float("damage_percent");
    public float InactiveTime { get; } = data.Float("inactive_time");
    public int TargetNum { get; } = data.Int("target_num");
    public string Targeting { get; } = data.Link("targeting", "targeting");
}

/// <summary>Splashes the hero's target again and again, with critical hits.</summary>
public sealed class ScumSlingerAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.ScumSlinger)
{
    public float DamageDelay { get; } = data.Float("damage_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public int TargetCount { get; } = data.Int("target_count");
    public float Duration { get; } = data.Float("duration");
    public float TickInterval { get; } = data.Float("damage_interval");
    public float CriticalChanceBoost { get; } = data.Float("critical_chance_boost");
    public float CriticalChanceLevelScaling { get; } = data.Float("critical_chance_by_level");
}

/// <summary>Lightning strikes every enemy in turn and may stun it.</summary>
public sealed class ThunderStormSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Thunderstorm)
{
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    /// <summary>
    /// Stored apart from StunLevelScale, and neither is clamped: were the scale added once a level,
    /// 0.2 with 0.05 would reach 1 after 16 levels.
    /// </summary>
    public float BaseStunChance { get; } = data.Float("base_stun_chance");
    public float StunLevelScale { get; } = data.Float("stun_level_scale");
    public float StunSeconds { get; } = data.Float("stun_seconds");
    public float DamageDelay { get; } = data.Float("damage_delay");
    public int Ticks { get; } = data.Int("ticks");
    public float TickTime { get; } = data.Float("tick_time");
    public string ThunderstormStunAssset { get; } = data.Art("thunderstorm_stun_asset", AssetKinds.SpecialAbilities);
    /// <summary>
    /// A column of its own, apart from StunSeconds: a longer stun leaves this value as it was, so
    /// tune the two together.
    /// </summary>
    public float ThunderstormStunDurationFX { get; } = data.Float("thunderstorm_stun_duration_fx");
    public string ThunderstormStunAudioAsset { get; } = data.Art("thunderstorm_stun_audio_asset", AssetKinds.AbilitySounds);
}

/// <summary>Strikes every enemy hero at once and goes on hitting them.</summary>
public sealed class ExterminateSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Exterminate)
{
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    /// <summary>
    /// Applies to the hits that follow the first strike, which has DamageMultiplier: 2 at once and
    /// 5 ticks at 0.4 come to 4 in all, before LevelScaling.
    /// </summary>
    public float DamagePerTickMultiplier { get; } = data.Float("damage_per_tick_multiplier");
    public float DamageDelay { get; } = data.Float("damage_delay");
    public float TickTime { get; } = data.Float("tick_time");
    public int Ticks { get; } = data.Int("ticks");
    public float LevelScaling { get; } = data.Float("level_scaling");
}
