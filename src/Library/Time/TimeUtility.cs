namespace XKCore;

using Quorvel.App;
using Game = Kelvarn.Game;

/// <summary>Moments, units and texts of time as the game has them, with the clocks that it leaves to its callers.</summary>
public abstract class TimeUtility : Kelvarn.TimeUtility
{
    public static DateTime MsTimestampToDateTime(long timestamp) => TimestampToDateTime(timestamp);

    public static long DateTimeToMsTimestamp(DateTime dateTime) => DateTimeToTimestamp(dateTime);

    public static int TotalDaysFromMsTimestamp(long timestamp) => TotalDaysFromTimestamp(timestamp);

    /// <summary>The time of day in UTC.</summary>
    public static string DateTimeWithHoursMinutesSecondsStringFormat(long timestamp) =>
        TimestampToDateTime(timestamp).ToString("h:mm:ss tt");

    /// <summary>By the service's clock.</summary>
    public static int SecondsSince(long timestamp) => SecondsSince(timestamp, Manager.ServerNowUtc);

    /// <summary>By this machine's clock.</summary>
    public static int SecondsSince(DateTime moment) => SecondsSince(moment, Game.Current.Time.GetUtcNow().UtcDateTime);

    /// <summary>The day on which something was said, by the player's own date: today, one day ago, and so on.</summary>
    public static string DateTimeToTimelapseText(DateTime originalTime) => DateTimeToTimelapseText(
        originalTime, Game.Current.Time.GetLocalNow().DateTime, (key, values) => Localization.GetFormat(key, values));
}
