namespace Kelvarn.Commander;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;

/// <summary>The player's commander, as the service told last.</summary>
/// <param name="EquipmentItems">All that he has to wear, slot by slot.</param>
public sealed record CommanderInstanceData(
    string ActiveCommanderKey,
    string ActiveEquipmentSetId,
    IReadOnlyList<EquipmentSetsData> EquipmentSets,
    IReadOnlyList<EquipmentItemsData> EquipmentItems)
{
    public static CommanderInstanceData Empty { get; } = new("", "", [], []);

    public static CommanderInstanceData Read(ActiveCommander commander, Wardrobe wardrobe) => new(
        commander.CommanderId,
        commander.SetId,
        [.. commander.EquipmentSets.Select(set => EquipmentSetsData.Decode(set.Key, set.Value))],
        [.. wardrobe.All.Select(item => new EquipmentItemsData(item.Key, item.Value))]);
}

/// <summary>What the commander wears together.</summary>
public sealed record EquipmentSetsData(string EquipmentSetId, IReadOnlyList<EquippedItem> EquippedItems)
{
    public static EquipmentSetsData Decode(string equipmentSetId, EquipmentSet encodedItems) =>
        new(equipmentSetId, [.. encodedItems.Items?.Select(item => new EquippedItem(item.Key, item.Value)) ?? []]);
}

/// <param name="EquipmentType">Where it is worn.</param>
/// <param name="ItemId">The id of the player's item.</param>
public sealed record EquippedItem(string EquipmentType, string ItemId)
{
    public EquipmentDefinition? GetDefinition() =>
        PlayerSystem.Instance.PlayerCommander.TryGetEquipmentDefinitionbyInstanceId(ItemId);
}

/// <param name="EquipmentKey">The key of its definition.</param>
public sealed record EquipmentItemsData(string ItemId, string EquipmentKey);

/// <summary>What keeps the player from something that he could have.</summary>
public enum LockLevel
{
    Unlocked = 0,
    ReadyToUnlock = 1,
    LockedByBuilding = 2,
    LockedByBlueprint = 3,
}

/// <summary>Something that the commander could wear, as a screen shows it.</summary>
/// <param name="ItemData">None while the player lacks it.</param>
/// <param name="UnlockedbyWorkShop">The workshop is good enough to make it.</param>
public sealed record EquipmentItemData(
    EquipmentDefinition CurrentDefinition, EquipmentItemsData? ItemData, bool UnlockedbyWorkShop)
{
    public int Level => CurrentDefinition.Level;

    public LockLevel Lock => ItemData is not null ? LockLevel.Unlocked
        : UnlockedbyWorkShop ? LockLevel.LockedByBlueprint
        : LockLevel.LockedByBuilding;
}
