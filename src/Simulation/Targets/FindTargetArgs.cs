namespace Kelvarn.AI;

using System.Numerics;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Weapons;

/// <summary>Which targets are sought around a place, and what makes one better than another.</summary>
/// <param name="ForwardDirection">With <paramref name="ViewAngle"/>, for <c>TargetUtility.BestTarget</c> alone.</param>
/// <param name="InnerRange">Nearer targets don't count.</param>
/// <param name="PrefTarget">The preferred category, or a part of its name; empty for none.</param>
/// <param name="BattleRole">The sides of the targets.</param>
/// <param name="PrefTargetWeight">What a preferred target is worth.</param>
/// <param name="HealthWeight">What a target without health would be worth.</param>
/// <param name="DistanceWeight">What a target at the place itself is worth.</param>
/// <param name="Layer">The targets' columns, exactly; 0 for any.</param>
public readonly record struct FindTargetArgs(
    Vector3 AttackerPosition,
    Vector3 ForwardDirection,
    float ViewAngle,
    float Range,
    float InnerRange,
    string PrefTarget,
    TargetType AttackType,
    BattleRole BattleRole,
    float PrefTargetWeight,
    float HealthWeight,
    float DistanceWeight,
    int Layer);
