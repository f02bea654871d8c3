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
        new("building_speed", "economy", "study_bricks", "reduction", "Building", "Upgrade_Hours", 0.03, 1),
        new("oil_production", "economy", "study_drill_head", "percent_multiplier", "Building", "ResourceProduction", 0.05, 1) { Filter = "ResourceType", FilterValue = "oil" },
        new("steel_production", "economy", "study_ladle", "percent_multiplier", "Building", "ResourceProduction", 0.05, 1) { Filter = "ResourceType", FilterValue = "steel" },
        new("silver_production", "economy", "study_vein", "percent_multiplier", "Building", "ResourceProduction", 0.05, 2) { Filter = "ResourceType", FilterValue = "silver" },
        new("building_cost", "economy", "study_savings", "reduction", "Building", "Cost_Upgrade", 0.02, 4),
        new("research_speed", "economy", "study_microscope", "reduction", "Research", "Research_Speed", 0.03, 3),
        new("research_cost", "economy", "study_notes", "reduction", "Research", "Research_Cost", 0.02, 5),
        new("free_time", "economy", "study_stop_watch", "additive", "Building", "Free_Time", 30, 6),
        new("troop_damage", "battle", "study_rifles", "percent_multiplier", "Troop", "Damage", 0.03, 1),
        new("troop_health", "battle", "study_vest", "percent_multiplier", "Troop", "Health", 0.03, 1),
        new("hero_damage", "battle", "study_shells", "percent_multiplier", "Hero", "Damage", 0.03, 2),
        new("hero_health", "battle", "study_plates", "percent_multiplier", "Hero", "Health", 0.03, 2),
        new("convoy_speed", "battle", "study_road", "reduction", "Convoy", "Convoy_Time", 0.04, 3),
        new("convoy_capacity", "battle", "study_truck", "percent_multiplier", "Convoy", "Convoy_Capacity", 0.05, 4),
        new("scout_speed", "battle", "study_scout", "reduction", "FOG", "Scout_Speed", 0.05, 5),
        new("experience", "battle", "study_lessons", "reduction", "Experience", "Experience_Cost", 0.04, 6),
        new("hero_repair", "battle", "study_engine", "reduction", "Hero", "repair_speed", 0.05, 4),
        // Troops begin at tier 1 and reach the fifth, garrisons the seventh.
        new("militia_tier", "militia", "study_drill", "additive", "Troop", "Tier", 0.4, 1) { Filter = "Faction", FilterValue = "NewMilitia" },
        new("raider_tier", "raiders", "study_engine", "additive", "Troop", "Tier", 0.4, 1) { Filter = "Faction", FilterValue = "DuneRaiders" },
        new("legion_tier", "legion", "study_academy", "additive", "Troop", "Tier", 0.4, 1) { Filter = "Faction", FilterValue = "ArdentLegion" },
        new("garrison_tier", "garrison", "study_machine_gun", "additive", "Hero", "Tier", 0.6, 1),
    ];

    static readonly (string Faction, string Colour)[] factionColours =
        [("newmilitia", "#7F9560"), ("duneraiders", "#B98A4A"), ("ardentlegion", "#5F86AC")];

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
        foreach (var (place, research) in tree.Index())
        {
            var (x, y) = isForTroops ? (place % 2 + 1, place / 2 + 1) : PlaceOf(place);
            row.Add($"{x}_{y}_skill", research.Bonus);
            if (Enumerable.Range(1, y - 1).Reverse().FirstOrDefault(above => row.ContainsKey($"{x}_{above}_skill")) is > 0 and var needed)
                row.Add($"{x}_{y}_dependency", $"{x}_{needed}_skill");
            else if (y > 1)
                row.Add($"{x}_{y}_dependency", "2_1_skill");
        }
        return row;
    });

    /// <summary>One research stands alone at the top, two beside it below, and from there on each column has its own line.</summary>
    static (int X, int Y) PlaceOf(int place) => place switch
    {
        0 => (2, 1),
        1 => (1, 2),
        2 => (3, 2),
        _ => (place % 3 + 1, place / 3 + 2),
    };

    public static object Bonuses() => BaseTables.Table(all, research => research.Bonus, research => new Rows()
        .With("Formula_Type", research.Formula)
        .With("Type", research.Type)
        .With("Target_Field", research.Field)
        .With("Identifier_Field", research.Filter)
        .With("Identifier_Value", research.FilterValue)
        .With("Localization_Key", $"RESEARCH_{research.Bonus.ToUpperInvariant()}")
        .With("Icon_Asset", research.Icon));

    /// <summary>The paper behind the picture of a research: a draft for what it changes, in a colour for its kind or faction.</summary>
    public static object Backgrounds() => BaseTables.Table(all.GroupBy(research => research.Type), type => type.Key.ToLowerInvariant(), type =>
    {
        var (draft, tint) = LookOf(type.Key);
        var (drafts, shades, tints) = (new Rows(), new Rows(), new Rows());
        foreach (var field in type.Select(research => research.Field.ToLowerInvariant()).Append("default").Distinct())
            drafts.Add(field, draft);
        foreach (var (faction, colour) in factionColours.Prepend(("default", tint)))
        {
            if (faction != "default" && type.Key is not ("Troop" or "Hero"))
                continue;
            shades.Add(faction, "draft_shade");
            tints.Add(faction, colour);
        }
        return new Rows().With("background_asset", drafts).With("background_gradient", shades).With("tint_color", tints);
    });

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

    static (string Draft, string Tint) LookOf(string type) => type switch
    {
        "Troop" => ("draft_shell", "#8BA468"),
        "Hero" => ("draft_tank", "#B78F55"),
        "Building" => ("draft_house", "#A58F66"),
        "Research" => ("draft_gear", "#8A78B4"),
        "Experience" => ("draft_gear", "#B78F55"),
        _ => ("draft_tank", "#6790B8"),
    };

    static double Hours(int level) => FirstHours * Math.Pow(LastHours / FirstHours, (level - 1.0) / (LastLevel - 1));

    static string RecipeOf(string research, int level) => $"research_{research}_{level}";
}
