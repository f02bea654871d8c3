namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// Every campaign, those that aren't finished first. A campaign that the player has opened stays open while the list changes.
/// </summary>
public sealed class CampaignListController : VerticalLayout
{
    static readonly (CampaignSortCriteria Criteria, string Name)[] choices =
    [
        (CampaignSortCriteria.ALL, "CAMPAIGN_FILTER_ALL"),
        (CampaignSortCriteria.MAIN, "CAMPAIGN_FILTER_MAIN"),
        (CampaignSortCriteria.HERO, "CAMPAIGN_FILTER_HERO"),
        (CampaignSortCriteria.SECRET, "CAMPAIGN_FILTER_SECRET"),
        (CampaignSortCriteria.UNLOCKED, "CAMPAIGN_FILTER_UNLOCKED"),
        (CampaignSortCriteria.COMPLETED, "CAMPAIGN_FILTER_COMPLETED"),
        (CampaignSortCriteria.LOCKED, "CAMPAIGN_FILTER_LOCKED"),
    ];

    readonly Choice dropdown;
    readonly ItemList<CampaignsDefinition> campaigns;
    IReadOnlyList<(CampaignSortCriteria Criteria, string Name)> offered = [];
    CampaignSortCriteria currentSortCriteria = CampaignSortCriteria.ALL;

    public CampaignListController() => AddChildren(
        new Holder
        {
            Layout = new VerticalLayout { Padding = new Edges(14, 12, 14, 10) },
            Children =
            [
                dropdown = new Choice { Chosen = chosen => OnSortOrderChanged(offered[chosen].Criteria) },
            ],
        },
        new ScrollView
        {
            Grow = new(0, 1),
            Children =
            [
                campaigns = new ItemList<CampaignsDefinition>(new VerticalLayout { Spacing = 10, Padding = new Edges(14, 0, 14, 14) })
                {
                    KeyOf = campaign => campaign.CampaignId,
                    Rows =
                    {
                        {
                            () => new CampaignListItemController(),
                            (row, campaign) => row.Load(
                                campaign.CampaignId, CampaignMissionClickedAction!, CampaignRewardClaimedAction!),
                            campaign => Campaigns.IsCampaignUnlocked(campaign.CampaignId)
                        },
                        { () => new CampaignListLockedItemController(), (row, campaign) => row.Load(campaign.CampaignId) },
                    },
                    Empty = new EmptyNote("flag", Phrase.Key("CAMPAIGN_FILTER_EMPTY")),
                },
            ],
        });

    /// <summary>Which campaigns are listed.</summary>
    public enum CampaignSortCriteria
    {
        ALL,
        MAIN,
        HERO,
        SECRET,
        UNLOCKED,
        COMPLETED,
        LOCKED,
    }

    public Action<string, string>? CampaignMissionClickedAction { get; set; }

    public Action? CampaignRewardClaimedAction { get; set; }

    static PlayerCampaigns Campaigns => PlayerSystem.Instance.PlayerCampaigns;

    public void RefreshCampaignList() => LoadCampaigns(currentSortCriteria);

    public void LoadCampaigns(CampaignSortCriteria criteria) => campaigns.Items =
    [
        .. DefinitionSystem.Instance.GetCampaignDefinitionList()
            .Where(campaign => Passes(campaign, criteria))
            .OrderBy(campaign => Campaigns.IsCampaignClaimed(campaign.CampaignId))
            .ThenBy(campaign => campaign.Priority),
    ];

    public void OnSortOrderChanged(CampaignSortCriteria criteria)
    {
        currentSortCriteria = criteria;
        LoadCampaigns(criteria);
    }

    protected override void Created()
    {
        // A kind of which there is no campaign would never list any.
        offered =
        [
            .. choices.Where(choice => choice.Criteria is not (CampaignSortCriteria.MAIN or CampaignSortCriteria.HERO or CampaignSortCriteria.SECRET)
                || DefinitionSystem.Instance.GetCampaignDefinitionList().Any(campaign => Passes(campaign, choice.Criteria))),
        ];
        dropdown.Words = [.. offered.Select(choice => Phrase.Key(choice.Name))];
    }

    static bool Passes(CampaignsDefinition campaign, CampaignSortCriteria criteria) => criteria switch
    {
        CampaignSortCriteria.MAIN => campaign.CampaignType == CampaignsDefinition.MAIN_TYPE,
        CampaignSortCriteria.HERO => campaign.CampaignType == CampaignsDefinition.HERO_TYPE,
        CampaignSortCriteria.SECRET => campaign.CampaignType == CampaignsDefinition.SECRET_TYPE,
        CampaignSortCriteria.UNLOCKED => Campaigns.IsCampaignUnlocked(campaign.CampaignId),
        CampaignSortCriteria.COMPLETED => Campaigns.IsCampaignClaimed(campaign.CampaignId),
        CampaignSortCriteria.LOCKED => !Campaigns.IsCampaignUnlocked(campaign.CampaignId),
        _ => true,
    };
}
