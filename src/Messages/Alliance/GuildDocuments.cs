namespace Kelvarn.Alliance;

using Kelvarn.Documents;
using Kelvarn.Player;

// Alliances are known by their id, which is also the name of their group. Times are milliseconds since 1970.

/// <summary>How players come into an alliance.</summary>
public enum RecruitmentType
{
    Open = 0,

    /// <summary>Only by invitation, or when an application is accepted.</summary>
    Closed = 1,
}

/// <summary>What an alliance tells of itself, among its properties.</summary>
[Document]
public sealed partial record GuildFacts(
    [Key("guild_name")] string Name,
    [Key("guild_tag")] string Tag,
    [Key("guild_profile_message")] string Message,
    // The key of a country.
    [Key("guild_language")] string Country,
    [Key("guild_area_id")] string AreaId,
    [Key("guild_current_leader")] long LeaderKey,
    [Key("guild_current_leader_name")] string LeaderName,
    [Key("guild_founder_pkey")] long FounderKey,
    [Key("guild_creation_ts")] long CreationTime);

/// <summary>A member as his alliance shows him, in the property that <see cref="PropertyOf"/> names.</summary>
[Document]
public sealed partial record GuildMemberCard(
    [Key("guild_member_name")] string Name,
    [Key("guild_member_role")] string Role,
    [Key("guild_member_reputation")] long Reputation,
    [Key("guild_member_last_active")] long LastActive,
    [Key("guild_member_level")] int Level,
    [Key("guild_member_location")] Tile? Location,
    // The hero who leads his troops.
    [Key("commander_hero")] string CommanderKey)
{
    public static string PropertyOf(long playerKey) => $"guild_member_{playerKey}";
}

/// <summary>Who asks to be let in, by his player key, among the properties of an alliance.</summary>
[Document]
public sealed partial record GuildApplications(
    [Key("guild_applications")] IReadOnlyDictionary<string, GuildApplicant> Applicants);

[Document]
public sealed partial record GuildApplicant([Key("expiration_timestamp")] long Expiration, [Key("status")] string Status);

/// <summary>Whom an alliance has invited, by his player key.</summary>
[Document]
public sealed partial record GuildInvitations([Key("invites")] IReadOnlyDictionary<string, GuildInvitee> Invitees);

[Document]
public sealed partial record GuildInvitee(
    // The member who invited him.
    [Key("pKey")] long InvitedBy,
    [Key("expiration_timestamp")] long Expiration);

/// <summary>The same for a member who asks for them alone.</summary>
[Document]
public sealed partial record GuildInviteList([OtherKeys] IReadOnlyDictionary<string, GuildInvitee>? Invitees);

/// <summary>What a player has to do with alliances, among his properties.</summary>
[Document]
public sealed partial record GuildTies(
    // The id of his own.
    [Key("guildName")] string? GuildId,
    [Key("guild_invitations")] IReadOnlyDictionary<string, ReceivedInvitation> Invitations,
    // When he left others.
    [Key("guilds_blacklist")] IReadOnlyDictionary<string, long> Left,
    [Key("guild_application")] SentApplication? Application = null,
    // When he came into his own. Those who were there before this was noted have 0.
    [Key("guild_joined")] long Joined = 0);

[Document]
public sealed partial record ReceivedInvitation(
    [Key("invited_by")] long InvitedBy, [Key("expiration_timestamp")] long Expiration);

[Document]
public sealed partial record SentApplication(
    [Key("guild_id")] string GuildId, [Key("expiration_timestamp")] long Expiration, [Key("status")] string Status);

/// <summary>An alliance for anybody who asks, with all its properties.</summary>
[Document]
public sealed partial record GuildReport(
    [Key("guild_id")] string Id,
    [Key("guild_recruitment_type")] int Recruitment,
    [Key("member_count")] int MemberCount,
    [OtherKeys] IReadOnlyDictionary<string, MsgPackValue>? Properties = null);

/// <summary>An alliance in a list.</summary>
[Document]
public sealed partial record AllianceSummary(
    [Key("guild_id")] string Id,
    [Key("guild_name")] string Name,
    [Key("guild_tag")] string Tag,
    [Key("member_count")] int MemberCount,
    [Key("guild_language")] string Country,
    [Key("guild_area_id")] string AreaId,
    [Key("guild_recruitment_type")] int Recruitment)
{
    public RecruitmentType Accessibility => (RecruitmentType)Recruitment;
}

/// <summary>The least that everybody may know of an alliance.</summary>
[Document]
public sealed partial record PublicGuild([Key("name")] string Name);

/// <summary>An alliance in a ranking.</summary>
[Document]
public sealed partial record LeaderboardEntry(
    // Its id.
    [Key("key")] string Key, [Key("rank")] long Rank, [Key("score")] long Score, [Key("type")] string Type);

/// <summary>Some of all alliances, by their ids.</summary>
[Document]
public sealed partial record GuildsPage([Key("guilds")] IReadOnlyList<string> Ids, [Key("maxPages")] int PageCount);

/// <summary>What an alliance has put aside, by the names of the goods, among its properties.</summary>
[Document]
public sealed partial record GuildStock([Key("guild_resources")] IReadOnlyDictionary<string, long> Resources);

/// <summary>The bonuses that an alliance has bought, by their places, among its properties.</summary>
[Document]
public sealed partial record GuildStudies([Key("guild_researches")] IReadOnlyDictionary<string, StudiedSkill> Skills);

/// <summary>What allies have sent to the player, by the numbers of the gifts, among his properties.</summary>
[Document]
public sealed partial record GiftPile([Key("guild_gifts")] IReadOnlyDictionary<string, ReceivedGift> Gifts);

[Document]
public sealed partial record ReceivedGift(
    [Key("timestamp")] long Timestamp,
    [Key("source_player")] long SourcePlayer,
    // What the gift is opened as.
    [Key("crate_id")] string CrateId);

/// <summary>A war factory that an alliance holds, with its squads by their numbers.</summary>
[Document]
public sealed partial record GuildWarFactory(
    [Key("location_x")] int X,
    [Key("location_y")] int Y,
    [Key("tuning_key")] string TuningKey,
    [Key("squads")] IReadOnlyDictionary<string, GuildWarFactorySquad> Squads);

[Document]
public sealed partial record GuildWarFactorySquad([Key("arrival_timestamp")] long ArrivalTimestamp);

/// <summary>In which of the player's properties gifts lie, one in each.</summary>
[Document]
public sealed partial record GuildGiftList([Key("guildGiftKeys")] IReadOnlyList<string> Keys);

[Document]
public sealed partial record PlayerGuildGift(
    [Key("crate_id")] string CrateId,
    [Key("gift_key")] long GiftKey,
    [Key("source_player")] long SourcePlayer,
    [Key("timestamp")] long Timestamp,
    [Key("is_anon")] bool IsAnon = true);
