namespace Kelvarn.Service.People;

/// <summary>Reads what is written down about other players.</summary>
static class Sources
{
    /// <summary>The lines of a file, without comments.</summary>
    public static IReadOnlyList<string> Lines(string file)
    {
        using var reader = new StreamReader(typeof(Sources).Assembly.GetManifestResourceStream(file)!);
        return [.. reader.ReadToEnd().ReplaceLineEndings("\n").Split('\n').Where(line => !line.StartsWith('#'))];
    }

    /// <summary>The rows of a table below its head.</summary>
    public static IReadOnlyList<string[]> Rows(string file) =>
        [.. Lines(file).Skip(1).Where(line => line != "").Select(line => line.Split('\t'))];
}
