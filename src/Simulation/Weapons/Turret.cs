/*
 * Runs the turret as a small state machine. Update lets the base class go first and then acts by
 * state: Track while there is a target or a point, Wait or TurnWithoutTarget otherwise, and
 * nothing once the turret has returned to rest. The Target setter and TargetToPoint choose between
 * these, and AimPoint turns the state into the place that turning, pitching and the aim tests
 * share. LocalForward and TurretBaseForward are relative to the parent, so turns towards the aim
 * are made in world directions and converted back by SeenFromParent.
 */
namespace Kelvarn.AI.Weapons;

using System.Numerics;
using Kelvarn.AI.AIMath;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Projectiles;

/// <summary>
/// A gun that pitches, on a body that turns, on a base that may turn too. It follows its target by itself, and looks around
/// when it has none.
/// </summary>
public sealed partial class Turret : MissileWeapon, IReadOnlyTurret
{
    // It counts as aimed when it could turn what is missing in this time.
    const float AimedWithinSeconds = 0.066666f;

    // How far behind its target a shot that misses goes down.
    const float MissDistance = 100;

    readonly TurretData data;

    State state;
    Vector3 targetPoint;

    public Turret(AIGuid ownerId, Battlefield battlefield, MissileCollection missiles, TurretData data, Ammo ammo)
        : base(ownerId, battlefield, missiles, data, ammo)
    {
        this.data = data;
        TurnSpeed = data.TurnSpeed;

        // The order counts: pause needs longestPause, and TakeRestPose may call LookElsewhere,
        // which reads looksLeftNext. A pause drawn below zero lets the turret look around at its
        // first Wait.
        var random = battlefield.Random;
        longestPause = random.Range(10, 30);
        pause = random.Range(-5f, longestPause);
        calmAfter = random.Range(5, 10);
        looksLeftNext = random.Value > 0.5f;
        Load();
        TakeRestPose();
    }

    enum State
    {
        NoTargetIdle,
        NoTargetReturnedToForward,
        NoTargetRotating,
        Target,
        TargetPoint,
    }

    public override ITarget? Target
    {
        get => base.Target;
        set
        {
            // Stored even while the turret aims at a point, though the state then stays
            // TargetPoint. Null ends only the state Target, so a turret that is already turning
            // back or at rest isn't disturbed.
            base.Target = value;
            if (state == State.TargetPoint)
                return;
            if (value is not null)
                state = State.Target;
            else if (state == State.Target)
                state = State.NoTargetIdle;
        }
    }

    public Vector3 LocalForward { get; private set; } = Vector3.UnitZ;

    public Vector3 TurretBaseForward { get; private set; } = Vector3.UnitZ;

    public Vector3 GunLocalForward { get; private set; } = Vector3.UnitZ;

    public Vector3 WorldForward => Vector3Utility.CombineYaw(LocalForward, ParentForward);

    public Vector3 GunWorldForward => Vector3Utility.CombinePitch(WorldForward, GunLocalForward);

    public override Vector3 OriginalLocalForward => Vector3Utility.CombineYaw(ParentForward, TurretBaseForward);

    public override float YawLimitInDegrees => data.EnableBaseRotation ? 360 : data.YawLimit;

    protected override Vector3 MuzzleDirection => GunWorldForward;

    bool Pitches => data.PitchLimit > float.Epsilon;

    Vector3 AimPoint => state == State.TargetPoint ? targetPoint : Target is null ? Position : NearEdge(Target);

    /// <summary>Aims at a point on the ground, whatever the target. The point zero gives the turret back to its target.</summary>
    public void TargetToPoint(Vector3 point)
    {
        targetPoint = point;
        state = point.Length() > float.Epsilon ? State.TargetPoint : State.NoTargetIdle;
    }

