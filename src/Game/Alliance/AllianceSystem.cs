namespace Kelvarn;

using Kelv.Systems;
using Kelvarn.Alliance;
using Kelvarn.Documents;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Miravoll.Logging;
using Quorvel;
using Quorvel.App;
using Quorvel.Extension;

/// <summary>
/// Does what the player wants of alliances. Every operation calls back once. What it changed has reached the player by then, and
/// the screens hear of it by <see cref="PlayerSystem.AllianceChangedEvent"/>.
/// </summary>
public sealed partial class AllianceSystem : SystemComponent<AllianceSystem>
{
    static readonly Logger log = LogManager.GetLogger<AllianceSystem>();

    /// <summary>Finds out anew which alliance the player has, and follows it.</summary>
    public void RegisterDelegates(Action<Error> callback)
    {
        log.Warn("RegisterDelegates");
        GuildManager.Stop(stopped =>
        {
            if (stopped != Error.NONE)
            {
                log.Error("Error on guild manager stop: {0}", stopped.Name());
                callback(stopped);
                return;
            }
            log.Warn("error == Error.NONE");
            GuildManager.Init(started =>
            {
                if (started != Error.NONE)
                    log.Error("Error on guild manager init: {0}", started.Name());
                // It may have changed while nobody listened.
                else if (GuildManager.Instance?.guild is { } guild)
                    PlayerSystem.Existing?.OnGroupUpdated(guild.id);
                callback(started);
            });
        });
    }

    /// <summary>Founds an alliance, which the player is in by then.</summary>
    /// <param name="guild">Made with <see cref="GuildData.Create"/>.</param>
    /// <param name="callback">Whether it worked; if not, why.</param>
    public void CreateAlliance(GuildData guild, Action<bool, string>? callback = null)
    {
        var order = new CreateGuild(
            guild.Name,
            guild.Tag,
            guild.ExternalProfile,
            (int)guild.RecruitmentType,
            guild.Country,
            PlayerSystem.Instance.PlayerLocation.HomeAreaId,
            guild.RecruitmentType == RecruitmentType.Open);
        Ask(answer => GuildManager.Instance?.CreateGuild(order, answer), (reply, error) =>
        {
            NotifyGroupUpdated(GuildManager.Instance?.guildId ?? "");
            callback?.Invoke(error == Error.NONE, error == Error.NONE ? "created!" : ReasonOf(reply, error));
        });
    }

    /// <summary>Changes what the player's alliance tells of itself, and how it takes in players.</summary>
    /// <param name="callback">Whether it worked; if not, why.</param>
    public void UpdateAllianceInfo(
        string allianceId,
        string name,
        string tag,
        string message,
        string country,
        RecruitmentType recruitment,
        Action<bool, string>? callback = null) =>
        Command(new EditGuild(name, tag, message, (int)recruitment, country), callback, allianceId);

    /// <summary>Why the player couldn't join or leave an alliance the last time.</summary>
    public Error EntranceError { get; private set; }

    public void JoinAlliance(string allianceId, Action<bool>? callback = null)
    {
        log.Info("Joining Alliance!!!");
        Ask(answer => GuildManager.Instance?.JoinGuild(allianceId, answer), (_, error) =>
        {
            log.Info("JoinAlliance {0}: {1}", allianceId, error.Name());
            EntranceError = error;
            NotifyGroupUpdated(allianceId);
            callback?.Invoke(error == Error.NONE);
        });
    }

    public void LeaveAlliance(Action<bool, string> callback) => Ask(
        answer => GuildManager.Instance?.LeaveGuild(answer),
        (_, error) =>
        {
            EntranceError = error;
            callback(error == Error.NONE, error == Error.NONE ? "Left" : "Can't Leave");
        });

    public void KickPlayer(long playerKey, Action<bool, string>? callback = null) => Command(new KickMember(playerKey), callback);

    public void PromotePlayer(long playerKey, Action<bool, string>? callback = null) =>
        Command(new PromoteMember(playerKey), callback);

    public void DemotePlayer(long playerKey, Action<bool, string>? callback = null) =>
        Command(new DemoteMember(playerKey), callback);

    public void InvitePlayer(long playerKey, Action<bool, string>? callback = null) =>
        Command(new InvitePlayer(playerKey), callback);

    public void AcceptApplication(long playerKey, Action<bool, string>? callback = null) =>
        Command(new AcceptApplication(playerKey), callback);

    public void RejectApplication(long playerKey, Action<bool, string>? callback = null) =>
        Command(new RejectApplication(playerKey), callback);

    public void GrantGuildHelp(long requestId, Action<bool, string>? callback = null) =>
        Command(new GrantGuildHelp($"{requestId}"), callback);

    /// <summary>Helps with everything that is open.</summary>
    /// <param name="callback">Whether it worked, and with which requests.</param>
    public void GuildHelpAll(Action<bool, IReadOnlyList<string>> callback) => Command(new HelpAll(), (reply, error) => callback(
        error == Error.NONE,
        reply is not null && reply.GetSuccess() ? [.. (reply.GetList("r") ?? []).Select(id => $"{id}")] : []));

    /// <summary>Buys a bonus for all members.</summary>
    public void PurchaseGuildBonus(
        string treeKey, string skillPosition, string buildingType, Action<bool, string>? callback = null) =>
        Command(new PurchaseGuildBonus(treeKey, skillPosition, buildingType), callback);

    public void DisbandGuild(Action<bool, string>? callback = null) => Command(new DisbandGuild(), callback);

    /// <summary>The screens look at the alliance anew.</summary>
    internal static void NotifyGroupUpdated(string allianceId) =>
        Manager.LocalPlayer?.Notify(listener => listener.OnGroupUpdated(allianceId));

    /// <summary>Why an alliance wouldn't do what it was asked for, or what kept the command from it.</summary>
    internal static string WhyNot(MsgPackMap? reply, Error error) => reply?.GetString("r", null) ?? error.Name();

    static void Command(IScript command, Action<bool, string>? callback, string? allianceId = null) => Command(
        command,
        (reply, error) => callback?.Invoke(error == Error.NONE, error == Error.NONE ? "" : WhyNot(reply, error)),
        allianceId);

    static void Command(IScript command, ReqTypeDel<MsgPackMap> answer, string? allianceId = null)
    {
        // He may be in no alliance any more when the answer comes.
        var commanded = allianceId ?? GuildManager.Instance?.guildId ?? "";
        if (GuildManager.Instance is not { guild: not null } guilds)
        {
            answer(null, Error.GROUP_NOT_A_MEMBER);
            return;
        }
        guilds.GuildRequest(command, (reply, error) =>
        {
            if (error == Error.NONE)
                NotifyGroupUpdated(commanded);
            answer(reply, error);
        });
    }

    /// <summary>Nobody founds, joins or leaves anything else while he waits for this.</summary>
    static void Ask(Action<ReqTypeDel<MsgPackMap>> ask, ReqTypeDel<MsgPackMap> answer)
    {
        if (GuildManager.Instance is null)
        {
            answer(null, Error.INVALID_STATE);
            return;
        }
        StateSystem.Existing?.EnableInputBlockerScreen();
        ask((reply, error) =>
        {
            StateSystem.Existing?.DisableInputBlockerScreen();
            answer(reply, error);
        });
    }

    static string ReasonOf(MsgPackMap? reply, Error error) => reply?.GetString("response", null) ?? error.Name();
}
