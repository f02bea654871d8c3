/*
 * Checks on disk that a LogFile keeps the log of the previous run beside the new one, under the
 * added ending ".last", and that a size limit bounds both. Files go into a temporary folder that
 * Dispose deletes with all it holds.
 */
namespace Kelvarn.Tests;

public sealed class LogFileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("kelvarn").FullName;

    /// <summary>
    /// The folder "new" is not made here, so opening the log has to create it.
    /// </summary>
    string Name => Path.Combine(folder, "new", "game.log");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void The_log_of_the_last_game_stays_until_the_next_but_one()
    {
        foreach (var message in new[] { "first", "second", "third" })
        {
            using var log = new LogFile(Name);
            log.Write(LogLevel.Info, message);
        }
        Assert.EndsWith("info third\n", File.ReadAllText(Name).ReplaceLineEndings("\n"));
        Assert.EndsWith("info second\n", File.ReadAllText(Name + ".last").ReplaceLineEndings("\n"));
    }

    [Fact]
    public void A_fault_that_repeats_without_end_does_not_fill_the_disk()
    {
        using var log = new LogFile(Name, longest: 1000);
        for (var i = 0; i < 500; i++)
            log.Write(LogLevel.Warning, $"fault {i}");
        Assert.All(Directory.GetFiles(Path.GetDirectoryName(Name)!), file => Assert.True(new FileInfo(file).Length < 1100));
        // The newest message may stand in either file, depending on when the last changeover fell.
        Assert.Contains("fault 499", File.ReadAllText(Name) + File.ReadAllText(Name + ".last"));
    }
}
