namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Targets;
using Kelvarn.Battle;
using Kelvarn.Definitions;

/// <summary>One use of a hero's ability: who uses it, and what of the battle it may act on.</summary>
public sealed class AbilityUse
{
    public required PlatoonEntity Owner { get; init; }

    public required PlatoonData OwnerData { get; init; }

    public required AbilityTimer Charge { get; init; }

    public required AbilityKind Kind { get; init; }

    public required SpecialAbilityDefinition Definition { get; init; }

    public required Battlefield Battlefield { get; init; }

    public required TargetLocator TargetLocator { get; init; }

    public required SpecialAbilityCollection Abilities { get; init; }

    public required SpecialEntityCollection Entities { get; init; }

    public required Battalion Battalion { get; init; }

    /// <summary>The charge was spent. Until then the hero still counts as charged.</summary>
    public bool IsReported { get; private set; }

    /// <summary>Spends the charge, so that it grows anew. Only the first call counts.</summary>
    public void Report()
    {
        if (IsReported)
            return;
        IsReported = true;
        Charge.ResetTimer();
        Battlefield.Events.Enqueue(new SpecialAbilityUsed(Owner, Definition));
    }

    /// <summary>Tells that the ability waits for the player's word.</summary>
    public void ReportWaiting() => Battlefield.Events.Enqueue(new SpecialAbilityUsed(Owner, Definition, NeedsActivation: true));
}
