/*
 * Checks what the client works out by itself from the player's documents about troops, training
 * and attacks. Tell delivers the documents, with times relative to the server's clock, and the
 * tests then read the player's parts. Where time has to pass, the clock is advanced and some
 * frames are run, because the change is noticed in a frame and not by the clock alone.
 */
namespace Kelvarn.Tests;

using Kelvarn.BattleTrack;
using Kelvarn.Player;
using Kelvarn.Server;
using Quorvel.App;
using static Tuning;

public class ArmyStateTests : HomeGame
{
    [Fact]
    public void Troops_whose_training_is_over_are_the_players_before_the_service_hands_them_over()
    {
        var now = Manager.ServerNowUtc;
        // The queue is told out of order: the Rifleman is finished, the Gunner in training, and
        // the Marksman begins after him. The finished one joins the two riflemen at hand, which
        // makes three, and the Gunner becomes the first in the queue.
        Tell(
            ("troop_contracts", Map(("Rifleman_1_1", 2))),
            ("troop_contract_queues", Map(("7", new[]
            {
                Trained("Marksman_1_1", now + 10_000, 10_000),
                Trained("Rifleman_1_1", now - 5_000, 5_000),
                Trained("Gunner_2_1", now, 10_000),
            }))));
        var army = Player.PlayerTroopContracts;
        Assert.Equal((3, 2, 5), (army.TroopContracts["Rifleman_1_1"].Count, army.TotalTroopCount, army.ArmySize));
        var queue = army.TroopContractQueues["7"];
        // The remaining 20 seconds are the Gunner's 10 and the Marksman's 10, while the total of
        // 25 still includes the 5 of the Rifleman who is done.
        Assert.Equal(("Gunner", 2, 20_000, 25_000), (queue.First!.TroopName, queue.First.Level, queue.GetRemainingTime(), queue.TotalDuration));
        Assert.Equal("7", Player.FindActivity(ActivityKind.Training, "7")!.BuildingId);

        // Nobody asks the service: the client knows by itself when the next one is ready.
        Clock.Advance(10);
        Frames(2, seconds: 0.5);
        Assert.Equal((1, "Marksman"), (army.TroopContracts["Gunner_2_1"].Count, army.TroopContractQueues["7"].First!.TroopName));
        // Now the Marksman's time is over as well. With the queue empty, the activity of the
        // building has to go too.
        Clock.Advance(10);
        Frames(2, seconds: 0.5);
        Assert.False(army.IsTraining("7"));
        Assert.Null(Player.FindActivity(ActivityKind.Training, "7"));

        static object Trained(string troop, long start, long duration) => Map(
            ("troop_name", troop), ("start_time", start), ("end_time", start + duration), ("duration", duration));
    }

    [Fact]
    public void An_attack_on_the_base_is_told_once_and_is_over_with_its_time()
    {
        List<AttackState> told = [];
        Player.PlayerBattleTrack.OnBaseUnderAttack.Subscribe(this, told.Add);
        var now = Manager.ServerNowUtc;
        Tell(("active_attack", Map(("attacker_key", 7), ("attack_state", Map(
            ("id", "1"), ("name", "Attacking"), ("initial_time", now), ("final_time", now + 10_000), ("duration", 10_000))))));
        // News that has nothing to do with the attack. It must not make the same attack be told
        // again.
        Tell(("inventory_troops", Map(("Scout", 4))));
        Assert.Equal([AttackState.Attacking], told);

        // The attacker never came back to end it.
        Clock.Advance(10);
        Frames(2, seconds: 0.5);
        Assert.Equal([AttackState.Attacking, AttackState.Completed], told);
    }

    /// <summary>
    /// A level that is no number becomes 0 and leaves the tier as it is. A key with more than three
    /// parts gives no name, and level and tier 1. The key itself is kept as it came in each case.
    /// </summary>
    [Theory]
    [InlineData("Rifleman_3_2", "Rifleman", 3, 2)]
    [InlineData("Rifleman_x_2", "Rifleman", 0, 2)]
    [InlineData("Old_Rifleman_3_2", "", 1, 1)]
    public void A_troops_key_tells_its_name_level_and_tier(string key, string name, int level, int tier)
    {
        var troop = new TroopContract(key, 1);
        Assert.Equal((key, name, level, tier), (troop.TroopId, troop.TroopName, troop.Level, troop.Tier));
    }

    [Fact]
    public void What_is_left_of_an_offer_and_of_the_infantry_is_what_others_dont_hold()
    {
        var now = Manager.ServerNowUtc;
        // Of the offer 5 - 3 = 2 are left. The slot that ended a second ago adds its 3 scouts to
        // the 4 at hand, which makes 7, and the other 3 are still in training. Locked are 9 scouts
        // and a Deadeye the player doesn't have: what is available stops at 0 and doesn't become
        // negative.
        Tell(
            ("special_ops", Map(
                ("next_roll_timestamp", now + 60_000), ("refresh_count", 2),
                ("troop_contracts", Map(("Raider_1_1", Map(("stock", 5), ("purchased", 3))))))),
            ("inventory_troops", Map(("Scout", 4))),
            ("locked_troops", Map(("Scout", 9), ("Deadeye", 1))),
            ("inventory_training_slots", Map(("7", Map(
                ("0", Slot(now - 1_000)), ("1", Slot(now + 60_000)))))));
        var offer = Assert.Single(Player.PlayerSpecialOps.Contracts);
        Assert.Equal(("Raider", 2, 2L), (offer.TroopName, offer.Count, Player.PlayerSpecialOps.RefreshCount));

        var infantry = Player.PlayerTroops;
        Assert.Equal((7, 3), (infantry.Troops["Scout"].Count, infantry.TotalTrainingCount));
        Assert.Equal((0, 0), (infantry.AvailableTroops["Scout"].Count, infantry.TotalAvailableTroopCount));
        // The finished slot is gone from the building, or its scouts would count twice.
        Assert.Equal("1", Assert.Single(infantry.TrainingBuildings["7"].TrainingSlots).Key);

        // The slot is given by its end and began 30 seconds before it, so an end in the past means
        // training that is over.
        static object Slot(long end) => Map(("type", "Scout"), ("count", 3), ("training_state", Map(
            ("id", "a"), ("name", "Training"), ("initial_time", end - 30_000), ("final_time", end), ("duration", 30_000))));
    }
}
