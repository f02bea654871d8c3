namespace Kelvarn.Player;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Quorvel.App;
using Quorvel.Extension;

/// <summary>What the player holds, by the service's count of this moment, and what he can pay with it.</summary>
public sealed class PlayerInventory
{
    public const string Silver = "silver";
    public const string Oil = "oil";
    public const string Steel = "steel";
    public const string Scrap = "scrap";
    public const string GuildCurrency = "guild_currency";
    public const string PvpCurrency = "valor";
    public const string Gold = "gold";
    public const string Blueprint = "blueprint";

    // What lessons give and take. The service knows nothing of it.
    readonly Dictionary<string, InventoryItem> tutorialInventoryItems = [];

    static Tables Tables => DefinitionSystem.Instance.Tables;

    public static List<InventoryItem> GetDefaultCurrency() => InventoryItem.DefaultCurrencies();

    public static InventoryItem GetDefaultCurrency(string id) => new(id, 0, 0);

    /// <summary>What it costs in gold to skip a time.</summary>
    public static long ComputeTimeCost(TimeSpan time) => Tables.GameConfig.ComputeTimeCost(time);

    /// <summary>The same, paid with speed-ups for one queue, or "all".</summary>
    public static long ComputeTimeCost(TimeSpan time, string specificType) => Tables.ComputeTimeCost(time, specificType);

    public static float GetTimeCost(int costKey) => Tables.GameConfig.GetTimeCost(costKey);

    public static long ComputeResourceCost(long resourceAmount) => Tables.GameConfig.ComputeResourceCost(resourceAmount);

    public static long ComputeInstaCost(long resourceAmount, TimeSpan time) =>
        ComputeTimeCost(time) + ComputeResourceCost(resourceAmount);

    /// <summary>While a lesson runs, what it has laid ready counts.</summary>
    public long GetItemCount(string itemName) =>
        TutorialSystem.Existing?.IsActive == true && tutorialInventoryItems.TryGetValue(itemName, out var prepared) ? prepared.Count
        : itemName == Gold ? GetPremiumCurrency()
        : Inventory.GetCount(itemName, 0);

    public int GetPremiumCurrency() => Manager.LocalPlayer?.Meta ?? 0;

    /// <summary>-1 when there is no limit.</summary>
    public long GetItemMaxCapacity(string itemName) => Inventory.GetMaxCapacity(itemName);

    public InventoryItem GetInventoryItem(string id) => new(id, GetItemCount(id), GetItemMaxCapacity(id));

    /// <summary>All that he has of what the tables know.</summary>
    public Dictionary<string, InventoryItem> GetOwnedInventoryItems() => GetOwned(_ => true);

    public Dictionary<string, InventoryItem> GetOwnedInventoryItemsByType(string type) =>
        GetOwned(item => item.ItemType.Equals(type, StringComparison.OrdinalIgnoreCase));

    public Dictionary<string, InventoryItem> GetOwnedInventoryItemsByCategory(string category) =>
        GetOwned(item => item.Category.Equals(category, StringComparison.OrdinalIgnoreCase));

    /// <summary>What he lacks to pay all of it.</summary>
    public List<InventoryItem> GetPlayersMissingIngredients(IEnumerable<InventoryItem> costs) =>
    [
        .. costs.Select(cost => new InventoryItem(cost.ItemName, cost.Count - GetItemCount(cost.ItemName), -1))
            .Where(missing => missing.Count > 0),
    ];

    public List<InventoryItem> GetResourceInventoryItems() =>
        [GetInventoryItem(Silver), GetInventoryItem(Oil), GetInventoryItem(Steel), GetInventoryItem(GuildCurrency)];

    /// <summary>Whether he can pay; if not, with the first thing that he has too little of.</summary>
    public ResourceRequirement CheckIfEnoughResources(IEnumerable<InventoryItem> items) =>
        items.FirstOrDefault(item => GetItemCount(item.ItemName) < item.Count) is { } missing
            ? new ResourceRequirement(false, missing.ItemName, missing.Count, 0, missing.ItemName)
            : new ResourceRequirement(true);

    public void ValidateResources(
        List<InventoryItem> items, Action enoughResourcesAction, Action<List<InventoryItem>> notEnoughResourcesAction)
    {
        if (CheckIfEnoughResources(items).HasEnough)
            enoughResourcesAction();
        else
            notEnoughResourcesAction(items);
    }

    /// <summary>A lesson begins with these. It takes from copies, so that it finds them again when it begins anew.</summary>
    public void ApplyInventoryItems(IEnumerable<InventoryItem> inventory)
    {
        tutorialInventoryItems.Clear();
        foreach (var item in inventory)
            tutorialInventoryItems.Add(item.ItemName, new InventoryItem(item.ItemName, item.Count, item.Max));
    }

    public void CreditInventoryItem(string itemName, long count)
    {
        if (!tutorialInventoryItems.TryGetValue(itemName, out var item))
            tutorialInventoryItems.Add(itemName, item = new InventoryItem(itemName, GetItemCount(itemName), -1));
        item.Count = item.Max > 0 ? Math.Min(item.Count + count, item.Max) : item.Count + count;
    }

    public void DebitInventoryItem(string itemName, long count)
    {
        if (tutorialInventoryItems.TryGetValue(itemName, out var item))
            item.Count = Math.Max(item.Count - count, 0);
    }

    Dictionary<string, InventoryItem> GetOwned(Func<InventoryItemDefinition, bool> isWanted) => Tables.InventoryItems.Values
        .Where(isWanted)
        .Select(definition => GetInventoryItem(definition.ItemKey))
        .Where(item => item.Count > 0)
        .ToDictionary(item => item.ItemName);
}
