namespace Kelvarn.AI.Nav;

using System.Numerics;

/// <summary>Moves one platoon along the way a search has found, step by step with the battle.</summary>
public interface IPathTraverser
{
    /// <summary>How far the mover may stand off the points of its path, in cells; range tests widen by it.</summary>
    float MaxError { get; }

    /// <summary>One step of movement. Not to be called while <see cref="Get"/> says done.</summary>
    void Update(float dt);

    /// <summary>Takes a new path in place of the old one; an empty one makes the mover stand.</summary>
    /// <param name="path">Cells from the mover's place to its goal. The mover keeps a copy.</param>
    /// <param name="onBlocked">For movers that can get stuck. None of today's does, so it is never called.</param>
    void Init(List<Vector3> path, Action? onBlocked);

    /// <summary>Turns on the spot towards a point, as far as the turn rate allows.</summary>
    void RotateTowards(float deltaTime, Vector3 position);

    /// <summary>Drops the rest of the path: the mover has arrived.</summary>
    void CompletePath();

    /// <summary>Scales speed and turn rate; 1 is normal, 0 frozen.</summary>
    void UpdateSpeedModifier(float speedModifier);

    TraverseState Get();
}

/// <summary>Where a mover is and what it does.</summary>
/// <param name="Speed">Cells per second; negative while reversing.</param>
/// <param name="Done">It has no way left to go.</param>
/// <param name="Blocked">Something stands in its way.</param>
public readonly record struct TraverseState(Vector3 Position, Vector3 Direction, float Speed, bool Done, bool Blocked);
