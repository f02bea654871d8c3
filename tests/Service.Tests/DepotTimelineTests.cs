/*
 * Drives a DepotTimeline by hand through simulated time and checks who digs, what each squad
 * carries home and what stays in stock. A test puts squads in with Enter, Remove or Replace, then
 * RunTo steps the timeline through the events due up to a minute. Surroundings answers the
 * timeline's questions about visitors and fights, and collects the departures in Left, which the
 * assertions read. The timeline's whole state sits in its Log, so Make can go on from a changed or
 * reloaded one.
 */
namespace Kelvarn.Tests;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.Service.Depots;
using Miravoll.Utility;

/// <summary>A depot with 3,000 oil. A squad digs out 300 in half an hour, and the enemy comes every two hours.</summary>
public class DepotTimelineTests
{
    const long Minute = 60_000;

    /// <summary>
    /// The 120 is the number of minutes between two visits of the enemy, so tests without visitors
    /// see him first at minute 120.
    /// </summary>
    static readonly WarDepotLaneType lanes = new("", 2, 3, 120);
    /// <summary>
    /// A squad digs for 30 minutes at 10 oil a minute, hence 300 a load, and an emptied depot takes
    /// 60 minutes to fill again.
    /// </summary>
    static readonly WarDepotMiningType mining = new(
        "", 60, 30, new Dictionary<string, int> { ["oil"] = 3_000 }, new Dictionary<string, int> { ["oil"] = 10 }, new Dictionary<string, float>());

    readonly Surroundings world = new();
    DepotTimeline depot;

    /// <summary>
    /// Field initialisers run before this body, so world is already there when Make falls back on
    /// it.
    /// </summary>
    public DepotTimelineTests() => depot = Make(DepotTimeline.Open(mining, 0));

    /// <summary>Nobody comes by unless a test wants it, and whoever attacks wins when the test says so.</summary>
    sealed class Surroundings : IDepotSurroundings
    {
        public List<(long Player, long Oil, bool IsBeaten, long Time)> Left { get; } = [];

        public Func<DepotSquad, DepotSquad, long, bool> WhoWins { get; set; } = (_, _, _) => false;

        public bool HasVisitors { get; init; }

        /// <summary>
        /// Player 0 stands for the computer, which is how the tests recognise a lane the enemy
        /// holds.
        /// </summary>
        public DepotSquad Raise(int lane, QVRandom random, long now) => Squad(0, lane, now, "");

        /// <summary>
        /// Draws come from the random handed in and from nowhere else, so a timeline replayed from
        /// the same log meets the same visitors. Numbers start at 100 to keep clear of the small
        /// ones the tests use themselves.
        /// </summary>
        public DepotSquad? FindVisitor(DepotLog log, QVRandom random, long now) =>
            HasVisitors ? Squad(random.Range(100, 1_000_000), 0, now, random.Range(0, 2) == 0 ? "red" : "blue") : null;

        public bool IsProtected(DepotSquad squad) => false;

        /// <summary>
        /// The defender is the last in the lane, so the lane must not be empty here: [^1] would
        /// throw.
        /// </summary>
        public bool Wins(DepotSquad attacker, IReadOnlyList<DepotSquad> lane, long now) => WhoWins(attacker, lane[^1], now);

        /// <summary>
        /// Time is cut down to whole minutes and goods without oil count as 0. A winner is passed
        /// only when the squad was driven out, which is what IsBeaten records.
        /// </summary>
        public void Leave(DepotSquad squad, IReadOnlyDictionary<string, long> yield, DepotSquad? winner, long now) =>
            Left.Add((squad.Player, yield.GetValueOrDefault("oil"), winner is not null, now / Minute));
    }

    static DepotSquad Squad(long player, int lane, long arrival = 0, string alliance = "red") =>
        new(lane, player, alliance, new Dictionary<string, SquadUnit>(), arrival);

    /// <summary>
    /// The function gives the bonus in percent for the number of members digging at once: none for
    /// one, 20 for two or more.
    /// </summary>
    DepotTimeline Make(DepotLog log, IDepotSurroundings? around = null) =>
        new(lanes, mining, members => members > 1 ? 20 : 0, around ?? world, log);

    /// <summary>
    /// Events due exactly at the given minute are still carried out. Each Step has to move Next
    /// onwards in the end, or the loop would not finish.
    /// </summary>
    void RunTo(long minute)
    {
        while (depot.Next <= minute * Minute)
            depot.Step();
    }

    long[] PlayersIn(int lane) => [.. depot.Lane(lane).Select(squad => squad.Player)];

