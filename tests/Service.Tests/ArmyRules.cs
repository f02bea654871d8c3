/*
 * Builds the Rules on which ArmyTests runs from JSON texts held in memory. Make gives the
 * TuningReader a function that finds a text by its asset name and converts it to MessagePack, then
 * loads the listed tables and adds a few GameConfig values by hand. The numbers here and the
 * results expected in the tests belong together, so whoever changes one must check the other.
 */
namespace Kelvarn.Tests;

using global::MessagePack;
using Kelvarn.Definitions;
using Kelvarn.Service;

/// <summary>A small army, easy to reckon with: a minute and 100 oil for each of its troops.</summary>
static class ArmyRules
{
    /// <summary>
    /// The key is the asset name for which the reader asks. The texts refer to each other by name:
    /// Cost_Upgrade and Cost_Recipe name recipes, and building_required names a key of
    /// building_levels, so a name must be changed in all these places together. The limits are soon
    /// reached: three Riflemen at the start and two in training fill the Troop_Capacity of 5. A
    /// tier 2 troop costs 200 oil, the 100 of the recipe times its Contract_Cost_Multiplier of 2.
    /// </summary>
    static readonly Dictionary<string, string> assets = new()
    {
        ["base_progression"] = """
            [
                { "Plot_Id": "CommandCenter_0", "Building_Type": "CommandCenter", "Building_Level": 1, "Starter": true },
                { "Plot_Id": "NewMilitiaComplex_0", "Building_Type": "NewMilitiaComplex", "Building_Level": 1, "Starter": true },
                { "Plot_Id": "SpecialOpsAgency_0", "Building_Type": "SpecialOpsAgency", "Building_Level": 1, "Starter": true }
            ]
            """,
        ["buildings"] = """
            { "CommandCenter": {}, "NewMilitiaComplex": { "Faction": "NewMilitia" }, "SpecialOpsAgency": {} }
            """,
        ["building_levels"] = """
            {
                "CommandCenter_1": { "Level": 1, "Troop_Capacity": 5, "Oil_Cap": 2000 },
                "NewMilitiaComplex_1": { "Level": 1, "Troop_Training_Queue_Capacity": 2 },
                "NewMilitiaComplex_2": { "Level": 2, "Troop_Training_Queue_Capacity": 2, "Upgrade_Seconds": 60, "Cost_Upgrade": "free" },
                "SpecialOpsAgency_1": { "Level": 1 }
            }
            """,
        ["troops"] = """
            {
                "Rifleman": {
                    "Faction": "NewMilitia", "TroopTier": "Troop", "Trainable": true, "Starter": true, "Tier_Start": 1,
                    "Train_Time_Level_Start": 60.0, "Cost_Recipe": "train", "Special_Ops_Cost_Recipe": "hire"
                },
                "Raider": { "Faction": "DuneRaiders", "TroopTier": "Troop", "Trainable": true, "Tier_Start": 1, "Cost_Recipe": "train" },
                "Sentry": { "Faction": "NewMilitia", "TroopTier": "Troop", "Tier_Start": 1, "Cost_Recipe": "train" }
            }
            """,
        ["troops_tiers"] = """
            {
                "Troop_1": { "Contract_Cost_Multiplier": 1.0, "Contract_Time_Multiplier": 1.0, "Ops_Cost_Multiplier": 1.0 },
                "Troop_2": { "Contract_Cost_Multiplier": 2.0, "Contract_Time_Multiplier": 1.0, "Ops_Cost_Multiplier": 2.0 }
            }
            """,
        ["recipes"] = """
            {
                "free": { "input": [], "output": [], "reqs": {} },
                "train": { "input": [{ "id": "oil", "type": "item", "count": 100 }], "output": [], "reqs": {} },
                "hire": { "input": [{ "id": "oil", "type": "item", "count": 200 }], "output": [], "reqs": {} },
                "refresh": { "input": [{ "id": "gold", "type": "item", "count": 5 }], "output": [], "reqs": {} },
                "drill_price": { "input": [{ "id": "gold", "type": "item", "count": 1 }], "output": [], "reqs": {} }
            }
            """,
        ["inventoryItems"] = """
            { "gold": { "Item_Type": "HardCurrency" }, "oil": { "Item_Type": "Resources" },
              "drill": { "Item_Type": "SpeedUp", "Type": "training", "Value": 90, "Cost": "drill_price" } }
            """,
        ["research"] = """
            {
                "ranks_1": { "bonus_type": "ranks", "bonus_value": 1.0, "building_required": "NewMilitiaComplex_1",
                    "research_hours": 1.0, "power_Value": 30, "recipe_id": "train" },
                "ranks_2": { "bonus_type": "ranks", "bonus_value": 2.0, "building_required": "NewMilitiaComplex_2", "recipe_id": "train" },
                "aim_1": { "bonus_type": "aim", "bonus_value": 1.0, "building_required": "NewMilitiaComplex_1", "recipe_id": "train" }
            }
            """,
        ["research_trees"] = """
            { "militia": { "building_type": "NewMilitiaComplex",
                "1_1_skill": "ranks", "1_2_skill": "aim", "1_2_dependency": "1_1_skill" } }
            """,
        ["research_bonus"] = """
            { "ranks": { "Formula_Type": "additive", "Type": "Troop", "Target_Field": "Tier" },
              "aim": { "Formula_Type": "additive", "Type": "Troop", "Target_Field": "Damage" } }
            """,
        ["battle_arenas"] = """
            { "field": { "defense_buildings": {}, "offense_slots": {}, "defense_slots": {
                "left": { "type": "hero" }, "right": { "type": "hero" }, "front": { "type": "front" } } } }
            """,
        ["special_ops"] = """
            { "refresh_cost_recipe": "refresh", "refresh_cost_multiplier": 1.0, "offers": 1, "stock": 1, "hours_between_rolls": 8.0 }
            """,
    };

    /// <summary>
    /// Each call fills new tables, so tests don't share what was loaded. Only the texts are shared,
    /// and nothing here writes to them.
    /// </summary>
    public static Rules Make()
    {
        // An asset without a text is read as an empty object instead of failing, so a misspelt key
        // in assets isn't reported here: its table just finds nothing under the right name.
        var reader = new TuningReader(asset =>
            new MemoryStream(MessagePackSerializer.ConvertFromJson(assets.GetValueOrDefault(asset, "{}"))));
        var tables = new Tables();
        ITuningTable[] used =
        [
            tables.Lod1, tables.Troops, tables.TroopTiers, tables.Recipes, tables.InventoryItems, tables.Research,
            tables.ResearchTrees, tables.ResearchBonuses, tables.BattleArenas, tables.SpecialOps,
        ];
        // Tables outside this list aren't loaded here, so a new text in assets has an effect only
        // if one of these asks for it.
        foreach (var table in used)
            table.Load(reader, tables);
        // These settings are added in code and have no text above. Half the price comes back for a
        // cancelled troop, so 50 of 100 oil, and pvp_arena has to match a key of battle_arenas,
        // here field.
        var config = tables.GameConfig;
        config.Add(GameConfigKey.starting_oil, 1000);
        config.Add(GameConfigKey.starting_gold, 100);
        config.Add(GameConfigKey.gather_scaling_time, 3600);
        config.Add(GameConfigKey.cancel_troop_refund_scalar, 0.5f);
        config.Add(GameConfigKey.pvp_arena, "field");
        return new Rules(tables);
    }
}
