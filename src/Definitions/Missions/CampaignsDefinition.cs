/*
 * Turns rows of the campaigns table into definitions and picks one campaign to recommend. A row is
 * parsed whole before the table decides whether to keep it, so a campaign that is switched off is
 * built and then dropped. What GetRecommended chooses from is therefore the enabled campaigns
 * alone.
 */
namespace Kelvarn.Definitions;

/// <summary>A chain of missions that tell one story.</summary>
public sealed class CampaignsDefinition(Row row)
{
    public const string MAIN_TYPE = "Main";
    public const string HERO_TYPE = "Hero";
    public const string SECRET_TYPE = "Secret";
    public const string FIRST_CAMPAIGN_ID = "campaign_1";

    public string CampaignId { get; } = row.Key;
    public string CampaignType { get; } = row.Text("Type");
    public bool Enabled { get; } = row.Flag("Enabled");
    public int PlayerMinLevel { get; } = row.Int("Player_Min_Level");

    /// <summary>The campaign whose reward has to be claimed before.</summary>
    public string Prerequisite { get; } = row.Link("Prerequisite", "campaigns");

    public string LocalizationKey { get; } = row.Text("Localization_Key");
    public string TypeLocalizationKey { get; } = row.Text("Type_Localization_Key");
    /// <summary>
    /// The highest number wins in GetRecommended. If the active campaigns have 5, 9 and 9, the nine
    /// that Values yields first is taken.
    /// </summary>
    public int Priority { get; } = row.Int("Priority");
    public string RewardRecipe { get; } = row.Link("Reward_Recipe", "recipes");
    public string HeaderTemplate { get; } = row.Link("Header_Template", "headerTemplates");
    public string Icon { get; } = row.Art("Icon", AssetKinds.Campaigns, AssetKinds.PointsOfInterest);
}

/// <summary>Those campaigns that are switched on.</summary>
public sealed class CampaignTable() : Table<CampaignsDefinition>("campaigns", "GetCampaignDefinition", row => new(row))
{
    /// <summary>The active campaign that counts most, else the first of all.</summary>
    public CampaignsDefinition? GetRecommended(Func<CampaignsDefinition, bool> isActive) =>
        Values.Where(isActive).MaxBy(campaign => campaign.Priority)
        ?? (Count > 0 ? Get(CampaignsDefinition.FIRST_CAMPAIGN_ID) : null);

    protected override void Add(string key, CampaignsDefinition campaign)
    {
        // One that is switched off is left out without a message, so it doesn't raise Count
        // either.
        if (campaign.Enabled)
            base.Add(key, campaign);
    }
}
