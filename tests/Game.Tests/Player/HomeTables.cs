namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using static Tuning;

/// <summary>A small set of rules for the home base, easy to reckon with.</summary>
static class HomeTables
{
    public static readonly (string Asset, object? Content)[] Assets =
    [
        ("gameconfig", Map(
            ("free_instant_complete_time", 2), ("cc_req_start_alliance", 1), ("resource_icon_time", 60), ("resources_per_gold", 100),
            ("time_cost_minute", 1f), ("time_cost_hour", 20f), ("time_cost_day", 100f), ("time_cost_week", 500f),
            ("time_cost_year", 9000f), ("base_efficiency", 1f), ("stat_efficiency", 2f),
            ("shield_penalty_base_time_seconds", 3600), ("shield_penalty_increment_time_seconds", 1800),
            ("shield_penalty_reset_time_seconds", 86400),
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
        ("buildings", Map(("CommandCenter", Map()), ("OilRefinery", Map()), ("Barracks", Map()), ("Gate", Map()))),
        ("battle_buildings", Map()),
        ("building_levels", Map(
            ("CommandCenter_1", Map(("Level", 1), ("Oil_Cap", 1100), ("Troop_Capacity", 5), ("Protected_Percent_Oil", 0.5f))),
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
            ("Barracks_1", Map(
                ("Level", 1), ("Troop_Capacity", 10), ("Upgrade_Seconds", 60), ("Cost_Upgrade", "cheap"),
                ("Building_Required", "CommandCenter_2"))))),
        ("recipes", Map(
            ("cheap", Recipe(("oil", 10))), ("dear", Recipe(("oil", 900))), ("buy_minutes", Recipe(("gold", 8))))),
        ("inventoryItems", Map(
            ("gold", Map(("Item_Type", "HardCurrency"))),
            ("oil", Map(("Item_Type", "Resources"))),
            ("ore", Map(("Item_Type", "Resources"), ("Is_Guild_Resource", true))),
            ("drum", Map(("Item_Type", "Pack"), ("Value_Type", "Oil"), ("Value", 500), ("Cost", "buy_minutes"))),
            ("minutes", Map(("Item_Type", "SpeedUp"), ("Type", "all"), ("Value", 300), ("Cost", "buy_minutes"))),
            ("drill", Map(("Item_Type", "SpeedUp"), ("Type", "training"), ("Value", 300), ("Cost", "buy_minutes"))))),
        ("experience_levels", Map(("Player_1", Map(("XP", 100))), ("Player_2", Map(("XP", 300))))),
        ("vip_levels", Map(("VIP_1", Map(("VIP_Points", 100))))),
        ("vip_bonus", Map(("VIP_1_oil", Map(("VIP_Level", 1), ("Bonus_Type", "pumps"), ("Bonus_Min_Value", 0.5f))))),
        ("research", Map(
            ("pumps_1", Map(("bonus_type", "pumps"), ("bonus_value", 0.5f))),
            ("pumps_2", Map(("bonus_type", "pumps"), ("bonus_value", 1f))))),
        ("research_bonus", Map(("pumps", Map(
            ("Formula_Type", "percent_multiplier"), ("Type", "Building"), ("Target_Field", "ResourceProduction"))))),
        ("roads", Map(
            ("track", Map(("CommandCenter_Level", 1))),
            ("path", Map(("CommandCenter_Level", 1))),
            ("street", Map(("CommandCenter_Level", 2))))),
        ("convoys", Map(("default_convoys", 2))),
        ("tutorial_battle_data", Map(("attacker_buffs", Map(("Damage", 2f))), ("defender_buffs", Map(("Damage", 0.5f))))),
    ];

    public static Tables Load()
    {
        var tables = Loaded(Assets);
        tables.GameConfig = GameConfigDefinition.Read(Package(Assets));
        tables.Guild.Load(Package(("guild", Map(("maxSize", 9), ("ownerRole", "chief"), ("help", Map())))));
        return tables;
    }
}