    public override void Update(Vector3 position, Vector3 parentForward, float dt)
    {
        base.Update(position, parentForward, dt);
        switch (state)
        {
            case State.Target or State.TargetPoint:
                Track(dt);
                break;
            case State.NoTargetRotating:
                TurnWithoutTarget(dt);
                break;
            case State.NoTargetIdle:
                Wait(dt);
                break;
        }
    }

    public override bool IsAimed() => IsAimedVertically() && IsAimedHorizontally();

    /// <summary>Where the body would look, in the world, after a turn of so many degrees towards its aim.</summary>
    public Vector3 CalculateTurretForwardToTarget(float maxDelta) => TurnToAim(WorldForward, maxDelta);

    /// <summary>The same for the base.</summary>
    public Vector3 CalculateTurretBaseForwardToTarget(float maxDelta) =>
        TurnToAim(Vector3Utility.CombineYaw(TurretBaseForward, ParentForward), maxDelta);

    /// <summary>
    /// A miss goes down beyond the target, on the line of the shot. A shot at a point lands there
    /// even when it counts as a miss.
    /// </summary>
    protected override Vector3 GetDestination(ITarget target, bool misses) =>
        misses && state != State.TargetPoint ? target.Position + MissDistance * DirectionTo(target) : AimPoint;

    void Track(float dt)
    {
        sinceLastTarget = 0;
        LocalForward = SeenFromParent(CalculateTurretForwardToTarget(TurnSpeed * dt * TurnSpeedModifier));
        // The gun waits until the body faces the aim. TurnSpeedModifier acts on the body's turn,
        // not on this one.
        if (Pitches && IsAimedHorizontally())
            GunLocalForward = Vector3Utility.RotateTowards(GunLocalForward, WantedPitch(), TurnSpeed * dt);
        if (Vector3Utility.Angle(TurretBaseForward, LocalForward) > data.YawLimit)
            StopAtYawLimit(dt);
    }

    /// <summary>
    /// Puts the body exactly on the limit, on the side where it already is. With a limit of 60 and
    /// a body at 63 it ends at 60; if the base can turn, that moves first, say by 2, and the body
    /// ends at 62 as seen from the parent.
    /// </summary>
    void StopAtYawLimit(float dt)
    {
        if (data.EnableBaseRotation)
            TurretBaseForward = SeenFromParent(CalculateTurretBaseForwardToTarget(data.BaseTurnSpeed * dt));
        var right = Vector3Utility.CombineYaw(Vector3.UnitX, TurretBaseForward);
        var limit = Vector3.Dot(right, LocalForward) < 0 ? -data.YawLimit : data.YawLimit;
        LocalForward = Vector3Utility.CombineYaw(TurretBaseForward, Vector3Utility.CreateVectorWithYaw(limit));
    }

    /// <summary>
    /// The tolerance grows with the turning speed: at 90 degrees a second it is about 6 degrees.
    /// </summary>
    bool IsAimedHorizontally() => IsFacing(WorldForward, AimPoint, TurnSpeed * AimedWithinSeconds);

    bool IsAimedVertically() =>
        !Pitches || Vector3Utility.Angle(WantedPitch(), GunLocalForward) < TurnSpeed * AimedWithinSeconds;

    Vector3 WantedPitch() => Vector3Utility.CreateVectorWithPitch(
        -Missile.CalculatePitch(Position, AimPoint, data.PitchLimit, data.InnerRange, data.Range));

    Vector3 TurnToAim(Vector3 forward, float maxDelta) =>
        Vector3Utility.RotateTowards(forward, Helper.DirectionOnGround(AimPoint - Position), maxDelta);

    /// <summary>
    /// Mirroring X reverses the parent's yaw, so combining takes it away: a world yaw of 50 under a
    /// parent at 30 gives 20.
    /// </summary>
    Vector3 SeenFromParent(Vector3 forward) =>
        Vector3Utility.CombineYaw(forward, new Vector3(-ParentForward.X, 0, ParentForward.Z));
}
