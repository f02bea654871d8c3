/*
 * Holds a list of references, each saying that a field of one table names rows of others, and
 * checks a package of tables against it. FindBroken reads each field through FieldPath and looks
 * its names up in sets that NamesIn builds and keeps for the run. FindUnwritten does without the
 * list: it walks whole tables with TextsOf and knows the keys of texts by the names of their
 * fields. Both return their messages lazily, so the checking happens while the caller enumerates,
 * and again each time it does.
 */
namespace Kelvarn.Content.Checks;

using Kelvarn.Definitions;

/// <summary>
/// Which fields name rows of other tables, and whether those exist. A table of another package than "tuning" stands behind the
/// package's name, "guild/guild"; <see cref="FieldPath"/> tells how to write a field.
/// </summary>
static class TableReferences
{
    /// <param name="Tables">
    /// The row may be in any of these. Where names aren't keys of rows, the field that holds them follows after a space.
    /// </param>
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
        new("recipes", "output/id", ["inventoryItems", "heroes_parts", "rewardBundles"]),
        new("rewardBundles", "contents", ["recipes"]),
        new("tutorial_mail", "Gift", ["inventoryItems"]),
        new("tutorial_mail", "Notification_Key", ["notifications_1"]),
        new("daily_login_rewards", "next_streak_key", ["daily_login_rewards"]),
        new("daily_login_rewards", "rewards/recipe_id", ["recipes"]),

        new("research", "bonus_type", ["research_bonus"]),
        new("research", "recipe_id", ["recipes"]),
        new("research", "building_required", ["building_levels"]),
        new("research_trees", "building_type", ["buildings"]),
        new("vip_bonus", "Bonus_Type", ["research_bonus"]),

        new("objectives", "Category", ["objective_category"]),
        new("objectives", "Reward", ["recipes"]),
        new("objectives", "Required_Objective_1", ["objectives"]),
        new("objective_category", "Reward", ["recipes"]),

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

        new("special_ops", "/refresh_cost_recipe", ["recipes"]),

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
        new("battle_pve_generic", "arena", ["battle_arenas"]),
        new("battle_pve_generic", "defense_slots/*/types", ["troops", "heroes"]),
        new("heroes_parts", "Locations/Location", ["pve_campaigns"]),
        new("pve_generic", "Layout", ["battle_pve_generic"]),
        new("pve_generic", "Loot_Reward", ["recipes"]),
        new("pve_generic", "Reward_Bundle", ["recipes"]),
        new("pve_generic", "Faction", ["factions"]),
        new("pve_campaigns", "Layout", ["battle_pve_campaigns"]),
        new("pve_campaigns", "Type", ["campaign_mission_types"]),
        new("pve_campaigns", "Mission_Reward", ["recipes"]),
        new("pve_campaigns", "Battle_Reward", ["recipes"]),
        new("pve_campaigns", "Prerequisite", ["pve_campaigns"]),
        new("campaigns", "Prerequisite", ["campaigns"]),
        new("campaigns", "Reward_Recipe", ["recipes"]),
        new("campaigns", "Header_Template", ["headerTemplates"]),
        new("headerTemplates", "showcased_hero", ["heroes"]),
        new("loginBonus", "Reward", ["recipes"]),
        new("announcements", "Template", ["announcements_templates"]),
        new("events", "header_template", ["headerTemplates"]),
        new("events", "leaderboard_mail_reward_key", ["mails_tuning"]),
        new("events", "leaderboard_solo_tier_type", ["leaderboards_tiers"]),
        new("events", "leaderboard_allies_tier_type", ["leaderboards_tiers"]),
        new("events", "leaderboard_guild_tier_type", ["leaderboards_tiers"]),
        new("events_milestones", "activity_reward", ["recipes"]),
        new("war_depot_events", "", ["events"]),
        new("promo_banners", "id", ["events", "flash_sales", "store_packs"]),
        new("missions", "Reward", ["recipes"]),
        new("mission_sets", "completion_reward", ["recipes"]),
        new("leaderboards", "tier_type", ["leaderboards_tiers"]),
        new("leaderboards_tiers", "tiers/reward", ["recipes"]),

