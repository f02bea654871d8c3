namespace Kelvarn.Content;

using SkiaSharp;

/// <summary>
/// What is packed as it was written: texts in rows, emoji, maps, and pictures by artists. A file's folder and name become the
/// asset's name, "Texts/en".
/// </summary>
static class SourceFiles
{
    static readonly string[] folders = ["emoji", "maps", "pictures", "texts"];

    public static IEnumerable<Asset> Read(string sources)
    {
        foreach (var folder in folders.Select(name => Path.Combine(sources, name)).Where(Directory.Exists))
        {
            foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            {
                var path = Path.GetRelativePath(sources, file).Replace(Path.DirectorySeparatorChar, '/');
                var name = Path.ChangeExtension(path, null);
                yield return new Asset(char.ToUpperInvariant(name[0]) + name[1..], () => Check(file));
            }
        }
    }

    static byte[] Check(string file)
    {
        if (Path.GetExtension(file) == ".tsv")
            _ = new Table(file);
        if (Path.GetExtension(file) is ".png" or ".jpg" or ".webp")
        {
            using var picture = SKBitmap.Decode(file) ?? throw new SourceException(file, 0, "the picture is broken");
        }
        return File.ReadAllBytes(file);
    }
}
