/*
 * Checks how a war depot is read and how its lanes change with time. Decode writes a depot as a
 * document, turns it into bytes and reads it back as WarDepotData, and the tests look at who is
 * left in which place. Times are set relative to the server's clock, so that digging is over,
 * under way or still to come at the moment of reading. The last two tests need no such depot: one
 * computes with timelines, the other follows the player's own list.
 */
namespace Kelvarn.Tests;

using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.Player;
using Quorvel;
using Quorvel.App;

public class WarDepotTests : HomeGame
{
    const long Minute = 60_000;

    static long Now => Manager.ServerNowUtc;

    /// <param name="lanes">In each place the player and when he begins to dig, which takes a minute.</param>
    static WarDepotData Decode(params (long Player, long Begin, string Alliance)?[][] lanes)
    {
        Dictionary<string, DepotOccupant> occupants = [];
        Dictionary<string, long> places = [];
        foreach (var (lane, squads) in lanes.Index())
        {
            foreach (var (slot, squad) in squads.Index())
            {
                // An empty place is left out of both maps, but its number is still counted, so
                // those behind it keep theirs.
                if (squad is not var (player, begin, alliance))
                    continue;
                // Who stands where and what he does there are kept apart. The occupant's name
                // includes lane and place, so one player can stand in several lanes at once.
                places[WarDepot.NameOfPlace(lane, slot)] = player;
                occupants[WarDepot.NameOfOccupant(player, lane, slot)] = new DepotOccupant(
                    player * 10, 0, player, "", player == 0 ? DepotOccupant.Computer : DepotOccupant.Player, [], [], new Dictionary<string, long>(),
                    new Dictionary<string, TimedState> { ["oil"] = TimedState.Begin("1", DepotOccupant.Mining, begin, Minute) },
                    AllianceId: alliance);
            }
        }
        var depot = new WarDepot("mine_1", "1", 5, 6, Occupants: occupants, Places: places);
        return WarDepotData.Decode("1_WarDepot_5_6", (MsgPackMap)Document.ReadValue(Document.ToBytes(depot))!);
    }

    /// <summary>
    /// Null marks an empty place; 0 can't, since it is the key of the computer's squads.
    /// </summary>
    static long?[] PlayersIn(WarDepotData depot, int lane) =>
        [.. Enumerable.Range(0, 3).Select(slot => depot.TryGetOccupant(lane, slot, out var squad) ? squad.PlayerKey : (long?)null)];

    [Fact]
    public void Whoever_has_dug_enough_leaves_and_those_behind_move_up()
    {
        // In the first lane 7 finished a minute ago and 8 half a minute ago, so 9 moves to the
        // front. The computer's squad in the second lane stays though its minute is over, and the
        // gap in the third stays too, as nobody there has finished.
        var depot = Decode(
            [(7, Now - 2 * Minute, "a"), (8, Now - 3 * Minute / 2, "a"), (9, Now - Minute / 2, "a")],
            [(0, Now - 2 * Minute, ""), (7, Now + Minute, "a")],
            [(7, Now - Minute / 4, "a"), null, (5, Now + Minute, "a")]);
        Assert.Equal([9, null, null], PlayersIn(depot, 0));
        Assert.Equal([0, 7, null], PlayersIn(depot, 1));
        Assert.Equal([7, null, 5], PlayersIn(depot, 2));
        // He left one lane, but stands in others.
        Assert.Equal([0, 5, 7, 9], depot.OccupantsByPlayerKey.Order());
        // This is the time of 9, who has half a minute left. The front of the third lane still has
        // 45 seconds, which would be out of the range.
        Assert.InRange(depot.MiningState!.GetRemainingTime(), 1, Minute / 2);
        Assert.True(depot.TryGetOccupant(1, 1, out var waiting));
        Assert.Equal(WarDepotOccupantState.Reinforcing, waiting.GetCurrentState()!.Name);
    }

    /// <summary>
    /// Each letter is the alliance at the head of a lane, a blank an empty lane. Empty lanes before
    /// the first held one don't matter, but a later one that is empty or another's leaves the depot
    /// without a holder.
    /// </summary>
    [Theory]
    [InlineData("xxxx", "x")]
    [InlineData(" xxx", "x")]
    [InlineData("xxx ", "")]
    [InlineData("xxyx", "")]
    [InlineData("    ", "")]
    public void An_alliance_holds_a_depot_when_it_heads_every_lane_from_its_first(string lanes, string holder) => Assert.Equal(
        holder,
        Decode([.. lanes.Select((alliance, lane) => new (long, long, string)?[] { alliance == ' ' ? null : (lane + 1, Now, $"{alliance}") })])
            .GetOccupancyGuildName());

    [Theory]
    [InlineData(500, 70)]
    [InlineData(1000, 70)]
    [InlineData(1500, 100)]
    [InlineData(3000, 190)]
    public void What_was_dug_out_counts_squad_by_squad(long time, float amount)
    {
        // At 1000 the first squad has brought 50 and the second 200 * 0.1 = 20, together 70, and
        // an earlier time gives no less. The other 120 spread evenly up to the end at 3000, so
        // 1500 gives 70 + 120 * 500 / 2000 = 100, and 3000 gives 190.
        var oil = ResourceMiningState.Of("oil", 1000, [Dig(0, 500, 50, 0.1f), Dig(800, 1800, 100, 0.1f), Dig(2000, 3000, 40, 0.04f)]);
        Assert.Equal(amount, oil.GetCollectAt(time), 0.01f);

        static MiningTimelineSegment Dig(long begin, long end, float amount, float rate) => new("oil", 1, rate, begin, end, amount);
    }

    [Fact]
    public void The_next_player_doesnt_see_the_depots_of_the_one_before()
    {
        Tell(("war_depots", new Dictionary<string, object?> { [Player.PlayerLocation.HomeAreaId] = new[] { "1_WarDepot_5_6" } }));
        Assert.Equal(["1_WarDepot_5_6"], Player.PlayerWarDepots.GetCurrentWarDepots());
        // The next step runs only when the stop has called back. Updating the list afterwards must
        // not bring the old depot up again.
        Await<Error>(done => Manager.Stop(error => done(error)));
        Player.PlayerWarDepots.UpdateWarDepots();
        Assert.Empty(Player.PlayerWarDepots.GetCurrentWarDepots());
    }
}
