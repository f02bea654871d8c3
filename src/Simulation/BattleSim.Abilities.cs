/*
 * Carries out the commands that start a hero's ability, give a waiting one its word, and lay
 * special entities on the field. A trigger passes the checks on owner and charge, gathers
 * everything an ability may need in one AbilityUse, and lets the ability's kind build from it.
 * What is built goes to the shared abilities collection, where a later activation finds it by its
 * owner.
 */
namespace Kelvarn.AI;

using Kelvarn.AI.Abilities;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;

/// <summary>How heroes use their abilities.</summary>
public sealed partial class BattleSim
{
    /// <summary>
    /// Builds nothing, so an unknown or missing ability type ends like a miss: no ability starts,
    /// but the use is reported.
    /// </summary>
    static readonly AbilityKind noKind = new(_ => null);

    /// <summary>Starts a hero's ability. The dead and the uncharged have none, and a charge is good for one use: while an ability
    /// that spends it later is at work, no other begins.</summary>
    public void TriggerSpecialAbitity(TriggerSpecialAbility command)
    {
        if (command.Owner is not PlatoonEntity { IsDead: false } owner
            || !abilities.TryGetAbilityTimer(owner.Id, out var charge)
            || !charge.Ready
            || abilities.IsChargeHeld(owner.Id))
        {
            return;
        }

        var definition = command.SpecialAbility;
        var use = new AbilityUse
        {
            Owner = owner,
            OwnerData = command.OwnerData,
            Charge = charge,
            Kind = abilityKinds.GetValueOrDefault(definition.Data?.AbilityType ?? "", noKind),
            Definition = definition,
            Battlefield = battlefield,
            TargetLocator = TargetLocator,
            Abilities = abilities,
            Entities = entities,
            Battalion = battalion,
        };
        // A blinded owner fails only with abilities that need aiming. A miss skips Build yet still
        // reaches the report below.
        var misses = definition.RequiredAiming && owner.Blinded;
        if (!misses && use.Kind.Build(use) is { } ability)
        {
            if (use.Kind.FiresAtOnce)
                Raise(new SpecialAbilityFired(owner));
            abilities.AddSpecialAbility(ability, use);
            // Such a kind reports in its own time, and going on would report the use twice.
            if (use.Kind.ReportsItself)
                return;
        }
        use.Report();
    }

    public void ActivateSpecialAbility(ITarget owner)
    {
        // A second word for the same ability does nothing, nor does one for an owner without a
        // waiting ability.
        if (abilities.TryGetActivableAbilityByOwner(owner.Id, out var ability) && !ability.Activated)
            ability.Activate();
    }

    public void CreateSpecialEntity(AddSpecialEntity command)
    {
        if (command is { EntityType: SpecialEntityType.RadialTrap, Data: RadialTrapData trap })
        {
            entities.AddSpecialEntity(
                new RadialTrapEntity(command.EntityId, command.OwnerId, trap, TargetLocator, battlefield));
        }
        // Raised for other entity types too, though only a radial trap becomes an entity here.
        Raise(new SpecialEntitySpawned(command.EntityId, command.OwnerId, command.Data));
    }
}
