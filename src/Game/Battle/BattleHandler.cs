/*
 * Passes battle events on to the scene: those of platoons, abilities and special entities go to
 * UnitController, those of buildings and turrets to BuildingManager. BattleInstance calls Handle
 * with one event at a time, in the order of its EventHandlers, and Handle picks the receiver by
 * the event's type. It keeps no tally of its own and decides nothing about the fight.
 */
namespace Kelvarn.AI.Gamehost.AIEventHandlers;

using Kelvarn.AI.Events;
using Kelvarn.AI.Weapons;
using Kelvarn.Battle;
using Kelvarn.Engine;

/// <summary>Turns what happens in a battle into what is seen.</summary>
public sealed class BattleHandler : Component, IAIEventHandler
{
    public required UnitControllerBase UnitController { get; init; }

    public required BattleBuildingInteractionController BuildingManager { get; init; }

    /// <summary>
    /// Starting, resuming and pausing change nothing here; the three methods are empty because
    /// IAIEventHandler asks for them.
    /// </summary>
    public void StartBattle() { }

    public void ResumeBattle() { }

    public void PauseBattle() { }

    public void Handle(AIEvent evnt)
    {
        // An event type without a case passes in silence, so a new kind of event shows nothing
        // until it gets one here.
        switch (evnt)
        {
            case PlatoonSpawned spawned:
                UnitController.SpawnPlatoon(spawned);
                break;
            case PlatoonMemberDestroyed fallen:
                UnitController.OnPlatoonMemberDestroyed(fallen);
                break;
            case PlatoonDamagedEvent damaged:
                UnitController.OnPlatoonDamaged(damaged);
                break;
            case PlatoonHealedEvent healed:
                UnitController.OnPlatoonHealed(healed);
                break;
            case PlatoonMemberEvent happened:
                UnitController.OnPlatoonMember(happened);
                break;
            case PlatoonDestroyed destroyed:
                UnitController.OnPlatoonDestroyed(destroyed.PlatoonId);
                break;
            case SpecialAbilityUsed used:
                UnitController.OnSpecialAbilityUsed(used);
                break;
            case SpecialAttackSpawned spawned:
                UnitController.OnSpecialAttackSpawned(spawned);
                break;
            case SpecialEntitySpawned spawned:
                UnitController.OnSpecialEntitySpawned(spawned);
                break;
            case SpecialEntityUsed used:
                UnitController.OnSpecialEntityUsed(used.EntityId);
                break;
            case BuildingSpawned spawned:
                BuildingManager.SpawnBuilding(spawned.Id);
                break;
            case TurretSpawned spawned:
                BuildingManager.AttachTurret(spawned.OwnerId, spawned.Turret);
                break;
            case BuildingDamaged damaged:
                BuildingManager.BuildingDamaged(damaged.BuildingId, damaged.HealthPct);
                break;
            case BuildingDestroyed destroyed:
                BuildingManager.DestroyBuilding(destroyed.BuildingId);
                break;
            // The result isn't handed on, since BattleProgressHandler gets the same event and
            // tells victory from defeat by it.
            case BattleFinished:
                UnitController.FinishBattle();
                break;
        }
    }
}
