namespace Kelvarn.Alliance;

using Quorvel.App;

/// <summary>What a member asks the others to help with. Times are milliseconds since 1970.</summary>
/// <param name="RequestType">Such as <see cref="ConstructionRequestType"/>.</param>
/// <param name="ActionKey">What it is about, such as the level of a building.</param>
/// <param name="MaxContributions">How many may help.</param>
/// <param name="Backers">Those who have.</param>
public sealed record GuildHelpRequest(
    long RequestId,
    long PlayerKey,
    string RequestType,
    string ActionKey,
    long Timestamp,
    long ExpirationTimestamp,
    int MaxContributions,
    IReadOnlyList<long> Backers)
{
    public const string ResearchRequestType = "research";
    public const string ConstructionRequestType = "construction";
    public const string ScoutingRequestType = "scouting";

    /// <summary>Whether the player can still help.</summary>
    public bool IsOpen =>
        Manager.LocalPlayer is { } player
        && player.Key != PlayerKey
        && Manager.ServerNowUtc < ExpirationTimestamp
        && Backers.Count < MaxContributions
        && !Backers.Contains(player.Key);

    internal static GuildHelpRequest Decode(string id, HelpRequest request) => new(
        GuildData.KeyOf(id),
        request.PlayerKey,
        request.Type,
        request.ActionKey,
        request.Timestamp,
        request.Expiration,
        request.MaxContributions,
        request.Backers);
}

/// <summary>What the player himself asked for help with, as he keeps it.</summary>
/// <param name="FinalTime">When it will be done without more help, in milliseconds since 1970.</param>
/// <param name="ActionId">Such as the building that is raised.</param>
public sealed record PlayerGuildHelpRequest(long RequestId, string RequestType, long FinalTime, string ActionKey, long ActionId)
{
    internal static PlayerGuildHelpRequest Decode(string id, OwnHelpRequest request) =>
        new(GuildData.KeyOf(id), request.Type, request.FinalTime, request.ActionKey, request.ActionId);
}
