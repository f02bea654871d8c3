namespace Kelvarn.Systems;

using Kelvarn.Analytics;
using Kelvarn.Base;
using Kelvarn.Crates.Serialization;
using Kelvarn.Player;

/// <summary>Building, and collecting what the buildings produce.</summary>
public sealed partial class RequestSystem
{
    public void BuildBuilding(string plotId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new BuildBuilding(plotId), successCallback, errorCallback);

    public void UpgradeBuilding(
        string instanceId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new UpgradeBuilding(instanceId), successCallback, errorCallback);

    public void CompleteBuilding(
        string instanceId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new CompleteBuilding(instanceId), successCallback, errorCallback);

    /// <summary>Finishes an upgrade that has so little time left that it costs nothing.</summary>
    public void FreeInstantCompleteBuilding(
        string instanceId,
        string buildingType,
        int buildingLevel,
        int secondsLeft,
        Action<string>? successCallback = null,
        Action<string>? errorCallback = null)
    {
        SendRequest(new FreeInstantCompleteBuilding(instanceId), Complete, errorCallback);

        void Complete(string reply)
        {
            AnalyticsSystem.Existing?.BuildingInstaComplete(buildingType, buildingLevel, secondsLeft);
            successCallback?.Invoke(reply);
        }
    }

    /// <summary>Takes what a building has produced, and tells how much that was.</summary>
    public void BuildingResourceCollect(
        string instanceId, Action<long>? successCallback = null, Action<string>? errorCallback = null)
    {
        if (IsPreparedBuilding(instanceId))
            successCallback?.Invoke(PlayerSystem.Instance.TutorialCollectCurrency(instanceId));
        else
            SendRequest(new CollectResources(instanceId), successCallback, errorCallback);
    }

    /// <summary>Takes what all these buildings have produced, and tells how much that was together.</summary>
    public void BuildingCollectAllResources(
        IReadOnlyList<string> instanceIds, Action<long>? successCallback = null, Action<string>? errorCallback = null)
    {
        if (instanceIds is [var first, ..] && IsPreparedBuilding(first))
            successCallback?.Invoke(PlayerSystem.Instance.TutorialCollectCurrency(first));
        else
            SendRequest(new CollectAllResources(instanceIds), successCallback, errorCallback);
    }

    public void CancelRadioSilence() => SendRequest(new CancelRadioSilence());

    /// <summary>Empties a truck that has come home with resources.</summary>
    public void CollectTruckResources(string instanceId, Action<string>? callback, Action<string>? errorCallback = null) =>
        SendRequest(new CollectTruckResources(instanceId), reply => callback?.Invoke(reply.ToString()), errorCallback);

    /// <summary>Empties a truck that has come home with crates.</summary>
    public void ClaimTruckCrates(string truckInstanceId, Action<CrateRewards>? callback, Action<string>? errorCallback = null) =>
        SendRequest(new CollectTruckResources(truckInstanceId), ReadCrate, callback, errorCallback);

    public void DiscardTruckResources(string instanceId, Action<string>? callback, Action<string>? errorCallback = null) =>
        SendRequest(new DiscardTruckResources(instanceId), callback, errorCallback);

    static CrateRewards ReadCrate(MsgPackValue response) =>
        CrateRewards.Decode(response.ToObject() is MsgPackMap crate ? Crate.Read(crate) : null);

    /// <summary>Lessons know the buildings that they set up by their level, the service by a number.</summary>
    static bool IsPreparedBuilding(string instanceId) => IsPrepared
        && PlayerSystem.Instance.PlayerHomebase.PlayerBuildingsByPlot.Values.Any(building =>
            building.InstanceId == instanceId && building.TuningKey == instanceId);
}
