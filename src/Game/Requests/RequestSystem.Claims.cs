namespace Kelvarn.Systems;

using Kelvarn.Crates.Serialization;
using Kelvarn.Mail;
using Kelvarn.Player;

/// <summary>Taking what the player has won, and noting what he has seen.</summary>
public sealed partial class RequestSystem
{
    public void TutorialReward(string rewardKey, Action<CrateRewards>? callback) =>
        SendCrateRequest(new TutorialReward(rewardKey), callback);

    public void ClaimGuildGift(string giftKey, Action<CrateRewards>? callback) =>
        SendCrateRequest(new ClaimGuildGift(giftKey), callback);

    public void ClaimStarCrateReward(Action<CrateRewards>? callback) => SendCrateRequest(new ClaimStarCrate(), callback);

    /// <param name="enemyCCLevel">The level of the command centre that was attacked.</param>
    public void ClaimBattleCrateReward(int stars, int enemyCCLevel, Action<CrateRewards>? callback) =>
        SendCrateRequest(new ClaimBattleCrate(stars, enemyCCLevel), callback);

    public void ClaimCrateByName(string crateName, int amount, Action<CrateRewards>? callback) =>
        SendCrateRequest(new ClaimCrateByName(crateName, amount), callback);

    public void ClaimMilestoneReward(string tuningMilestoneKey, Action<CrateRewards>? callback, Action<string>? errorCallback = null) =>
        SendCrateRequest(new ClaimMilestoneReward(tuningMilestoneKey), callback, errorCallback);

    /// <summary>Has the crates of a camp filled, so that the player sees before an attack what he would win.</summary>
    public void PreRollCrate(
        long entityKey, string areaId, Action<string>? successCallback = null, Action<string>? errorCallback = null) =>
        SendRequest(new RollCampCrates(areaId, entityKey), successCallback, errorCallback ?? onlyLog);

    public void DailyLoginRewardsInitialize(Action successCallback, Action<string>? failCallback = null) =>
        SendRequest(new BeginDailyLogins(), _ => successCallback(), failCallback ?? onlyLog);

    /// <summary>Has the reward of the day sent. It comes as a mail.</summary>
    public void DailyLoginRewardsClaim(Action successCallback, Action<string>? failCallback = null) =>
        SendRequest(new ClaimDailyLogin(), _ => successCallback(), failCallback ?? onlyLog);

    /// <summary>Takes what a mail of the game brings, and tells what that was.</summary>
    public void ClaimMail(long mailKey, Action<CrateRewards> successCallback, Action<string>? errorCallback = null) =>
        SendRequest(
            new OpenMails([], [mailKey]),
            contents => successCallback(CrateRewards.DecodeCrates(
                contents.Values.SelectMany(content => content.ToObject() is MsgPackMap mail ? MailContent.Read(mail).Crates : []))),
            errorCallback);

    public void RefreshDailyMissions(Action? onSuccess = null) =>
        SendRequest(new RefreshDailyMissions(), _ => onSuccess?.Invoke(), onlyLog);

    public void SetPromotionalPopupAsShownRequest(Action? onSuccess = null) =>
        SendRequest(new DailyMissionsIntroduced(), _ => onSuccess?.Invoke(), onlyLog);

    public void MarkPromoAsSeen(string promoId, Action<string>? successCallback = null) =>
        SendRequest(new MarkPromoItem(promoId), successCallback, onlyLog);
}
