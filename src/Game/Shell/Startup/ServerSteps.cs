namespace Kelvarn.Shell;

using System.Globalization;
using System.Text;
using Kelv.Systems;
using Kelvarn.Backend;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Quorvel;
using Quorvel.App;
using Sonnvik;

/// <summary>Finds the service that belongs to this version of the game, and logs the player in.</summary>
static class ServerSteps
{
    const string DowntimePage = "/downtime.txt";
    const string PlayerKeyPreference = "PlayerKey";

    /// <summary>Seconds over which the bar fills while the log-in is on its way.</summary>
    const float LongestLogIn = 15;
    const float ProgressPeriod = 0.5f;

    /// <summary>What the player reads when a log-in fails; whoever isn't here gets the error's name.</summary>
    static readonly Dictionary<Error, (string Title, string Body)> refusals = new()
    {
        [Error.NET_CONN_FAILED] = ("STARTUP_CONNECTION_ERROR_TITLE", "STARTUP_CONNECTION_ERROR_BODY"),
        [Error.GAME_SERVER_UNAVAILABLE] = ("STARTUP_GAME_ERROR_TITLE", "STARTUP_GAME_ERROR_SERVER_UNAVAILABLE_BODY"),
    };

    public static void SetUp(StartupStep.Run run) => ServiceLocation.Current.Find(address =>
    {
        if (address is null)
        {
            run.End(Error.NET_CONN_FAILED);
            return;
        }
        Get(address.Host, address.Port, DowntimePage, notice =>
        {
            if (Downtime.Read(notice) is not { } downtime)
                FindServer(run, address.Host, address.Port);
            else if (downtime.Title.Length > 0 && downtime.Body.Length > 0)
                PopupSystem.Instance.ShowStandardPopupRaw(downtime.Title, downtime.Body, false, Phrase.Key(PopupSystem.GenericOkCapsKey), run.Fail);
            else
                run.Explain("STARTUP_SERVER_DOWNTIME_STANDARD_TITLE", "STARTUP_SERVER_DOWNTIME_STANDARD_BODY");
        });
    });

    public static void LogIn(StartupStep.Run run)
    {
        var progress = SonnRoutine.StartRoutine(Fill(run));
        if (Manager.IsOnline)
            End(Error.NONE);
        else
            Manager.Start(End);

        void End(Error error)
        {
            SonnRoutine.StopRoutine(progress);
            Log.Info($"CompleteLogin {error.Name()}");
            if (error != Error.NONE)
            {
                Refuse(run, error);
                return;
            }
            Preferences.Current.SetString(PlayerKeyPreference, Manager.Instance.PKey.ToString(CultureInfo.InvariantCulture));
            Preferences.Current.Save();
            run.End(Error.NONE);
        }
    }

    /// <summary>The player's key as it was at the last log-in on this machine.</summary>
    public static string LastPlayerKey => Preferences.Current.GetString(PlayerKeyPreference, Localization.Get("STARTUP_PKEY_DEFAULT"));

    static IEnumerator<Wait> Fill(StartupStep.Run run)
    {
        for (var time = ProgressPeriod; ; time += ProgressPeriod)
        {
            run.Progress(Math.Min(time / LongestLogIn, 1));
            yield return Wait.For(ProgressPeriod);
        }
    }

    static void Refuse(StartupStep.Run run, Error error)
    {
        if (refusals.TryGetValue(error, out var refusal))
            run.Explain(refusal.Title, refusal.Body);
        else if (error == Error.ACCOUNT_USERNAME_TAKEN)
            OfferNewAccount(run);
        else if (error == Error.CLIENT_OUT_OF_DATE)
            VersionSystem.Instance.ShowUpgradePopup();
        else
            PopupSystem.Instance.ShowStandardPopupRaw(
                Phrase.Key("STARTUP_GAME_ERROR_TITLE"), Phrase.Key("STARTUP_GAME_ERROR_UNKNOWN_BODY", error.Name()), false,
                Phrase.Key(PopupSystem.GenericOkCapsKey), run.Fail);
    }

    /// <summary>The account on this machine opens nothing any more. Forgetting it takes two yeses.</summary>
    static void OfferNewAccount(StartupStep.Run run) => PopupSystem.Instance.ShowStandardPopup(
        "STARTUP_ACCOUNT_ERROR_TITLE", "STARTUP_ACCOUNT_ERROR_LOGIN_BODY", dualAction: true,
        okCallback: () => PopupSystem.Instance.ShowStandardPopup(
            "STARTUP_ACCOUNT_ERROR_WARNING_TITLE", "STARTUP_ACCOUNT_ERROR_WARNING_BODY", dualAction: true,
            okCallback: () =>
            {
                Manager.ClearCachedAccount();
                Preferences.Current.DeleteAll();
                run.Fail();
            },
            cancelButtonKey: "GENERIC_TRY_AGAIN_CAPS", cancelCallback: run.Fail),
        cancelButtonKey: "GENERIC_TRY_AGAIN_CAPS", cancelCallback: run.Fail);

    static void FindServer(StartupStep.Run run, string host, int port)
    {
        var page = $"/{VersionSystem.Instance.VersionData.version.Replace('.', '_')}.txt";
        Get(host, port, page, text =>
        {
            if (text?.Trim().Split(',') is not [var server, var game, var stage, ..])
            {
                Log.Error($"[Server] Could not download from: {host}{page}");
                run.End(Error.NET_CONN_FAILED);
                return;
            }
            Log.Info($"[Server] ServerIP: {server}, GameID: {game}, StageID: {stage}");
            if (Manager.IsOnline && !StateSystem.Instance.RequiresReconnection && (Manager.ServerIP, Manager.GameID, Manager.StageID) == (server, game, stage))
            {
                run.End(Error.NONE);
                return;
            }
            StateSystem.Instance.Disconnect(() =>
            {
                (Manager.ServerIP, Manager.GameID, Manager.StageID) = (server, game, stage);
                Manager.AutoReconnect = false;
                run.End(Error.NONE);
            });
        });
    }

    /// <summary>A page's text, or nothing.</summary>
    static void Get(string host, int port, string page, Action<string?> answer) =>
        Quorvel.Transport.Http.Get($"https://{host}", port, page, (data, error) => answer(error == Error.NONE && data is not null ? Encoding.UTF8.GetString(data) : null));
}

/// <summary>What players read while the service is being worked on.</summary>
readonly record struct Downtime(string Title, string Body)
{
    /// <summary>"true", or "true,title,text"; anything else is no downtime.</summary>
    public static Downtime? Read(string? notice)
    {
        var fields = notice?.Trim().Split(',') ?? [];
        if (fields.Length == 0 || !bool.TryParse(fields[0], out var isDown) || !isDown)
            return null;
        return fields.Length > 2 ? new Downtime(fields[1], fields[2]) : new Downtime("", "");
    }
}
