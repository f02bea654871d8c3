namespace Kelvarn.Content.Rules;

/// <summary>What players can find out, in the armory and where their troops are at home, and the bonuses it adds up to.</summary>
static class ResearchTables
{
    public const int LastLevel = 10;

    const double FirstHours = 0.02, LastHours = 240;

    /// <summary>The share of what the base produces meanwhile that a research costs: little for beginners, who have to build first.</summary>
    static double SpentOnResearch(int building) => Math.Clamp(0.15 + 0.09 * (building - 5), 0.15, 0.75);

    /// <param name="Bonus">The key of its bonus; the research is named after it.</param>
    /// <param name="Value">What each level adds.</param>
    /// <param name="Opens">The level of its building for its first level.</param>
    sealed record Research(
        string Bonus, string Tree, string Icon, string Formula, string Type, string Field, double Value, int Opens)
    {
        public string Filter { get; init; } = "";

        public string FilterValue { get; init; } = "";

        /// <summary>How many levels it has; few that each bring something whole lie as far apart as many others.</summary>
        public int Levels { get; init; } = LastLevel;

        /// <summary>What its texts are called.</summary>
        public string Text { get; init; } = Bonus.ToUpperInvariant();

        /// <summary>Whose screen shows it.</summary>
        public string Building => troopTrees.GetValueOrDefault(Tree, "Armory");

        /// <summary>Which of the ten steps of time and cost a level is.</summary>
        public int Step(int level) => 1 + (level - 1) * (LastLevel - 1) / Math.Max(Levels - 1, 1);

        /// <summary>The level of its building for one of its own.</summary>
        public int BuildingFor(int level) => Math.Min(Opens + (Step(level) - 1) * 2, Rules.Building.LastLevel);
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
        new("oil_production", "economy", "study_drill_head", "percent_multiplier", "Building", "ResourceProduction", 0.05, 1)
        {
            Filter = "ResourceType", FilterValue = "oil",
        },
        new("steel_production", "economy", "study_ladle", "percent_multiplier", "Building", "ResourceProduction", 0.05, 1)
        {
            Filter = "ResourceType", FilterValue = "steel",
        },
        new("silver_production", "economy", "study_vein", "percent_multiplier", "Building", "ResourceProduction", 0.05, 2)
        {
            Filter = "ResourceType", FilterValue = "silver",
        },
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
        new("convoy_gathering", "battle", "study_truck", "reduction", "Convoy", "Convoy_Gather_Time", 0.04, 5),
        new("convoy_slots", "battle", "study_road", "additive", "Convoy", "Convoy_Slot", 1, 7) { Levels = 3 },
        new("attack_speed", "battle", "study_machine_gun", "additive", "Troop", "AttackSpeed", 10, 6),
        new("troop_speed", "battle", "study_engine", "percent_multiplier", "Troop", "Speed", 0.02, 7),
        new("turn_speed", "battle", "study_range", "percent_multiplier", "Troop", "TurnSpeed", 0.03, 8),
        new("critical_chance", "battle", "study_range", "additive", "Troop", "CriticalChance", 0.005, 9),
        new("critical_damage", "battle", "study_shells", "percent_multiplier", "Troop", "CriticalDamage", 0.03, 11),
        new("joint_armour", "battle", "study_plates", "percent_multiplier", "Battle", "Health", 0.01, 12),
        new("scout_cost", "battle", "study_scout", "reduction", "FOG", "Scout_Cost", 0.05, 6),
        new("scout_slots", "battle", "study_scout", "additive", "FOG", "Scout_Slot", 1, 9) { Levels = 2 },
        new("help_slots", "economy", "study_lessons", "additive", "Help", "Research_Slot", 1, 4) { Levels = 2 },
        new("scout_help", "economy", "study_scout", "additive", "Help", "Scouting_Slot", 1, 7) { Levels = 2 },
        // Troops begin at tier 1 or below it and reach the fifth.
        .. Faction("militia", "NewMilitia", "study_drill"),
        .. Faction("raider", "DuneRaiders", "study_engine"),
        .. Faction("legion", "ArdentLegion", "study_academy"),
        // Garrisons begin at tier 1 and reach the seventh.
        new("garrison_tier", "garrison", "study_machine_gun", "additive", "Hero", "Tier", 1, 1) { Levels = 6 },
    ];

