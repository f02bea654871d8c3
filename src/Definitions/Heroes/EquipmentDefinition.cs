/*
 * Describes what commanders wear, one definition per type, rarity and level, and the buffs that
 * pieces give. The buffs are held apart from the definitions: EquipmentBuffTable.Load groups the
 * buff rows by equipment name, turns each row into an EquipmentBuffData and stores one entry per
 * name. Get and All therefore find nothing until Load has run. KeyOf builds a key from its three
 * parts, and GetSortingValue turns the chosen criterion into text.
 */
namespace Kelvarn.Definitions;

using System.Globalization;

/// <summary>How rare something is that commanders wear, the rarest first.</summary>
public enum Rarity
{
    /// <summary>
    /// GetSortingValue writes these numbers out as text. With one digit each, their text order
    /// matches their numeric order, so Legendary, "0", comes before Common, "4".
    /// </summary>
    Legendary = 0,
    Rare = 1,
    Exotic = 2,
    Uncommon = 3,
    Common = 4,
    Undefined = 5,
}

public enum SortCriteria
{
    LEVEL = 0,
    NAME = 1,
    RARITY = 2,
}

/// <summary>One level of something that commanders wear. The key is its type, rarity and level.</summary>
public sealed class EquipmentDefinition(Row row)
{
    public string EquipmentKey { get; } = row.Key;
    /// <summary>
    /// The match is exact and case-sensitive. Any other text, such as "rare" or an empty one, gives
    /// Common, so a row never yields Undefined.
    /// </summary>
    public Rarity Rarity { get; } = row.Text("Rarity") switch
    {
        "Legendary" => Rarity.Legendary,
        "Rare" => Rarity.Rare,
        "Exotic" => Rarity.Exotic,
        "Uncommon" => Rarity.Uncommon,
        _ => Rarity.Common,
    };

    public string ThumbnailSprite { get; } = row.Art("Asset_Name", AssetKinds.HeroParts);
    public int Level { get; } = row.Int("Level");
    public string DisplayName { get; } = row.Text("Display_Name");
    public string EquipmentType { get; } = row.Text("Equipment_Type");

    /// <summary>Where it is worn.</summary>
    public string SlotType { get; } = row.Text("Slot_Type");

    public string UICategory { get; } = row.Text("UI_Category");
    public int PowerValue { get; } = row.Int("Power_Value");
    public string BuffType { get; } = row.Text("Buff_type");
    public float BuffValue { get; } = row.Float("Buff_Value");

    /// <summary>
    /// The rarity goes in by its member name, not its number: type "Helmet", Rare and level 3 give
    /// "Helmet_Rare_3". Renaming a member of Rarity changes the keys built here.
    /// </summary>
    public static string KeyOf(string type, Rarity rarity, int level) => $"{type}_{rarity}_{level}";

    /// <summary>What lists sort by.</summary>
    public string GetSortingValue(SortCriteria criteria) => criteria switch
    {
        SortCriteria.LEVEL => Level.ToString(CultureInfo.InvariantCulture),
        SortCriteria.NAME => DisplayName,
        SortCriteria.RARITY => ((int)Rarity).ToString(CultureInfo.InvariantCulture),
        _ => "",
    };
}

/// <summary>What one piece of equipment makes better.</summary>
public sealed record EquipmentBuffDefinitions(
    string EquipmentName, IReadOnlyList<EquipmentBuffDefinitions.EquipmentBuffData> EquipmentBuffsData)
{
    public readonly record struct EquipmentBuffData(
        string DefinitionName,
        string FilterField,
        string Filter,
        string TargetField,
        string Ownership,
        string Operation,
        float Value,
        string ThumbnailSprite,
        string BuffType,
        string BuffTarget)
    {
        public static EquipmentBuffData Read(Row row) => new(
            row.Text("Definition_Name"),
            row.Text("Filter_Field"),
            row.Text("Filter"),
            row.Text("Target_Field"),
            row.Text("Ownership"),
            row.Text("Operation"),
            row.Float("Value"),
            row.Text("Thumbnail_Sprite"),
            row.Text("Buff_Type"),
            row.Text("Buff_Target"));
    }
}

/// <summary>The buffs by the name of the equipment, whatever the keys of their rows.</summary>
public sealed class EquipmentBuffTable() : ITuningTable
{
    readonly OrderedDictionary<string, EquipmentBuffDefinitions> all = [];

    public IReadOnlyDictionary<string, EquipmentBuffDefinitions> All => all;

    public void Load(TuningReader tuning, Tables tables)
    {
        // Entries that aren't maps are dropped before their columns are read. Grouping leaves each
        // name once, in order of first appearance, so Add below meets no duplicate within one
        // load; loading a name again into the same table would throw.
        var buffs = tuning.ReadRows("equipmentBuffs").Where(row => row.IsMap).GroupBy(row => row.Text("Equipment_Name"));
        foreach (var equipment in buffs)
            all.Add(equipment.Key, new(equipment.Key, [.. equipment.Select(EquipmentBuffDefinitions.EquipmentBuffData.Read)]));
    }

    /// <summary>The buffs of one piece, or a warning and nothing.</summary>
    public EquipmentBuffDefinitions? Get(string name)
    {
        if (all.GetValueOrDefault(name) is { } found)
            return found;
        Log.Warning($"[GetEquipmentBuffDefinition]Could not get definition, key={name}");
        return null;
    }
}
