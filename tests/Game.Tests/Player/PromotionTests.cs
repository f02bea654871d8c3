/*
 * Checks which promotions the popup shows, in which order and on which page it opens. Announce
 * fills the definition tables with events and their banners, timed relative to the server's clock;
 * Titles then opens the popup and joins the titles of its pages with "|". It needs the PopupSystem
 * that the constructor creates.
 */
namespace Kelvarn.Tests;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.News;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>What a player of level 1 is told of what goes on.</summary>
public sealed class PromotionTests : HomeGame
{
    public PromotionTests() => Stage.Instantiate(() => new PopupSystem());

    static Tables Tables => DefinitionSystem.Instance.Tables;

    [Fact]
    public void Pages_stand_in_the_order_of_their_kinds_and_can_be_opened_at_any()
    {
        Announce(("race", 0, 60, 0), ("hunt", -10, 60, 0));
        Tuning.Load(Tables.FlashSales, "flash_sales", Tuning.Map(("oil_days", Tuning.Map(
            ("departments", Array.Empty<string>()), ("start_time", Write(-60)), ("end_time", Write(60))))));
        // The sale comes first, as its kind has priority 1 against 2 for running events. It has no
        // title here, hence the empty part before the first "|".
        Assert.Equal("|race|hunt", Titles(""));
        Assert.Equal("hunt", Titles("hunt"));
    }

    [Theory]
    // begins after so many minutes, lasts so many, for players from this level on; what is said of it
    [InlineData(10, 60, 0, "race")]
    [InlineData(20, 60, 0, "")]
    [InlineData(-60, 50, 0, "race")]
    [InlineData(-90, 50, 0, "")]
    [InlineData(-10, 60, 0, "race")]
    [InlineData(-10, 60, 2, "")]
    public void An_event_is_told_of_a_quarter_of_an_hour_before_and_half_an_hour_after(int from, int length, int level, string told)
    {
        Announce(("race", from, length, level));
        Assert.Equal(told, Titles(""));
    }

    /// <summary>
    /// Writes a UTC time in whole seconds, counted from the server's clock and not from the
    /// machine's.
    /// </summary>
    static string Write(int minutes) =>
        DateTimeOffset.FromUnixTimeMilliseconds(Manager.ServerNowUtc).AddMinutes(minutes).ToString("u", CultureInfo.InvariantCulture);

    /// <summary>
    /// Each event goes into two tables under one key, and the banner's id leads to the event. The
    /// key is also the header text, so titles can be compared with it.
    /// </summary>
    void Announce(params (string Key, int From, int Length, int Level)[] events)
    {
        Tuning.Load(Tables.BannerPriorities, "banner_priority", Tuning.Map(
            ("Ended_Events", Tuning.Map(("Priority", 4))), ("Active_Events", Tuning.Map(("Priority", 2))),
            ("Active_Sales", Tuning.Map(("Priority", 1))), ("Upcoming_Events", Tuning.Map(("Priority", 3)))));
        Tuning.Load(Tables.HeaderTemplates, "headerTemplates", Tuning.Map(("plain", Tuning.Map())));
        Tuning.Load(Tables.Events, "events", Tuning.Map([.. events.Select(each => (each.Key, (object?)Tuning.Map(
            ("type", "solo"), ("header_template", "plain"), ("player_level_min", each.Level),
            ("leaderboard_time_start", Write(each.From)), ("leaderboard_time_duration_min", each.Length))))]));
        Tuning.Load(Tables.PromotionalBanners, "promo_banners", Tuning.Map([.. events.Select(each => (each.Key, (object?)Tuning.Map(
            ("type", "event"), ("id", each.Key), ("promo_header_localization_key", each.Key), ("preparation_time_min", 15), ("extra_time_min", 30),
            ("start_time", Write(each.From)), ("time_duration_min", each.Length))))]));
    }

    /// <summary>Turns its pages from the one that it opens with.</summary>
    string Titles(string promotion)
    {
        PromotionalPopupController.Open(promotion);
        Frames(10, seconds: 0.05);
        // A test may open the popup more than once; the last one found belongs to this call.
        var popup = Stage.Roots.SelectMany(root => root.FindAll<PromotionalPopupController>()).Last();
        var (pager, panel, titles) = (popup.Object.FindAll<Pager>().Single(), popup.Object.FindAll<Panel>().Single(), new List<string>());
        // Starts at the page the popup opened with, not at 0. Opened at the last of three pages,
        // it yields one title, which is how "hunt" is checked.
        for (var page = pager.Page; page < pager.Count; page++)
        {
            pager.TurnTo(page);
            titles.Add(panel.Title.Text.Trim());
        }
        return string.Join('|', titles);
    }
}
