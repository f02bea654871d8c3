namespace Kelvarn.Queues;

using Kelvarn.Definitions;
using Kelvarn.Server;
using Lingrel;

/// <summary>The defenders of the base while they are repaired. They are fit again by themselves.</summary>
public sealed class GateRepairQueueItem : QueueItem<GateRepairQueue>
{
    protected override void Show(GateRepairQueue entry)
    {
        if (Home.PlayerBuildingsByInstance.GetValueOrDefault(entry.BuildingId) is not { } gate)
            return;
        Name = entry.BuildingId;
        var title = Introduce(gate);
        ShowPicture(gate);
        if (Player.FindActivity(ActivityKind.GateRepair, entry.BuildingId) is { } repair && !repair.Timer.IsExpired())
        {
            SetDialog(QueueState.InProgressQueue, title);
            Follow(repair);
            return;
        }
        SetDialog(QueueState.CompleteQueue, title);
        ShowDone(Phrase.Key("QUEUE_DONE"));
    }
}