    [Fact]
    public void Where_a_newer_map_has_another_depot_squads_dig_what_is_left_of_both()
    {
        // The stored stock holds steel only while the rules dig oil, so there is nothing to dig
        // and the squad is home in minute 0 with no oil.
        depot = Make(DepotTimeline.Open(mining, 0) with { Stock = new Dictionary<string, int> { ["steel"] = 500 } });
        depot.Enter(Squad(7, 0), 0);
        RunTo(120);
        Assert.Equal((7, 0, false, 0), Assert.Single(world.Left));
    }

    /// <summary>The stock was stored by a version in which nobody dug silver there.</summary>
    [Fact]
    public void Squads_come_home_from_a_stock_that_lacks_one_of_the_goods()
    {
        var goods = new Dictionary<string, int> { ["oil"] = 10, ["silver"] = 5 };
        depot = new(lanes, mining with { ResourcesPerMinute = goods }, _ => 0, world, DepotTimeline.Open(mining, 0));
        depot.Enter(Squad(1, 0), 0);
        depot.Enter(Squad(2, 0), 0);
        // The first squad has dug 10 minutes at 10 oil, so it takes 100. The second starts at
        // minute 10 and is done at 40 with a full 300, though silver has a rate and no stock.
        depot.Remove(depot.Find("0_0")!, winner: null, 10 * Minute);
        RunTo(40);
        Assert.Equal([(1, 100, false, 10), (2, 300, false, 40)], world.Left);
    }

    [Fact]
    public void Each_digs_in_his_turn_and_brings_home_his_share_once()
    {
        depot.Enter(Squad(1, 0), 0);
        depot.Enter(Squad(2, 0), 0);
        // He is still on his way when his turn comes.
        depot.Enter(Squad(3, 0, arrival: 70 * Minute), 0);
        // One minute before the second squad is done, the third already has its place in the lane
        // without having arrived.
        RunTo(59);
        Assert.Equal([2, 3], PlayersIn(0));
        RunTo(110);
        // The third could dig from minute 60 but arrives at 70, so its half hour ends at 100.
        // Three loads of 300 leave 2,100 of the 3,000.
        Assert.Equal([(1, 300, false, 30), (2, 300, false, 60), (3, 300, false, 100)], world.Left);
        Assert.Equal(2_100, depot.Log.Stock["oil"]);
    }

    [Fact]
    public void Whoever_is_called_back_brings_what_he_has_and_leaves_the_rest_to_others()
    {
        depot.Enter(Squad(1, 0), 0);
        depot.Enter(Squad(2, 0), 0);
        depot.Remove(depot.Find("0_0")!, winner: null, 10 * Minute);
        Assert.Equal([(1, 100, false, 10)], world.Left);
        // A load is taken from the stock when digging begins, not when it ends: 3,000 less the 100
        // carried off and the 300 the second squad has just begun on makes 2,600.
        Assert.Equal(2_600, depot.Log.Stock["oil"]);
        RunTo(40);
        Assert.Equal((2, 300, false, 40), world.Left[^1]);
    }

    [Fact]
    public void Whoever_takes_the_place_of_another_begins_anew_there()
    {
        depot.Enter(Squad(1, 0), 0);
        depot.Enter(Squad(2, 0), 0);
        // The newcomer takes the same place in the line, ahead of the second squad, and his half
        // hour starts afresh: the old squad leaves with 15 x 10 = 150, the new one digs from 15 to
        // 45.
        depot.Replace(depot.Find("0_0")!, Squad(1, 0), 15 * Minute);
        Assert.Equal([1, 2], PlayersIn(0));
        RunTo(45);
        Assert.Equal([(1, 150, false, 15), (1, 300, false, 45)], world.Left);
    }

    [Fact]
    public void All_of_an_alliance_dig_faster_while_others_of_it_dig_beside_them()
    {
        depot.Enter(Squad(1, 0), 0);
        depot.Enter(Squad(2, 1), 15 * Minute);
        // The bonus raises the yield and leaves the half hour as it is. Squad 1 gets 15 x 10 + 15
        // x 12 = 330, and squad 2 the same in reverse order, since it digs alone after minute 30.
        RunTo(45);
        // Half the time alone, half of it a fifth faster.
        Assert.Equal([(1, 330, false, 30), (2, 330, false, 45)], world.Left);

        depot.Enter(Squad(3, 0), 50 * Minute);
        depot.Enter(Squad(4, 1, alliance: "blue"), 50 * Minute);
        RunTo(80);
        Assert.Equal([300, 300], world.Left.Skip(2).Select(squad => squad.Oil));
    }

