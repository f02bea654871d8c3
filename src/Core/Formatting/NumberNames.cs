namespace Kelvarn;

using System.Collections.Frozen;

/// <summary>
/// Names for enumerations whose numbers come in blocks between markers, "_START" and "_END". There a number can have several
/// names, of which <see cref="Enum.ToString()"/> picks any. This picks what the number means: a value before a marker, and the
/// block that starts before the one that ends.
/// </summary>
public static class NumberNames<T> where T : struct, Enum
{
    static readonly FrozenDictionary<T, string> names = Enum.GetNames<T>()
        .GroupBy(Enum.Parse<T>)
        .ToFrozenDictionary(group => group.Key, group => group.MinBy(Rank)!);

    public static string Of(T value) => names.TryGetValue(value, out var name) ? name : value.ToString();

    static int Rank(string name) => name.EndsWith("_END", StringComparison.Ordinal) ? 2 : name.EndsWith("_START", StringComparison.Ordinal) ? 1 : 0;
}
