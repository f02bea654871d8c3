namespace Kelvarn.Content.Checks;

/// <summary>A row that a table names.</summary>
/// <param name="Place">Where it is named: "heroes, Hero-Sparrow, Faction".</param>
/// <param name="Tables">It may be in any of these. Where names aren't keys, the field that holds them follows after a space.</param>
/// <param name="IsFamily">It is one of several whose keys are this name and a number.</param>
sealed record NamedRow(string Name, string Place, string[] Tables, bool IsFamily)
{
    /// <summary>What is wrong with the name; nothing when the row is there.</summary>
    public string? FindMistake(ReadTables read)
    {
        if (Tables.FirstOrDefault(table => !read.All.Assets.ContainsKey(table.Split(' ')[0])) is { } unknown)
            return $"{Place}: it is said to name a row of \"{unknown}\", and there is no such table";
        return Tables.Any(table => IsIn(read.NamesIn(table))) ? null : $"{Place}: there is no row \"{Name}\" in {string.Join(" or ", Tables)}";
    }

    bool IsIn(IReadOnlySet<string> names) => IsFamily
        ? names.Any(name => name.StartsWith($"{Name}_", StringComparison.Ordinal) && int.TryParse(name.AsSpan(Name.Length + 1), out _))
        : names.Contains(Name);
}
