/*
 * Keeps a snapshot of what the commander wears and owns, and answers questions about it with the
 * help of the definition tables. UpdateCommanderData reads the local player anew and rebuilds the
 * snapshot, the worn definitions and the lists per slot; until its first call the snapshot is the
 * empty one. An item goes by two ids: ItemId names the one that the player has, EquipmentKey names
 * its definition, and FindItem leads from the first to the second. Steps through sets and items
 * share FindIndex and Step. Changing the set only sends a request, so the snapshot stays as it is
 * until the next update.
 */
namespace Kelvarn.Player;

using Kelvarn.Commander;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>The player's commander and what he has to wear, with all that a screen for it asks.</summary>
/// <remarks>Steps to the next or the one before go round: from the last to the first, and back.</remarks>
public sealed class PlayerCommander
{
    IReadOnlyList<EquipmentDefinition> equipment = [];

    // What there is for each slot, at its first level.
    Dictionary<string, List<EquipmentDefinition>> equipmentBySlotType = [];

    public CommanderInstanceData LocalCommanderData { get; private set; } = CommanderInstanceData.Empty;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    public void UpdateCommanderData()
    {
        LocalCommanderData = CommanderInstanceData.Read(
            Manager.LocalPlayer.Read<Command>().Commander, Manager.LocalPlayer.Read<Wardrobe>());
        // Has to come after LocalCommanderData is set, because the worn items are found through
        // its active set; done earlier, it would give the previous outfit.
        equipment = GetEquippedItemDefinitions();
        // Keeping only level 1 lists an item once instead of once for each level. The order, by
        // rarity and then by type, is also the one in which GetNextLockedItem steps.
        equipmentBySlotType = Tables.Equipment.Values
            .Where(item => item.Level == 1)
            .GroupBy(item => item.SlotType)
            .ToDictionary(slot => slot.Key, slot => slot
                .OrderBy(item => item.Rarity)
                .ThenBy(item => item.EquipmentType, StringComparer.Ordinal)
                .ToList());
    }

    public CommanderDefinition? GetActiveCommanderDefinition() => Tables.Commanders.Get(LocalCommanderData.ActiveCommanderKey);

    public EquipmentDefinition? TryGetEquipmentDefinition(string equipmentKey) => Tables.Equipment.Find(equipmentKey);

    /// <summary>
    /// Set 2 is read from index 1. With no set worn the number is 0, and ElementAtOrDefault answers
    /// index -1 with null instead of throwing.
    /// </summary>
    public EquipmentSetsData? GetActiveSet() =>
        LocalCommanderData.EquipmentSets.ElementAtOrDefault(GetEquipmentSetNumber() - 1);

    /// <summary>Counted from 1; 0 when no set is worn.</summary>
    public int GetEquipmentSetNumber() =>
        FindIndex(LocalCommanderData.EquipmentSets, set => set.EquipmentSetId == LocalCommanderData.ActiveEquipmentSetId) + 1;

    public EquipmentDefinition? TryGetEquipmentDefinitionbyInstanceId(string id) =>
        FindItem(id) is { } item ? TryGetEquipmentDefinition(item.EquipmentKey) : null;

    /// <summary>What the player has of a type and rarity, whatever its level.</summary>
    /// <param name="itemKey">The key of any of its levels.</param>
    public EquipmentItemsData? TryGetEquipmentItem(string itemKey)
    {
        // Cuts the level off the key but keeps the underscore: "helmet_2_5" gives "helmet_2_",
        // which matches "helmet_2_1" but not "helmet_20_1". A key without an underscore gives an
        // empty family, which has to be turned away below because each key starts with an empty
        // string.
        var family = itemKey[..(itemKey.LastIndexOf('_') + 1)];
        return family.Length == 0
            ? null
            : LocalCommanderData.EquipmentItems.FirstOrDefault(item =>
                item.EquipmentKey.StartsWith(family, StringComparison.Ordinal));
    }

    public bool IsItemEquipped(string id) => GetEquippedItemInstanceData().Any(item => item.ItemId == id);

    public IReadOnlyList<EquippedItem> GetEquippedItemInstanceData() => GetActiveSet()?.EquippedItems ?? [];

    /// <summary>
    /// The category is compared with the item's EquipmentType, not with its SlotType as in the
    /// methods that take a slot.
    /// </summary>
    public EquipmentDefinition? TryGetEquippedItemDefinitionsByCategory(string category) =>
        GetEquippedItemInstanceData().FirstOrDefault(item => item.EquipmentType == category)?.GetDefinition();

    /// <summary>What he wore when the player changed last.</summary>
    public IReadOnlyList<EquipmentDefinition> GetCurrentEquipment() => equipment;

    public int GetBubbleEquipmentCount() => 0;

    public List<EquipmentDefinition> GetEquippedItemDefinitions() => GetEquippedItemDefinitions(GetEquippedItemInstanceData());

    /// <summary>
    /// Items without a definition are dropped by OfType, so the result can be shorter than the
    /// input, and positions in the two need not match.
    /// </summary>
    public List<EquipmentDefinition> GetEquippedItemDefinitions(IEnumerable<EquippedItem> equipmentItemsData) =>
        [.. equipmentItemsData.Select(item => item.GetDefinition()).OfType<EquipmentDefinition>()];

