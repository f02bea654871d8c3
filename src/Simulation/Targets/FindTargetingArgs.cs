namespace Kelvarn.AI.Targets;

using Kelvarn.AI.Platoons;
using Kelvarn.AI.Weapons;

/// <summary>Which targets are sought, and by which preferences they are ranked.</summary>
/// <param name="Role">The side of the targets.</param>
/// <param name="TargetingType">A row of the targeting table.</param>
/// <param name="Layer">A target in all of these columns is preferred.</param>
public readonly record struct FindTargetingArgs(BattleRole Role, TargetType AttackType, string TargetingType, int Layer);
