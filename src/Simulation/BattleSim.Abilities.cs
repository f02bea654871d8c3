namespace Kelvarn.AI;

using Kelvarn.AI.Abilities;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;

/// <summary>How heroes use their abilities.</summary>
public sealed partial class BattleSim
{
    public void TriggerSpecialAbitity(TriggerSpecialAbility command)
    {
        // A charge is good for one use: while an ability that spends it later is at work, the hero still counts as charged.
        if (abilities.IsChargeHeld(command.Owner.Id))
            return;

        var use = new AbilityUse
        {
            Owner = command.Owner,
            OwnerData = command.OwnerData,
            Definition = command.SpecialAbility,
            Battlefield = battlefield,
            TargetLocator = TargetLocator,
            DamageModifiers = damageMods,
            Abilities = abilities,
            Entities = entities,
            Battalion = battalion,
        };
        var misses = use.Definition.RequiredAiming && use.Owner.Blinded;
        if (misses || use.Definition.Data is not { } data || !abilityKinds.TryGetValue(data.AbilityType, out var kind))
        {
            use.Report();
            return;
        }
        abilities.AddSpecialAbility(kind.Build(use), use);
        if (!kind.ReportsItself)
            use.Report();
    }

    public void ActivateSpecialAbility(ITarget owner)
    {
        if (abilities.TryGetActivableAbilityByOwner(owner.Id, out var ability) && !ability.Activated)
            ability.Activate();
    }

    public void CreateSpecialEntity(AddSpecialEntity command) =>
        Raise(new SpecialEntitySpawned(command.EntityId, command.OwnerId, command.Data));
}
