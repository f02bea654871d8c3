namespace Kelvarn.AI.Platoons;

using Kelvarn.AI.Events;
using Kelvarn.Battle;

/// <summary>A platoon that waits beside the field.</summary>
public sealed record SpawnablePlatoonData(AIGuid PlatoonId, PlatoonData PlatoonData, BattleRole Role, int Layer);
