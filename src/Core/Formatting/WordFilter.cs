namespace Kelvarn;

/// <summary>Covers words that nobody should have to read.</summary>
public static class WordFilter
{
    /// <param name="cover">Stands in the place of each of their characters.</param>
    public static string Cover(string text, IEnumerable<string> words, char cover)
    {
        var shown = text.ToCharArray();
        foreach (var word in words)
        {
            // They are looked for in what was written, so one word doesn't hide another.
            for (var at = Find(text, word, 0); at >= 0; at = Find(text, word, at + word.Length))
                shown.AsSpan(at, word.Length).Fill(cover);
        }
        return new string(shown);
    }

    public static bool HasAny(string text, IEnumerable<string> words) => words.Any(word => Find(text, word, 0) >= 0);

    static int Find(string text, string word, int from) =>
        word.Length == 0 ? -1 : text.IndexOf(word, from, StringComparison.OrdinalIgnoreCase);
}
