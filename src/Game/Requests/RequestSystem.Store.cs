namespace Kelvarn.Systems;

using Kelvarn.Crates.Serialization;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Store;

/// <summary>What players buy in the store. <see cref="BankSystem"/> is the way there that shows what came of it.</summary>
public sealed partial class RequestSystem
{
    /// <param name="price">What the player was told that one costs. When that has changed he gets none.</param>
    /// <param name="quantity">The same for how much is in one.</param>
    public void PurchaseBundle(
        string name,
        string department,
        string subdepartment,
        int amount,
        Action<StoreResponse> successCallback,
        Action<string>? errorCallback = null,
        long? price = null,
        long? quantity = null) =>
        SendRequest(new PurchaseBundle(name, department, subdepartment, amount, price, quantity), successCallback, errorCallback);

    public void PurchasePack(string name, Action<StoreResponse> successCallback, Action<string>? errorCallback = null) =>
        SendRequest(new PurchasePack(name), successCallback, errorCallback);

    /// <summary>Pays for new goods in a shop.</summary>
    /// <param name="price">What the player was told that it costs.</param>
    public void RefreshDepartmentStock(
        string departmentId,
        string subdepartment,
        Action<string>? successCallback = null,
        Action<string>? errorCallback = null,
        long? price = null) =>
        SendRequest(new RefreshDepartmentStock(departmentId, subdepartment, price), successCallback, errorCallback);

    /// <summary>Has the rare goods changed when it is time.</summary>
    public void RestockLimitedDepartment(Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new RestockLimitedDepartment(), successCallback, errorCallback ?? onlyLog);

    /// <summary>Has a reward of a campaign noted.</summary>
    public void AddMarketingVoucher(MarketingReward reward, Action<string>? successCallback = null, Action<string>? callbackError = null) =>
        SendRequest(
            new AddMarketingVoucher(
                reward.RewardId, reward.Status.ToString(), reward.Incentivized, reward.CreativeId, reward.ScheduleId, Write(reward)),
            successCallback,
            callbackError);

    /// <summary>Turns vouchers in, and tells what they have brought.</summary>
    public void ClaimMarketingVoucher(MarketingReward reward, Action<CrateRewards> successCallback, Action<string>? callbackError = null) =>
        SendCratesRequest(
            new ClaimMarketingVoucher(
                reward.RewardId, reward.Status.ToString(), reward.Incentivized, reward.CreativeId, reward.ScheduleId, Write(reward)),
            successCallback,
            callbackError);

    static IReadOnlyDictionary<string, long> Write(MarketingReward reward)
    {
        foreach (var (item, count) in reward.Rewards)
            Log.Info($"MarketingSystem.OnReward -- Give the user {count} instances of {item}");
        return reward.Rewards;
    }
}
