namespace Miravoll.Utility;

using System.Text.RegularExpressions;

public static class RegexUtility
{
    /// <summary>A pattern for whole texts in which * stands for anything and ? for one character.</summary>
    public static Regex FromGlob(string pattern) =>
        new(StringUtility.FormatInvariant("^{0}$", Regex.Escape(pattern).Replace(@"\*", ".*").Replace(@"\?", ".")));
}
