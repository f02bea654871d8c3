namespace Kelvarn.Definitions;

/// <summary>
/// A lesson: what has to be so that it begins by itself, and what happens in it step by step. All of them are read once and never
/// change afterwards.
/// </summary>
public sealed class TuningTutorial(Row row)
{
    public string Name { get; } = row.Text("Name");

    /// <summary>The asset that tells how the game stands at each checkpoint.</summary>
    public string DataKey { get; } = row.Text("DataKey");

    public string Version { get; } = row.Text("Version");

    /// <summary>One without any never begins by itself.</summary>
    public IReadOnlyList<TutorialRequirement> Requirements { get; } =
        [.. row.Find("Requirements").ItemsOrNone.Select(requirement => new TutorialRequirement(requirement))];

    public IReadOnlyList<TutorialStep> Steps { get; } =
        [.. row.Find("Steps").ItemsOrNone.Where(step => !step.Has("Comment")).Select(step => new TutorialStep(step))];

    /// <summary>The lessons of an asset by their names, none of which may appear twice.</summary>
    public static OrderedDictionary<string, TuningTutorial> Parse(Row rawTutorials)
    {
        OrderedDictionary<string, TuningTutorial> tutorials = [];
        foreach (var tutorial in rawTutorials.ItemsOrNone.Select(each => new TuningTutorial(each)))
            tutorials.Add(tutorial.Name, tutorial);
        return tutorials;
    }
}

/// <summary>All lessons, in the order in which they are offered.</summary>
public sealed class TutorialTable : ITuningTable
{
    readonly OrderedDictionary<string, TuningTutorial> tutorials = [];

    public IReadOnlyList<TuningTutorial> All => tutorials.Values;

    /// <summary>None for an unknown or empty name.</summary>
    public TuningTutorial? Find(string? name) => string.IsNullOrEmpty(name) ? null : tutorials.GetValueOrDefault(name);

    /// <summary>Of two with the same name in different assets the first counts.</summary>
    public void Load(TuningReader tuning, Tables tables)
    {
        foreach (var asset in TutorialIds.Assets)
        {
            foreach (var (name, tutorial) in TuningTutorial.Parse(tuning.Read(asset)))
                tutorials.TryAdd(name, tutorial);
        }
    }
}
