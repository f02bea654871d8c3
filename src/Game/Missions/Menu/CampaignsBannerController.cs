namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Lingrel;

/// <summary>Leads to the campaigns, and shows the one that the player is in.</summary>
public sealed class CampaignsBannerController : MainMenuBannerController
{
    public CampaignsBannerController() => Name = "Campaigns";

    public void Load(bool isComplete, CampaignsDefinition? campaign, Action click)
    {
        Load(isComplete, click);
        BadgeController.SetCount(PlayerSystem.Instance.PlayerCampaigns.TotalUnclaimed);
        if (campaign is null)
            return;
        Title = Phrase.Key(campaign.LocalizationKey);
        ShowTemplate(campaign.HeaderTemplate);
        ShowProgress(
            PlayerSystem.Instance.PlayerCampaigns.GetCompletedMissionCount(campaign.CampaignId),
            DefinitionSystem.Instance.GetMissionsForCampaign(campaign.CampaignId).Count);
    }
}
