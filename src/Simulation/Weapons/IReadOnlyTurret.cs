namespace Kelvarn.AI.Weapons;

using System.Numerics;

/// <summary>Where a turret points, for those who show it.</summary>
public interface IReadOnlyTurret
{
    Vector3 Position { get; }

    /// <summary>Where its body looks, as seen from the carrier.</summary>
    Vector3 LocalForward { get; }

    /// <summary>Where the base of the body looks, as seen from the carrier.</summary>
    Vector3 TurretBaseForward { get; }

    /// <summary>Where the gun points, as seen from the body: it only pitches.</summary>
    Vector3 GunLocalForward { get; }
}
