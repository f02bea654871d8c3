namespace Kelvarn.Service.People;

/// <summary>How somebody takes whatever happens. It stays the same for life.</summary>
enum Temper
{
    EarlyBird,
    Pessimist,
    Host,
    Beginner,
    OldHand,
}

/// <summary>What people say, each in his own way, about what has happened or when they are spoken to.</summary>
sealed class Remarks
{
    /// <summary>In the order of the table's columns.</summary>
    static readonly string[] languages = ["en", "es", "ru", "ar"];

    /// <summary>For whoever has no name yet.</summary>
    static readonly string[] nameless = ["commander", "comandante", "командир", "أيها القائد"];

    readonly ILookup<(string Occasion, Temper Temper), string[]> remarks = Sources.Rows("remarks.tsv")
        .ToLookup(row => (row[0], Enum.Parse<Temper>(row[1])), row => row[2..]);

    public static Temper TemperOf(long player) => (Temper)(player % Enum.GetValues<Temper>().Length);

    public static string Nameless(string language) => nameless[IndexOf(language)];

    /// <param name="about">A number that belongs to what has happened: the next level or another place brings another sentence.</param>
    public string Find(string occasion, long speaker, string language, int about)
    {
        var fitting = remarks[(occasion, TemperOf(speaker))].ToList();
        return fitting[about % fitting.Count][IndexOf(language)];
    }

    static int IndexOf(string language) => Math.Max(Array.IndexOf(languages, language), 0);
}
