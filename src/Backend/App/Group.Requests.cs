namespace Quorvel.App;

using System.Diagnostics.CodeAnalysis;
using Kelvarn.Documents;

// What is asked about groups.
public sealed partial class Group
{
    static Protocol.Group Protocol => Manager.Instance.ProtoGroup;

    /// <summary>Follows a group: from now on the service tells of its changes.</summary>
    public static void Register(string? name, ReqDel? callback)
    {
        if (!IsNew(name, callback))
            return;
        Protocol.RequestRegister(name, (_, group, err) =>
        {
            if (err == Error.NONE)
                Followed[name] = new Group(group);
            callback?.Invoke(err);
        });
    }

    /// <summary>Brings in a group that isn't here yet, as it is now.</summary>
    public static void Sync(string? name, ReqDel? callback)
    {
        if (!IsNew(name, callback))
            return;
        Protocol.RequestSync(name, (_, group, err) =>
        {
            if (err == Error.NONE)
            {
                Followed[name] = new Group(group);
                Manager.LocalPlayer?.Notify(listener => listener.OnGroupUpdated(name));
            }
            callback?.Invoke(err);
        });
    }

    /// <summary>Follows a group no longer.</summary>
    public static void Unregister(string? name, ReqDel? callback)
    {
        if (name is null)
            callback?.Invoke(Error.GROUP_DOES_NOT_EXISTS);
        else if (!Followed.ContainsKey(name))
            callback?.Invoke(Error.NONE);
        else if (!Manager.IsOnline)
            callback?.Invoke(Error.NET_NO_CONN);
        else
            Protocol.RequestUnregister(name, (_, _, err) =>
            {
                if (err == Error.NONE)
                    RemoveInstance(name);
                callback?.Invoke(err);
            });
    }

    /// <summary>Founds a group, of which the player is the first member.</summary>
    public static void CreateRequest(string? name, string type, IDocument? args = null) =>
        CreateRequest<object>(name, type, args, null);

    public static void CreateRequest<T>(string? name, string type, ReqTypeDel<T>? callback) =>
        CreateRequest(name, type, null, callback);

    public static void CreateRequest<T>(string? name, string type, IDocument? args, ReqTypeDel<T>? callback)
    {
        if (CanAsk(name, callback))
            Protocol.RequestCreate(name, type, Manager.Driver.Serialize(args), Membership(name, true, callback).Invoke);
    }

    public static void JoinRequest<T>(string? name, ReqTypeDel<T>? callback) => JoinRequest(name, null, callback);

    public static void JoinRequest<T>(string? name, IDocument? args, ReqTypeDel<T>? callback)
    {
        if (CanAsk(name, callback))
            Manager.Instance.ProtoPlayer.RequestGroupJoin(name, Manager.Driver.Serialize(args), Membership(name, true, callback));
    }

    public static void LeaveRequest<T>(string? name, ReqTypeDel<T>? callback) => LeaveRequest(name, null, callback);

    public static void LeaveRequest<T>(string? name, IDocument? args, ReqTypeDel<T>? callback)
    {
        if (CanAsk(name, callback))
            Manager.Instance.ProtoPlayer.RequestGroupLeave(
                name, Manager.Driver.Serialize(args), Membership(name, false, callback));
    }

    /// <summary>Asks for one of the documents about any group, such as "public".</summary>
    public static void Lookup<T>(string? name, string type, ReqTypeDel<T>? callback)
    {
        if (!CanAsk(name, callback))
            return;
        Protocol.RequestProfile(name, type, (data, err) =>
        {
            var profile = err == Error.NONE ? Manager.Driver.Deserialize(Category.GROUP, "profile", data) : null;
            callback?.Invoke(profile is T document ? document : default, err);
        });
    }

    /// <summary>Runs a script of a group, and takes over what it changes about one that is followed.</summary>
    public static void ScriptRequest<T>(string? name, string type, ReqTypeDel<T>? callback) =>
        ScriptRequest(name, type, null, callback);

    /// <param name="callback">Gets the reply of a refusal, too: it may say why.</param>
    public static void ScriptRequest<T>(string? name, string type, IDocument? args, ReqTypeDel<T>? callback)
    {
        if (!CanAsk(name, callback))
            return;
        Protocol.RequestScriptRequest(name, type, Manager.Driver.Serialize(args), (_, group, _, data, err) =>
        {
            if (err == Error.NONE)
                Instance(name)?.Update(group);
            callback?.Invoke(data is null ? default : Manager.Driver.Deserialize<T>(data), err);
        });
    }

    /// <summary>Runs a script of a group that has no reply.</summary>
    public static void ScriptMessage(string? name, string type, IDocument? args = null)
    {
        if (name is not null && Manager.IsOnline)
            Protocol.RequestScriptMessage(name, type, Manager.Driver.Serialize(args));
    }

    public void ScriptRequest<T>(string type, IDocument? args, ReqTypeDel<T>? callback) =>
        ScriptRequest(Name, type, args, callback);

    public void ScriptMessage(string type, IDocument? args = null) => ScriptMessage(Name, type, args);

    /// <summary>
    /// Whether a group is to be fetched. Whoever asks for one that is here, or can't have any, is answered at once.
    /// </summary>
    static bool IsNew([NotNullWhen(true)] string? name, ReqDel? callback)
    {
        if (name is null)
            callback?.Invoke(Error.GROUP_DOES_NOT_EXISTS);
        else if (Followed.ContainsKey(name))
            callback?.Invoke(Error.NONE);
        else if (!Manager.IsOnline)
            callback?.Invoke(Error.NET_NO_CONN);
        else
            return true;
        return false;
    }

    static bool CanAsk<T>([NotNullWhen(true)] string? name, ReqTypeDel<T>? callback)
    {
        if (name is not null && Manager.IsOnline)
            return true;
        callback?.Invoke(default, name is null ? Error.NULL_DATA : Error.INVALID_STATE);
        return false;
    }

    /// <summary>The player has come into a group, or has left it: he knows it before the caller does.</summary>
    static ReqPlayerDataDel Membership<T>(string name, bool isMember, ReqTypeDel<T>? callback) => (_, payload, data, err) =>
    {
        if (err != Error.NONE)
        {
            callback?.Invoke(default, err);
            return;
        }
        if (!isMember)
            RemoveInstance(name);
        Manager.LocalPlayer?.Belong(name, isMember);
        Manager.LocalPlayer?.OnPlayerUpdate(payload);
        callback?.Invoke(Manager.Driver.Deserialize<T>(data), Error.NONE);
    };
}