        new("war_depots", "Lane_Type", ["war_depots_lane_types"]),
        new("war_depots", "Mining_Type", ["war_depots_mining_types"]),
        new("war_depots", "Rules_Type", ["war_depots_ruleset_types"]),
        new("war_depots_ruleset_types", "Building_Required", ["building_levels"]),
        new("map_0_war_depots", "/*", ["war_depots"]),
        new("store_main", "/routes/*/department", ["store_main /departments/id"]),
        new("store_main", "/routes/*/subdepartment", ["store_main /departments/sub_departments/id"]),
        new("store_main", "/departments/carousel/pack", ["store_packs"]),
        new("store_main", "/departments/sub_departments/packs/pack", ["store_packs"]),
        new("store_main", "/departments/sub_departments/bundles/bundle", ["store_bundles"]),
        new("store_packs", "template", ["headerTemplates"]),
        new("store_packs", "cost/type", ["inventoryItems"]),
        new("store_packs", "compact/id", ["inventoryItems", "heroes_parts", "rewardBundles"]),
        new("store_packs", "expanded/id", ["inventoryItems", "heroes_parts", "rewardBundles"]),
        new("store_bundles", "cost/type", ["inventoryItems"]),
        new("store_bundles", "items/id", ["inventoryItems", "heroes_parts", "rewardBundles"]),
        new("store_bundles", "flash_sales", ["flash_sales"]),
        new("store_refreshes", "Cost_Refresh", ["recipes"]),
        new("drop_rates", "", ["rewardBundles"]),

        new("resourceTile", "Output_Type", ["inventoryItems"]),
        new("fog", "/resource_clear_cost", ["inventoryItems"]),

        new("gameconfig", "/pvp_arena", ["battle_arenas"]),
        new("gameconfig", "/default_commander_hero", ["heroes"]),
        new("gameconfig", "/daily_login_reward_initial_streak", ["daily_login_rewards"]),
        new("gameconfig", "/starter_shield_item_key", ["inventoryItems"]),
        new("gameconfig", "/instant_battle_cost_item", ["inventoryItems"]),
        new("gameconfig", "/hero_level_up_resource_type", ["inventoryItems"]),
        new("gameconfig", "/repair_physical_damage_resource", ["inventoryItems"]),
        new("gameconfig", "/repair_travel_damage_resource", ["inventoryItems"]),
        new("gameconfig", "/battle_star_primary_building", ["buildings"]),

        .. TutorialIds.Assets.SelectMany(lesson => new Reference[]
        {
            new(lesson, "Steps/Args/Key", ["dialogs"]),
            new(lesson, "Steps/Args/PlotId", ["base_progression Plot_Id"]),
            new(lesson, "Steps/Args/HeroKey", ["heroes"]),
            new(lesson, "Steps/Args/TileName", ["pve_campaigns"]),
            new(lesson, "Steps/Args/CampaignKey", ["pve_campaigns"]),
            new(lesson, "Steps/Args/CampaignId", ["pve_campaigns"]),
            new(lesson, "Steps/Args/PopupId", ["tutorial_popups"]),
            new(lesson, "Steps/Args/TutorialHintKey", ["tutorial_hints"]),
            new(lesson, "Steps/Args/BattleSpeed", ["battle_speedup"]),
            new(lesson, "Steps/Args/LinkedTutorialName", [.. TutorialIds.Assets.Select(other => $"{other} Name")]),
            new(lesson, "Steps/Args/LinkTutorial/LinkedTutorialName", [.. TutorialIds.Assets.Select(other => $"{other} Name")]),
        }),