    public List<EquipmentDefinition> GetEquippedItemDefinitions(IEnumerable<EquipmentItemsData> equipmentItemsData) =>
        [.. equipmentItemsData.Select(item => TryGetEquipmentDefinition(item.EquipmentKey)).OfType<EquipmentDefinition>()];

    /// <summary>All that he has.</summary>
    public List<EquipmentDefinition> GetEquipmentDefinitions() => GetEquippedItemDefinitions(LocalCommanderData.EquipmentItems);

    public List<EquipmentItemsData> GetUnlockedItemsInstanceDataByType(string type) =>
    [
        .. LocalCommanderData.EquipmentItems.Where(item => TryGetEquipmentDefinition(item.EquipmentKey)?.SlotType == type),
    ];

    /// <summary>
    /// Hands out the stored list itself, not a copy; the next UpdateCommanderData replaces it with
    /// a new one.
    /// </summary>
    public IReadOnlyList<EquipmentDefinition> GetAllEquipmentDefinitionsByType(string slotType) =>
        equipmentBySlotType.TryGetValue(slotType, out var items) ? items : [];

    /// <summary>
    /// The list holds first levels only, while TryGetEquipmentItem ignores the level, so an item
    /// that the player has raised to level 5 doesn't count as locked.
    /// </summary>
    public List<EquipmentDefinition> GetLockedItemsDefinitions(string slotType) =>
        [.. GetAllEquipmentDefinitionsByType(slotType).Where(item => TryGetEquipmentItem(item.EquipmentKey) is null)];

    /// <summary>Asks the service. The commander changes when it has answered.</summary>
    public void ChangeEquipmentSet(bool changeToNextEquipmentSet)
    {
        // When no set is worn the position is -1, so going forward asks for the first set and
        // going back for the last. Without sets nothing is sent.
        if (Step(LocalCommanderData.EquipmentSets, GetEquipmentSetNumber() - 1, changeToNextEquipmentSet) is { } set)
            RequestSystem.Instance.UpdateActiveEquipmentSet(set.EquipmentSetId);
    }

    public EquippedItem? GetNextEquippedItem(string itemId, bool changeToNextEquipmentItem)
    {
        var worn = GetEquippedItemInstanceData();
        return Step(worn, FindIndex(worn, item => item.ItemId == itemId), changeToNextEquipmentItem);
    }

    public EquipmentDefinition? GetNextLockedItem(EquipmentDefinition currentItem, bool changeToNextEquipmentItem)
    {
        var locked = GetLockedItemsDefinitions(currentItem.SlotType);
        // The level is left out of the comparison because the locked list holds first levels only,
        // whereas currentItem may be of another level.
        var current = locked.FindIndex(item =>
            item.EquipmentType == currentItem.EquipmentType && item.Rarity == currentItem.Rarity);
        return Step(locked, current, changeToNextEquipmentItem);
    }

    public EquipmentDefinition? GetNextItemIdByType(string id, string type, bool changeToNextItem)
    {
        var owned = GetEquipmentDefinitions().FindAll(item => item.SlotType == type);
        // The ItemId is turned into a key first, since definitions carry no ItemId. An id that the
        // player doesn't own finds no position, and the step then starts from an end of the list.
        return Step(owned, owned.FindIndex(item => item.EquipmentKey == FindItem(id)?.EquipmentKey), changeToNextItem);
    }

    /// <summary>The next level; the highest one gives itself.</summary>
    public EquipmentDefinition GetNextEquipmentDefinition(EquipmentDefinition currentItem) =>
        TryGetEquipmentDefinition(
            EquipmentDefinition.KeyOf(currentItem.EquipmentType, currentItem.Rarity, currentItem.Level + 1)) ?? currentItem;

    public int GetWorkshopLevel() => PlayerSystem.Instance.PlayerHomebase.GetWorkshopLevel();

    public long GetBlueprintAmountOnInventory(string blueprintName) =>
        PlayerSystem.Instance.PlayerInventory.GetItemCount(blueprintName);

    public bool CheckEnoughResources(string blueprintName, long quantity) =>
        GetBlueprintAmountOnInventory(blueprintName) >= quantity;

    EquipmentItemsData? FindItem(string id) => LocalCommanderData.EquipmentItems.FirstOrDefault(item => item.ItemId == id);

    /// <summary>
    /// The default has to be -1, as a plain FirstOrDefault would give 0, which is the position of a
    /// real item.
    /// </summary>
    static int FindIndex<T>(IEnumerable<T> items, Func<T, bool> isWanted) =>
        items.Index().Where(item => isWanted(item.Item)).Select(item => item.Index).FirstOrDefault(-1);

    /// <param name="current">-1 for none, before the first and after the last.</param>
    static T? Step<T>(IReadOnlyList<T> items, int current, bool forward) where T : class
    {
        if (items.Count == 0)
            return null;
        // With three items, forward from 2 gives 3 % 3 = 0 and back from 0 gives 2. From -1,
        // forward gives 0 and back gives 2. A single item gives itself.
        return forward ? items[(current + 1) % items.Count] : items[current > 0 ? current - 1 : items.Count - 1];
    }
}
