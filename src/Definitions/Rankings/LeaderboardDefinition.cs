namespace Kelvarn.Definitions;

/// <summary>A ranking that starts anew, and pays its rewards, again and again.</summary>
public sealed class LeaderboardDefinition(Row row)
{
    /// <summary>What stands in the key of a ranking of alliances.</summary>
    public const string GuildType = "guild";

    public string Key { get; } = row.Key;

    /// <summary>When its first period began, in seconds since 1970.</summary>
    public double TimeStartSeconds { get; } = TuningTime.ReadSeconds(row.Text("time_start"));

    public int Priority { get; } = row.Int("priority");
    public string Type { get; } = row.Text("type");

    /// <summary>The rewards by rank.</summary>
    public string TierType { get; } = row.Link("tier_type", "leaderboards_tiers");

    public string Prefab { get; } = row.Text("prefab");

    /// <summary>How long a period lasts, in seconds.</summary>
    public long TimeDuration { get; } = row.Long("time_duration");

    /// <summary>After how many periods it is over; -1 when it never is.</summary>
    public int RepeatCount { get; } = row.Int("repeat_count");

    public string LocalizationKey { get; } = row.Text("Localization_Key");
    public string BonusType { get; } = row.Text("bonus_type");

    /// <summary>Whom it ranks: players, alliances or the members of one.</summary>
    public string LeaderboardType { get; } = row.Text("leaderboard_type");

    public long ExtraTimeSeconds { get; } = row.Long("extra_time_secs");

    /// <summary>How long it rests between two periods.</summary>
    public long DownTime { get; } = row.Long("downtime_secs");

    long Start => (long)TimeStartSeconds;

    long Cycle => TimeDuration + DownTime;

    /// <summary>How many periods were over; 0 also before the first.</summary>
    /// <param name="now">In milliseconds since 1970.</param>
    public long GetPeriod(long now) => Cycle == 0 ? 0 : (now / 1000 - Start) / Cycle;

    /// <inheritdoc cref="GetPeriod"/>
    public long GetLeaderboardStartTimestampInSeconds(long now) => Start + Cycle * GetPeriod(now);

    /// <summary>When the period and the pause after it end.</summary>
    /// <inheritdoc cref="GetPeriod"/>
    public long GetLeaderboardEndTimestampInSeconds(long now) => GetLeaderboardStartTimestampInSeconds(now) + Cycle;

    /// <inheritdoc cref="GetPeriod"/>
    public long GetCurrentEndTimeWithExtraTimeInSeconds(long now) => GetLeaderboardEndTimestampInSeconds(now) + ExtraTimeSeconds;

    /// <summary>Whether it still runs, and doesn't only repeat its last period.</summary>
    /// <inheritdoc cref="GetPeriod"/>
    public bool IsActive(long now) => RepeatCount == -1 || now / 1000 < TimeStartSeconds + RepeatCount * Cycle;

    /// <summary>Whether the player can be followed in it.</summary>
    /// <param name="isMember">Whether he is in an alliance.</param>
    public bool IsValid(string trackedKey, bool isMember) =>
        Key == trackedKey && (isMember || !Key.Contains(GuildType, StringComparison.Ordinal));
}
