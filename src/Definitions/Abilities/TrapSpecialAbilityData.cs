namespace Kelvarn.Definitions;

/// <summary>Lays a row of mines between the hero and its target.</summary>
public sealed class TrapSpecialAbilityData(Row data) : SpecialAbilityData(data, SpecialAbilityType.TrapAbility)
{
    public float WinupDelay { get; } = data.Float("windup_delay");
    public float DamageMultiplier { get; } = data.Float("damage_multiplier");

    /// <summary>How near an enemy sets a mine off.</summary>
    public float ScanRadius { get; } = data.Float("scan_radius");

    public float DamageRadius { get; } = data.Float("damage_radius");

    /// <summary>Seconds until a mine goes off by itself.</summary>
    public float ExpirationTime { get; } = data.Float("expiration_time");

    public float ExpiredDamageMultiplier { get; } = data.Float("expired_damage_multiplier");
    public float ExpiredScanRadius { get; } = data.Float("expired_scan_radius");

    /// <summary>How far along the way from the hero to its target the row lies, 0 to 1.</summary>
    public float LaneDistanceModifier { get; } = data.Float("lane_distance_modifier");

    /// <summary>How far a mine may lie beside its place, either way.</summary>
    public float HorizontalOffsetRange { get; } = data.Float("horizontal_offset_range");

    /// <summary>Across the field, one for each mine.</summary>
    public IReadOnlyList<float> HorizontalPositions { get; } = Array.ConvertAll(
        Array.FindAll(data.EntriesOrNone, entry => entry.Key.StartsWith("horizontal_position_", StringComparison.Ordinal)),
        entry => data.Float(entry.Key));
}
