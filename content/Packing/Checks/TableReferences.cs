namespace Kelvarn.Content.Checks;

using Kelvarn.Definitions;

/// <summary>Which fields name rows of other tables, and whether those exist.</summary>
static class TableReferences
{
    /// <param name="Tables">The row may be in any of these.</param>
    /// <param name="Ending">What follows the name in the key of the row: a family of levels is there when its first is.</param>
    sealed record Reference(string Table, string Field, string[] Tables, string Ending = "");

    static readonly Reference[] all =
    [
        new("base_progression", "Building_Type", ["buildings"]),
        new("plot_types", "Buildings", ["buildings"]),
        new("buildings", "Faction", ["factions"]),
        new("building_levels", "Cost_Upgrade", ["recipes"]),
        new("building_levels", "Building_Required", ["building_levels"]),

        new("inventoryItems", "Cost", ["recipes"]),
        new("inventoryItems", "Category", ["inventory_categories"]),
        new("inventory_categories", "Inventory_Type", ["inventory_types"]),
        new("recipes", "input/id", ["inventoryItems", "heroes_parts"]),
        new("recipes", "output/id", ["inventoryItems", "heroes_parts"]),

        new("research", "bonus_type", ["research_bonus"]),
        new("research", "recipe_id", ["recipes"]),
        new("research", "building_required", ["building_levels"]),
        new("research_trees", "building_type", ["buildings"]),
        new("vip_bonus", "Bonus_Type", ["research_bonus"]),

        new("objectives", "Category", ["objective_category"]),
        new("objectives", "Reward", ["recipes"]),
        new("objectives", "Required_Objective_1", ["objectives"]),

        new("units", "Training_Cost", ["recipes"]),
        new("units", "Building_Required", ["building_levels"]),
        new("units", "Targeting_Type", ["targeting"]),

        new("troops", "Faction", ["factions"]),
        new("troops", "TroopTier", ["troops_tiers"], "_1"),
        new("troops", "Cost_Recipe", ["recipes"]),
        new("troops", "Special_Ops_Cost_Recipe", ["recipes"]),
        new("troops", "Targeting_Type", ["targeting"]),
        new("troops", "Class_Internal", ["rps_types"]),
        new("troops", "Rps_Type_Generic_1", ["rps_types"]),

        new("heroes", "Faction", ["factions"]),
        new("heroes", "Class_Internal", ["rps_types"]),
        new("heroes", "Rps_Type_Generic_1", ["rps_types"]),
        new("heroes", "Targeting_Type", ["targeting"]),
        new("heroes", "Special_Ability", ["specialAbilities"]),
        new("heroes", "Blueprint_ID", ["inventoryItems"]),
        new("heroes", "Collection_Type", ["heroes_collections"], "_0"),
        new("heroes", "Tier_Type", ["heroes_tiers"], "_1"),
        .. Enumerable.Range(1, 6).Select(part => new Reference("heroes_collections", $"Part_{part}", ["heroes_parts"])),
        new("heroes_parts", "Recipe", ["recipes"]),
        new("heroes_parts", "Faction", ["factions"]),
        new("specialAbilities", "data/targeting_type", ["targeting"]),
        new("specialAbilities", "data/targeting", ["targeting"]),
        new("specialAbilities", "data/troop_key", ["troops"]),

        new("rps_types", "Attack_Type_1", ["rps_types"]),
        new("buffs", "Buff_Id", ["buffs_types"]),
        new("battle_pve_campaigns", "arena", ["battle_arenas"]),
        new("battle_pve_campaigns", "commander_key", ["heroes"]),
        new("battle_pve_campaigns", "defense_slots/*/type", ["troops", "heroes"]),
        new("battle_pve_campaigns", "defense_buildings/*/type", ["battle_buildings"]),
    ];

    /// <summary>Settings that name something.</summary>
    static readonly (string Setting, string Table)[] settings =
    [
        ("pvp_arena", "battle_arenas"), ("default_commander_hero", "heroes"), ("starter_shield_item_key", "inventoryItems"),
        ("instant_battle_cost_item", "inventoryItems"), ("hero_level_up_resource_type", "inventoryItems"),
        ("repair_physical_damage_resource", "inventoryItems"), ("repair_travel_damage_resource", "inventoryItems"),
        ("battle_star_primary_building", "buildings"),
    ];

    public static IEnumerable<string> FindBroken(Package tuning, IReadOnlySet<string> texts)
    {
        var reader = new TuningReader(asset => new MemoryStream(tuning.Assets[asset]));
        Dictionary<string, HashSet<string>> keys = [];
        foreach (var reference in all)
        {
            foreach (var (row, name) in new FieldPath(reference.Table, reference.Field).Read(reader))
            {
                if (reference.Tables.Any(table => KeysOf(table).Contains(name + reference.Ending)))
                    continue;
                var tables = string.Join(" or ", reference.Tables);
                yield return $"{reference.Table}, {row}, {reference.Field}: there is no row \"{name}\" in {tables}";
            }
        }
        var config = reader.Read("gameconfig");
        foreach (var (setting, table) in settings)
        {
            if (config.Text(setting) is { Length: > 0 } name && !KeysOf(table).Contains(name))
                yield return $"gameconfig, {setting}: there is no row \"{name}\" in {table}";
        }
        foreach (var asset in tuning.Assets.Keys)
        {
            foreach (var (row, field, key) in TextsOf(reader.Read(asset)).Where(text => !texts.Contains(text.Key)))
                yield return $"{asset}, {row}, {field}: there is no text \"{key}\"";
        }

        HashSet<string> KeysOf(string table)
        {
            if (!keys.TryGetValue(table, out var known))
                keys.Add(table, known = [.. reader.ReadRows(table).Select(row => row.Key)]);
            return known;
        }
    }

    /// <summary>Every field that says "localization" in its name holds the key of a text, or several.</summary>
    static IEnumerable<(string Row, string Field, string Key)> TextsOf(Row row)
    {
        foreach (var inner in row.EntriesOrNone)
        {
            if (inner.Key.Contains("locali", StringComparison.OrdinalIgnoreCase))
            {
                var keys = inner.Value.ToObject() is string text ? [text] : row.Texts(inner.Key);
                foreach (var key in keys.Where(key => key.Length > 0))
                    yield return (row.Key, inner.Key, key);
            }
            else
            {
                foreach (var found in TextsOf(inner))
                    yield return found;
            }
        }
        foreach (var found in row.ItemsOrNone.SelectMany(TextsOf))
            yield return found;
    }
}
