namespace Kelvarn.Base;

using System.Numerics;

/// <summary>A guard on patrol. He goes from point to point and begins again after the last; now and then he turns and goes back.</summary>
public sealed class LOD1AmbientAnimations(IReadOnlyList<LOD1Waypoint> patrolPoints) : Wanderer
{
    int currentPatrolIndex;

    /// <summary>He takes his points in their order; otherwise from the last to the first.</summary>
    public bool PatrolForward { get; set; }

    protected override Vector3 Beginning => patrolPoints[0].Position;

    protected override Vector3? ChooseNext()
    {
        if (patrolPoints.Count < 2)
            return null;
        if (ChangesHisMind())
            PatrolForward = !PatrolForward;
        currentPatrolIndex = (currentPatrolIndex + (PatrolForward ? 1 : patrolPoints.Count - 1)) % patrolPoints.Count;
        return patrolPoints[currentPatrolIndex].Position;
    }
}
