namespace Kelvarn.Systems;

using Kelvarn.Documents;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Quorvel.App;

/// <summary>What the player has seen and done, and changes of the map for tests.</summary>
public sealed partial class RequestSystem
{
    /// <summary>Adds to the service's counts of these events. Nobody answers.</summary>
    public void TrackPlayerEvent(IReadOnlyDictionary<string, int> events) => SendMessage(new TrackPlayerEvents(events));

    public void AnnouncementTrack(string announcementKey, Action<string>? success = null, Action<string>? error = null) =>
        SendRequest(new TrackAnnouncement(announcementKey), success, error ?? onlyLog);

    public void SpawnResource(Coord target, string resourceId) =>
        SendMessage(new SpawnResource(new Tile(target.X, target.Y), resourceId));

    public void OverridePlayer(long playerKey, string baseType) => SendMessage(new OverridePlayer(playerKey, baseType));

    static void SendMessage(IScript script) => Manager.LocalPlayer?.ScriptMessage(script.ScriptName, script);
}
