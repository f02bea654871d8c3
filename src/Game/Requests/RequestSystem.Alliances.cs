namespace Kelvarn.Systems;

using Kelvarn.Alliance;
using Kelvarn.Documents;
using Quorvel;
using Quorvel.App;
using Quorvel.Extension;

/// <summary>Coming into alliances, and what members decide about each other's ranks.</summary>
public sealed partial class RequestSystem
{
    /// <summary>Asks a closed alliance to be let in.</summary>
    public void SubmitGuildApplication(
        string guildId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new SubmitApplication(guildId), successCallback, errorCallback);

    public void RemoveGuildApplication(Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new RemoveApplication(), successCallback, errorCallback ?? onlyLog);

    /// <summary>Declines an invitation.</summary>
    public void Uninvite(string guildName, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new DeclineInvitation(guildName), successCallback, errorCallback);

    public void CheckAllianceNameAvailability(
        string allianceName, Action<string>? successCallback, Action<string>? errorCallback = null) =>
        SendRequest(new CheckAllianceName(allianceName), successCallback, errorCallback);

    /// <summary>The alliances of the player's area, from one rank to another.</summary>
    public void GetAvailableGuilds(
        int rankStart, int rankEnd, Action<IReadOnlyList<LeaderboardEntry>> success, Action<string>? failure = null) =>
        SendRequest(new GetAvailableGuilds(rankStart, rankEnd), success, failure ?? onlyLog);

    /// <param name="callBack">Gets the name; an empty one when he has no alliance.</param>
    public void GetOtherPlayerAllianceName(long playerKey, Action<string>? callBack) =>
        SendRequest(new GuildQuestion(GuildQuestion.OtherPlayersAlliance, playerKey), callBack, onlyLog);

    /// <summary>A page of all alliances, from 1.</summary>
    /// <param name="callback">Gets their ids, and how many pages there are.</param>
    public static void GetAlliancePage(int page, int pageSize, Action<IReadOnlyList<string>, int> callback)
    {
        var question = new GetGuildsPage(page, pageSize);
        Manager.LocalPlayer?.ScriptRequest<MsgPackMap>(GuildScript.Name, new GuildScript(question), (_, reply, error) =>
        {
            if (error != Error.NONE)
            {
                log.Error("Get All Alliances failed: {0}", error.Name());
                return;
            }
            log.Info("Results of get all getAlliancesPage = {0}", reply?.PrettyPrint());
            var data = reply?.GetMap("d");
            callback([.. data?.GetList("guilds")?.Select(id => $"{id}") ?? []], data?.GetInt("maxPages", 1) ?? 1);
        });
    }

    public void DonateTroops(
        long requesterId, string unitName, long resetTime, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new DonateTroops(requesterId, unitName, resetTime), successCallback, errorCallback);

    public void RequestBlueprints(
        string blueprintId, long level, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new RequestBlueprints(blueprintId, level), successCallback, errorCallback);

    public void DonateBlueprints(
        long requesterId, string blueprintId, long resetTime, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new DonateBlueprints(requesterId, blueprintId, resetTime), successCallback, errorCallback);

    public void KickAllianceMember(long playerKey, Action<string>? callback = null) => SendCommand(new KickMember(playerKey), callback, null);

    /// <summary>Makes another member the leader.</summary>
    public void TransferLeadership(
        long targetPlayerKey, Action<string>? callback = null, Action<string>? errorCallback = null) =>
        SendCommand(new TransferOwnership(targetPlayerKey), callback, errorCallback);

    /// <param name="newRank">The id of a role.</param>
    public void UpdateRole(
        long targetPlayerKey, string newRank, Action<string>? callback = null, Action<string>? errorCallback = null) =>
        SendCommand(new ChangeRole(targetPlayerKey, newRank), callback, errorCallback);

    static void SendCommand(IScript command, Action<string>? callback, Action<string>? errorCallback)
    {
        var fail = errorCallback ?? Refusal.Show;
        if (GuildManager.Instance?.GetGuild() is not { } guild)
        {
            fail(Error.GROUP_NOT_A_MEMBER.Name());
            return;
        }
        guild.GuildCommand(command, (reply, error) =>
        {
            // Also after a refusal: others may have changed what it was about.
            AllianceSystem.NotifyGroupUpdated(guild.id);
            if (error == Error.NONE)
                callback?.Invoke(reply?.PrettyPrint() ?? "");
            else
                fail(AllianceSystem.WhyNot(reply, error));
        });
    }
}
