/*
 * Lays out a research tree as a board of cells joined by lines, inside a scroll view. Load creates
 * a cell for each slot that has a research group, puts it at its place on the board and subscribes
 * to player changes. Refresh reloads those same cells and rebuilds the lines, so it needs payload,
 * cells and board to be set first. Taps come back through OnResearchSlotSelected, which picks one
 * of the payload's two callbacks.
 */
namespace Kelvarn.Troops;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <param name="ResearchSlotSelected">A research was tapped that can go on, or will.</param>
/// <param name="LockedResearchSlotSelected">One was tapped that has reached its last level.</param>
public sealed record ResearchTreePayload(
    ResearchTreeDefinition ResearchTreeDefinition,
    Action<string, ResearchTreeSlot, ResearchDefinition> ResearchSlotSelected,
    Action<ResearchDefinition> LockedResearchSlotSelected);

/// <summary>
/// One tree of researches: what is known shines, what can be studied next is in the light, the rest waits in the dark and says
/// what it needs.
/// </summary>
public sealed class ResearchTreeController : Content<ResearchTreePayload>
{
    readonly ScrollView scroll;
    readonly List<(ResearchTreeSlot Slot, ResearchSlot Cell)> cells = [];
    ResearchTreePayload payload = null!;
    TreeBoard? board;

    public ResearchTreeController() => Children =
    [
        new Image(DraftPaper.Sheet) { Inset = 0, TakesPointer = false },
        scroll = new ScrollView { Inset = 0, Scrollbar = new ListBar() },
    ];

    public override void Load(ResearchTreePayload payload)
    {
        this.payload = payload;
        var tree = payload.ResearchTreeDefinition;
        // Places without a cell stay null. PlaceOf has to give an index below TreeSize, or storing
        // the cell throws.
        var places = new Element?[tree.TreeSize];
        foreach (var slot in tree.Slots.Values.Where(slot => slot.researchGroup.Length > 0))
        {
            var cell = new ResearchSlot();
            cells.Add((slot, cell));
            places[PlaceOf(slot)] = cell;
        }
        scroll.AddChildren(board = new TreeBoard(places));
        Refresh();
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Refresh());
        StartRoutine(ResearchPlaces.Follow(scroll, tree.Key));
    }

    void Refresh()
    {
        var tree = payload.ResearchTreeDefinition;
        foreach (var (slot, cell) in cells)
            cell.Load(tree, slot, OnResearchSlotSelected);
        // A line needs both ends, so slots whose dependency isn't in the tree are filtered out
        // before the lookup by key.
        board!.Branches =
        [
            .. cells.Where(each => tree.Slots.ContainsKey(each.Slot.dependencySlotId)).Select(each =>
            {
                var needed = tree.Slots[each.Slot.dependencySlotId];
                return new TreeLine(
                    (needed.xPos - 1, needed.yPos - 1),
                    (each.Slot.xPos - 1, each.Slot.yPos - 1),
                    ResearchSlot.IsOpen(tree, each.Slot));
            }),
        ];
    }

    void OnResearchSlotSelected(string treeKey, ResearchTreeSlot slot, ResearchDefinition research, bool isComplete)
    {
        if (isComplete)
            payload.LockedResearchSlotSelected(research);
        else
            payload.ResearchSlotSelected(treeKey, slot, research);
    }

    /// <summary>
    /// Positions count from 1 and the index from 0, row by row: xPos 2 and yPos 3 give 2 * Columns
    /// + 1.
    /// </summary>
    static int PlaceOf(ResearchTreeSlot slot) => (slot.yPos - 1) * TreeBoard.Columns + slot.xPos - 1;
}
