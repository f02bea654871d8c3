/*
 * Checks when an announcement may be shown, from the time it was last seen, its hours until
 * reappearing and its own start and end. Tell records the sighting, UpdateAnnouncements takes it
 * in, and News builds a definition around the same moment.
 */
namespace Kelvarn.Tests;

using System.Globalization;
using Kelvarn.Definitions;
using Quorvel.App;

/// <summary>When a player may see an announcement.</summary>
public sealed class SeenNewsTests : HomeGame
{
    [Theory]
    // hours after which it comes back, hours since he saw it, whether it is shown
    [InlineData(0, null, true)]
    [InlineData(0, 500, false)]
    [InlineData(24, 23, false)]
    [InlineData(24, 25, true)]
    public void It_comes_back_only_when_it_shall(int reappears, int? seen, bool isShown)
    {
        var now = Manager.ServerNowUtc;
        // Null stands for never seen, so no record is made. Seen 25 hours ago is 90,000,000 ms
        // back, past a wait of 24 hours; a wait of 0 means it never returns.
        if (seen is { } hours)
            Tell(("announcements", Tuning.Map(("roof", now - hours * 3_600_000L))));
        Player.PlayerAnnouncements.UpdateAnnouncements();
        Assert.Equal(isShown, Player.PlayerAnnouncements.CanShowAnnouncement(News(now, -1, 1)));
        // Outside its time it stays hidden, whether it is already over or still to come.
        Assert.False(Player.PlayerAnnouncements.CanShowAnnouncement(News(now, -2, -1)));
        Assert.False(Player.PlayerAnnouncements.CanShowAnnouncement(News(now, 1, 2)));

        AnnouncementDefinition News(long moment, int from, int to) => Tuning.Load(new Tables().Announcements, "announcements", Tuning.Map(("roof", Tuning.Map(
            ("Time_Start", Write(moment, from)), ("Time_End", Write(moment, to)), ("Reappear_Hours", reappears))))).Get("roof")!;

        static string Write(long moment, int hours) =>
            DateTimeOffset.FromUnixTimeMilliseconds(moment).AddHours(hours).ToString("u", CultureInfo.InvariantCulture);
    }
}
