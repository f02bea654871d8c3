namespace Quorvel.Extension;

using Kelvarn;
using Kelvarn.Alliance;
using Kelvarn.Documents;
using Quorvel.App;

public delegate void GuildInited(Error err);

/// <summary>
/// Follows the player's alliance, with the rules that all alliances have, and asks for what needs no alliance yet. It exists from
/// <see cref="Init"/> to <see cref="Stop"/>.
/// </summary>
public sealed class GuildManager : IPlayerGroupDelegate
{
    const string sPackageName = "guild";
    const string sAssetName = "guild";

    bool hasData;
    bool tracked;

    // The service has said that the player is in none, or he has left his own.
    bool isAlone;

    GuildManager() { }

    public static GuildManager? Instance
    {
        get
        {
            if (Existing is null)
                Log.Warning("[Quorvel.Guild] Attempting to access GuildManager without Initing it.");
            return Existing;
        }
    }

    /// <summary>Whether the player's alliance and its rules are known.</summary>
    public static bool isReady => Existing is { hasData: true, tracked: true };

    /// <summary>
    /// Whether it is certain that the player has no alliance. It isn't while that is found out anew, as after a lost connection.
    /// </summary>
    public static bool IsPlayerAlone => Existing is { guild: null, isAlone: true };

    /// <summary>None while the player is in no alliance.</summary>
    public Guild? guild { get; private set; }

    /// <summary>Empty while the player is in no alliance.</summary>
    public string guildId => guild?.id ?? "";

    static GuildManager? Existing => Kelvarn.Game.Current.Find<GuildManager>();

    /// <summary>
    /// Finds out which alliance the player has and begins to follow it. Any earlier one must have been stopped.
    /// </summary>
    public static void Init(GuildInited? callback)
    {
        Log.Warning("[GuildManager] Init");
        if (!Manager.IsOnline)
        {
            Log.Warning("[Quorvel.Guild] Unable to init, not connected");
            callback?.Invoke(Error.NET_NO_CONN);
            return;
        }
        if (Existing is not null)
        {
            Log.Warning("[GuildManager] Instance != null!!!");
            callback?.Invoke(Error.INVALID_STATE);
            return;
        }
        Log.Warning("[GuildManager] new GuildManager");
        var manager = new GuildManager();
        Kelvarn.Game.Current.Set(manager);
        Manager.OnAssetUpdate.Subscribe(manager, manager.HandlePackageUpdated);
        manager.TrackGuildGroup(callback);
        Manager.LocalPlayer?.RegisterPlayerGroup(manager);
    }

    /// <summary>Ends it. When the service won't let go of the alliance, it stays.</summary>
    public static void Stop(ReqDel? callback)
    {
        Log.Warning("[Quorvel.Guild] Stop");
        if (Existing is not { } manager)
        {
            Log.Warning("[Quorvel.Guild] Call callback");
            callback?.Invoke(Error.NONE);
            return;
        }
        Manager.OnAssetUpdate.Unsubscribe(manager);
        Manager.LocalPlayer?.UnregisterPlayerGroup(manager);
        Log.Warning("[Quorvel.Guild] Unregister");
        Group.Unregister(manager.guildId, err =>
        {
            if (err == Error.NONE)
                Kelvarn.Game.Current.Remove(manager);
            else
                Log.Error($"[Quorvel.Guild] Unable to unregister from group: {manager.guildId} with error {err.Name()}");
            callback?.Invoke(err);
        });
    }

    public Guild? GetGuild() => guild;

    public bool IsInGuild() => guild is not null;

    public bool IsInGuild(string guildId) => guild?.id == guildId;

    /// <summary>Founds an alliance, which the player is in by then.</summary>
    public void CreateGuild(CreateGuild guild, ReqTypeDel<MsgPackMap>? callback) =>
        Ask(((IScript)guild).ScriptName, guild, (reply, err) =>
        {
            if (err == Error.NONE && reply?.IsTrue("result") != true)
                err = Error.REJECTED;
            if (err == Error.NONE && reply!.TryGetValue("response", out var response) && response is MsgPackMap created)
            {
                ServerRegister(CreatedGuild.Read(created).Id, registered => callback?.Invoke(reply, registered));
                return;
            }
            err = err == Error.NONE ? Error.INVALID_DATA : err;
            Log.Error($"[Quorvel.Guild] Unable to create guild: {err.Name()}");
            callback?.Invoke(reply, err);
        });

