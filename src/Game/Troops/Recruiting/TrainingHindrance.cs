namespace Kelvarn.Troops;

using Kelvarn.Base;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Lingrel;

/// <summary>What keeps a building from training another troop. Each of them passes, and can be made to pass sooner.</summary>
static class TrainingHindrance
{
    static PlayerSystem Player => PlayerSystem.Instance;

    public static Hindrance? Of(PlayerBuilding building)
    {
        if (building.IsUpgrading())
            return Wait(building, "TRAINING_WAITS_FOR_UPGRADE", ActivityKind.Construction);
        if (building.IsResearching())
            return Hindrance.OfFinishedResearch(building) ?? Wait(building, "TRAINING_WAITS_FOR_RESEARCH", ActivityKind.Research);
        var queue = Player.PlayerTroopContracts.TroopContractQueues.GetValueOrDefault(building.InstanceId);
        return queue?.QueuedContracts.Count >= building.TuningBuildingLevel.TroopTrainingQueueCapacity
            ? Wait(building, "TRAINING_WAITS_FOR_PLACE", ActivityKind.Training, queue.QueuedContracts[0])
            : null;
    }

    /// <param name="timer">What is waited for, when that isn't the whole activity.</param>
    static Hindrance Wait(PlayerBuilding building, string need, ActivityKind kind, ITimer? timer = null)
    {
        var activity = Player.FindActivity(kind, building.InstanceId);
        timer ??= activity?.Timer;
        var left = TimeUtility.TimeToDisplayStringConverter(timer?.GetRemainingTime() ?? 0, false);
        return new Hindrance(Phrase.Key(need), Phrase.Key("TRAINING_WAITS_STATE", left), activity is null ? null : activity.OpenSpeedUp)
        {
            Building = building.TuningBuildingLevel,
            WayName = "BUILDING_INTERACTION_SPEEDUP_LABEL",
        };
    }
}
