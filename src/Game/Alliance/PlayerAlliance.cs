namespace Kelvarn.Player;

using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Quorvel;
using Quorvel.App;
using Quorvel.Extension;

/// <summary>The player in his alliance.</summary>
public sealed class PlayerAlliance
{
    readonly Dictionary<string, PlayerGuildHelpRequest> helpRequests = [];
    IReadOnlyDictionary<string, long> blacklist = new Dictionary<string, long>();
    GuildData? playerGuild;
    GuildApplication? playerApplication;
    PlayerReputation playerReputation = new(0, 0, 0, 0);

    // The accepted application with which he has gone to the alliance, as long as he has it.
    GuildApplication? followed;

    /// <summary>Alliances that want him, by their ids.</summary>
    public IReadOnlyDictionary<string, PlayerGuildInvitation> PlayerInvitations { get; private set; } =
        new Dictionary<string, PlayerGuildInvitation>();

    /// <summary>What he was given and hasn't put away.</summary>
    public IReadOnlyList<PlayerGift> PlayerGuildGift { get; private set; } = [];

    /// <summary>What he asked the others to help with, by the levels of buildings and of research.</summary>
    public IReadOnlyDictionary<string, PlayerGuildHelpRequest> PlayerHelpRequestsByActionKey => helpRequests;

    /// <summary>What he has earned with helping since <see cref="HonorStartPeriod"/>.</summary>
    public int DailyHonor { get; private set; }

    /// <summary>In milliseconds since 1970.</summary>
    public long HonorStartPeriod { get; private set; }

    /// <summary>Players who want to join and on whom he may decide; 0 for members without that right.</summary>
    public int ApplicationCount =>
        GetPlayerMemberData()?.May(TuningGuildPermission.ManageApplications) == true
            ? playerGuild!.Applications.Values.Count(one => one.ExpirationTime > Manager.ServerNowUtc)
            : 0;

    /// <summary>What allies wait for from him: help, and what he has to give.</summary>
    public int WantedHelpCount => GetPlayerGuildData() is { } guild
        ? guild.GuildHelpRequests.Values.Count(request => request.IsOpen) + guild.Donations.Count(Donations.CanGive)
        : 0;

    /// <summary>Alliances that still wait for his answer.</summary>
    public int InvitationCount => PlayerInvitations.Values.Count(one => one.ExpirationTimestamp > Manager.ServerNowUtc);

    static Tables Tables => DefinitionSystem.Instance.Tables;

    /// <summary>None while he is in no alliance, or it isn't known yet.</summary>
    public GuildData? GetPlayerGuildData() => IsPlayerMemberGuild() ? playerGuild : null;

    /// <summary>Where he asks to be let in; none when he doesn't.</summary>
    public GuildApplication? GetPlayerGuildApplication() => playerApplication;

    public PlayerReputation GetPlayerReputationData() => playerReputation;

    /// <summary>A member of his own alliance.</summary>
    public GuildMemberData? GetMemberData(long playerKey) => GetPlayerGuildData()?.Members.GetValueOrDefault(playerKey);

    /// <summary>Himself as a member.</summary>
    public GuildMemberData? GetPlayerMemberData() => Manager.LocalPlayer is { } player ? GetMemberData(player.Key) : null;

    /// <summary>
    /// He stays a member while the session finds his alliance again: else he would seem to leave it and join it anew.
    /// </summary>
    public bool IsPlayerMemberGuild() =>
        Manager.LocalPlayer.Read<GuildTies>().GuildId is { Length: > 0 } && !GuildManager.IsPlayerAlone;

    /// <summary>How often the player may still ask for help of this kind, such as "construction".</summary>
    public int GetAvailableHelpRequestSlot(string helpRequestType)
    {
        var slots = HelpRules.GetSlots(Tables, helpRequestType, PlayerSystem.Instance.PlayerBonuses.Bonuses);
        var now = Manager.ServerNowUtc;
        return Math.Max(
            slots - helpRequests.Values.Count(own => own.RequestType == helpRequestType && own.FinalTime > now), 0);
    }

    /// <summary>Whoever has left an alliance can't come back at once.</summary>
    public bool CanJoin(string guildId) =>
        !blacklist.TryGetValue(guildId, out var left)
        || Manager.ServerNowUtc >= left + (long)TimeUtility.DaysToMilliseconds(Tables.Guild.TuningGuild.RejoinCooldownDays);

    /// <summary>Whoever is invited need not ask.</summary>
    public bool IsInvitedTo(string guildId) => PlayerInvitations.GetValueOrDefault(guildId)?.ExpirationTimestamp > Manager.ServerNowUtc;

    /// <inheritdoc cref="Tables.GetShareOfResearch"/>
    public float? GetShareOfResearch(string treeKey) => Tables.GetShareOfResearch(treeKey, playerReputation.Reputation);

    /// <summary>Reads what the player's own properties say about alliances.</summary>
    public void UpdateGuildPlayerData()
    {
        var player = Manager.LocalPlayer;
        var ties = player.Read<GuildTies>();
        PlayerInvitations = ties.Invitations.ToDictionary(
            entry => entry.Key,
            entry => new PlayerGuildInvitation(entry.Key, entry.Value.InvitedBy, entry.Value.Expiration));
        blacklist = ties.Left;
        PlayerGuildGift = [.. player.Read<GiftPile>().Gifts.Select(entry => PlayerGift.Decode(entry.Key, entry.Value))];
        playerReputation = PlayerReputation.Decode(player.Read<GuildReputation>().Reputation);

        var diary = player.Read<HelpDiary>().Record;
        (DailyHonor, HonorStartPeriod) = (diary.Honor, diary.PeriodStart);
        helpRequests.Clear();
        foreach (var (id, request) in diary.Active)
            helpRequests[request.ActionKey] = PlayerGuildHelpRequest.Decode(id, request);

        playerApplication = ties.Application is { } sent ? GuildApplication.Decode(player!.Key, sent) : null;
        FollowApplication();
    }

    /// <summary>Reads the alliance itself, when the player has one.</summary>
    public void UpdateGuildData() =>
        playerGuild = IsPlayerMemberGuild() && GuildManager.Instance?.GetGuild() is { } guild ? GuildData.Decode(guild) : null;

    /// <summary>Goes to the alliance that has accepted him. One that won't have him after all is asked no more.</summary>
    void FollowApplication()
    {
        if (playerApplication is not { Accepted: true, GuildName: var guild })
        {
            followed = null;
            return;
        }
        if (followed == playerApplication || IsPlayerMemberGuild() || AllianceSystem.Existing is not { } alliances)
            return;
        followed = playerApplication;
        alliances.JoinAlliance(guild, joined =>
        {
            // When only the answer got lost, the next news of him tell whether he has to try again.
            if (Refusal.IsOpen(alliances.EntranceError.Name()))
                followed = null;
            else if (!joined)
                RequestSystem.Instance.RemoveGuildApplication();
        });
    }
}
