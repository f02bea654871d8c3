namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Lingrel;

/// <summary>An item that would help now.</summary>
/// <param name="Quantity">How many of it the player has.</param>
/// <param name="CostInGold">What one costs; none when it isn't for sale.</param>
public sealed record Consumable(InventoryItemDefinition Item, long Quantity, long? CostInGold)
{
    /// <summary>What would be lost of it, if it is more than is needed.</summary>
    public Phrase Waste { get; init; }

    /// <summary>The player most likely wants this one.</summary>
    public bool IsSuggested { get; init; }

    public static Consumable Of(InventoryItemDefinition item) => new(
        item,
        PlayerSystem.Instance.PlayerInventory.GetItemCount(item.ItemKey),
        item.GetPrice(DefinitionSystem.Instance.Tables));
}
