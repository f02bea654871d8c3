/*
 * Pins down how TimeUtility writes durations and dates and reads them back, above all which way
 * each method rounds. Durations and timestamps are in milliseconds, and timestamps count from the
 * start of 1970. Where a result depends on the present, the test hands that in, so it doesn't
 * change with the day.
 */
namespace Kelvarn.Tests;

using System.Globalization;

public sealed class TimeUtilityTests
{
    /// <summary>
    /// The countdown rounds up to whole seconds and shows at most two units: 59,001 ms is 60 s, so
    /// 1m. The full form rounds up below a minute, hence 60s, but cuts 3,599,500 ms to 59m 59s. The
    /// clock cuts throughout.
    /// </summary>
    [Theory]
    [InlineData(0, "0s", "0s", "00:00")]
    [InlineData(0.6, "1s", "1s", "00:00")]
    [InlineData(59_001, "1m", "60s", "00:59")]
    [InlineData(303_000, "5m 3s", "5m 03s", "05:03")]
    [InlineData(3_599_500, "1h 0m", "59m 59s", "59:59")]
    [InlineData(3_600_000, "1h 0m", "1h 0m 00s", "01:00:00")]
    [InlineData(86_399_001, "1d 0h", "23h 59m 59s", "23:59:59")]
    [InlineData(93_784_000, "1d 2h", "1d 2h 03m", "1:02:03:04")]
    public void Durations_read_as_countdown_in_full_and_as_clock(double milliseconds, string countdown, string full, string clock)
    {
        Assert.Equal(countdown, TimeUtility.TimeToDisplayStringConverter(milliseconds, false));
        Assert.Equal(full, TimeUtility.TimeToDisplayFullFormatStringConverter(milliseconds));
        Assert.Equal(clock, TimeUtility.TimeToDisplayClockConverter(milliseconds));
    }

    [Fact]
    public void Only_the_letters_of_a_countdown_are_coloured()
    {
        Assert.Equal(
            "5<color=#9d9e95>m</color> 3<color=#9d9e95>s</color>",
            TimeUtility.TimeToDisplayStringConverter(303_000, true));
        Assert.Equal("5<color=#595951>s</color>", TimeUtility.TimeToDisplayStringConverterColorFormat(5_000, "595951"));
        Assert.Equal("5s", TimeUtility.TimeToDisplayStringConverterColorFormat(5_000, ""));
    }

    /// <summary>
    /// Days are cut toward zero, so -1 ms is day 0 although its date is still in 1969.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "01/01/1970 12:00 AM")]
    [InlineData(-1, 0, "12/31/1969 11:59 PM")]
    [InlineData(1_709_222_399_999, 19_782, "02/29/2024 3:59 PM")]
    public void A_timestamp_is_a_day_and_a_date_and_comes_back_whole(long timestamp, int days, string date)
    {
        Assert.Equal(days, TimeUtility.TotalDaysFromTimestamp(timestamp));
        Assert.Equal(date, TimeUtility.DateTimeStringFormat(timestamp));
        Assert.Equal(timestamp, TimeUtility.DateTimeToTimestamp(TimeUtility.TimestampToDateTime(timestamp)));
    }

    [Fact]
    public void Dates_are_read_and_put_together()
    {
        var noon = TimeUtility.ParseUtcDateTime("03/02/2024 14:00:00 +02:00");
        // DateTime's equality leaves Kind out, so Kind is compared on its own. The month comes
        // first in the text, and 14:00 at +02:00 is 12:00 UTC.
        Assert.Equal((new DateTime(2024, 3, 2, 12, 0, 0), DateTimeKind.Utc), (noon, noon.Kind));
        Assert.Equal(new DateTime(2025, 1, 1, 12, 0, 0), TimeUtility.ReplaceTimeInDateTime(new DateTime(2025, 1, 1), noon));
        Assert.Throws<FormatException>(() => TimeUtility.ParseUtcDateTime("soon"));
        // The later time comes second: 3,000 - 5,999 is -2,999 ms, cut toward zero to -2.
        Assert.Equal(-2, TimeUtility.SecondsSince(5_999, 3_000));
        Assert.Equal(90, TimeUtility.SecondsSince(noon, noon.AddSeconds(90.9)));
        Assert.True(TimeUtility.IsDefaultDateTime(DateTime.SpecifyKind(DateTime.UnixEpoch, DateTimeKind.Local)));
        Assert.False(TimeUtility.IsDefaultDateTime(noon));
    }

    /// <summary>
    /// Calendar days count, not spans of 24 hours: at 9:30, 23:59 of the evening before is under
    /// ten hours ago and yet a day. A time still to come counts as today.
    /// </summary>
    [Theory]
    [InlineData("2024-03-10T00:00", "CHAT_TODAY_LABEL")]
    [InlineData("2024-03-10T23:59", "CHAT_TODAY_LABEL")]
    [InlineData("2024-03-11T08:00", "CHAT_TODAY_LABEL")]
    [InlineData("2024-03-09T23:59", "CHAT_DAY_AGO_LABEL 1")]
    [InlineData("2024-03-09T00:00", "CHAT_DAY_AGO_LABEL 1")]
    [InlineData("2024-03-08T12:00", "CHAT_DAYS_AGO_LABEL 2")]
    public void What_was_said_yesterday_evening_is_a_day_old(string said, string label)
    {
        var now = new DateTime(2024, 3, 10, 9, 30, 0);
        Assert.Equal(label, TimeUtility.DateTimeToTimelapseText(
            DateTime.Parse(said, CultureInfo.InvariantCulture), now, (key, values) => string.Join(' ', [key, .. values])));
    }
}
