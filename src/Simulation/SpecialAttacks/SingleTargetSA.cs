/*
 * Flies one bombing run, driven by Update. The first call puts the plane at its start and sets its
 * course; later calls compare the time left to the target with the time that the remaining bombs
 * need, and hand at most one bomb per call to the missile collection. Once the last is away,
 * AttackLaunched is raised and the plane keeps its velocity.
 */
namespace Kelvarn.AI.SpecialAttacks;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;

/// <summary>A plane that flies level towards a point and drops a row of bombs on the way, the last on the point itself.</summary>
public sealed class SingleTargetSA(
    AIGuid id,
    Ammo ammo,
    SpecialAttackData data,
    Battlefield battlefield,
    MissileCollection missiles,
    Vector3 targetPosition,
    BattleRole targetRole)
    : ISpecialAttack
{
    /// <summary>The last bomb leaves the plane this far before the target.</summary>
    const float DistanceToLoadDump = 4;

    State state;
    Vector3 velocity;

    enum State
    {
        /// <summary>
        /// Has to stay first: state is not set at creation and so starts at the enum's zero value.
        /// </summary>
        Init,
        Flying,
        Dropping,
        Hit,
        Destroy,
    }

    public AIGuid Id => id;

    public Vector3 Position { get; private set; }

    public Vector3 TargetPosition => targetPosition;

    public Vector3 Direction { get; private set; } = Vector3.UnitZ;

    public float Speed => 0;

    /// <summary>The side that it hits.</summary>
    public BattleRole TargetRole => targetRole;

    public int BombsLeft { get; private set; } = data.NumberOfBombs;

    public Event<ISpecialAttack> AttackLaunched { get; } = new();

    public Event<ISpecialAttack> AttackHit { get; } = new();

    public void Update(float deltaTime)
    {
        switch (state)
        {
            case State.Init:
                TakeOff();
                break;
            case State.Flying when CalculateTimeUntilDrop() < 0:
                DumpLoad();
                // With bombs left the state stays Flying, so the next call checks the time again
                // with the lower count.
                if (BombsLeft > 0)
                    break;
                state = State.Dropping;
                AttackLaunched.Raise(this);
                break;
            case State.Dropping when Position.Y < 0:
                velocity = Vector3.Zero;
                state = State.Hit;
                break;
            case State.Hit:
                state = State.Destroy;
                AttackHit.Raise(this);
                break;
        }
        // Comes after the switch, so the plane already moves in the call in which it takes off.
        Position += velocity * deltaTime;
    }

    void TakeOff()
    {
        // Planes of the defender come from the other side.
        Position = targetRole == BattleRole.Attacker ? data.StartingPoint : data.StartingPoint with { X = -10 };
        Direction = Helper.DirectionOnGround(targetPosition - Position);
        velocity = Direction * data.FlySpeed;
        state = State.Flying;
    }

    /// <summary>
    /// With speed 10, 0.5 s between bombs and 3 left, a target 40 away gives 4 - 1 - 0.4 = 2.6 s.
    /// The bombs thus fall at about 14, 9 and 4 before the target.
    /// </summary>
    float CalculateTimeUntilDrop() =>
        TimeUntilDestination() - data.TimeBetweenBombs * (BombsLeft - 1) - DistanceToLoadDump / data.FlySpeed;

    float TimeUntilDestination()
    {
        var way = Helper.OnGround(targetPosition - Position);
        // Past the target the distance grows again, which would hold back the remaining bombs. The
        // -1 makes them due at once, one per update.
        return Vector3.Dot(velocity, way) < 0 ? -1 : way.Length() / data.FlySpeed;
    }

    void DumpLoad()
    {
        // The last bomb is sent to the target point itself, the others straight down. None has a
        // Target, so they hurt through the splash radius of the ammunition.
        var below = Helper.OnGround(BombsLeft < 2 ? targetPosition : Position);
        missiles.AddMissile(new Missile(battlefield.NextId(), Position, below, data.MissileSpeed)
        {
            OwnerId = id,
            Ammo = ammo,
            TargetRole = targetRole,
            Direction = -Vector3.UnitY,
        });
        BombsLeft--;
    }
}
