namespace Kelvarn.Content.Art;

using System.Text.RegularExpressions;
using Kelvarn.Content.Models;
using Kelvarn.Content.Sounds;
using Kelvarn.Definitions;

/// <summary>
/// Judges what tables and battles name and nobody made. Where the game loads things of that kind it is an error; what nothing asks for yet is
/// only told.
/// </summary>
static partial class MissingArt
{
    const string KindClasses = "Kinds";

    /// <summary>Where art belongs, by how its kind, its name or the place that names it begins. The first that fits counts.</summary>
    static readonly (string Beginning, string File)[] homes =
    [
        ("Audio/", $"{nameof(SoundSet)}.cs"),
        ("event_", $"{nameof(EventScenes)}.cs"),
        ("lesson_", $"{nameof(LessonScenes)}.cs"),
        ("campaign_", $"{nameof(RoutePicture)}.cs"),
        (AssetKinds.Deeds.Folder, $"{nameof(DeedPictures)}.cs"),
        (HeroRides.Prefix, $"{nameof(HeroRides)}.cs"),
        ("troops, ", $"{nameof(TroopModels)}.cs"),
        (AssetKinds.Icons.Folder, "icons.tsv"),
        ("Sprites/", $"icons.tsv, or in {nameof(Recipes)}.cs if it has a model"),
        ("", $"{nameof(Recipes)}.cs"),
    ];

    /// <summary>Keeps what is missing for the check, which comes when the game's sources are complete.</summary>
    public static void Write(string file, IEnumerable<NamedArt> missing) =>
        File.WriteAllLines(file, missing.Select(each => $"{each.Kind.Folder}\t{each.Key}\t{each.Row}"));

    public static void Check(string file, GameSources game)
    {
        var missing = File.ReadLines(file).Select(line => line.Split('\t')).ToList();
        if (missing.Count == 0)
            return;
        var code = game.All.ToLookup(
            source => Path.GetFileName(Path.GetDirectoryName(source.File)) == KindClasses, source => source.Code);
        var loaded = FindLoaded(code[true], string.Join('\n', code[false]));
        var made = Registered.Matches(string.Join('\n', code[false])).Select(match => match.Groups[1].Value).ToHashSet();
        missing.RemoveAll(each => made.Any(name => $"{name}/".StartsWith($"{each[0]}/{each[1]}/", StringComparison.Ordinal)));
        var errors = missing
            .Where(each => loaded.Contains(each[0]))
            .Select(each => new SourceException(
                each[2], 0, $"nobody made \"{each[1]}\" of {each[0]}; it belongs in {HomeOf(each)}; art.tsv tells what things are made of"))
            .ToList();
        foreach (var kind in missing.Where(each => !loaded.Contains(each[0])).GroupBy(each => each[0], each => each[1]))
        {
            var names = string.Join(", ", kind.Take(5)) + (kind.Count() > 5 ? " ..." : "");
            Console.WriteLine($"{kind.Key}, which nothing loads yet, lacks {names}");
        }
        if (errors.Count > 0)
            throw new AggregateException(errors);
    }

    static string HomeOf(string[] missing) =>
        homes.First(home => missing.Any(part => part.StartsWith(home.Beginning, StringComparison.Ordinal))).File;

    /// <summary>The folders of all kinds that somebody asks for by one of the classes for kinds.</summary>
    static HashSet<string> FindLoaded(IEnumerable<string> kindClasses, string code)
    {
        HashSet<string> used = [.. KindOf.Matches(code).Select(match => match.Groups[1].Value)];
        foreach (var type in kindClasses.SelectMany(text => Class.Split(text).Skip(1).Chunk(2)))
        {
            // Between two operations lie their names.
            var parts = Operation.Split(type[1]);
            var bodies = parts.Skip(2).Where((_, i) => i % 2 == 0);
            var shared = parts[0] + string.Concat(bodies.SelectMany(body => Private.Split(body).Skip(1)));
            for (var i = 1; i < parts.Length; i += 2)
            {
                if (Regex.IsMatch(code, $@"\b{type[0]}\.{parts[i]}\b"))
                    used.UnionWith(KindOf.Matches(parts[i + 1] + shared).Select(match => match.Groups[1].Value));
            }
        }
        return [.. used.Select(name => typeof(AssetKinds).GetProperty(name)?.GetValue(null)).SelectMany(kind => kind switch
        {
            AssetKind single => [single.Folder],
            VehicleEffects effects => effects.All.Select(each => each.Folder),
            _ => Array.Empty<string>(),
        })];
    }

    [GeneratedRegex(@"\bAssetKinds\.(\w+)")]
    private static partial Regex KindOf { get; }

    [GeneratedRegex(@"\bpublic static class (\w+)")]
    private static partial Regex Class { get; }

    [GeneratedRegex(@"\n    public static [^\n(=]*?(\w+)\(")]
    private static partial Regex Operation { get; }

    [GeneratedRegex(@"\n    static ")]
    private static partial Regex Private { get; }

    [GeneratedRegex("""\.Register\(\s*"([^"]+)"[,)]""")]
    private static partial Regex Registered { get; }
}
