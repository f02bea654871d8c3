/*
 * Gives a unit an id of its own and asks the platoon for the rest at each access, so nothing here
 * can go stale.
 */
namespace Kelvarn.AI.Platoons;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Weapons;

/// <summary>One unit of a platoon. It stands where the platoon stands and does what the platoon does.</summary>
public sealed class PlatoonEntityMember(AIGuid id, PlatoonEntity platoon) : IPlatoonMember
{
    public AIGuid Id { get; } = id;

    public Vector3 Position => platoon.Position;

    public Vector3 Direction => platoon.Direction;

    public Vector3 PositionAt(float fraction) => platoon.PositionAt(fraction);

    public Vector3 DirectionAt(float fraction) => platoon.DirectionAt(fraction);

    public BattleRole Role => platoon.Role;

    public float Health => platoon.GetMemberHealth();

    public float Speed => platoon.Speed;

    public IWeapon Weapon => platoon.Weapon;

    public bool Stunned => platoon.Stunned;

    public string MovementType => platoon.MovementType;

    /// <summary>
    /// Whoever aims at this unit gets the platoon, so hits land there and the target's id is the
    /// platoon's, not this one.
    /// </summary>
    public ITarget AsTarget() => platoon;
}
