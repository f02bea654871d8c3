namespace Kelvarn.Content.Art;

using System.Text.Json;
using Kelvarn.Definitions;

/// <summary>Everything that the game loads by kind and key, each thing with all its looks.</summary>
sealed class ArtSet
{
    static readonly string[] sounds = [AssetKinds.Sounds.Folder, AssetKinds.Music.Folder];

    readonly SortedDictionary<string, SortedDictionary<string, byte[]>> things = new(StringComparer.Ordinal);
    readonly List<NamedArt> missing = [];
    readonly ArtTable table;

    /// <param name="made">Everything that was made, by its name.</param>
    /// <param name="named">What rows of the tables and battles name.</param>
    public ArtSet(string tableFile, IReadOnlyDictionary<string, byte[]> made, IEnumerable<NamedArt> named)
    {
        table = new ArtTable(tableFile, made);
        foreach (var name in table.Named.Concat(made.Keys.Where(name => AssetKinds.All.Any(kind => kind.Holds(name)))))
            Add(name);
        foreach (var each in named.DistinctBy(each => (each.Kind, each.Key)))
        {
            var path = each.Kind.PathOf(each.Key);
            var looks = each.Kind.Names.Select(look => $"{path}/{look}").DefaultIfEmpty(path);
            var found = looks.Select(Add).ToList();
            if (!found[0] || (each.IsWhole && found.Contains(false)))
                missing.Add(each);
        }
    }

    /// <summary>What lies at each path, by name.</summary>
    public IReadOnlyDictionary<string, SortedDictionary<string, byte[]>> Things => things;

    /// <summary>What they name and nobody made.</summary>
    public IReadOnlyList<NamedArt> Missing => missing;

    /// <summary>The same, each by its whole name.</summary>
    public IEnumerable<(string Name, byte[] Content)> Assets =>
        things.SelectMany(thing => thing.Value.Select(look => ($"{thing.Key}/{look.Key}", look.Value)));

    /// <summary>False when nobody made it.</summary>
    bool Add(string name)
    {
        if (table.Find(name) is not { } parts)
            return false;
        var end = name.LastIndexOf('/');
        var path = name[..end];
        if (!things.TryGetValue(path, out var looks))
            things.Add(path, looks = new(StringComparer.Ordinal));
        if (!sounds.Any(folder => name.StartsWith(folder + "/", StringComparison.Ordinal)))
        {
            looks[name[(end + 1)..]] = parts[0];
            return true;
        }
        // A sound is a sheet that names its recordings.
        var clips = parts.Select((_, i) => $"clip_{i}").ToArray();
        var isMusic = name.StartsWith(AssetKinds.Music.Folder, StringComparison.Ordinal);
        looks[name[(end + 1)..]] = JsonSerializer.SerializeToUtf8Bytes(
            new { Clips = clips, Group = isMusic ? "BGM" : "SFX", Loops = isMusic });
        foreach (var (clip, part) in clips.Zip(parts))
            looks[clip] = part;
        return true;
    }
}
