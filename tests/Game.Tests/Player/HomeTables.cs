/*
 * Holds the rules that the home tests play by, as named tables of nested maps. The same rows reach
 * the game by two ways: Load turns them into the Tables for the service, and HomeGame serializes
 * them when the client reads an asset, so both sides reckon with equal numbers. The small helpers
 * below write the rows that repeat, and check nothing. Rows point to one another by plain strings,
 * such as a recipe's name or a building with its level, so a renamed key has to be followed
 * through the other tables and the tests.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

/// <summary>A small set of rules for the home base, easy to reckon with.</summary>
static class HomeTables
{
    /// <summary>
    /// One array serves all tests, so nothing may change its contents. Names must be unique,
    /// because the client gets the first match, and an empty map for a name that is missing. Many
    /// numbers hang together: 1000 starting oil fits under the Oil_Cap of 1100, pays the 900 of
    /// "dear" and leaves 100, while "vast" at 90,000 is out of reach. Chains run by key: the streak
    /// "days" gives the recipe gift_box, which holds the crate "box", whose contents in
    /// rewardBundles are the recipe box_contents with 5 gold and 2 drums.
    /// </summary>
    public static readonly (string Asset, object? Content)[] Assets =
    [
        ("gameconfig", Map(
            ("notification_group_time_seconds", 600), ("notification_delay", 60), ("vip_notification_time_minutes", 30),
            ("free_instant_complete_time", 2), ("cc_req_start_alliance", 1), ("guild_default_country", "US"),
            ("cc_req_join_alliance", 1), ("resource_icon_time", 60), ("resources_per_gold", 100),
            ("time_cost_minute", 1f), ("time_cost_hour", 20f), ("time_cost_day", 100f), ("time_cost_week", 500f),
            ("time_cost_year", 9000f), ("base_efficiency", 1f), ("stat_efficiency", 2f),
            ("shield_penalty_base_time_seconds", 3600), ("shield_penalty_increment_time_seconds", 1800),
            ("shield_penalty_reset_time_seconds", 86400), ("area_server_width", 40), ("area_server_height", 40),
            ("default_commander_hero", "Hero-Anvil"), ("hero_level_up_resource_type", "silver"),
            ("hero_level_repair_cost_multiplier", 0.2f), ("duplicate_hero_bp_multiplier", 0.5f),
            ("hero_limit_for_repair_time_bonus", 8f), ("curve_scalar_for_repair_time_bonus", 1f),
            ("dps_scalar", 1f), ("health_scalar", 1f),
            ("charge_scalar", 0f), ("charge_damage_taken_scalar", 0f), ("charge_damage_dealt_scalar", 0f), ("charge_rate_scalar", 0f),
            ("daily_login_reward_initial_streak", "days"), ("daily_rewards_popup_player_level", 1), ("inactivity_hours", 24),
            ("player_level_for_notifications", 9),
            ("starting_oil", 1000), ("starting_steel", 1000), ("starting_silver", 1000), ("starting_gold", 200))),
        ("base_progression", new[]
        {
            Map(("Plot_Id", "center_1"), ("Building_Type", "CommandCenter"), ("Building_Level", 1), ("Starter", true)),
            Map(
                ("Plot_Id", "field_1"), ("Building_Type", "OilRefinery"), ("Building_Level", 1), ("Starter", true),
                ("Default_Resource_Generated", 20f)),
            Map(("Plot_Id", "yard_1"), ("Building_Type", "Barracks"), ("CC_Level_Required", 2)),
        }),
        ("plot_types", Map(
            ("center", Map(("Buildings", new[] { "CommandCenter" }))),
            ("yard", Map(("Buildings", new[] { "Barracks" }), ("BuildablePlotFX", "frame"))),
            ("field", Map(("Buildings", new[] { "OilRefinery" }))))),
        ("buildings", Map(("CommandCenter", Map()), ("OilRefinery", Map()), ("Barracks", Map()), ("Gate", Map()), ("Armory", Map()))),
        ("battle_buildings", Map()),
        ("contextual_tutorial_campaigns", new[]
        {
            // It waits for a free screen, which no test has, and lets all others go first.
            Map(
                ("Name", "contextual_tutorial_courtesy"),
                ("Requirements", new[] { Map(("Name", "SceneName"), ("Args", Map(("SceneName", new[] { "None", "StartupScene" })))) }),
                ("Steps", new[] { Map(("ActionName", "AwaitForExclusiveWindowMode")) })),
            Map(
                ("Name", "contextual_tutorial_campaigns"),
                ("Requirements", new[]
                {
                    Map(("Name", "PlayerSelection"), ("Args", Map(("SelectionType", "Building"), ("ObjectName", "yard_1")))),
                    Map(("Name", "PlayerData"), ("Args", Map(("Key", "contextual_tutorial_campaigns"), ("Comparer", "NotComplete")))),
                }),
                ("Steps", new[]
                {
                    Map(("ActionName", "AwaitForInput"), ("Args", Map(("TargetElements", new[] { Map(("Tag", "Here")) })))),
                    Map(("ActionName", "CallAction")),
                })),
            Map(
                ("Name", "contextual_tutorial_patience"),
                ("Requirements", new[]
                {
                    Map(("Name", "PlayerSelection"), ("Args", Map(("SelectionType", "Building"), ("ObjectName", "gate_1")))),
                    Map(("Name", "SceneName"), ("Args", Map(("SceneName", new[] { "None", "StartupScene" })))),
                }),
                ("Steps", new[] { Map(("ActionName", "UnlockUserInput")), Map(("ActionName", "AwaitForExclusiveWindowMode")) })),
        }),
        ("announcements", Map(
            ("roof", Map(("Template", "plain"), ("Action", "PlayNow"))),
            ("weather", Map(("Type", "Marquee"), ("Time_Start", "2000-01-01"), ("Time_End", "2100-01-01"))))),
        ("announcements_templates", Map(("plain", Map(("template", "left"))))),
        ("maps", Map(("map_0", Map(("width", 1260), ("height", 1260), ("quadrant_length", 30))))),
        ("fog", Map(("fog_square_size", 10))),
        ("war_depots", Map(("mine_1", Map(("Lane_Type", "wide"))))),
        ("war_depots_lane_types", Map(("wide", Map(("Lanes", 4), ("Slots", 3), ("Reinforcement_Time_Minutes", 30))))),
        ("building_levels", Map(
            ("CommandCenter_1", Map(
                ("Level", 1), ("Oil_Cap", 1100), ("Troop_Capacity", 5), ("Protected_Percent_Oil", 0.5f),
                ("Repair_Health_Per_Second", 1))),
            ("CommandCenter_2", Map(
                ("Level", 2), ("Oil_Cap", 5000), ("Troop_Capacity", 8), ("Upgrade_Seconds", 600), ("Cost_Upgrade", "dear"),
                ("Upgrade_Power_Value", 150), ("Upgrade_Victory_Points", 7))),
            ("OilRefinery_1", Map(
                ("Level", 1), ("Asset_Name", "pump"), ("Scaffolding_Asset_Name", "poles"), ("Oil_Per_Hr", 60f),
                ("Production_Capacity_Oil", 200))),
            ("OilRefinery_2", Map(
                ("Level", 2), ("Asset_Name", "pumps"), ("Oil_Per_Hr", 600f), ("Production_Capacity_Oil", 900),
                ("Upgrade_Seconds", 60))),
            ("Gate_1", Map(("Level", 1))),
            ("Gate_2", Map(("Level", 2), ("Cost_Upgrade", "vast"), ("Building_Required", "CommandCenter_2"))),
            ("Armory_1", Map(("Level", 1))),
            ("Armory_2", Map(("Level", 2))),
            ("Barracks_1", Map(
                ("Level", 1), ("Troop_Capacity", 10), ("Upgrade_Seconds", 60), ("Cost_Upgrade", "cheap"),
                ("Building_Required", "CommandCenter_2"))))),
        ("recipes", Map(
            ("cheap", Recipe(("oil", 10))), ("dear", Recipe(("oil", 900))), ("vast", Recipe(("oil", 90_000))), ("buy_minutes", Recipe(("gold", 8))),
            ("restock_0", Recipe(("gold", 10))), ("restock_1", Recipe(("gold", 15))),
            ("hero_nm_base_repair_cost", Recipe(("steel", 150))),
            ("make_wheel", Exchange(("hero_part", "bolt", 3), ("hero_part", "wheel", 1))),
            ("make_crown", Exchange(("hero_part", "wheel", 2), ("hero_part", "crown", 1))),
            ("make_voucher", Exchange(("item", "steel", 10), ("voucher", "box", 1))),
            ("make_bolts", Exchange(("item", "steel", 10), ("hero_part", "bolt", 5))),
            ("make_tags", Exchange(("item", "steel", 10), ("item", "BPTank_Anvil", 20))),
            ("make_book", Exchange(("item", "steel", 10), ("item", "book", 1))),
            ("gift", Exchange(null, ("item", "gold", 1000))),
            ("gift_drums", Reward(("drum", 3, "item"))), ("gift_box", Reward(("box", 1, "crate"), ("oil", 1, "item"))),
            ("box_contents", Reward(("gold", 5, "item"), ("drum", 2, "item"))))),
        ("rewardBundles", Map(("box", Map(("contents", "box_contents"))))),
        ("notifications_1", Map(
            ("building_upgrade_completed", Map(("Type", "Both"), ("Can_Group", true), ("Localization_Group_Key", "SEVERAL_BUILDINGS"))),
            ("troop_training_complete", Map(("Type", "Both"), ("Can_Group", true), ("Localization_Group_Key", "SEVERAL_TROOPS"))),
            ("base_lost", Map(("Type", "Both"))),
            ("guild_help_received", Map(("Type", "Game"))), ("shield_expiration", Map(("Type", "Game"), ("Localization_Game_Key", "SHIELD_OVER"))),
            ("all_heroes_repair_complete", Map(("Type", "Game"))),
            ("shield_near_expiration", Map(("Type", "Game"))),
            ("resource_convoy_complete", Map(("Type", "Both"))))),
        ("mails_tuning", Map(
            ("daily_login_mail_rewards", Map(("type", "feature_reward"))),
            ("report_pvp_defense_defeat", Map(("type", "report"))),
            ("report_war_depot_mining_failed", Map(("type", "report"))),
            ("report_war_depot_mining_success", Map(("type", "report"))))),
        ("daily_login_rewards", Map(("days", Map(
            ("next_streak_key", "days"), ("reward_time", "04:00"),
            ("rewards", new[]
            {
                Map(("recipe_id", "gift_drums"), ("streak_multiplier", 1)), Map(("recipe_id", "gift_box"), ("streak_multiplier", 2)),
            }))))),
        ("inventoryItems", Map(
            ("gold", Map(("Item_Type", "HardCurrency"))),
            ("oil", Map(("Item_Type", "Resources"))),
            ("ore", Map(("Item_Type", "Resources"), ("Is_Guild_Resource", true))),
            ("drum", Map(("Item_Type", "Pack"), ("Value_Type", "Oil"), ("Value", 500), ("Cost", "buy_minutes"), ("Category", "Dog_Tags"))),
            ("book", Map(("Item_Type", "XPBoost"), ("Value", 150))),
            ("dome", Map(("Item_Type", "Shield"), ("Value", 3600), ("Cost", "buy_minutes"))),
            ("crowns", Map(
                ("Item_Type", "VIPPointPack"), ("Value", 60), ("Cost", "buy_minutes"), ("Category", "Alliance"))),
            ("minutes", Map(
                ("Item_Type", "SpeedUp"), ("Type", "all"), ("Value", 300), ("Cost", "buy_minutes"), ("Primary_Inventory_Action", "Use"))),
            ("drill", Map(("Item_Type", "SpeedUp"), ("Type", "training"), ("Value", 300), ("Cost", "buy_minutes"))))),
        ("inventory_categories", Map(
            ("Dog_Tags", Map(("Inventory_Type", "Main_Inventory"))),
            ("Alliance", Map(("Inventory_Type", "Main_Inventory"), ("Guild_Restricted", true))))),
        ("experience_levels", Map(("Player_1", Map(("XP", 100))), ("Player_2", Map(("XP", 300))),
            ("Hero_1", Map(("XP", 100), ("Cost", 40))), ("Hero_2", Map(("XP", 300), ("Cost", 80))),
            ("Hero_3", Map(("XP", 900), ("Cost", 160))))),
        ("vip_levels", Map(
            ("VIP_1", Map(("VIP_Points", 100))), ("VIP_2", Map(("VIP_Points", 300), ("VIP_Time_Seconds", 3600))))),
        ("vip_bonus", Map(
            ("VIP_1_oil", Map(("VIP_Level", 1), ("Bonus_Type", "pumps"), ("Bonus_Min_Value", 0.5f))),
            ("VIP_2_oil", Map(("VIP_Level", 2), ("Bonus_Type", "pumps"), ("Bonus_Min_Value", 0.75f))))),
        ("research", Map(
            ("pumps_1", Map(("bonus_type", "pumps"), ("bonus_value", 0.5f))),
            ("pumps_2", Map(("bonus_type", "pumps"), ("bonus_value", 1f))))),
        ("research_bonus", Map(("pumps", Map(
            ("Formula_Type", "percent_multiplier"), ("Type", "Building"), ("Target_Field", "ResourceProduction"))))),
        ("heroes", Map(
            Hero("Anvil", ("Default", true)), Hero("Sparrow", ("Default", true)), Hero("Crow"),
            Hero("Porter", ("Defense_Only", true)))),
        ("heroes_levels", Map(
            [
                .. from hero in new[] { "Anvil", "Sparrow", "Crow", "Porter" }
                   from level in Enumerable.Range(1, 3)
                   select ($"Hero-{hero}_{level}", (object?)Map(("Hit_Points", (float)level), ("Damage", 1f))),
            ])),
        ("heroes_tiers", Map(
            ("Generic_1", Map(("Hit_Points", 1f), ("Damage", 1f), ("Blueprint_Quantity", 10))),
            ("Generic_2", Map(("Hit_Points", 2f), ("Damage", 1f), ("Blueprint_Quantity", 20))),
            ("Generic_3", Map(("Hit_Points", 3f), ("Damage", 1f), ("Blueprint_Quantity", 30))))),
        ("heroes_collections", Map(
            ("Militia_1", Map(
                ("Hit_Points", 1f), ("Damage", 1f), ("Part_1", "bolt"), ("Part_2", "bolt"), ("Part_3", "wheel"),
                ("Part_4", "bolt"), ("Part_5", "bolt"), ("Part_6", "crown"))),
            ("Militia_2", Map(("Hit_Points", 1f), ("Damage", 1f), ("Part_1", "wheel"))))),
        ("heroes_parts", Map(
            ("bolt", Map(("Locations", Array.Empty<object>()), ("Hero_Level_Required", 1), ("Hit_Points", 5f))),
            ("wheel", Map(("Locations", Array.Empty<object>()), ("Recipe", "make_wheel"))),
            ("crown", Map(("Locations", Array.Empty<object>()), ("Hero_Level_Required", 2), ("Recipe", "make_crown"))))),
        ("hero_damage_states", Map(
            ("Incapacitated", Map(("Max_Value", 0.1f), ("Repair_Time_Multiplier", 3f))),
            ("Damaged_Heavy", Map(("Min_Value", 0.1f), ("Max_Value", 1f), ("Repair_Time_Multiplier", 2f))),
            ("Healthy", Map(("Min_Value", 1f), ("Max_Value", 1.01f))))),
        ("commanders", Map(("Hero-Anvil", Map(("ID", 1))), ("Hero-Sparrow", Map(("ID", 2))))),
        ("equipment", Map(
            Clothes("Cap", "headgear", "Common", 1), Clothes("Cap", "headgear", "Common", 2),
            Clothes("Hood", "headgear", "Rare", 1), Clothes("Crown", "headgear", "Legendary", 1),
            Clothes("Coat", "uniform", "Common", 1))),
        ("roads", Map(
            ("track", Map(("CommandCenter_Level", 1))),
            ("path", Map(("CommandCenter_Level", 1))),
            ("street", Map(("CommandCenter_Level", 2))))),
        ("convoys", Map(("default_convoys", 2))),
        ("guild_reputation", Map(
            ("guest", Map(("Guild_Bonus_Percent", 0.5f))), ("friend", Map(("Reputation_Needed", 10), ("Guild_Bonus_Percent", 1f))))),
        ("guild", Map(
            ("maxSize", 9), ("ownerRole", "chief"), ("defaultRole", "guest"), ("guild_rejoin_cooldown_days", 1),
            ("guild_research_tree_key", "common"), ("help", Map()),
            ("roles", new[]
            {
                Map(
                    ("id", "chief"), ("meta", Map(("rank_order", 0))), ("disband", true), ("change_message", true),
                    ("change_recruitment_type", true), ("change_language", true), ("manage_applications", true)),
                Map(("id", "guest"), ("meta", Map(("rank_order", 1)))),
            }))),
        ("objectives", Map(
            ("north", Map(("Category", "zone_group_1_mastery"), ("Tracking_Key", "walks"), ("Required_Quantity", 2))),
            ("south", Map(("Category", "zone_group_2_mastery"), ("Tracking_Key", "rides"), ("Required_Quantity", 5))),
            ("far", Map(
                ("Category", "base"), ("Tracking_Key", "rides"), ("Required_Quantity", 5), ("Required_Objective_1", "south"))))),
        ("objective_category", Map(
            ("zone_group_1_mastery", Map(("Order", 2))), ("zone_group_2_mastery", Map(("Order", 1))), ("base", Map(("Order", 3))))),
        ("missions", Map(("walk", Map(("Tracking_Key", "walks"))), ("ride_out", Map(("Tracking_Key", "rides"))))),
        ("store_main", Map(
            ("routes", Map(("gold", Map(("department", "currency_department"), ("subdepartment", "market"))))),
            ("departments", new[]
            {
                Map(
                    ("id", "currency_department"), ("department_template", "currency_department_template"),
                    ("carousel", new[]
                    {
                        Map(
                            ("pack", "welcome"), ("type", "timed"), ("amount_max", 1),
                            ("display", Map(("start_time", "2030-05-01"), ("end_time", "2030-05-20")))),
                        Map(
                            ("pack", "welcome"), ("type", "timed"), ("amount_max", 1),
                            ("display", Map(("start_time", "2030-05-20"), ("end_time", "2030-06-20")))),
                        Map(("pack", "tin"), ("type", "default")),
                    }),
                    ("sub_departments", new[]
                    {
                        Shop("market", ["00:00", "18:00"], ("watch", 2), ("drums", -1), ("boxes", -1), ("dollars", -1), ("kegs", -1)),
                    })),
                Map(
                    ("id", "lto_department"), ("department_template", "lto_department_template"),
                    ("sub_departments", new[] { Shop("rarities", ["00:00"], ("watch", 1), ("drums", 3)) })),
                Map(
                    ("id", "shield_department"), ("department_template", "shield_department_template"),
                    ("sub_departments", new[] { Shop("shields", ["00:00"], ("domes", -1)) })),
            }))),
        ("store_bundles", Map(
            ("watch", Map(
                ("cost", Map(("type", "gold"), ("sku", 12), ("sku_sale", 9))), ("sale_amount_display", 25),
                ("flash_sales", new[] { "weekend" }), ("items", new[] { Goods("minutes", 1) }))),
            ("kegs", Map(
                ("cost", Map(("type", "gold"), ("sku", 20))), ("bonus_amount_display", 2), ("flash_sales", new[] { "weekend" }),
                ("items", new[] { Map(("type", "item"), ("id", "drum"), ("amount", 1L), ("amount_sale", 2L)) }))),
            ("drums", Map(("cost", Map(("type", "gold"), ("sku", 30))), ("items", new[] { Goods("drum", 1) }))),
            ("domes", Map(("cost", Map(("type", "gold"), ("sku", 90))), ("items", new[] { Goods("dome", 1) }))),
            ("boxes", Map(("cost", Map(("type", "gold"), ("sku", 40))), ("items", new[] { Goods("box", 1, "crate") }))),
            ("tickets", Map(("cost", Map(("type", "gold"), ("sku", 5))), ("items", new[] { Goods("lottery", 1, "crate") }))),
            ("dollars", Map(("cost", Map(("type", "iap"), ("sku", "com.gold.1"))), ("items", new[] { Goods("gold", 500) }))))),
        ("drop_rates", Map(("lottery", Map(("drum", Map(("type", "item"), ("probability", 0.5f), ("min", 1), ("max", 2))))))),
        ("store_packs", Map(
            ("welcome", Map(
                ("cost", Map(("type", "gold"), ("sku", 60))), ("compact", new[] { Goods("minutes", 5) }), ("expanded", new[] { Goods("drum", 2) }))),
            ("tin", Map(("cost", Map(("type", "gold"), ("sku", 40))), ("compact", new[] { Goods("drum", 1) }))))),
        ("analytics_prices", Map(("drums", 30f), ("welcome", 60f))),
        ("store_refreshes", Map(("Daily_0", Map(("Cost_Refresh", "restock_0"))), ("Daily_1", Map(("Cost_Refresh", "restock_1"))))),
        ("flash_sales", Map(("weekend", Map(
            ("departments", new[] { "currency_department" }), ("start_time", "2030-05-18"), ("end_time", "2030-05-19"))))),
        ("tutorial_battle_data", Map(("attacker_buffs", Map(("Damage", 2f))), ("defender_buffs", Map(("Damage", 0.5f))))),
    ];

    /// <summary>
    /// Makes the row of one hero, with the name in both its key and its blueprint. "Anvil" gives
    /// the key Hero-Anvil and the blueprint BPTank_Anvil, the item that the recipe make_tags hands
    /// out. A new hero also needs his name in the list that builds heroes_levels, where his rows
    /// are called Hero-Anvil_1 to Hero-Anvil_3. Heroes made here share one collection, one tier
    /// type and equal strength, so differences between them come from their levels and from what is
    /// passed in more. Crow passes nothing and is neither Default nor Defense_Only.
    /// </summary>
    static (string, object?) Hero(string name, params (string, object?)[] more) => ($"Hero-{name}", Map(
        [
            ("Faction", "NewMilitia"), ("Collection_Type", "Militia"), ("Tier_Type", "Generic"), ("Tier_Start", 1),
            ("Blueprint_ID", $"BPTank_{name}"), ("Enabled", true), ("Hit_Points", 100f), ("Damage", 10f),
            ("Fire_Rate_Min", 1f), ("Fire_Rate_Max", 1f),
            .. more,
        ]));

    /// <summary>
    /// Makes one part of a store department. Each place on the shelf becomes a map of its own, and
    /// its bundle must be a key of store_bundles. The limit belongs to the place and not to the
    /// bundle: the watch has 2 in "market" and 1 in "rarities". The id counts too, since the route
    /// for gold leads to "market" by name. The refresh type Daily is also the first half of the
    /// keys Daily_0 and Daily_1 in store_refreshes, whose recipes cost 10 and then 15 gold. ToArray
    /// settles the rows once, where a bare Select would build them anew at each reading.
    /// </summary>
    static object Shop(string id, string[] times, params (string Bundle, int Most)[] shelf) => Map(
        ("id", id), ("currency_type", "gold"), ("refresh_type", "Daily"), ("refresh_times", times),
        ("bundles", shelf.Select(place => Map(("bundle", place.Bundle), ("amount_max", place.Most), ("display", Map()))).ToArray()));

    /// <summary>
    /// Makes one entry in the contents of a bundle or pack. The type decides where the id is to be
    /// found: an "item" such as drum is a key of inventoryItems, while a "crate" is a key of
    /// rewardBundles, like box, or of drop_rates, like lottery. Most goods are items, hence the
    /// default. The bundle "kegs" writes its entry out by hand, because it carries an amount_sale
    /// besides the amount: one drum on ordinary days, two in the sale.
    /// </summary>
    static object Goods(string id, long amount, string type = "item") => Map(("type", type), ("id", id), ("amount", amount));

    /// <summary>
    /// Makes one piece of equipment and builds its key from the type, the rarity and the level, so
    /// key and fields cannot drift apart. The two common caps become Cap_Common_1 and Cap_Common_2.
    /// The slot is not part of the key: two rows that differ in nothing but the slot would get the
    /// same one. Cap, Hood and Crown share the slot headgear and so compete for one place, while
    /// the Coat goes to uniform.
    /// </summary>
    static (string, object?) Clothes(string type, string slot, string rarity, int level) => (
        $"{type}_{rarity}_{level}",
        Map(("Equipment_Type", type), ("Slot_Type", slot), ("Rarity", rarity), ("Level", level)));

    /// <summary>
    /// Makes a recipe that turns one kind of thing into another, at most one on the way in and
    /// exactly one on the way out. Without an input the thing is free, as in "gift", which gives
    /// 1000 gold for nothing. Recipes can be stacked: make_wheel takes 3 bolts and make_crown takes
    /// 2 wheels, so a crown comes to 6 bolts. Since make_bolts gives 5 bolts for 10 steel, that
    /// means two rounds and 20 steel, with 4 bolts left over.
    /// </summary>
    static object Exchange((string Type, string Id, long Count)? input, (string Type, string Id, long Count) output)
    {
        // The pattern both asks whether there is an input and unwraps it. A missing input becomes
        // an empty list, not a null, so whoever reads the recipe finds a list under "input" in
        // either case. Array.Empty also gives the conditional its type; with a bare pair of
        // brackets on both sides it would have none. Both sides are lists even though they hold
        // one part at most, and "reqs" is present but null in all recipes made here.
        return Map(("input", input is { } part ? [Part(part)] : Array.Empty<object>()), ("output", new[] { Part(output) }), ("reqs", null));

        // Writes one side of the exchange. The quantity is called "count" here but "amount" in the
        // goods of the store, so Part and Goods cannot stand in for each other. The type may be
        // item, hero_part or voucher, and as with goods it tells which table the id belongs to:
        // bolt is a key of heroes_parts, steel is an item.
        static object Part((string Type, string Id, long Count) part) =>
            Map(("type", part.Type), ("id", part.Id), ("count", part.Count));
    }

    /// <summary>
    /// Builds the tables for the service. HomeGame calls this whenever it starts one, also after
    /// KillService, so the service that takes over gets new tables made from the same rows and
    /// plays by the same rules as the one before. What the player had does not come from here but
    /// from the files that KillService carries over. The client takes another way, reading the rows
    /// of Assets one by one as serialized assets.
    /// </summary>
    public static Tables Load()
    {
        var tables = Loaded(Assets);
        // The game's settings and the guild's are filled in here as separate steps after Loaded,
        // both from a package made of the same rows. They have to be in place before the tables
        // are handed on, since HomeGame wraps the result in the service's Rules at once. Among the
        // settings are the starting amounts, such as 1000 oil and 200 gold, on which the tests
        // count.
        tables.GameConfig = GameConfigDefinition.Read(Package(Assets));
        // The guild's row brings its roles with it: the chief, who owns a guild, and the guest,
        // the role of whoever joins. The test that founds a guild to ask for help depends on it.
        tables.Guild.Load(Package(Assets));
        return tables;
    }
}
