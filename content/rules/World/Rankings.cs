namespace Kelvarn.Content.Rules;

/// <summary>Who is ranked, and what the ranks bring. Weeks begin on Monday; everybody who takes part gets something.</summary>
static class Rankings
{
    const long Week = 7 * 24 * 3600;

    /// <summary>Whom each ranks, and its rewards.</summary>
    static readonly (string Key, string Type, string Tiers, string Text)[] all =
    [
        ("player_power", "player", "week_players", "LEADERBOARD_PLAYERS"),
        ("leaderboard_1_guild", "guild", "week_alliances", "LEADERBOARD_ALLIANCES"),
        ("allies_power", "allies", "week_allies", "LEADERBOARD_ALLIES"),
    ];

    /// <summary>Where tiers begin: after the first three ranks follow wider ones, the last of which has no end.</summary>
    static readonly int[] many = [1, 2, 3, 4, 11, 51, 101], few = [1, 2, 3, 4, 11];

    /// <summary>What the rewards of each are worth beside the others', and whose dog tags its first three ranks bring.</summary>
    static readonly (string Key, int[] Ranks, int Worth, string[] Heroes)[] tiers =
    [
        .. new[] { ("week_players", many, 4), ("week_alliances", few, 3), ("week_allies", few, 2) }
            .Select(week => (week.Item1, week.Item2, week.Item3, (string[])["Halberd", "Vesper", "Winter"])),
        .. from hero in Events.Prizes
           from tier in new[] { (Name: "players", Ranks: many, Worth: 3), (Name: "alliances", Ranks: few, Worth: 2), (Name: "allies", Ranks: few, Worth: 1) }
           select (TierOf(tier.Name, hero), tier.Ranks, tier.Worth, (string[])[hero, hero, hero]),
    ];

    /// <summary>The rewards of an event in which this hero is to be won.</summary>
    public static string TierOf(string ranked, string hero) => $"event_{ranked}_{hero}";

    public static object Table() => BaseTables.Table(all, ranking => ranking.Key, ranking => new Rows()
        .With("time_start", "2024-01-01T00:00:00Z")
        .With("priority", Array.IndexOf(all, ranking) + 1)
        .With("type", "power")
        .With("tier_type", ranking.Tiers)
        .With("time_duration", Week)
        .With("repeat_count", -1)
        .With("Localization_Key", ranking.Text)
        .With("leaderboard_type", ranking.Type));

    public static object Tiers() => BaseTables.Table(tiers, tier => tier.Key, tier => new Rows
    {
        ["tiers"] = tier.Ranks.Index().Select(rank => new Rows
        {
            ["reward"] = RewardOf(tier.Key, rank.Item),
            ["rank_min"] = rank.Item,
            ["rank_max"] = rank.Index + 1 < tier.Ranks.Length ? tier.Ranks[rank.Index + 1] - 1 : 0,
        }).ToList(),
    });

    public static IEnumerable<(string Key, (string, long)[] Output)> Rewards =>
        from tier in tiers
        from rank in tier.Ranks.Index()
        select (RewardOf(tier.Key, rank.Item), Reward(tier.Worth * (tier.Ranks.Length - rank.Index), tier.Heroes.ElementAtOrDefault(rank.Index)));

    static string RewardOf(string tier, int rank) => $"rank_{tier}_{rank}";

    /// <summary>
    /// All of it counts as often as the player's level says. The best player of an event gets about what his base works for in a day, but
    /// who is one of many hardly an hour's work: only a good rank is worth a fight.
    /// </summary>
    static (string, long)[] Reward(int worth, string? hero)
    {
        var packs = (int)Math.Max(1, Math.Pow(worth, 4) / 3_200);
        var (size, count) = packs >= 10 ? ("large", packs / 10) : ("small", packs);
        return
        [
            ("gold", (worth + 1) / 2),
            ("speedup_1m", Math.Max(1, worth * 5 / 12)),
            .. new[] { "oil", "steel", "silver" }.Select(good => ($"{good}_pack_{size}", (long)count)),
            .. hero is null ? Array.Empty<(string, long)>() : [(Heroes.BlueprintOf(hero), (worth + 3) / 4)],
        ];
    }
}
