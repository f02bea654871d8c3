namespace Kelvarn.Queues;

using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;

/// <summary>Whom a building trains.</summary>
public sealed class TrainingQueueItem : QueueItem<TrainingQueue>
{
    protected override void Show(TrainingQueue entry)
    {
        var buildingId = entry.BuildingId;
        if (Home.PlayerBuildingsByInstance.GetValueOrDefault(buildingId) is not { } building)
            return;
        Name = buildingId;
        Introduce(building);
        if (Player.FindActivity(ActivityKind.Training, buildingId) is { } training && !building.IsResearching())
        {
            var queue = Player.PlayerTroopContracts.TroopContractQueues[buildingId];
            var troop = queue.First;
            Introduce(
                Phrase.Key(building.TuningBuilding?.LocalizationKey ?? ""), Phrase.Key("TROOPTRAINING_TROOP_LVL_NUM_LABEL", troop?.Level));
            ShowPicture(troop?.TroopName ?? "", Rays.Blue, training.Picture!);
            SetDialog(
                QueueState.InProgressQueue,
                Phrase.Key(Definitions.GetTroopDefinition(troop?.TroopName ?? "")?.LocalizedName ?? ""));
            Follow(training);
            // The card is about the first one. What makes it faster is for the whole queue.
            ShowTime(queue.QueuedContracts.FirstOrDefault());
            return;
        }
        ShowPicture(building);
        SetDialog(QueueState.IdleQueue);
        Offer(
            "train",
            Phrase.Key("QUEUE_GO_TRAIN"),
            () => FullscreenSystem.Instance?.ShowFullscreen(
                new FactionBuildingFullscreenController(),
                new FactionBuildingFullscreenData("", building, FactionBuildingFullscreenData.ExpectedViewWhenClosed.QueueManager)),
            !building.IsResearching() && !Home.PlayerUpgrades.ContainsKey(buildingId));
        if (Player.FindActivity(ActivityKind.Research, buildingId) is { } study)
            WaitFor(study, Phrase.Key("TRAINING_WAITS_FOR_RESEARCH"), Phrase.Key("QUEUE_RESEARCH_COMPLETE", study.Title));
        else
            WaitForBuilders(building);
    }
}
