/*
 * Selects items from the "inventoryItems" rows by value type or item type. Each call goes through
 * the table's values afresh and builds a new collection, so adding to or removing from a result
 * leaves the table as it is.
 */
namespace Kelvarn.Definitions;

public sealed class InventoryItemTable()
    : Table<InventoryItemDefinition>("inventoryItems", "GetInventoryItemDefinition", row => new(row))
{
    public List<InventoryItemDefinition> GetInventoryItemsByValueType(string type) =>
        [.. Values.Where(item => item.ValueType.Equals(type, StringComparison.OrdinalIgnoreCase))];

    public List<InventoryItemDefinition> GetInventoryItemsByItemType(string type) =>
        [.. Values.Where(item => item.ItemType.Equals(type, StringComparison.OrdinalIgnoreCase))];

    /// <summary>
    /// Both conditions must hold: the item type is InventoryItemDefinition.Pack and the value type
    /// matches, in upper or lower case. No match gives an empty list.
    /// </summary>
    public List<InventoryItemDefinition> GetPacksByValueType(string type) =>
    [
        .. GetInventoryItemsByItemType(InventoryItemDefinition.Pack)
            .Where(item => item.ValueType.Equals(type, StringComparison.OrdinalIgnoreCase)),
    ];

    /// <summary>The items of each type, both in the order of the table.</summary>
    public Dictionary<string, List<InventoryItemDefinition>> GetClasifiedInventoryItemDefinition() =>
        Values.GroupBy(item => item.ItemType).ToDictionary(group => group.Key, group => group.ToList());
}
