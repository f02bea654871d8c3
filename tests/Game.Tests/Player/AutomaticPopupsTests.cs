/*
 * Checks in which order AutomaticPopups brings things up, and what it doesn't tell twice. Tell
 * changes the player's documents, Look asks for the next thing and runs some frames, and Close
 * dismisses what is open, so that the next one gets its turn. Many things wait for an answer of
 * the service first, so the tests repeat these steps with Until and count the pages on the stage.
 * What the player was already told has to outlast such rounds, while what was meant for one player
 * must not reach the next.
 */
namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.DailyReward;
using Kelvarn.Engine;
using Kelvarn.Mail;
using Kelvarn.News;
using Kelvarn.Profile;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Quorvel;
using Quorvel.App;

/// <summary>A player looks round at home, where a reward and a line of news wait for him.</summary>
public sealed class AutomaticPopupsTests : HomeGame
{
    readonly AutomaticPopups popups = new();
    readonly PopupSystem open = new();

    public AutomaticPopupsTests() =>
        Stage.Instantiate(() => new Holder { Children = [new VersionSystem(), open, new FullscreenSystem()] });

    [Fact]
    public void News_wait_for_all_else_and_are_then_read_to_their_end()
    {
        // The eviction comes before both the reward and the news, so neither may be up beside it.
        Tell(("evicted", true), ("eviction_data", Tuning.Map(("old_area_id", "1"))));
        Look();
        Assert.Equal((true, 0, 0), (open.IsShowingPopup(PopupType.Generic), Count<DailyLoginPopupController>(), Count<AnnouncementMarqueeController>()));
        // Taken back before closing, or the next look could bring the same page again.
        Tell(("evicted", false));
        Close();

        // However often it is asked: what the service will answer comes before all that waits.
        Until(() =>
        {
            // Each look takes time of the game: a slow answer would be given up.
            if (Count<DailyLoginPopupController>() == 0 && !RequestSystem.Instance.IsAwaitingAnswer)
                Look();
            return Count<DailyLoginPopupController>() == 1;
        });
        // When the page is up, the reward is already taken; the news still wait behind it.
        Assert.Equal((false, 0), (Player.PlayerDailyReward.IsRewardAvailable(), Count<AnnouncementMarqueeController>()));
        Close();

        Look();
        Assert.Equal(1, Count<AnnouncementMarqueeController>());
        // An eviction that comes while the news are running doesn't cut them short. Only after the
        // 800 frames, when they have run out, does a look bring its page.
        Tell(("evicted", true));
        Look();
        Assert.False(open.IsShowingPopup(PopupType.Generic));
        Frames(800, seconds: 0.1);
        Look();
        Assert.True(open.IsShowingPopup(PopupType.Generic));
    }

    [Fact]
    public void A_new_level_is_told_from_the_one_that_was_told_last()
    {
        var context = Stage.Instantiate(() => new GameContextSystem());
        Frames(1);
        // The first lesson has its own words for the second level.
        foreach (var level in new[] { 1, 2, 3 })
        {
            Tell(("player_lvl", level));
            popups.ShowNext(context.Context);
        }
        Until(() =>
        {
            AwaitAnswers();
            // What else has come up first.
            Close();
            popups.ShowNext(context.Context);
            return Count<PlayerLevelUpPopupController>() > 0;
        });
        // The page carries 1, the level it starts from, though the player has passed 2 on the way
        // to 3.
        Assert.Equal(1, Stage.Roots.SelectMany(root => root.FindAll<PlayerLevelUpPopupController>()).Single().Data);
    }

    [Fact]
    public void A_reward_that_could_not_be_sent_is_not_celebrated()
    {
        // Stopped before the look, so the request for the reward can't succeed. The reward must
        // stay available and no page may come up, even after the frames in which an answer is
        // awaited.
        StopService();
        Look();
        Frames(40, seconds: 0.1);
        Assert.Equal((true, 0), (Player.PlayerDailyReward.IsRewardAvailable(), Count<DailyLoginPopupController>()));
    }

    [Fact]
    public void The_end_of_a_shield_is_told_once_and_the_first_time_with_what_it_means()
    {
        // Something else comes first, and the game ends before anybody has read of the shield.
        Tell(("evicted", true), ("eviction_data", Tuning.Map(("old_area_id", "1"))));
        // The shield is first seen running, with an hour to go, and then as ended nine hours ago.
        // The eviction page is up by the time of the look, so the end isn't told yet.
        EndShield(hoursAgo: -1);
        EndShield(hoursAgo: 9);
        Look();
        Tell(("evicted", false));
        Close();
        // What was found out about the shield must survive this, for the explanation is still
        // expected below.
        popups.Forget();
        // What he will read needs no note.
        NotificationsSystem.Instance.ScheduleNotification(
            NotificationsSystem.CreateNotificationId("shield_expiration"), "shield_expiration", Manager.ServerNowUtc, keepIn: true);

        Until(IsExplained);
        // The note scheduled above was due at once, so finding none shows that the explanation has
        // withdrawn it.
        Assert.Null(NotificationsSystem.Instance.TakeNext(Manager.ServerNowUtc));

        // A later end than the one before, so it is news again. This time no page explains it, and
        // exactly one note comes instead.
        EndShield(hoursAgo: 1);
        Assert.DoesNotContain(true, Enumerable.Range(0, 3).Select(_ => IsExplained()));
        Assert.Equal("shield_expiration", NotificationsSystem.Instance.TakeNext(Manager.ServerNowUtc)?.NotificationKey);
        Assert.Null(NotificationsSystem.Instance.TakeNext(Manager.ServerNowUtc));
    }

