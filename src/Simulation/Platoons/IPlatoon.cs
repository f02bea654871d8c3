namespace Kelvarn.AI.Platoons;

using System.Numerics;
using Kelvarn.AI.Events;

/// <summary>A platoon on the field.</summary>
public interface IPlatoon
{
    /// <summary>Whose ability called it, if any.</summary>
    AIGuid Spawner { get; }

    AIGuid PlatoonId { get; }

    Vector3 Position { get; }

    float Radius { get; }

    int Layer { get; }

    BattleRole Role { get; }

    IReadOnlyList<IPlatoonMember> Members { get; }

    int CurrentPlatoonSize { get; }

    /// <summary>Where it stood in the army's line-up.</summary>
    string Slot { get; }

    void Update(float delta);

    /// <summary>Stops where it is and fights.</summary>
    void ForceAttack();
}
