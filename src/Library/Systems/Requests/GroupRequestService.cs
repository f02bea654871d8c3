/*
 * Sends what a player can ask of groups: creating, joining, leaving, looking up, following and
 * running scripts. Most methods hand the request to Quorvel's Group with a handler from End, which
 * ties the log text and both callbacks together. Joining and leaving first check the local
 * player's membership and may succeed without any request. Lookup handles its answer itself,
 * because it has to parse the reply before passing it on.
 */
namespace XKCore;

using Kelvarn;
using Kelvarn.Documents;
using Quorvel;
using Quorvel.App;

public interface IGroupRequestService
{
    void CreateRequest(
        string name, string type, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback);

    void JoinRequest(string name, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback);

    void LeaveRequest(string name, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback);

    /// <summary>
    /// parse gets the reply as it came, possibly null, and its result goes to onLoad.
    /// </summary>
    void Lookup<T>(string name, string type, Func<MsgPackMap?, T> parse, Action<T> onLoad, Action<string>? errorCallback);

    void Register(string name, Action? successCallback, Action<string>? errorCallback);

    void Unregister(string name, Action? successCallback, Action<string>? errorCallback);

    void SendRequest(
        string name, string type, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback);

    void SendMessage(string name, string type, IDocument? args);
}

/// <summary>What is asked about groups of players.</summary>
public sealed class GroupRequestService(RequestSystem.QuorvelErrorHandler errorHandler)
    : RequestService(RequestServiceType.Group, errorHandler), IGroupRequestService
{
    /// <summary>
    /// The name serves twice, as the group to create and as the text that fills '{0}' in the log.
    /// </summary>
    public void CreateRequest(
        string name, string type, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback) =>
        Group.CreateRequest(name, type, args, End(name, "CreateRequest '{0}' completed ok", successCallback, errorCallback));

    /// <summary>Whoever is in the group already has what he wants.</summary>
    public void JoinRequest(
        string name, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback)
    {
        // Uses the membership known to this client, so a repeated join costs no request.
        if (IsMember(name))
        {
            XKDebug.LogWarningFormat("JoinRequest ignored. Already in group: {0}", name);
            // There was no reply, so the callback gets null; callers must not take a null map for
            // a failure. It also runs before JoinRequest returns, unlike after a real request.
            successCallback?.Invoke(null);
            return;
        }
        Group.JoinRequest(name, args, End(name, "JoinRequest '{0}' completed ok", successCallback, errorCallback));
    }

    /// <summary>Whoever isn't in the group has what he wants, too.</summary>
    public void LeaveRequest(
        string name, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback)
    {
        // The mirror image of JoinRequest: leaving a group one isn't in succeeds at once.
        if (!IsMember(name))
        {
            XKDebug.LogWarningFormat("LeaveRequest ignored. Was not in group: {0}", name);
            // Null again, as no script has answered.
            successCallback?.Invoke(null);
            return;
        }
        Group.LeaveRequest(name, args, End(name, "LeaveRequest '{0}' completed ok", successCallback, errorCallback));
    }

    /// <summary>Asks for one of the documents about any group.</summary>
    public void Lookup<T>(
        string name, string type, Func<MsgPackMap?, T> parse, Action<T> onLoad, Action<string>? errorCallback) =>
        Group.Lookup<MsgPackMap>(name, type, (reply, error) =>
        {
            // The error is checked before parse runs, so parse never sees the reply of a failed
            // lookup.
            if (error != Error.NONE)
            {
                // The failure is reported under the document's type, not the group's name.
                Fail(type, error, errorCallback);
                return;
            }
            XKDebug.LogFormat(
                RequestSystem.RequestSystemTag, "Group Profile '{0}' of type '{1}' successfully loaded", name, type);
            // No error doesn't mean there is a map: parse must be able to take null.
            onLoad(parse(reply));
        });

    /// <summary>From now on the service tells of the group's changes.</summary>
    public void Register(string name, Action? successCallback, Action<string>? errorCallback) =>
        Group.Register(name, End(name, "Group '{0}' successfully registered", successCallback, errorCallback));

    /// <summary>
    /// Ends the updates begun by Register. It doesn't leave the group; that is up to LeaveRequest.
    /// </summary>
    public void Unregister(string name, Action? successCallback, Action<string>? errorCallback) =>
        Group.Unregister(name, End(name, "Group '{0}' successfully unregistered", successCallback, errorCallback));

    /// <summary>
    /// For members' scripts and others alike: membership isn't checked here, unlike when joining or
    /// leaving.
    /// </summary>
    public void SendRequest(
        string name, string type, IDocument? args, Action<MsgPackMap?>? successCallback, Action<string>? errorCallback) =>
        Group.ScriptRequest(name, type, args, End(name, "Group Request '{0}' completed ok", successCallback, errorCallback));

    /// <summary>Runs a script that has no reply.</summary>
    public void SendMessage(string name, string type, IDocument? args) => Group.ScriptMessage(name, type, args);

    /// <summary>
    /// Without a local player this is false. JoinRequest then goes on to the service, while
    /// LeaveRequest succeeds at once.
    /// </summary>
    static bool IsMember(string name) => Manager.LocalPlayer?.IsInGroup(name) == true;
}
