namespace Kelvarn.Player;

using Kelvarn.Server;

public enum TroopContractState
{
    Training,
}

/// <summary>What a building trains, one troop after another.</summary>
/// <param name="QueuedContracts">Those that aren't ready yet, the earliest end first.</param>
/// <param name="Contracts">The troops, by the ids of their timers.</param>
/// <param name="TotalDuration">
/// In milliseconds. Troops that are ready count until the service has handed them over, so the bar over the building doesn't
/// jump back.
/// </param>
public sealed record TroopContractQueue(
    IReadOnlyList<State<TroopContractState>> QueuedContracts,
    IReadOnlyDictionary<string, TroopContract> Contracts,
    long TotalDuration) : ITimer
{
    public static readonly TroopContractQueue Empty = new([], new Dictionary<string, TroopContract>(), 0);

    public long InitialTime => QueuedContracts is [var first, ..] ? first.InitialTime : 0;

    public long FinalTime => QueuedContracts is [.., var last] ? last.FinalTime : 0;

    long ITimer.Duration => TotalDuration;

    /// <summary>The troop that is being trained; none while the queue is empty.</summary>
    public TroopContract? First => QueuedContracts is [var first, ..] ? Contracts.GetValueOrDefault(first.Id) : null;

    public bool ValidTimer() => QueuedContracts.Count > 0 && QueuedContracts.All(contract => contract.ValidTimer());

    /// <summary>Those who wait have all of their time before them.</summary>
    public long GetRemainingTime() => QueuedContracts.Sum(contract => contract.GetTroopRemainingTime());

    public float Progress() => TotalDuration == 0 ? 1 : 1 - (float)GetRemainingTime() / TotalDuration;

    public bool IsExpired() => QueuedContracts.All(contract => contract.IsExpired());
}

/// <summary>Sorts by the end.</summary>
public sealed class QueuedContractsComparer : IComparer<State<TroopContractState>>
{
    public int Compare(State<TroopContractState>? contractA, State<TroopContractState>? contractB) =>
        Comparer<long?>.Default.Compare(contractA?.FinalTime, contractB?.FinalTime);
}
