/*
 * Shows how far the whole daily set is, as a progress bar, a claim button or a closing note, and
 * sends the claim for the set. All three are built at once and Reload switches between them by the
 * player's mission state. Nothing here listens for changes, so the owner has to call Reload after
 * each one.
 */
namespace Kelvarn.Missions;

using Kelvarn.Analytics;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>How many missions of the day are done and, when all are paid, the reward for them.</summary>
public sealed class DailyMissionsCompletionProgressController : VerticalLayout
{
    readonly ReadingLine progressBarContainer;
    readonly Steps steps;
    readonly Label progressText;
    readonly ActionButton claimButton;
    readonly Label claimed;
    readonly RewardRequest claim = new("missions_collect_completion_reward", RewardsPopupPayload.Source.Missions);

    public DailyMissionsCompletionProgressController() => AddChildren(
        progressBarContainer = new ReadingLine
        {
            Height = 40,
            Spacing = 14,
            Children =
            [
                steps = new Steps { Height = 26, Grow = new(1, 0) },
                progressText = new Label("", TextKind.Button) { HasEdge = true, Colour = Colour.White },
            ],
        },
        claimButton = new ActionButton
        {
            Name = "ClaimAll", Height = 72, Icon = "crate", Label = Phrase.Key("DAILY_MISSIONS_CLAIM").InCapitals,
            Clicked = OnClaim,
        },
        claimed = new Label(Phrase.Key("DAILY_MISSIONS_ALL_DONE")) { Height = 40, Align = Anchor.Center, HasEdge = true, Colour = Colour.White });

    /// <summary>Comes when the player has seen what it brought.</summary>
    public Action? Claimed { get; init; }

    static PlayerDailyMissions Missions => PlayerSystem.Instance.PlayerDailyMissions;

    public void Reload()
    {
        var canClaim = Missions.IsDailyMissionSetReadyToBeClaimed();
        claimButton.Active = canClaim;
        claimed.Active = Missions.IsClaimed;
        // The bar is for the time when the set is neither claimable nor claimed, so it never
        // stands beside the button or the note.
        progressBarContainer.Active = !canClaim && !Missions.IsClaimed;
        var (done, total) = (Missions.GetNumberOfCompletedMissionsForActivePeriod(), Missions.GetTotalNumberOfMissionsForActivePeriod());
        // Filled even while the bar is hidden. With 3 of 5 done, the steps get 3 and 5 and the
        // text reads 3/5.
        steps.Show(done, total);
        progressText.Value = $"{done}/{total}";
    }

    /// <summary>
    /// Claimed is read at the press, when the owner has long set it, and is passed on as it is,
    /// null included.
    /// </summary>
    public void OnClaim() => claim.Send(
        (done, refused) => RequestSystem.Instance.CollectMissionCompletionReward(done, refused),
        rewards =>
        {
            // Without a completion time above 0 the report is left out.
            if (Missions.CompletionTimestamp > 0)
                AnalyticsSystem.Existing?.DailyMissionClaimed(Missions.Template, Missions.CompletionTimestamp, rewards);
        },
        Claimed);
}
