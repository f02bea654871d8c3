namespace Kelvarn.Content.Checks;

using System.Text.RegularExpressions;

/// <summary>
/// Finds fields that are read as mere texts although they seem to name something: nobody would notice if that didn't exist.
/// </summary>
static partial class UnsaidNames
{
    /// <summary>Fewer names may be those of rows by chance.</summary>
    const int FewestNames = 3;

    /// <summary>Texts that are called like rows of a table with which they have nothing to do.</summary>
    static readonly (string Table, string Field)[] chances = [("mission_sets", "id")];

    public static IEnumerable<string> Find(ReadTables read)
    {
        foreach (var field in read.Texts.GroupBy(text => (text.Table, text.Field), text => text.Text))
        {
            var (table, name) = field.Key;
            if (OfArt.IsMatch(name))
                yield return $"{table}, {name}: it seems to name what is seen or heard; Row.Art says what kind that is";
            var texts = field.ToHashSet();
            if (texts.Count >= FewestNames && !chances.Contains(field.Key)
                && read.Documents.FirstOrDefault(other => texts.IsSubsetOf(read.NamesIn(other))) is { } named)
                yield return $"{table}, {name}: it seems to name rows of {named}; Row.Link says so";
        }
    }

    [GeneratedRegex("(asset|prefab|sprite|icon|image|thumbnail|portrait|audio|sfx|fx|vo)(_name|_[0-9]+)?$", RegexOptions.IgnoreCase)]
    private static partial Regex OfArt { get; }
}
