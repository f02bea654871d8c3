namespace Kelvarn.Content.Checks;

using Kelvarn.Definitions;

/// <summary>
/// Reads the tables as the game does and finds what is wrong in them: fields that the game doesn't know, values of another
/// type, and names of rows and texts that don't exist.
/// </summary>
static class TableCheck
{
    /// <param name="texts">Every text that English has.</param>
    /// <returns>Each mistake with its table, row and field.</returns>
    public static IReadOnlyList<string> Run(Package tuning, IReadOnlySet<string> texts)
    {
        List<WatchedRow> watched = [];
        List<string> mistakes = [];
        var reader = new TuningReader(
            asset => tuning.Assets.TryGetValue(asset, out var content) ? new MemoryStream(content) : null,
            (asset, value) =>
            {
                var whole = new WatchedRow(asset, value, isWhole: true);
                watched.Add(whole);
                return whole;
            });
        var tables = new Tables { GameConfig = GameConfigDefinition.Read(reader) };
        foreach (var (task, load) in tables.LoadTasks(reader))
        {
            try
            {
                load();
            }
            catch (Exception error) when (error is not OutOfMemoryException)
            {
                mistakes.Add($"{task}: {error.Message}");
            }
        }
        mistakes.AddRange(watched.SelectMany(row => row.Mistakes));
        mistakes.AddRange(TableReferences.FindBroken(tuning, texts));
        return mistakes;
    }
}
