/*
 * Spends items to shorten building, research, troop training, hero repair and gate repair. Each
 * public method wraps its item and quantity through Some, puts the result into the record of a
 * script and hands that to SendRequest, which later calls one of the callbacks. Nothing is checked
 * or changed on this side: whether the items suffice is learned only from the answer.
 */
namespace Kelvarn.Systems;

using Kelvarn.Base;
using Kelvarn.Heroes;
using Kelvarn.Player;

/// <summary>Items that shorten what takes the player time. Each request is for some of one item.</summary>
/// <remarks>"buy" says whether to pay for those that he lacks.</remarks>
public sealed partial class RequestSystem
{
    public void SpeedUpBuilding(
        string instanceId,
        string itemKey,
        int quantity,
        bool buy,
        Action<string>? successCallback = null,
        Action<string>? errorCallback = null) =>
        SendRequest(
            new SpeedUpBuilding(itemKey, instanceId, Some(itemKey, quantity), buy), successCallback, errorCallback);

    public void ResearchSpeedup(
        string speedupItemId,
        int quantity,
        bool buy,
        string buildingId,
        Action<string>? successCallback = null,
        Action<string>? errorCallback = null) =>
        SendRequest(new SpeedUpResearch(Some(speedupItemId, quantity), buy, buildingId), successCallback, errorCallback);

    /// <summary>
    /// Takes no error callback, so a failure goes to Refusal.Show, which SendRequest falls back on.
    /// </summary>
    public void ApplyTroopTrainingSpeedup(
        string buildingId, string itemKey, int quantity, bool buy, Action<string>? callback = null) =>
        SendRequest(new SpeedUpTraining(buildingId, Some(itemKey, quantity), buy), callback);

    public void SpeedUpRepairHero(
        string heroId,
        string buildingId,
        string itemKey,
        int quantity,
        bool buy,
        Action<string>? successCallback = null,
        Action<string>? errorCallback = null) =>
        SendRequest(
            new SpeedUpHeroRepair(heroId, Some(itemKey, quantity), buildingId, buy), successCallback, errorCallback);

    public void SpeedUpGateRepair(
        string itemKey,
        int quantity,
        bool buy,
        Action<string>? successCallback = null,
        Action<string>? errorCallback = null) =>
        SendRequest(new SpeedUpGateRepair(Some(itemKey, quantity), buy), successCallback, errorCallback);

    /// <summary>
    /// Makes a map with one entry: 3 of item "a" become a map from "a" to 3. The quantity goes in
    /// as given, zero too. A null key throws here, before SendRequest has counted the request as
    /// awaited.
    /// </summary>
    static Dictionary<string, int> Some(string itemKey, int quantity) => new() { [itemKey] = quantity };
}
