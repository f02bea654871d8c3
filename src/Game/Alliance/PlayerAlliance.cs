namespace Kelvarn.Player;

using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Quorvel.App;
using Quorvel.Extension;

/// <summary>The player in his alliance.</summary>
public sealed class PlayerAlliance
{
    readonly Dictionary<string, OwnHelpRequest> helpRequests = [];

    /// <summary>Alliances that want him.</summary>
    public int InvitationCount => 0;

    /// <summary>Gifts of his alliance that he hasn't taken.</summary>
    public int GiftCount => 0;

    /// <summary>Players who want to join and on whom he may decide; 0 for members without that right.</summary>
    public int ApplicationCount => 0;

    /// <summary>None while he is in no alliance, or it isn't known yet.</summary>
    public GuildData? GetPlayerGuildData() => null;

    /// <summary>
    /// He stays a member while the session finds his alliance again: else he would seem to leave it and join it anew.
    /// </summary>
    public bool IsPlayerMemberGuild() =>
        Manager.LocalPlayer.Read<GuildTies>().GuildId is { Length: > 0 } && !GuildManager.IsPlayerAlone;

    /// <summary>What he asked the others to help with, by the levels of buildings and of research.</summary>
    public IReadOnlyDictionary<string, OwnHelpRequest> PlayerHelpRequestsByActionKey => helpRequests;

    /// <summary>How often the player may still ask for help of this kind, such as "construction".</summary>
    public int GetAvailableHelpRequestSlot(string helpRequestType)
    {
        var slots = HelpRules.GetSlots(
            DefinitionSystem.Instance.Tables, helpRequestType, PlayerSystem.Instance.PlayerBonuses.Bonuses);
        var now = Manager.ServerNowUtc;
        return Math.Max(slots - helpRequests.Values.Count(own => own.Type == helpRequestType && own.FinalTime > now), 0);
    }

    /// <summary>
    /// How much of a tree's bonuses reaches the player, by his standing; none for a tree that isn't the alliance's.
    /// </summary>
    public float? GetShareOfResearch(string treeKey) => null;

    /// <summary>Reads what the player's own properties say about alliances.</summary>
    public void UpdateGuildPlayerData()
    {
        helpRequests.Clear();
        foreach (var request in Manager.LocalPlayer.Read<HelpDiary>().Record.Active.Values)
            helpRequests[request.ActionKey] = request;
    }

    /// <summary>Reads the alliance itself, when the player has one.</summary>
    public void UpdateGuildData() { }
}