        new("inventory/items", "", ["inventoryItems"]),
        new("guild/guild", "/ownerRole", ["guild/guild /roles/id"]),
        new("guild/guild", "/highestNonOwnerRole", ["guild/guild /roles/id"]),
        new("guild/guild", "/defaultRole", ["guild/guild /roles/id"]),
    ];

    /// <summary>Names of rows that don't exist. What names a table that the game doesn't have yet is checked when that comes.</summary>
    public static IEnumerable<string> FindBroken(Package tables)
    {
        var reader = tables.Reader;
        // Many references lead to the same target, above all "recipes", so its names are gathered
        // once per enumeration. The key is the whole target with its field: "store_main
        // /departments/id" and "store_main /departments/sub_departments/id" have separate sets.
        Dictionary<string, HashSet<string>> names = [];
        // References from tables that this package lacks are passed over, so one list can serve
        // packages with different tables.
        foreach (var (table, field, targets, ending) in all.Where(each => tables.Assets.ContainsKey(each.Table)))
        {
            // Only the part before the space is the name of a table: "base_progression Plot_Id" is
            // looked up in Assets as "base_progression". Names of tables and fields in the list
            // must therefore hold no spaces themselves.
            var known = targets.Where(target => tables.Assets.ContainsKey(target.Split(' ')[0])).ToList();
            // Without any target to look in, every name in the field would be reported as broken.
            // A single target that is there is enough for the check to go on.
            if (known.Count == 0)
                continue;
            // FieldPath leaves out empty texts in fields, so a field left blank is no broken
            // reference. A wrong name that stands in several rows is reported for each of them,
            // with its own place.
            foreach (var (place, name) in new FieldPath(table, field).Read(reader))
            {
                // One target that has the name is enough, and the comparison is exact, so case
                // matters. The message lists all targets of the reference, even those the package
                // lacks, and gives the name as the table has it, without the ending.
                if (!known.Any(target => NamesIn(target).Contains(name + ending)))
                    yield return $"{place}: there is no row \"{name}\" in {string.Join(" or ", targets)}";
            }
        }

        // Gives the names that a reference may use for this target. It fills the dictionary of the
        // enclosing run on first use, so it relies on the tables staying as they are until the run
        // ends.
        HashSet<string> NamesIn(string target)
        {
            if (!names.TryGetValue(target, out var known))
            {
                // Two parts mean that names are values of a field: "base_progression Plot_Id"
                // gathers the Plot_Id of each row. A target without a space, such as "buildings",
                // gets an empty field, for which FieldPath returns the keys of the rows, or their
                // places counted from 1 if the table is a list.
                var path = target.Split(' ') is [var table, var field] ? new FieldPath(table, field) : new FieldPath(target, "");
                names.Add(target, known = [.. path.Read(reader).Select(found => found.Text)]);
            }
            return known;
        }
    }

    /// <summary>Texts that tables name and English lacks.</summary>
    /// <param name="documents">The tables that hold rows and fields.</param>
    public static IEnumerable<string> FindUnwritten(Package tables, IEnumerable<string> documents, IReadOnlySet<string> texts)
    {
        var reader = tables.Reader;
        // Ordinal order keeps the messages in the same sequence whatever the culture of the
        // machine. Nothing is merged here: a missing text that three fields name gives three
        // messages.
        return from table in documents.Order(StringComparer.Ordinal)
               from text in TextsOf(reader.Read(table))
               where !texts.Contains(text.Key)
               select $"{table}, {text.Row}, {text.Field}: there is no text \"{text.Key}\"";
    }

    /// <summary>Every field that says "localization" in its name holds the key of a text, or several.</summary>
    static IEnumerable<(string Row, string Field, string Key)> TextsOf(Row row)
    {
        // The first call gets the whole table, so its entries are the rows, and each recursion
        // goes one level deeper. The Row in a result is the key of whatever directly holds the
        // field: for a "title_localization" inside "info" of a row, that is "info" and not the
        // row.
        foreach (var inner in row.EntriesOrNone)
        {
            // The shortened word also finds "Localized" and "localisation", in any case. A field
            // that matches is read as keys and not searched for further fields.
            if (inner.Key.Contains("locali", StringComparison.OrdinalIgnoreCase))
            {
                // A single text becomes a list of one, so that both forms go through the same
                // loop. Anything else is read by the field's name from the row that holds it.
                var keys = inner.Value.ToObject() is string text ? [text] : row.Texts(inner.Key);
                // An empty key names no text, and would otherwise be looked up and could be
                // reported as missing.
                foreach (var key in keys.Where(key => key.Length > 0))
                    yield return (row.Key, inner.Key, key);
            }
            else
            {
                // Fields with other names may still hold maps or lists with keys of texts in them,
                // at any depth.
                foreach (var found in TextsOf(inner))
                    yield return found;
            }
        }
        // The loop above goes through named entries only. This one reaches what stands in lists,
        // so that texts within their items are found too.
        foreach (var found in row.ItemsOrNone.SelectMany(TextsOf))
            yield return found;
    }
}
