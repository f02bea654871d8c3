/*
 * Lists what a building can research as a grid of cards with their progress. Load takes the first
 * research tree for the building's type, derives slot keys from grid positions and gives them to
 * the item list, whose rows are filled by TroopResearchItemController.Load. That method looks up
 * the completed level afresh on each call, so UpdateCells only has to refresh the rows when the
 * player changes. A tap on a card below its highest level goes to the payload's
 * LoadResearchDetails.
 */
namespace Kelvarn.Troops;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

public sealed record TroopResearchListPayload(
    PlayerBuilding Building, Action<string, ResearchTreeSlot, ResearchDefinition> LoadResearchDetails);

/// <summary>What troops can learn in their building, two side by side.</summary>
public sealed class TroopResearchListController : Content<TroopResearchListPayload>
{
    const int Columns = 2;

    readonly ScrollView researchScroll;
    readonly ItemList<string> items;
    TroopResearchListPayload payload = null!;
    ResearchTreeDefinition? researchTree;

    public TroopResearchListController() => Children =
    [
        new Image(Plates.Screen) { Inset = 0 },
        researchScroll = new ScrollView
        {
            Inset = 0,
            Scrollbar = new ListBar(),
            Children =
            [
                items = new ItemList<string>(
                    new GridLayout { Columns = Columns, Cell = new(0, 250), Spacing = 12, Padding = new Edges(14, 14) })
                {
                    // Both fields are read when a row is filled, so Load sets them before it sets
                    // the items. The tree can't be null here, because without a tree there are no
                    // items.
                    Rows =
                    {
                        {
                            () => new TroopResearchItemController(),
                            (item, slot) => item.Load(slot, researchTree!, payload.LoadResearchDetails)
                        },
                    },
                },
            ],
        },
    ];

    public override void Load(TroopResearchListPayload payload)
    {
        this.payload = payload;
        var type = payload.Building.Type;
        researchTree = DefinitionSystem.Instance.GetResearchTreeDefinitionsByBuildingType(type).FirstOrDefault();
        // Makes one key for each slot in the tree, counting from left to right and then down, with
        // positions from 1: in two columns, i = 3 gives column 2, row 2. Without a tree the count
        // is 0 and the grid stays empty.
        items.Items =
        [
            .. Enumerable.Range(0, researchTree?.Slots.Count ?? 0)
                .Select(i => ResearchTreeDefinition.BuildSkillSlotKey(i % Columns + 1, i / Columns + 1)),
        ];
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateCells());
        StartRoutine(ResearchPlaces.Follow(researchScroll, type));
    }

    public void UpdateCells() => items.Refresh();
}

/// <summary>Something that troops can learn, and how much of it they know.</summary>
public sealed class TroopResearchItemController : Button
{
    readonly ResearchArt art;
    readonly Label researchName;
    readonly Label researchProgress;
    readonly Steps steps;
    readonly Sign complete;

    public TroopResearchItemController()
    {
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        AddChildren(
            art = new ResearchArt(cutAbove: 10) { Inset = new(2, 2, 2, 74) },
            researchName = new Label("", TextKind.Button) { Place = Place.FillBottom, Position = new(0, 38), Size = new(-24, 32) },
            new ReadingLine
            {
                Place = Place.FillBottom,
                Position = new(0, 10),
                Size = new(-24, 24),
                Spacing = 10,
                Children =
                [
                    steps = new Steps { Grow = new(1, 0) },
                    researchProgress = new Label("", TextKind.Value) { Align = Anchor.Right },
                    complete = new Sign("check", 26) { Colour = Palette.Green },
                ],
            },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false });
    }

    /// <summary>
    /// Runs again on the same card at each refresh, so it sets the tap, the sign and the label in
    /// both directions. If the key has no slot in the tree, or the slot has no definition to show,
    /// it returns early and leaves the rest of the card as it was.
    /// </summary>
    public void Load(string slotKey, ResearchTreeDefinition tree, Action<string, ResearchTreeSlot, ResearchDefinition> action)
    {
        if (tree.Slots.GetValueOrDefault(slotKey) is not { } slot)
            return;
        Name = slot.researchGroup;
        var definitions = DefinitionSystem.Instance;
        var completed = PlayerSystem.Instance.PlayerResearch.GetCompletedResearchBySlot(tree.Key, slotKey);
        // The level reached supplies the name, the art and the research passed on by a tap. If
        // none is completed, the definition of level 1 does, while reached below still counts as
        // 0.
        if ((completed ?? definitions.GetResearchDefinition($"{slot.researchGroup}_1")) is not { } research)
            return;
        // With level 3 of 5 completed the card reads 3/5 and can be tapped; at 5 of 5 the check
        // sign replaces the numbers and the tap is removed. A group without a highest definition
        // gives 0, so its card counts as complete.
        var (reached, highest) =
            (completed?.ResearchLevel ?? 0, definitions.GetMaxLevelResearchDefinitionByGroupKey(slot.researchGroup)?.ResearchLevel ?? 0);
        researchName.Phrase = Phrase.Key(research.LocalizationKey);
        researchProgress.Value = $"{reached}<color=#B9B4A4>/{highest}</color>";
        steps.Show(reached, highest);
        (complete.Active, researchProgress.Active) = (reached >= highest, reached < highest);
        Clicked = reached < highest ? () => action(tree.Key, slot, research) : null;
        art.Load(research);
    }
}
