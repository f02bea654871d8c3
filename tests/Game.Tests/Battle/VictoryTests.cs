/*
 * Opens the screen of a won campaign battle while an army is on its way home, and reads what the
 * screen says about the mission's reward. The player's data is fed as the server would send it,
 * first with one victory too few and then with enough. The screen stays open in between, so it has
 * to take up the new count by itself.
 */
namespace Kelvarn.Tests;

using Kelvarn.Battle;
using Kelvarn.Convoys;
using Kelvarn.Documents;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;
using MessagePackSerializer = global::MessagePack.MessagePackSerializer;

public sealed class VictoryTests : HeroGame
{
    [Fact]
    public void The_reward_of_a_mission_is_promised_only_after_the_last_victory_that_it_takes()
    {
        // With a required count of 1 there would be no victory that falls short, and the first
        // half of the test would have nothing to show.
        var mission = Tables.CampaignMissions.Values.First(each => each.RequiredWinCount > 1);
        var now = Manager.ServerNowUtc;
        // The journey home carries the mission's id as its cargo, which ties the army on the road
        // to the mission whose victories are counted.
        var journey = new Journey(Journey.BattleReturn, 1, 1, 5, 5, 8, 9, [new TimedState("", Journey.ToHome, now, now + 60_000, 0, 60_000)])
            .Carrying(new BattleCargo("", OpenBattle.Campaign, mission.CampaignMissionId));
        var journeys = new Journeys(new Dictionary<string, IReadOnlyDictionary<string, Journey>>
        {
            ["1"] = new Dictionary<string, Journey> { ["1"] = journey },
        });
        Win(mission.RequiredWinCount - 1);
        var battle = BattleData.Create(
            1, Tables.Battles.Get(mission.Layout)!, new(100, 100), BattleType.PVECampaign, 0, BattleData.MapScene, mission.CampaignMissionId);
        var screen = new VictoryFullscreenController();
        Fullscreens.ShowFullscreen(screen, new BattleResultsInfo(battle, true, new BattleEndResult(null, 0, 0, 0, 0), 0, []));
        Arrive(screen);
        Assert.StartsWith("The army needs", Told());
        Win(mission.RequiredWinCount);
        Wait(1);
        Assert.StartsWith("The army brings the mission's reward", Told());

        // Sets the count outright instead of adding to it: the server's number is replaced under
        // the key made from the mission's id, and the reload brings it into the player's data.
        void Win(int times)
        {
            Manager.LocalPlayer!.OnPlayerUpdate(
                null,
                Document.ToBytes(journeys),
                MessagePackSerializer.Serialize(Tuning.Map(($"tracking_{mission.CampaignMissionId}", times))),
                null,
                null);
            Player.ReloadLocalData();
        }

        // Searches the screen anew at each call, so it reads the present text; Single also fails
        // if the part is missing or there twice.
        string Told() => screen.Object.FindAll<Element>().Single(part => part.Name == "WayHome").Object.FindAll<Label>().First().Value;
    }
}
