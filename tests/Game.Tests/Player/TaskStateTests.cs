/*
 * Checks the state of objectives and daily missions as it follows from the player's data. Reach
 * hands over an update with a ride count and the collected objectives, and Tell brings the
 * missions; the tests then read the results from Player. Clock.Advance moves time on where a
 * period has to end.
 */
namespace Kelvarn.Tests;

using Kelvarn.Objectives;
using Kelvarn.Player;
using Quorvel;
using Quorvel.App;

/// <summary>What the player is told to do, and what of it is done.</summary>
public class TaskStateTests : HomeGame
{
    PlayerObjectives Objectives => Player.PlayerObjectives;

    PlayerDailyMissions Missions => Player.PlayerDailyMissions;

    [Fact]
    public void An_objective_is_reached_by_its_count_and_waits_for_what_comes_before_it()
    {
        Reach(4);
        Assert.Null(Objectives.GetUnLockedObjective("south"));
        Reach(5);
        Assert.True(Objectives.IsObjectiveReadyToCollect("south"));
        // "south" counts as zone mastery and not among the others.
        Assert.Equal((1, 0), (Objectives.UncollectedZoneMasteryObjectiveCount, Objectives.UncollectedNonZoneMasteryObjectiveCount));
        // Reaching "south" isn't enough for "far"; it has to be collected, as the next step shows.
        Assert.False(Objectives.AreRequirementsMetForObjective("far"));

        Reach(5, "south");
        Assert.Equal(["far"], Objectives.GetClaimableObjectives().Select(objective => objective.Name));
        Assert.Equal(0, Objectives.UncollectedZoneMasteryObjectiveCount);
    }

    [Fact]
    public void Zones_follow_one_another_and_the_last_one_stays()
    {
        Reach(0);
        // The second group comes before the first, so the numbers in the names don't give the
        // order.
        Assert.Equal("zone_group_2_mastery", Objectives.CurrentZoneMasteryObjective!.Name);
        Reach(0, "south");
        // Collecting "south" makes the set ready, but the next zone follows only when the mastery
        // itself is collected.
        Assert.True(Objectives.IsActiveMasterySetReadyToCollect());
        Reach(0, "south", "zone_group_2_mastery");
        Assert.Equal("zone_group_1_mastery", Objectives.CurrentZoneMasteryObjective!.Name);
        Reach(0, "south", "zone_group_2_mastery", "north", "zone_group_1_mastery");
        // All is collected and nothing follows, so the last zone stays instead of becoming null.
        Assert.Equal("zone_group_1_mastery", Objectives.CurrentZoneMasteryObjective!.Name);

        // Whoever plays next begins with his own.
        Manager.Instance.PlayAlone(new InfoPlayer(99, "99", "Somebody else", 1), new Progress());
        Player.ReloadLocalData();
        Assert.Null(Objectives.CurrentZoneMasteryObjective);
    }

    [Fact]
    public void Missions_of_the_day_wait_to_be_claimed_until_it_is_over()
    {
        // One mission is complete by its count but unclaimed, the other is claimed although its
        // count is 0.
        var missions = Tuning.Map(
            ("walk_1", Tuning.Map(("current", 2), ("required", 2))),
            ("ride_out", Tuning.Map(("current", 0), ("required", 3), ("claimed", true), ("tier", 2))));
        var now = Manager.ServerNowUtc;
        Tell(("daily_missions", Tuning.Map(("end_time", now + 60_000), ("next_start_time", now + 90_000), ("set_01", missions))));
        Assert.Equal((false, 60_000), (Missions.IsOver, Missions.TimeLeft));
        // Both count as completed, one by its count and one by its claim; only "walk_1" is left to
        // collect.
        Assert.Equal((1, 2, 2), (Missions.UncollectedMissionCount,
            Missions.GetNumberOfCompletedMissionsForActivePeriod(), Missions.GetTotalNumberOfMissionsForActivePeriod()));
        Assert.False(Missions.AreAllMissionsClaimed());
        Assert.True(Missions.TryGetMissionSetAndTier("walk_1", out var set, out var tier));
        // Without a tier of its own a mission is given tier 1.
        Assert.Equal(("set_01", 1), (set, tier));

        Clock.Advance(61);
        Missions.UpdateDailyMissions();
        Assert.Equal(0, Missions.UncollectedMissionCount);
        // After 61 seconds the period of 60 is over and the time left runs to the next start:
        // 90,000 - 61,000 = 29,000.
        Assert.Equal((true, 29_000), (Missions.IsOver, Missions.TimeLeft));
    }

    /// <summary>
    /// Feeds the update straight to the local player in MessagePack form, objectives and tracking
    /// apart. Each call names all collected objectives, which is why the tests repeat the earlier
    /// ones.
    /// </summary>
    void Reach(int rides, params string[] collected) => Manager.LocalPlayer!.OnPlayerUpdate(
        null,
        global::MessagePack.MessagePackSerializer.Serialize(Tuning.Map(("objectives", Tuning.Map(
            [.. collected.Select(name => (name, (object?)Tuning.Map(("collected", true))))])))),
        global::MessagePack.MessagePackSerializer.Serialize(Tuning.Map(("tracking_rides", rides))),
        null,
        null);
}
