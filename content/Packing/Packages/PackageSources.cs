namespace Kelvarn.Content;

using Kelvarn.Content.Rules;
using Kelvarn.Map;
using MessagePack;

/// <summary>All packages that the service delivers, from the folders of the content.</summary>
static class PackageSources
{
    const string TuningPackage = "tuning", TextPackage = "localization";

    public static IEnumerable<Package> Read(string sources)
    {
        yield return Tuning(Path.Combine(sources, "tables"));
        yield return new Package(MapCollision.Package, MapWriter.Files);
        foreach (var folder in Folders(sources, "packages").SelectMany(Directory.EnumerateDirectories))
            yield return TablePackage.Read(Path.GetFileName(folder), folder);
        foreach (var file in Folders(sources, "texts").SelectMany(texts => Directory.EnumerateFiles(texts, "*.tsv")))
            yield return Texts(file);
    }

    /// <summary>All tables as one package: those of "tuning" by their names, others behind their package's, "guild/guild".</summary>
    public static Package Join(IEnumerable<Package> packages) => new("tables", packages
        .Where(package => !package.Name.StartsWith(TextPackage, StringComparison.Ordinal))
        .SelectMany(package => package.Assets.Select(asset =>
            KeyValuePair.Create(package.Name == TuningPackage ? asset.Key : $"{package.Name}/{asset.Key}", asset.Value)))
        .ToDictionary());

    /// <summary>Tables that were written down, and those that follow a rule.</summary>
    static Package Tuning(string folder)
    {
        var written = TablePackage.Read(TuningPackage, folder);
        var assets = new Dictionary<string, byte[]>(written.Assets);
        foreach (var (asset, content) in RuleTables.All)
        {
            if (!assets.TryAdd(asset, content))
                throw new SourceException(folder, 0, $"the table \"{asset}\" is made by a rule");
        }
        foreach (var (asset, rows) in RuleTables.Additions)
            assets[asset] = TableWriter.Join(assets[asset], rows);
        return written with { Assets = assets };
    }

    /// <summary>The list of languages, or the texts of one: as a single text, marked as such.</summary>
    static Package Texts(string file)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        var package = name == "master" ? TextPackage : $"{TextPackage}_{name}";
        var texts = MessagePackSerializer.Serialize(File.ReadAllText(file));
        return new Package(package, new Dictionary<string, byte[]> { [name] = texts });
    }

    static IEnumerable<string> Folders(string sources, string name) =>
        Path.Combine(sources, name) is var folder && Directory.Exists(folder) ? [folder] : [];
}
