/*
 * Builds a platoon from a spawn command and puts it on the field, and launches the player's own
 * missiles. CreatePlatoon copies the data, makes the weapon, finds a free cell, and then joins
 * path finding, traverser and state machine to suit how the platoon moves. Only then are the
 * ability timer, the entity and the event made, in that order, because each needs what came
 * before. The type of the navigation data and of the weapon data decides which classes are used.
 */
namespace Kelvarn.AI;

using System.Numerics;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.AI.State;
using Kelvarn.AI.Weapons;

/// <summary>How a platoon takes the field.</summary>
public sealed partial class BattleSim
{
    public void CreatePlatoon(SpawnPlatoonEntityImmediately command)
    {
        // The army outlives the battle: what happens to the ammunition here is no business of the next one.
        var data = command.Platoon.Copy();
        // Takes its ammunition from the copy, so the copy has to be made first.
        var weapon = CreateWeapon(command.PlatoonId, data.WeaponData, data.Ammo);
        // Without a free cell the platoon still spawns, at the place asked for, and Initialize is
        // told so through hasRoom.
        var hasRoom = TryFindRoom(new Vector3(command.PositionX, 0, command.PositionZ), out var position);
        // The sides face each other along the field.
        var direction = command.Role == BattleRole.Attacker ? Vector3.UnitZ : -Vector3.UnitZ;

        // Unknown navigation data throws here, before the timer, the battalion or any event knows
        // of the platoon.
        var pathFindingInput = CreatePathFindingInput(command.Role, data.NavData);
        var traverser = CreatePathTraverser(command.PlatoonId, position, direction, data.NavData);
        var isStationary = data.PlatoonMetaData.StationaryTroop;
        // Walkers get the simple machine; everything else gets the turret one, which also needs
        // the turning speed. Both share the weapon and traverser made above with the entity.
        var stateMachine = data.NavData is BipedNavData
            ? StateMachine.CreateSimpleSM(new AIStateSimpleAttack(
                battlefield, TargetLocator, weapon, traverser, pathFindingInput, data.Layer, isStationary))
            : StateMachine.CreateTurretSM(new AIStateTurretAttack(
                battlefield,
                TargetLocator,
                weapon,
                traverser,
                pathFindingInput,
                data.Layer,
                isStationary,
                data.NavData.TurnSpeedDegrees));
        // The same timer goes to the entity and into the event, through which the Referee charges
        // it with damage dealt and taken.
        var timer = abilities.AddAbilityTimer(command.PlatoonId, command.Role, data.Stats);

        // The command is copied with the new data in it, so that the entity doesn't hold on to the
        // caller's platoon.
        var platoon = new PlatoonEntity(command with { Platoon = data }, battlefield, weapon, traverser, stateMachine, timer, pathSearches, costMap);
        platoon.Initialize(hasRoom);
        battalion.AddPlatoon(platoon);
        // Raised last, when the platoon is initialized and in the battalion.
        Raise(new PlatoonSpawned(platoon, data, timer));
    }

    /// <summary>The free cell that is nearest to a place; the place itself when there is none.</summary>
    bool TryFindRoom(Vector3 wanted, out Vector3 position)
    {
        // Only one place is asked for, so the first is the answer. The position is set even when
        // the result is false.
        List<Vector3> places = [];
        var found = floodFill.FindPositions(wanted, 1, places, false, 0, Vector3.Zero, 0, SearchDirection.AllAround);
        position = found ? places[0] : wanted;
        return found;
    }

    /// <summary>
    /// A new kind of movement needs an arm here and in CreatePathTraverser, or its platoons throw
    /// when they spawn.
    /// </summary>
    static PathFindingInput CreatePathFindingInput(BattleRole role, NavData navData) => navData switch
    {
        BipedNavData => new PathFindingInputTroop(role),
        VehicleNavData vehicle => new PathFindingInputVehicle(vehicle, role),
        TankNavData tank => new PathFindingInputTank(tank, role),
        FlyingNavData flying => new PathFindingInputFlying(flying, role),
        _ => throw new ArgumentException($"Nothing moves by {navData}.", nameof(navData)),
    };

    /// <summary>
    /// Flyers are the only ones made without the cost map; the others are given it to move over the
    /// ground.
    /// </summary>
    IPathTraverser CreatePathTraverser(AIGuid id, Vector3 position, Vector3 direction, NavData navData) => navData switch
    {
        BipedNavData biped => new PathTraverserBiped(id, position, direction, costMap, biped),
        VehicleNavData vehicle => new PathTraverserVehicle(id, position, direction, costMap, vehicle),
        TankNavData tank => new PathTraverserTank(id, position, direction, costMap, tank),
        FlyingNavData flying => new PathTraverserFlying(position, direction, flying),
        _ => throw new ArgumentException($"Nothing moves by {navData}.", nameof(navData)),
    };

    /// <summary>
    /// A platoon's turret is the same class that arms buildings, and both put their shots into the
    /// shared missiles.
    /// </summary>
    IWeapon CreateWeapon(AIGuid ownerId, WeaponData data, Ammo ammo) => data switch
    {
        HandheldWeaponData handheld => new Weapon(ownerId, battlefield, missiles, handheld, ammo),
        TurretData turret => new Turret(ownerId, battlefield, missiles, turret, ammo),
        _ => throw new ArgumentException($"Nothing fires by {data}.", nameof(data)),
    };

    /// <summary>The player's own shot. It never misses.</summary>
    public void CreateMissile(SpawnMissilePlayer command) => missiles.AddMissile(
        new Missile(battlefield.NextId(), command.Position, command.Target.Position, command.Speed)
        {
            OwnerId = command.OwnerId,
            Ammo = command.Ammo,
            Target = command.Target,
            TargetRole = BattleRole.All,
            Direction = command.Direction,
            DamageTags = command.DamageTags,
            CriticalStrikeDamage = command.CriticalDamage,
            CriticalStrikeChance = command.CriticalChance,
        });
}
