namespace Kelvarn.Queues;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;

/// <summary>What a building researches.</summary>
public sealed class ResearchQueueItem : QueueItem
{
    public void Load(CategoryQueueManager category, PlayerBuilding playerBuilding)
    {
        // As it is now; since the list was made it may have grown.
        var building = Home.PlayerBuildingsByInstance.GetValueOrDefault(playerBuilding.InstanceId) ?? playerBuilding;
        Name = building.InstanceId;
        Introduce(building);
        if (Player.FindActivity(ActivityKind.Research, building.InstanceId) is { } study)
            ShowResearch(category, building, study);
        else
            ShowIdle(category, building);
    }

    void ShowResearch(CategoryQueueManager category, PlayerBuilding building, Activity study)
    {
        var skill = Player.PlayerResearch.ResearchQueueByBuilding[building.InstanceId].SkillKey;
        var research = Definitions.GetResearchDefinition(skill);
        var title = Phrase.Key(research?.LocalizationKey ?? "");
        if (study.Art is { } art)
            ShowPicture(skill, Rays.Sand, art);
        Follow(study);
        if (!study.Timer.IsExpired())
            SetDialog(category, QueueState.InProgressQueue, title, research?.ResearchLevel);
        else
            SetDialog(category, building.IsLevelZero ? QueueState.BuildCompleteQueue : QueueState.CompleteQueue, title);
    }

    void ShowIdle(CategoryQueueManager category, PlayerBuilding building)
    {
        ShowPicture(building);
        SetDialog(category, QueueState.IdleQueue);
        Offer("research", Phrase.Key("QUEUE_GO_RESEARCH"), () => Open(building), !building.IsTraining() && !building.IsUpgrading());
    }

    static void Open(PlayerBuilding building)
    {
        if (building.TuningBuilding?.IsArmory == true)
            Destinations.Research();
        else
            TroopResearchFullscreenController.Open(building, TroopResearchFullscreenController.SourceType.QueueManager);
    }
}
