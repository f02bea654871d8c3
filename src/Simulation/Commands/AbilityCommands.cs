namespace Kelvarn.AI.Commands;

using Kelvarn.AI.Abilities;
using Kelvarn.AI.Events;
using Kelvarn.Battle;
using Kelvarn.Definitions;

/// <summary>A hero uses its ability.</summary>
public sealed record TriggerSpecialAbility(ITarget Owner, PlatoonData OwnerData, SpecialAbilityDefinition SpecialAbility)
    : AICommand(AICommandType.TriggerSpecialAbility)
{
    public override string ToString() => $"[TriggerSpecialAbility] - [Owner = {Owner.Id}] - [Ability = {SpecialAbility.Type}]";
}

/// <summary>The player's word for an ability that waits for it.</summary>
public sealed record ActivateSpecialAbility(ITarget Owner) : AICommand(AICommandType.ActivateSpecialAbility);

/// <summary>Puts on the field what an ability has laid.</summary>
public sealed record AddSpecialEntity(AIGuid EntityId, AIGuid OwnerId, SpecialEntityType EntityType, ISpecialEntityData Data)
    : AICommand(AICommandType.AddSpecialEntity);
