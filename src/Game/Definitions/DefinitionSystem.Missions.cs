/*
 * Gives out missions, mission sets, campaigns and campaign missions from Tables. Ordinary missions
 * and campaign missions live in separate tables, so a key for one doesn't belong in the other.
 */
namespace Kelvarn.Systems;

using Kelvarn.Definitions;

/// <summary>Campaigns and the tasks of the day.</summary>
public sealed partial class DefinitionSystem
{
    public IReadOnlyDictionary<string, MissionDefinition> GetMissionDefinitions() => Tables.Missions;

    public MissionDefinition? GetMissionDefinition(string key) => Tables.Missions.Get(key);

    public IReadOnlyList<MissionSetDefinition> GetMissionPeriodDefinitions() => Tables.MissionSets.All;

    /// <summary>
    /// The argument's type picks the overload: an int finds the set by index, a string by key.
    /// </summary>
    public MissionSetDefinition? GetMissionPeriodDefinition(int index) => Tables.MissionSets.Get(index);

    public MissionSetDefinition? GetMissionPeriodDefinition(string key) => Tables.MissionSets.Get(key);

    public IReadOnlyList<CampaignsDefinition> GetCampaignDefinitionList() => Tables.Campaigns.Values;

    public CampaignsDefinition? GetCampaignDefinition(string key) => Tables.Campaigns.Get(key);

    public CampaignsMissionDefinition? GetCampaignMissionDefinition(string key) => Tables.CampaignMissions.Get(key);

    /// <summary>
    /// Takes the campaign's id and returns its missions as a list; GetCampaignMissionDefinition
    /// needs the key of one mission.
    /// </summary>
    public IReadOnlyList<CampaignsMissionDefinition> GetMissionsForCampaign(string campaignId) => Tables.CampaignMissions.Of(campaignId);

    public IReadOnlyDictionary<string, CampaignsMissionDefinition> GetCampaignsMissionDefinitions() => Tables.CampaignMissions;

    public CampaignsMissionTypeDefinition? GetCampaignsMissionTypesDefinition(string key) => Tables.CampaignMissionTypes.Get(key);
}
