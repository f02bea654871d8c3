namespace Kelvarn.AI.Weapons;

/// <summary>What every weapon is described by. Distances in cells, times in seconds, angles in degrees, chances 0 to 1.</summary>
public interface WeaponData
{
    float MinSecondsBetweenShot { get; }

    /// <summary>Each reload takes a time between the two.</summary>
    float MaxSecondsBetweenShot { get; }

    /// <summary>The row of the targeting table by which it chooses.</summary>
    string TargetingType { get; }

    TargetType AttackType { get; }

    float CriticalChance { get; }

    /// <summary>The damage of a critical hit itself, not a factor.</summary>
    float CriticalDamage { get; }

    /// <summary>The attacker's classes, matched with the tags of the target.</summary>
    IReadOnlyList<string> DamageTags { get; }

    /// <summary>Speed of its missiles, cells a second.</summary>
    float InitialSpeed { get; }

    float ProbabilityOfMiss { get; }

    float Range { get; }

    /// <summary>Nearer targets are out of reach.</summary>
    float InnerRange { get; }
}
