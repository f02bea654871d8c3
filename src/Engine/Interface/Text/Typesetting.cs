namespace Kelvarn.Engine;

using System.Runtime.InteropServices;

/// <summary>One character of a string where it stands, from the upper left of the text. Markup takes no room.</summary>
struct SetCharacter
{
    public Letter? Letter;
    public float X;
    public float Width;
    public float Size;
    public int Line;
    public Colour? Colour;
    public bool IsBold;
}

/// <summary>A line of a laid out text.</summary>
/// <param name="First">Index of its first character in the string.</param>
/// <param name="Top">Distance from the top of the text.</param>
public readonly record struct TextLine(int First, int End, float Width, float Top, float Height, float Baseline);

/// <summary>A text broken into lines: characters in the order given, one glyph each.</summary>
sealed class Typesetting
{
    public const float LineHeight = 1.25f;

    /// <summary>Height of capitals. They stand in the middle of their line.</summary>
    const float CapitalHeight = 0.714f;

    readonly List<SetCharacter> characters = [];
    readonly List<TextLine> lines = [];

    public ReadOnlySpan<SetCharacter> Characters => CollectionsMarshal.AsSpan(characters);

    public List<TextLine> Lines => lines;

    public float Width { get; private set; }

    public float Height => lines.Count == 0 ? 0 : lines[^1].Top + lines[^1].Height;

    /// <param name="width">Where lines break; without bound for a single line.</param>
    public void Set(string text, float size, float width, float spacing, float scale = 1)
    {
        characters.Clear();
        lines.Clear();
        Width = 0;
        Read(text, size * scale, scale);
        // What was measured at this width must fit into it again.
        width += 0.05f;
        int first = 0, gap = 0;
        float pen = 0, ink = 0, inkAtGap = 0;
        var span = CollectionsMarshal.AsSpan(characters);
        for (var i = 0; i < span.Length; i++)
        {
            if (text[i] == '\n')
            {
                End(i + 1, ink);
                continue;
            }
            var advance = span[i].Width;
            if (IsGap(text[i]))
            {
                inkAtGap = ink;
                gap = i + 1;
            }
            else if (advance > 0)
            {
                if (pen + advance > width && pen > 0)
                {
                    var at = gap > first ? gap : i;
                    i = at;
                    End(at, gap > first ? inkAtGap : ink);
                    i--;
                    continue;
                }
                if (StandsAlone(text[i]))
                    (gap, inkAtGap) = (i, ink);
                ink = pen + advance;
            }
            span[i].X = pen;
            pen += advance;
        }
        End(span.Length, ink);

        void End(int next, float lineWidth)
        {
            var line = CollectionsMarshal.AsSpan(characters)[first..next];
            float tallest = 0;
            foreach (ref var character in line)
            {
                character.Line = lines.Count;
                tallest = Math.Max(tallest, character.Letter is null ? 0 : character.Size);
            }
            if (tallest == 0)
                tallest = size * scale;
            var height = tallest * LineHeight;
            var top = lines.Count == 0 ? 0 : lines[^1].Top + lines[^1].Height + spacing * tallest;
            lines.Add(new(first, next, lineWidth, top, height, top + (height + CapitalHeight * tallest) / 2));
            Width = Math.Max(Width, lineWidth);
            (first, gap, pen, ink, inkAtGap) = (next, next, 0, 0, 0);
        }
    }

    /// <summary>The width of the longest piece that breaks nowhere, whether or not it had to go on in the next line.</summary>
    public float MeasureLongestWord(string text)
    {
        var (longest, word) = (0f, 0f);
        for (var i = 0; i < characters.Count; i++)
        {
            word = IsGap(text[i]) ? 0 : characters[i].Width + (StandsAlone(text[i]) ? 0 : word);
            longest = Math.Max(longest, word);
        }
        return longest;
    }