    public void JoinGuild(string guildId, ReqTypeDel<MsgPackMap>? callback) => JoinGuild(guildId, null, callback);

    public void JoinGuild(string guildId, IDocument? args, ReqTypeDel<MsgPackMap>? callback) =>
        Group.JoinRequest<MsgPackMap>(guildId, args, (reply, err) =>
        {
            if (err == Error.NONE && reply?.IsTrue("s") != true)
                err = Error.GROUP_MEMBERSHIP_REJECTED;
            if (err == Error.NONE)
                ServerRegister(guildId, registered => callback?.Invoke(reply, registered));
            else
                callback?.Invoke(reply, err);
        });

    /// <summary>Leaves the player's alliance.</summary>
    public void LeaveGuild(ReqTypeDel<MsgPackMap>? callback) => LeaveGuild(null, callback);

    public void LeaveGuild(IDocument? args, ReqTypeDel<MsgPackMap>? callback)
    {
        var left = guild?.id;
        Group.LeaveRequest<MsgPackMap>(left, args, (reply, err) =>
        {
            if (err != Error.NONE)
            {
                callback?.Invoke(reply, err);
                return;
            }
            Drop();
            Group.Unregister(left, unregistered => callback?.Invoke(reply, unregistered));
        });
    }

    /// <summary>Sends a command to the player's alliance.</summary>
    public void GuildRequest(IScript command, ReqTypeDel<MsgPackMap>? callback) =>
        Group.ScriptRequest(guild?.id, GuildScript.Name, new GuildScript(command), callback);

    public void OnPlayerJoinedGroup(string name) => TrackGuildGroup(null);

    public void OnPlayerLeftGroup(string name)
    {
        if (!IsInGuild(name))
            return;
        Group.Unregister(name, null);
        Drop();
    }

    static void Ask(string script, IDocument args, ReqTypeDel<MsgPackMap> answer)
    {
        if (Manager.LocalPlayer is { } player)
            player.ScriptRequest<MsgPackMap>(script, args, (_, reply, err) => answer(reply, err));
        else
            answer(null, Error.GAME_SERVER_UNAVAILABLE);
    }

    void Drop() => (guild, tracked, isAlone) = (null, false, true);

    void TrackGuildGroup(GuildInited? callback)
    {
        Log.Warning("[GuildManager] TrackGuildGroup");
        Ask(GuildScript.Name, new GuildScript(new GetGuildName()), (reply, err) =>
        {
            if (err != Error.NONE)
            {
                Log.Error($"Unable to track guild groups: {err.Name()}");
                callback?.Invoke(err);
            }
            else if (reply?.IsTrue("s") == true && reply.GetData() is string id)
            {
                Log.Warning("[GuildManager] results.GetSuccess()");
                ServerRegister(id, callback);
            }
            else
            {
                Log.Warning($"Not in guild: {reply?.GetResponse()}");
                isAlone = true;
                callback?.Invoke(Error.NONE);
            }
        });
    }

    void ServerRegister(string id, GuildInited? callback)
    {
        Log.Warning("[GuildManager] ServerRegister");
        Group.Register(id, err =>
        {
            Log.Warning("[GuildManager] Register Callback");
            if (err != Error.NONE)
            {
                Log.Error($"Unable to register guild ({id}): with error {err.Name()}");
                callback?.Invoke(err);
                return;
            }
            // The same one may be registered again, when the player hears twice that he has joined it.
            if (guild is { } before && before.id != id)
                Group.Unregister(before.id, null);
            (guild, tracked) = (new Guild(Group.Instance(id)!), true);
            DownloadPackage(callback);
        });
    }

    void DownloadPackage(GuildInited? callback)
    {
        Log.Warning("[GuildManager] DownloadPackage");
        Assets.Instance.SyncPackageManifestAndAssets(sPackageName, err =>
        {
            if (err == Error.NONE)
            {
                Log.Warning("[GuildManager] DownloadPackage err == Error.NONE");
                using var stream = Assets.Instance.ReadStream(sPackageName, sAssetName);
                if (Manager.Driver.Deserialize<MsgPackMap>(stream) is { } tuning)
                {
                    Guild.UpdateTuning(tuning);
                    hasData = true;
                }
            }
            else
            {
                Log.Warning($"[Quorvel] Unable to load guild tuning package: {err.Name()}");
            }
            callback?.Invoke(err);
        }, null);
    }

    void HandlePackageUpdated(string packageName)
    {
        if (packageName == sPackageName)
            DownloadPackage(null);
    }
}
