namespace Kelvarn.AI.Platoons;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.State;

/// <summary>Orders a platoon to attack.</summary>
/// <param name="Position">Where to go when there is no target.</param>
/// <param name="TargetId">Whom to attack; nobody leaves the choice to the platoon.</param>
public sealed record PlatoonCommandArgs(IPlatoon Platoon, Vector3 Position, AIGuid TargetId) : StateArgs;
