namespace Kelvarn.AI.Nav;

using System.Numerics;
using Kelvarn.AI.AIMath;
using Kelvarn.AI.Events;

/// <summary>
/// Drives after a carrot that runs ahead along the path at the mover's own speed: turns towards it at a limited rate, gathers
/// speed and brakes, slows down for bends that it could not take otherwise, and eases into the end of the path.
/// </summary>
public abstract class SteeredPathTraverser : PathTraverser
{
    /// <summary>The least braking, in cells per second, lost each second.</summary>
    const float StopRate = 3;

    /// <summary>This far from its end a path is done.</summary>
    const float CloseEnough = 0.5f;

    /// <summary>From here on the mover eases into the end.</summary>
    const float StoppingDistance = 2;

    const float FullTurn = 2 * MathF.PI;

    readonly float acceleration;
    readonly Handling handling;
    Vector3 carrot;

    private protected SteeredPathTraverser(
        SteeredNavData navData, Handling handling, Vector3 position, Vector3 direction, AIGuid ownerId, CostMap? costMap)
        : base(navData, position, direction, ownerId, costMap)
    {
        acceleration = navData.Acceleration;
        this.handling = handling;
    }

    public override float MaxError => 0.5f;

    /// <summary>What the engine gives, before anything slows the mover down. Negative when it reverses.</summary>
    protected float EngineSpeed { get; private set; }

    /// <summary>The speed by which the mover judges whether it is too fast.</summary>
    protected virtual float JudgedSpeed => EngineSpeed;

    protected override float Speed => EngineSpeed * SpeedModifier;

    /// <remarks>A moving unit takes its speed along onto the new path.</remarks>
    public override void Init(List<Vector3> path, Action? onBlocked)
    {
        Done = path.Count < 2;
        if (Done)
            return;
        Route.Take(path);
        Route.PassPoint();
        carrot = Route[0];
    }

    public override void Update(float dt)
    {
        if (Route.Count == 0)
        {
            Done = true;
            return;
        }
        MoveCarrot(dt);
        Turn(dt, carrot);
        var distance = Helper.OnGround(Route.Last - Position).Length();
        UpdateSpeed(dt, distance);
        Move(dt);
        Done |= distance < CloseEnough;
    }

    public override bool IsWayBlocked()
    {
        if (CostMap is null || Route.Count == 0)
            return false;
        var index = 0;
        while (index < Route.Count && Vector3.Distance(Route[index], Position) <= Helper.SQRT_2)
            index++;
        var ahead = Route[index % Route.Count];
        return Helper.IsPathBlockedForTank(OwnerId.Value, Position.X, Position.Z, ahead.X, ahead.Z, CostMap);
    }

    void MoveCarrot(float dt)
    {
        if (Route.Count == 1)
        {
            carrot = Route[0];
            return;
        }
        var last = carrot;
        var way = Helper.OnGround(Route[1] - carrot);
        if (way.Length() <= MaxSpeed * dt * 2)
            Route.PassPoint();
        carrot = Helper.OnGround(carrot + Helper.DirectionOnGround(way) * Speed * dt);

        // It waits for a mover that has not turned yet.
        var lead = Helper.OnGround(carrot - Position);
        if (lead.Length() > handling.CarrotLead
            && Vector3Utility.Angle(Vector3.Normalize(lead), Direction) > handling.CarrotAngle)
            carrot = last;
    }

    void UpdateSpeed(float dt, float distanceToEnd)
    {
        if (SpeedModifier <= 0)
            return;
        var lead = Helper.OnGround(carrot - Position);
        if (lead.LengthSquared() > 0)
        {
            var angle = Vector3Utility.Angle(Direction, Vector3.Normalize(lead));
            var wanted = LimitForBend(MaxSpeed * ((handling.AngleVision - angle) / handling.AngleVision), dt);
            if (JudgedSpeed < wanted)
                EngineSpeed += acceleration * dt;
            else
                EngineSpeed -= MathF.Max(2 * EngineSpeed - wanted, StopRate) * dt;
            if (distanceToEnd < StoppingDistance)
                EngineSpeed = MathF.Min(EngineSpeed, distanceToEnd * 0.5f * MaxSpeed);
        }
        EngineSpeed = MathF.Max(MathF.Min(EngineSpeed, MaxSpeed), handling.Reverses ? -MaxSpeed : 0);
    }

    // If the bend ahead lies inside the circle that the mover would drive at full lock, it must slow down until the circle is
    // small enough.
    float LimitForBend(float speed, float dt)
    {
        var left = new Vector3(-Direction.Z, 0, Direction.X);
        var next = Position + Direction * JudgedSpeed * dt;
        var bend = Route.Count == 1 ? Route[0] : carrot + Helper.DirectionOnGround(Route[1] - carrot) * handling.Foresight;
        var secondsPerTurn = 360 / TurnSpeed;
        var radius = secondsPerTurn * MathF.Abs(EngineSpeed) / FullTurn;
        var isTooTight = Vector3.Distance(bend, next + left * radius) < radius
            || Vector3.Distance(bend, next - left * radius) < radius;
        if (!isTooTight)
            return speed;

        // The circle through mover and bend that touches the mover's heading has its centre level with the mover, and as far
        // from the one as from the other.
        var reach = Vector3.Distance(Position, bend);
        if (!Helper.FindCircleCircleIntersect(
            Position.X, Position.Z, reach, bend.X, bend.Z, reach, out var first, out var second))
            return speed;
        Helper.LinesIntersect(first, second, Position - left * reach, Position + left * reach, out var centre);
        return MathF.Min(speed, Vector3.Distance(Position, centre) * FullTurn / secondsPerTurn);
    }
}

/// <summary>What sets the ways of driving apart.</summary>
/// <param name="AngleVision">Degrees off its carrot at which a mover wants to stand still.</param>
/// <param name="CarrotAngle">Degrees off the mover's facing at which the carrot waits,</param>
/// <param name="CarrotLead">unless it is no farther ahead than this.</param>
/// <param name="Foresight">How far beyond the carrot the mover looks for bends.</param>
/// <param name="Reverses">Whether it can drive backwards.</param>
readonly record struct Handling(float AngleVision, float CarrotAngle, float CarrotLead, float Foresight, bool Reverses = false);
