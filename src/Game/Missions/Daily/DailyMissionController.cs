/*
 * Shows one mission as a task row and carries out its button. The constructor picks the view once,
 * either one that claims or one that leads to where the mission is done, and Load fills it from
 * the player's mission state. Both buttons work on the mission last loaded, so Load has to come
 * before any press.
 */
namespace Kelvarn.Missions;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>One mission of the day.</summary>
public sealed class DailyMissionController : Holder
{
    readonly TaskView task;
    readonly RewardRequest claim = new("missions_collect_reward", RewardsPopupPayload.Source.Missions);
    MissionDefinition? missionDefinition;
    Action? closeFullscreenAction;

    /// <param name="isReady">Its reward waits.</param>
    public DailyMissionController(bool isReady)
    {
        task = isReady ? new ReadyTask(OnClaim) : new TaskCard(OnGoClicked);
        Height = task.Height;
        task.Inset = 0;
        AddChildren(task);
    }

    static PlayerDailyMissions Missions => PlayerSystem.Instance.PlayerDailyMissions;

    /// <param name="closeFullscreen">Closes the screen when the way leads out of it.</param>
    public void Load(MissionDefinition mission, Action? closeFullscreen)
    {
        (missionDefinition, closeFullscreenAction) = (mission, closeFullscreen);
        var required = Missions.GetCalculatedRequiredValue(mission.Id);
        // A required value of 1 takes the text whose key ends in _ONCE; 5 keeps the plain key.
        task.Load(
            Phrase.Key($"{mission.DisplayTextLocalizationKey}{(required == 1 ? "_ONCE" : "")}", StringUtility.FancyFormat(required)),
            (id, show) => ObjectiveAsset.GetDeedCardSprite(mission.TrackingKey, id, show),
            Missions.RewardScaling);
        // The first match wins: a claimed mission stays claimed during the cooldown, while one
        // that is ready but not collected shows as over.
        var stage = Missions.IsMissionClaimed(mission.Id) ? TaskStage.Claimed
            : Missions.IsInCooldown() ? TaskStage.Over
            : Missions.IsMissionReadyToBeClaimed(mission.Id) ? TaskStage.Ready
            : TaskStage.Open;
        task.Show(stage, Missions.GetMissionProgress(mission.Id), required);
    }

    public void OnGoClicked() => ActionsSystem.Instance?.Action(missionDefinition!.ActionKey, "", closeFullscreenAction);

    public void OnClaim()
    {
        // Kept for the callbacks, as Load may put another mission in the field before the answer
        // comes.
        var mission = missionDefinition!;
        claim.Send(
            (done, refused) => RequestSystem.Instance.CollectMissionReward(mission, done, refused),
            rewards =>
            {
                // The report needs a timestamp above 0 and a known set and tier; without them only
                // the report is left out.
                if (Missions.GetMissionTimestamp(mission.Id) is > 0 and var time && Missions.TryGetMissionSetAndTier(mission.Id, out var set, out var tier))
                    AnalyticsSystem.Existing?.DailyObjectiveClaimed(mission.Id, set, tier, time, rewards);
            });
    }
}
