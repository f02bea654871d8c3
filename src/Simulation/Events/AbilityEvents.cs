namespace Kelvarn.AI.Events;

using System.Numerics;
using Kelvarn.AI.Abilities;
using Kelvarn.Definitions;

/// <summary>The ability was used up and charges anew, unless it still waits for the player's word.</summary>
public sealed record SpecialAbilityUsed(ITarget Owner, SpecialAbilityDefinition SpecialAbility, bool NeedsActivation = false)
    : AIEvent(AIEventType.SpecialAbilityUsed)
{
    public override string ToString() => $"[SpecialAbilityUsed] - [Owner = {Owner.Id}] - [Ability = {SpecialAbility.Type}]";
}

/// <summary>The ability takes effect.</summary>
public sealed record SpecialAbilityFired(ITarget Owner, IReadOnlyList<ITarget>? Targets = null)
    : AIEvent(AIEventType.SpecialAbilityFired)
{
    public override string ToString() => $"[SpecialAbilityFired] - [Owner = {Owner.Id}]";
}

/// <summary>The ability marks or hits one target.</summary>
/// <param name="TargetType">The look of the hit.</param>
public sealed record SpecialAbilityTargetedEvent(
    AIGuid OwnerId, AIGuid TargetId, string AbilityKey, DamageCause TargetType, Vector3 Offset = default)
    : AIEvent(AIEventType.SpecialAbilityTargeted)
{
    public SpecialAbilityTargetedEvent(AIGuid targetId, string abilityKey, DamageCause targetType, Vector3 offset = default)
        : this(AIGuid.Default, targetId, abilityKey, targetType, offset)
    {
    }
}

/// <summary>An ability lays something on the field. It exists from the command that answers this.</summary>
public sealed record SpecialEntityFired(AIGuid EntityId, AIGuid OwnerId, ISpecialEntityData EntityData)
    : AIEvent(AIEventType.SpecialEntityFired);

public sealed record SpecialEntitySpawned(AIGuid EntityId, AIGuid OwnerId, ISpecialEntityData EntityData)
    : AIEvent(AIEventType.SpecialEntitySpawned);

public sealed record SpecialEntityUsed(AIGuid EntityId) : AIEvent(AIEventType.SpecialEntityUsed);
