namespace Kelvarn.Shell;

using System.Text;
using Kelv.Systems;
using Kelvarn.Backend;
using Kelvarn.UI;
using Lingrel;
using Quorvel;
using Quorvel.App;
using QVCore;

/// <summary>Finds the service that belongs to this version of the game, unless that says it is down.</summary>
static class ServerStep
{
    const string DowntimePage = "/downtime.txt";

    /// <summary>What that page says when this version can't play in the world.</summary>
    const string WorldIsNewer = "newer";

    public static void SetUp(StartupStep.Run run)
    {
        // The log-in names the time zone.
        NativeTimeZone.ReadAhead();
        ServiceLocation.Current.Find(address =>
        {
            if (address is null)
            {
                run.ExplainService(() => run.End(Error.NET_CONN_FAILED));
                return;
            }
            Get(address.Host, address.Port, DowntimePage, (notice, _) =>
            {
                if (notice == WorldIsNewer)
                    run.Explain("UPGRADE_NEEDED_TITLE", "STARTUP_WORLD_NEWER_BODY");
                else if (Downtime.Read(notice) is not { } downtime)
                    FindServer(run, address.Host, address.Port);
                else if (downtime.Title.Length > 0 && downtime.Body.Length > 0)
                    PopupSystem.Instance.ShowStandardPopupRaw(
                        downtime.Title, downtime.Body, false, Phrase.Key(PopupSystem.GenericOkCapsKey), run.Fail);
                else
                    run.Explain("STARTUP_SERVER_DOWNTIME_STANDARD_TITLE", "STARTUP_SERVER_DOWNTIME_STANDARD_BODY");
            });
        });
    }

    static void FindServer(StartupStep.Run run, string host, int port)
    {
        var page = $"/{VersionSystem.Instance.VersionData.version.Replace('.', '_')}.txt";
        Get(host, port, page, (text, error) =>
        {
            if (text?.Trim().Split(',') is not [var server, var game, var stage, ..])
            {
                Log.Error($"[Server] Error: {error.Name()}\nCould not download from: {host}{page}");
                run.ExplainService(() => run.End(Error.NET_CONN_FAILED));
                return;
            }
            Log.Info($"[Server] ServerIP: {server}, GameID: {game}, StageID: {stage}");
            if (Manager.IsOnline
                && !StateSystem.Instance.RequiresReconnection
                && (Manager.ServerIP, Manager.GameID, Manager.StageID) == (server, game, stage))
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
    public static void Get(string host, int port, string page, Action<string?, Error> answer) =>
        Quorvel.Transport.Http.Get(
            $"https://{host}", port, page,
            (data, error) => answer(error == Error.NONE && data is not null ? Encoding.UTF8.GetString(data) : null, error));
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
