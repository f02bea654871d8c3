namespace Kelvarn.Base;

using System.Numerics;

/// <summary>Somebody who has something to do here and there: he walks from building to building, and often stays for a moment.</summary>
public sealed class LOD1ConnectedAmbientAnimations(LOD1ConnectedWaypoint start) : Wanderer
{
    LOD1ConnectedWaypoint currentWaypoint = start;
    LOD1ConnectedWaypoint? previousWaypoint;

    protected override Vector3 Beginning => currentWaypoint.Position;

    protected override Vector3? ChooseNext()
    {
        if (ChangesHisMind())
            PatrolWaiting = !PatrolWaiting;
        if (currentWaypoint.NextWaypoint(previousWaypoint) is not { } next)
            return null;
        (previousWaypoint, currentWaypoint) = (currentWaypoint, next);
        return next.Position;
    }
}
