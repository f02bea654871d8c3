/*
 * Sends the local player's own requests: scripts, lookups of player documents, and entering,
 * leaving and moving in areas. Methods with callbacks first get the player from FindPlayer, which
 * reports the failure when there is none. The generic SendRequest expects replies of a fixed form,
 * with a status and a response, and judges them itself. The overload that takes a map leaves the
 * reading of the reply to its caller. The others pass on the reply through End, which joins log
 * text and callbacks.
 */
namespace XKCore;

using System.Diagnostics.CodeAnalysis;
using Kelvarn;
using Kelvarn.Documents;
using Quorvel;
using Quorvel.App;

/// <summary>
/// The SendRequest overloads differ in what they make of a reply: the first two judge its status,
/// while the last hands over the whole map.
/// </summary>
public interface IPlayerRequestService
{
    void SendMessage(string requestName, IDocument? args);

    void SendRequest(string requestName, IDocument? args, Action? successCallback, Action<string>? errorCallback);

    void SendRequest<T>(
        string requestName, IDocument? args, Func<object?, T> parse, Action<T>? successCallback, Action<string>? errorCallback);

    void Lookup<T>(long playerKey, string type, Func<MsgPackMap?, T> parse, Action<T> onLoad, Action<string>? errorCallback);

    void AreaEnter(
        string area, sbyte layer, Point? location, IDocument? args, Action<MsgPackMap?>? successCallback,
        Action<string>? errorCallback);

    void AreaExit(
        string area, sbyte layer, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback);

    void AreaMove(
        string area, sbyte layer, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback);
}

