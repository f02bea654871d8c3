namespace Kelvarn.Server.Types;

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

    public static TimeState<T> Decode(MsgPackMap map)
    {
        var times = map.GetMap("times");
        return new()
        {
            Id = map.GetString("id", "") ?? "",
            Name = StringUtility.ParseEnum<T>(StringUtility.UnderscoreToCamelCase(map.GetString("name", "") ?? "")),
            InitialTime = times?.GetLong("initial_time", 0) ?? 0,
            FinalTime = times?.GetLong("final_time", 0) ?? 0,
            BonusTime = times?.GetLong("bonus_time", 0) ?? 0,
            Data = map.GetMap("data")?.ToDictionary(entry => entry.Key, entry => entry.Value),
        };
    }

    public bool HasTimes() => InitialTime != 0 && FinalTime != 0;

    public long Duration() => FinalTime - InitialTime;
}

/// <summary>Something that begins and ends when the service has planned it.</summary>
public sealed record ScheduledState(string Id, long InitialTime, long FinalTime)
{
    public static ScheduledState Decode(MsgPackMap map)
    {
        var state = map.GetMap("state");
        var times = state?.GetMap("times");
        return new(state?.GetString("id", "") ?? "", times?.GetLong("initial_time", 0) ?? 0, times?.GetLong("final_time", 0) ?? 0);
    }

    /// <summary>Milliseconds until it ends.</summary>
    public float Remaining(long serverTime) => Math.Max(FinalTime - serverTime, 0);
}