    [Fact]
    public void Whose_first_shield_ended_long_ago_is_not_told_what_that_means()
    {
        // The first end lies almost three weeks back. The second shield runs and then ends an hour
        // ago, which brings the note but not the explanation.
        EndShield(hoursAgo: 500);
        EndShield(hoursAgo: -1);
        EndShield(hoursAgo: 1);
        var isExplained = false;
        Until(() =>
        {
            // The right side of |= is evaluated even when the left is already true, so each round
            // really looks, and a page seen once is not forgotten.
            isExplained |= IsExplained();
            // Taking a note removes it from those waiting; other notes that come first are passed
            // over until this one turns up.
            return NotificationsSystem.Instance.TakeNext(Manager.ServerNowUtc)?.NotificationKey == "shield_expiration";
        });
        Assert.False(isExplained);
    }

    [Fact]
    public void Whoever_plays_next_is_not_led_where_somebody_else_was_sent_but_hears_the_same_message()
    {
        var marketing = Stage.Instantiate(() => new MarketingSystem());
        Frames(1);
        var message = Tuning.Map(("shield_1", Tuning.Map(("link", "/store/safety/shields"), ("status", 0), ("rewards", Tuning.Map()))));
        Tell(("marketing_messages", message));
        // The route goes by the first part of the link, "store".
        Assert.Equal(["store"], marketing.MarketingRoutes.Keys);

        // The routes have to go with the player they were for. The same message is then told to
        // the new one, who must not be held to have heard it already.
        Manager.Instance.PlayAlone(new InfoPlayer(99, "99", "Somebody else", 1));
        Player.ReloadLocalData();
        Assert.Empty(marketing.MarketingRoutes);
        Tell(("marketing_messages", message));
        Player.ReloadLocalData();
        Assert.Equal(["store"], marketing.MarketingRoutes.Keys);
    }

    [Fact]
    public void Whoever_has_just_seen_an_offer_is_not_reminded_of_it()
    {
        // The pack "welcome" has to be in the store's table before it is told, because both the
        // offer and the message know it only by this name.
        var offer = Tuning.Map(
            ("pack", "welcome"), ("type", "timed"), ("amount_max", 1),
            ("display", Tuning.Map(("end_time", "2100-01-01"), ("popup", Tuning.Map(("duration_hours", 24f))))));
        var shop = Tuning.Map(("id", "pack"), ("bundles", Array.Empty<object>()), ("packs", new[] { offer }));
        var tables = DefinitionSystem.Instance.Tables;
        tables.StoreMain.Load(
            Tuning.Package(("store_main", Tuning.Map(
                ("departments", new[] { Tuning.Map(("id", "bundle_department"), ("sub_departments", new[] { shop })) })))),
            tables);
        var marketing = Stage.Instantiate(() => new MarketingSystem());
        Frames(1);
        Tell(
            ("special_offers", Tuning.Map(("welcome", Manager.ServerNowUtc))),
            ("marketing_messages", Tuning.Map(
                ("offer_welcome", Tuning.Map(("link", "/special_offer/welcome"), ("status", 0), ("rewards", Tuning.Map()))))));
        var seen = 0;
        Until(() =>
        {
            AwaitAnswers();
            // Asked before the look, so that one more look follows after the last route is gone. A
            // reminder that came late would still be counted.
            var isLast = marketing.MarketingRoutes.Count == 0;
            Look();
            seen += Count<StoreSpecialOfferPopupController>();
            Close();
            return isLast;
        });
        Assert.Equal(1, seen);
    }

    IEnumerable<string> Texts => Stage.Roots.SelectMany(root => root.FindAll<Text>()).Select(text => text.Value);

    /// <summary>Whether a page comes that tells what the end of a shield means to somebody without a gate.</summary>
    bool IsExplained()
    {
        AwaitAnswers();
        // What they have brought up.
        Close();
        Look();
        var isTold = Texts.Contains("[SHIELD_GONE_WITHOUT_GATE_TEXT]");
        Close();
        return isTold;
    }

    /// <summary>
    /// A negative number puts the end into the future, which means the shield is still up. Follow
    /// is called after each change, so that no state between two calls is missed.
    /// </summary>
    void EndShield(int hoursAgo)
    {
        Tell(("shield", Tuning.Map(
            ("shield_active_key", "dome"), ("shield_expiration_timestamp", Manager.ServerNowUtc - hoursAgo * 3_600_000L))));
        popups.Follow();
    }

    /// <summary>Looking and closing take time of the game, in which a slow answer would be given up.</summary>
    void AwaitAnswers() => Until(() => !RequestSystem.Instance.IsAwaitingAnswer);

    /// <summary>
    /// Goes through all roots of the stage, as pages and news hang on different systems.
    /// </summary>
    int Count<T>() where T : class => Stage.Roots.Sum(root => root.FindAll<T>().Count());

    /// <summary>
    /// The frames give the page time to load and appear before it is counted.
    /// </summary>
    void Look()
    {
        popups.ShowNext(new GameContext());
        Frames(10, seconds: 0.05);
    }

    /// <summary>
    /// The frames let the page finish closing, so that it neither counts any more nor stands in the
    /// way of the next look.
    /// </summary>
    void Close()
    {
        open.DismissCurrentPopup(PopupType.Generic);
        Frames(16, seconds: 0.05);
    }
}
