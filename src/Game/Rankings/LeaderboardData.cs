namespace Kelvarn.Rankings;

/// <summary>Whom a ranking puts in order.</summary>
public enum LeaderboardType
{
    Player,

    /// <summary>The members of one alliance.</summary>
    Ally,

    /// <summary>Alliances.</summary>
    Guild,
}

/// <summary>What a ranking belongs to, in the order in which players see them.</summary>
public enum LeaderboardEventType
{
    Wardepot,
    Guild,
    Solo,

    /// <summary>No event: it runs all year.</summary>
    None,
}

/// <summary>A ranking as the player knows it.</summary>
/// <param name="Key">Its name at the service.</param>
public sealed record LeaderboardData(string Key, LeaderboardType LeaderboardType)
{
    /// <summary>Some of its places, those around the player's own.</summary>
    public IReadOnlyList<LeaderboardEntriesData> LeaderboardMembersData { get; init; } = [];

    /// <summary>The place of the player or of his alliance; 0 when it isn't among those.</summary>
    public int Rank { get; init; }

    public long Score { get; init; }

    public bool PlayerIsPresentInLeaderboard { get; init; }

    // Of the present period, in seconds since 1970.
    public long StartTimeInSeconds { get; init; }
    public long EndTimeInSeconds { get; init; }
    public long EndTimeWithExtraTimeInSeconds { get; init; }

    /// <summary>The rewards by rank.</summary>
    public string TierType { get; init; } = "";

    /// <summary>Rankings that have it in common are one line of the list.</summary>
    public string GroupingKey { get; init; } = "";

    public bool IsEventLeaderboard { get; init; }
    public LeaderboardEventType EventType { get; init; } = LeaderboardEventType.None;
    public string LocalizationKey { get; init; } = "";

    /// <summary>The key of its row in the tables, or the event.</summary>
    public string DefinitionKey { get; init; } = "";
}

/// <summary>A place in a ranking.</summary>
/// <param name="Name">Of a player or of an alliance.</param>
/// <param name="GuildName">The player's alliance.</param>
/// <param name="ImageName">His commander.</param>
/// <param name="Key">The player; 0 for an alliance.</param>
public sealed record LeaderboardEntriesData(string Name, string GuildName, string ImageName, int Rank, long Score, long Key)
{
    /// <summary>It is the player himself, or his alliance.</summary>
    public bool IsOwn { get; init; }
}

/// <summary>The rankings of players, of alliances and of allies that belong together.</summary>
public sealed class CombinedLeaderboardData
{
    /// <param name="key">The event, or what they are called together.</param>
    public CombinedLeaderboardData(string key) => Key = key;

    /// <param name="isHeader">It is only the headline of those after it.</param>
    public CombinedLeaderboardData(bool isHeader) => IsHeader = isHeader;

    public string Key { get; } = "";

    public bool IsHeader { get; }

    public LeaderboardEventType EventType { get; set; } = LeaderboardEventType.None;

    public bool IsEventLeaderboard { get; set; }

    public LeaderboardData? PlayerLeaderboard { get; private set; }

    public LeaderboardData? GuildLeaderboard { get; private set; }

    public LeaderboardData? AllyLeaderboard { get; private set; }

    /// <summary>The one that speaks for all.</summary>
    public LeaderboardData? DefaultLeaderboard { get; private set; }

    public void AddLeaderboard(LeaderboardData leaderboard)
    {
        switch (leaderboard.LeaderboardType)
        {
            case LeaderboardType.Player:
                PlayerLeaderboard = DefaultLeaderboard = leaderboard;
                return;
            case LeaderboardType.Ally:
                AllyLeaderboard = leaderboard;
                break;
            case LeaderboardType.Guild:
                GuildLeaderboard = leaderboard;
                break;
            default:
                return;
        }
        DefaultLeaderboard ??= leaderboard;
    }
}
