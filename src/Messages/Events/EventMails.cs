namespace Kelvarn.Mail;

using Kelvarn.Documents;

/// <summary>What a mail says that brings the reward for a rank.</summary>
[Document]
public sealed partial record RankMail(
    // By the names of the rankings, and in each by the keys of who is ranked.
    [Key("placements")] IReadOnlyDictionary<string, RankMailPlaces> Placements,
    // The player's alliance.
    [Key("mail_key_guild_id")] string Guild = "");

[Document]
public sealed partial record RankMailPlaces([OtherKeys] IReadOnlyDictionary<string, RankMailPlace>? Places = null);

[Document]
public sealed partial record RankMailPlace([Key("rank")] int Rank, [Key("score")] long Score);

/// <summary>What a mail says that brings what somebody didn't take of an event.</summary>
[Document]
public sealed partial record MilestoneMail(
    [Key("event_tuning_key")] string EventId,
    // The highest that he reached.
    [Key("milestones")] int Milestone,
    [Key("points")] long Points);
