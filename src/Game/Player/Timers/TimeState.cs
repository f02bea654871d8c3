namespace Kelvarn.Server.Types;

using System.Globalization;
using Miravoll.Utility;

/// <summary>A phase with a begin, an end and whatever else the service says of it.</summary>
/// <typeparam name="T">The phases that it can be in. The first one also stands for a name that nobody knows.</typeparam>
public sealed class TimeState<T> where T : struct, Enum
{
    public string Id { get; private init; } = "";

    public T Name { get; private init; }

    public long InitialTime { get; private init; }

    public long FinalTime { get; private init; }

    public long BonusTime { get; private init; }

    /// <summary>Nothing when nothing was said.</summary>
    public IReadOnlyDictionary<string, object?>? Data { get; private init; }

    public static TimeState<T> Decode(MsgPackMap map) => new()
    {
        Id = map.GetString("id", "") ?? "",
        Name = ParseName(map.GetString("name", "")),
        InitialTime = map.GetMap("times").ReadTime("initial_time"),
        FinalTime = map.GetMap("times").ReadTime("final_time"),
        BonusTime = map.GetMap("times").ReadTime("bonus_time"),
        Data = map.GetMap("data")?.ToDictionary(entry => entry.Key, entry => entry.Value),
    };

    /// <summary>The same, out of the properties of a player.</summary>
    public static TimeState<T> Decode(Dictionary<string, object> properties) => new()
    {
        Id = properties.GetValueOrDefault("id") as string ?? "",
        Name = ParseName(properties.GetValueOrDefault("name") as string),
        InitialTime = properties.Inside("times").ReadTime("initial_time"),
        FinalTime = properties.Inside("times").ReadTime("final_time"),
        BonusTime = properties.Inside("times").ReadTime("bonus_time"),
        Data = properties.ContainsKey("data") ? new Dictionary<string, object?>(properties.Inside("data")!) : null,
    };

    public bool HasTimes() => InitialTime != 0 && FinalTime != 0;

    public long Duration() => FinalTime - InitialTime;

    static T ParseName(string? name) => StringUtility.ParseEnum<T>(StringUtility.UnderscoreToCamelCase(name ?? ""));
}

/// <summary>Something that begins and ends when the service has planned it.</summary>
public sealed record ScheduledState(string Id, long InitialTime, long FinalTime)
{
    public static ScheduledState Decode(MsgPackMap map)
    {
        var state = map.GetMap("state");
        var times = state?.GetMap("times");
        return new(state?.GetString("id", "") ?? "", times.ReadTime("initial_time"), times.ReadTime("final_time"));
    }

    /// <summary>The same, out of the properties of a player.</summary>
    public static ScheduledState Decode(Dictionary<string, object> properties)
    {
        var state = properties.Inside("state");
        var times = state.Inside("times");
        return new(state.GetValueOrDefault("id") as string ?? "", times.ReadTime("initial_time"), times.ReadTime("final_time"));
    }

    /// <summary>Milliseconds until it ends.</summary>
    public float Remaining(long serverTime) => Math.Max(FinalTime - serverTime, 0);
}

static class EncodedTimes
{
    public static long ReadTime(this MsgPackMap? times, string key) => times?.GetLong(key, 0) ?? 0;

    public static long ReadTime(this Dictionary<string, object> times, string key) =>
        Convert.ToInt64(times.GetValueOrDefault(key), CultureInfo.InvariantCulture);

    /// <summary>The properties inside of one; none where there is something else.</summary>
    public static Dictionary<string, object> Inside(this Dictionary<string, object> properties, string key) =>
        properties.GetValueOrDefault(key) as Dictionary<string, object> ?? [];
}
