namespace Miravoll.Utility;

using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.RegularExpressions;
using Kelvarn;

/// <summary>Names, keys and joined texts. The amounts that players read stand beside it.</summary>
// Not static, so that the studio library's class of the same name can inherit all this.
public abstract partial class StringUtility
{
    public static string FormatInvariant(string format, params ReadOnlySpan<object?> values) =>
        string.Format(CultureInfo.InvariantCulture, format, values);

    public static string Join(IEnumerable<string?> source, string separator) => string.Join(separator, source);

    public static bool IsNullOrWhiteSpace([NotNullWhen(false)] string? value) => string.IsNullOrWhiteSpace(value);

    /// <summary>ConvoyState becomes Convoy State.</summary>
    public static string ToTitleCase(string text) => CapitalsOrDigits.Replace(text, " $0").TrimStart();

    /// <summary>ConvoyState becomes convoy_state. The result is a key, so it is the same in every language.</summary>
    public static string CamelToUnderscoreCase(string camelString)
    {
        var text = StringBuilderUtility.Acquire(camelString.Length);
        foreach (var letter in camelString)
        {
            if (text.Length > 0 && char.IsUpper(letter))
                text.Append('_');
            text.Append(char.ToLowerInvariant(letter));
        }
        return StringBuilderUtility.GetStringAndRelease(text);
    }

    /// <summary>convoy_state becomes ConvoyState.</summary>
    public static string UnderscoreToCamelCase(string underscoreCase) =>
        string.Concat(underscoreCase.Split('_').Select(CultureInfo.InvariantCulture.TextInfo.ToTitleCase));

    /// <summary>The lane and the slot of a key like 3_7.</summary>
    public static bool TrySplitSlotKey(string key, out int lane, out int slot)
    {
        var match = SlotKey.Match(key);
        lane = NumberOf(match.Groups[1].ValueSpan);
        slot = NumberOf(match.Groups[2].ValueSpan);
        return match.Success;
    }

    /// <summary>The name and the level of a key like tank_factory_12.</summary>
    public static bool TrySplitKey(string key, out string name, out int level)
    {
        // Every start of the game reads hundreds of these before it has compiled its patterns.
        var end = key.LastIndexOf('_');
        var isKey = end > 0 && end < key.Length - 1;
        for (var i = 0; isKey && i < key.Length; i++)
            isKey = char.IsAsciiDigit(key[i]) || (i <= end && (key[i] == '_' || char.IsAsciiLetter(key[i])));
        name = isKey ? key[..end] : "";
        level = isKey ? NumberOf(key.AsSpan(end + 1)) : 0;
        return isKey;
    }

    public static string EnumToString<T>(T value) where T : struct, Enum => NumberNames<T>.Of(value);

    public static string EnumToAtom<T>(T value) where T : struct, Enum => CamelToUnderscoreCase(EnumToString(value));

    /// <summary>The member that an underscore name means; an unknown name is an error.</summary>
    public static T AtomToEnum<T>(string? atom) where T : struct, Enum =>
        atom is null ? default : Enum.Parse<T>(UnderscoreToCamelCase(atom), ignoreCase: true);

    /// <summary>The member of this name, in whatever case, or of this number; the zero member when there is none.</summary>
    public static T ParseEnum<T>(string? value) where T : struct, Enum =>
        Enum.TryParse<T>(value, ignoreCase: true, out var result) ? result : default;

    /// <summary>Takes nothing but the exact name of a member.</summary>
    public static bool TryParseEnum<T>([NotNullWhen(true)] string? value, out T result) where T : struct, Enum
    {
        result = default;
        return value is not null && Enum.IsDefined(typeof(T), value) && Enum.TryParse(value, out result);
    }

    /// <summary>Zero for a number that is too large.</summary>
    static int NumberOf(ReadOnlySpan<char> digits) =>
        int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;

    [GeneratedRegex("(^[0-9]+)_([0-9]+)$")]
    private static partial Regex SlotKey { get; }

    [GeneratedRegex("[A-Z]{1,2}|[0-9]+")]
    private static partial Regex CapitalsOrDigits { get; }
}
