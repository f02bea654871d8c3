/*
 * Gives typed, read-only access to the numbers of abilities that help the hero's own side:
 * healing, reinforcements and stronger attacks. SpecialAbilityData.Read picks the class by the
 * row's type, and the property initializers then read the columns once, during construction. The
 * values are kept as the row has them: base values and level scalings stand side by side, and
 * combining them, like waiting out delays and durations, is left to the code that carries out the
 * ability. Similar properties can come from differently named columns, so check the string before
 * changing a table.
 */
namespace Kelvarn.Definitions;

/// <summary>Heals wounded troops once.</summary>
public sealed class HealSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Heal)
{
    public float HealMultiplier { get; } = data.Float("heal_multiplier");
    public float DamageDelay { get; } = data.Float("damage_delay");
}

/// <summary>Heals the most hurt ally of the moment, several times.</summary>
public sealed class WolfPackSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.WolfPack)
{
    public float HealDelay { get; } = data.Float("heal_delay");
    public float HealMultiplier { get; } = data.Float("heal_multiplier");
    public float TickTime { get; } = data.Float("tick_time");
    /// <summary>
    /// A whole number, read apart from the tick time; no total duration is worked out or stored
    /// here.
    /// </summary>
    public int Ticks { get; } = data.Int("ticks");
    public float LevelScaling { get; } = data.Float("level_scaling");
}

/// <summary>Keeps healing one ally.</summary>
public sealed class TargetingHealAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.TargetingHeal)
{
    public float HealDelay { get; } = data.Float("heal_delay");
    /// <summary>
    /// A whole amount from the column "heal", where the other two healing kinds here read a
    /// fractional "heal_multiplier". The two can't be exchanged in a formula.
    /// </summary>
    public int HealAmount { get; } = data.Int("heal");
    /// <summary>
    /// Shares the column name "level_scaling" with WolfPackSpecialAbilityData but is read as a
    /// whole number, not as a float, in keeping with HealAmount.
    /// </summary>
    public int HealScaling { get; } = data.Int("level_scaling");
    public float HealInterval { get; } = data.Float("heal_interval");
    public float Time { get; } = data.Float("time");
    public float TimeLevelScaling { get; } = data.Float("time_level_scaling");
    /// <summary>
    /// The key of a row in the "targeting" table, kept as text: the row itself still has to be
    /// looked up when the ability picks its target.
    /// </summary>
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
    public bool CanHealHeroes { get; } = data.Flag("can_heal_heroes");
}

/// <summary>Calls reinforcements that stay for a while.</summary>
public sealed class TroopSpawnSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.TroopSpawn)
{
    /// <summary>A row of the troops.</summary>
    public string TroopKey { get; } = data.Link("troop_key", "troops");

    public int TroopAmount { get; } = data.Int("troop_amount");
    public int XOffset { get; } = data.Int("x_offset");
    public int YOffset { get; } = data.Int("y_offset");
    public float MaxTime { get; } = data.Float("max_time");
}

/// <summary>All allies hit harder.</summary>
public sealed class DamageBuffSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.DamageBuff)
{
    public float WindupDelay { get; } = data.Float("windup_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float DamageLevelScaling { get; } = data.Float("damage_level_scaling");
    public float Duration { get; } = data.Float("duration");
    public string AllyFX { get; } = data.Art("ally_fx", AssetKinds.SpecialAbilities);
}

/// <summary>All allies hit critically more often.</summary>
public sealed class CriticalChanceBuffSpecialAbilityData(Row data)
    : SpecialAbilityData(data, SpecialAbilityType.CriticalChanceBuff)
{
    public float WindupDelay { get; } = data.Float("windup_delay");
    public float CriticalChanceMultiplier { get; } = data.Float("critical_chance_multiplier");
    public float CriticalChanceLevelScaling { get; } = data.Float("critical_chance_level_scaling");
    public float Duration { get; } = data.Float("duration");
    public string AllyFX { get; } = data.Art("ally_fx", AssetKinds.SpecialAbilities);
}

/// <summary>Allies hit harder and turn on whom the hero names.</summary>
public sealed class RelentlessSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.Relentless)
{
    public float DelayTime { get; } = data.Float("delay_time");
    public float Duration { get; } = data.Float("duration");
    /// <summary>
    /// Relentless has separate scalings for duration and damage, while DamageBuffSpecialAbilityData
    /// scales its damage only and has a fixed duration. Code shared by the buffs can't count on
    /// this property.
    /// </summary>
    public float DurationLevelScaling { get; } = data.Float("duration_level_scaling");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float DamageLevelScaling { get; } = data.Float("damage_level_scaling");
    public string TargetingType { get; } = data.Link("targeting_type", "targeting");
}

/// <summary>Allies hit harder and fire extra shots.</summary>
public sealed class AmmoDumpSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.AmmoDump)
{
    public float WinupDelay { get; } = data.Float("windup_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");
    public float DamageInterval { get; } = data.Float("damage_interval");
    /// <summary>
    /// Filled from the column "time", though the other buffs here read "duration" for the property
    /// of this name. A "duration" entry in a row of this kind is not read.
    /// </summary>
    public float Duration { get; } = data.Float("time");
    public string AllyFX { get; } = data.Art("ally_fx", AssetKinds.SpecialAbilities);
}
