namespace Kelvarn.Content.Rules;

/// <summary>What players can find out, in the armory and where their troops are at home, and the bonuses it adds up to.</summary>
static class ResearchTables
{
    public const int LastLevel = 10;

    const double FirstHours = 0.02, LastHours = 240;

    /// <summary>The share of what the base produces meanwhile that a research costs.</summary>
    const double SpentOnResearch = 0.15;

    /// <param name="Bonus">The key of its bonus; the research is named after it.</param>
    /// <param name="Value">What each level adds.</param>
    /// <param name="Opens">The level of its building for its first level.</param>
    sealed record Research(
        string Bonus, string Tree, string Icon, string Formula, string Type, string Field, double Value, int Opens)
    {
        public string Filter { get; init; } = "";

        public string FilterValue { get; init; } = "";

        /// <summary>Whose screen shows it.</summary>
        public string Building => troopTrees.GetValueOrDefault(Tree, "Armory");

        /// <summary>The level of its building for one of its own.</summary>
        public int BuildingFor(int level) => Math.Min(Opens + (level - 1) * 2, Rules.Building.LastLevel);
    }

    /// <summary>Trees of a single kind of troops, and the buildings where those are at home.</summary>
    static readonly Dictionary<string, string> troopTrees = new()
    {
        ["militia"] = "NewMilitiaComplex",
        ["raiders"] = "DuneRaiderJunkyard",
        ["legion"] = "ArdentLegionHall",
        ["garrison"] = "Gate",
    };

    static readonly Research[] all =
    [
        new("building_speed", "economy", "build", "reduction", "Building", "Upgrade_Hours", 0.03, 1),
        new("oil_production", "economy", "oil", "percent_multiplier", "Building", "ResourceProduction", 0.05, 1) { Filter = "ResourceType", FilterValue = "oil" },
        new("steel_production", "economy", "steel", "percent_multiplier", "Building", "ResourceProduction", 0.05, 1) { Filter = "ResourceType", FilterValue = "steel" },
        new("silver_production", "economy", "silver", "percent_multiplier", "Building", "ResourceProduction", 0.05, 2) { Filter = "ResourceType", FilterValue = "silver" },
        new("building_cost", "economy", "crate", "reduction", "Building", "Cost_Upgrade", 0.02, 4),
        new("research_speed", "economy", "research", "reduction", "Research", "Research_Speed", 0.03, 3),
        new("research_cost", "economy", "coins", "reduction", "Research", "Research_Cost", 0.02, 5),
        new("free_time", "economy", "time", "additive", "Building", "Free_Time", 30, 6),
        new("troop_damage", "battle", "attack", "percent_multiplier", "Troop", "Damage", 0.03, 1),
        new("troop_health", "battle", "shield", "percent_multiplier", "Troop", "Health", 0.03, 1),
        new("hero_damage", "battle", "medal", "percent_multiplier", "Hero", "Damage", 0.03, 2),
        new("hero_health", "battle", "health", "percent_multiplier", "Hero", "Health", 0.03, 2),
        new("convoy_speed", "battle", "truck", "reduction", "Convoy", "Convoy_Time", 0.04, 3),
        new("convoy_capacity", "battle", "truck", "percent_multiplier", "Convoy", "Convoy_Capacity", 0.05, 4),
        new("scout_speed", "battle", "radar", "reduction", "FOG", "Scout_Speed", 0.05, 5),
        new("experience", "battle", "star", "reduction", "Experience", "Experience_Cost", 0.04, 6),
        // Troops begin at tier 1 and reach the fifth, garrisons the seventh.
        new("militia_tier", "militia", "rank_1", "additive", "Troop", "Tier", 0.4, 1) { Filter = "Faction", FilterValue = "NewMilitia" },
        new("raider_tier", "raiders", "rank_2", "additive", "Troop", "Tier", 0.4, 1) { Filter = "Faction", FilterValue = "DuneRaiders" },
        new("legion_tier", "legion", "rank_3", "additive", "Troop", "Tier", 0.4, 1) { Filter = "Faction", FilterValue = "ArdentLegion" },
        new("garrison_tier", "garrison", "gate", "additive", "Hero", "Tier", 0.6, 1),
    ];