    const string AllianceTree = "alliance";

    /// <summary>What alliances buy for all their members, three to a row, with what each level adds and the goods that it costs.</summary>
    static readonly (string Bonus, double Value, string[] Goods)[] alliance =
    [
        ("building_speed", 0.01, ["titanium", "cobalt"]),
        ("research_speed", 0.01, ["chromium", "uranium"]),
        ("troop_damage", 0.01, ["uranium", "titanium"]),
        ("oil_production", 0.02, ["hydrogen", "cobalt"]),
        ("steel_production", 0.02, ["titanium", "chromium"]),
        ("troop_health", 0.01, ["cobalt", "chromium"]),
        ("silver_production", 0.02, ["cobalt", "hydrogen"]),
        ("convoy_speed", 0.02, ["hydrogen", "titanium"]),
        ("hero_health", 0.01, ["chromium", "uranium"]),
    ];

    static readonly (string Faction, string Colour)[] factionColours =
        [("newmilitia", "#7F9560"), ("duneraiders", "#B98A4A"), ("ardentlegion", "#5F86AC")];

    /// <summary>What a faction's building finds out about its own troops.</summary>
    static Research[] Faction(string name, string faction, string look)
    {
        var tree = name == "raider" ? "raiders" : name;
        return
        [
            For(new($"{name}_tier", tree, look, "additive", "Troop", "Tier", 1, 1) { Levels = 4 }),
            For(new($"{name}_training_speed", tree, "study_drill", "reduction", "Troop", "Training_Speed", 0.05, 1) { Text = "TRAINING_SPEED" }),
            For(new($"{name}_damage", tree, "study_rifles", "percent_multiplier", "Troop", "Damage", 0.02, 2) { Text = "FACTION_DAMAGE" }),
            For(new($"{name}_training_cost", tree, "study_savings", "reduction", "Troop", "Training_Cost", 0.03, 3) { Text = "TRAINING_COST" }),
            For(new($"{name}_health", tree, "study_vest", "percent_multiplier", "Troop", "Health", 0.02, 4) { Text = "FACTION_HEALTH" }),
        ];

        Research For(Research research) => research with { Filter = "Faction", FilterValue = faction };
    }

    static IEnumerable<(Research Research, int Level)> Every =>
        all.SelectMany(research => Enumerable.Range(1, research.Levels).Select(level => (research, level)));

    static IEnumerable<(string Key, string Bonus, double Value, string[] Goods, int Level)> EveryOfAlliance =>
        alliance.SelectMany(each => Enumerable.Range(1, LastLevel)
            .Select(level => ($"{AllianceTree}_{each.Bonus}_{level}", each.Bonus, each.Value, each.Goods, level)));

    public static object Levels()
    {
        var levels = LevelsOfPlayers();
        foreach (var (key, bonus, value, _, level) in EveryOfAlliance)
        {
            var usual = all.First(research => research.Bonus == bonus);
            levels.Add(key, new Rows()
                .With("bonus_type", bonus)
                .With("bonus_value", Math.Round(value * level, 3))
                // The embassy of whoever buys it.
                .With("building_required", $"GuildsEmbassy_{Math.Max(1, 2 * (level - 1))}")
                .With("recipe_id", RecipeOf($"{AllianceTree}_{bonus}", level))
                .With("localization_key", $"RESEARCH_{usual.Text}")
                .With("description_localization_key", $"RESEARCH_{usual.Text}_DESCRIPTION")
                .With("icon_asset", usual.Icon));
        }
        return levels;
    }

