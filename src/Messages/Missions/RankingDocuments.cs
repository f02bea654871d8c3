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
