namespace Kelvarn.Content;

/// <summary>Something wrong in a source of the content. Builds show it as an error at that file and row.</summary>
public sealed class SourceException(string file, int row, string message) : Exception(message)
{
    public string Place => row > 0 ? $"{file}({row})" : file;

    public override string ToString() => $"{Place}: error CONTENT: {Message}";
}
