/*
 * Describes an item that can be held, read once from its row, and answers questions about its
 * kind. The constants are the texts that the row's columns are compared with, and the extension
 * methods below do the comparing. GoldPrices uses Value, Cost and the speed-up test to price a
 * waiting time, and the comparers sort items by Type, ValueType and Value. ItemType and Type are
 * separate columns: the first says what an item is, the second narrows it down.
 */
namespace Kelvarn.Definitions;

/// <summary>An item that players can hold.</summary>
public sealed class InventoryItemDefinition(Row row)
{
    // What a speed-up shortens.
    public const string All = "all";
    /// <summary>
    /// IsGenericOrSpecificSpeedUp ignores case when it compares a queue, so a row with "Repair"
    /// fits this one too. All is compared exactly, and "ALL" would not count as being for every
    /// queue.
    /// </summary>
    public const string Repair = "repair";
    public const string Research = "research";
    public const string Building = "building";
    public const string Training = "training";
    public const string None = "none";

    // Kinds of items.
    public const string SpeedUp = "SpeedUp";
    public const string XPBoost = "XPBoost";
    public const string Shield = "Shield";
    public const string Pack = "Pack";
    public const string GuildPack = "GuildPack";
    public const string Blueprint = "Blueprint";
    /// <summary>
    /// Compared with the Type column, unlike the kinds around it, which the methods below look for
    /// in ItemType.
    /// </summary>
    public const string Unit = "unit";
    public const string VIPPointPack = "VIPPointPack";
    public const string VIPActivationTime = "VIPActivationTime";
    public const string TuningTypeResources = "Resources";
    public const string TuningTypeHardCurrency = "HardCurrency";
    public const string TuningTypeBaseTeleporter = "BaseTeleporter";

    // What can be done with an item in the inventory.
    public const string PurchaseAction = "Purchase";
    public const string UseAction = "Use";
    public const string FindMoreAction = "Find_More";
    public const string ActivateAction = "Activate";

    // What the value of a resource counts.
    public const string OilValueType = "Oil";
    /// <summary>
    /// Case matters where value types are compared: ItemOrder treats "Steel" and "steel" as
    /// different things and leaves such items unordered.
    /// </summary>
    public const string SilverValueType = "Silver";
    public const string SteelValueType = "Steel";
    public const string ChromiumValueType = "chromium";
    public const string CobaltValueType = "cobalt";
    public const string TitaniumValueType = "titanium";
    public const string HydrogenCellsValueType = "hydrogen_cells";
    public const string UraniumValueType = "uranium";

    public string ItemKey { get; } = row.Key;
    public string ItemType { get; } = row.Text("Item_Type");

    /// <summary>The queue that a speed-up is for, or "unit" for an item that grants one.</summary>
    public string Type { get; } = row.Text("Type");

    public string LocalizationKey { get; } = row.Text("Localization_Key");
    /// <summary>
    /// The unit of Value. Amounts can only be ranked within one unit: 500 of "Oil" and 100 of
    /// "Steel" come out equal in ItemOrder.SmallestFirst, while 100 and 500 of "Oil" are sorted.
    /// </summary>
    public string ValueType { get; } = row.Text("Value_Type");

    /// <summary>How much the item grants; for speed-ups in seconds.</summary>
    public int Value { get; } = row.Int("Value");

    public string IconId { get; } = row.Art("Asset_Name", AssetKinds.InventoryItems);

    /// <summary>The key of the recipe that prices the item.</summary>
    public string Cost { get; } = row.Link("Cost", "recipes");

    /// <summary>Whether it belongs to the bank of the alliance.</summary>
    public bool IsGuildResource { get; } = row.Flag("Is_Guild_Resource");

    public string DescriptionLocalizationKey { get; } = row.Text("Description_Localization_Key");
    public string Category { get; } = row.Link("Category", "inventory_categories");
    public int Order { get; } = row.Int("Order");
    public string PrimaryInventoryAction { get; } = row.Text("Primary_Inventory_Action");
    public string PrimaryInventoryActionLocalizationKey { get; } = row.Text("Primary_Inventory_Action_Localization_Key");
    public string SecondaryInventoryAction { get; } = row.Text("Secondary_Inventory_Action");
    public string SecondaryInventoryActionLocalizationKey { get; } = row.Text("Secondary_Inventory_Action_Localization_Key");
}

public static class InventoryItemDefinitionExtensions
{
    /// <summary>
    /// Looks at ItemType alone, so the answer is the same whichever resource ValueType names, and
    /// also for resources of the alliance.
    /// </summary>
    public static bool IsSoftCurrency(this InventoryItemDefinition def) =>
        def.ItemType == InventoryItemDefinition.TuningTypeResources;

    public static bool IsHardCurrency(this InventoryItemDefinition def) =>
        def.ItemType == InventoryItemDefinition.TuningTypeHardCurrency;

    /// <summary>
    /// The comparison is exact, so "speedup" in a row would not count. IsGenericOrSpecificSpeedUp
    /// asks this first, which keeps other kinds of items out even when their Type is "all".
    /// </summary>
    public static bool IsSpeedUp(this InventoryItemDefinition def) => def.ItemType == InventoryItemDefinition.SpeedUp;

    public static bool IsShield(this InventoryItemDefinition def) => def.ItemType == InventoryItemDefinition.Shield;

    public static bool IsPack(this InventoryItemDefinition def) => def.ItemType == InventoryItemDefinition.Pack;

    public static bool IsBlueprint(this InventoryItemDefinition def) => def.ItemType == InventoryItemDefinition.Blueprint;

    public static bool IsXpBoost(this InventoryItemDefinition def) => def.ItemType == InventoryItemDefinition.XPBoost;

    public static bool IsBaseTeleporter(this InventoryItemDefinition def) =>
        def.ItemType == InventoryItemDefinition.TuningTypeBaseTeleporter;

    /// <summary>
    /// Tests Type and not ItemType, so an item can be a unit and also pass one of the tests above,
    /// for example as a pack whose Type is "unit".
    /// </summary>
    public static bool IsUnit(this InventoryItemDefinition def) => def.Type == InventoryItemDefinition.Unit;

    /// <summary>Whether its value is a time.</summary>
    public static bool IsTime(this InventoryItemDefinition def) => def.ValueType == "seconds";

    /// <summary>
    /// Only checks that the row names a key, not that a text exists for it.
    /// </summary>
    public static bool HasDescription(this InventoryItemDefinition def) => def.DescriptionLocalizationKey.Length > 0;

    /// <summary>Whether it is a speed-up for this queue, or for all.</summary>
    public static bool IsGenericOrSpecificSpeedUp(this InventoryItemDefinition def, string specificType) =>
        def.IsSpeedUp()
        && (def.Type == InventoryItemDefinition.All || def.Type.Equals(specificType, StringComparison.OrdinalIgnoreCase));
}
