namespace Kelvarn.Queues;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>The missions of the day: how many are done, and what waits for whoever does them all.</summary>
public sealed class DailyMissionQueueItemController : QueueItem<DailyMissionQueue>, IUpdated
{
    readonly ProgressLine progress;
    readonly RewardRequest claim = new("missions_collect_completion_reward", RewardsPopupPayload.Source.Missions);

    public DailyMissionQueueItemController()
    {
        Name = "DailyMissions";
        Facts = [progress = new ProgressLine()];
    }

    static PlayerDailyMissions Missions => Player.PlayerDailyMissions;

    /// <summary>He reads how long he still has or, after that, when the next ones come.</summary>
    public void Update() => Say(Phrase.Key(
        Missions.IsOver ? "QUEUE_DAILY_MISSIONS_NEXT_TEXT" : "QUEUE_DAILY_MISSIONS_TIME_TEXT",
        TimeUtility.TimeToDisplayFullFormatStringConverter(Missions.TimeLeft)));

    protected override void Show(DailyMissionQueue entry)
    {
        Introduce(Phrase.Key("MISSIONS_LABEL"));
        ShowPrize();
        progress.Show(Missions.GetNumberOfCompletedMissionsForActivePeriod(), Missions.GetTotalNumberOfMissionsForActivePeriod());
        progress.Active = !Missions.IsClaimed;
        if (Missions.IsDailyMissionSetReadyToBeClaimed())
            OfferReward("crate", Phrase.Key("OBJECTIVE_CLAIM"), CompleteClicked);
        else if (Missions.IsClaimed)
            ShowDone(Phrase.Key("QUEUE_DONE"));
        else
            OfferWay("forward", Phrase.Key("QUEUE_CONTINUE"), Destinations.DailyMissions);
    }

    /// <summary>The hero whose dog tags are to be won, or else the thing itself.</summary>
    void ShowPrize()
    {
        if (Definitions.Tables.Recipes.Find(Missions.CompletionReward).GetPremierReward() is not { } prize)
            return;
        var hero = Definitions.Tables.Heroes.Values.FirstOrDefault(hero => hero.BlueprintId == prize.Id);
        if (hero is not null)
            ShowFace(hero, Rays.Steel);
        else
            ShowPicture(prize.Id, Rays.Steel, (id, show) =>
                InventoryAsset.GetInventoryItemSprite(Definitions.GetInventoryItemDefinition(prize.Id)?.IconId ?? "", id, show));
    }

    void CompleteClicked() => claim.Send(
        (done, refused) => RequestSystem.Instance.CollectMissionCompletionReward(done, refused),
        rewards =>
        {
            if (Missions.CompletionTimestamp != 0)
                AnalyticsSystem.Existing?.DailyMissionClaimed(Missions.Template, Missions.CompletionTimestamp, rewards);
        });
}

/// <summary>A campaign in which the player is.</summary>
public sealed class CampaignQueueItemController : QueueItem<CampaignQueue>
{
    readonly ProgressLine progress;
    readonly RewardRequest claim = new("pve_campaign_claim", RewardsPopupPayload.Source.Missions);
    readonly MissionRewardRequest missionReward = new();

    public CampaignQueueItemController() => Facts = [progress = new ProgressLine()];

    static PlayerCampaigns Campaigns => Player.PlayerCampaigns;

    protected override void Show(CampaignQueue entry)
    {
        var campaign = entry.CampaignsDefinition;
        var missions = Definitions.GetMissionsForCampaign(campaign.CampaignId);
        var done = Campaigns.GetCompletedMissionCount(campaign.CampaignId);
        Name = campaign.CampaignId;
        Introduce(Phrase.Key(campaign.LocalizationKey));
        ShowPicture(campaign.Icon, Wall.Red, (id, show) => CampaignIconAsset.GetCampaignIconSprite(campaign.Icon, id, show));
        progress.Show(done, missions.Count);
        if (Campaigns.IsCampaignClaimed(campaign.CampaignId))
        {
            Say(Phrase.Key("CAMPAIGN_PROGRESS_REWARDS_CLAIMED_TEXT"));
            ShowDone(Phrase.Key("QUEUE_DONE"));
        }
        else if (done >= missions.Count)
        {
            Say(Phrase.Key("CAMPAIGN_PROGRESS_COMPLETE_TEXT"));
            OfferReward("crate", Phrase.Key("OBJECTIVE_CLAIM"), () => Claim(campaign.CampaignId));
        }
        else if (missions.FirstOrDefault(mission => Campaigns.IsCampaignMissionActive(mission.CampaignMissionId)) is { } next)
        {
            Say(Phrase.Key(next.LocalizationKey));
            Offer(next);
        }
    }

    /// <summary>Leads to the mission. When it is won, the squad is received first, and then its reward is taken.</summary>
    void Offer(CampaignsMissionDefinition mission)
    {
        var id = mission.CampaignMissionId;
        if (!MissionRewardRequest.IsWaiting(mission))
            OfferWay("forward", Phrase.Key("QUEUE_CONTINUE"), () => Destinations.Missions(
                new(MissionsFullscreenController.GO_TO_CAMPAIGN_MISSION_COMMAND, id)));
        else if (Player.PlayerConvoys.FindSquadFrom(id) is not null)
            OfferWay("convoy", Phrase.Key("QUEUE_VIEW"), () => Destinations.QueueManager(QueueManagerDefinition.OstrennManager));
        else
            OfferReward("crate", Phrase.Key("OBJECTIVE_CLAIM"), () => missionReward.Send(mission));
    }

    void Claim(string campaign) => claim.Send(
        (done, refused) => RequestSystem.Instance.ClaimCampaign(campaign, done, refused),
        rewards => AnalyticsSystem.Existing?.CampaignClaimed(campaign, rewards));
}

/// <summary>The next step. When it is paid out, the one after that takes its place.</summary>
public sealed class ObjectiveQueueItemController : QueueItem<ObjectiveQueue>
{
    readonly ProgressLine progress;
    readonly RewardRequest claim = new("objectives_collect_reward", RewardsPopupPayload.Source.Objectives);

    public ObjectiveQueueItemController()
    {
        Name = "NextStep";
        Facts = [progress = new ProgressLine()];
    }

    protected override void Show(ObjectiveQueue entry)
    {
        var objective = Player.PlayerObjectives.FindNextStep() ?? entry.ObjectiveDefinition;
        Introduce(Phrase.Key("QUEUE_RECOMMENDED_OBJETIVE"));
        ShowScene(objective.AssetName, Rays.Sand, (id, show) => ObjectiveAsset.GetObjectiveSprite(objective.AssetName, id, show));
        Say(objective.GetNextStep());
        progress.Show(objective.GetProgress(), objective.RequiredQuantity);
        if (objective.GetProgress() < objective.RequiredQuantity)
        {
            OfferWay(
                "forward",
                Phrase.Key("OBJECTIVE_GO"),
                () => ActionsSystem.Instance?.Action(objective.Action, objective.Target, Close),
                isNextStep: true);
        }
        else if (Player.PlayerObjectives.IsObjectiveClaimed(objective.Name))
        {
            ShowDone(Phrase.Key("QUEUE_DONE"));
        }
        else
        {
            OfferReward("crate", Phrase.Key("OBJECTIVE_CLAIM"), () => Claim(objective));
        }
    }

    void Claim(ObjectiveDefinition objective) => claim.Send(
        (done, refused) => RequestSystem.Instance.CollectAchievementReward(objective, done, refused),
        rewards => AnalyticsSystem.Existing?.ObjectivesRewardClaimed(objective, rewards));
}
