namespace Kelvarn.Queues;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;

/// <summary>What a building researches.</summary>
public sealed class ResearchQueueItem : QueueItem<ResearchBuildingQueue>
{
    protected override void Show(ResearchBuildingQueue entry)
    {
        // As it is now; since the list was made it may have grown.
        var building = Home.PlayerBuildingsByInstance.GetValueOrDefault(entry.PlayerBuilding.InstanceId) ?? entry.PlayerBuilding;
        Name = building.InstanceId;
        Introduce(building);
        if (Player.FindActivity(ActivityKind.Research, building.InstanceId) is { } study)
            ShowResearch(building, study);
        else
            ShowIdle(building);
    }

    void ShowResearch(PlayerBuilding building, Activity study)
    {
        var skill = Player.PlayerResearch.ResearchQueueByBuilding[building.InstanceId].SkillKey;
        var research = Definitions.GetResearchDefinition(skill);
        var title = Phrase.Key(research?.LocalizationKey ?? "");
        if (study.Art is { } art)
            ShowPicture(skill, Rays.Sand, art);
        Follow(study);
        if (!study.Timer.IsExpired())
            SetDialog(QueueState.InProgressQueue, title, research?.ResearchLevel);
        else
            SetDialog(building.IsLevelZero ? QueueState.BuildCompleteQueue : QueueState.CompleteQueue, title);
    }

    void ShowIdle(PlayerBuilding building)
    {
        ShowPicture(building);
        SetDialog(QueueState.IdleQueue);
        Offer("research", Phrase.Key("QUEUE_GO_RESEARCH"), () => Open(building), !building.IsTraining() && !building.IsUpgrading());
        WaitForBuilders(building);
    }

    static void Open(PlayerBuilding building)
    {
        if (building.TuningBuilding?.IsArmory == true)
            Destinations.Research();
        else
            TroopResearchFullscreenController.Open(building, TroopResearchFullscreenController.SourceType.QueueManager);
    }
}
