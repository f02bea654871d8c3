namespace Kelvarn.Alliance;

// How players and alliances come together. Times are milliseconds since 1970.

/// <summary>A player whom the alliance has invited.</summary>
/// <param name="InvitedBy">The member who did it.</param>
public sealed record GuildInvitation(long InvitedKey, long InvitedBy, long ExpirationTimestamp)
{
    internal static GuildInvitation Decode(string invited, GuildInvitee invitee) =>
        new(GuildData.KeyOf(invited), invitee.InvitedBy, invitee.Expiration);
}

/// <summary>An alliance that has invited the player.</summary>
/// <param name="GuildName">Its id.</param>
public sealed record PlayerGuildInvitation(string GuildName, long InvitedBy, long ExpirationTimestamp);

/// <summary>A player who asks to be let in.</summary>
/// <param name="GuildName">The id of the alliance.</param>
public sealed record GuildApplication(string GuildName, long PlayerKey, long ExpirationTime, bool Accepted)
{
    const string AcceptedStatus = "accepted";

    internal static GuildApplication Decode(string guildId, long playerKey, GuildApplicant applicant) =>
        new(guildId, playerKey, applicant.Expiration, applicant.Status == AcceptedStatus);

    internal static GuildApplication Decode(long playerKey, SentApplication application) =>
        new(application.GuildId, playerKey, application.Expiration, application.Status == AcceptedStatus);
}
