namespace Kelvarn.Content.Art;

using System.Text.RegularExpressions;
using Kelvarn.Definitions;

/// <summary>Tells what the things are made of that the game loads by kind and key, by the rows of a table.</summary>
sealed partial class ArtTable
{
    readonly IReadOnlyDictionary<string, byte[]> sources;
    readonly List<Rule> rules = [];

    /// <param name="sources">Everything that was made, by its name.</param>
    public ArtTable(string file, IReadOnlyDictionary<string, byte[]> sources)
    {
        this.sources = sources;
        foreach (var row in new Table(file).Rows)
        {
            var rule = new Rule(row["asset"], row["made_of"].Split(' '));
            if (rule.IsForOne && Make(rule, rule.Asset) is null)
                throw row.Wrong($"nobody made \"{row["made_of"]}\"");
            if (rule.IsForOne && !AssetKinds.All.Any(kind => kind.Holds(rule.Asset)))
                throw row.Wrong($"AssetKinds has no kind for \"{rule.Asset}\", so the game would be delivered without it");
            rules.Add(rule);
        }
    }

    /// <summary>Things that the table names one by one.</summary>
    public IEnumerable<string> Named => rules.Where(rule => rule.IsForOne).Select(rule => rule.Asset);

    /// <summary>What the thing is made of; nothing when nobody made that.</summary>
    public IReadOnlyList<byte[]>? Find(string asset) =>
        sources.TryGetValue(asset, out var own)
            ? [own]
            : rules.Select(rule => Make(rule, asset)).FirstOrDefault(parts => parts is not null);

    [GeneratedRegex(@"_\d+$")]
    private static partial Regex Level { get; }

    byte[][]? Make(Rule rule, string asset)
    {
        if (rule.Pattern.Match(asset) is not { Success: true } match)
            return null;
        var name = match.Groups[^1].Value;
        var withoutLevel = Level.Replace(name, "");
        var parts = rule.Parts.Select(part => sources.GetValueOrDefault(part.Replace("*", name).Replace("~", withoutLevel)))
            .OfType<byte[]>().ToArray();
        return parts.Length == rule.Parts.Length ? parts : null;
    }

    sealed record Rule(string Asset, string[] Parts)
    {
        public bool IsForOne { get; } = !Asset.Contains('*');

        public Regex Pattern { get; } = new($"^{Regex.Escape(Asset).Replace(@"\*", "([^/]+)")}$", RegexOptions.CultureInvariant);
    }
}
