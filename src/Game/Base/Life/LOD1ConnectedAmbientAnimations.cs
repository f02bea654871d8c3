namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Somebody who has something to do here and there: he walks from building to building, and often stays for a moment.</summary>
sealed class LOD1ConnectedAmbientAnimations(LOD1ConnectedWaypoint start) : Component, IUpdated
{
    /// <summary>Metres in a second.</summary>
    const float Speed = 1.2f;

    /// <summary>Seconds for which he stays, when he does.</summary>
    const float TotalWaitTime = 3;

    /// <summary>How likely he changes his mind about staying at places.</summary>
    const float SwitchProbability = 0.2f;

    LOD1ConnectedWaypoint currentWaypoint = start;
    LOD1ConnectedWaypoint? previousWaypoint;
    Animator? characterAnimator;
    Vector3 heading = Vector3.UnitZ;
    bool patrolWaiting = true;
    float waitTimer;

    public void Update()
    {
        var delta = Stage.Current.Time.Delta;
        if (waitTimer > 0)
        {
            waitTimer -= delta;
            if (waitTimer <= 0)
                SetDestination();
            return;
        }
        var way = currentWaypoint.Position - Object.LocalPosition;
        if (way.Length() > Speed * delta)
        {
            Walk(Vector3.Normalize(way), delta);
            return;
        }
        Object.LocalPosition = currentWaypoint.Position;
        if (patrolWaiting)
        {
            waitTimer = TotalWaitTime;
            characterAnimator?.SetTrigger("Idle");
        }
        else
        {
            SetDestination();
        }
    }

    protected override void Started()
    {
        characterAnimator = Object.Find<Animator>();
        Object.LocalPosition = currentWaypoint.Position;
        SetDestination();
    }

    void Walk(Vector3 direction, float delta)
    {
        Object.LocalPosition += direction * Speed * delta;
        var turned = Vector3.Lerp(heading, direction, Math.Min(1, delta * 7));
        // Half-way through a turn on the spot there is no direction.
        heading = turned.LengthSquared() > 0.0001f ? Vector3.Normalize(turned) : direction;
        Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(heading.X, heading.Z));
    }

    void SetDestination()
    {
        if (Random.Shared.NextSingle() <= SwitchProbability)
            patrolWaiting = !patrolWaiting;
        if (currentWaypoint.NextWaypoint(previousWaypoint) is not { } next)
        {
            // No way leads on: he stays where he is.
            waitTimer = float.PositiveInfinity;
            return;
        }
        (previousWaypoint, currentWaypoint) = (currentWaypoint, next);
        if (characterAnimator?.Current != "Walk")
            characterAnimator?.SetTrigger("Walk");
    }
}
