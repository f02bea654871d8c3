namespace Kelvarn.Player;

using Kelvarn.Server;

public enum TroopContractState
{
    Training,
}

/// <summary>What a building trains, the earliest end first.</summary>
public sealed record TroopContractQueue(IReadOnlyList<State<TroopContractState>> QueuedContracts);

/// <summary>The troops that the player hires.</summary>
public sealed class PlayerTroopContracts
{
    /// <summary>By the id of the building that trains them.</summary>
    public IReadOnlyDictionary<string, TroopContractQueue> TroopContractQueues { get; } =
        new Dictionary<string, TroopContractQueue>();

    public void UpdateTroops() { }

    public IReadOnlyList<Tickable> GetTickableStates() => [];

    /// <summary>Whether a building has troops in training.</summary>
    public bool IsTraining(string buildingId) =>
        TroopContractQueues.TryGetValue(buildingId, out var queue)
        && queue.QueuedContracts.Any(contract => !contract.IsExpired());
}
