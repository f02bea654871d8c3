namespace Kelvarn.Missions;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>One step of a zone.</summary>
public sealed class ZoneMissionController : Holder
{
    readonly TaskRow row;
    readonly RewardRequest claim = new("objectives_collect_reward", RewardsPopupPayload.Source.Missions);
    ObjectiveDefinition? objectiveDefinition;
    Action? closeFullscreenAction;

    public ZoneMissionController()
    {
        Height = 118;
        AddChildren(row = new TaskRow { Inset = 0, Go = OnGoClicked, Claim = OnClaim });
    }

    /// <param name="closeFullscreen">Closes the screen when the way leads out of it.</param>
    public void Load(ObjectiveDefinition objective, Action? closeFullscreen)
    {
        (objectiveDefinition, closeFullscreenAction) = (objective, closeFullscreen);
        var player = PlayerSystem.Instance.PlayerObjectives;
        row.Load(objective.GetTitle(), objective.AssetName, objective.GetRewardScaling());
        var stage = player.IsObjectiveClaimed(objective.Name) ? TaskStage.Claimed
            : player.IsObjectiveReadyToCollect(objective.Name) ? TaskStage.Ready
            : TaskStage.Open;
        row.Show(stage, objective.GetProgress(), objective.RequiredQuantity);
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
