namespace Kelvarn.Content.Checks;

using Kelvarn.Content.Models;
using Kelvarn.Definitions;

/// <summary>
/// Finds what is wrong in the tables: tables and fields that the game doesn't know, settings that
/// it lacks, values of another type, and names of rows and texts that don't exist.
/// </summary>
static class TableCheck
{
    /// <param name="texts">Every text that English has.</param>
    /// <returns>Each mistake with its table, row and field.</returns>
    public static IReadOnlyList<string> Run(ReadTables read, IReadOnlySet<string> texts) =>
    [
        .. FindWrongSettings(read.Tuning, read.Tables.GameConfig),
        .. FindForgotten(read.Tables),
        .. LessonCheck.FindMistakes(read.Tables),
        .. read.Mistakes,
        .. FindHomeless(read),
        .. FindCrowded(),
        .. FindUnwon(read),
        .. read.Rows.Select(row => row.FindMistake(read)).OfType<string>().Distinct(),
        .. UnsaidNames.Find(read),
        .. FindUnwritten(read, texts),
    ];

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
        var loaded = tables.InOrder.SelectMany(step => step.Tables).ToHashSet();
        return typeof(Tables).GetProperties()
            .Where(property => property.GetValue(tables) is ITuningTable table && !loaded.Contains(table))
            .Select(property => $"{property.Name}: the table is missing in Tables.InOrder");
    }

    /// <summary>Buildings that could be raised, and would stand nowhere.</summary>
    static IEnumerable<string> FindHomeless(ReadTables read) => read.NamesIn("base_progression Plot_Id")
        .Except(HomeLayout.Plots.Select(plot => plot.Id))
        .Select(plot => $"base_progression, Plot_Id: \"{plot}\" has no place on the base, which HomeLayout.Plots gives it");

    /// <summary>Buildings that would stand in something else.</summary>
    static IEnumerable<string> FindCrowded() =>
        from plot in HomeLayout.Plots
        let taken = HomeLayout.FindOnGround(plot.Id, plot.Place)
        where taken is not null
        select $"HomeLayout.Plots, {plot.Id}: its ground is taken by {taken}, so one of them needs another place";

    /// <summary>Heroes whom players could have, if anything brought their dog tags. Rewards and offers call what they bring "id".</summary>
    static IEnumerable<string> FindUnwon(ReadTables read)
    {
        var brought = read.Rows.Where(row => row.Place.EndsWith(", id", StringComparison.Ordinal) || row.Place.StartsWith("drop_rates, ", StringComparison.Ordinal))
            .Select(row => row.Name).ToHashSet();
        return read.Tables.Heroes.Collectible.Values
            .Where(hero => hero is { Default: false, BlueprintId.Length: > 0 } && !brought.Contains(hero.BlueprintId))
            .Select(hero => $"heroes, {hero.Key}: no reward brings \"{hero.BlueprintId}\", so nobody could ever have this hero");
    }

    /// <summary>Texts that tables name and English lacks, each where it is named first.</summary>
    static IEnumerable<string> FindUnwritten(ReadTables read, IReadOnlySet<string> texts)
    {
        var reader = read.All.Reader;
        var missing = from table in read.Documents.Order(StringComparer.Ordinal)
                      from text in TextsOf(reader.Read(table))
                      where !texts.Contains(text.Key)
                      select (text.Key, Mistake: $"{table}, {text.Row}, {text.Field}: there is no text \"{text.Key}\"");
        return missing.DistinctBy(text => text.Key).Select(text => text.Mistake);
    }

    /// <summary>Every field that says "localization" in its name holds the key of a text, or several.</summary>
    static IEnumerable<(string Row, string Field, string Key)> TextsOf(Row row)
    {
        foreach (var inner in row.EntriesOrNone)
        {
            if (inner.Key.Contains("locali", StringComparison.OrdinalIgnoreCase))
            {
                var keys = inner.Value.ToObject() is string text ? [text] : row.Texts(inner.Key);
                foreach (var key in keys.Where(key => key.Length > 0))
                    yield return (row.Key, inner.Key, key);
            }
            else
            {
                foreach (var found in TextsOf(inner))
                    yield return found;
            }
        }
        foreach (var found in row.ItemsOrNone.SelectMany(TextsOf))
            yield return found;
    }
}
