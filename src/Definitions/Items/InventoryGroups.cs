/*
 * Reads the rows that lay out the inventory: tabs, and the inventories that hold them. The link
 * runs from tab to inventory through InventoryType; the inventory keeps no list of its tabs.
 */
namespace Kelvarn.Definitions;

using Kelvarn.Store;

/// <summary>A tab of the inventory.</summary>
public sealed class InventoryCategoryDefinition(Row row)
{
    /// <summary>
    /// The spellings are uneven, "token" beside "Parts", so an exact comparison should use these
    /// constants and not a retyped name.
    /// </summary>
    public const string MAIN_INVENTORY_TYPE = "Main_Inventory";
    public const string XP_CATEGORY = "XP";
    public const string DOGTAGS_CATEGORY = "Dog_Tags";
    public const string PARTS_CATEGORY = "Parts";
    public const string RESOURCES_CATEGORY = "Resources";
    public const string TOKENS_CATEGORY = "token";
    public const string HARD_CURRENCY_CATEGORY = "HardCurrency";

    public string CategoryId { get; } = row.Key;
    public string InventoryType { get; } = row.Link("Inventory_Type", "inventory_types");
    public string LocalizationKey { get; } = row.Text("Name_Localization_Key");
    public int Order { get; } = row.Int("Order");
    public bool GuildRestricted { get; } = row.Flag("Guild_Restricted");
}

/// <summary>An inventory with its tabs, and the offers that turn above them.</summary>
public sealed class InventoryTypeDefinition(Row row)
{
    public string DefinitionKey { get; } = row.Key;
    public string NameLocalizationKey { get; } = row.Text("name_localization_key");

    /// <summary>
    /// Parsed once, when the definition is built; every later read returns the same StoreDeal.
    /// </summary>
    public StoreDeal Packs { get; } = new(StoreMainPack.ParseStoreMainPack(row.Find("packs")));
}
