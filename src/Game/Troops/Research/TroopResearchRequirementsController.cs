/*
 * Shows the details of one troop research by feeding a ResearchStepPart. Load keeps the payload
 * and calls Refresh, then again at each player change. Refresh makes a new ResearchStep each time,
 * because a step looks up the completed research once, when it is constructed.
 */
namespace Kelvarn.Troops;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <param name="OnResearchSelected">The research has begun.</param>
/// <param name="OnNeededSelected">Leads to a research that this one needs.</param>
public sealed record TroopResearchRequirementsPayload(
    Action OnResearchSelected,
    PlayerBuilding BuildingInstance,
    string TreeKey,
    ResearchTreeSlot ResearchSlot,
    ResearchDefinition ResearchDefinition,
    Action<string, ResearchTreeSlot, ResearchDefinition> OnNeededSelected);

/// <summary>What it takes until troops know more.</summary>
public sealed class TroopResearchRequirementsController : Content<TroopResearchRequirementsPayload>
{
    readonly ResearchStepPart step;
    TroopResearchRequirementsPayload payload = null!;

    public TroopResearchRequirementsController() => Children =
    [
        new Image(Plates.Screen) { Inset = 0 },
        new Scroller { Inset = 0, Children = [step = new ResearchStepPart()] },
    ];

    public override void Load(TroopResearchRequirementsPayload payload)
    {
        this.payload = payload;
        Refresh();
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Refresh());
    }

    void Refresh()
    {
        var (begun, building, treeKey, slot, research, neededSelected) = payload;
        step.Load(new ResearchStep(building, treeKey, slot, research), building.Type, begun, () =>
        {
            // Repeats the lookup that ResearchStep uses for its research requirement, so the row
            // leads to the research it names, at level 1. If the dependency isn't in the tree, or
            // its level 1 has no definition, nothing happens.
            var definitions = DefinitionSystem.Instance;
            if (definitions.GetResearchTreeDefinition(treeKey)?.Slots.GetValueOrDefault(slot.dependencySlotId) is { } needed
                && definitions.GetResearchDefinition($"{needed.researchGroup}_1") is { } first)
                neededSelected(treeKey, needed, first);
        });
    }
}
