/*
 * Checks the times of banners, rounds and news against fixed moments. Expected values are counted
 * in hours or days from the first start.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

public class AnnouncementTests
{
    const long Hour = 3_600_000, Day = 24 * Hour;

    [Theory]
    // Two hours a day, twice: whether it runs, when it began and when it ends
    [InlineData(-1, false, 0, 2)]
    [InlineData(1, true, 0, 2)]
    [InlineData(3, false, 0, 2)]
    [InlineData(25, true, 24, 26)]
    [InlineData(49, false, 0, 2)]
    public void A_banner_comes_back_as_often_as_it_says(int hour, bool isActive, int start, int end)
    {
        // 120 minutes on and 1320 off make a cycle of 24 hours, and one repeat gives two rounds:
        // hours 0 to 2 and 24 to 26. Outside a round the times fall back to the first one.
        var banner = Load(new Tables().PromotionalBanners, "promo_banners", Map(("bread", Map(
            ("start_time", "2026-03-01"), ("time_duration_min", 120), ("downtime_min", 1320), ("repeat_count", 1))))).Values[0];
        var first = DateTimeOffset.Parse("2026-03-01T00:00Z", null).ToUnixTimeMilliseconds();
        var now = first + hour * Hour;
        Assert.Equal(
            (isActive, first + start * Hour, first + end * Hour),
            (banner.IsActive(now), banner.GetNextStartTimeMs(now), banner.GetCurrentEndTime(now)));
    }

    [Fact]
    public void Rounds_of_months_go_on_for_ever()
    {
        var rounds = new Rounds(0, 60 * 24 * 60, 0, Rounds.Endless);
        // A round lasts 60 days without a pause. Day 659 lies in the one that began on day 600,
        // and the next begins on day 660.
        Assert.Equal((600 * Day, 660 * Day), (rounds.GetStart(659 * Day), rounds.GetNextStart(659 * Day)));
    }

    [Fact]
    public void News_with_a_broken_time_are_no_news()
    {
        static object News(string start) => Map(("Time_Start", start), ("Type", "Custom"));
        var table = Load(new Tables().Announcements, "announcements", Map(("a", News("12/01/2026 8:00")), ("b", News(""))));
        // An empty time is accepted, and "Custom" reads as Popup. Only the unreadable "soon" makes
        // loading throw.
        Assert.All(table.Values, news => Assert.Equal(AnnouncementDefinition.AnnouncementType.Popup, news.Type));
        Assert.Throws<InvalidDataException>(() => Load(new Tables().Announcements, "announcements", Map(("a", News("soon")))));
    }
}
