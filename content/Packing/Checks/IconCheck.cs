namespace Kelvarn.Content.Checks;

using System.Text.RegularExpressions;

/// <summary>Finds icons that screens ask for and that the icon set lacks: nothing would be seen in their places.</summary>
static partial class IconCheck
{
    /// <summary>Something that is given before the icon.</summary>
    const string Other = """(?>(?:[^(),;"]|"[^"\n]*"|\([^()]*\))*),\s*""";

    /// <summary>The icon, or one of two.</summary>
    const string Icon = """(?:[^(),;"]*\? )?"(?<icon>[a-z0-9_]+)"(?: : "(?<icon>[a-z0-9_]+)")?""";

    /// <param name="icons">The table of all icons.</param>
    public static void Run(string icons, GameSources game)
    {
        var known = new Table(icons).Rows.Select(row => row["name"]).ToHashSet();
        // Whatever shows one says so where it is declared.
        var asking = game.All.SelectMany(source => Taker.Matches(source.Code))
            .Select(taker => (Name: taker.Groups[1].Value, Place: taker.Groups[2].Value.Count(letter => letter == ',')))
            .Append((Name: "Sign", Place: 0)).Distinct().GroupBy(taker => taker.Place, taker => taker.Name)
            .Select(takers => (Types: string.Join('|', takers), Others: $"(?:{Other}){{{takers.Key}}}"))
            .Select(takers => new Regex(
                $@"\bnew(?: (?:{takers.Types})|(?<=\b(?:{takers.Types}) \w+(?: {{ get; }})? = new))\(\s*{takers.Others}{Icon}"))
            .Concat([Property, Choice, Function]).ToList();
        var errors = (
            from source in game.All.AsParallel().AsOrdered()
            from asked in asking.SelectMany(each => each.Matches(source.Code))
            from icon in asked.Groups["icon"].Captures
            where !known.Contains(icon.Value)
            select new SourceException(source.File, 0, $"it asks for the icon \"{icon.Value}\", which {Path.GetFileName(icons)} lacks")).ToList();
        if (errors.Count > 0)
            throw new AggregateException(errors);
    }

    [GeneratedRegex(@"\b(?:record(?: struct)?|class|public|protected) (\w+)\(([^()]*)\bstring (?:icon|Icon|sign)\b")]
    private static partial Regex Taker { get; }

    [GeneratedRegex(@"\b(?:Icon =>? |icon: |Sign\.Find\()" + Icon)]
    private static partial Regex Property { get; }

    [GeneratedRegex("""\bstring (?:Icon|Sign)Of\([^()]*\) =>(?:[^;]*?=> "(?<icon>[a-z0-9_]+)")+""")]
    private static partial Regex Choice { get; }

    /// <summary>What can be done has a caption before its icon.</summary>
    [GeneratedRegex(@"\bnew\(\s*Phrase\.Key\([^()]*\),\s*" + Icon)]
    private static partial Regex Function { get; }
}
