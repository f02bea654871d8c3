namespace Miravoll.Utility;

public static class PathUtility
{
    /// <summary>Joins the parts as the platform does. Missing ones are allowed at the start only.</summary>
    public static string Combine(params string?[] paths) => Path.Combine([.. paths.SkipWhile(path => path is null)!]);

    public static string FixPathSeparators(string path) =>
        path.Replace('/', Path.DirectorySeparatorChar).Replace('\\', Path.DirectorySeparatorChar);
}
