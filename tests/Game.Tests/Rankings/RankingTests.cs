namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Rankings;
using Quorvel;
using Quorvel.App;

public sealed class RankingTests
{
    [Fact]
    public void Rankings_of_one_kind_stand_together_below_their_headline()
    {
        var list = LeaderboardFullscreenController.Arrange(
        [
            Board("power", LeaderboardEventType.None, LeaderboardType.Guild), Board("letters", LeaderboardEventType.Solo),
            Board("power", LeaderboardEventType.None), Board("ice", LeaderboardEventType.Wardepot, LeaderboardType.Ally),
            Board("bread", LeaderboardEventType.Solo),
        ]);
        Assert.Equal(["# Wardepot", "ice", "# Solo", "letters", "bread", "# None", "power"], list.Select(Tell));
        Assert.Equal(LeaderboardType.Player, list[^1].DefaultLeaderboard!.LeaderboardType);
        Assert.NotNull(list[^1].GuildLeaderboard);

        // Alone they need none.
        Assert.Equal(["power"], LeaderboardFullscreenController.Arrange([Board("power", LeaderboardEventType.None)]).Select(Tell));

        static string Tell(CombinedLeaderboardData line) => line.IsHeader ? $"# {line.EventType}" : line.Key;

        static LeaderboardData Board(string group, LeaderboardEventType kind, LeaderboardType type = LeaderboardType.Player) =>
            new($"{group}_{type}", type) { GroupingKey = group, EventType = kind };
    }
}

/// <summary>A player looks through a ranking of all who live in his area.</summary>
public sealed class RankedListTests : HomeGame
{
    [Fact]
    public void Each_place_comes_once_however_the_player_scrolls_and_reloads()
    {
        // All have to have come.
        Until(() => Await<IReadOnlyList<LeaderboardEntity>?>(done =>
            Leaderboard.GetEntitiesBetweenRanks("player_power-1", 300, 300, false, false, (found, _) => done(found))) is { Count: > 0 });
        var list = Stage.Instantiate(() => new Canvas { Children = [new BatchedInfiniteScroll()] }).Object.FindAll<BatchedInfiniteScroll>().Single();
        list.Load(new LeaderboardData("player_power-1", LeaderboardType.Player));
        Until(() => list.Items.Count > 0);
        // What was asked before is void.
        list.GoToYourRank();
        list.RequestTop100();
        Until(() => list.Items.Count > 0);
        var view = list.Object.FindAll<InfinityScrollRect>().Single();
        for (var page = 0; page < 30; page++)
        {
            view.Share = new(0, page % 5 == 4 ? 0 : 1);
            Frames(4);
        }
        Assert.InRange(list.Items.Count, 100, 500);
        Assert.Equal(Enumerable.Range(4, list.Items.Count), list.Items.Select(entry => entry.Rank));
    }
}
