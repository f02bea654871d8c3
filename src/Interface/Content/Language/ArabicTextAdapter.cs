namespace Kelvarn.Content;

using System.Text;
using Lingrel;

/// <summary>
/// Makes Arabic readable for a text that is drawn one character after another from the left: each letter takes the form that
/// joins it to its neighbours, and the whole is turned round, but for numbers and Latin words.
/// </summary>
public static class ArabicTextAdapter
{
    const int None = -1;
    const int Hamza = 0x0621;

    static readonly Dictionary<int, Letter> letters = MakeLetters();

    /// <summary>Whether two Arabic characters follow each other; a single one is a symbol.</summary>
    public static bool ContainsArabic(string text)
    {
        for (var i = 1; i < text.Length; i++)
        {
            if (!IsNotArabic(text[i]) && !IsNotArabic(text[i - 1]))
                return true;
        }
        return false;
    }

    public static string Transform(string text, bool alreadyChecked = false)
    {
        if (MixedLine.IsIn(text))
            return string.Concat(MixedLine.Split(text).AsEnumerable().Reverse().Select(piece => Transform(piece.Text, !piece.IsMarked)));
        if (text.Length == 0 || !alreadyChecked && !ContainsArabic(text))
            return text;
        var ordered = new StringBuilder(text.Length);
        for (var i = 0; i < text.Length; i++)
        {
            var end = text[i] is '(' or ')' || !IsNotArabic(text[i]) ? None : EndOfRun(text, i);
            if (end == None)
            {
                ordered.Append(text[i] switch { '(' => ')', ')' => '(', var other => other });
                continue;
            }
            for (var back = end; back >= i; back--)
                ordered.Append(text[back]);
            i = end;
        }
        var shaped = new char[ordered.Length];
        for (var i = 0; i < shaped.Length; i++)
            shaped[^(i + 1)] = Form(ordered, i);
        return new string(shaped);
    }

    /// <summary>
    /// Lam and the alef after it are written as one sign. For a text that was turned round: the alef stands before the lam.
    /// </summary>
    public static string JoinLamAlef(string turned)
    {
        StringBuilder? joined = null;
        var done = 0;
        for (var i = 0; i + 1 < turned.Length; i++)
        {
            // Those that stand alone, in the order of their letters: with madda, with hamza above and below, and plain.
            var sign = turned[i] switch
            {
                '\uFE82' => 0xFEF5,
                '\uFE84' => 0xFEF7,
                '\uFE88' => 0xFEF9,
                '\uFE8E' => 0xFEFB,
                _ => None,
            };
            if (sign == None)
                continue;
            var lam = i + 1;
            while (lam < turned.Length - 1 && letters.TryGetValue(turned[lam], out var mark) && mark.IsMark)
                lam++;
            if (turned[lam] is not ('\uFEDF' or '\uFEE0'))
                continue;
            joined ??= new StringBuilder(turned.Length);
            joined.Append(turned, done, i - done).Append(turned, i + 1, lam - i - 1);
            joined.Append((char)(turned[lam] == '\uFEE0' ? sign + 1 : sign));
            done = lam + 1;
            i = lam;
        }
        return joined is null ? turned : joined.Append(turned, done, turned.Length - done).ToString();
    }

    /// <summary>Whether two words of a turned text, each with the spaces before it, kept their direction together.</summary>
    internal static bool AreOneRun(string word, string next) =>
        next[0] == ' ' && next.TrimStart(' ') is [var first, ..] && KeepsDirection(word[^1]) && KeepsDirection(first);

    /// <summary>Parts what stands before the first word of a run, its spaces too.</summary>
    internal static (string Signs, string Word) PartStart(string word)
    {
        var start = 0;
        while (!KeepsDirection(word[start]))
            start++;
        return (word[..start], word[start..]);
    }

    internal static (string Word, string Signs) PartEnd(string word)
    {
        var end = word.Length;
        while (!KeepsDirection(word[end - 1]))
            end--;
        return (word[..end], word[end..]);
    }

    static bool KeepsDirection(char character) => IsNotArabic(character) && !IsPause(character) && character is not ('\n' or '<' or '>');

