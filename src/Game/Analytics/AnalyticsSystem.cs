namespace Kelvarn.Analytics;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Quorvel.App;
using Tools.Telemetry;
using Attributes = System.Collections.Generic.OrderedDictionary<string, object?>;

/// <summary>
/// Where screens and systems report what the player does. Nothing in the game changes by it. Each subject keeps its reports in a
/// part of this class; some of them are only prepared, since nobody wants to read them yet.
/// </summary>
public sealed partial class AnalyticsSystem : SystemComponent<AnalyticsSystem>
{
    const string NumberOfAppOpens = "Number_of_App_Opens";

    // One map for all events: each fills it anew.
    readonly Attributes attributes = [];

    static TelemetrySystem Telemetry => TelemetrySystem.Instance;

    static PlayerInventory Inventory => PlayerSystem.Instance.PlayerInventory;

    /// <summary>The attributes of the last event, for looking at.</summary>
    public string StringifyAttributes() =>
        string.Concat(attributes.Select(entry => $"Key: {entry.Key} - Value: {TelemetrySystem.Text(entry.Value)}\n"));

    protected override void Started() => ApplicationOpen();

    Attributes Fill(params ReadOnlySpan<(string Key, object? Value)> values)
    {
        attributes.Clear();
        return Add(values);
    }

    Attributes Add(params ReadOnlySpan<(string Key, object? Value)> values)
    {
        foreach (var (key, value) in values)
            attributes[key] = value;
        return attributes;
    }

    static int SecondsSince(long timestamp) => TimeUtility.SecondsSince(timestamp, Manager.ServerNowUtc);

    /// <summary>What the player spent on something, without the time in which he did nothing; never less than a second.</summary>
    static int Spent(int seconds, int idleSeconds = 0) => Math.Max(1, seconds - idleSeconds);
}
