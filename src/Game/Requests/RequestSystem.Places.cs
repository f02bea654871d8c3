/*
 * Finds the area where the player's base belongs, enters it when needed, and sends requests to
 * move the base. GetValidArea runs the "area_assignment" script; its answer names an area and says
 * whether the player must still enter it. If so, Enter does that and reports the place from the
 * entry reply; if not, the assignment itself supplies the place. Each of these paths calls
 * ValidAreaCallback once, with success false on failure. The other methods are plain requests
 * through SendRequest.
 */
namespace Kelvarn.Systems;

using Kelvarn.Documents;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Quorvel;
using Quorvel.App;

/// <param name="areaType">The map of the area.</param>
/// <param name="coord">Where the player's base stands there.</param>
public delegate void ValidAreaCallback(bool success, string areaId, string areaType, Coord coord);

/// <summary>Where the player's base stands.</summary>
public sealed partial class RequestSystem
{
    /// <summary>Asks where the player belongs, and takes him there unless he is there already.</summary>
    public void GetValidArea(bool newAccount, ValidAreaCallback successCallback)
    {
        if (Manager.LocalPlayer is not { } player)
        {
            // Calls back before the method returns, with an empty area id because none is known
            // yet.
            successCallback(false, "", "", default);
            return;
        }
        player.ScriptRequest<MsgPackMap>("area_assignment", new AssignArea(), (_, reply, error) =>
        {
            if (error != Error.NONE)
            {
                Log.Error("Error requesting area assignment: " + error.Name());
                successCallback(false, "", "", default);
            }
            else if (ReadPart<AssignedArea>(reply, "response") is not { } area)
            {
                // ReadPart gives null for a missing reply, a missing "response" and one that isn't
                // a map, so all three end here.
                Log.Error("Error requesting area assignment: the answer names no area");
                successCallback(false, "", "", default);
            }
            else if (reply!.TryGetValue("result", out var mustEnter) && mustEnter is true)
            {
                // Only a boolean true under "result" leads here; a missing value or another type
                // counts as being there already. The reply can't be null, since the branch above
                // has caught that.
                Enter(player, area, successCallback);
            }
            else
            {
                // A missing coordinate becomes 0 by itself: X 12 without Y gives (12, 0).
                successCallback(true, area.AreaId, area.Map, new Coord(area.X ?? 0, area.Y ?? 0));
            }
        });
    }

    public void JoinMap() => SendRequest(new JoinMap(), errorCallback: onlyLog);

    public void RandomRelocate(Action<string>? success = null) => SendRequest(new RandomRelocate(), success);

    public void TargetedRelocate(Coord target, Action<string>? success, Action<string>? errorCallback = null)
    {
        log.Info("[AreaMove] TargetedRelocate to: {0}", target);
        SendRequest(new TargetedRelocate(new Tile(target.X, target.Y)), success, errorCallback);
    }

    /// <summary>Moves the player to another area.</summary>
    public void MigrateServer(string newServerId, Action<string>? successCallback, Action<string>? errorCallback = null) =>
        SendRequest(new MigrateServer(newServerId), successCallback, errorCallback);

    public void ClearPlayerEvictionData(Action<string>? successCallback, Action<string>? errorCallback = null) =>
        SendRequest(new ClearPlayerEvictionData(), successCallback, errorCallback ?? onlyLog);

    /// <summary>
    /// Enters the assigned area and answers the callback that GetValidArea was given.
    /// </summary>
    static void Enter(LocalPlayer player, AssignedArea area, ValidAreaCallback successCallback)
    {
        Log.Info("Requesting entry on area " + area.AreaId);
        // Asks for a place only when both coordinates are known. X 12 without Y sends an empty
        // wish, not (12, 0).
        var wish = area is { X: not null, Y: not null } ? new EnterArea(area.X, area.Y) : new EnterArea();
        player.AreaEnter<MsgPackMap>(area.AreaId, 0, new Point2i(0, 0), wish, (reply, error) =>
        {
            if (error != Error.NONE)
            {
                Log.Error("Error entering area: " + error.Name());
                // Keeps the area id, unlike a failed assignment, so the caller can tell which area
                // couldn't be entered.
                successCallback(false, area.AreaId, "", default);
                return;
            }
            Log.Info("Enter results: " + reply?.PrettyPrint());
            var entered = reply is null ? null : EnteredArea.Read(reply);
            // The place comes from the entry reply, not from the wish. Without a reply or a
            // location it is the default Coord, and success is still reported.
            var coord = entered?.Location is { } tile ? new Coord(tile.X, tile.Y) : default;
            Log.Info($"Player added to area {area.AreaId} in {coord}");
            successCallback(true, area.AreaId, entered?.Map ?? "", coord);
        });
    }

    /// <summary>A document inside a reply; none when the reply has no such document.</summary>
    static T? ReadPart<T>(MsgPackMap? reply, string key) where T : class, IDocument<T> =>
        reply is not null && reply.TryGetValue(key, out var part) && part is MsgPackMap map ? T.Read(map) : null;
}
