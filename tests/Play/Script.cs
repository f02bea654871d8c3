/*
 * Turns the lines of a script into steps that are read word by word. ReadAll passes each line
 * through Cut and keeps a Step only where words came out; a step is then questioned by index
 * through Is, Text, Number or Time. A missing word or an unreadable number ends in a StepException
 * that quotes the script.
 */
namespace Kelvarn.Play;

using System.Globalization;

/// <summary>One line of a script, cut into words; what stood in quotes is one word and known as a text.</summary>
sealed record Step(int Line, string Source, IReadOnlyList<Word> Words)
{
    /// <summary>
    /// Needs at least one word, which ReadAll sees to by leaving out empty steps.
    /// </summary>
    public string Verb => Words[0].Value;

    public int Count => Words.Count;

    public bool Is(int index, string value) => index < Count && !Words[index].IsQuoted && Words[index].Value == value;

    public Word Word(int index) => index < Count
        ? Words[index]
        : throw new StepException($"something is missing after \"{Source}\"");

    public string Text(int index) => Word(index).Value;

    public float Number(int index) =>
        float.TryParse(Text(index), NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new StepException($"\"{Text(index)}\" is no number");

    /// <summary>"90", "10m", "3h" or "2d".</summary>
    public TimeSpan Time(int index)
    {
        var text = Text(index);
        // "10m" gives 60 and then 10 * 60 = 600 seconds; "90" gives 0, so the whole text is parsed
        // and counts as seconds.
        var unit = text[^1] switch { 's' => 1, 'm' => 60, 'h' => 3600, 'd' => 86400, _ => 0 };
        return double.TryParse(unit == 0 ? text : text[..^1], CultureInfo.InvariantCulture, out var amount)
            ? TimeSpan.FromSeconds(amount * Math.Max(unit, 1))
            : throw new StepException($"\"{text}\" is no time");
    }

    public static List<Step> ReadAll(IEnumerable<string> lines)
    {
        List<Step> steps = [];
        var number = 0;
        foreach (var line in lines)
        {
            // Empty lines and comments count too, so that Line matches the script as written.
            number++;
            var words = Cut(line);
            if (words.Count > 0)
                steps.Add(new Step(number, line.Trim(), words));
        }
        return steps;
    }

    static List<Word> Cut(string line)
    {
        List<Word> words = [];
        for (var i = 0; i < line.Length;)
        {
            if (line[i] == '#')
                break;
            if (char.IsWhiteSpace(line[i]))
            {
                i++;
                continue;
            }
            var isQuoted = line[i] == '"';
            var start = isQuoted ? ++i : i;
            while (i < line.Length && (isQuoted ? line[i] != '"' : !char.IsWhiteSpace(line[i])))
                i++;
            words.Add(new Word(line[start..i], isQuoted));
            // Steps over the closing quote or the blank after the word; at the end of the line it
            // only goes past the length, which ends the loop.
            i++;
        }
        return words;
    }
}

readonly record struct Word(string Value, bool IsQuoted);

/// <summary>A step that did not hold, in words for whoever wrote the script.</summary>
sealed class StepException(string message) : Exception(message);
