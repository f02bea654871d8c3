namespace Kelvarn.Tests;

using Kelvarn.Content;
using Kelvarn.Definitions;

/// <summary>The tables that the game ships with, read as the game reads them.</summary>
public sealed class TuningTests
{
    static readonly IReadOnlyDictionary<string, byte[]> assets =
        PackageSources.Read(Path.Combine(AppContext.BaseDirectory, "sources")).Single(package => package.Name == "tuning").Assets;

    [Fact]
    public void Every_table_of_the_package_can_be_read()
    {
        var tables = new Tables();
        var reader = new TuningReader(asset => assets.TryGetValue(asset, out var content) ? new MemoryStream(content) : null);
        List<string> failed = [];
        foreach (var (task, load) in tables.LoadTasks(reader))
        {
            if (Record.Exception(load) is { } error)
                failed.Add($"{task}: {error.Message}");
        }
        Assert.Empty(failed);
    }
}
