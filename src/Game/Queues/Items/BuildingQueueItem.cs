namespace Kelvarn.Queues;

using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.UI;
using Lingrel;

/// <summary>A building that is built or raised, or builders who have nothing to do.</summary>
public sealed class BuildingQueueItem : QueueItem<BuildingQueue>
{
    protected override void Show(BuildingQueue entry)
    {
        var queueId = entry.UpgradeQueueId;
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
            SetDialog(QueueState.BuildInprogressQueue, title, building.IsLevelZero ? 1 : building.Level + 1);
        else
            SetDialog(building.IsLevelZero ? QueueState.BuildCompleteQueue : QueueState.CompleteQueue, title);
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
