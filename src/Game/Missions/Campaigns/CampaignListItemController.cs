namespace Kelvarn.Missions;

using Kelvarn.Analytics;
using Kelvarn.Content;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// A campaign that the player can play. Opened, it shows what it brings and all of its missions; when those are done, its reward can
/// be taken.
/// </summary>
public sealed class CampaignListItemController : CampaignListItemGenericController
{
    readonly Toggle toggleButton;
    readonly UICollapsible collapsible;
    readonly Sign arrowImage = new("down", 30) { Colour = Palette.Amber };
    readonly Bar progressFillImage = new() { Grow = new(1, 0), Height = 20 };
    readonly Label progressText = new("", TextKind.Value) { Width = 62, Align = Anchor.Center };
    readonly Label progressStatusText = new("", TextKind.Caption) { Height = 22, Colour = Palette.Green, Active = false };
    readonly CampaignRewardContainerController rewardContainer = new();
    readonly ItemList<CampaignsMissionDefinition> chapters;
    readonly Holder claimRow;
    readonly ActionButton topCollectButton;
    readonly BadgeController badgeController;
    readonly SingleRequest claim;
    Action<string, string>? campaignMissionClickedAction;
    Action? rewardsClaimedAction;

    public CampaignListItemController()
    {
        badgeController = Object.Add(new BadgeController { Offset = new(-6, -10) });
        claim = new("pve_campaign_claim", ShowClaim);
        toggleButton = new Toggle
        {
            Name = "Open",
            Height = 128,
            Children =
            [
                MakeLine(arrowImage, new ReadingLine { Spacing = 8, Height = 24, Children = [progressFillImage, progressText] }, progressStatusText),
            ],
        };
        toggleButton.Object.Add(new ButtonSFXController());
        toggleButton.Switched = _ => FlipArrow();
        var content = new VerticalLayout
        {
            Name = "Content",
            Padding = new Edges(12, 4, 12, 14),
            Spacing = 6,
            Children =
            [
                new SectionTitle(Phrase.Key("CAMPAIGN_REWARD_TITLE").InCapitals),
                rewardContainer,
                new SectionTitle(Phrase.Key("CAMPAIGN_CHAPTERS_TITLE").InCapitals),
                chapters = new ItemList<CampaignsMissionDefinition>(new VerticalLayout { Spacing = 4 })
                {
                    KeyOf = mission => mission.CampaignMissionId,
                    Rows =
                    {
                        {
                            () => new CampaignChapterController(),
                            (row, mission) => row.Load(mission, campaignMissionClickedAction!),
                            mission => Campaigns.IsMissionUnlocked(mission.CampaignMissionId)
                        },
                        { () => new LockedCampaignChapterController(), (row, mission) => row.Load(mission) },
                    },
                },
            ],
        };
        collapsible = content.Object.Add(new UICollapsible { Toggle = toggleButton });
        AddChildren(
            toggleButton,
            claimRow = new Holder
            {
                Layout = new VerticalLayout { Padding = new Edges(12, 0, 12, 12) },
                Children =
                [
                    topCollectButton = new ActionButton(Tone.Green)
                    {
                        Name = "Claim", Height = 60, Icon = "crate", Label = Phrase.Key("CAMPAIGN_CLAIM").InCapitals, Clicked = OnClaimClicked,
                    },
                ],
            },
            content);
    }

    static PlayerCampaigns Campaigns => PlayerSystem.Instance.PlayerCampaigns;

    public void Load(string campaignId, Action<string, string> missionAction, Action rewardsAction)
    {
        (campaignMissionClickedAction, rewardsClaimedAction) = (missionAction, rewardsAction);
        Load(campaignId);
        var definitions = DefinitionSystem.Instance;
        var missions = definitions.GetMissionsForCampaign(campaignId);
        var isClaimed = Campaigns.IsCampaignClaimed(campaignId);
        ShowProgress(Campaigns.GetCompletedMissionCount(campaignId), missions.Count, isClaimed);
        TitleText.Colour = isClaimed ? Palette.Quiet : Palette.Text;
        rewardContainer.Load(definitions.Tables.Recipes.Find(CampaignDef?.RewardRecipe ?? ""));
        chapters.Items = [.. missions.Order(new CampaignMissionPriorityComparer())];
        badgeController.SetCount(
            (Campaigns.CanClaimCampaign(campaignId) && !isClaimed ? 1 : 0)
            + missions.Count(mission => Campaigns.GetMissionState(mission.CampaignMissionId) == "completed"));
        ShowClaim();
        // Nobody shall miss how his first campaign goes on.
        var staysOpen = campaignId == CampaignsDefinition.FIRST_CAMPAIGN_ID && !isClaimed;
        toggleButton.IsInteractable = !staysOpen;
        if (staysOpen)
            collapsible.ToggleValue = true;
    }

    public void OnClaimClicked()
    {
        CrateRewards? won = null;
        claim.Send(
            (done, refused) => RequestSystem.Instance.ClaimCampaign(
                CampaignId,
                rewards =>
                {
                    won = rewards;
                    done("");
                },
                refused),
            () => ShowRewards(won!));
    }

    void ShowRewards(CrateRewards rewards)
    {
        AnalyticsSystem.Existing?.CampaignClaimed(CampaignId, rewards);
        new RewardsPopupPayload(rewards, RewardsPopupPayload.Source.Missions, OnRewardsClaimed).Open();
        rewardsClaimedAction?.Invoke();
    }

    /// <summary>Somebody has something to say about what comes next.</summary>
    void OnRewardsClaimed()
    {
        var definitions = DefinitionSystem.Instance;
        if (definitions.GetCampaignDefinitionList().FirstOrDefault(campaign => campaign.Prerequisite == CampaignId) is not { } next)
            return;
        var mission = definitions.GetMissionsForCampaign(next.CampaignId)
            .FirstOrDefault(mission => Campaigns.IsCampaignMissionActive(mission.CampaignMissionId));
        if (mission is not null)
            Campaigns.ShowCampaignMissionDialog(mission.CampaignMissionId, CampaignBookmarkType.MissionActiveNow, () => { });
    }

    void ShowProgress(int completed, int total, bool isClaimed)
    {
        var isComplete = completed >= total;
        progressFillImage.Amount = total > 0 ? (float)completed / total : 0;
        progressFillImage.Tone = isComplete ? Tone.Green : Tone.Blue;
        progressText.Value = $"{completed}/{total}";
        progressStatusText.Active = isComplete;
        progressStatusText.Phrase =
            Phrase.Key(isClaimed ? "CAMPAIGN_PROGRESS_REWARDS_CLAIMED_TEXT" : "CAMPAIGN_PROGRESS_COMPLETE_TEXT");
    }

    void ShowClaim()
    {
        claimRow.Active = Campaigns.CanClaimCampaign(CampaignId) && !Campaigns.IsCampaignClaimed(CampaignId);
        topCollectButton.IsInteractable = !claim.IsPending;
    }

    void FlipArrow() => arrowImage.Icon = toggleButton.IsOn ? "up" : "down";
}
