namespace Kelvarn.Battle;

using Kelvarn.Engine;

/// <summary>A way across the field, from the attacker's side on. Between two of its waypoints lies a portion.</summary>
public sealed class Lane : Component
{
    public int Layer { get; init; }

    public IReadOnlyList<Waypoint> Waypoints { get; init; } = [];

    /// <summary>Unlocks so many of those that are locked, the first ones first.</summary>
    public void UnlockWaypoints(int count)
    {
        foreach (var waypoint in Waypoints.Where(waypoint => !waypoint.Unlocked).Take(count))
            waypoint.Unlocked = true;
    }
}
