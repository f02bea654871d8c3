namespace Kelvarn.Store;

using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;

/// <summary>
/// Packs that hold what the player lacks: those that he has are opened in an amount that he chooses, others are bought and opened
/// one by one.
/// </summary>
public sealed class ResourcePacks : Element
{
    readonly ConsumableList list;
    readonly ConfirmationContent confirmation;
    IReadOnlyList<InventoryItem> required = [];
    string gameQueue = "";

    public ResourcePacks()
    {
        Object.Add(new VerticalLayout());
        AddChildren(
            list = new ConsumableList
            {
                UseClicked = ShowConfirmation,
                BuyClicked = pack => Use(pack, 1, buy: true),
                Close = () => Close?.Invoke(),
            },
            confirmation = new ConfirmationContent { Active = false });
    }

    /// <summary>The player goes to get gold.</summary>
    public Action? Close { get; init; }

    static PlayerInventory Inventory => PlayerSystem.Instance.PlayerInventory;

    /// <param name="cost">All that is needed, also what there is enough of.</param>
    /// <param name="queue">What for, for the statistics.</param>
    public void Load(IReadOnlyList<InventoryItem> cost, string queue)
    {
        (required, gameQueue) = (cost, queue);
        ShowPacks();
    }

    protected override void Created() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => ShowPacks());

    /// <summary>For the first missing good the packs come first, then for the next one.</summary>
    void ShowPacks()
    {
        var packs = Inventory.GetPlayersMissingIngredients(required)
            .SelectMany(missing => DefinitionSystem.Instance.Tables.InventoryItems.GetPacksByValueType(missing.ItemName)
                .Order(new InventoryResourceItemValueAscendingComparer(Inventory.GetItemCount)))
            .Select(Consumable.Of)
            .ToList();
        var suggested = packs.Find(pack => pack.Quantity > 0);
        list.Load([.. packs.Select(pack => pack with { IsSuggested = pack == suggested })]);
    }

    void ShowList() => (list.Active, confirmation.Active) = (true, false);

    void ShowConfirmation(InventoryItemDefinition pack)
    {
        (list.Active, confirmation.Active) = (false, true);
        confirmation.Load(new ConfirmationInfo(pack, ConfirmationType.Resource, count => Use(pack, count, buy: false))
        {
            RequiredAmount = required.FirstOrDefault(item =>
                item.ItemName.Equals(pack.ValueType, StringComparison.OrdinalIgnoreCase))?.Count ?? 0,
            CancelAction = ShowList,
        });
    }

    /// <summary>What was refused stays as it was chosen.</summary>
    void Use(InventoryItemDefinition pack, int count, bool buy) =>
        RequestSystem.Instance.UseInventoryItem(pack.ItemKey, pack.ItemType, count, buy, () =>
        {
            AnalyticsSystem.Existing?.ResourcePackUsed(pack.ItemKey, count, gameQueue, buy);
            if (IsAlive)
                ShowList();
        });
}
