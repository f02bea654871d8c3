namespace Kelvarn.Definitions;

using System.Globalization;

/// <summary>Moments that tables write as a date and a time of day.</summary>
public static class TuningTime
{
    /// <summary>In seconds since 1970; the first year of all for what is no time.</summary>
    /// <param name="text">In the time of the machine unless it names a zone.</param>
    public static double ReadSeconds(string text)
    {
        var isTime = DateTimeOffset.TryParse(text, CultureInfo.GetCultureInfo("en-US"), DateTimeStyles.AssumeLocal, out var time);
        return ((isTime ? time : DateTimeOffset.MinValue) - DateTimeOffset.UnixEpoch).TotalSeconds;
    }
}
