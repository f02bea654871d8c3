namespace Kelvarn.Tests;

using Kelvarn.Mail;
using Quorvel.App;

/// <summary>What the player is told while he does something else.</summary>
public sealed class NotificationTests : HomeGame
{
    readonly NotificationScheduler scheduler = new();

    static NotificationsSystem Notifications => NotificationsSystem.Instance;

    [Fact]
    public void A_building_is_told_of_once_when_it_is_done_and_the_player_is_free()
    {
        scheduler.Update();
        var before = Notifications.Scheduled.Count;
        var center = Player.PlayerHomebase.PlayerBuildingsByType["CommandCenter"][0].InstanceId;
        Assert.Equal("ok", Ask((done, failed) => Requests.UpgradeBuilding(center, done, failed)));
        scheduler.Update();
        scheduler.Update();
        Assert.Equal(before + 1, Notifications.Scheduled.Count);

        var end = Player.PlayerHomebase.GetUpgradeState(center)!.FinalTime;
        Assert.Null(Notifications.TakeNext(end - 1));
        Notifications.Pause();
        Assert.Null(Notifications.TakeNext(end));
        Notifications.Resume();
        Assert.Equal("building_upgrade_completed", Notifications.TakeNext(end)?.NotificationKey);
        Assert.Null(Notifications.TakeNext(end));
    }

    [Fact]
    public void What_ends_before_its_time_is_not_told()
    {
        Tell(("shield", Shield(Manager.ServerNowUtc + 600_000)));
        scheduler.Update();
        var id = NotificationsSystem.CreateNotificationId("shield_expiration");
        Assert.True(Notifications.Scheduled.ContainsKey(id));
        Tell(("shield", Shield(0)));
        scheduler.Update();
        Assert.False(Notifications.Scheduled.ContainsKey(id));

        static object Shield(long end) => Tuning.Map(
            ("shield_active_key", "shield_8h"), ("shield_expiration_timestamp", end), ("shield_deactivation_timestamp", 0L),
            ("shield_deactivation_count", 0), ("penalty_expiration_timestamp", 0L));
    }
}
