namespace Kelvarn.Systems;

using Kelvarn.Alliance;
using Kelvarn.Documents;
using Quorvel;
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
                fail(error.Name());
        });
    }
}
