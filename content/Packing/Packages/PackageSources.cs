namespace Kelvarn.Content;

using MessagePack;

/// <summary>All packages that the service delivers, from the folders of the content.</summary>
static class PackageSources
{
    public static IEnumerable<Package> Read(string sources)
    {
        foreach (var folder in Folders(sources, "tables"))
            yield return TablePackage.Read("tuning", folder);
        foreach (var folder in Folders(sources, "packages").SelectMany(Directory.EnumerateDirectories))
            yield return TablePackage.Read(Path.GetFileName(folder), folder);
        foreach (var file in Folders(sources, "texts").SelectMany(texts => Directory.EnumerateFiles(texts, "*.tsv")))
            yield return Texts(file);
    }

    /// <summary>The list of languages, or the texts of one: as a single text, marked as such.</summary>
    static Package Texts(string file)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        var package = name == "master" ? "localization" : $"localization_{name}";
        return new Package(package, new Dictionary<string, byte[]> { [name] = MessagePackSerializer.Serialize(File.ReadAllText(file)) });
    }

    static IEnumerable<string> Folders(string sources, string name) =>
        Path.Combine(sources, name) is var folder && Directory.Exists(folder) ? [folder] : [];
}
