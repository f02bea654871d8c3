/*
 * Checks the store: when goods are renewed, which packs a buyer is offered, what crates yield, and
 * which store tables are refused. Deal loads a store whose single carousel holds the pack "box",
 * at most two per buyer, under the rules of the test. Buyer describes a player at noon on the
 * first day of Unix time, who has bought and seen nothing; tests vary him by copying. All times
 * are in milliseconds, so the dates in the rules are those of January 1970.
 */
namespace Kelvarn.Tests;

using Kelvarn.Store;
using static Tuning;

public class StoreTests
{
    const long Hour = 3_600_000, Noon = 12 * Hour;

    /// <summary>
    /// The times need not be sorted. A renewal counts from its very moment, so at 12 the previous
    /// one is 12 itself, and after the last one of the day comes the first of the next, at 24.
    /// </summary>
    [Theory]
    [InlineData(13, 12, 24)]
    [InlineData(11.99, 0, 12)]
    [InlineData(12, 12, 24)]
    [InlineData(0, 0, 12)]
    public void New_goods_come_at_their_times_of_day(double now, int previous, int next) => Assert.Equal(
        (previous * Hour, next * Hour), StoreTime.GetRefreshTimes(["12:00", "00:00"], (long)(now * Hour)));

    /// <summary>
    /// Text without a zone is read as UTC and slashes put the month first, whatever the machine is
    /// set to. A given offset is respected: 8:00 at +02:00 is 6:00.
    /// </summary>
    [Theory]
    [InlineData("2026-12-01", "2026-12-01T00:00:00Z")]
    [InlineData("12/01/2026 8:00", "2026-12-01T08:00:00Z")]
    [InlineData("2026-12-01T08:00:00+02:00", "2026-12-01T06:00:00Z")]
    public void A_time_without_a_zone_is_the_same_everywhere(string text, string time) =>
        Assert.Equal(DateTimeOffset.Parse(time, null).ToUnixTimeMilliseconds(), StoreTime.Read(text));

    /// <summary>
    /// The lower level is included, the upper one is not. Two purchases use up the pack only if the
    /// last was made after the offer began at 5:00; one at 4:00 belongs to an earlier run.
    /// </summary>
    [Theory]
    // level, bought, last purchase, is offered
    [InlineData(5, 0, 0, true)]
    [InlineData(9, 0, 0, true)]
    [InlineData(4, 0, 0, false)]
    [InlineData(10, 0, 0, false)]
    [InlineData(5, 2, 6, false)]
    [InlineData(5, 2, 4, true)]
    public void A_pack_is_for_some_levels_and_runs_out(int level, int bought, int hour, bool isOffered)
    {
        var deal = Deal(Map(("start_time", "1970-01-01T05:00Z"), ("end_time", "1970-01-02"), ("min_level", 5), ("max_level", 10)));
        var buyer = Buyer(level) with { Bought = _ => new(bought, hour * Hour) };
        Assert.Equal(isOffered ? ["box"] : [], deal.CalculateActivePacks(buyer).Select(pack => pack.Name));
    }

    [Fact]
    public void An_offer_for_one_player_ends_hours_after_he_first_saw_it()
    {
        var deal = Deal(Map(("end_time", "1970-01-09"), ("popup", Map(("duration_hours", 2f)))));
        var buyer = Buyer(1);
        // Until the buyer has seen the offer, its two hours have not begun and it is not active.
        Assert.Empty(deal.CalculateActivePacks(buyer));
        // One millisecond is left here; after exactly two hours the offer is over.
        Assert.Single(deal.CalculateActivePacks(buyer with { FirstSeen = _ => Noon - 2 * Hour + 1 }));
        Assert.Empty(deal.CalculateActivePacks(buyer with { FirstSeen = _ => Noon - 2 * Hour }));
    }

    [Fact]
    public void What_stands_in_can_be_had_when_there_is_nothing_else()
    {
        var deal = Deal(Map(("end_time", "1970-01-02")), Map(("pack", "tin"), ("type", "default")));
        Assert.Equal(["box"], deal.CalculateActivePacks(Buyer(1)).Select(pack => pack.Name));
        // The end time is exclusive: at 24:00 the box is gone, and the default pack takes its
        // place.
        var later = Buyer(1) with { Now = 24 * Hour };
        Assert.Equal(["tin"], deal.CalculateActivePacks(later).Select(pack => pack.Name));
        Assert.Equal([false, true], deal.AllPacks.Select(pack => StoreDeal.IsForSale(pack, later)));
    }

    [Fact]
    public void Crates_hold_what_their_odds_say()
    {
        var odds = Loaded(("drop_rates", Map(("crate", Map(
            ("gold", Rate(1, 50, 50)), ("tag", Rate(0.25f, 2, 4)), ("never", Rate(0, 1, 1))))))).BundleDropRates.Get("crate")!;
        // Each item comes once with its total, or building the dictionary would fail on a second
        // key. An item with a probability of 0 is missing rather than listed with 0.
        var drawn = odds.Draw(10_000, new Random(7)).ToDictionary(item => item.Id, item => item.Count);
        Assert.Equal(["gold", "tag"], drawn.Keys.Order());
        // A certain item with equal bounds leaves nothing to chance: 10,000 * 50.
        Assert.Equal(500_000, drawn["gold"]);
        // A quarter of them hold three on average.
        Assert.InRange(drawn["tag"], 7_000, 8_000);

        static object Rate(float chance, int min, int max) =>
            Map(("type", "item"), ("probability", chance), ("min", min), ("max", max));
    }

    /// <summary>
    /// The two reasons are tried one at a time: a second shop with the id "steel", then a popup
    /// that is a text instead of a set of rules. The first row has neither and loads.
    /// </summary>
    [Theory]
    [InlineData("oil", null, false)]
    [InlineData("steel", null, true)]
    [InlineData("oil", "now", true)]
    public void A_store_with_two_shops_of_one_name_or_an_offer_without_rules_is_refused(string other, string? popup, bool isRefused)
    {
        var display = popup is null ? Map() : Map(("popup", popup));
        var department = Map(
            ("id", "currency"), ("carousel", new[] { Map(("pack", "box"), ("display", display)) }), ("sub_departments", new[] { Shop("steel"), Shop(other) }));
        var error = Record.Exception(() => Loaded(("store_main", Map(("departments", new[] { department })))));
        Assert.Equal(isRefused, error is not null);

        static object Shop(string id) => Map(("id", id), ("bundles", Array.Empty<object>()));
    }

    /// <summary>
    /// Further packs follow the box in the same carousel, so they compete with it for the buyer.
    /// </summary>
    static StoreDeal Deal(object display, params object[] others) => Loaded(("store_main", Map(("departments", new[]
    {
        Map(
            ("sub_departments", Array.Empty<object>()),
            ("carousel", (object[])[Map(("pack", "box"), ("type", "timed"), ("amount_max", 2), ("display", display)), .. others])),
    })))).StoreMain.Departments[0].Carousel;

    static PackBuyer Buyer(int level) => new(
        Loaded(("store_packs", Map(("box", Map(("cost", Map(("sku", 1)))))))), Noon, level, _ => default, _ => null);
}
