namespace Kelvarn.Content.Rules;

/// <summary>
/// What players get for coming back, a parcel each day. The goods in it are about an hour's work of the base that somebody has by then,
/// so each week brings more than the one before, until the last comes again and again.
/// </summary>
static class Parcels
{
    /// <summary>How often each day of a week brings what is in its parcel: who keeps coming gets more.</summary>
    static readonly int[] times = [1, 1, 2, 2, 3, 3, 1];

    /// <param name="Packs">Large ones, in each parcel with goods.</param>
    sealed record Week(string Key, string Parcel, int Packs);

    static readonly Week[] later =
        [new("second_week", "daily_second", 1), new("third_week", "daily_third", 2), new("fourth_week", "daily_fourth", 3), new("every_week", "daily", 4)];

    public static IEnumerable<(string Key, (string, long)[] Output)> Rewards =>
    [
        ("daily_first_1", [("speedup_15m", 3)]),
        ("daily_first_2", [("oil_pack_small", 5)]),
        ("daily_first_3", [("steel_pack_small", 5), ("vip_points_100", 1)]),
        ("daily_first_4", [("speedup_60m", 1)]),
        ("daily_first_5", [("gold", 50)]),
        ("daily_first_6", [("silver_pack_small", 10), ("vip_points_100", 1)]),
        // The last day of a week brings a crate.
        ("daily_first_7", [("crate officer", 1)]),
        .. later.SelectMany(week => new (string, (string, long)[])[]
        {
            ($"{week.Parcel}_1", [("oil_pack_large", week.Packs)]),
            ($"{week.Parcel}_2", [("speedup_15m", 2)]),
            ($"{week.Parcel}_3", [("steel_pack_large", week.Packs), ("vip_points_100", 1)]),
            ($"{week.Parcel}_4", [("speedup_60m", 1)]),
            ($"{week.Parcel}_5", [("gold", 20)]),
            ($"{week.Parcel}_6", [("silver_pack_large", week.Packs), ("vip_points_100", 1)]),
            ($"{week.Parcel}_7", [("crate supply", 1)]),
        }),
    ];

    public static object Weeks() => BaseTables.Table(
        [new Week("first_week", "daily_first", 0), .. later],
        week => week.Key,
        week => new Rows
        {
            ["next_streak_key"] = later[Math.Min(Array.IndexOf(later, week) + 1, later.Length - 1)].Key,
            ["reward_time"] = "04:00",
            ["rewards"] = times.Index().Select(day => new Rows
            {
                ["recipe_id"] = $"{week.Parcel}_{day.Index + 1}",
                ["streak_multiplier"] = day.Item,
            }).ToList(),
        });
}
