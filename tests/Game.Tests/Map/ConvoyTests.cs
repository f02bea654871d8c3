/*
 * Checks how the player's convoys are read from his document, counted, announced and drawn. Truck
 * builds a journey of three one-minute steps, and Send passes such journeys to the running game in
 * the form in which the server's data arrives. Two tests decode a journey or clip a route
 * directly, without sending anything.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Convoys;
using Kelvarn.Documents;
using Kelvarn.Mail;
using Kelvarn.Map;
using Quorvel.App;

public class ConvoyTests : HomeGame
{
    const long Minute = 60_000;

    /// <summary>
    /// The steps are listed out of order, so a reader can't rely on their position. The way out
    /// fills the first minute, the stay ends at two minutes less the bonus, and the way home lasts
    /// from minute two to three.
    /// </summary>
    static Journey Truck(long begin, long bonus = 0) => new Journey(
        Journey.Gathering, 1, -5, 5, 5, 8, 9,
        [
            new("3", Journey.ToHome, begin + 2 * Minute, begin + 3 * Minute, 0, Minute),
            new("1", Journey.ToTile, begin, begin + Minute, 0, Minute),
            new("2", Journey.AtTile, begin + Minute, begin + 2 * Minute - bonus, bonus, Minute),
        ]).Carrying(new TruckCargo(5000, "oil_field_1", 0.05f));

    /// <summary>
    /// Keys count from 1, so the first journey passed becomes convoy "1" and the third "3".
    /// </summary>
    void Send(params Journey[] journeys) => Tell(("player_convoys", new Dictionary<string, object?>
    {
        ["1"] = journeys.Index().ToDictionary(
            each => $"{each.Index + 1}", each => Plain(Document.ReadValue(Document.ToBytes(each.Item)))),
    }));

    /// <summary>As the test's writer takes it.</summary>
    static object? Plain(object? value) => value switch
    {
        MsgPackMap map => map.ToDictionary(entry => entry.Key, entry => Plain(entry.Value)),
        MsgPackList list => list.Select(Plain).ToArray(),
        _ => value,
    };

    [Fact]
    public void The_player_hears_when_his_trucks_and_squads_are_back()
    {
        var now = Manager.ServerNowUtc;
        var squad = Truck(now - 10 * Minute) with { Type = Journey.BattleReturn };
        Send(Truck(now - Minute / 2), Truck(now - 10 * Minute), squad.Carrying(new BattleCargo("7", "pve_generic")));
        var convoys = Player.PlayerConvoys;
        Assert.Equal((3, 2), (convoys.TotalConvoys, convoys.ReturnedConvoys));
        // Both finished journeys are counted as returned, but the list holds just the squad's.
        Assert.Equal(["3"], convoys.GetAllReturnedConvoys().Select(convoy => convoy.Id));
        Assert.Equal("Hero-Anvil", ((BattleConvoyPayload)convoys.Convoys["3"].ConvoyPayload!).CommanderHero);
        Assert.Equal(ConvoyState.travel_to_tile, convoys.Convoys["1"].StateAt(now)!.Name);

        // The first truck set out 30 seconds ago and needs 180, so 150 are left and 200 bring it
        // home.
        Clock.Advance(200);
        Frames(5);
        Assert.Equal(3, convoys.ReturnedConvoys);
    }

    [Fact]
    public void He_is_told_to_unload_a_truck_when_it_is_home_and_not_when_it_has_reached_its_field()
    {
        Ask(Requests.CompleteTutorials);
        var begin = Manager.ServerNowUtc;
        Send(Truck(begin));
        new NotificationScheduler().Update();
        var told = NotificationsSystem.Instance.Scheduled.Values.Single(notice => notice.NotificationKey == "resource_convoy_complete");
        // The notice belongs to the end of the way home, neither to the arrival after one minute
        // nor to the step listed last, which ends after two.
        Assert.Equal(begin + 3 * Minute, told.FireTime);
    }

    [Fact]
    public void A_truck_that_was_made_faster_brings_as_much_and_strangers_loads_are_unknown()
    {
        Assert.Equal(3000, Convoy.Decode("1", "1", Truck(0), isOwn: true).GetGatheredResources());
        // Half a minute of stay and half a minute of bonus count like a full one: 60,000 ms * 0.05
        // = 3000, which is below the cargo's 5000.
        Assert.Equal(3000, Convoy.Decode("1", "1", Truck(0, bonus: Minute / 2), isOwn: true).GetGatheredResources());
        Assert.Null(Convoy.Decode("1", "1", Truck(0), isOwn: false).ConvoyPayload);
    }

    /// <summary>
    /// From -230 the steps lead over -180 and -130 to -80, the first within 100. The far end, 100,
    /// is six steps back from 400 and lies exactly at the limit, which still counts.
    /// </summary>
    [Theory]
    [InlineData(-230, 400, -80, 100)]   // 130 m outside begin at the third step of 50
    [InlineData(-50, 50, -50, 50)]
    public void Only_the_part_of_a_way_near_the_view_is_drawn(float from, float to, float start, float end)
    {
        var seen = RouteClip.Clip(new Vector3(from, 0, 0), new Vector3(to, 0, 0), Vector3.Zero, reach: 100)!.Value;
        Assert.Equal((start, end), (MathF.Round(seen.From.X), MathF.Round(seen.To.X)));
        // This way runs past at a distance of 101, so no point of it comes within reach.
        Assert.Null(RouteClip.Clip(new Vector3(from, 0, 101), new Vector3(to, 0, 101), Vector3.Zero, reach: 100));
    }
}
