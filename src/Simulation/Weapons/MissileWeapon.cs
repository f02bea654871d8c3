/*
 * Handles the reloading and firing of missile weapons, while subclasses supply the aim test, the
 * muzzle direction and the destination of a missile. Update takes over the carrier's place and
 * facing and advances the reload clock, on which IsReloaded depends. Fire rolls for a miss, adds a
 * Missile to the collection and draws the next pause. The roll and the pause use the battlefield's
 * random source, so an extra or a missing call shifts the draws of everything else that uses it.
 */
namespace Kelvarn.AI.Weapons;

using System.Numerics;
using Kelvarn.AI.AIMath;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Projectiles;
using Miravoll.Logging;

/// <summary>What turrets and handheld weapons have in common: they load, launch missiles, and miss now and then.</summary>
public abstract class MissileWeapon : IWeapon
{
    static readonly Logger log = LogManager.GetLogger<MissileWeapon>();

    readonly MissileCollection missiles;
    readonly WeaponData data;

    float timeSinceLastFired;
    /// <summary>
    /// The pause that must pass before the next shot, drawn anew after each one. It is compared
    /// with timeSinceLastFired, and both count in seconds scaled by FireRateBuff.
    /// </summary>
    float secondsBetweenShots;
    float missProbability;

    /// <summary>
    /// Copies what may change during a battle out of the data, which itself stays as it was, so the
    /// Initial properties can still tell the starting values. The pause isn't drawn here; Load does
    /// that.
    /// </summary>
    private protected MissileWeapon(
        AIGuid ownerId, Battlefield battlefield, MissileCollection missiles, WeaponData data, Ammo ammo)
    {
        (OwnerId, Battlefield, this.missiles, this.data, Ammo) = (ownerId, battlefield, missiles, data, ammo);
        TargetingType = data.TargetingType;
        CriticalChance = data.CriticalChance;
        missProbability = data.ProbabilityOfMiss;
    }

    public AIGuid OwnerId { get; }

    public virtual ITarget? Target { get; set; }

    public ITarget? MissilePreviousTarget { get; set; }

    public Vector3 Position { get; private set; }

    public Vector3 Direction { get; set; }

    public bool Disabled { get; set; }

    public float TurnSpeed { get; set; }

    public abstract Vector3 OriginalLocalForward { get; }

    public float Range => data.Range;

    public float InnerRange => data.InnerRange;

    public abstract float YawLimitInDegrees { get; }

    public int MaxPenetrations => 0;

    public virtual float DamageFallOff => 0;

    public Ammo Ammo { get; set; }

    public float FireRateBuff { get; set; }

    public float TurnSpeedModifier { get; set; }

    public TargetType AttackType => data.AttackType;

    public string InitialTargetingType => data.TargetingType;

    public string TargetingType { get; private set; }

    public float CriticalChance { get; private set; }

    public float InitialMissProbability => data.ProbabilityOfMiss;

    protected Battlefield Battlefield { get; }

    /// <summary>Where the carrier looks.</summary>
    protected Vector3 ParentForward { get; private set; } = Vector3.UnitZ;

    /// <summary>Where a missile leaves the weapon.</summary>
    protected abstract Vector3 MuzzleDirection { get; }

    /// <summary>The classes by which its hits count.</summary>
    protected virtual IReadOnlyList<string> DamageTags => data.DamageTags;

    public virtual void Update(Vector3 position, Vector3 parentForward, float dt)
    {
        (Position, ParentForward) = (position, parentForward);
        // With a FireRateBuff of 1.5, a pause of 3 seconds is over after 2. The factor is 0 until
        // the carrier sets it, and the clock stands still until then.
        timeSinceLastFired += FireRateBuff * dt;
    }

    /// <summary>
    /// Tests neither aim nor reloading, so the caller must ask IsAimed and IsReloaded first. A
    /// refused shot leaves the clock, the ids and the random source untouched.
    /// </summary>
    public bool Fire()
    {
        if (Disabled)
            return false;
        if (Target is null)
        {
            log.Warn("{0} firing without target", GetType().Name);
            return false;
        }
        // Rolled before the missile is built, because the outcome decides both its destination and
        // its MissTarget flag. At a probability of 0.25, a draw of 0.2 misses and one of 0.25
        // doesn't.
        var misses = Battlefield.Random.Value < missProbability;
        missiles.AddMissile(new Missile(Battlefield.NextId(), Position, GetDestination(Target, misses), data.InitialSpeed)
        {
            OwnerId = OwnerId,
            Ammo = Ammo,
            Target = Target,
            PreviousTarget = MissilePreviousTarget,
            MissTarget = misses,
            TargetRole = Target.Role,
            Direction = MuzzleDirection,
            DamageTags = DamageTags,
            CriticalStrikeDamage = data.CriticalDamage,
            CriticalStrikeChance = CriticalChance,
        });
        // Time beyond the pause is dropped: a clock at 2.3 after a pause of 2 starts again from 0,
        // not from 0.3.
        timeSinceLastFired = 0;
        secondsBetweenShots = DrawSecondsBetweenShots();
        return true;
    }

    public abstract bool IsAimed();

    public bool IsReloaded() => timeSinceLastFired >= secondsBetweenShots;

    public void UpdateTargetingType(string targetingType) => TargetingType = targetingType;

    public void UpdateMissProbability(float probability) => missProbability = probability;

    /// <summary>
    /// Counts for later shots only, since a missile receives the chance when it is fired.
    /// </summary>
    public void UpdateCriticalChance(float chance) => CriticalChance = chance;

    /// <summary>A new weapon may fire at once.</summary>
    protected void Load() => timeSinceLastFired = secondsBetweenShots = DrawSecondsBetweenShots();

    /// <summary>
    /// Learns the outcome of the roll in Fire, so that a subclass can send a missing missile
    /// somewhere else.
    /// </summary>
    protected abstract Vector3 GetDestination(ITarget target, bool misses);

    /// <summary>Where the way to a target ends: at its rim.</summary>
    protected Vector3 NearEdge(ITarget target) => target.Position - target.Radius * DirectionTo(target);

    /// <summary>
    /// The fallback of zero covers a target at the weapon's own position; NearEdge then gives the
    /// target's centre.
    /// </summary>
    protected Vector3 DirectionTo(ITarget target) =>
        Vector3Utility.NormalizeOr(target.Position - Position, Vector3.Zero);

    /// <summary>Whether something that looks that way looks at a point, seen from above. What stands right over or under it
    /// counts as seen.</summary>
    protected bool IsFacing(Vector3 forward, Vector3 point, float thresholdInDegrees)
    {
        var wanted = Helper.DirectionOnGround(point - Position);
        // The zero case comes first because no angle can be measured to a missing direction. The
        // bound is strict: at a threshold of 2, an angle of exactly 2 degrees isn't facing.
        return wanted == Vector3.Zero || Vector3Utility.Angle(forward, wanted) < thresholdInDegrees;
    }

    /// <summary>
    /// A handheld weapon passes the same number twice; data with two different bounds makes the
    /// rhythm of the shots uneven.
    /// </summary>
    float DrawSecondsBetweenShots() => Battlefield.Random.Range(data.MinSecondsBetweenShot, data.MaxSecondsBetweenShot);
}
