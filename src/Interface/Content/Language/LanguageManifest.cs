namespace Lingrel;

/// <summary>Which languages there are: a column each, from the third on.</summary>
public sealed class LanguageManifest
{
    readonly List<string> codes = [];
    readonly List<string> systemNames = [];
    readonly List<string> sources = [];

    public IReadOnlyList<string> Codes => codes;

    public void Read(Stream stream, char separator)
    {
        foreach (var row in TextRows.Read(stream, separator))
        {
            switch (row[0])
            {
                case "LANGUAGE_CODE":
                    Replace(codes, row.Skip(2).Select(code => code.Trim()));
                    break;
                case "LANGUAGE_SYSTEM":
                    Replace(systemNames, row.Skip(2).Select(name => name.Trim()));
                    break;
                case "LANGUAGE_SOURCE":
                    Replace(sources, row.Skip(2).Take(codes.Count));
                    break;
                case "BEGIN" or "END":
                    return;
            }
        }
    }

    /// <summary>The last language that begins with the same two letters; none when there isn't any.</summary>
    public string? ClosestTo(string code) =>
        code.Length < 2 ? null : codes.FindLast(each => each.AsSpan().StartsWith(code.AsSpan(0, 2), StringComparison.Ordinal));

    public string CodeOfSystemName(string name) => At(codes, systemNames.IndexOf(name)) ?? "";

    /// <summary>The package suffix of a language's texts.</summary>
    public string? SourceOf(string code) => At(sources, codes.IndexOf(code));

    public string CodeOfSource(string source) => At(codes, sources.IndexOf(source)) ?? "";

    static string? At(List<string> list, int index) => index >= 0 && index < list.Count ? list[index] : null;

    static void Replace(List<string> list, IEnumerable<string> entries)
    {
        list.Clear();
        list.AddRange(entries);
    }
}
