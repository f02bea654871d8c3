namespace Kelvarn.AI.Buildings;

using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Weapons;

/// <summary>What a building does with each of its weapons.</summary>
public static class Defend
{
    /// <summary>Fires at the weapon's target when it can, and drops a target that is out of reach.</summary>
    public static void UpdateAction(Battlefield battlefield, IWeapon weapon)
    {
        if (weapon.Target is { Targetable: true } target
            && Helper.IsWithinRange(weapon.Position, target, weapon.Range, weapon.InnerRange))
        {
            if (weapon.IsAimed() && weapon.IsReloaded() && weapon.Fire())
                battlefield.Events.Enqueue(new BuildingWeaponEvent(BuildingWeaponEventType.OnWeaponFired, weapon.OwnerId));
        }
        else
        {
            weapon.Target = null;
        }
    }
}
