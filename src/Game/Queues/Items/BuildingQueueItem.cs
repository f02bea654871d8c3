namespace Kelvarn.Queues;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.UI;
using Lingrel;

/// <summary>A building that is built or raised, or builders who have nothing to do.</summary>
public sealed class BuildingQueueItem : QueueItem<BuildingQueue>
{
    readonly Label research;

    public BuildingQueueItem() => Facts = [research = new Label("", TextKind.Caption) { Wraps = true }];

    protected override void Show(BuildingQueue entry)
    {
        var queueId = entry.UpgradeQueueId;
        research.Active = false;
        if (Player.FindActivity(ActivityKind.Construction, queueId) is not { } work
            || Home.PlayerBuildingsByInstance.GetValueOrDefault(queueId) is not { } building)
        {
            ShowIdle();
            return;
        }
        Name = queueId;
        var title = Introduce(building);
        ShowPicture(building.TuningKey, Rays.Blue, work.Picture!);
        Follow(work);
        if (!work.Timer.IsExpired())
        {
            SetDialog(QueueState.BuildInprogressQueue, title, building.IsLevelZero ? 1 : building.Level + 1);
            return;
        }
        SetDialog(building.IsLevelZero ? QueueState.BuildCompleteQueue : QueueState.CompleteQueue, title);
        if (Player.FindActivity(ActivityKind.Research, queueId) is { } study)
            ShowResearch(building, study);
    }

    /// <summary>It has a card of its own only once the building's new level is taken.</summary>
    void ShowResearch(PlayerBuilding building, Activity study)
    {
        research.Active = true;
        if (study.Timer.IsExpired())
        {
            research.Phrase = Phrase.Key("QUEUE_RESEARCH_COMPLETE", study.Title);
            return;
        }
        research.Phrase = Phrase.Key("QUEUE_RESEARCH_IN_PROGRESS", study.Title, building.GetResearch()?.ResearchLevel);
        ShowTime(study.Timer);
    }

    void ShowIdle()
    {
        Name = "Builders";
        Introduce(Phrase.Key("QUEUE_BUILDERS"));
        if (Home.PlayerBuildingsByType.GetValueOrDefault("CommandCenter") is [var centre, ..])
            ShowPicture(centre);
        SetDialog(QueueState.IdleQueue);
        Offer("build", Phrase.Key("QUEUE_GO_BUILD"), () => ActionsSystem.Instance?.Action("LOD1", "", Close));
    }
}
