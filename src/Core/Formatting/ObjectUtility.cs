/*
 * Turns objects and lists into text; a null list item leaves its line with the bullet alone.
 */
namespace Miravoll.Utility;

/// <summary>Texts for developers.</summary>
public static class ObjectUtility
{
    public static string ToDebugString(object? obj) => obj?.ToString() ?? "<null>";

    public static string ListToString<T>(IEnumerable<T> list) =>
        "============" + string.Concat(list.Select(each => $"\n* {each}"));
}
