namespace Kelvarn.AI;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Weapons;

/// <summary>Anything that can be shot at: a platoon or a building.</summary>
public interface ITarget
{
    Vector3 Position { get; }

    AIGuid Id { get; }

    /// <summary>The columns of the field it stands in, one bit each.</summary>
    int Layer { get; }

    /// <summary>By which every range test is widened.</summary>
    float Radius { get; }

    bool IsDead { get; }

    /// <summary>One of <see cref="TargetableCategory"/>.</summary>
    string TargetCategory { get; }

    TargetType OwnType { get; }

    BattleRole Role { get; }

    /// <summary>May be chosen now: alive and not hidden by smoke.</summary>
    bool Targetable { get; }

    /// <summary>Neither a building nor a fortification, which hero abilities spare.</summary>
    bool TargetableBySpecial { get; }

    bool Blinded { get; }

    float Health { get; }

    /// <summary>0 to 1.</summary>
    float HealthPercentage { get; }

    /// <summary>How far the hero's ability is charged, 0 to 1; 0 for all others.</summary>
    float ChargePercentage { get; }

    float Power { get; }

    /// <summary>The classes that an attacker's damage tags are matched with.</summary>
    IReadOnlyList<string> TargetTags { get; }
}
