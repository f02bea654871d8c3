/*
 * Reads leaderboards: a client looks up one board by name or lists them, by type if it gives one,
 * then asks for a single member or for a stretch of members by rank or by score. These messages
 * only query; none of them submits a score. Replies pair an Error with an optional result, so a
 * receiver must expect null there. The two range requests have the same fields and differ only in
 * whether Start and Finish count ranks or scores.
 */
namespace Quorvel;

using Kelvarn.Wire;

/// <summary>
/// Says what kind of member a LeaderboardEntity stands for, and so which of its two keys to read.
/// It is nullable there, so a reader has to handle null as well as UNKNOWN. The Type of an
/// InfoLeaderboard is a string and unrelated to these values.
/// </summary>
public enum LeaderboardEntityType
{
    /// <summary>
    /// The enum's default value; it gives no hint which key is filled.
    /// </summary>
    UNKNOWN = 0,
    /// <summary>
    /// Read IKey, a long like the player keys elsewhere.
    /// </summary>
    PLAYER = 1,
    /// <summary>
    /// Read SKey, since groups are identified by strings.
    /// </summary>
    GROUP = 2,
    /// <summary>
    /// The entity has no separate key field for areas.
    /// </summary>
    AREA = 3,
}

[Message]
public sealed partial record InfoLeaderboard(
    [Field(1)] string Name,
    [Field(2)] string Type,
    [Field(3)] byte[]? Meta = null,
    [Field(4)] int? Size = null);

/// <summary>
/// A place on a leaderboard: of a player, known by <paramref name="IKey"/>, or of a group, known by
/// <paramref name="SKey"/>.
/// </summary>
[Message]
public sealed partial record LeaderboardEntity(
    [Field(1)] LeaderboardEntityType? Type = null,
    [Field(2)] int? Score = null,
    [Field(3)] int? Rank = null,
    [Field(4)] long? IKey = null,
    [Field(5)] string? SKey = null,
    [Field(6)] byte[]? Profile = null,
    [Field(7)] string? Meta = null,
    [Field(8)] long? BigScore = null);

[Message(CommType.REQ_LEADERBOARD_INFO)]
public sealed partial record ReqLeaderboardInfo([Field(1)] string Name);

[Message(CommType.RSP_LEADERBOARD_INFO)]
public sealed partial record RspLeaderboardInfo([Field(1)] Error Results, [Field(2)] InfoLeaderboard? Info = null);

[Message(CommType.REQ_LEADERBOARD_LIST)]
public sealed partial record ReqLeaderboardList([Field(1)] string? Type = null);

[Message(CommType.RSP_LEADERBOARD_LIST)]
public sealed partial record RspLeaderboardList(
    [Field(1)] Error Results,
    [Field(2)] IReadOnlyList<InfoLeaderboard>? Boards = null);

/// <summary>Asks for one member's place.</summary>
[Message(CommType.REQ_LEADERBOARD_MEMBER_INFO)]
public sealed partial record ReqLeaderboardMemberInfo(
    [Field(1)] string Name,
    [Field(2)] sbyte IncludeProfile,
    [Field(3)] string? SKey = null,
    [Field(4)] long? IKey = null,
    // 1 ranks the lowest score first.
    [Field(5)] sbyte Inverse = 0);

[Message(CommType.RSP_LEADERBOARD_MEMBER_INFO)]
public sealed partial record RspLeaderboardMemberInfo(
    [Field(1)] Error Results,
    [Field(2)] LeaderboardEntity? Entity = null);

[Message(CommType.REQ_LEADERBOARD_MEMBERS_BETWEEN_RANKS)]
public sealed partial record ReqLeaderboardMembersBetweenRanks(
    [Field(1)] string Name,
    [Field(2)] sbyte IncludeProfile,
    // 1 ranks the lowest score first.
    [Field(3)] sbyte Inverse,
    [Field(4)] int Start,
    [Field(5)] int? Finish = null);

[Message(CommType.RSP_LEADERBOARD_MEMBERS_BETWEEN_RANKS)]
public sealed partial record RspLeaderboardMembersBetweenRanks(
    [Field(1)] Error Results,
    [Field(2)] IReadOnlyList<LeaderboardEntity>? Entities = null);

[Message(CommType.REQ_LEADERBOARD_MEMBERS_BETWEEN_SCORES)]
public sealed partial record ReqLeaderboardMembersBetweenScores(
    [Field(1)] string Name,
    [Field(2)] sbyte IncludeProfile,
    // 1 ranks the lowest score first.
    [Field(3)] sbyte Inverse,
    [Field(4)] int Start,
    [Field(5)] int? Finish = null);

[Message(CommType.RSP_LEADERBOARD_MEMBERS_BETWEEN_SCORES)]
public sealed partial record RspLeaderboardMembersBetweenScores(
    [Field(1)] Error Results,
    [Field(2)] IReadOnlyList<LeaderboardEntity>? Entities = null);
