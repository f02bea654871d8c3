namespace Miravoll.Utility;

using System.Text;

/// <summary>
/// One idle text builder for each thread, and the joins that need none. A builder belongs to who took it until its release.
/// </summary>
// Not static, so that the studio library's class of the same name can inherit it.
public abstract class StringBuilderUtility
{
    /// <summary>A builder that has grown beyond this isn't kept, so one long text never holds memory.</summary>
    public const int MAX_BUILDER_SIZE = 360;

    [ThreadStatic] static StringBuilder? cachedInstance;

    public static StringBuilder Acquire(int capacity = MAX_BUILDER_SIZE)
    {
        if (cachedInstance is not { } builder || builder.Capacity < capacity)
            return new StringBuilder(MAX_BUILDER_SIZE);
        cachedInstance = null;
        return builder.Clear();
    }

    public static void Release(StringBuilder sb)
    {
        if (sb.Capacity <= MAX_BUILDER_SIZE)
            cachedInstance = sb;
    }

    public static string GetStringAndRelease(StringBuilder sb)
    {
        var text = sb.ToString();
        Release(sb);
        return text;
    }

    public static string Concat(params ReadOnlySpan<string?> parts) => string.Concat(parts);

    /// <summary>A separator between each two parts, even empty ones: <c>ConcatPath([a, b, c], '/')</c> is a/b/c.</summary>
    public static string ConcatPath(ReadOnlySpan<string?> parts, char separator) => string.Join(separator, parts);
}
