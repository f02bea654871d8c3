/*
 * Lets the player enter, leave and move within areas, and takes over what the service answers.
 * Each action has a form for a result of any kind, which goes through AnyKind to the typed one.
 * That one checks the connection with IsOnline, turns location and arguments into bytes and sends
 * the request with a handler made by Answer.
 */
namespace Quorvel.App;

using Kelvarn.Documents;

// Where the player stands in the world. A location is a Point, or a document in areas whose places are of another kind.
public sealed partial class LocalPlayer
{
    public void AreaEnter(string area, sbyte layer, object? location, IDocument? args, ReqObjectDel? callback) =>
        AreaEnter(area, layer, location, args, AnyKind(callback));

    public void AreaEnter<T>(string area, sbyte layer, object? location, IDocument? args, ReqResultsDel<T>? callback)
    {
        if (IsOnline(callback))
            areaProtocol.RequestEnter(area, layer, ToBytes(location), Manager.Driver.Serialize(args), Answer("enter", callback));
    }

    public void AreaExit(string area, sbyte layer, IDocument? args, ReqObjectDel? callback) =>
        AreaExit(area, layer, args, AnyKind(callback));

    public void AreaExit<T>(string area, sbyte layer, IDocument? args, ReqResultsDel<T>? callback)
    {
        if (IsOnline(callback))
            areaProtocol.RequestExit(area, layer, Manager.Driver.Serialize(args), Answer("exit", callback));
    }

    public void AreaMove(string area, sbyte layer, object? location, IDocument? args, ReqObjectDel? callback) =>
        AreaMove(area, layer, location, args, AnyKind(callback));

    public void AreaMove<T>(string area, sbyte layer, object? location, IDocument? args, ReqResultsDel<T>? callback)
    {
        if (IsOnline(callback))
            areaProtocol.RequestMove(area, layer, ToBytes(location), Manager.Driver.Serialize(args), Answer("move", callback));
    }

    /// <summary>
    /// Null has to stay null, because taking Invoke of a null delegate throws.
    /// </summary>
    static ReqResultsDel<object>? AnyKind(ReqObjectDel? callback) => callback is null ? null : callback.Invoke;

    /// <summary>
    /// Also answers the caller when there is no connection, so whoever gets false must only return;
    /// a second answer would call the callback twice.
    /// </summary>
    static bool IsOnline<T>(ReqResultsDel<T>? callback)
    {
        if (!Manager.IsOnline)
            callback?.Invoke(default, Error.GAME_SERVER_UNAVAILABLE);
        return Manager.IsOnline;
    }

    /// <summary>
    /// A Point writes itself, and anything else goes through the driver. A location that is neither
    /// a Point nor an IDocument, such as a string, fails the cast and throws before anything is
    /// sent. Null passes the cast.
    /// </summary>
    static byte[]? ToBytes(object? location) => location is Point point
        ? point.Serialize()
        : Manager.Driver.Serialize(Category.AREA, "location", (IDocument?)location);

    /// <summary>
    /// Makes the handler for a reply. The type, such as "enter", tells the driver which document of
    /// the AREA category the response is.
    /// </summary>
    Protocol.Area.ReqAreaPlayerDel Answer<T>(string type, ReqResultsDel<T>? callback) =>
        (response, player, props, profile, groups, areas, err) =>
        {
            // On an error nothing of the reply is taken over, and the callback gets the default of
            // T with the error.
            if (err != Error.NONE)
            {
                callback?.Invoke(default, err);
                return;
            }
            // Comes before the callback, so that the caller already sees the player's new groups
            // and areas.
            Update(player, props, profile, groups, areas);
            callback?.Invoke(Manager.Driver.Deserialize<T>(Category.AREA, type, response), Error.NONE);
        };
}
