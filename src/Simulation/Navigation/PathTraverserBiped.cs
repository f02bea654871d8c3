namespace Kelvarn.AI.Nav;

using System.Numerics;
using Kelvarn.AI.Events;

/// <summary>Infantry: walks from point to point at one speed, turns at once at corners and stops exactly at its goal.</summary>
public sealed class PathTraverserBiped(
    AIGuid ownerId, Vector3 initialPosition, Vector3 initialForward, CostMap costMap, BipedNavData navData)
    : PathTraverser(navData, initialPosition, initialForward, ownerId, costMap)
{
    float remainingTime;
    float remainingDistance;

    public override float MaxError => 0;

    protected override float Speed => MaxSpeed * SpeedModifier;

    /// <remarks>The path is made to begin where the walker stands.</remarks>
    public override void Init(List<Vector3> path, Action? onBlocked)
    {
        if (path.Count == 0)
        {
            CompletePath();
            return;
        }
        var distance = Vector3.Distance(Position, path[0]);
        if (distance > Helper.SQRT_2)
            path.Insert(0, Position);
        else
            path[0] = Position;
        Route.Take(path);
        Done = !StartSegment();
    }

    public override void Update(float dt)
    {
        while (Route.Count > 0)
        {
            remainingTime -= dt;
            if (remainingTime > 0)
            {
                Move(dt);
                Done = false;
                return;
            }

            var overshoot = remainingTime;
            var goal = Route.Last;
            Route.PassPoint();
            if (!StartSegment())
            {
                Position = Helper.OnGround(goal);
                break;
            }
            // What is left of the step already leads along the next segment.
            Move(overshoot + dt);
            dt = -overshoot;
        }
        Done = true;
    }

    /// <summary>The rest of the segment takes longer or shorter from now on. A frozen walker stands until it thaws.</summary>
    public override void UpdateSpeedModifier(float speedModifier)
    {
        if (speedModifier == SpeedModifier)
            return;
        if (Speed > 0)
            remainingDistance = remainingTime * Speed;
        base.UpdateSpeedModifier(speedModifier);
        remainingTime = TimeFor(remainingDistance);
    }

    public override bool IsWayBlocked()
    {
        if (Route.Count < 2)
            return false;
        var (here, next) = (Tile.FromVector3(Position), Route[1]);
        var ahead = Helper.GetPointsOnLine(Position.X, Position.Z, next.X, next.Z)
            .FirstOrDefault(point => Tile.FromVector3(point) != here, Position);
        return ahead != Position && Helper.IsPathBlocked(Position.X, Position.Z, ahead.X, ahead.Z, CostMap!);
    }

    bool StartSegment()
    {
        if (Route.Count < 2)
            return false;
        var way = Helper.OnGround(Route[1] - Route[0]);
        remainingDistance = way.Length();
        remainingTime = TimeFor(remainingDistance);
        if (remainingDistance > 0)
            Direction = way / remainingDistance;
        return true;
    }

    float TimeFor(float distance) => Speed > 0 ? distance / Speed : float.MaxValue;
}
