/*
 * Checks how rankings are arranged in the list and how a long one is scrolled. The first class
 * passes boards straight to Arrange and compares the resulting lines. The second runs a whole game
 * in which Everybody serves a ranking of 150 places, and its tests wait with Until because entries
 * arrive some time after they are requested.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Rankings;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rankings;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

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
        // Five boards become four entries under three headlines: the two called "power" share a
        // grouping key and merge. Within a kind the given order stays, so "letters" precedes
        // "bread".
        Assert.Equal(["# Wardepot", "ice", "# Solo", "letters", "bread", "# None", "power"], list.Select(Tell));
        // The guild's board was passed in first, yet the player's is the default.
        Assert.Equal(LeaderboardType.Player, list[^1].DefaultLeaderboard!.LeaderboardType);
        Assert.NotNull(list[^1].GuildLeaderboard);

        // Alone they need none.
        Assert.Equal(["power"], LeaderboardFullscreenController.Arrange([Board("power", LeaderboardEventType.None)]).Select(Tell));

        static string Tell(CombinedLeaderboardData line) => line.IsHeader ? $"# {line.EventType}" : line.Key;

        // The type is part of the id, so two boards of one group still have different ids, such as
        // power_Guild and power_Player.
        static LeaderboardData Board(string group, LeaderboardEventType kind, LeaderboardType type = LeaderboardType.Player) =>
            new($"{group}_{type}", type) { GroupingKey = group, EventType = kind };
    }
}

/// <summary>A player looks through a long ranking.</summary>
public sealed class RankedListTests : HomeGame
{
    [Fact]
    public void Each_place_comes_once_however_the_player_scrolls_and_reloads()
    {
        var list = Open();
        // The list opens three places above the player's own: 60 - 3 = 57.
        Assert.Equal(Everybody.Own - 3, list.Items[0].Rank);
        // What was asked before is void.
        list.RequestTop100();
        list.GoToYourRank();
        Until(() => list.Items.Count > 0);
        var view = list.Object.FindAll<InfinityScrollRect>().Single();
        // Scroll returns true each time, so Until pushes the view to the edge again on every try.
        // One push isn't enough, as newly loaded places move the edge.
        Until(() => Scroll(to: 0) && list.Items[0].Rank == 4);
        Until(() => Scroll(to: 1) && list.Items[^1].Rank == Everybody.Count);
        // Places 4 to 150 are 147 numbers in a row; a gap or a place loaded twice would break the
        // sequence.
        Assert.Equal(Enumerable.Range(4, Everybody.Count - 3), list.Items.Select(entry => entry.Rank));

        bool Scroll(float to)
        {
            view.Share = new(0, to);
            return true;
        }
    }

    [Fact]
    public void The_players_own_place_stays_at_the_edge_while_he_looks_at_the_best()
    {
        var list = Open();
        Frames(2);
        list.RequestTop100();
        // The request empties the list, and with no places to compare there is no edge at which to
        // pin the player's own.
        Assert.Empty(Pinned());
        Until(() => list.Items.Count > 0);
        Frames(2);
        Assert.Equal(4, list.Items[0].Rank);
        // Place 60 lies below the top places in view, so only the lower of the pinned rows shows.
        Assert.Equal(["OwnBelow"], Pinned());

        IEnumerable<string> Pinned() => list.Object.FindAll<LeaderboardMemberController>()
            .Where(row => row.Active && row.Name.StartsWith("Own", StringComparison.Ordinal))
            .Select(row => row.Name);
    }

    protected override void AddParts(IServiceCollection parts) => parts.AddSingleton<IRanking, Everybody>();

    BatchedInfiniteScroll Open()
    {
        var list = Stage.Instantiate(() => new Canvas { Children = [new BatchedInfiniteScroll()] }).Object.FindAll<BatchedInfiniteScroll>().Single();
        list.Load(new LeaderboardData("everybody-1", LeaderboardType.Player));
        Until(() => list.Items.Count > 0);
        return list;
    }

    /// <summary>The player stands among many who are all called the same.</summary>
    sealed class Everybody(Roster players) : IRanking
    {
        public const int Count = 150, Own = 60;

        public string Name => "everybody-";

        public LeaderboardEntityType Type => LeaderboardEntityType.PLAYER;

        /// <summary>
        /// The player's id appears at place 60 alone; all other places share one id, 2 if his is 1
        /// and otherwise 1. Entries can therefore be told apart only by rank. Scores fall from
        /// 9,999 to 9,850, one per place.
        /// </summary>
        public IReadOnlyList<Ranked> Read(string owner)
        {
            var own = players.Played[0];
            return [.. Enumerable.Range(1, Count).Select(rank => new Ranked($"{(rank == Own ? own : own == 1 ? 2 : 1)}", 10_000 - rank))];
        }
    }
}
