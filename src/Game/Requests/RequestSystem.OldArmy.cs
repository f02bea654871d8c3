/*
 * Sends orders for training troops and platoons and for buying, repairing and scrapping tanks.
 * Each method builds one document and passes it to SendRequest, and no result is kept here. The
 * tank methods hand the service's reply on to optional callbacks. Three platoon methods drop that
 * reply and give the caller a fixed sentence instead; for them successCallback is required,
 * because it is called without a null check.
 */
namespace Kelvarn.Systems;

using Kelvarn.Player;

/// <summary>Infantry, platoons and tanks as older services play them. No screen asks for these any more.</summary>
public sealed partial class RequestSystem
{
    /// <summary>
    /// The document takes its values in another order than this method: type, count, then building.
    /// Type and building are both strings, so swapping them would still compile.
    /// </summary>
    public void StartTroopTraining(string buildingId, string troopType, int count, Action<string>? callback = null) =>
        SendRequest(new StartTroopTraining(troopType, count, buildingId), callback);

    public void StartPlatoonTraining(string unitName, string buildingId, Action<string>? successCallback = null) =>
        SendRequest(new StartPlatoonTraining(unitName, buildingId), successCallback);

    /// <summary>
    /// Cancels one platoon by its own id, unlike the instant and speed-up methods, which name a
    /// building.
    /// </summary>
    public void CancelPlatoonTraining(string platoonId, Action<string> successCallback) =>
        SendRequest(new CancelPlatoonTraining(platoonId), _ => successCallback("Training cancelled"));

    /// <summary>
    /// Takes only the building, so a caller can't single out a platoon here.
    /// </summary>
    public void InstantPlatoonTraining(string buildingId, Action<string> successCallback) =>
        SendRequest(new InstantPlatoonTraining(buildingId), _ => successCallback("Platoons instant trained"));

    public void SpeedUpPlatoonTraining(string buildingId, string itemKey, Action<string> successCallback) =>
        SendRequest(new SpeedUpPlatoonTraining(buildingId, itemKey), _ => successCallback("Platoons speed up applied"));

    public void DismissPlatoon(string platoonId) => SendRequest(new DismissPlatoon(platoonId));

    /// <summary>
    /// Names the tank by tankName, since the player has no instance of it yet; the other tank
    /// methods take an instanceId.
    /// </summary>
    public void PurchaseTank(
        string tankName, Action<string>? successCallback = null, Action<string>? callbackError = null) =>
        SendRequest(new PurchaseTank(tankName), successCallback, callbackError);

    public void UpgradeTank(
        string instanceId, Action<string>? successCallback = null, Action<string>? callbackError = null) =>
        SendRequest(new UpgradeTank(instanceId), successCallback, callbackError);

    /// <summary>
    /// The health value goes into the request as given, and no local tank is changed.
    /// </summary>
    public void DamageTank(
        string instanceId, int health, Action<string>? successCallback = null, Action<string>? callbackError = null) =>
        SendRequest(new DamageTank(instanceId, health), successCallback, callbackError);

    public void RepairTank(
        string instanceId, Action<string>? successCallback = null, Action<string>? callbackError = null) =>
        SendRequest(new RepairTank(instanceId), successCallback, callbackError);

    /// <summary>
    /// Sends its own document, apart from those of RepairTank and FinishRepairTank, so each of the
    /// three is a separate order to the service.
    /// </summary>
    public void InstantRepair(
        string instanceId, Action<string>? successCallback = null, Action<string>? callbackError = null) =>
        SendRequest(new InstantRepairTank(instanceId), successCallback, callbackError);

    public void CancelRepairTank(
        string instanceId, Action<string>? successCallback = null, Action<string>? callbackError = null) =>
        SendRequest(new CancelRepairTank(instanceId), successCallback, callbackError);

    public void FinishRepairTank(
        string instanceId, Action<string>? successCallback = null, Action<string>? callbackError = null) =>
        SendRequest(new FinishRepairTank(instanceId), successCallback, callbackError);

    public void SalvageTank(
        string instanceId, Action<string>? successCallback = null, Action<string>? callbackError = null) =>
        SendRequest(new SalvageTank(instanceId), successCallback, callbackError);
}