    static IEnumerable<(Research Research, int Level)> Every =>
        all.SelectMany(research => Enumerable.Range(1, LastLevel).Select(level => (research, level)));

    public static object Levels() => BaseTables.Table(Every, each => $"{each.Research.Bonus}_{each.Level}", each => new Rows()
        .With("bonus_type", each.Research.Bonus)
        // It takes the place of the level before.
        .With("bonus_value", Math.Round(each.Research.Value * each.Level, 3))
        .With("building_required", $"{each.Research.Building}_{each.Research.BuildingFor(each.Level)}")
        .With("research_hours", Math.Round(Hours(each.Level), 3))
        .With("power_Value", 30 * each.Level * each.Level)
        .With("recipe_id", RecipeOf(each.Research.Bonus, each.Level))
        .With("localization_key", $"RESEARCH_{each.Research.Bonus.ToUpperInvariant()}")
        .With("description_localization_key", $"RESEARCH_{each.Research.Bonus.ToUpperInvariant()}_DESCRIPTION")
        .With("icon_asset", each.Research.Icon)
        .With("activity_points_time", each.Level));

    public static object Trees() => BaseTables.Table(all.GroupBy(research => research.Tree), tree => tree.Key, tree =>
    {
        var building = tree.First().Building;
        var isForTroops = troopTrees.ContainsKey(tree.Key);
        var row = new Rows()
            .With("building_type", building)
            .With(
                "localization_key",
                isForTroops ? $"BUILDING_{building.ToUpperInvariant()}" : $"RESEARCH_TREE_{tree.Key.ToUpperInvariant()}");
        // So many stand side by side; each needs the one above it.
        var columns = isForTroops ? 2 : 3;
        foreach (var (place, research) in tree.Index())
        {
            var (x, y) = (place % columns + 1, place / columns + 1);
            row.Add($"{x}_{y}_skill", research.Bonus);
            if (y > 1)
                row.Add($"{x}_{y}_dependency", $"{x}_{y - 1}_skill");
        }
        return row;
    });

    public static object Bonuses() => BaseTables.Table(all, research => research.Bonus, research => new Rows()
        .With("Formula_Type", research.Formula)
        .With("Type", research.Type)
        .With("Target_Field", research.Field)
        .With("Identifier_Field", research.Filter)
        .With("Identifier_Value", research.FilterValue)
        .With("Localization_Key", $"RESEARCH_{research.Bonus.ToUpperInvariant()}")
        .With("Icon_Asset", research.Icon));

    public static object Backgrounds() => BaseTables.Table(
        all.Select(research => research.Type.ToLowerInvariant()).Distinct(),
        type => type,
        type => new Rows().With(
            "tint_color", new Rows().With("default", type is "building" or "research" ? "#5AA8EA" : "#F3B63F")));

    public static IEnumerable<(string Key, IEnumerable<(string, long)> Cost)> Costs => Every.Select(each =>
    {
        var income = Building.HourlyIncome(each.Research.BuildingFor(each.Level)) * Hours(each.Level);
        var amount = 60 * Math.Pow(each.Level + each.Research.Opens / 2.0, 3) + SpentOnResearch * income;
        return (
            RecipeOf(each.Research.Bonus, each.Level),
            (IEnumerable<(string, long)>)
            [
                ("oil", Building.Round(amount * 0.3)),
                ("steel", Building.Round(amount * 0.3)),
                ("silver", Building.Round(amount * 0.4)),
            ]);
    });

    static double Hours(int level) => FirstHours * Math.Pow(LastHours / FirstHours, (level - 1.0) / (LastLevel - 1));

    static string RecipeOf(string research, int level) => $"research_{research}_{level}";
}
