namespace Kelvarn.Troops;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.UI;
using Lingrel;

/// <summary>Troops to choose from, side by side. One of them is always chosen.</summary>
public sealed class TroopContractInfiniteScroll : Element
{
    readonly ScrollList<TroopContract> infiniteScroll;
    readonly HashSet<string> pointedOut = [];
    TroopContract? selectedContract;

    public TroopContractInfiniteScroll()
    {
        Height = 178;
        AddChildren(infiniteScroll = new ScrollList<TroopContract>(new HorizontalLayout { Padding = 14, Spacing = 8 })
        {
            KeyOf = contract => contract.TroopId,
            Rows = { { () => new TroopCardController(), Fill } },
            Empty = new EmptyNote("troops", Phrase.Key("TROOP_OFFERS_EMPTY")),
        });
    }

    /// <summary>Tells which one is chosen now.</summary>
    public Event<TroopContract> OnTroopContractSelected { get; } = new();

    /// <summary>How many can be had is written on each.</summary>
    public bool HasStock { get; init; }

    /// <summary>The name of a troop that the player was sent here for.</summary>
    public string Wanted { get; set; } = "";

    public TroopContract? SelectedContract => selectedContract;

    /// <summary>While the one that is chosen is still among them, it stays so.</summary>
    public void Load(IReadOnlyList<TroopContract> contracts)
    {
        selectedContract = contracts.FirstOrDefault(contract => contract.TroopId == selectedContract?.TroopId);
        infiniteScroll.Items = contracts;
        if (selectedContract is null
            && (contracts.LastOrDefault(contract => contract.TroopName == Wanted) ?? contracts.FirstOrDefault()) is { } first)
            SelectTroopContract(first);
    }

    public void SelectTroopContract(TroopContract contract)
    {
        if (selectedContract is not null)
            pointedOut.Add(selectedContract.TroopId);
        selectedContract = contract;
        infiniteScroll.Refresh();
        OnTroopContractSelected.Raise(contract);
    }

    void Fill(TroopCardController card, TroopContract contract)
    {
        var isWanted = contract.TroopName == Wanted && !pointedOut.Contains(contract.TroopId);
        card.Load(contract.TroopName, contract.Level, contract.Tier, _ => SelectTroopContract(contract), isWanted);
        if (HasStock)
            card.UpdateStock(contract.Count, false);
        if (contract.TroopId == selectedContract?.TroopId)
            card.Select();
        else
            card.UnSelect();
    }
}
