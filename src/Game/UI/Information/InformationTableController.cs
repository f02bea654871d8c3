namespace Kelvarn.UI;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Lingrel;

/// <summary>A table of texts under a header row. Its columns share the width there is.</summary>
public class InformationTableController : VerticalLayout
{
    const float RowHeight = 40;

    public void Load(InformationTable? table)
    {
        if (table is null || table.ColumnCount == 0)
            return;
        var cells = new GridLayout { Columns = table.ColumnCount, Cell = new(0, RowHeight) };
        for (var row = 0; row < table.Rows.Count; row++)
        {
            // Short rows are filled up, so that the next one begins at the left again.
            for (var column = 0; column < table.ColumnCount; column++)
            {
                var text = table.Rows[row].ElementAtOrDefault(column);
                cells.AddChildren(new TableItemController(row == 0, text, light: row % 2 == 0));
            }
        }
        AddChildren(cells);
    }
}

/// <summary>A cell. Light and dark rows take turns.</summary>
public sealed class TableItemController : Element
{
    public TableItemController(bool isHeader, string? key, bool light)
    {
        Object.Add(new Image { Colour = Palette.Shade(light ? 15 : 30), TakesPointer = false });
        AddChildren(new Label(key is null ? default : Phrase.Key(key), TextKind.Value)
        {
            Inset = new(10, 0),
            Align = Anchor.Center,
            Colour = isHeader ? Palette.Amber : Palette.Text,
        });
    }
}
