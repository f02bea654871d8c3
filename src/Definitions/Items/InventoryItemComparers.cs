namespace Kelvarn.Definitions;

/// <summary>The largest first among items of one kind.</summary>
public sealed class IventoryItemValueDescendingComparer : IComparer<InventoryItemDefinition>
{
    public int Compare(InventoryItemDefinition? itemA, InventoryItemDefinition? itemB) =>
        itemA!.ItemType == itemB!.ItemType && itemA.ValueType == itemB.ValueType ? itemB.Value.CompareTo(itemA.Value) : 0;
}

/// <summary>What the player has comes first, then the smallest of each resource.</summary>
public sealed class InventoryResourceItemValueAscendingComparer(Func<string, long> count) : IComparer<InventoryItemDefinition>
{
    public int Compare(InventoryItemDefinition? itemA, InventoryItemDefinition? itemB) =>
        ItemOrder.First(ItemOrder.OwnedFirst(itemA!, itemB!, count), ItemOrder.SmallestFirst(itemA!, itemB!));
}

/// <summary>What the player has comes first, then speed-ups for one queue before those for all, then the smallest.</summary>
public sealed class InventorySpeedupItemValueAscendingComparer(Func<string, long> count) : IComparer<InventoryItemDefinition>
{
    public int Compare(InventoryItemDefinition? itemA, InventoryItemDefinition? itemB) => ItemOrder.First(
        ItemOrder.OwnedFirst(itemA!, itemB!, count),
        ItemOrder.SpecificFirst(itemA!, itemB!),
        ItemOrder.SmallestFirst(itemA!, itemB!));
}

/// <summary>Speed-ups for all queues come first, then the smallest.</summary>
public sealed class InventorySpeedupItemValueDescendingComparer : IComparer<InventoryItemDefinition>
{
    public int Compare(InventoryItemDefinition? itemA, InventoryItemDefinition? itemB) =>
        ItemOrder.First(-ItemOrder.SpecificFirst(itemA!, itemB!), ItemOrder.SmallestFirst(itemA!, itemB!));
}

/// <summary>The rules that the orders are made of.</summary>
static class ItemOrder
{
    /// <summary>The first rule that decides.</summary>
    public static int First(params ReadOnlySpan<int> rules)
    {
        foreach (var rule in rules)
        {
            if (rule != 0)
                return rule;
        }
        return 0;
    }

    public static int OwnedFirst(InventoryItemDefinition a, InventoryItemDefinition b, Func<string, long> count) =>
        (count(b.ItemKey) >= 1).CompareTo(count(a.ItemKey) >= 1);

    public static int SpecificFirst(InventoryItemDefinition a, InventoryItemDefinition b) =>
        (a.Type == InventoryItemDefinition.All).CompareTo(b.Type == InventoryItemDefinition.All);

    /// <summary>Items that count different things have no order.</summary>
    public static int SmallestFirst(InventoryItemDefinition a, InventoryItemDefinition b) =>
        a.ValueType == b.ValueType ? a.Value.CompareTo(b.Value) : 0;
}
