namespace Kelvarn;

using Kelvarn.Definitions;

/// <summary>Sums over lists of costs and stocks. Items are matched by their exact names.</summary>
public static class DefinitionServiceExtensions
{
    public static List<InventoryItem> AsInventoryItems(this IEnumerable<RecipeComponent> components) =>
        [.. components.Select(component => component.AsInventoryItem())];

    public static long GetItemCountById(this IEnumerable<InventoryItem> items, string id) =>
        items.Where(item => item.ItemName == id).Sum(item => item.Count);

    public static long GetItemCountById(this IEnumerable<RecipeComponent> components, string id) =>
        components.Where(component => component.Id == id).Sum(component => component.Count);

    public static long GetItemCountByType(this IEnumerable<RecipeComponent> components, string type) =>
        components.Where(component => component.Type == type).Sum(component => component.Count);

    /// <summary>Whether the stock covers every need.</summary>
    public static bool HasEnough(this IEnumerable<InventoryItem> needed, IReadOnlyCollection<InventoryItem> owned) =>
        needed.All(need => owned.GetItemCountById(need.ItemName) >= need.Count);

    /// <summary>The mean amount, 0 of nothing.</summary>
    public static float CalculateAverage(this IReadOnlyCollection<InventoryItem> items) =>
        items.Count == 0 ? 0 : items.Aggregate(0f, (sum, item) => sum + item.Count) / items.Count;

    /// <summary>What both lists hold together of the four currencies; other items don't count.</summary>
    public static List<InventoryItem> AddItemQuantities(
        this IReadOnlyCollection<InventoryItem> items, IReadOnlyCollection<InventoryItem> others) => Combine(items, others, 1);

    /// <summary>What is left of the four currencies without the others; it may be less than nothing.</summary>
    public static List<InventoryItem> RemoveQuantities(
        this IReadOnlyCollection<InventoryItem> items, IReadOnlyCollection<InventoryItem> others) => Combine(items, others, -1);

    /// <summary>Multiplies the amounts of the items themselves.</summary>
    public static List<InventoryItem> MultiplyCurrency(this IEnumerable<InventoryItem> items, int multiplier)
    {
        List<InventoryItem> multiplied = [.. items];
        multiplied.ForEach(item => item.Count *= multiplier);
        return multiplied;
    }

    public static long HoursToMilliseconds(float hours) => (long)(hours * 60 * 60 * 1000);

    static List<InventoryItem> Combine(
        IReadOnlyCollection<InventoryItem> items, IReadOnlyCollection<InventoryItem> others, int sign)
    {
        var currencies = InventoryItem.DefaultCurrencies();
        foreach (var currency in currencies)
            currency.Count = items.GetItemCountById(currency.ItemName) + sign * others.GetItemCountById(currency.ItemName);
        return currencies;
    }
}