    static Rows LevelsOfPlayers() => BaseTables.Table(Every, each => $"{each.Research.Bonus}_{each.Level}", each => new Rows()
        .With("bonus_type", each.Research.Bonus)
        // It takes the place of the level before.
        .With("bonus_value", Math.Round(each.Research.Value * each.Level, 3))
        .With("building_required", $"{each.Research.Building}_{each.Research.BuildingFor(each.Level)}")
        .With("research_hours", Math.Round(Hours(each.Research.Step(each.Level)), 3))
        .With("power_Value", 30 * each.Research.Step(each.Level) * each.Research.Step(each.Level))
        .With("recipe_id", RecipeOf(each.Research.Bonus, each.Level))
        .With("localization_key", $"RESEARCH_{each.Research.Text}")
        .With("description_localization_key", $"RESEARCH_{each.Research.Text}_DESCRIPTION")
        .With("icon_asset", each.Research.Icon)
        .With("activity_points_time", each.Level));

    public static object Trees()
    {
        var trees = TreesOfPlayers();
        // No building shows it: it stands among the pages of the alliance.
        var tree = new Rows().With("localization_key", "GUILD_MENU_OPTION_GUILD_BONUSES");
        foreach (var (place, (bonus, _, _)) in alliance.Index())
        {
            var (x, y) = (place % 3 + 1, place / 3 + 1);
            tree.Add($"{x}_{y}_skill", $"{AllianceTree}_{bonus}");
            if (y > 1)
                tree.Add($"{x}_{y}_dependency", $"{x}_{y - 1}_skill");
        }
        trees.Add(AllianceTree, tree);
        return trees;
    }

    static Rows TreesOfPlayers() => BaseTables.Table(all.GroupBy(research => research.Tree), tree => tree.Key, tree =>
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

    /// <summary>Those that research adds up to, and those of places where one fights.</summary>
    public static object Bonuses()
    {
        var bonuses = BaseTables.Table(all, research => research.Bonus, research => new Rows()
            .With("Formula_Type", research.Formula)
            .With("Type", research.Type)
            .With("Target_Field", research.Field)
            .With("Identifier_Field", research.Filter)
            .With("Identifier_Value", research.FilterValue)
            .With("Localization_Key", $"RESEARCH_{research.Text}")
            .With("Icon_Asset", research.Icon));
        foreach (var (key, bonus) in Depots.Bonuses())
            bonuses.Add(key, bonus);
        return bonuses;
    }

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

    public static IEnumerable<(string Key, IEnumerable<(string, long)> Cost)> Costs => CostsOfPlayers.Concat(EveryOfAlliance.Select(each => (
        RecipeOf($"{AllianceTree}_{each.Bonus}", each.Level),
        // The first levels ask for one of the goods, the higher ones for both.
        each.Goods.Take(each.Level < 4 ? 1 : 2).Select(good => (good, Building.Round(60 * Math.Pow(each.Level, 1.9)))))));

    static IEnumerable<(string Key, IEnumerable<(string, long)> Cost)> CostsOfPlayers => Every.Select(each =>
    {
        var step = each.Research.Step(each.Level);
        var building = each.Research.BuildingFor(each.Level);
        // Those that take minutes have a price, too, but not for beginners.
        var income = Building.HourlyIncome(building) * (SpentOnResearch(building) * Hours(step) + Math.Clamp(1.8 * (building - 5), 0, 8));
        var amount = 40 * Math.Pow(step + each.Research.Opens / 2.0, 3) + income;
        return (
            RecipeOf(each.Research.Bonus, each.Level),
            (IEnumerable<(string, long)>)
            [
                // Buildings take most of the steel and the silver.
                ("oil", Building.Round(amount * 0.47)),
                ("steel", Building.Round(amount * 0.29)),
                ("silver", Building.Round(amount * 0.24)),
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
