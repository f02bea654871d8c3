/*
 * Sends queries, script requests and messages about named areas through Quorvel's Area. Queries
 * and requests report back through one of two callbacks, with the helpers of RequestService
 * sorting success from error. Messages have no callback at all.
 */
namespace XKCore;

using Kelvarn;
using Kelvarn.Documents;
using Quorvel;
using Quorvel.App;

public interface IAreaRequestService
{
    void SendQuery(string name, Point? bounds, Action<Area?>? successCallback, Action<string>? errorCallback);

    void SendRequest(
        string name, string type, IDocument? args, Action<Area?, MsgPackMap?>? successCallback, Action<string>? errorCallback);

    void SendMessage(string name, string type, IDocument? args);
}

/// <summary>What is asked about parts of the world.</summary>
public sealed class AreaRequestService(RequestSystem.QuorvelErrorHandler errorHandler)
    : RequestService(RequestServiceType.Area, errorHandler), IAreaRequestService
{
    /// <summary>Looks once at a region of an area.</summary>
    public void SendQuery(string name, Point? bounds, Action<Area?>? successCallback, Action<string>? errorCallback) =>
        Area.Query(name, bounds, End(name, "Area Query '{0}' completed ok", successCallback, errorCallback).Invoke);

    /// <summary>
    /// The area comes along with the script's reply, and either can be null, so successCallback has
    /// to cope with both.
    /// </summary>
    public void SendRequest(
        string name, string type, IDocument? args, Action<Area?, MsgPackMap?>? successCallback, Action<string>? errorCallback) =>
        Area.ScriptRequest<MsgPackMap>(name, type, args, (area, _, reply, error) =>
        {
            // A success hands over two values, area and reply, so the check is made here with
            // IsDone instead of through End. The callback's third argument isn't passed on.
            if (IsDone(name, "Area Request '{0}' completed ok", error, errorCallback))
                successCallback?.Invoke(area, reply);
        });

    /// <summary>Runs a script that has no reply.</summary>
    public void SendMessage(string name, string type, IDocument? args) => Area.ScriptMessage(name, type, args);
}
