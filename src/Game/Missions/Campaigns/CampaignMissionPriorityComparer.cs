namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Systems;

/// <summary>Missions to be paid out first, then those to be fought, those to come and those that are over.</summary>
public sealed class CampaignMissionPriorityComparer : IComparer<CampaignsMissionDefinition>
{
    static readonly string[] states = ["completed", "unlocked", "locked", "claimed"];

    public int Compare(CampaignsMissionDefinition? a, CampaignsMissionDefinition? b) => WeightOf(a!).CompareTo(WeightOf(b!));

    static (int State, int Priority) WeightOf(CampaignsMissionDefinition mission) =>
        (Array.IndexOf(states, PlayerSystem.Instance.PlayerCampaigns.GetMissionState(mission.CampaignMissionId)), mission.Priority);
}
