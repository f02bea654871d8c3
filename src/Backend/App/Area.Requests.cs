namespace Quorvel.App;

using Kelvarn.Documents;

// What is asked about areas. A region or place is a Point, a document, or the bytes of either.
public sealed partial class Area
{
    static Protocol.Area Protocol => Manager.Instance.ProtoArea;

    /// <summary>The names of all areas.</summary>
    public static void RequestList(ReqStringsDel callback) => Protocol.RequestList(callback);

    /// <summary>
    /// Watches a region of an area. Whoever wants to hear what stands there registers inside the callback; it is told right after.
    /// </summary>
    public static void RegisterListener(string name, object? bounds, ReqAreaDel callback) =>
        Protocol.RequestListenerRegister(name, ToBytes("bounds", bounds), Show(name, isWatched: true, callback));

    /// <summary>Looks once at a region, or at all of an area.</summary>
    public static void Query(string name, ReqAreaDel callback) => Query(name, null, callback);

    public static void Query(string name, object? bounds, ReqAreaDel callback)
    {
        if (Manager.IsOnline)
            Protocol.RequestSync(name, ToBytes("bounds", bounds), Show(name, isWatched: false, callback));
        else
            callback(null, Error.GAME_SERVER_UNAVAILABLE);
    }

    /// <summary>Moves the watched region.</summary>
    public static void MoveListener(string name, object? location) =>
        Protocol.RequestListenerUpdate(name, ToBytes("location", location), null);

    /// <summary>Runs a script of an area, and takes over what it changes.</summary>
    public static void ScriptRequest<T>(string name, string type, ReqAreaScriptReqDel<T>? callback) =>
        ScriptRequest(name, type, null, callback);

    public static void ScriptRequest<T>(string name, string type, IDocument? args, ReqAreaScriptReqDel<T>? callback)
    {
        if (!Manager.IsOnline)
        {
            callback?.Invoke(null, type, default, Error.GAME_SERVER_UNAVAILABLE);
            return;
        }
        Protocol.RequestScriptRequest(name, type, Manager.Driver.Serialize(args), (info, props, profile, data, err) =>
        {
            if (err != Error.NONE)
            {
                callback?.Invoke(null, type, default, err);
                return;
            }
            var area = Instance(name);
            if (area is null)
                area = new Area(info, props, profile);
            else
                area.TakeOver(info, props, profile);
            callback?.Invoke(area, type, Manager.Driver.Deserialize<T>(App.Category.AREA, type, data), Error.NONE);
        });
    }

    /// <summary>Runs a script of an area that has no reply.</summary>
    public static void ScriptMessage(string name, string type, IDocument? args = null) =>
        Protocol.RequestScriptMessage(name, type, Manager.Driver.Serialize(args));

    /// <summary>Brings the area up to date. The callback comes after all that its listeners are told.</summary>
    public void Sync(object? bounds, ReqDel? callback) =>
        Protocol.RequestSync(Name, ToBytes("bounds", bounds), (info, props, profile, incoming, _, _, err) =>
        {
            if (err == Error.NONE)
            {
                TakeOver(info, props, profile);
                Enter(incoming);
            }
            callback?.Invoke(err);
        });

    /// <summary>Stops watching.</summary>
    public void UnregisterListener(ReqDel? callback)
    {
        var name = Name;
        Protocol.RequestListenerUnregister(name, err =>
        {
            if (err == Error.NONE && Instance(name) is { } area)
            {
                area.NotifyT1(listener => listener.OnAreaDestroyed(area));
                RemoveInstance(name);
            }
            callback?.Invoke(err);
        });
    }

    public void MoveListener(object? location) => MoveListener(Name, location);

    public void ScriptRequest<T>(string type, ReqAreaScriptReqDel<T>? callback) => ScriptRequest(Name, type, callback);

    public void ScriptRequest<T>(string type, IDocument? args, ReqAreaScriptReqDel<T>? callback) =>
        ScriptRequest(Name, type, args, callback);

    public void ScriptMessage(string type, IDocument? args = null) => ScriptMessage(Name, type, args);

    /// <summary>
    /// Makes an area of a reply and then tells what stands in it. It takes the place of the one that is watched under its name.
    /// </summary>
    /// <param name="isWatched">Whether it gets that place also when there is none.</param>
    static Protocol.Area.ReqAreaInfoDel Show(string name, bool isWatched, ReqAreaDel callback) =>
        (info, props, profile, incoming, _, _, err) =>
        {
            if (err != Error.NONE)
            {
                callback(null, err);
                return;
            }
            var area = new Area(info, props, profile);
            if (isWatched || Watched.ContainsKey(name))
                Watched[name] = area;
            callback(area, Error.NONE);
            area.Enter(incoming);
        };
}
