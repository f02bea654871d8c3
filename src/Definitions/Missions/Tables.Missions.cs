/*
 * Gathers the tables of daily missions and campaigns, each created with its Tables object; the
 * sets and both campaign tables have types with rules of their own.
 */
namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public Table<MissionDefinition> Missions { get; } = new("missions", "GetMissionDefinition", row => new(row));

    public MissionSetTable MissionSets { get; } = new();

    public CampaignTable Campaigns { get; } = new();

    public CampaignMissionTable CampaignMissions { get; } = new();

    public Table<CampaignsMissionTypeDefinition> CampaignMissionTypes { get; } =
        new("campaign_mission_types", "GetCampaignsMissionTypesDefinition", row => new(row));
}
