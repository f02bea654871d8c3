/*
 * Checks when an event changes its status, who may take part and which milestone comes next.
 * Contest builds one event with a fixed rhythm, and a test may add conditions to it. Times are
 * given in minutes from the first start, so the expected values do not depend on the date.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Kelvarn.Definitions.EventDefinition;
using static Tuning;

public class EventTests
{
    const long Minute = 60_000;

    /// <summary>An hour each, with an hour between, three times; announced half an hour before, seen a quarter after.</summary>
    static EventDefinition Contest(string type = SOLO_EVENT_TYPE, params (string, object?)[] more) => Load(new Tables().Events, "events", Map(("race", Map(
    [
        ("type", type), ("leaderboard_time_start", "2020-01-01"), ("leaderboard_time_duration_min", 60),
        ("leaderboards_downtime_min", 60), ("leaderboard_repeat_count", 2), ("time_preperation_min", 30), ("extra_time_min", 15), .. more,
    ])))).Values[0];

    /// <summary>
    /// Rounds start at 0, 120 and 240, each announced 30 minutes before and remembered for 15 after
    /// its 60. The last is over at 315. At 340 a fourth would already be announced, so Inactive
    /// without a next change shows that the repeats have ended.
    /// </summary>
    [Theory]
    [InlineData(-40, EventStatus.Inactive, -30)]
    [InlineData(-20, EventStatus.Upcoming, 0)]
    [InlineData(30, EventStatus.Active, 60)]
    [InlineData(70, EventStatus.Ended, 75)]
    [InlineData(80, EventStatus.Inactive, 90)]
    [InlineData(100, EventStatus.Upcoming, 120)]
    [InlineData(310, EventStatus.Ended, 315)]
    // A fourth never comes.
    [InlineData(340, EventStatus.Inactive, null)]
    [InlineData(370, EventStatus.Inactive, null)]
    public void An_event_is_announced_runs_and_is_remembered(int minute, EventStatus status, int? nextChange)
    {
        var contest = Contest();
        var now = contest.Rounds.FirstStart + minute * Minute;
        Assert.Equal(status, contest.GetStatus(now, isOpen: true, participates: true, points: 0));
        // With no change to come, the null passes through the whole sum and stays null.
        Assert.Equal(nextChange, (int?)((contest.FindNextChange(now) - contest.Rounds.FirstStart) / Minute));
    }

    /// <summary>
    /// Level 12 is above the limit of 10 but is let in if the level at the start was 9. The other
    /// limits are inclusive: centre 3 and 5 members are enough. Null members stand for a guest
    /// without a guild, which a guild event turns away.
    /// </summary>
    [Theory]
    // level now and at the start, command centre, members: may take part
    [InlineData(9, 9, 3, 5, true)]
    [InlineData(12, 9, 3, 5, true)]
    [InlineData(12, 12, 3, 5, false)]
    [InlineData(9, 9, 2, 5, false)]
    [InlineData(9, 9, 3, 4, false)]
    [InlineData(9, 9, 3, null, false)]
    public void Whoever_grows_out_of_an_event_stays_in_until_its_end(int level, int atStart, int center, int? members, bool mayTakePart)
    {
        (string, object?)[] needs = [("player_level_max", 10), ("cc_level_min", 3), ("guild_member_min", 5)];
        var guest = new EventGuest(level, atStart, center, members);
        Assert.Equal(mayTakePart, Contest(GUILD_EVENT_TYPE, needs).IsOpenTo(guest));
        // Whoever stands for himself needs no allies.
        Assert.Equal(mayTakePart || members is null or < 5, Contest(SOLO_EVENT_TYPE, needs).IsOpenTo(guest));
    }

    /// <summary>
    /// A milestone is still the next one when its points are just reached: 300 gives the second and
    /// 301 the third. Beyond the last, at 1000, the last one stays.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(300, 2)]
    [InlineData(301, 3)]
    [InlineData(1000, 3)]
    public void Points_lead_to_the_next_milestone(long points, int milestone)
    {
        static object At(int points) => Map(("required_points", points));
        // The rows are out of order, and "race_1" belongs to another event whose name is the end
        // of "long_race". It must not get in, or 0 points would lead to it.
        var table = Load(new Tables().EventMilestones, "events_milestones", Map(
            ("long_race_3", At(600)), ("long_race_1", At(100)), ("long_race_2", At(300)), ("race_1", At(5))));
        Assert.Equal(milestone, table.FindNext("long_race", points)!.Milestone);
        Assert.Null(table.FindNext("walk", points));
    }
}