/// <summary>What the player asks for himself. Before he has logged in, all of it fails as without a connection.</summary>
public sealed class PlayerRequestService(RequestSystem.QuorvelErrorHandler errorHandler)
    : RequestService(RequestServiceType.Player, errorHandler), IPlayerRequestService
{
    /// <summary>
    /// The two entries of a script's reply that the generic SendRequest reads: whether it did what
    /// was asked, and its result or its reason for refusing.
    /// </summary>
    public const string PLAYER_REQUEST_STATUS_KEY = "status";
    public const string PLAYER_REQUEST_RESPONSE_KEY = "response";

    const string Done = "Request '{0}' completed ok";

    /// <summary>Runs a script that has no reply.</summary>
    public void SendMessage(string requestName, IDocument? args) => Manager.LocalPlayer?.ScriptMessage(requestName, args);

    /// <summary>Runs a script of which only matters whether it did what it was asked.</summary>
    public void SendRequest(string requestName, IDocument? args, Action? successCallback, Action<string>? errorCallback)
    {
        // With nobody listening, the request goes out without a handler, and without a player
        // nothing happens. A single callback is enough to take the full way below, where parse
        // ignores the response, so its content can't make the request fail.
        if (successCallback is null && errorCallback is null)
            Manager.LocalPlayer?.ScriptRequest(requestName, args);
        else
            SendRequest<object?>(requestName, args, _ => null, _ => successCallback?.Invoke(), errorCallback);
    }

    /// <param name="parse">Reads what the script answered; nothing when it had nothing to say.</param>
    /// <param name="errorCallback">Gets the service's reason, or the name of the error.</param>
    public void SendRequest<T>(
        string requestName, IDocument? args, Func<object?, T> parse, Action<T>? successCallback, Action<string>? errorCallback)
    {
        if (FindPlayer(requestName, errorCallback, out var player))
            player.ScriptRequest<MsgPackMap>(requestName, args, Answer);

        // Sorts the answer into four ends. An error of the service comes first, whatever the reply
        // holds. Then {status: true, response: 5} gives 5 to parse and its result to
        // successCallback; {status: false, response: "full"} gives "full" to errorCallback; and
        // {status: false} alone fails as REJECTED.
        void Answer(string? script, MsgPackMap? reply, Error error)
        {
            // Needs a value from the start, because Find isn't called when there is no reply.
            MsgPackValue response = default;
            reply?.Find(PLAYER_REQUEST_RESPONSE_KEY, out response);
            if (error != Error.NONE)
            {
                Fail(requestName, error, errorCallback);
            }
            else if (reply?.IsTrue(PLAYER_REQUEST_STATUS_KEY) == true)
            {
                // A true status isn't enough: a response that parse can't read ends as
                // INVALID_DATA, and successCallback isn't called.
                if (TryParse(response.ToObject(), out var value))
                {
                    XKDebug.LogFormat(RequestSystem.RequestSystemTag, Done, requestName);
                    successCallback?.Invoke(value);
                }
                else
                {
                    Fail(requestName, Error.INVALID_DATA, errorCallback);
                }
            }
            else if (response.Type == TypeCode.Empty)
            {
                // Refused without a reason, so the name of a general error has to stand in for it.
                Fail(requestName, Error.REJECTED, errorCallback);
            }
            else
            {
                XKDebug.LogFormat(
                    RequestSystem.RequestSystemTag, "Request '{0}' completed with error: {1}", requestName, response);
                // The script's own words go to the caller, who may show them or compare them. This
                // is a refusal and not a fault of the connection, so it doesn't go through Fail.
                errorCallback?.Invoke(response.ToString());
            }
        }

        // Covers parse alone. An exception thrown by successCallback is outside the try and isn't
        // mistaken for a bad answer.
        bool TryParse(object? response, [MaybeNullWhen(false)] out T value)
        {
            try
            {
                value = parse(response);
                return true;
            }
            catch (Exception fault) when (fault is DocumentException or InvalidCastException)
            {
                // Just these two kinds of exception mean an unfit answer. Others from parse pass
                // through to whoever called Answer.
                XKDebug.LogErrorFormat(
                    RequestSystem.RequestSystemTag, "Request '{0}' has an unfit answer: {1}", requestName, fault.Message);
                value = default;
                return false;
            }
        }
    }

    /// <summary>For scripts whose whole reply the caller reads himself, refusals too.</summary>
    public void SendRequest(
        string requestName, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback)
    {
        // The status entry isn't looked at here, so a refusal without a service error counts as
        // completed, and the caller must check it in the map.
        var end = End(requestName, Done, successCallback, errorCallback);
        if (FindPlayer(requestName, errorCallback, out var player))
            player.ScriptRequest<MsgPackMap>(requestName, args, (_, reply, error) => end(reply, error));
    }

    /// <summary>Asks for one of the documents about any player.</summary>
    public void Lookup<T>(
        long playerKey, string type, Func<MsgPackMap?, T> parse, Action<T> onLoad, Action<string>? errorCallback)
    {
        // Parsing is wrapped into the success handler, so parse and onLoad run one after the other
        // once the document is there. Log and errors name the type, not the player's key.
        if (FindPlayer(type, errorCallback, out var player))
            player.Lookup(playerKey, type, End<MsgPackMap>(
                type, "Player Profile '{0}' successfully loaded", reply => onLoad(parse(reply)), errorCallback));
    }

    public void AreaEnter(
        string area, sbyte layer, Point? location, IDocument? args, Action<MsgPackMap?>? successCallback,
        Action<string>? errorCallback)
    {
        // Logs and failures carry the area's name, as these requests have no name of their own.
        // Invoke fits the handler from End to the delegate type that AreaEnter takes.
        if (FindPlayer(area, errorCallback, out var player))
            player.AreaEnter<MsgPackMap>(
                area, layer, location, args, End(area, "AreaEnter '{0}' completed ok", successCallback, errorCallback).Invoke);
    }

    public void AreaExit(
        string area, sbyte layer, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback)
    {
        // Area and layer together say what is left; there is no location, unlike on entering.
        if (FindPlayer(area, errorCallback, out var player))
            player.AreaExit<MsgPackMap>(
                area, layer, args, End(area, "AreaExit '{0}' completed ok", successCallback, errorCallback).Invoke);
    }

    /// <param name="args">The new location.</param>
    public void AreaMove(
        string area, sbyte layer, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback)
    {
        // The new location travels within args, and null is passed for the parameter before the
        // handler.
        if (FindPlayer(area, errorCallback, out var player))
            player.AreaMove<MsgPackMap>(
                area, layer, args, null, End(area, "AreaMove '{0}' completed ok", successCallback, errorCallback).Invoke);
    }

    /// <summary>
    /// True means that player is set. On false errorCallback has been served through Fail with
    /// GAME_SERVER_UNAVAILABLE, so callers need no else. The player is looked up for each request,
    /// since it can change between two of them.
    /// </summary>
    bool FindPlayer(string request, Action<string>? errorCallback, [NotNullWhen(true)] out LocalPlayer? player)
    {
        player = Manager.LocalPlayer;
        if (player is null)
            Fail(request, Error.GAME_SERVER_UNAVAILABLE, errorCallback);
        return player is not null;
    }
}
