/*
 * Sends the player's orders for squads and trucks, and reads what another player has under way.
 * Orders become a request document each and go through SendRequest, or through SendCratesRequest
 * where the caller is to get crate rewards. Reading goes another way: LoadPlayerConvoys looks up
 * the other player's "convoys" document on the local player and decodes it here. Nothing is kept
 * between calls; results reach the caller by callback alone.
 */
namespace Kelvarn.Systems;

using Kelvarn.Convoys;
using Kelvarn.Crates.Serialization;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Quorvel;
using Quorvel.App;

/// <summary>Squads and trucks on the map.</summary>
public sealed partial class RequestSystem
{
    public void ClaimConvoy(
        string areaId, string convoyId, Action<CrateRewards> successCallback, Action<string>? callbackError = null) =>
        SendCratesRequest(new ClaimConvoy(areaId, convoyId), successCallback, callbackError);

    public void ClaimAllConvoys(Action<CrateRewards> successCallback, Action<string>? callbackError = null) =>
        SendCratesRequest(new ClaimAllConvoys(), successCallback, callbackError);

    /// <summary>Pays for a squad to be there at once.</summary>
    public void InstantClaimConvoy(
        string areaId, string convoyId, Action<string>? successCallback, Action<string>? callbackError = null) =>
        SendRequest(new InstantClaimConvoy(areaId, convoyId), successCallback, callbackError);

    /// <summary>
    /// The single item travels as a map from item key to amount: key "a" with quantity 3 becomes {
    /// a: 3 }. A null itemKey throws while that map is built, before anything is sent.
    /// </summary>
    public void SpeedupConvoy(
        string areaId,
        string convoyId,
        string itemKey,
        int quantity,
        bool buy,
        Action<string>? successCallback,
        Action<string>? errorCallback = null) =>
        SendRequest(
            new SpeedUpConvoy(areaId, convoyId, new Dictionary<string, int> { [itemKey] = quantity }, buy), successCallback, errorCallback);

    /// <summary>Sends a truck to a field.</summary>
    public void SendMobilization(Coord target, Action<string>? success, Action<string>? errorCallback = null) =>
        SendRequest(new SendMobilization(new Tile(target.X, target.Y)), success, errorCallback);

    public void ReceiveMobilization(string mobilizationId) => SendRequest(new ReceiveMobilization(mobilizationId));

    /// <summary>
    /// Names the truck by its field alone, whereas SpeedUpMobilization needs the mobilization's id
    /// as well.
    /// </summary>
    public void CancelMobilization(Coord target) => SendRequest(new CancelMobilization(target.X, target.Y));

    public void SpeedUpMobilization(
        Coord target, string mobilizationId, string inventoryItemKey, int quantity, bool buy, Action<string>? success) =>
        SendRequest(
            new SpeedUpMobilization(
                target.X, target.Y, mobilizationId, new Dictionary<string, int> { [inventoryItemKey] = quantity }, buy),
            success);

    /// <summary>Has the mail sent that tells what a squad brings from a war depot.</summary>
    public void RequestWarDepotMiningReport(string areaId, string convoyId) =>
        SendRequest(new RequestWarDepotMiningReport(areaId, convoyId), errorCallback: onlyLog);

    /// <summary>Asks whom and what a player has on his way in an area.</summary>
    public static void LoadPlayerConvoys(
        long playerKey, string areaId, Action<IReadOnlyList<Convoy>> playerConvoys, Action<Error> errorCallback)
    {
        if (Manager.LocalPlayer is not { } player)
        {
            // Without a local player there is nothing to do the lookup on, so the caller hears of
            // it at once, before this method returns.
            errorCallback(Error.GAME_SERVER_UNAVAILABLE);
            return;
        }
        player.Lookup<MsgPackMap>(playerKey, "convoys", (profile, error) =>
        {
            if (error != Error.NONE || profile is null)
            {
                errorCallback(error);
                return;
            }
            // Yields null when the document has no areas, or none under areaId.
            var journeys = SeenJourneys.Read(profile).Areas?.GetValueOrDefault(areaId)?.All;
            // A player with nothing in that area gives an empty list, not an error. The key of
            // each journey is passed to Decode beside its value, and isOwn is false because the
            // lookup is for another player's key.
            playerConvoys([.. (journeys ?? new Dictionary<string, Journey>()).Select(journey =>
                Convoy.Decode(areaId, journey.Key, journey.Value, isOwn: false))]);
        });
    }
}
