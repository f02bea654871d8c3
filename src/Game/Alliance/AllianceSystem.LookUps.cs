namespace Kelvarn;

using Kelvarn.Alliance;
using Kelvarn.Systems;
using Quorvel;
using Quorvel.App;

// What players can find out about any alliance.
public sealed partial class AllianceSystem
{
    public void GetAllianceName(string allianceId, Action<string> callback, Action? errorCallback = null) =>
        LookUp<MsgPackMap>(allianceId, "public", reply => callback(PublicGuild.Read(reply).Name), errorCallback);

    public void GetAllianceData(string allianceId, Action<GuildData> callback, Action? errorCallback = null) =>
        LookUp<MsgPackMap>(allianceId, "info", reply => callback(GuildData.Decode(reply)), errorCallback);

    /// <param name="callback">Gets the player keys of the members who are here now.</param>
    public void GetOnlineMembers(string allianceId, Action<IReadOnlyList<long>> callback, Action? errorCallback = null) =>
        LookUp<MsgPackList>(
            allianceId,
            "online_members",
            reply => callback([.. reply.Select(key => new MsgPackValue(key).Integer)]),
            errorCallback);

    /// <summary>Whom the player's alliance has invited.</summary>
    public void GetGuildInvitations(
        string allianceId, Action<IReadOnlyList<GuildInvitation>> callback, Action? errorCallback = null) =>
        LookUp<MsgPackMap>(
            allianceId,
            "invites",
            reply => callback(
                [.. (GuildInviteList.Read(reply).Invitees ?? new Dictionary<string, GuildInvitee>())
                    .Select(entry => GuildInvitation.Decode(entry.Key, entry.Value))]),
            errorCallback);

    /// <param name="callback">Gets the ids of those that were found; none when that failed.</param>
    public void SearchAllianceByName(string text, Action<IReadOnlyList<LeaderboardEntry>?> callback) =>
        RequestSystem.Instance.SendRequest(
            new SearchGuilds(text),
            found => callback([.. found.Select(id => new LeaderboardEntry(id, 0, 0, ""))]),
            _ => callback(null));

    /// <param name="callback">Gets none when there is no such alliance.</param>
    public void GetAllianceSummary(string allianceId, Action<AllianceSummary?> callback) =>
        RequestSystem.Instance.SendRequest(new GetGuildSummary(allianceId), callback, _ => callback(null));

    static void LookUp<T>(string allianceId, string type, Action<T> callback, Action? errorCallback) where T : class =>
        Group.Lookup<T>(allianceId, type, (reply, error) =>
        {
            if (error == Error.NONE && reply is not null)
            {
                callback(reply);
                return;
            }
            log.Info("no \"{0}\" of {1}: {2}", type, allianceId, error.Name());
            errorCallback?.Invoke();
        });
}
