/*
 * Holds the info, properties and profile of the game, and passes its events on to listeners.
 * Replies to Sync and ScriptRequest and the service's own updates all go through TakeOver, which
 * calls Update, then answers whoever asked, then notifies. Update can also be called directly, and
 * then no listener hears of it. Manager.Instance must be there before a Game is created, as the
 * protocol is taken from it at once.
 */
namespace Quorvel.App;

using Kelvarn.Documents;
using Quorvel.Utils;
using Convert = Quorvel.Utils.Convert;

public interface IGameDelegate
{
    /// <param name="time">When or in how long: the service knows.</param>
    void OnGameShuttingDown(string reason, long time);

    void OnGameUpdated(Game game);

    /// <summary>An event that a script sends to all players.</summary>
    void OnGameDispatch(string type, object? data);

    void OnGameAnnouncement(string text);
}

/// <summary>The state that all players share.</summary>
public sealed class Game : Notifier<IGameDelegate>, Protocol.IGameDelegate, IPropertyOwner
{
    readonly Protocol.Game protocol = Manager.Instance.ProtoGame;
    /// <summary>
    /// Null until the first properties arrive; later ones are worked into it by SetProps.
    /// </summary>
    Dictionary<string, object>? gameProps;

    public Game() => protocol.Register(this);

    /// <summary>
    /// Registers with the protocol first, then takes over the first state without notifying.
    /// </summary>
    public Game(InfoGame? info, byte[]? props, byte[]? profile) : this() => Update(info, props, profile);

    public InfoGame? Info { get; private set; }

    public object? Profile { get; private set; }

    public string? Version { get; set; }

    /// <summary>
    /// Hands out the dictionary itself, not a copy, so a caller who changes it changes the game's
    /// state.
    /// </summary>
    public Dictionary<string, object>? GetProperties() => gameProps;

    /// <summary>
    /// A profile of another kind, or none, gives the default of T: null for a class, 0 for an int.
    /// </summary>
    public T? GetProfile<T>() => Profile is T profile ? profile : default;

    /// <summary>Takes over what is given.</summary>
    /// <returns>Whether anything was.</returns>
    public bool Update(InfoGame? info, byte[]? props, byte[]? profile)
    {
        // What isn't given stays as it was, so a message may carry just the part that changed.
        Info = info ?? Info;
        SetProps(props);
        // A profile replaces the old one as a whole, unlike properties. One that can't be read
        // leaves Profile null.
        if (profile is not null)
            Profile = Manager.Driver.Deserialize(Category.GAME, "profile", profile);
        // Tells whether something was given, not whether it differs: the same info sent twice
        // gives true both times, and so does an empty array.
        return (info ?? props ?? (object?)profile) is not null;
    }

    public void SetProps(byte[]? bytes)
    {
        // Null means no news and keeps the properties. Otherwise the first bytes start from an
        // empty dictionary, and later ones from what is there.
        if (bytes is not null)
            gameProps = Convert.ProcessPropsMap(gameProps ?? [], Convert.ToProps(bytes));
    }

    /// <summary>Asks how everything is now.</summary>
    public void Sync(ReqDel? callback) =>
        protocol.RequestInfo((info, props, profile, err) => TakeOver(info, props, profile, () => callback?.Invoke(err)));

    /// <summary>Runs a script that serves all players, and takes over what it changes.</summary>
    public void ScriptRequest(string type, IDocument? args = null) => ScriptRequest<object>(type, args, null);

    public void ScriptRequest<T>(string type, ReqScriptRequestDel<T>? callback) => ScriptRequest(type, null, callback);

    /// <summary>
    /// The state is taken over even without a callback or when err is set; the results are only
    /// deserialized when there is a callback.
    /// </summary>
    public void ScriptRequest<T>(string type, IDocument? args, ReqScriptRequestDel<T>? callback) =>
        protocol.RequestScriptRequest(type, Manager.Driver.Serialize(args), (answered, results, info, props, profile, err) =>
            TakeOver(info, props, profile, () =>
            {
                // The name that comes back goes before the one asked for, and also tells the
                // driver which document it reads. Without one, type is used.
                var name = answered ?? type;
                callback?.Invoke(name, Manager.Driver.Deserialize<T>(Category.GAME, name, results), err);
            }));

    /// <summary>Runs a script that has no reply.</summary>
    public void ScriptMessage(string type, IDocument? args = null) =>
        protocol.RequestScriptMessage(type, Manager.Driver.Serialize(args));

    /// <summary>Asks for one of the documents about the game.</summary>
    public void ProfileRequest(string type, ReqObjectDel callback) => ProfileRequest<object>(type, callback.Invoke);

    /// <summary>
    /// The driver gets the type with a prefix: "public" is read as "profile_public". The callback
    /// is called on an error too, with whatever data came along.
    /// </summary>
    public void ProfileRequest<T>(string type, ReqTypeDel<T> callback) => protocol.RequestProfile(type, (data, err) =>
        callback(Manager.Driver.Deserialize<T>(Category.GAME, $"profile_{type}", data), err));

    public void OnGameShuttingDown(string msg, long time) => Notify(listener => listener.OnGameShuttingDown(msg, time));

    public void OnGameAnnouncement(string msg) => Notify(listener => listener.OnGameAnnouncement(msg));

    public void OnGameDispatch(string type, byte[]? data)
    {
        // Read once, before Notify, so the listeners share one object.
        var document = Manager.Driver.Deserialize(Category.GAME, type, data);
        Notify(listener => listener.OnGameDispatch(type, document));
    }

    public void OnGameUpdate(InfoGame? info, byte[]? props, byte[]? data) => TakeOver(info, props, data, null);

    /// <summary>Whoever asked hears first, then the listeners.</summary>
    void TakeOver(InfoGame? info, byte[]? props, byte[]? profile, Action? answer)
    {
        // Must come before the answer, so that a callback which reads the game finds the new
        // state.
        var isChanged = Update(info, props, profile);
        answer?.Invoke();
        if (isChanged)
            Notify(listener => listener.OnGameUpdated(this));
    }
}
