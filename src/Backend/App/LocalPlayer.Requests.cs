namespace Quorvel.App;

using Kelvarn.Documents;

// Every action of the game is a script of the service, known by its name, with a document of arguments and one of results.
public sealed partial class LocalPlayer
{
    /// <summary>Runs a script whose reply nobody waits for. What it changes about the player is taken over.</summary>
    public void ScriptRequest(string type, IDocument? args = null) =>
        Protocol.RequestScriptRequest(type, Manager.Driver.Serialize(args), (_, _, player, props, profile, groups, areas, err) =>
        {
            if (err == Error.NONE && Update(player, props, profile, groups, areas))
                OnNotifyUpdate();
        });

    public void ScriptRequest<T>(string type, ReqScriptRequestDel<T>? callback) => ScriptRequest(type, null, callback);

    /// <summary>Runs a script and tells its result. Without a session the callback comes at once, with an error.</summary>
    public void ScriptRequest<T>(string type, IDocument? args, ReqScriptRequestDel<T>? callback)
    {
        if (!Manager.IsOnline)
        {
            callback?.Invoke(type, default, Error.GAME_SERVER_UNAVAILABLE);
            return;
        }
        var bytes = Manager.Driver.Serialize(args);
        Protocol.RequestScriptRequest(type, bytes, (name, data, player, props, profile, groups, areas, err) =>
        {
            if (err != Error.NONE)
            {
                callback?.Invoke(type, default, err);
                return;
            }
            var isChanged = Update(player, props, profile, groups, areas);
            callback?.Invoke(name, Manager.Driver.Deserialize<T>(Category.PLAYER, name, data), Error.NONE);
            if (isChanged)
                OnNotifyUpdate();
        });
    }

    /// <summary>Runs a script that has no reply.</summary>
    public void ScriptMessage(string type, IDocument? args = null) =>
        Protocol.RequestScriptMessage(type, Manager.Driver.Serialize(args));

    public void SetNameRequest(string? name, ReqDel? callback)
    {
        if (!Manager.IsOnline)
        {
            callback?.Invoke(Error.GAME_SERVER_UNAVAILABLE);
            return;
        }
        Protocol.RequestSetName(string.IsNullOrEmpty(name) ? "Default Name" : name, (accepted, err) =>
        {
            if (err == Error.NONE)
                Info = Info with { Name = accepted ?? Info.Name };
            callback?.Invoke(err);
            if (err == Error.NONE)
                OnNotifyUpdate();
        });
    }
}
