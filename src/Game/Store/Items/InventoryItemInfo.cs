namespace Kelvarn.Store;

using Kelvarn.Definitions;

/// <summary>An item in a list of what the player has.</summary>
/// <param name="IsNew">He hasn't looked at it since he got it.</param>
public sealed record InventoryItemInfo(InventoryItem? Item, InventoryItemDefinition? ItemDefinition, bool IsNew = false);
