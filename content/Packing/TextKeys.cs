namespace Kelvarn.Content;

using System.Text.RegularExpressions;

/// <summary>Finds the keys that screens ask for, and the languages that lack them.</summary>
static partial class TextKeys
{
    const string Complete = "enUS";

    [GeneratedRegex("""\b(?:Phrase\.Key|Localization\.(?:Get|GetFormat|KeyExist))\(\s*"([A-Z0-9_]+)"[,)]""")]
    private static partial Regex Asked { get; }

    /// <summary>A standard popup takes its texts by their keys.</summary>
    [GeneratedRegex("""\bShowStandardPopup\(\s*"([A-Z0-9_]+)",\s*"([A-Z0-9_]+)"[,)]""")]
    private static partial Regex Popup { get; }

    /// <summary>Whatever the service won't do, players read why.</summary>
    [GeneratedRegex("""\bRefused(?: \w+ =>? new)?\(\s*"([a-z_]+)"[,)]""")]
    private static partial Regex Reason { get; }

    /// <summary>An error for a key that English lacks, a warning for a language that lacks what English has.</summary>
    /// <param name="sources">Those of the game and of the service.</param>
    public static void Check(string texts, GameSources sources)
    {
        var asked = sources.All
            .SelectMany(source => KeysIn(source.Code).Select(key => (Key: key, source.File)))
            .ToLookup(found => found.Key, found => found.File);
        var english = Read(FileOf(texts, Complete));
        foreach (var key in asked)
        {
            if (!english.Contains(key.Key))
                throw new SourceException(key.First(), 0, $"it asks for the text {key.Key}, which {Complete}.tsv lacks");
        }
        foreach (var (language, missing) in FindMissing(texts))
        {
            var examples = string.Join(", ", missing.Take(5)) + (missing.Count > 5 ? " ..." : "");
            Console.WriteLine($"{FileOf(texts, language)}: warning CONTENT: {language} lacks {missing.Count} texts: {examples}");
        }
    }

    /// <summary>The languages that don't say all that English does, and the keys of what they lack.</summary>
    public static IEnumerable<(string Language, IReadOnlyList<string> Keys)> FindMissing(string texts)
    {
        var english = Read(FileOf(texts, Complete));
        return Directory.EnumerateFiles(texts, "*.tsv").Select(file => Path.GetFileNameWithoutExtension(file))
            .Where(language => language != "master").Order(StringComparer.Ordinal)
            .Select(language => (language, (IReadOnlyList<string>)[.. english.Except(Read(FileOf(texts, language))).Order(StringComparer.Ordinal)]))
            .Where(each => each.Item2.Count > 0);
    }

    static string FileOf(string texts, string language) => Path.Combine(texts, language + ".tsv");

    static IEnumerable<string> KeysIn(string code) =>
        Asked.Matches(code).Concat(Popup.Matches(code)).SelectMany(match => match.Groups.Values.Skip(1)).Select(key => key.Value)
            .Concat(Reason.Matches(code).Select(reason => $"REFUSED_{reason.Groups[1].Value.ToUpperInvariant()}"));

    public static HashSet<string> Read(string file)
    {
        HashSet<string> keys = [];
        var number = 0;
        foreach (var line in File.ReadLines(file))
        {
            number++;
            var cells = line.Split('\t');
            if (cells.Length > 1 && cells[1].Length > 0 && !keys.Add(cells[0]))
                throw new SourceException(file, number, $"{cells[0]} stands here for the second time");
        }
        return keys;
    }
}
