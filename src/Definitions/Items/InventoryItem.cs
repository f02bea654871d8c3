namespace Kelvarn.Definitions;

/// <summary>An amount of something: a cost, a reward or a stock.</summary>
public sealed class InventoryItem
{
    public InventoryItem()
    {
    }

    public InventoryItem(string name, long count, long max)
    {
        ItemName = name;
        Count = count;
        Max = max;
    }

    /// <summary>The key of an item definition, or a currency like "silver".</summary>
    public string ItemName { get; set; } = "";

    public long Count { get; set; }

    /// <summary>How many can be held, where whoever made this knew.</summary>
    public long Max { get; set; }

    /// <summary>The four currencies of every player, none of each.</summary>
    public static List<InventoryItem> DefaultCurrencies() =>
        [new("silver", 0, 0), new("oil", 0, 0), new("steel", 0, 0), new("guild_currency", 0, 0)];

    /// <summary>The amounts by name in lower case, as requests carry them. A name that comes twice is an error.</summary>
    public static Dictionary<string, long> EncodeToMessagePackObjectDictionary(IEnumerable<InventoryItem> items) =>
        items.ToDictionary(item => item.ItemName.ToLowerInvariant(), item => item.Count);

    public override string ToString() => $"[InventoryItem] ItemName = {ItemName}, Count = {Count}, Max = {Max}";
}
