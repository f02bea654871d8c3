namespace Kelvarn.Player;

using Kelvarn.Server;
using Quorvel.App;

/// <summary>The troops that are offered for special operations.</summary>
public sealed class PlayerSpecialOps
{
    readonly List<TroopContract> contracts = [];
    Tickable? nextRoll;

    public enum SpecialOpsState
    {
        Active,
    }

    /// <summary>When there will be others, in milliseconds since 1970.</summary>
    public long NextReRoll { get; private set; }

    /// <summary>How often the player has paid for others since the last ones came by themselves.</summary>
    public long RefreshCount { get; private set; }

    /// <summary>Those on offer, with how many can still be had.</summary>
    public IReadOnlyList<TroopContract> Contracts => contracts;

    public IReadOnlyList<string> ContractsKey => [.. contracts.Select(contract => contract.TroopId)];

    public void UpdateSpecialOpsTroops()
    {
        contracts.Clear();
        nextRoll = null;
        if (Manager.LocalPlayer.Read<SpecialOpsOffer>().Set is not { } offer)
            return;
        (NextReRoll, RefreshCount) = (offer.NextRoll, offer.RefreshCount);
        var now = Manager.ServerNowUtc;
        nextRoll = new Tickable("special_ops", State<SpecialOpsState>.Create(
            "special_ops", SpecialOpsState.Active, now, NextReRoll, 0, NextReRoll - now));
        contracts.AddRange(offer.Troops.Select(troop =>
            new TroopContract(troop.Key, troop.Value.Stock - troop.Value.Purchased)));
    }

    public IReadOnlyList<Tickable> GetTickableStates() => nextRoll is null ? [] : [nextRoll];
}
