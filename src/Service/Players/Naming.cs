namespace Kelvarn.Service.Players;

using System.Globalization;
using System.Text;

/// <summary>Decides what players may call themselves and their alliances.</summary>
sealed class Naming(Rules rules) : IPart
{
    const int ShortestName = 3;
    const int LongestName = 12;

    /// <summary>A letter can carry any number of marks. So many characters are enough in every language.</summary>
    const int LongestLetter = 4;

    /// <summary>The name as it will be shown; none when nobody may have it.</summary>
    public string? Accept(string wanted, int shortest = ShortestName, int longest = LongestName)
    {
        var name = wanted.Trim();
        var length = new StringInfo(name).LengthInTextElements;
        var fits = length >= shortest && length <= longest && name.Length <= longest * LongestLetter;
        return fits && name.EnumerateRunes().All(IsSeen) && !IsRude(name) ? name : null;
    }

    /// <summary>Whether a text holds a word that no player should have to read.</summary>
    public bool IsRude(string text) =>
        rules.Tables.BadWords.Words.Any(word => word != "" && text.Contains(word, StringComparison.OrdinalIgnoreCase));

    // Others could pass for somebody else's name.
    static bool IsSeen(Rune rune) => Rune.GetUnicodeCategory(rune) is not (
        UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned
        or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.Surrogate);
}
