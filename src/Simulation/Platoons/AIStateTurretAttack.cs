namespace Kelvarn.AI.Platoons;

using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Targets;
using Kelvarn.AI.Weapons;

/// <summary>The same for vehicles, tanks and aircraft, whose guns turn by themselves.</summary>
public sealed class AIStateTurretAttack(
    Battlefield battlefield,
    TargetLocator targetLocator,
    IWeapon weapon,
    IPathTraverser pathTraverser,
    PathFindingInput pathFindingInput,
    int layer,
    bool isStationary,
    float maxTurnSpeedDegrees)
    : AIStateSimpleAttack(battlefield, targetLocator, weapon, pathTraverser, pathFindingInput, layer, isStationary)
{
    /// <summary>Aims and fires for somebody who decides whether the vehicle may turn for it and whether it may fire.</summary>
    public void Target(float deltaTime, bool rotateTowards, bool allowedToFire)
    {
        if (!aimed)
        {
            if (rotateTowards && weapon is Turret turret)
            {
                pathTraverser.RotateTowards(
                    deltaTime, pathTraverser.Get().Position + turret.CalculateTurretForwardToTarget(maxTurnSpeedDegrees));
            }
            aimed = weapon.IsAimed();
        }
        else if (!weapon.IsAimed())
        {
            aimed = false;
        }
        else if (weapon.IsReloaded() && allowedToFire && weapon.Fire())
        {
            battlefield.Events.Enqueue(new PlatoonMemberEvent(weapon.OwnerId, PlatoonMemberEventType.OnWeaponFired));
        }
    }
}
