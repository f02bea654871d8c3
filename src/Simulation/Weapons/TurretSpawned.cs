namespace Kelvarn.AI.Weapons;

using Kelvarn.AI.Events;

/// <summary>A building has a turret.</summary>
/// <param name="OwnerId">The building.</param>
/// <param name="Index">Its place among the building's turrets.</param>
/// <param name="Turret">Tells at any time where it points.</param>
public sealed record TurretSpawned(AIGuid OwnerId, int Index, IReadOnlyTurret Turret) : AIEvent(AIEventType.TurretSpawned);
