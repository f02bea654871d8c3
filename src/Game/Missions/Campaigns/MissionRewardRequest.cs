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
    const string Script = "pve_campaign_mission_complete";

    readonly RewardRequest claim = new(Script, RewardsPopupPayload.Source.Missions);

    static PlayerCampaigns Campaigns => PlayerSystem.Instance.PlayerCampaigns;

    /// <summary>
    /// Shows on one page what squads bring home and what is paid for the mission that they have won, and leads on to the one after it.
    /// </summary>
    /// <param name="squads">Those who were just taken in.</param>
    /// <param name="brought">What they have.</param>
    public static void Welcome(IReadOnlyList<Convoy> squads, CrateRewards brought)
    {
        // Only one of them alone can tell whom it was against.
        var from = squads is [var single] ? single.ConvoyPayload : null;
        var won = squads
            .Select(squad => squad.ConvoyPayload)
            .OfType<BattleConvoyPayload>()
            .Where(battle => battle.BattleType == OpenBattle.Campaign)
            .Select(battle => DefinitionSystem.Instance.GetCampaignMissionDefinition(battle.EnemyName))
            .FirstOrDefault(mission => mission is not null && IsWaiting(mission));
        if (won is null || TutorialSystem.Existing?.IsActive == true)
            new RewardsPopupPayload(brought, ConvoyPayload: from).ShowSummary();
        else
            Claim(
                won,
                paid =>
                {
                    Report(won, paid);
                    new RewardsPopupPayload(CrateRewards.UnifyCrates([brought, paid]), OnClaimAction: () => GoOn(won), ConvoyPayload: from).ShowSummary();
                },
                error =>
                {
                    new RewardsPopupPayload(brought, ConvoyPayload: from).ShowSummary();
                    Refusal.Show(error, Script);
                });
    }

    /// <summary>Won, and not yet paid for.</summary>
    public static bool IsWaiting(CampaignsMissionDefinition mission) =>
        Campaigns.IsCampaignMissionDone(mission.CampaignMissionId) && !Campaigns.IsMissionClaimed(mission.CampaignMissionId);

    public void Send(CampaignsMissionDefinition mission) =>
        claim.Send((done, refused) => Claim(mission, done, refused), paid => Report(mission, paid), () => GoOn(mission));

    static void Claim(CampaignsMissionDefinition mission, Action<CrateRewards> paid, Action<string> refused) =>
        RequestSystem.Instance.CampaignMissionComplete(
            mission.CampaignMissionId, _ => paid(CrateRewards.RecipeAsCrate(mission.MissionReward, 1)), refused);

    static void Report(CampaignsMissionDefinition mission, CrateRewards paid) =>
        AnalyticsSystem.Existing?.CampaignMissionClaimed(mission.CampaignId, mission.CampaignMissionId, paid);

    static void GoOn(CampaignsMissionDefinition mission) =>
        Destinations.Missions(Campaigns.GetUnlockedMissionFromCampaign(mission.CampaignId, mission.CampaignMissionId) is { } next
            ? new(MissionsFullscreenController.GO_TO_CAMPAIGN_MISSION_COMMAND, next.CampaignMissionId)
            : new(MissionsFullscreenController.GO_TO_CAMPAIGN_LIST_COMMAND));
}
