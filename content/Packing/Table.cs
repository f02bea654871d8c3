namespace Kelvarn.Content;

/// <summary>
/// A text file of rows with tabs between the cells. The first row names the columns; empty rows and those that begin with # don't
/// count. Whoever reads a cell gets an error with file and row when something is wrong with it.
/// </summary>
public sealed class Table
{
    readonly string[] columns = [];

    public Table(string file)
    {
        File = file;
        var lines = System.IO.File.ReadAllLines(file);
        var rows = new List<Row>();
        for (var i = 0; i < lines.Length; i++)
        {
            if (lines[i].Length == 0 || lines[i][0] == '#')
                continue;
            var cells = lines[i].Split('\t');
            if (columns.Length == 0)
                columns = cells;
            else if (cells.Length > columns.Length)
                throw new SourceException(
                    file, i + 1, $"the row has {cells.Length} cells, but there are {columns.Length} columns");
            else
                rows.Add(new Row(this, i + 1, cells));
        }
        Rows = rows;
    }

    public string File { get; }

    public IReadOnlyList<string> Columns => columns;

    public IReadOnlyList<Row> Rows { get; }

    public sealed class Row(Table table, int number, string[] cells)
    {
        /// <summary>What stands in a column; an error when that is missing or empty.</summary>
        public string this[string column] => Find(column) ?? throw Wrong($"\"{column}\" is missing");

        /// <summary>What stands in a column; nothing when that is missing or empty.</summary>
        public string? Find(string column)
        {
            var place = Array.IndexOf(table.columns, column);
            return place >= 0 && place < cells.Length && cells[place].Length > 0 ? cells[place] : null;
        }

        public SourceException Wrong(string message) => new(table.File, number, message);
    }
}
