namespace Kelvarn.Tests;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Mail;
using Kelvarn.Missions;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Lingrel;
using Quorvel;
using Quorvel.App;

/// <summary>What the player is told while he does something else.</summary>
public sealed class NotificationTests : HomeGame
{
    readonly NotificationScheduler scheduler = new();

    public NotificationTests() => Ask(Requests.CompleteTutorials);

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
    public void What_is_switched_off_is_told_neither_later_nor_at_once()
    {
        const string done = "troop_training_complete";
        var (settings, now) = (Stage.Instantiate(() => new SettingsSystem()), Manager.ServerNowUtc);
        Notifications.ScheduleNotification(done, "X");
        Assert.NotNull(Notifications.TakeNext(now));
        settings.SetTroopNotificationState(false);
        Notifications.ScheduleNotification(done, "X");
        Notifications.ScheduleNotification(1, done, now, keepIn: false, "X");
        Assert.Null(Notifications.TakeNext(now));
    }

    [Fact]
    public void While_the_player_is_away_his_desktop_tells_him_once_and_in_one_note_for_several()
    {
        Stage.Instantiate(() => new DeviceNotifications());
        var now = Manager.ServerNowUtc;
        Schedule("one", "troop_training_complete", 60_000);
        Schedule("two", "troop_training_complete", 90_000);
        Schedule("far", "troop_training_complete", 90_000 + 700_000);
        Stage.Pause();
        Frames(10, seconds: 10);
        Assert.Equal(["[SEVERAL_TROOPS]"], Window.Notices);
        Stage.Resume();
        // What he has heard doesn't slide in as well, and what is still to come does.
        Assert.Null(Notifications.TakeNext(now + 100_000));
        Assert.NotNull(Notifications.TakeNext(now + 800_000));

        void Schedule(string id, string key, long delay) =>
            Notifications.ScheduleNotification(NotificationsSystem.CreateNotificationId(id), key, now + delay, keepIn: true, "X");
    }

    [Theory]
    [InlineData(true, 10)]
    // The second is still to come, and the desktop would have told both at once.
    [InlineData(false, 7)]
    public void What_the_desktop_has_not_told_slides_in_when_the_player_is_back(bool isMute, int frames)
    {
        Stage.Instantiate(() => new DeviceNotifications());
        Window.IsMute = isMute;
        var now = Manager.ServerNowUtc;
        foreach (var (id, delay) in new[] { ("one", 60_000), ("two", 90_000) })
        {
            Notifications.ScheduleNotification(
                NotificationsSystem.CreateNotificationId(id), "troop_training_complete", now + delay, keepIn: true, "X");
        }
        Stage.Pause();
        Frames(frames, seconds: 10);
        Assert.Empty(Window.Notices);
        Stage.Resume();
        Assert.NotNull(Notifications.TakeNext(now + 70_000));
    }

    [Fact]
    public void After_four_helpers_the_rest_waits_for_a_minute()
    {
        var now = Manager.ServerNowUtc;
        for (var i = 0; i < 5; i++)
            Notifications.ScheduleNotification("guild_help_received", "Ann");
        for (var i = 0; i < 4; i++)
            Assert.NotNull(Notifications.TakeNext(now));
        Assert.Null(Notifications.TakeNext(now + 59_000));
        Assert.NotNull(Notifications.TakeNext(now + 60_000));
    }

    [Fact]
    public void What_was_to_come_when_the_game_ended_still_comes_but_not_to_somebody_else()
    {
        Stage.Instantiate(() => new DeviceNotifications());
        var id = NotificationsSystem.CreateNotificationId("shield_expiration");
        Notifications.ScheduleNotification(id, "shield_expiration", Manager.ServerNowUtc + 60_000, keepIn: true);
        var kept = Notifications.Scheduled[id];
        Stage.Pause();
        Notifications.Clear();
        DeviceNotifications.LoadNotifications();
        Assert.Equal(kept, Notifications.Scheduled[id]);

        Stage.Resume();
        Stage.Pause();
        Notifications.Clear();
        Preferences.Current.SetString("LocalNotificationPlayer", "1");
        DeviceNotifications.LoadNotifications();
        Assert.Empty(Notifications.Scheduled);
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
    }

