/*
 * Carries the figures of one handheld weapon, set at creation through init properties and read by
 * weapons as WeaponData. It knows a single pause between shots and offers it as both ends of the
 * range from which MissileWeapon draws. Numbers that nobody sets stay 0, so a weapon made without
 * CreateWithSaneDefaults has no range.
 */
namespace Kelvarn.AI.Weapons;

using static FormattableString;

/// <summary>A weapon carried by infantry. It is aimed by whoever carries it.</summary>
public sealed record HandheldWeaponData : WeaponData
{
    public float SecondsBetweenShots { get; init; }

    /// <summary>
    /// Both bounds follow SecondsBetweenShots, so a change to that one value can't leave them
    /// apart.
    /// </summary>
    public float MinSecondsBetweenShot => SecondsBetweenShots;

    public float MaxSecondsBetweenShot => SecondsBetweenShots;

    /// <summary>Speed of its missiles, cells a second.</summary>
    public float InitialSpeed { get; init; }

    public float YawLimit { get; init; }

    public float Range { get; init; }

    public float InnerRange { get; init; }

    /// <summary>The largest angle between the carrier's facing and the target at which it counts as aimed.</summary>
    public float AimedThresholdInDegrees { get; init; }

    public float ProbabilityOfMiss { get; init; }

    public float MissRadius { get; init; }

    public float DamageFallOff { get; init; }

    public int MaxShotChain { get; init; }

    public string DamageType { get; init; } = "";

    public TargetType AttackType { get; init; }

    public string TargetingType { get; init; } = "";

    public float CriticalDamage { get; init; }

    public float CriticalChance { get; init; }

    public IReadOnlyList<string> DamageTags { get; init; } = [];

    /// <summary>
    /// Gives a fresh record on each call, from which a with expression can derive variants. What
    /// isn't named here keeps its initial value: InnerRange is 0, and the tags and the targeting
    /// type are empty.
    /// </summary>
    public static HandheldWeaponData CreateWithSaneDefaults() => new()
    {
        InitialSpeed = 20,
        SecondsBetweenShots = 5,
        YawLimit = 360,
        AimedThresholdInDegrees = 2,
        Range = 10,
        MaxShotChain = 1,
        CriticalChance = 200,
    };

    /// <summary>
    /// Replaces the text a record would generate, so InnerRange, for one, doesn't appear. Invariant
    /// keeps the decimal point the same in every culture.
    /// </summary>
    public override string ToString() => Invariant(
        $"[HandheldWeaponData: MinSecondsBetweenShot={MinSecondsBetweenShot}, InitialSpeed={InitialSpeed}, YawLimit={YawLimit}, ")
        + Invariant($"Range={Range}, AimedThresholdInDegrees={AimedThresholdInDegrees}, ProbabilityOfMiss{ProbabilityOfMiss}, ")
        + Invariant($"MissRadius{MissRadius}, DamageFallOff={DamageFallOff}, DamageModCategory={DamageType}]");
}
