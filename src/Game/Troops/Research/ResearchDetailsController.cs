namespace Kelvarn.Troops;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="ResearchDefinition">The level that the slot has reached; the first when it has none.</param>
/// <param name="OnInfoSelected">Tells what each level brings.</param>
/// <param name="OnResearchSelected">The research has begun.</param>
/// <param name="OnNeededSelected">Leads to another research of the tree, which this one needs.</param>
public sealed record ResearchDetailsPayload(
    PlayerBuilding ArmoryBuildingInstance,
    string TreeKey,
    ResearchTreeSlot ResearchSlot,
    ResearchDefinition ResearchDefinition,
    Action OnInfoSelected,
    Action OnResearchSelected,
    Action<ResearchTreeSlot> OnNeededSelected);

/// <summary>One research: the thing itself, what its next level brings, what must be there, the price.</summary>
public sealed class ResearchDetailsController : Content<ResearchDetailsPayload>
{
    readonly ResearchBench bench;
    readonly ResearchStepPart step;
    ResearchDetailsPayload payload = null!;

    public ResearchDetailsController() => Children =
    [
        new Image(Plates.Screen) { Inset = 0 },
        new VerticalLayout
        {
            Inset = 0,
            Children =
            [
                bench = new ResearchBench { Height = 200, Grow = new(0, 1) },
                step = new ResearchStepPart(),
            ],
        },
    ];

    public override void Load(ResearchDetailsPayload payload)
    {
        this.payload = payload;
        var research = payload.ResearchDefinition;
        (bench.Research, bench.Title, bench.Note) =
            (research, Phrase.Key(research.LocalizationKey), Phrase.Key(research.DescriptionLocalizationKey));
        Refresh();
        // Goods come in, and buildings are finished, while he reads.
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Refresh());
    }

    public void OnInfoClicked() => payload.OnInfoSelected();

    void Refresh()
    {
        var next = new ResearchStep(
            payload.ArmoryBuildingInstance, payload.TreeKey, payload.ResearchSlot, payload.ResearchDefinition);
        bench.Level = Phrase.Key("HUD_LEVEL", Math.Min(next.Level, next.HighestLevel));
        var tree = DefinitionSystem.Instance.GetResearchTreeDefinition(payload.TreeKey);
        step.Load(
            next,
            Localization.Get(tree?.LocalizationKey ?? ""),
            payload.OnResearchSelected,
            () =>
            {
                if (tree?.Slots.GetValueOrDefault(payload.ResearchSlot.dependencySlotId) is { } needed)
                    payload.OnNeededSelected(needed);
            });
    }
}
