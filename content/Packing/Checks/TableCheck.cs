namespace Kelvarn.Content.Checks;

using Kelvarn.Content.Rules;
using Kelvarn.Definitions;
using Kelvarn.Map;

/// <summary>
/// Reads the tables as the game does and finds what is wrong in them: tables and fields that the game doesn't know, settings that
/// it lacks, values of another type, and names of rows and texts that don't exist.
/// </summary>
static class TableCheck
{
    /// <param name="all">Every table, from <see cref="PackageSources.Join"/>.</param>
    /// <param name="texts">Every text that English has.</param>
    /// <returns>Each mistake with its table, row and field.</returns>
    public static IReadOnlyList<string> Run(Package all, IReadOnlySet<string> texts)
    {
        List<WatchedRow> watched = [];
        HashSet<string> opened = [], documents = [];
        List<string> mistakes = [];
        var tuning = ReaderOf("");
        var tables = new Tables { GameConfig = GameConfigDefinition.Read(tuning) };
        mistakes.AddRange(FindWrongSettings(tuning, tables.GameConfig));
        foreach (var (task, load) in tables.LoadTasks(tuning))
            Try(task, load);
        Try("Guild", () => tables.Guild.Load(ReaderOf($"{GuildDefinitions.TuningGuildPackage}/")));
        foreach (var map in MapWriter.Files.Keys)
            Try("Land", () => ReaderOf($"{MapCollision.Package}/").Open(map).Dispose());
        Try("Inventory", () => ItemTuning.ReadAll(ReaderOf("inventory/").Read("items").Fields));
        mistakes.AddRange(FindForgotten(tables));
        mistakes.AddRange(LessonCheck.FindMistakes(tables));
        mistakes.AddRange(all.Assets.Keys.Except(opened).Select(asset => $"{asset}: no table reads it"));
        mistakes.AddRange(watched.SelectMany(row => row.Mistakes));
        mistakes.AddRange(TableReferences.FindBroken(all));
        mistakes.AddRange(TableReferences.FindUnwritten(all, documents, texts));
        return mistakes;

        TuningReader ReaderOf(string package) => new(
            asset =>
            {
                opened.Add(package + asset);
                return all.Open(package + asset);
            },
            (asset, value) =>
            {
                documents.Add(package + asset);
                var whole = new WatchedRow(package + asset, value, isWhole: true);
                watched.Add(whole);
                return whole;
            });

        void Try(string task, Action load)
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
    }

    /// <summary>Every setting is written down once, so that nobody has to guess what counts.</summary>
    static IEnumerable<string> FindWrongSettings(TuningReader tuning, GameConfigDefinition config)
    {
        var written = tuning.ReadRows("gameconfig").Select(row => row.Key).ToHashSet();
        var known = Enum.GetNames<GameConfigKey>();
        return written.Except(known).Select(name => $"gameconfig, {name}: the game knows no such setting")
            .Concat(Enum.GetValues<GameConfigKey>().Where(key => !config.Has(key)).Select(key =>
                $"gameconfig, {key}: {(written.Contains(key.ToString()) ? "it is of the wrong type" : "the setting is missing")}"));
    }

    /// <summary>Tables that stay empty for ever, because no load fills them.</summary>
    static IEnumerable<string> FindForgotten(Tables tables)
    {
        var loaded = tables.InOrder.Select(step => step.Table).ToHashSet();
        return typeof(Tables).GetProperties()
            .Where(property => property.GetValue(tables) is ITuningTable table && !loaded.Contains(table))
            .Select(property => $"{property.Name}: the table is missing in Tables.InOrder");
    }
}