    public static bool IsArabic(int character) => character is >= 0x0600 and <= 0x067A or >= 0xFE70 and <= 0xFEF4;

    static bool IsNotArabic(int character) => !IsArabic(character);

    static bool IsPause(int character) => character is ' ' or '!' or '(' or ')' or '.' or ':';

    /// <summary>The last character of what keeps its direction; none when nothing begins here.</summary>
    static int EndOfRun(string text, int start)
    {
        var end = start;
        // A space before a number belongs between it and the Arabic word, not to the number; a new line belongs to neither.
        if (text[start] is ' ' or '\n')
            return None;
        for (; end < text.Length && text[end] != '\n' && IsNotArabic(text[end]); end++)
        {
            if (!IsPause(text[end]))
                continue;
            // A space joins two words; a point or a colon with no space beside it belongs to a number or an address.
            var canJoin = text[end] == ' ' || text[end] is '.' or ':' && end > start && text[end - 1] != ' ';
            if (!canJoin || end + 1 == text.Length || !IsNotArabic(text[end + 1]) || IsPause(text[end + 1]))
                break;
        }
        return end > start ? end - 1 : None;
    }

    static Dictionary<int, Letter> MakeLetters()
    {
        Dictionary<int, Letter> made = [];
        void Add(int code, int final, int initial, int medial, bool connects, bool isMark = false) =>
            made[code] = new Letter(final, initial, medial, connects, isMark);

        Add(Hamza, Hamza, Hamza, Hamza, false);
        foreach (var (code, final) in new[]
        {
            (0x0622, 0xFE82), (0x0623, 0xFE84), (0x0624, 0xFE86), (0x0625, 0xFE88), (0x0627, 0xFE8E),
            (0x062F, 0xFEAA), (0x0630, 0xFEAC), (0x0631, 0xFEAE), (0x0632, 0xFEB0), (0x0648, 0xFEEE),
        })
        {
            Add(code, final, code, final, false);
        }
        Add(0x0629, 0xFE94, 0x0629, 0x0629, false);
        Add(0x0649, 0xFEF0, 0x0649, 0x0649, false);
        Add(0x0640, 0x0640, 0x0640, 0x0640, true);
        // Their forms lie four by four: final, initial, medial after the isolated one.
        var next = 0xFE96;
        Add(0x0626, 0xFE8A, 0xFE8B, 0xFE8C, true);
        Add(0x0628, 0xFE90, 0xFE91, 0xFE92, true);
        for (var code = 0x062A; code <= 0x062E; code++, next += 4)
            Add(code, next, next + 1, next + 2, true);
        next = 0xFEB2;
        for (var code = 0x0633; code <= 0x063A; code++, next += 4)
            Add(code, next, next + 1, next + 2, true);
        for (var code = 0x0641; code <= 0x0647; code++, next += 4)
            Add(code, next, next + 1, next + 2, true);
        Add(0x064A, 0xFEF2, 0xFEF3, 0xFEF4, true);
        for (var code = 0x064B; code <= 0x0653; code++)
            Add(code, code, code, code, false, isMark: true);
        return made;
    }

    /// <summary>The forms of a letter; standing alone it is its own code.</summary>
    readonly record struct Letter(int Final, int Initial, int Medial, bool Connects, bool IsMark);

    /// <summary>The form of the character at this place, by its neighbours. Marks between letters don't part them.</summary>
    static char Form(StringBuilder text, int place)
    {
        if (!letters.TryGetValue(text[place], out var letter))
            return text[place];
        // A letter can have two: whether it is doubled, and its vowel.
        var (before, after) = (place - 1, place + 1);
        while (before >= 0 && IsMark(text[before]))
            before--;
        while (after < text.Length && IsMark(text[after]))
            after++;
        var isJoined = before >= 0 && letters.TryGetValue(text[before], out var last) && last.Connects;
        // Nothing joins a hamza: what stands before it ends there.
        if (after < text.Length && text[after] != Hamza && letters.ContainsKey(text[after]))
            return (char)(isJoined ? letter.Medial : letter.Initial);
        return isJoined ? (char)letter.Final : text[place];
    }

    static bool IsMark(char character) => letters.TryGetValue(character, out var letter) && letter.IsMark;
}
