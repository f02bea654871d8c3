namespace Lingrel;

using Kelvarn.Content;

/// <summary>
/// Names and messages of players stand in one line, whatever scripts they write in. When one of them is Arabic, marks around
/// each have it turned for itself, so that brackets and colons stay where they belong.
/// </summary>
public static class MixedLine
{
    /// <summary>The usual marks for a piece with a direction of its own. They are never drawn.</summary>
    const char Begin = '\u2068', End = '\u2069';

    /// <param name="pattern">With {0}, {1} and so on where the pieces go.</param>
    public static string Join(string pattern, params string[] pieces) =>
        string.Format(null, pattern, [.. pieces.Any(ArabicTextAdapter.ContainsArabic) ? pieces.Select(Mark) : pieces]);

    internal static string Mark(string piece) => Begin + piece + End;

    internal static bool IsIn(string text) => text.AsSpan().ContainsAny(Begin, End);

    /// <summary>The text in order: what lies between marks, and what lies around them.</summary>
    internal static List<(string Text, bool IsMarked)> Split(string text)
    {
        List<(string, bool)> found = [];
        for (int from = 0, to; from <= text.Length; from = to + 1)
        {
            to = text.AsSpan(from).IndexOfAny(Begin, End) is >= 0 and var next ? from + next : text.Length;
            if (to > from)
                found.Add((text[from..to], to < text.Length && text[to] == End));
        }
        return found;
    }
}
