namespace Kelvarn.Missions;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>One step of a zone.</summary>
public sealed class ZoneMissionController : Holder
{
    readonly TaskView task;
    readonly RewardRequest claim = new("objectives_collect_reward", RewardsPopupPayload.Source.Missions);
    ObjectiveDefinition? objectiveDefinition;
    Action? closeFullscreenAction;

    /// <param name="isReady">Its reward waits.</param>
    public ZoneMissionController(bool isReady)
    {
        task = isReady ? new ReadyTask(OnClaim) : new TaskCard(OnGoClicked);
        Height = task.Height;
        task.Inset = 0;
        AddChildren(task);
    }

    /// <param name="closeFullscreen">Closes the screen when the way leads out of it.</param>
    public void Load(ObjectiveDefinition objective, Action? closeFullscreen)
    {
        (objectiveDefinition, closeFullscreenAction) = (objective, closeFullscreen);
        var player = PlayerSystem.Instance.PlayerObjectives;
        task.Load(
            objective.GetTitle(),
            (id, show) => ObjectiveAsset.GetObjectiveCardSprite(objective.AssetName, id, show),
            objective.GetRewardScaling());
        var stage = player.IsObjectiveClaimed(objective.Name) ? TaskStage.Claimed
            : player.IsObjectiveReadyToCollect(objective.Name) ? TaskStage.Ready
            : TaskStage.Open;
        task.Show(stage, objective.GetProgress(), objective.RequiredQuantity);
    }

    public void OnGoClicked() =>
        ActionsSystem.Instance?.Action(objectiveDefinition!.Action, objectiveDefinition.Target, closeFullscreenAction);

    public void OnClaim()
    {
        var objective = objectiveDefinition!;
        claim.Send(
            (done, refused) => RequestSystem.Instance.CollectAchievementReward(objective, done, refused),
            rewards => AnalyticsSystem.Existing?.ObjectivesRewardClaimed(objective, rewards));
    }
}
