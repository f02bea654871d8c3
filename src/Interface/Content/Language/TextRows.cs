namespace Lingrel;

using System.Text;

/// <summary>
/// Rows of fields with nothing quoted: a field can't hold the separator, and "&lt;br&gt;" in it stands for a new line.
/// </summary>
static class TextRows
{
    const string NewLinePlaceholder = "<br>";

    public static IEnumerable<string[]> Read(Stream stream, char separator)
    {
        using var reader = new StreamReader(stream, Encoding.UTF8);
        var text = reader.ReadToEnd().Replace("\r", "").Replace(NewLinePlaceholder, "\v");
        foreach (var line in text.Split('\n'))
            yield return line.Replace('\v', '\n').Split(separator);
    }
}
