namespace Kelvarn.Missions;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Convoys;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>Takes the reward of a mission that the player has won, shows it, and leads him to the mission after that.</summary>
sealed class MissionRewardRequest
{
    readonly RewardRequest claim = new("pve_campaign_mission_complete", RewardsPopupPayload.Source.Missions);

    static PlayerCampaigns Campaigns => PlayerSystem.Instance.PlayerCampaigns;

    /// <summary>Whoever has won a mission is paid for it when he is at home.</summary>
    /// <param name="squads">Those who were just taken in.</param>
    public static void SendFor(IEnumerable<Convoy> squads)
    {
        var won = squads
            .Select(squad => squad.ConvoyPayload)
            .OfType<BattleConvoyPayload>()
            .Where(battle => battle.BattleType == OpenBattle.Campaign)
            .Select(battle => DefinitionSystem.Instance.GetCampaignMissionDefinition(battle.EnemyName))
            .FirstOrDefault(mission => mission is not null && IsWaiting(mission));
        if (won is not null && TutorialSystem.Existing?.IsActive != true)
            new MissionRewardRequest().Send(won);
    }

    /// <summary>Won, and not yet paid for.</summary>
    public static bool IsWaiting(CampaignsMissionDefinition mission) =>
        Campaigns.IsCampaignMissionDone(mission.CampaignMissionId) && !Campaigns.IsMissionClaimed(mission.CampaignMissionId);

    public void Send(CampaignsMissionDefinition mission)
    {
        var (id, campaign) = (mission.CampaignMissionId, mission.CampaignId);
        claim.Send(
            (done, refused) => RequestSystem.Instance.CampaignMissionComplete(
                id, _ => done(CrateRewards.RecipeAsCrate(mission.MissionReward, 1)), refused),
            rewards => AnalyticsSystem.Existing?.CampaignMissionClaimed(campaign, id, rewards),
            () => Destinations.Missions(Campaigns.GetUnlockedMissionFromCampaign(campaign, id) is { } next
                ? new(MissionsFullscreenController.GO_TO_CAMPAIGN_MISSION_COMMAND, next.CampaignMissionId)
                : new(MissionsFullscreenController.GO_TO_CAMPAIGN_LIST_COMMAND)));
    }
}
