/*
 * Shows the buildings in a scrolling list whose rows are pooled. Load takes the buildings and sets
 * the row count. The scroll rect then calls Fill through the handler for an index, and Fill takes
 * a row from the pool and has it show the building for that index.
 */
namespace XKCore;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>All buildings again and again, as many rows as the cheats say.</summary>
sealed class HostList : Content
{
    readonly InfinityScrollHandler handler;
    readonly InfinityVerticalScrollRect rows;
    IReadOnlyList<HostBuilding> buildings = [];

    public HostList()
    {
        Place = Place.Fill;
        AddChildren(
            handler = new InfinityScrollHandlerDelegate { OnItemAddedEvent = Fill },
            rows = new InfinityVerticalScrollRect
            {
                Name = "Rows",
                Place = Place.Fill,
                poolsDefinitions = [new(() => new HostRow(), HostRow.Kind, 12)],
                CellSizeMode = CellSizeModes.StretchCellToPrefab,
                CellsSpacing = new(0, 4),
            });
    }

    public override void Load()
    {
        buildings = DefinitionSystem.Instance.GetDefinitionList<HostBuilding>() ?? [];
        // With no buildings the count is 0 whatever the cheat says, so Fill isn't asked for a row
        // and never divides by zero. The buildings must be set before this, as Fill reads them.
        rows.TotalCount = buildings.Count == 0 ? 0 : CheatSystem.GetIntValue(LibraryPage.RowCountKey);
        rows.handler = handler;
    }

    InfinityPoolObject Fill(Func<string, InfinityPoolObject> take, int index)
    {
        var row = (HostRow)take(HostRow.Kind);
        // The index wraps around the buildings while the number shown runs on from 1. With 3
        // buildings, index 4 shows number 5 and the building at 1.
        row.Show(index + 1, buildings[index % buildings.Count]);
        return row;
    }

    sealed class HostRow : InfinityPoolObject
    {
        public const string Kind = "building";

        readonly Label number;
        readonly Sign sign;
        readonly HostText title;

        public HostRow()
        {
            Size = new(600, 52);
            Object.Add(new Image(Plates.Row));
            Object.Add(new ReadingLine { Padding = new Edges(14, 0), Spacing = 14 });
            AddChildren(
                number = new Label { IsQuiet = true, Width = 60 }, sign = new Sign("", 28), title = new HostText { Grow = new(1, 0) });
        }

        /// <summary>
        /// A pooled row may still show another building, so whatever differs between rows has to be
        /// set here.
        /// </summary>
        public void Show(int place, HostBuilding building)
        {
            number.Value = $"{place}";
            (sign.Icon, sign.Active) = (building.Icon, CheatSystem.GetBoolValue(LibraryPage.IconsKey));
            title.Key = building.TextKey;
        }
    }
}
