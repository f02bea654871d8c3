/*
 * Follows a player's base through building, and a troop queue through its arithmetic. The building
 * tests send requests to the service and then read the result from the Player's own parts, which
 * the answers have brought up to date. Costs, times and limits come from HomeTables, so a change
 * there shifts the numbers here. The queue test needs no request, only the server's time.
 */
namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Player;
using Kelvarn.Server;
using Quorvel;
using Quorvel.App;

public class HomeBaseTests : HomeGame
{
    /// <summary>
    /// Instance ids are not known beforehand, so a building is found by its type. The first one is
    /// enough, as the starting base has one of each.
    /// </summary>
    string IdOf(string type) => Player.PlayerHomebase.PlayerBuildingsByType[type][0].InstanceId;

    [Fact]
    public void A_new_player_raises_his_command_centre_and_a_killed_service_forgets_nothing()
    {
        var (home, center) = (Player.PlayerHomebase, IdOf("CommandCenter"));
        Assert.Equal(["CommandCenter", "OilRefinery"], home.PlayerBuildings.Select(building => building.Type));
        Assert.Equal(
            (1000, 1100),
            (Player.PlayerInventory.GetItemCount("oil"), Player.PlayerInventory.GetItemMaxCapacity("oil")));

        // The upgrade to CommandCenter_2 costs the recipe "dear", 900 of the 1000 oil, and fills
        // the only place in the queue. That is why the refinery is refused next.
        Assert.Equal("ok", Ask((done, failed) => Requests.UpgradeBuilding(center, done, failed)));
        Assert.Equal(100, Player.PlayerInventory.GetItemCount("oil"));
        Assert.True(home.PlayerBuildingsByInstance[center].IsUpgrading());
        Assert.Equal("refused: queue_full", Ask((done, failed) => Requests.UpgradeBuilding(IdOf("OilRefinery"), done, failed)));
        Assert.Equal("refused: not_finished", Ask((done, failed) => Requests.CompleteBuilding(center, done, failed)));

        KillService();
        Assert.Equal(Error.NONE, Await<Error>(done => Manager.Reconnect(error => done(error))));
        // The client does not reconnect by itself in these tests, and the player is registered
        // again once the connection stands, as after the first login.
        Player.Register();
        var changes = 0;
        Player.PlayerChangedEvent.Subscribe(this, _ => changes++);
        // The upgrade takes 600 seconds. At 599.5 nothing may have happened; two more half seconds
        // lead to 600.5, past the end.
        Clock.Advance(599);
        Frames(1, seconds: 0.5);
        Assert.Equal(0, changes);
        Frames(2, seconds: 0.5);
        // Nobody asked the service: the client knows by itself that the time is over.
        Assert.Equal(1, changes);
        Assert.True(home.IsBuildingReadyToComplete(out var ready));
        Assert.Equal(center, ready);

        Assert.Equal("ok", Ask((done, failed) => Requests.CompleteBuilding(center, done, failed)));
        Assert.Equal("refused: not_upgrading", Ask((done, failed) => Requests.CompleteBuilding(center, done, failed)));
        Assert.Equal(
            (2, 8, 5000),
            (home.GetCommandCenterLevel(), home.TroopCapacity, Player.PlayerInventory.GetItemMaxCapacity("oil")));
        var power = Player.PlayerPower;
        // The upgrade is worth 150, which counts as power and as experience. 150 lies above the
        // 100 of Player_1 and below the 300 of Player_2, hence level 2.
        Assert.Equal((150, 150, 2), (power.GetAllPower(), power.PlayerXP, power.PlayerLevel));
        Assert.Equal(7, Player.PlayerVictoryPoints.VictoryPoints);
    }

    [Fact]
    public void Whoever_finishes_early_may_ask_his_allies_for_help_with_the_next_building()
    {
        var (center, alliance) = (IdOf("CommandCenter"), Player.PlayerAlliance);
        Ask((done, failed) => Requests.SendRequest(
            new CreateGuild("Builders", "TAG", "We build.", 0, "ES", "1", true), _ => done("ok"), failed));
        Ask((done, failed) => Requests.UpgradeBuilding(center, done, failed));
        Assert.Equal(1, alliance.GetAvailableHelpRequestSlot("construction"));
        Assert.Equal("ok", Ask((done, failed) => Requests.SendGuildHelpRequest("construction", center, done, failed)));
        Assert.Equal(0, alliance.GetAvailableHelpRequestSlot("construction"));

        // Of 600 seconds 100 are left, few enough to finish for free. Finishing ends the request
        // for help and gives its slot back.
        Clock.Advance(500);
        Assert.Equal("ok", Ask((done, failed) => Requests.FreeInstantCompleteBuilding(center, "", 1, 100, done, failed)));
        Assert.Equal(1, alliance.GetAvailableHelpRequestSlot("construction"));
    }

    [Fact]
    public void Troops_in_training_wait_for_those_before_them()
    {
        // The time is read once, so that both contracts rest on the same moment. The first has run
        // 45,000 of its 60,000 and ends at now + 15,000, where the second begins and runs 100,000.
        // So 115,000 remain, and 45,000 of 160,000 are done.
        var now = Manager.ServerNowUtc;
        var queue = TroopContractQueue.Empty with
        {
            QueuedContracts = [Contract(now - 45_000, 60_000), Contract(now + 15_000, 100_000)],
            TotalDuration = 160_000,
        };
        Assert.Equal((115_000, false), (queue.GetRemainingTime(), queue.IsExpired()));
        Assert.Equal(45 / 160f, queue.Progress(), 0.001f);

        static State<TroopContractState> Contract(long begin, long duration) =>
            new("", TroopContractState.Training, begin, begin + duration, 0, duration);
    }
}
