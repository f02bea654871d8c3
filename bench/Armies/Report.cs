namespace Kelvarn.Bench;

using System.Globalization;

/// <summary>Lines about many battles.</summary>
static class Report
{
    /// <summary>In percent.</summary>
    public static double Share<T>(IEnumerable<T> all, Func<T, bool> part) =>
        all.Select(each => part(each) ? 100.0 : 0).DefaultIfEmpty().Average();

    public static void Write(FormattableString line) => Console.WriteLine(line.ToString(CultureInfo.InvariantCulture));

    public static void Write(string line) => Console.WriteLine(line);
}
