namespace Kelvarn.Queues;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>A building that is built or raised, or builders who have nothing to do.</summary>
public sealed class BuildingQueueItem : QueueItem<BuildingQueue>
{
    readonly Label besides;

    public BuildingQueueItem() => Facts = [besides = new Label("", TextKind.Caption) { Wraps = true }];

    protected override void Show(BuildingQueue entry)
    {
        var queueId = entry.UpgradeQueueId;
        besides.Active = false;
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
            ShowBesides(building, study);
        else if (QueueManagerUtility.IsFull(building))
            ShowBesides(Phrase.Key("QUEUE_COLLECTION_COMPLETE", Phrase.Key(
                Definitions.GetInventoryItemDefinition(building.TuningBuildingLevel.GetResourceGenerationType())?.LocalizationKey ?? "")));
    }

    void ShowBesides(PlayerBuilding building, Activity study)
    {
        if (study.Timer.IsExpired())
        {
            ShowBesides(Phrase.Key("QUEUE_RESEARCH_COMPLETE", study.Title));
            return;
        }
        ShowBesides(Phrase.Key("QUEUE_RESEARCH_IN_PROGRESS", study.Title, building.GetResearch()?.ResearchLevel));
        ShowTime(study.Timer);
    }

    /// <summary>What else there is to say of a building has a card of its own only once its new level is taken.</summary>
    void ShowBesides(Phrase text) => (besides.Phrase, besides.Active) = (text, true);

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
