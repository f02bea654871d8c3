namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.Objectives;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>How much of a zone is done and, when all of it is, the reward for that.</summary>
public sealed class ZoneMissionsCompletionProgressController : VerticalLayout
{
    readonly ProgressLine progressBar;
    readonly ActionButton claimButton;
    readonly RewardRequest claim;

    string showcasedHero = "";

    public ZoneMissionsCompletionProgressController()
    {
        claim = new("objectives_collect_zone_mastery_reward", (rewards, seen) => PopupSystem.Instance.ShowCustomPopup(
            new ZoneMasteryRewardSummaryContoller(), new ZoneMasteryRewardSummaryPayload(rewards, showcasedHero, seen)));
        AddChildren(
            progressBar = new ProgressLine { Height = 36 },
            claimButton = new ActionButton
            {
                Name = "ClaimZone", Height = 72, Icon = "crate", Label = Phrase.Key("ZONE_MASTERY_CLAIM").InCapitals,
                Clicked = OnClaim,
            });
    }

    static PlayerObjectives Player => PlayerSystem.Instance.PlayerObjectives;

    public void Reload()
    {
        if (Player.CurrentZoneMasteryObjective is not { } zone)
            return;
        claimButton.Active = zone.IsReadyToCollect;
        progressBar.Active = !zone.IsReadyToCollect;
        progressBar.Show(zone.ObjectivesCompletedCount, zone.ObjectivesCount);
    }

    public void OnClaim()
    {
        if (Player.CurrentZoneMasteryObjective is not { } zone)
            return;
        // By the time of the answer the next zone is his.
        showcasedHero = DefinitionSystem.Instance.GetHeaderTemplateDefinition(zone.Tuning.HeaderTemplate)?.ShowcasedHero ?? "";
        claim.Send((done, refused) => RequestSystem.Instance.CollectZoneMasteryReward(zone.Tuning, done, refused));
    }
}
