namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>
/// What the player has got since he last looked, for as long as the game runs. Goods that come in all the time are never new.
/// </summary>
sealed class NewItems
{
    readonly Dictionary<string, long> counts = [];
    readonly HashSet<string> news = [];
    long? owner;

    /// <summary>By the kind of items among which they are; only of the kinds that the player can look at now.</summary>
    public IReadOnlyDictionary<string, IReadOnlyList<string>> ByCategory => news
        .GroupBy(item => Find(item)?.Category ?? "")
        .Where(kind => DefinitionSystem.Instance.Tables.InventoryCategories.Find(kind.Key) is { } category && IsOpen(category))
        .ToDictionary(kind => kind.Key, kind => (IReadOnlyList<string>)[.. kind]);

    /// <summary>Some kinds of items are shown only to members of an alliance.</summary>
    public static bool IsOpen(InventoryCategoryDefinition category) =>
        !category.GuildRestricted || PlayerSystem.Instance.PlayerAlliance.IsPlayerMemberGuild();

    public void Update()
    {
        var player = Manager.LocalPlayer?.Key;
        var isFirst = owner != player;
        if (isFirst)
        {
            owner = player;
            counts.Clear();
            news.Clear();
        }
        foreach (var (name, item) in PlayerSystem.Instance.PlayerInventory.GetOwnedInventoryItems())
        {
            var before = counts.GetValueOrDefault(name);
            counts[name] = item.Count;
            if (item.Count < before)
                news.Remove(name);
            else if (item.Count > before && !isFirst && Find(name) is { Category.Length: > 0 } kind && !kind.IsSoftCurrency() && !kind.IsHardCurrency())
                news.Add(name);
        }
    }

    /// <returns>Whether it was new.</returns>
    public bool MarkAsSeen(string item) => news.Remove(item);

    static InventoryItemDefinition? Find(string item) => DefinitionSystem.Instance.Tables.InventoryItems.Find(item);
}
