namespace Kelvarn.Player;

using Kelvarn.Definitions;
using Kelvarn.Server;
using Kelvarn.Systems;
using Lingrel;

public enum TroopContractState
{
    Training,
}

/// <summary>What a building trains, the earliest end first.</summary>
public sealed record TroopContractQueue(IReadOnlyList<State<TroopContractState>> QueuedContracts) : ITimer
{
    public long InitialTime => QueuedContracts[0].InitialTime;

    public long FinalTime => QueuedContracts[^1].FinalTime;

    public long Duration => QueuedContracts.Sum(contract => contract.Duration);

    public bool ValidTimer() => QueuedContracts.Count > 0 && QueuedContracts.All(contract => contract.ValidTimer());

    /// <summary>Troops are trained one after another: those who wait have all of their time before them.</summary>
    public long GetRemainingTime() => QueuedContracts.Sum(contract => contract.GetTroopRemainingTime());

    public float Progress() => Duration == 0 ? 1 : 1 - (float)GetRemainingTime() / Duration;

    public bool IsExpired() => QueuedContracts[^1].IsExpired();
}

/// <summary>The troops that the player hires.</summary>
public sealed class PlayerTroopContracts
{
    /// <summary>By the id of the building that trains them.</summary>
    public IReadOnlyDictionary<string, TroopContractQueue> TroopContractQueues { get; } =
        new Dictionary<string, TroopContractQueue>();

    public void UpdateTroops() { }

    public IReadOnlyList<Tickable> GetTickableStates() => [];

    public IEnumerable<Activity> Activities => TroopContractQueues
        .Where(queue => queue.Value.QueuedContracts.Count > 0)
        .Select(queue => new Activity(ActivityKind.Training, queue.Key, queue.Value)
        {
            BuildingId = queue.Key,
            Status = Phrase.Key("SPEEDUP_POPUP_TRAINING_STATUS"),
            SpeedUp = new SpeedUp(InventoryItemDefinition.Training, "Training", (item, count, buy, done) =>
                RequestSystem.Instance.ApplyTroopTrainingSpeedup(queue.Key, item, count, buy, done)),
        });

    /// <summary>Whether a building has troops in training.</summary>
    public bool IsTraining(string buildingId) =>
        TroopContractQueues.TryGetValue(buildingId, out var queue)
        && queue.QueuedContracts.Any(contract => !contract.IsExpired());
}
