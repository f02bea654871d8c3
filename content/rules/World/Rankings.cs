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

    static readonly string[] heroes = ["Halberd", "Vesper", "Winter"];

    /// <summary>What the rewards of each are worth beside the others'.</summary>
    static readonly (string Key, int[] Ranks, int Worth)[] tiers =
    [
        ("week_players", many, 4), ("week_alliances", few, 3), ("week_allies", few, 2),
        ("event_players", many, 3), ("event_alliances", few, 2), ("event_allies", few, 1),
    ];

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
        select (RewardOf(tier.Key, rank.Item), Reward(tier.Worth * (tier.Ranks.Length - rank.Index), rank.Index));

    static string RewardOf(string tier, int rank) => $"rank_{tier}_{rank}";

    /// <param name="place">0 for the best.</param>
    static (string, long)[] Reward(int worth, int place) =>
    [
        ("gold", 10 * worth),
        ("speedup_60m", (worth + 2) / 3),
        ("silver_pack_small", (worth + 1) / 2),
        .. place < heroes.Length ? [(Heroes.BlueprintOf(heroes[place]), worth)] : Array.Empty<(string, long)>(),
    ];
}
