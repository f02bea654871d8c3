/*
 * Sends scouts out, speeds them up and keeps the player's bookmarks, each through SendRequest.
 * SpeedUpScout may instead leave the work to PlayerSystem during a lesson. Bookmarks belong to the
 * player's home area, which is looked up at each call.
 */
namespace Kelvarn.Systems;

using Kelvarn.Bookmarks;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Quorvel.App;

/// <summary>Scouts, and the places that the player marks on the map.</summary>
public sealed partial class RequestSystem
{
    /// <param name="regionCoord">A region of the fog.</param>
    public void SendScout(Coord regionCoord, string areaId, Action<string>? success = null, Action<string>? errorCallback = null) =>
        SendRequest(new SendScout(regionCoord.X, regionCoord.Y, areaId), success, errorCallback);

    public void ReportScout(string scoutId, Action<string>? success, Action<string>? errorCallback = null) =>
        SendRequest(new ReportScout(scoutId), success, errorCallback);

    public void SpeedUpScout(string scoutId, string inventoryItemKey, int quantity, bool buy, Action<string>? success)
    {
        // The scout of a lesson is known to nobody else.
        if (IsPrepared && !Manager.LocalPlayer.Read<Scouts>().All.ContainsKey(scoutId))
        {
            // Handled by PlayerSystem without a request, so quantity and buy play no part here.
            PlayerSystem.Instance.SpeedUpTutorialScout(scoutId, inventoryItemKey);
            success?.Invoke("ok");
            return;
        }
        SendRequest(new SpeedUpScout(scoutId, new Dictionary<string, int> { [inventoryItemKey] = quantity }, buy), success);
    }

    /// <summary>
    /// The type is sent as its text, so a renamed type would change what the service receives.
    /// </summary>
    public void BookmarkTile(string name, BookmarkData.BookmarkType type, Coord location, Action<string>? success) =>
        SendRequest(new BookmarkTile(location.X, location.Y, name, HomeArea, type.ToString()), success);

    /// <summary>
    /// A place is named by its coordinates and the home area; the bookmark's name isn't needed.
    /// </summary>
    public void DeleteBookmark(Coord location) => SendRequest(new DeleteBookmark(location.X, location.Y, HomeArea));

    static string HomeArea => PlayerSystem.Instance.PlayerLocation.HomeAreaId;
}
