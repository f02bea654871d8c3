/*
 * Registers buildings and obstacles in the cost map that path finding uses, and gives a building
 * its entity, its turret and its events.
 */
namespace Kelvarn.AI;

using Kelvarn.AI.Buildings;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Weapons;

/// <summary>What stands on the field.</summary>
public sealed partial class BattleSim
{
    public void AddBuilding(SpawnBuilding command)
    {
        // Keyed by the building's id, by which RemoveBuilding later frees the same ground.
        costMap.AddBuilding(command.Id.Value, new Blockers.Structure(
            new Blockers.Anchor(command.XPos, command.ZPos),
            new Blockers.Size(command.Width, command.Length),
            BlockerType.Heavy,
            command.Role));

        // A turret needs both its data and its ammunition; with either missing the building stands
        // unarmed.
        var turret = command is { TurretData: { } data, Ammo: { } ammo }
            ? new Turret(command.Id, battlefield, missiles, data, ammo)
            : null;
        buildings.Add(new Building(command, battlefield, turret is null ? [] : [turret]));
        // The building is announced before its turret, which carries the same id.
        Raise(new BuildingSpawned(command.Id, command.Platoon, command.Role, command.Layer));
        if (turret is not null)
            Raise(new TurretSpawned(command.Id, 0, turret));
    }

    /// <summary>Frees the ground; the building itself leaves when it is destroyed.</summary>
    public void RemoveBuilding(RemoveBuilding command) => costMap.RemoveBuilding(command.Id.Value);

    /// <summary>
    /// Each obstacle blocks one cell, and no event tells of it.
    /// </summary>
    public void AddObstacles(SpawnObstacles command) => costMap.AddObstacles(Array.ConvertAll(
        command.Obstacles,
        cell => new Blockers.Structure(cell, new Blockers.Size(1, 1), BlockerType.Heavy, BattleRole.Defender)));
}
