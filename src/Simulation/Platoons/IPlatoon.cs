namespace Kelvarn.AI.Platoons;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Nav;

/// <summary>A platoon on the field.</summary>
public interface IPlatoon
{
    /// <summary>Whose ability called it, if any.</summary>
    AIGuid Spawner { get; }

    AIGuid PlatoonId { get; }

    Vector3 Position { get; }

    /// <summary>Its way since the step before, for a picture between two steps.</summary>
    /// <param name="fraction">0 for where it was, 1 for where it is.</param>
    Vector3 PositionAt(float fraction);

    float Radius { get; }

    int Layer { get; }

    BattleRole Role { get; }

    IReadOnlyList<IPlatoonMember> Members { get; }

    int CurrentPlatoonSize { get; }

    /// <summary>Where it stood in the army's line-up.</summary>
    string Slot { get; }

    void Update(float delta);

    /// <summary>Looks for a way and takes it when there is one.</summary>
    /// <param name="onComplete">Called when the search is over, with or without a way.</param>
    void SearchPath(PathFindingInput input, Action? onComplete);

    /// <summary>Waits a moment and then looks for another way.</summary>
    void OnBlockedPlatoon(PathFindingInput input);

    void CancelSearchPath();

    /// <summary>Stops where it is and fights.</summary>
    void ForceAttack();
}
