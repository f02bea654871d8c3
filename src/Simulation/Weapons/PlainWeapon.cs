/*
 * Fires missiles along the Direction its carrier has set, without turning or drawing random
 * numbers. Update takes over the carrier's position and facing and advances the reload clock.
 * IsAimed compares that facing, not Direction, with the way to the target. Fire checks neither aim
 * nor reloading, so the caller has to ask first. Range and missile speed come from the
 * constructor, not from the data.
 */
namespace Kelvarn.AI.Weapons;

using System.Numerics;
using Kelvarn.AI.AIMath;
using Kelvarn.AI.Events;
using Kelvarn.AI.Projectiles;

/// <summary>Stands in for turrets and handheld weapons until they are built: it fires straight ahead and never misses.</summary>
public sealed class PlainWeapon(
    AIGuid ownerId, Battlefield battlefield, MissileCollection missiles, WeaponData data, float range, float missileSpeed, Ammo ammo)
    : IWeapon
{
    const float AimedThresholdInDegrees = 5;

    /// <summary>
    /// Begins with the whole pause behind it, so the first shot needs no waiting.
    /// </summary>
    float sinceLastFired = data.MinSecondsBetweenShot;

    public AIGuid OwnerId => ownerId;

    public ITarget? Target { get; set; }

    public ITarget? MissilePreviousTarget { get; set; }

    public Vector3 Position { get; private set; }

    public Vector3 Direction { get; set; }

    public bool Disabled { get; set; }

    public float TurnSpeed { get; set; }

    public Vector3 OriginalLocalForward { get; private set; } = Vector3.UnitZ;

    public float Range => range;

    public float InnerRange => 0;

    public float YawLimitInDegrees => 0;

    public int MaxPenetrations => 0;

    public float DamageFallOff => 0;

    public Ammo Ammo { get; set; } = ammo;

    public float FireRateBuff { get; set; }

    public float TurnSpeedModifier { get; set; }

    public TargetType AttackType => data.AttackType;

    public string InitialTargetingType => data.TargetingType;

    public string TargetingType { get; private set; } = data.TargetingType;

    public float CriticalChance { get; private set; } = data.CriticalChance;

    public float InitialMissProbability => 0;

    public void Update(Vector3 position, Vector3 parentForward, float dt)
    {
        (Position, OriginalLocalForward) = (position, parentForward);
        // A factor of 0.5 doubles the wait, and at its initial 0 the clock doesn't move.
        sinceLastFired += FireRateBuff * dt;
    }

    public bool Fire()
    {
        // Refuses before an id is taken or the clock restarted, so the caller may simply try again
        // at a later step.
        if (Disabled || Target is null)
            return false;
        // TargetPos is where the target's centre is now, not its rim as NearEdge would give.
        var missile = new Missile
        {
            MissileId = battlefield.NextId(),
            OwnerId = ownerId,
            Ammo = Ammo,
            Target = Target,
            InitialPosition = Position,
            TargetPos = Target.Position,
            Direction = Direction,
            Speed = missileSpeed,
        };
        missiles.AddMissile(missile);
        // Comes after AddMissile, so the missile has been handed to the collection before its
        // event is queued.
        battlefield.Events.Enqueue(new MissileSpawned(missile));
        sinceLastFired = 0;
        return true;
    }

    /// <summary>
    /// Height counts here, unlike in MissileWeapon.IsFacing: with a level facing, a target 10 ahead
    /// and 1 up is about 5.7 degrees off and thus not aimed at.
    /// </summary>
    public bool IsAimed() => Target is not null
        && Vector3Utility.Angle(OriginalLocalForward, Target.Position - Position) < AimedThresholdInDegrees;

    /// <summary>
    /// Waits for the shortest pause of the data every time, with no draw up to the longest.
    /// </summary>
    public bool IsReloaded() => sinceLastFired >= data.MinSecondsBetweenShot;

    public void UpdateTargetingType(string targetingType) => TargetingType = targetingType;

    /// <summary>
    /// Has no effect, since Fire makes no roll for a miss.
    /// </summary>
    public void UpdateMissProbability(float probability)
    {
    }

    public void UpdateCriticalChance(float chance) => CriticalChance = chance;
}
