namespace Kelvarn.Missions;

using Kelvarn.Documents;

/// <summary>What a ranking shows of a player or of an alliance beside rank and score.</summary>
[Document]
public sealed partial record RankedProfile(
    [Key("player_name")] string? PlayerName = null,
    [Key("player_commander_key")] string? CommanderKey = null,
    // Of an alliance, or of the player's.
    [Key("guild_name")] string? GuildName = null);

/// <summary>Asks where the player stands in a ranking or, if it ranks alliances, where his alliance does.</summary>
[Script("player_leaderboard_lookup")]
public sealed partial record LookUpRank([Key("leaderboard_name")] string Leaderboard) : IScript<Standing>;

[Document]
public sealed partial record Standing([Key("rank")] int Rank, [Key("score")] int Score);

/// <summary>What a ranking of areas tells of one.</summary>
[Document]
public sealed partial record AreaProfile(
    [Key("area_name")] string Name = "",
    // The map of its ground.
    [Key("area_type")] string Map = "",
    // In milliseconds since 1970.
    [Key("area_creation")] long Creation = 0,
    [Key("area_population")] long Population = 0,
    [Key("top_player")] string TopPlayer = "",
    [Key("top_guilds")] IReadOnlyList<TopGuild>? TopGuilds = null);

[Document]
public sealed partial record TopGuild(
    [Key("guild_name")] string Name = "", [Key("medals")] long Medals = 0, [Key("rank")] int Rank = 0);

/// <summary>When each ranking brings the player something, in milliseconds since 1970, and which of them he follows.</summary>
[Document]
public sealed partial record FollowedRankings(
    [Key("leaderboard_notifications")] IReadOnlyDictionary<string, long>? Times = null,
    [Key("leaderboard_tracked")] string? Tracked = null);

[Script("track_leaderboard")]
public sealed partial record TrackLeaderboard([Key("leaderboard_key")] string Leaderboard) : IScript<string>;

/// <summary>The player knows that his reward is there.</summary>
[Script("clear_leaderboard_notification")]
public sealed partial record ClearLeaderboardNotification([Key("leaderboard_name")] string Leaderboard) : IScript<string>;
