namespace Kelvarn.Tests;

using global::MessagePack;
using Kelvarn.Definitions;

/// <summary>A tuning package of just the assets that a test needs. Any other can't be opened.</summary>
static class Tuning
{
    public static TuningReader Package(params (string Asset, object? Content)[] assets) => new(name =>
    {
        var index = Array.FindIndex(assets, asset => asset.Asset == name);
        return index < 0 ? null : new MemoryStream(MessagePackSerializer.Serialize(assets[index].Content));
    });

    /// <summary>Loads one table.</summary>
    public static T Load<T>(T table, string asset, object? content) where T : ITuningTable
    {
        table.Load(Package((asset, content)), new Tables());
        return table;
    }

    /// <summary>Tables of which only these were loaded.</summary>
    public static Tables Loaded(params (string Asset, object? Content)[] assets)
    {
        var tables = new Tables();
        foreach (var (_, load) in tables.LoadTasks(Package(assets)))
        {
            try
            {
                load();
            }
            catch (FileNotFoundException)
            {
                // The test doesn't need it.
            }
        }
        return tables;
    }

    /// <summary>A recipe that takes these and gives nothing.</summary>
    public static object Recipe(params (string Id, long Count)[] input) => Map(
        ("input", input.Select(part => Map(("id", part.Id), ("type", "item"), ("count", part.Count))).ToArray()),
        ("output", Array.Empty<object>()),
        ("reqs", null));

    /// <summary>A recipe that gives something for nothing.</summary>
    public static object Reward(params (string Id, long Count, string Type)[] output) => Map(
        ("input", Array.Empty<object>()),
        ("output", output.Select(part => Map(("id", part.Id), ("type", part.Type), ("count", part.Count))).ToArray()),
        ("reqs", null));

    /// <summary>A map in the order given.</summary>
    public static Dictionary<string, object?> Map(params (string Key, object? Value)[] entries) =>
        entries.ToDictionary(entry => entry.Key, entry => entry.Value);
}
