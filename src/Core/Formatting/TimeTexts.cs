namespace Kelvarn;

/// <summary>Durations and dates as players read them. Durations are in milliseconds.</summary>
public abstract partial class TimeUtility
{
    const string StandardColor = "9d9e95";

    /// <summary>What is left, in its two largest units: 2d 5h, 5m 3s, 5m. It says 0s only when nothing is left.</summary>
    /// <param name="withStandardColors">Whether the letters of the units are quieter than the numbers.</param>
    public static string TimeToDisplayStringConverter(double value, bool withStandardColors) =>
        TimeConverterHelper(value, withStandardColors, "");

    /// <param name="color">For the letters of the units: six hexadecimal digits, or nothing.</param>
    public static string TimeToDisplayStringConverterColorFormat(double value, string color) =>
        TimeConverterHelper(value, false, color);

    public static string TimeConverterHelper(double value, bool withStandardColors, string color)
    {
        var time = Duration(value);
        if (time.Milliseconds > 0)
            time += TimeSpan.FromSeconds(1);
        if (withStandardColors)
            color = StandardColor;
        return time switch
        {
            { Days: >= 1 } => $"{time.Days}{Unit('d')} {time.Hours}{Unit('h')}",
            { Hours: >= 1 } => $"{time.Hours}{Unit('h')} {time.Minutes}{Unit('m')}",
            { Minutes: < 1 } => $"{time.Seconds}{Unit('s')}",
            { Seconds: < 1 } => $"{time.Minutes}{Unit('m')}",
            _ => $"{time.Minutes}{Unit('m')} {time.Seconds}{Unit('s')}",
        };

        string Unit(char letter) => color == "" ? letter.ToString() : $"<color=#{color}>{letter}</color>";
    }

    /// <summary>How long something takes, in full: 1d 2h 03m, 2h 3m 04s, 4m 05s, 45s.</summary>
    public static string TimeToDisplayFullFormatStringConverter(double value)
    {
        var time = Duration(value);
        return time switch
        {
            { Days: >= 1 } => $"{time.Days}d {time.Hours}h {time.Minutes:D2}m",
            { Hours: >= 1 } => $"{time.Hours}h {time.Minutes}m {time.Seconds:D2}s",
            { Minutes: >= 1 } => $"{time.Minutes}m {time.Seconds:D2}s",
            _ => $"{time.Seconds + (time.Milliseconds > 0 ? 1 : 0)}s",
        };
    }

    /// <summary>As on a clock: 1:02:03:04, 02:03:04, 04:05.</summary>
    public static string TimeToDisplayClockConverter(double value)
    {
        var time = Duration(value);
        return time switch
        {
            { Days: >= 1 } => $"{time.Days}:{time.Hours:D2}:{time.Minutes:D2}:{time.Seconds:D2}",
            { Hours: >= 1 } => $"{time.Hours:D2}:{time.Minutes:D2}:{time.Seconds:D2}",
            _ => $"{time.Minutes:D2}:{time.Seconds:D2}",
        };
    }

    /// <summary>Date and time of day in UTC.</summary>
    public static string DateTimeStringFormat(long timestamp) => TimestampToDateTime(timestamp).ToString("MM/dd/yyyy h:mm tt");

    /// <summary>The day on which something was said: today, one day ago, and so on.</summary>
    /// <param name="today">The player's own date.</param>
    /// <param name="text">Finds the text of a key and fills in what belongs there.</param>
    public static string DateTimeToTimelapseText(DateTime originalTime, DateTime today, Func<string, object[], string> text) =>
        (today.Date - originalTime.Date).Days switch
        {
            < 1 => text("CHAT_TODAY_LABEL", []),
            1 => text("CHAT_DAY_AGO_LABEL", [1]),
            var days => text("CHAT_DAYS_AGO_LABEL", [days]),
        };

    static TimeSpan Duration(double milliseconds) =>
        TimeSpan.FromMilliseconds(Math.Round(milliseconds, MidpointRounding.AwayFromZero));
}
