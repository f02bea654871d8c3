/*
 * Sends what the player does with heroes, their parts and their repair, one request document per
 * action. Callbacks are optional and pass unchanged to SendRequest. AddPartToHeroCollection alone
 * has a second path: while IsPrepared holds, PlayerSystem makes the change and no request goes
 * out. Some methods name a hero by heroId and others by instanceId, both plain strings, so check
 * which one a method takes before calling it.
 */
namespace Kelvarn.Systems;

using Kelvarn.Heroes;

/// <summary>Heroes, their parts and their repair.</summary>
public sealed partial class RequestSystem
{
    /// <param name="heroId">The key of the hero's definition.</param>
    public void UnlockHero(string heroId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new UnlockHero(heroId), successCallback, errorCallback);

    /// <summary>Promotes a hero.</summary>
    /// <param name="bpAmount">The dog tags that this takes.</param>
    public void AddBlueprintsToHero(
        string instanceId, int bpAmount, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new PromoteHero(instanceId, bpAmount), successCallback, errorCallback);

    /// <param name="items">How many of each item.</param>
    public void AddHeroXP(
        string instanceId,
        IReadOnlyDictionary<string, long> items,
        Action<string>? successCallback = null,
        Action<string>? errorCallback = null) =>
        SendRequest(new TrainHero(instanceId, items), successCallback, errorCallback);

    /// <summary>
    /// Fits a part either locally or through the service, never both. The caller needn't know
    /// which, since successCallback is called on both paths.
    /// </summary>
    public void AddPartToHeroCollection(
        string heroId,
        string partKey,
        string slotKey,
        Action<string>? successCallback = null,
        Action<string>? errorCallback = null)
    {
        if (IsPrepared)
        {
            // Comes before the callback, so a caller that looks at the hero in successCallback
            // does so after PlayerSystem has handled the part.
            PlayerSystem.Instance.AddPartToHeroCollection(heroId, partKey, slotKey);
            // No service replies on this path, so "ok" stands in for the reply. It is called
            // before the method returns, and errorCallback isn't used.
            successCallback?.Invoke("ok");
            return;
        }
        // Reached only when IsPrepared is false; the outcome then comes through the callbacks.
        SendRequest(new FitHeroPart(heroId, partKey, slotKey), successCallback, errorCallback);
    }

    public void UpgradeHeroCollection(
        string heroId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new UpgradeHeroCollection(heroId), successCallback, errorCallback);

    public void RepairHero(
        string heroId, string buildingId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new RepairHero(heroId, buildingId), successCallback, errorCallback);

    /// <summary>
    /// Takes the same pair of ids as RepairHero, hero first and building second.
    /// </summary>
    public void CompleteRepairHero(
        string heroId, string buildingId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new CompleteHeroRepair(heroId, buildingId), successCallback, errorCallback);

    /// <summary>
    /// Names the repair by instanceId, not by the hero and building ids that RepairHero takes. The
    /// index goes into the request as given.
    /// </summary>
    public void MoveUpRepairHero(
        string instanceId, int desired_index, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new MoveRepair(instanceId, desired_index), successCallback, errorCallback);

    public void SetHeroHealth(
        string instanceId,
        float hpAmount,
        int gpAmount,
        Action<string>? successCallback = null,
        Action<string>? errorCallback = null) =>
        SendRequest(new SetHeroHealth(instanceId, hpAmount, gpAmount), successCallback, errorCallback);

    public void AddPartToPlayerInventory(
        string partType, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new AddHeroPart(partType), successCallback, errorCallback);
}
