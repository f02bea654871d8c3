namespace Kelvarn;

using System.Globalization;

/// <summary>
/// Moments and the units they are counted in. A timestamp is in milliseconds since 1970, UTC.
/// </summary>
// Not static, so that the studio library's class of the same name can inherit all this.
public abstract partial class TimeUtility
{
    const long MillisecondsPerDay = 86_400_000;

    /// <summary>The date written on a clock in UTC, whatever kind of time was meant.</summary>
    public static DateTime Epoch() => new(1970, 1, 1);

    public static DateTime TimestampToDateTime(long timestamp) => DateTimeOffset.FromUnixTimeMilliseconds(timestamp).UtcDateTime;

    /// <summary>Takes the date as it stands, without asking for its zone.</summary>
    public static long DateTimeToTimestamp(DateTime dateTime) =>
        dateTime.Ticks / TimeSpan.TicksPerMillisecond - Epoch().Ticks / TimeSpan.TicksPerMillisecond;

    public static int TotalDaysFromTimestamp(long timestamp) => (int)(timestamp / MillisecondsPerDay);

    public static DateTime ReplaceTimeInDateTime(DateTime baseDateTime, DateTime time) => baseDateTime.Date + time.TimeOfDay;

    /// <summary>A text without a zone is in the time of this machine.</summary>
    public static DateTime ParseUtcDateTime(string time) => DateTime.Parse(time, CultureInfo.InvariantCulture).ToUniversalTime();

    /// <summary>Whether nobody ever set it.</summary>
    public static bool IsDefaultDateTime(DateTime dateTime) => dateTime == default || dateTime == Epoch();

    public static int SecondsSince(long timestamp, long now) => (int)((now - timestamp) / 1000);

    public static int SecondsSince(DateTime moment, DateTime now) => (int)(now - moment).TotalSeconds;

    public static float MillisecondsToHours(long milliseconds) => milliseconds * (1 / 3_600_000f);

    public static float MillisecondsToMinutes(long milliseconds) => milliseconds / 60_000f;

    public static float MillisecondsToSeconds(long milliseconds) => milliseconds * 0.001f;

    public static float MillisecondsToSeconds(float milliseconds) => milliseconds * 0.001f;

    public static float HoursToSeconds(long hours) => hours * 3_600f;

    public static float HoursToMilliseconds(float hours) => hours * 3_600_000f;

    public static float MinutesToMilliseconds(float minutes) => minutes * 60f * 1_000f;

    public static double DaysToMilliseconds(float days) => days * (float)MillisecondsPerDay;
}
