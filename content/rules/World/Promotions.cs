namespace Kelvarn.Content.Rules;

using System.Globalization;

/// <summary>News that come every year, and when the store makes known that something costs less.</summary>
static class Promotions
{
    const int Day = 24 * 60;

    /// <summary>The last days of each year, told on a line across the screen.</summary>
    public static object News() => BaseTables.Table(Enumerable.Range(2026, 12), year => $"new_year_{year}", year => new Rows()
        .With("Type", "Marquee")
        .With("Time_Start", Write(new(year, 12, 29)))
        .With("Time_End", Write(new(year + 1, 1, 1)))
        .With("Reappear_Hours", 6)
        .With("Headline_Localization_Key", "NEWS_NEW_YEAR_HEADLINE"));

    public static object Banners()
    {
        var all = Events.Banners();
        foreach (var (key, start) in Shop.SaleDays)
        {
            all.Add(key, new Rows()
                .With("type", "sale")
                .With("id", key)
                .With("priority", 1)
                .With("promo_header_localization_key", "PROMO_SALE")
                .With("start_time", Write(start))
                .With("time_duration_min", Shop.SaleLength * Day));
        }
        return all;
    }

    static string Write(DateTime time) => time.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
}
