namespace Kelvarn.AI.Weapons;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Projectiles;

/// <summary>
/// A weapon turns, knows whether it is aimed and loaded, and fires missiles. Its carrier chooses the target, sets the factors,
/// steps it and asks it to fire.
/// </summary>
public interface IWeapon
{
    AIGuid OwnerId { get; }

    ITarget? Target { get; set; }

    /// <summary>Passed on to each missile, for its look.</summary>
    ITarget? MissilePreviousTarget { get; set; }

    /// <summary>Where the carrier stood at the last step.</summary>
    Vector3 Position { get; }

    /// <summary>Where a handheld weapon is pointed, set by the carrier.</summary>
    Vector3 Direction { get; set; }

    /// <summary>A disabled weapon never fires.</summary>
    bool Disabled { get; set; }

    /// <summary>Degrees a second.</summary>
    float TurnSpeed { get; set; }

    /// <summary>Where it points at rest, in the world.</summary>
    Vector3 OriginalLocalForward { get; }

    float Range { get; }

    /// <summary>Nearer targets are out of reach.</summary>
    float InnerRange { get; }

    /// <summary>How far it may turn away from its base.</summary>
    float YawLimitInDegrees { get; }

    int MaxPenetrations { get; }

    float DamageFallOff { get; }

    Ammo Ammo { get; set; }

    /// <summary>Factor on the speed of reloading. The carrier sets it before every step.</summary>
    float FireRateBuff { get; set; }

    /// <summary>Factor on the speed of turning. The carrier sets it before every step.</summary>
    float TurnSpeedModifier { get; set; }

    TargetType AttackType { get; }

    string InitialTargetingType { get; }

    /// <summary>What it prefers to shoot at; abilities may change it.</summary>
    string TargetingType { get; }

    float CriticalChance { get; }

    float InitialMissProbability { get; }

    void Update(Vector3 position, Vector3 parentForward, float dt);

    /// <summary>Launches a missile; false when nothing was fired.</summary>
    bool Fire();

    bool IsAimed();

    bool IsReloaded();

    void UpdateTargetingType(string targetingType);

    void UpdateMissProbability(float probability);

    void UpdateCriticalChance(float chance);
}
