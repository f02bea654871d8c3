namespace Kelvarn.Definitions;

/// <summary>
/// The seven numbers of a unit's strength. A unit has its own; a level, a tier, a set of parts or a part changes those of a unit.
/// </summary>
public abstract class UnitStrength(Row row)
{
    public const string DamageStat = "Damage";
    public const string HitPointsStat = "Hit_Points";
    public const string CriticalChangeStat = "Critical_Chance";
    public const string CriticalDamageStat = "Critical_Damage";
    public const string AttackSpeedStat = "Attack_Speed";
    public const string SpeedStat = "Speed";
    public const string TurnSpeedStat = "Turn_Speed";

    public float HitPoints { get; } = row.Float(HitPointsStat);
    public float Damage { get; } = row.Float(DamageStat);

    /// <summary>A thousand doubles the rate of fire.</summary>
    public float AttackSpeed { get; } = row.Float(AttackSpeedStat);

    public float CriticalChance { get; } = row.Float(CriticalChangeStat);

    /// <summary>What a critical hit does on top of a normal one, 0.5 for half as much again.</summary>
    public float CriticalDamage { get; } = row.Float(CriticalDamageStat);

    /// <summary>Cells a second.</summary>
    public float Speed { get; } = row.Float(SpeedStat);

    /// <summary>Degrees a second.</summary>
    public float TurnSpeed { get; } = row.Float(TurnSpeedStat);
}
