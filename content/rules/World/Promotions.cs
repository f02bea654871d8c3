namespace Kelvarn.Content.Rules;

using System.Globalization;

/// <summary>News that come every year or with every version, and when the store makes known that something costs less.</summary>
static class Promotions
{
    const int Day = 24 * 60;

    /// <summary>How this version calls itself when players read what is new in it.</summary>
    static readonly string version = typeof(Promotions).Assembly.GetName().Version!.ToString(3).Replace('.', '_');

    public static object News()
    {
        var all = new Rows { [$"{version}_post_update"] = Tell("Update", "update", "PlayNow") };
        for (var year = 2026; year < 2038; year++)
        {
            all.Add($"winter_{year}", Between(Tell("Popup", "winter", "PlayNow"), new(year, 12, 1), new(year + 1, 3, 1)));
            all.Add($"summer_{year}", Between(Tell("Popup", "summer", "PlayNow"), new(year, 6, 1), new(year, 9, 1)));
            all.Add($"timetable_{year}", Line("TIMETABLE", new(year, 3, 28), new(year, 4, 1)));
            all.Add($"last_post_{year}", Line("LAST_POST", new(year, 11, 27), new(year, 12, 1)));
            all.Add($"new_year_{year}", Line("NEW_YEAR", new(year, 12, 29), new(year + 1, 1, 1)));
        }
        foreach (var (key, start) in Shop.SaleDays)
            all.Add($"line_{key}", Line("SALE", start, start.AddDays(Shop.SaleLength)));
        return all;
    }

    public static object Banners()
    {
        var all = Events.Banners();
        foreach (var (key, start, headline) in Shop.SaleDays.Select(sale => (sale.Key, sale.Start, "PROMO_SALE"))
            .Concat(Shop.TrainingDays.Select(sale => (sale.Key, sale.Start, "PROMO_TRAINING"))))
        {
            all.Add(key, new Rows()
                .With("type", "sale")
                .With("id", key)
                .With("priority", 1)
                .With("promo_header_localization_key", headline)
                .With("start_time", Write(start))
                .With("time_duration_min", Shop.SaleLength * Day));
        }
        return all;
    }

    static string Write(DateTime time) => time.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>A page with a picture. Its look and its texts go by its name.</summary>
    static Rows Tell(string type, string name, string action)
    {
        var text = $"NEWS_{name.ToUpperInvariant()}";
        return new Rows()
            .With("Type", type)
            .With("Template", $"news_{name}")
            .With("Action", action)
            .With("Slug_Localization_Key", $"{text}_SLUG")
            .With("Headline_Localization_Key", $"{text}_HEADLINE")
            .With("Strapline_Localization_Key", $"{text}_STRAPLINE")
            .With("Body_Localization_Key", $"{text}_BODY")
            .With("Button_Localization_Key", $"{text}_BUTTON")
            .With("Subject_Line_Localization_Key", $"{text}_SUBJECT");
    }

    /// <summary>Runs across the screen once a day, and tells how long it is still true.</summary>
    static Rows Line(string name, DateTime from, DateTime to) => Between(
        new Rows().With("Type", "Marquee").With("Reappear_Hours", 24).With("Headline_Localization_Key", $"NEWS_{name}_HEADLINE"), from, to);

    static Rows Between(Rows news, DateTime from, DateTime to) => news.With("Time_Start", Write(from)).With("Time_End", Write(to));
}
