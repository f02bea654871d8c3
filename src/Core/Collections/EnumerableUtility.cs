/*
 * Spares callers null checks on sequences and their items.
 */
namespace Miravoll.Utility;

public static class EnumerableUtility
{
    public static IEnumerable<T> EmptyIfNull<T>(this IEnumerable<T>? source) => source ?? [];

    public static IEnumerable<T> WhereNotNull<T>(this IEnumerable<T?> source) where T : class => source.OfType<T>();

    /// <summary>
    /// A nullable boxes as its plain value or as null, so OfType keeps just the filled ones.
    /// </summary>
    public static IEnumerable<T> WhereNotNull<T>(this IEnumerable<T?> source) where T : struct => source.OfType<T>();

    public static IEnumerable<T> Enumerate<T>(params T[] items) => items;
}