    [Fact]
    public void What_is_still_to_come_is_told_in_the_language_that_the_player_reads_by_then()
    {
        Stage.Instantiate(() => new LocalizationSystem(new Localization()));
        foreach (var (code, text) in new[] { ("en-US", "Over"), ("fr-FR", "Fini") })
            LocalizationImporter.Current.LoadLanguage(code, new LocalizationAsset(code) { Text = $"SHIELD_OVER\t{text}" });
        Stage.Instantiate(() => new GameContextSystem());
        Frames(1);
        LocalizationSystem.UpdateSelectedLanguage("en-US");
        Tell(("shield", Shield(Manager.ServerNowUtc + 600_000)));
        Assert.Equal("Over", Assert.Single(Notifications.Scheduled.Values).GameMessage);
        LocalizationSystem.UpdateSelectedLanguage("fr-FR");
        Assert.Equal("Fini", Assert.Single(Notifications.Scheduled.Values).GameMessage);
    }

    [Theory]
    [InlineData(-1, "shield_near_expiration")]
    [InlineData(0, "shield_expiration")]
    public void Whoever_comes_back_is_not_warned_of_what_has_happened_meanwhile(int minutesAfterEnd, string expected)
    {
        var end = Manager.ServerNowUtc + 36_000_000;
        Tell(("shield", Shield(end)));
        scheduler.Update();
        var now = end + minutesAfterEnd * 60_000L;
        Assert.Equal((expected, null), (Notifications.TakeNext(now)?.NotificationKey, Notifications.TakeNext(now)));
    }

    [Fact]
    public void What_the_player_has_seen_to_before_he_could_read_of_it_does_not_come()
    {
        var center = Player.PlayerHomebase.PlayerBuildingsByType["CommandCenter"][0].InstanceId;
        Assert.Equal("ok", Ask((done, failed) => Requests.UpgradeBuilding(center, done, failed)));
        scheduler.Update();
        Clock.Advance(601);
        Frames(2, seconds: 0.5);
        Notifications.Pause();
        Assert.Null(Notifications.TakeNext(Manager.ServerNowUtc));
        Assert.Equal("ok", Ask((done, failed) => Requests.CompleteBuilding(center, done, failed)));
        // Another one, whose subject is still true, waits behind it.
        Notifications.ScheduleNotification("guild_help_received", "Ann");
        Notifications.Resume();
        Assert.Equal("guild_help_received", Notifications.TakeNext(Manager.ServerNowUtc)?.NotificationKey);
    }

    [Theory]
    [InlineData("resource_convoy_complete")]
    [InlineData("all_mining_building_full")]
    [InlineData("shield_expiration")]
    [InlineData("base_lost")]
    public void A_note_that_was_covered_comes_again_only_while_it_holds(string kind)
    {
        var now = Manager.ServerNowUtc;
        // Nobody is on his way, a new shield is up, and the report has been read.
        Tell(("shield", Shield(now + 600_000)));
        Notifications.TellAgain(new Notification(
            NotificationsSystem.CreateNotificationId([kind, "truck_1"]), "", "", "", "", now, Definitions.NotificationType.Both, false, kind));
        Assert.Null(Notifications.TakeNext(now));
    }

    [Fact]
    public void Each_player_of_a_machine_hears_once_how_the_last_attack_on_his_base_ended()
    {
        Report(1, 5_000);
        AssertTold("base_lost");
        AssertTold(null);
        Manager.Instance.PlayAlone(
            new InfoPlayer(99, "99", "Somebody else", 1),
            new HeardLessons(new Dictionary<string, HeardLesson> { ["tutorial_main"] = new(IsCompleted: true) }));
        Player.ReloadLocalData();
        AssertTold("base_lost");
    }

    [Fact]
    public void An_attack_of_which_an_earlier_version_has_told_is_not_told_again()
    {
        Preferences.Current.SetString("ToldAttack", "5000");
        Report(1, 5_000);
        AssertTold(null);
        Report(2, 6_000);
        AssertTold("base_lost");
    }

    void AssertTold(string? kind)
    {
        scheduler.Update();
        Assert.Equal(kind, Notifications.TakeNext(Manager.ServerNowUtc)?.NotificationKey);
    }

    /// <summary>The base was lost, and nobody has read of it yet.</summary>
    void Report(long key, long received)
    {
        Manager.LocalMailbox!.OnMailReceived(
            new InfoMailHead(key, 0, 0, received, "", -1, [$"{key}", "report_pvp_defense_defeat", "report", "Karst"]));
        Player.ReloadLocalData();
    }

    static object Shield(long end) => Tuning.Map(
        ("shield_active_key", "shield_8h"), ("shield_expiration_timestamp", end), ("shield_deactivation_timestamp", 0L),
        ("shield_deactivation_count", 0), ("penalty_expiration_timestamp", 0L));
}
