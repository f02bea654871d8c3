/*
 * Checks when a repeating ranking starts, ends and stops, and which reward tier a rank falls into.
 * Ranking loads a one-week leaderboard with an hour of pause, and Tier builds one row of the
 * reward table. The methods under test take the current time in milliseconds but answer in
 * seconds, so the tests keep seconds and multiply by 1000 on the way in.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

public class LeaderboardTests
{
    const long Hour = 3600, Week = 168 * Hour;

    static readonly long first = DateTimeOffset.Parse("2026-06-01T00:00Z", null).ToUnixTimeSeconds();

    /// <summary>
    /// The pause belongs to the period before it, so a period spans 168 + 1 hours and its last
    /// second still counts to it. A time before the first start gets the first period, not one
    /// before it. The last row shows that the period goes on counting past the repeat_count of 1.
    /// </summary>
    [Theory]
    // seconds after its first start; start and end of the period
    [InlineData(-Hour, 0, Week + Hour)]
    [InlineData(Week + Hour - 1, 0, Week + Hour)]
    [InlineData(Week + Hour, Week + Hour, 2 * (Week + Hour))]
    public void Each_period_ends_with_its_pause(long time, long start, long end)
    {
        var (ranking, now) = (Ranking(), (first + time) * 1000);
        Assert.Equal(
            (first + start, first + end),
            (ranking.GetLeaderboardStartTimestampInSeconds(now), ranking.GetLeaderboardEndTimestampInSeconds(now)));
    }

    [Fact]
    public void A_ranking_runs_until_its_last_period_has_ended()
    {
        // The end is exclusive and comes after the second pause; a repeat_count of -1 is still
        // running then.
        var end = first + 2 * (Week + Hour);
        Assert.True(Ranking(periods: 2).IsActive(end * 1000 - 1));
        Assert.False(Ranking(periods: 2).IsActive(end * 1000));
        Assert.True(Ranking(periods: -1).IsActive(end * 1000));
    }

    /// <summary>
    /// Both bounds of a tier are inclusive, and a rank_max of 0 leaves it open upwards, as for rank
    /// 999.
    /// </summary>
    [Theory]
    [InlineData(1, "#1", "first")]
    [InlineData(4, "#4 - 10", "good")]
    [InlineData(10, "#4 - 10", "good")]
    [InlineData(999, "#51+", "rest")]
    public void A_rank_is_rewarded_with_its_tier(int rank, string label, string reward)
    {
        var tier = Load(new Tables().LeaderboardsTiers, "leaderboards_tiers", Map(("week", Map(("tiers", new[]
        {
            Tier("first", 1, 1), Tier("good", 4, 10), Tier("rest", 51, 0),
        }))))).Get("week")!.Find(rank)!;
        Assert.Equal((label, reward), (tier.GetRank(), tier.Reward));
    }

    static object Tier(string reward, int min, int max) => Map(("reward", reward), ("rank_min", min), ("rank_max", max));

    static LeaderboardDefinition Ranking(int periods = 1) => Load(new Tables().Leaderboards, "leaderboards", Map(("week", Map(
        ("time_start", "2026-06-01T00:00Z"), ("time_duration", Week), ("downtime_secs", Hour), ("repeat_count", periods)))))
        .Get("week")!;
}
