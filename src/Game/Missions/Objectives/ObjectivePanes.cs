/*
 * Shows one objective on two sides, its progress and its rewards, each a layout of its own.
 * Neither turns itself: each is given a callback in Load and calls it when its picture button is
 * tapped, so whoever holds the pair does the switching. The progress side also sends the claim and
 * reports it to analytics.
 */
namespace Kelvarn.Missions;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>One side of an objective: how far it is, or the button that takes what it brings.</summary>
public sealed class ObjectiveProgressController : VerticalLayout
{
    readonly Label progressName;
    readonly ProgressLine progressBar;
    readonly ActionButton claimButton;
    readonly RewardRequest claim = new("objectives_collect_reward", RewardsPopupPayload.Source.Objectives);
    ObjectiveDefinition? objectiveDefinition;
    /// <summary>
    /// Both may be null. Turning then does nothing, and the claim is sent without a follow-up.
    /// </summary>
    Action? onRewardClicked, onRewardClaimed;

    public ObjectiveProgressController()
    {
        Spacing = 8;
        AddChildren(
            progressName = new Label { Height = 30 },
            progressBar = new ProgressLine(),
            claimButton = new ActionButton(Tone.Green) { Name = "Claim", Height = 56, Label = Phrase.Key("OBJECTIVE_CLAIM"), Clicked = OnClaim },
            new PictureButton("gift") { Name = "Rewards", Size = new(52), Clicked = OnRewardClicked });
    }

    /// <param name="rewardClicked">Turns to the other side.</param>
    public void Load(ObjectiveDefinition objective, Action? rewardClicked, Action? rewardClaimed)
    {
        (objectiveDefinition, onRewardClicked, onRewardClaimed) = (objective, rewardClicked, rewardClaimed);
        progressName.Phrase = objective.GetTitle();
        // Bar and claim button take turns, and the button can be pressed only when the objective
        // is ready. At 3 of 10, with a criterion that counts upwards, the bar is shown; once
        // ready, the button replaces it. An objective that needs just 1 shows the button from the
        // start, but it cannot be pressed until then.
        var isReady = PlayerSystem.Instance.PlayerObjectives.IsObjectiveReadyToCollect(objective.Name);
        // What is done in one step has no way to show.
        progressBar.Active = !isReady && objective.RequiredQuantity > 1 && objective.RequiredCriteria
            is ObjectiveDefinition.RequiredCriteriaType.Greater or ObjectiveDefinition.RequiredCriteriaType.GreaterOrEqual;
        progressBar.Show(objective.GetProgress(), objective.RequiredQuantity);
        (claimButton.Active, claimButton.IsInteractable) = (!progressBar.Active, isReady);
    }

    public void OnClaim()
    {
        // Before the first Load there is nothing to claim. The local copy keeps request and report
        // on one objective even if Load runs in between.
        if (objectiveDefinition is not { } objective)
            return;
        claim.Send(
            (done, refused) => RequestSystem.Instance.CollectAchievementReward(objective, done, refused),
            rewards => AnalyticsSystem.Existing?.ObjectivesRewardClaimed(objective, rewards),
            onRewardClaimed);
    }

    public void OnRewardClicked() => onRewardClicked?.Invoke();
}

/// <summary>The other side of an objective: what it brings.</summary>
public sealed class ObjectiveRewardsController : VerticalLayout
{
    readonly RewardLine rewards = new() { TileSize = 88, Height = 88 };
    Action? onProgressClicked;

    public ObjectiveRewardsController()
    {
        Spacing = 8;
        AddChildren(rewards, new PictureButton("back") { Name = "Progress", Size = new(52), Clicked = OnProgressClicked });
        // The marker sits on the row of rewards itself, so that code looking for
        // AchievementItemScroll.Instance finds this row and not the whole side.
        rewards.Object.Add(new AchievementItemScroll());
    }

    /// <param name="progressClicked">Turns back.</param>
    public void Load(ObjectiveDefinition objective, Action? progressClicked)
    {
        onProgressClicked = progressClicked;
        // Scaled by the same factor as in ObjectiveItemController, so both places show the same
        // amounts for an objective.
        rewards.Load(objective.Reward, times: objective.GetRewardScaling());
    }

    public void OnProgressClicked() => onProgressClicked?.Invoke();
}
