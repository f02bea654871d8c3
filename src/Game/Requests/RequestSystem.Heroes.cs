namespace Kelvarn.Systems;

using Kelvarn.Heroes;

/// <summary>Heroes and their repair.</summary>
public sealed partial class RequestSystem
{
    public void CompleteRepairHero(
        string heroId, string buildingId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new CompleteHeroRepair(heroId, buildingId), successCallback, errorCallback);
}
