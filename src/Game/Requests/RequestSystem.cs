namespace Kelvarn.Systems;

using Kelv.Systems;
using Kelvarn.Crates.Serialization;
using Kelvarn.Documents;
using Kelvarn.Engine;
using Kelvarn.Player;
using Miravoll.Logging;
using Quorvel;
using Quorvel.App;

/// <summary>
/// Asks the service for whatever the player wants to do. Each subject keeps its requests in a part of this class; a request is
/// the record of its script, and ends with one call of one of its callbacks. What it changed about the player is there by then,
/// but the screens hear of it only afterwards.
/// </summary>
/// <example><c>SendRequest(new UpgradeBuilding(instanceId), successCallback, errorCallback);</c></example>
public sealed partial class RequestSystem : SystemComponent<RequestSystem>
{
    static readonly Logger log = LogManager.GetLogger<RequestSystem>();

    /// <summary>For requests that the player didn't make: he isn't bothered with their failures, which stand in the log.</summary>
    static readonly Action<string> onlyLog = static _ => { };

    int awaited;

    /// <summary>A script ran at the service, or was refused there.</summary>
    public Event<CompletedRequest> OnRequestCompleted { get; } = new();

    /// <summary>Something that was asked for hasn't been answered yet. The answer may open a page.</summary>
    public bool IsAwaitingAnswer => awaited > 0;

    static bool IsInTutorial => TutorialSystem.Existing?.IsActive == true;

    /// <summary>
    /// Until the player is through the main lesson, what it has only prepared for him is unknown to the service: some requests are
    /// answered here. All that is his own, the service has to know.
    /// </summary>
    static bool IsPrepared => IsInTutorial && !PlayerSystem.Instance.PlayerTutorial.IsMainTutorialCompleted;

    /// <summary>For answers that are only texts. Whatever else comes is given as its text.</summary>
    public void SendRequest(
        IScript<string> script, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(script, response => response.ToString(), successCallback, errorCallback);

    /// <param name="errorCallback">
    /// Gets the service's words, or the name of the error that kept the request from it. Without one the player is told what
    /// didn't work, and why.
    /// </param>
    public void SendRequest<T>(IScript<T> script, Action<T>? successCallback, Action<string>? errorCallback = null) =>
        SendRequest(script, script.ReadReply, successCallback, errorCallback);

    public void SendCrateRequest(
        IScript<Crate> script, Action<CrateRewards>? successCallback, Action<string>? errorCallback = null) =>
        SendRequest(script, response => CrateRewards.Decode(script.ReadReply(response)), successCallback, errorCallback);

    /// <summary>For several crates, which come as one.</summary>
    public void SendCratesRequest(
        IScript<IReadOnlyList<Crate>> script, Action<CrateRewards>? successCallback, Action<string>? errorCallback = null) =>
        SendRequest(script, response => CrateRewards.DecodeCrates(script.ReadReply(response)), successCallback, errorCallback);

    void SendRequest<T>(
        IScript script, Func<MsgPackValue, T> parse, Action<T>? successCallback, Action<string>? errorCallback)
    {
        awaited++;
        var fail = errorCallback ?? (error => Refusal.Show(error, script.ScriptName));
        if (Manager.LocalPlayer is { } player)
            player.ScriptRequest<MsgPackMap>(script.ScriptName, script is IBareScript ? null : script, Answer);
        else
            Answer(null, null, Error.GAME_SERVER_UNAVAILABLE);

        void Answer(string? request, MsgPackMap? reply, Error error)
        {
            awaited--;
            if (error != Error.NONE)
            {
                log.Info("Request {0} failed: {1}", script.ScriptName, error.Name());
                fail(error.Name());
                return;
            }
            MsgPackValue response = default;
            reply?.Find("response", out response);
            if (reply is null || !reply.TryGetValue("result", out var result) || result is not true)
            {
                log.Info("Request {0} completed with error: {1}", script.ScriptName, response);
                OnRequestCompleted.Raise(new CompletedRequest(script.ScriptName, false));
                fail(response.ToString());
                return;
            }
            log.Info("Request {0} completed ok", script.ScriptName);
            OnRequestCompleted.Raise(new CompletedRequest(script.ScriptName, true));
            T value;
            try
            {
                value = parse(response);
            }
            catch (Exception fault) when (fault is DocumentException or InvalidCastException)
            {
                log.Error("Request {0} has an unfit answer: {1}", script.ScriptName, fault.Message);
                fail(fault.Message);
                return;
            }
            successCallback?.Invoke(value);
        }
    }
}

/// <param name="Request">The name of the script.</param>
public readonly record struct CompletedRequest(string Request, bool Ok);