    /// <summary>Leaves out what lies beyond a box, and ends with an ellipsis where something is missing.</summary>
    /// <param name="endsLeft">Lines are read from the right.</param>
    public void Cut(System.Numerics.Vector2 box, float size, bool endsLeft)
    {
        if (Width <= box.X + 0.1f && Height <= box.Y + 0.1f)
            return;
        var kept = 1;
        while (kept < lines.Count && lines[kept].Top + lines[kept].Height <= box.Y + 0.1f)
            kept++;
        var isMissing = kept < lines.Count;
        var span = CollectionsMarshal.AsSpan(characters);
        if (isMissing)
        {
            span[lines[kept].First..].Clear();
            lines.RemoveRange(kept, lines.Count - kept);
        }
        var ellipsis = Typeface.Current['\u2026'];
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            var isCut = line.Width > box.X + 0.1f || (isMissing && i == lines.Count - 1);
            if (!isCut || line.First == line.End)
                continue;
            var letters = span[line.First..line.End];
            var end = new SetCharacter { Letter = ellipsis, Width = ellipsis.Advance * size, Size = size };
            lines[i] = line with { Width = endsLeft ? CutLeft(letters, end, line.Width, box.X) : CutRight(letters, end, box.X) };
        }
        Width = lines.Max(line => line.Width);
    }

    /// <returns>How wide the line is now.</returns>
    static float CutRight(Span<SetCharacter> line, SetCharacter end, float room)
    {
        var last = line.Length - 1;
        while (last > 0 && (line[last].Letter is null || line[last].X + end.Width > room))
            line[last--].Letter = null;
        line[last] = line[last] with { Letter = end.Letter, Width = end.Width, Size = end.Size };
        return line[last].X + end.Width;
    }

    /// <inheritdoc cref="CutRight"/>
    static float CutLeft(Span<SetCharacter> line, SetCharacter end, float width, float room)
    {
        var last = 0;
        while (last < line.Length - 1 && (line[last].Letter is null || width - line[last].X - line[last].Width + end.Width > room))
            line[last++].Letter = null;
        var left = line[last].X + line[last].Width - end.Width;
        line[last] = line[last] with { Letter = end.Letter, X = left, Width = end.Width, Size = end.Size };
        // The rest begins where a whole line would.
        foreach (ref var character in line[last..])
            character.X -= left;
        return width - left;
    }

    /// <summary>Pictures stand over wide gaps, which belong to their line.</summary>
    static bool IsGap(char character) => char.IsWhiteSpace(character) && character is not ('\u00A0' or '\u2001');

    /// <summary>Scripts written without spaces break between any two characters.</summary>
    static bool StandsAlone(char character) => character is >= '\u2E80' and <= '\uA4CF' or >= '\uAC00' and <= '\uD7AF';

    void Read(string text, float size, float scale)
    {
        var typeface = Typeface.Current;
        Span<(TagKind Kind, Colour? Colour, float Size)> open = stackalloc (TagKind, Colour?, float)[16];
        var depth = 0;
        var bold = 0;
        Colour? colour = null;
        var plain = size;
        CollectionsMarshal.SetCount(characters, text.Length);
        var span = CollectionsMarshal.AsSpan(characters);
        span.Clear();
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] == '<' && Tag.Read(text, i) is { Length: > 0 } tag)
            {
                Apply(tag, open);
                i += tag.Length - 1;
                continue;
            }
            int code = text[i];
            var isPair = char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]);
            if (isPair)
                code = char.ConvertToUtf32(text[i], text[i + 1]);
            var letter = code < ' ' ? null : typeface[code];
            span[i] = new()
            {
                Letter = letter,
                Width = (letter?.Advance ?? 0) * size,
                Size = size,
                Colour = colour,
                IsBold = bold > 0,
            };
            if (isPair)
                i++;
        }

        void Apply(Tag tag, Span<(TagKind Kind, Colour? Colour, float Size)> open)
        {
            if (tag.Kind is TagKind.Bold or TagKind.Italic)
            {
                if (tag.Kind == TagKind.Bold)
                    bold = Math.Max(0, bold + (tag.Ends ? -1 : 1));
                return;
            }
            if (!tag.Ends)
            {
                if (depth < open.Length)
                    open[depth++] = (tag.Kind, colour, size);
                if (tag.Kind == TagKind.Colour)
                    colour = tag.Colour;
                else
                    size = tag.Size * scale;
                return;
            }
            for (var i = depth - 1; i >= 0; i--)
            {
                if (open[i].Kind != tag.Kind)
                    continue;
                if (tag.Kind == TagKind.Colour)
                    colour = open[i].Colour;
                else
                    size = open[i].Size;
                depth = i;
                return;
            }
            if (tag.Kind == TagKind.Size)
                size = plain;
        }
    }
}
