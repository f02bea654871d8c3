namespace Kelvarn.Content.Checks;

using Kelvarn.Content.Art;
using Kelvarn.Content.Rules;
using Kelvarn.Definitions;
using Kelvarn.Map;

/// <summary>All tables as the game reads them, and what was heard of their readers.</summary>
sealed class ReadTables
{
    readonly List<WatchedRow> watched = [];
    readonly HashSet<string> opened = [];
    readonly HashSet<string> documents = [];
    readonly List<string> failures = [];
    readonly Dictionary<string, IReadOnlySet<string>> names = [];

    /// <param name="all">Every table, from <see cref="PackageSources.Join"/>.</param>
    public ReadTables(Package all)
    {
        All = all;
        Tuning = ReaderOf("");
        Try("Settings", () => Tables.GameConfig = GameConfigDefinition.Read(Tuning));
        foreach (var (task, load) in Tables.LoadTasks(Tuning))
            Try(task, load);
        Try("Guild", () => Tables.Guild.Load(ReaderOf($"{GuildDefinitions.TuningGuildPackage}/")));
        foreach (var map in MapWriter.Files.Keys)
            Try("Land", () => ReaderOf($"{MapCollision.Package}/").Open(map).Dispose());
        Try("Inventory", () => ItemTuning.ReadAll(ReaderOf("inventory/").Read("items")));
    }

    public Package All { get; }

    /// <summary>Reads the tables of the package "tuning", and hears what is read.</summary>
    public TuningReader Tuning { get; }

    public Tables Tables { get; } = new();

    /// <summary>The tables that hold rows and fields.</summary>
    public IEnumerable<string> Documents => documents;

    /// <summary>Whatever the readers themselves complain about, and tables that none of them reads.</summary>
    public IEnumerable<string> Mistakes => failures
        .Concat(All.Assets.Keys.Except(opened).Select(asset => $"{asset}: no table reads it"))
        .Concat(watched.SelectMany(row => row.Mistakes));

    /// <summary>The pictures, models and sounds that rows name, each time that they do.</summary>
    public IEnumerable<NamedArt> Art => watched.SelectMany(row => row.Art);

    /// <summary>The rows that others name.</summary>
    public IEnumerable<NamedRow> Rows => watched.SelectMany(row => row.Rows);

    /// <summary>What each table says in texts that name nothing, as far as their readers have said.</summary>
    public IEnumerable<(string Table, string Field, string Text)> Texts =>
        watched.SelectMany(table => table.Texts.Select(text => (table.Place, text.Field, text.Text)));

    /// <summary>The keys of a table, or what a field of it says that follows after a space.</summary>
    public IReadOnlySet<string> NamesIn(string table)
    {
        if (!names.TryGetValue(table, out var known))
        {
            var path = table.Split(' ') is [var asset, var field] ? new FieldPath(asset, field) : new FieldPath(table, "");
            names.Add(table, known = path.Read(All.Reader).Select(found => found.Text).ToHashSet());
        }
        return known;
    }

    TuningReader ReaderOf(string package) => new(
        asset =>
        {
            opened.Add(package + asset);
            return All.Open(package + asset);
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
            failures.Add($"{task}: {error.Message}");
        }
    }
}
