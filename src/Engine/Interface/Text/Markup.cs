namespace Kelvarn.Engine;

using System.Globalization;

/// <summary>
/// Tags that change how a text looks from where they stand: <c>&lt;color=#F3B63F&gt;</c>, <c>&lt;size=17&gt;</c> and
/// <c>&lt;b&gt;</c>, each up to its end tag. Anything else in angle brackets is text.
/// </summary>
public static class Markup
{
    /// <summary>Looks like "&lt;" and begins no tag. It takes one character, so places in the text stay true.</summary>
    public const char LiteralLess = '\uE03C';

    /// <summary>A value as it is, whatever a player has typed. Done to every value that is put into a text.</summary>
    public static string Plain(string value) => value.Replace('<', LiteralLess);

    /// <summary>The text as the player reads it.</summary>
    public static string Read(string markup)
    {
        if (!markup.AsSpan().ContainsAny('<', LiteralLess))
            return markup;
        var read = new char[markup.Length];
        var length = 0;
        for (var i = 0; i < markup.Length; i++)
        {
            if (markup[i] == '<' && Tag.Read(markup, i) is { Length: > 0 } tag)
                i += tag.Length - 1;
            else
                read[length++] = markup[i] == LiteralLess ? '<' : markup[i];
        }
        return new string(read, 0, length);
    }

    /// <summary>The same text in capitals, its tags untouched.</summary>
    public static string ToUpper(string markup)
    {
        var upper = markup.ToUpper(CultureInfo.CurrentCulture).ToCharArray();
        for (var i = 0; i < markup.Length; i++)
        {
            if (markup[i] != '<' || Tag.Read(markup, i) is not { Length: > 0 } tag)
                continue;
            markup.CopyTo(i, upper, i, tag.Length);
            i += tag.Length - 1;
        }
        return new string(upper);
    }

    /// <summary>"#E0523C", with or without opacity, or one of the named colours; nothing for anything else.</summary>
    public static Colour? ReadColour(string value) => Tag.ReadColour(value);
}

enum TagKind
{
    None,
    Colour,
    Size,
    Bold,

    /// <summary>Known from texts made elsewhere; the typeface has no slanted form.</summary>
    Italic,
}

readonly record struct Tag(TagKind Kind, bool Ends, int Length, Colour Colour = default, float Size = 0)
{
    static readonly (string Name, Colour Colour)[] named =
    [
        ("white", Colour.White), ("black", Colour.Black), ("red", Colour.Hex("E0523C")), ("green", Colour.Hex("7CB843")),
        ("blue", Colour.Hex("5AA8EA")), ("yellow", Colour.Hex("F3B63F")), ("orange", Colour.Hex("F3B63F")),
        ("grey", Colour.Hex("B9B4A4")), ("gray", Colour.Hex("B9B4A4")),
    ];

    /// <summary>The tag that begins here; of length 0 when there is none.</summary>
    public static Tag Read(string text, int start)
    {
        var end = text.AsSpan(start).IndexOf('>');
        if (end < 2)
            return default;
        var inside = text.AsSpan(start + 1, end - 1);
        var length = end + 1;
        if (inside[0] == '/')
        {
            var kind = KindOf(inside[1..]);
            return kind == TagKind.None ? default : new(kind, true, length);
        }
        var equals = inside.IndexOf('=');
        if (equals < 0)
            return KindOf(inside) is TagKind.Bold or TagKind.Italic ? new(KindOf(inside), false, length) : default;
        var value = inside[(equals + 1)..].Trim('"');
        return KindOf(inside[..equals]) switch
        {
            TagKind.Colour when ReadColour(value) is { } colour => new(TagKind.Colour, false, length, colour),
            TagKind.Size when float.TryParse(value, CultureInfo.InvariantCulture, out var size) && size is > 0 and < 500 =>
                new(TagKind.Size, false, length, Size: size),
            _ => default,
        };
    }

    static TagKind KindOf(ReadOnlySpan<char> name) =>
        name.Equals("color", StringComparison.OrdinalIgnoreCase) ? TagKind.Colour
        : name.Equals("size", StringComparison.OrdinalIgnoreCase) ? TagKind.Size
        : name.Equals("b", StringComparison.OrdinalIgnoreCase) ? TagKind.Bold
        : name.Equals("i", StringComparison.OrdinalIgnoreCase) ? TagKind.Italic
        : TagKind.None;

    public static Colour? ReadColour(ReadOnlySpan<char> value)
    {
        if (value.StartsWith("#"))
        {
            var digits = value[1..];
            return digits.Length is 6 or 8 && uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out _)
                ? Colour.Hex(digits)
                : null;
        }
        foreach (var (name, colour) in named)
        {
            if (value.Equals(name, StringComparison.OrdinalIgnoreCase))
                return colour;
        }
        return null;
    }
}