    [Fact]
    public void Whoever_has_driven_somebody_out_has_time_to_send_his_own_squad()
    {
        depot = Make(depot.Log, new Surroundings { HasVisitors = true });
        depot.Enter(Squad(1, 0, alliance: "blue"), 0);
        // This squad keeps lane 1 busy until minute 30, so only lane 0 is free for a visitor.
        depot.Enter(Squad(2, 1, alliance: "blue"), 0);
        // People come by in the twentieth minute.
        depot.Remove(depot.Find("0_0")!, Squad(7, 0) with { Heroes = new Dictionary<string, string>() }, 19 * Minute);
        // The place stays empty for ten minutes after the winner's fight at 19, through minute 28,
        // and is open to visitors from 29.
        RunTo(28);
        Assert.Empty(PlayersIn(0));
        RunTo(29);
        Assert.Single(PlayersIn(0));
    }

    [Fact]
    public void The_enemy_meets_the_last_of_each_line_and_takes_what_is_empty()
    {
        world.WhoWins = (_, defender, _) => defender.Player is 2 or 5;
        // Places go by the order of entering, not of arrival: squad 1 arrives last but stands in
        // front, so squad 2 is the one the enemy meets.
        depot.Enter(Squad(1, 0, arrival: 119 * Minute), 100 * Minute);
        depot.Enter(Squad(2, 0), 100 * Minute);
        depot.Enter(Squad(5, 1, arrival: 110 * Minute, alliance: "blue"), 100 * Minute);
        RunTo(120);
        Assert.Equal([1], PlayersIn(0));
        Assert.Equal([0], PlayersIn(1));
        // Being beaten doesn't cost the load: squad 5 dug from 110 to 120 and keeps its 100, while
        // squad 2 was still waiting and has none.
        Assert.Equal([(2, 0, true, 120), (5, 100, true, 120)], world.Left);
        // What the computer holds never digs, and isn't attacked by his own.
        RunTo(240);
        Assert.Equal([[0], [0]], new[] { PlayersIn(0), PlayersIn(1) });
        // Only squad 5's 100 and squad 1's 300, dug from 119 to 149, have left the stock.
        Assert.Equal(2_600, depot.Log.Stock["oil"]);
    }

    [Fact]
    public void An_empty_depot_sends_everybody_home_and_fills_again()
    {
        // The first squad books 300 of the 320, so 20 are left for the second, which turns round
        // at once. The depot counts as depleted only when the first is done at 30; the third goes
        // home then too, and the refill is due at 30 + 60.
        depot = Make(depot.Log with { Stock = new Dictionary<string, int> { ["oil"] = 320 } });
        depot.Enter(Squad(1, 0), 0);
        // What is left isn't worth a squad.
        depot.Enter(Squad(2, 1), 0);
        depot.Enter(Squad(3, 0), 0);
        Assert.Equal([(2, 0, false, 0)], world.Left);
        RunTo(30);
        Assert.Equal([1, 3], world.Left.Skip(1).Select(squad => squad.Player));
        Assert.Equal((30 * Minute, 90 * Minute), (depot.Log.Depleted, depot.Next));
        RunTo(90);
        Assert.Equal((0, 3_000), (depot.Log.Depleted, depot.Log.Stock["oil"]));
    }

    [Fact]
    public void How_often_somebody_looks_changes_nothing()
    {
        Surroundings one = new() { HasVisitors = true, WhoWins = Toss }, other = new() { HasVisitors = true, WhoWins = Toss };
        var whole = Make(DepotTimeline.Open(mining, 0), one);
        while (whole.Next <= 3_000 * Minute)
            whole.Step();
        var log = DepotTimeline.Open(mining, 0);
        // Every seven minutes the log is written, read back and given to a new timeline, so
        // whatever the next steps depend on has to survive in it. The last slice is cut at 3,000
        // to end where the whole run does.
        for (var now = 0; now <= 3_000; now += 7)
        {
            // As it comes back from the store.
            var part = Make(Document.Read<DepotLog>(Document.ToBytes(log)), other);
            while (part.Next <= Math.Min(now + 7, 3_000) * Minute)
                part.Step();
            log = part.Log;
        }
        Assert.Equal(Document.ToBytes(whole.Log), Document.ToBytes(log));
        Assert.Equal(one.Left, other.Left);
        Assert.Contains(one.Left, squad => squad.IsBeaten);
        // Nobody leaves twice.
        Assert.Distinct(one.Left.Select(squad => squad.Player));

        // Depends on its arguments alone, so both runs settle a fight alike. Attacker 100 against
        // squad 2 in minute 120 gives 222, divisible by 3, and loses; against squad 3 he wins.
        static bool Toss(DepotSquad attacker, DepotSquad defender, long now) => (attacker.Player + defender.Id + now / Minute) % 3 > 0;
    }
}
