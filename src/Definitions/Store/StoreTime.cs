namespace Kelvarn.Store;

using System.Globalization;

/// <summary>The store's clock. It is the same for everybody: a time without a zone is in UTC.</summary>
public static class StoreTime
{
    const long Day = 86_400_000;
    const DateTimeStyles Utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

    /// <summary>In milliseconds since 1970; 0 for what is no time.</summary>
    public static long Read(string text) => TryRead(text, out var time) ? time : 0;

    public static bool TryRead(string text, out long time)
    {
        var isTime = DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, Utc, out var read);
        time = isTime ? read.ToUnixTimeMilliseconds() : 0;
        return isTime;
    }

    /// <summary>When new goods came last and when they come next, by the times of day at which they do; 0 when they never do.</summary>
    public static (long Previous, long Next) GetRefreshTimes(IEnumerable<string> times, long now)
    {
        var today = now - now % Day;
        var moments = times
            .Select(text => DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, Utc, out var time) ? time : (DateTimeOffset?)null)
            .OfType<DateTimeOffset>()
            .Select(time => today + (long)time.TimeOfDay.TotalMilliseconds)
            .SelectMany(moment => new[] { moment - Day, moment, moment + Day })
            .Order()
            .ToList();
        var next = moments.FindIndex(moment => now < moment);
        return next < 0 ? (0, 0) : (moments[Math.Max(next - 1, 0)], moments[next]);
    }

    /// <summary>How often a player has paid for new goods since they came by themselves.</summary>
    /// <param name="refreshed">When he last did.</param>
    public static int GetRefreshLevel(int level, long refreshed, long previous) => refreshed > previous ? level : 0;
}
