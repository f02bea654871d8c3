namespace Kelvarn.Bench;

using Kelvarn.Definitions;
using Clock = System.Diagnostics.Stopwatch;
using global::MessagePack;

/// <summary>Large tuning tables, from the bytes of their assets to typed rows.</summary>
public sealed class TuningLoad : ISubject
{
    public IEnumerable<Measurement> Measurements => [new("tuning-load-per-asset", "ms", Load)];

    static Func<double> Load()
    {
        // The columns of several tables at once: each takes those that it knows.
        var rows = Enumerable.Range(1, 700).ToDictionary(row => $"item_{row}", row => new Dictionary<string, object?>
        {
            ["Item_Type"] = "SpeedUp",
            ["Type"] = row % 2 == 0 ? "all" : "research",
            ["Value_Type"] = "time",
            ["Value"] = row * 60,
            ["Asset_Name"] = $"icon_{row % 50}",
            ["Cost"] = $"cost_{row}",
            ["Localization_Key"] = $"ITEM_{row}_NAME",
            ["Description_Localization_Key"] = $"ITEM_{row}_DESCRIPTION",
            ["Order"] = row,
            ["bonus_type"] = "research_speed",
            ["bonus_value"] = 0.05,
            ["research_hours"] = row * 1.5,
            ["recipe_id"] = $"research_{row}",
            ["Locations"] = Array.Empty<object>(),
            ["Hit_Points"] = row * 2.5,
            ["Category"] = $"group_{row % 20}",
            ["Required_Quantity"] = row * 10,
            ["Reward"] = $"reward_{row}",
        });
        var asset = MessagePackSerializer.Serialize(rows);
        var tuning = new TuningReader(_ => new MemoryStream(asset));
        return () =>
        {
            var tables = new Tables();
            ITuningTable[] loaded = [tables.Research, tables.InventoryItems, tables.Objectives, tables.HeroParts];
            var start = Clock.GetTimestamp();
            Array.ForEach(loaded, table => table.Load(tuning));
            return Clock.GetElapsedTime(start).TotalMilliseconds / loaded.Length;
        };
    }
}
