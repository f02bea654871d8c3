namespace Kelvarn.Alliance;

using Kelvarn.Documents;

// Requests for help are known by numbers. Times are milliseconds since 1970.

/// <summary>What members of an alliance ask each other to make faster, among its properties.</summary>
[Document]
public sealed partial record GuildHelpRequests([Key("help_requests")] IReadOnlyDictionary<string, HelpRequest> Requests);

[Document]
public sealed partial record HelpRequest(
    [Key("player_id")] long PlayerKey,
    // Such as "construction".
    [Key("request_type")] string Type,
    // What it is about, such as the level of a building.
    [Key("action_key")] string ActionKey,
    [Key("timestamp")] long Timestamp,
    [Key("expiration_timestamp")] long Expiration,
    [Key("max_contributions")] int MaxContributions,
    // Who has helped.
    [Key("backers")] IReadOnlyList<long> Backers)
{
    /// <summary>Whether this member could still help.</summary>
    public bool Needs(long member, long now) =>
        member != PlayerKey && now < Expiration && Backers.Count < MaxContributions && !Backers.Contains(member);
}

/// <summary>The player's own requests and the honour that he earned with helping, among his properties.</summary>
[Document]
public sealed partial record HelpDiary([Key("help_requests")] HelpRecord Record);

[Document]
public sealed partial record HelpRecord(
    // Since the period began.
    [Key("daily_honor")] int Honor,
    [Key("honor_start_period")] long PeriodStart,
    [Key("active")] IReadOnlyDictionary<string, OwnHelpRequest> Active);

[Document]
public sealed partial record OwnHelpRequest(
    [Key("request_type")] string Type,
    [Key("final_time")] long FinalTime,
    [Key("action_key")] string ActionKey,
    // Such as the building that is raised.
    [Key("action_id")] long ActionId);

/// <summary>How much the player has done for his alliance, among his properties.</summary>
[Document]
public sealed partial record GuildReputation([Key("guild_reputation")] Reputation Reputation);

[Document]
public sealed partial record Reputation(
    [Key("reputation")] int Current,
    [Key("permanent_reputation")] int Permanent,
    [Key("last_bonus_timestamp")] long LastBonus = 0,
    [Key("bonuses_received")] int BonusCount = 0);

/// <summary>Helps with one request of another member.</summary>
[Script("grant_guild_help")]
public sealed partial record GrantGuildHelp([Key("request_id")] string RequestId) : IScript<string>;

/// <summary>Helps with everything that is open. The answer has the numbers of the requests.</summary>
[Script("guild_help_all")]
public sealed partial record HelpAll : IScript<IReadOnlyList<string>>;
