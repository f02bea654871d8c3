/*
 * Sends requests to build, upgrade, empty and fortify structures, and to move platoons in and out
 * of bunkers. BuildingStructure and CollectCurrency first check for what the tutorial has only
 * prepared; if so they answer at once themselves and the service hears nothing. The others pass
 * their ids straight on in a script record, and differ in who learns of the outcome.
 */
namespace Kelvarn.Systems;

using Kelvarn.Base;

/// <summary>The base as older services play it. No screen asks for these any more.</summary>
public sealed partial class RequestSystem
{
    public void BuildingStructure(
        string buildingType, string locationKey, Action<string>? successCallback = null, Action<string>? errorCallback = null)
    {
        // In the prepared case success is called before this method returns, with the location key
        // in place of the service's text. SendRequest is skipped, so OnRequestCompleted isn't
        // raised and IsAwaitingAnswer doesn't change.
        if (IsPrepared)
            successCallback?.Invoke(locationKey);
        else
            SendRequest(new BuildStructure(buildingType, locationKey), successCallback, errorCallback);
    }

    public void UpgradeStructure(
        string instanceId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new UpgradeStructure(instanceId), successCallback, errorCallback);

    public void InstantUpgradeStructure(
        string instanceId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new InstantUpgradeStructure(instanceId), successCallback, errorCallback);

    public void StructureCompleteUpgrade(string buildingKey, Action<string>? successCallback = null) =>
        SendRequest(new StructureCompleteUpgrade(buildingKey), successCallback);

    /// <summary>
    /// Has no callbacks: success is seen only in the log and through OnRequestCompleted, while a
    /// failure goes to Refusal.Show.
    /// </summary>
    public void CancelUpgradeStructure(string instanceId) => SendRequest(new CancelUpgradeStructure(instanceId));

    public void CollectCurrency(string instanceId, Action<string>? success = null)
    {
        if (IsPreparedBuilding(instanceId))
        {
            // Runs before the callback, which then gets a fixed "ok"; the other branch hands on
            // the text that the service answered.
            PlayerSystem.Instance.TutorialCollectCurrency(instanceId);
            success?.Invoke("ok");
        }
        else
        {
            SendRequest(new CollectCurrency(instanceId), success);
        }
    }

    public void FortifyStructure(
        string buildingInstanceId,
        string tankInstanceId,
        Action<string>? successCallback = null,
        Action<string>? errorCallback = null) =>
        SendRequest(new FortifyStructure(buildingInstanceId, tankInstanceId), successCallback, errorCallback);

    public void RemoveStructureFortification(
        string buildingInstanceId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new RemoveStructureFortification(buildingInstanceId), successCallback, errorCallback);

    /// <summary>
    /// The reply is only logged, but a refusal still reaches the player, as no error callback is
    /// given.
    /// </summary>
    public void FortifyBunker(string platoonId, string bunkerId) =>
        SendRequest(new FortifyBunker(platoonId, bunkerId), reply => log.Info(reply));

    public void RemovePlatoonFromBunker(string platoonId, string bunkerId) =>
        SendRequest(new RemovePlatoonFromBunker(platoonId, bunkerId), reply => log.Info(reply));
}
