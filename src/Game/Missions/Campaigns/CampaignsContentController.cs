namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <param name="CampaignMissionAction">The player opens a mission, by the keys of its campaign and its own.</param>
/// <param name="RewardAction">He has taken what a campaign brings.</param>
public sealed record CampaignsContentPayload(Action<string, string> CampaignMissionAction, Action RewardAction);

/// <summary>The page with all campaigns.</summary>
public sealed class CampaignsContentController : Content<CampaignsContentPayload>
{
    readonly CampaignListController campaignList;

    public CampaignsContentController() => AddChildren(campaignList = new CampaignListController { Place = Place.Fill });

    public override void Load(CampaignsContentPayload payload)
    {
        campaignList.CampaignMissionClickedAction = payload.CampaignMissionAction;
        campaignList.CampaignRewardClaimedAction = payload.RewardAction;
        campaignList.RefreshCampaignList();
    }

    protected override void Started() =>
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => campaignList.RefreshCampaignList());
}
