namespace Kelvarn.AI.Weapons;

using static FormattableString;

/// <summary>A gun on a turret that turns by itself.</summary>
public sealed record TurretData : WeaponData
{
    public float MinSecondsBetweenShot { get; init; }

    public float MaxSecondsBetweenShot { get; init; }

    /// <summary>Speed of its missiles, cells a second.</summary>
    public float InitialSpeed { get; init; }

    /// <summary>Of turret and gun, degrees a second.</summary>
    public float TurnSpeed { get; init; }

    public float BaseTurnSpeed { get; init; }

    public float DefaultTurretYaw { get; init; }

    /// <summary>Counts only with high-arc fire.</summary>
    public float DefaultTurretPitch { get; init; }

    /// <summary>0: the gun never pitches. Above 45: it fires in a high arc.</summary>
    public float PitchLimit { get; init; }

    /// <summary>The base itself turns towards the target.</summary>
    public bool EnableBaseRotation { get; init; }

    /// <summary>Without a target it returns to rest instead of looking around.</summary>
    public bool ReturnToForward { get; init; }

    public float YawLimit { get; init; }

    public float ProbabilityOfMiss { get; init; }

    public float Range { get; init; }

    public float InnerRange { get; init; }

    public float CriticalDamage { get; init; }

    public float CriticalChance { get; init; }

    public TargetType AttackType { get; init; }

    public string TargetingType { get; init; } = "";

    public IReadOnlyList<string> DamageTags { get; init; } = [];

    public override string ToString() => Invariant(
        $"[TurretData: MinSecondsBetweenShot={MinSecondsBetweenShot}, InitialSpeed={InitialSpeed}, TurnSpeed={TurnSpeed}, ")
        + Invariant($"DefaultTurretYaw={DefaultTurretYaw}, DefaultTurretPitch={DefaultTurretPitch},PitchLimit={PitchLimit}, ")
        + Invariant($"ReturnToForward={ReturnToForward}, YawLimit={YawLimit}, ProbabilityOfMiss={ProbabilityOfMiss}, ")
        + Invariant($"Range={Range}, InnerRange={InnerRange}]");
}
