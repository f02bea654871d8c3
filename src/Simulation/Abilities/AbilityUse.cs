namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Targets;
using Kelvarn.Battle;
using Kelvarn.Definitions;

/// <summary>One use of a hero's ability: who uses it, and what of the battle it may act on.</summary>
public sealed class AbilityUse
{
    public required ITarget Owner { get; init; }

    public required PlatoonData OwnerData { get; init; }

    public required SpecialAbilityDefinition Definition { get; init; }

    public required Battlefield Battlefield { get; init; }

    public required TargetLocator TargetLocator { get; init; }

    public required DamageRPSModifiers DamageModifiers { get; init; }

    public required SpecialAbilityCollection Abilities { get; init; }

    public required SpecialEntityCollection Entities { get; init; }

    public required Battalion Battalion { get; init; }

    /// <summary>The charge was spent. Until then the hero still counts as charged.</summary>
    public bool IsReported { get; private set; }

    /// <summary>Tells that the ability was used, so that it charges anew, or that it waits for the player's word.</summary>
    public void Report(bool needsActivation = false)
    {
        IsReported |= !needsActivation;
        Battlefield.Events.Enqueue(new SpecialAbilityUsed(Owner, Definition, needsActivation));
    }
}
