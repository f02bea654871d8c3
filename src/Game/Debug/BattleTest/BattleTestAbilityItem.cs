/*
 * Shows a button for each defending hero whose ability a tester fires by hand. Battle events go
 * into Follow, which adds a button when a defending platoon with an ability timer spawns and
 * removes it when that platoon is destroyed. Update copies the state of the timers to the buttons.
 * The dictionary of heroes and the set of waiting ids belong to one battle, so Clear has to empty
 * them before the next begins.
 */
namespace Kelvarn.Debug;

using Kelvarn.AI.Abilities;
using Kelvarn.AI.Events;
using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Uses the ability of one hero. It fills up while that charges.</summary>
public sealed class BattleTestAbilityItem : Button
{
    readonly Label slotName;
    readonly Image abilityImage;
    Action<AIGuid>? callback;

    public BattleTestAbilityItem()
    {
        (Height, Grow, IsInteractable) = (44, new(1, 0), false);
        AddChildren(
            new Image(Plates.Field) { Inset = 0 },
            abilityImage = new Image(Plates.Button(Tone.Amber)) { Inset = 0, Fill = Fill.FromLeft, Amount = 0 },
            slotName = new Label("", TextKind.Caption) { Inset = new(8, 0), Align = Anchor.Center, HasShadow = true });
        // Callback and Id are read at the moment of the click, so the button can be built first
        // and given its hero by Configure. Before that a click does nothing.
        Clicked = () => callback?.Invoke(Id);
    }

    /// <summary>Whose ability it is.</summary>
    public AIGuid Id { get; private set; }

    public string SlotName
    {
        get => slotName.Value;
        set => slotName.Value = value;
    }

    /// <summary>From 0 to 1.</summary>
    public float Progress
    {
        get => abilityImage.Amount;
        set => abilityImage.Amount = value;
    }

    public void Configure(AIGuid id, string slot, Action<AIGuid> onClick) => (Id, SlotName, callback) = (id, slot, onClick);
}

/// <summary>The abilities of the defender's heroes, for as long as they don't use them by themselves.</summary>
public sealed class BattleTestAbilities : HorizontalLayout, IUpdated
{
    readonly Dictionary<AIGuid, (BattleTestAbilityItem Item, AbilityTimer Timer)> heroes = [];

    /// <summary>Those who have begun and wait for the word to go on.</summary>
    readonly HashSet<AIGuid> waiting = [];

    public BattleTestAbilities() => (Spacing, Active) = (6, false);

    public void Clear()
    {
        foreach (var (item, _) in heroes.Values)
            item.Object.Destroy();
        heroes.Clear();
        waiting.Clear();
        Active = false;
    }

    public void Follow(AIEvent happened, BattleInstance battle)
    {
        switch (happened)
        {
            case PlatoonSpawned { AbilityTimer: { } timer, Platoon: { Role: BattleRole.Defender } platoon } spawned:
                var item = new BattleTestAbilityItem { Name = spawned.PlatoonData.Name };
                item.Configure(platoon.PlatoonId, spawned.PlatoonData.Name, id =>
                {
                    // One button serves two steps. The first click triggers the ability; if
                    // SpecialAbilityUsed then asks for activation, the id is in waiting, and the
                    // next click takes it out and activates.
                    if (waiting.Remove(id))
                        battle.ActivateSpecialAbility(id);
                    else
                        battle.TriggerSpecialAbility(id);
                });
                AddChildren(item);
                heroes.Add(platoon.PlatoonId, (item, timer));
                Active = true;
                break;
            // The guard passes over heroes without a button here, such as the attacker's.
            case SpecialAbilityUsed { NeedsActivation: true } used when heroes.ContainsKey(used.Owner.Id):
                waiting.Add(used.Owner.Id);
                break;
            case PlatoonDestroyed fallen when heroes.Remove(fallen.PlatoonId, out var gone):
                gone.Item.Object.Destroy();
                break;
        }
    }

    public void Update()
    {
        foreach (var (id, (item, timer)) in heroes)
        {
            // A CoolDown of 0.25 fills the plate to 0.75, and one of 0 fills it wholly.
            item.Progress = 1 - timer.CoolDown;
            // A hero that waits for activation must stay clickable while its timer isn't ready, or
            // the second click couldn't get through.
            item.IsInteractable = timer.Ready || waiting.Contains(id);
        }
    }
}
