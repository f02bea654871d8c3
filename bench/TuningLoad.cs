namespace Kelvarn.Bench;

using System.Diagnostics;
using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Service.Content;
using Quorvel;

/// <summary>All tuning tables that the game ships with, from the archive to typed rows, by the number of their assets.</summary>
public sealed class TuningLoad : ISubject
{
    /// <summary>Makes the program load the tables once and say how long that took.</summary>
    public const string Once = "load-tables-once";

    public IEnumerable<Measurement> Measurements =>
    [
        new("tuning-load-per-asset", "ms", () => Load),
        // A start of the game does it just once, with code that never ran before.
        new("tuning-first-load-per-asset", "ms", () => LoadInNewProgram),
    ];

    public static double Load()
    {
        using var content = new Catalogue(PackageArchive.Shipped);
        var (tuning, assets) = (content.OpenTables("tuning"), 0);
        var counted = new TuningReader(asset =>
        {
            assets++;
            return tuning.Open(asset);
        });
        var start = Stopwatch.GetTimestamp();
        Tables.Load(counted);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds / assets;
    }

    static double LoadInNewProgram()
    {
        var itself = new ProcessStartInfo(Environment.ProcessPath!, Once) { RedirectStandardOutput = true };
        using var program = Process.Start(itself)!;
        return double.Parse(program.StandardOutput.ReadToEnd(), CultureInfo.InvariantCulture);
    }
}
