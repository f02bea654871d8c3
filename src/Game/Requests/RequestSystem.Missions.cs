/*
 * Reports finished lessons and missions, collects the rewards for them and renames the player.
 * Plain reports go through SendRequest and bring back a string. Claims go through SendCrateRequest
 * or SendCratesRequest and bring back CrateRewards. SetPlayerName is the exception that changes
 * local state: it writes the name before the request and settles it in the callbacks.
 */
namespace Kelvarn.Systems;

using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Missions;
using Kelvarn.Player;

/// <summary>Lessons, missions and objectives: what the player has done, and what he gets for it.</summary>
public sealed partial class RequestSystem
{
    /// <summary>
    /// Without a handler from the caller, errors go to onlyLog. A caller that passes its own
    /// replaces it, so onlyLog is then not called.
    /// </summary>
    public void CompleteTutorial(string tutorialKey, Action<string>? callback = null, Action<string>? errorCallback = null) =>
        SendRequest(new CompleteTutorial(tutorialKey), callback, errorCallback ?? onlyLog);

    public void CompleteTutorials(Action<string>? callback = null, Action<string>? errorCallback = null) =>
        SendRequest(new CompleteTutorials(), callback, errorCallback ?? onlyLog);

    /// <summary>The new name is shown at once, and the old one again when the service refuses.</summary>
    /// <param name="itemName">The item that pays for it.</param>
    /// <param name="tryBuy">Whether to buy that item when the player has none.</param>
    public void SetPlayerName(
        string playerName, string itemName, bool tryBuy, Action<string>? callback = null, Action<string>? errorCallback = null)
    {
        // Both callbacks keep this instance, so the reply settles the name on the same object that
        // was changed at the start.
        var player = PlayerSystem.Instance;
        player.PlayerName = playerName;
        SendRequest(
            new SetPlayerName(playerName, itemName, tryBuy),
            reply =>
            {
                // Set again because the name may have been changed between sending and the reply.
                // The callback then runs with the accepted name in place.
                player.PlayerName = playerName;
                callback?.Invoke(reply);
            },
            error =>
            {
                // No copy of the old name is kept here, so bringing it back rests on
                // UpdatePlayerName. It runs before errorCallback, which can then read the restored
                // name.
                player.UpdatePlayerName();
                errorCallback?.Invoke(error);
            });
    }

    public void CampaignMissionComplete(
        string campaignMissionKey, Action<string>? successCallback, Action<string>? errorCallback = null) =>
        SendRequest(new CompleteMission(campaignMissionKey), successCallback, errorCallback);

    /// <summary>
    /// Sends a different document from CampaignMissionComplete though both take a
    /// campaignMissionKey, so the two aren't interchangeable. It has no way to report an error to
    /// the caller.
    /// </summary>
    public void MissionComplete(string campaignMissionKey, Action<string>? successCallback) =>
        SendRequest(new CompleteOtherMission(campaignMissionKey), successCallback);

    public void ClaimCampaign(
        string campaignKey, Action<CrateRewards>? successCallback, Action<string>? errorCallback = null) =>
        SendCrateRequest(new ClaimCampaign(campaignKey), successCallback, errorCallback);

    public void CollectAchievementReward(
        ObjectiveDefinition achievement, Action<CrateRewards>? success, Action<string>? errorCallback = null) =>
        SendCrateRequest(new CollectObjective(achievement.Name), success, errorCallback);

    public void CollectZoneMasteryReward(
        ObjectiveCategoryDefinition objectiveCategory, Action<CrateRewards>? success, Action<string>? errorCallback = null) =>
        SendCrateRequest(new CollectZoneMastery(objectiveCategory.Name), success, errorCallback);

    /// <summary>
    /// Uses SendCratesRequest, where the methods that collect a single reward use SendCrateRequest;
    /// the caller gets one CrateRewards either way.
    /// </summary>
    public void CollectAllObjectiveRewards(Action<CrateRewards>? successCallback, Action<string>? errorCallback = null) =>
        SendCratesRequest(new CollectAllObjectives(), successCallback, errorCallback);

    /// <summary>
    /// Sends the mission's Id, whereas achievements and zone mastery are collected by Name.
    /// </summary>
    public void CollectMissionReward(
        MissionDefinition mission, Action<CrateRewards>? success, Action<string>? errorCallback = null) =>
        SendCrateRequest(new CollectDailyMission(mission.Id), success, errorCallback);

    public void CollectMissionCompletionReward(Action<CrateRewards>? success, Action<string>? errorCallback = null) =>
        SendCrateRequest(new CollectDailyCompletion(), success, errorCallback);
}
