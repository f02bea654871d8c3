namespace Kelvarn.AI.Platoons;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Weapons;

/// <summary>One unit of a platoon, as those who show it see it.</summary>
public interface IPlatoonMember
{
    AIGuid Id { get; }

    Vector3 Position { get; }

    Vector3 Direction { get; }

    /// <summary>The same for a picture between two steps: 0 for the step before, 1 for this one.</summary>
    Vector3 PositionAt(float fraction);

    Vector3 DirectionAt(float fraction);

    BattleRole Role { get; }

    float Health { get; }

    float Speed { get; }

    IWeapon Weapon { get; }

    bool Stunned { get; }

    string MovementType { get; }

    /// <summary>What to aim at in order to hit it: its platoon.</summary>
    ITarget AsTarget();
}
