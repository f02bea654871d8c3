namespace Kelvarn.Content.Rules;

/// <summary>The home base: plots, buildings, and thirty levels of each.</summary>
static class BaseTables
{
    /// <summary>From here on the command centre asks for a player who has seen more than his base. Whoever plays on has it by then.</summary>
    const int FirstForVeterans = 20;

    /// <summary>Up to this level of the command centre what it waits for is one level behind it.</summary>
    const int LastInStep = 8;

    /// <summary>
    /// A building never outgrows the command centre, and some wait for another one. For its later levels that one may lag a little: then
    /// one chooses what to save for, rather than wait for a builder.
    /// </summary>
    static string Required(Building building, int level)
    {
        var before = level <= LastInStep ? level - 1 : level - 2;
        return building.Name == "CommandCenter"
            ? level switch
            {
                1 => "",
                _ when level % 3 == 0 => $"SteelYard_{before}",
                _ when level % 3 == 1 => $"OilDepot_{before}",
                _ => $"OilRefinery_{before}",
            }
            : building.Needs.Length > 0 && level == 1 ? $"{building.Needs}_1" : $"CommandCenter_{level}";
    }

    public static object Progression() => Building.All.SelectMany(building =>
        Enumerable.Range(0, building.Plots).Select(plot => new Rows()
            .With("Plot_Id", $"{building.Plot}_{plot}")
            .With("Building_Type", building.Name)
            .With("Building_Level", building.IsStarter && plot == 0 ? 1 : 0)
            .With("CC_Level_Required", building.Opens + plot * 3)
            .With(
                "Default_Resource_Generated",
                building.IsStarter && plot == 0 && building.Category == Building.Resource ? 300 : 0)
            .With("Starter", building.IsStarter && plot == 0 ? true : null))).ToList();

    // A plot finds its kind by what stands before the first "_".
    public static object PlotTypes() => Table(Building.All, building => building.Plot.Split('_')[0], building =>
    {
        var side = building.Name is "CommandCenter" ? 16 : building.Name is "Gate" ? 12 : 10;
        return new Rows()
            .With("Width", side)
            .With("Lenght", side)
            .With("Height", building.Name is "CommandCenter" ? 12 : 7)
            .With("LabelHeight", side * 3 / 10)
            .With("LabelLength", 0)
            .With("CompleteLabelHeight", building.Name is "CommandCenter" ? 13 : 9)
            .With("CompleteUpgradeFX", "upgrade_complete")
            .With("BuildablePlotFX", "buildable_plot")
            .With("Buildings", new[] { building.Name });
    });

    /// <summary>Those of the base, and what only battles know.</summary>
    public static object Buildings()
    {
        var buildings = Table(Building.All, building => building.Name, Describe);
        foreach (var name in Battlefields.Posts)
            buildings.Add(name, new Rows().With("Category", "defence"));
        return buildings;
    }

    static Rows Describe(Building building) => new Rows()
        .With("Localization_Key", $"BUILDING_{building.Name.ToUpperInvariant()}")
        .With("Description_Localization_Key", $"BUILDING_{building.Name.ToUpperInvariant()}_DESCRIPTION")
        .With("Category", building.Category)
        .With("Faction", building.Faction)
        .With(
            "Upgrade_Start_SFX",
            $"Home_{building.Effort switch { < 0.35f => "Small", < 0.5f => "Medium", _ => "Large" }}_Building_Upgrade_Start")
        .With("Upgrade_Complete_SFX", "Home_Building_Upgrade_Complete")
        // A refinery brings "Oil_Per_Hr".
        .With(
            "Resource_Collection_SFX",
            building.Category == Building.Resource
                ? $"Home_Resource_Collection_{building.Brings[0].Field.Split('_')[0]}"
                : "");

    public static object Levels()
    {
        var levels = Table(Every, each => $"{each.Building.Name}_{each.Level}", each => Describe(each.Building, each.Level));
        foreach (var name in Battlefields.Posts)
        {
            for (var level = 1; level <= Building.LastLevel; level++)
                levels.Add($"{name}_{level}", new Rows().With("Level", level));
        }
        return levels;
    }

    static Rows Describe(Building building, int level)
    {
        var row = new Rows()
            .With("Level", level)
            .With("Upgrade_Seconds", building.Seconds(level))
            .With("Upgrade_Victory_Points", Building.Round(5 * Math.Pow(level, 1.6) * building.Effort))
            .With("Upgrade_Power_Value", Building.Round(40 * Math.Pow(level, 1.7) * building.Effort))
            .With("Activity_Points", level)
            .With("Cost_Upgrade", Recipes.UpgradeOf(building, level))
            .With("Building_Required", Required(building, level))
            .With("Player_Level_Required", building.Name == "CommandCenter" && level >= FirstForVeterans ? level - 4 : 0)
            .With("Asset_Name", $"{building.Look}_{level}")
            .With("Asset_Name_Thumbnail", $"{building.Look}_{level}")
            .With("Scaffolding_Asset_Name", "scaffolding")
            .With("Upgrade_Info_Localization_Key", $"BUILDING_{building.Name.ToUpperInvariant()}_LEVEL");
        foreach (var (field, at) in building.Brings)
            row.With(field, Building.Round(at(level)));
        return row;
    }

    /// <summary>
    /// What stands behind the defenders, and grows stronger as armies do. What guards a line falls soon after its last defender.
    /// </summary>
    public static object BattleBuildings() => Table(
        [
            ("CommandCenter", "command_center", "Building", 4_000, 8, 5),
            ("Gate", "gate", "Fortification", 3_000, 10, 3),
            ("Watchtower", "watch_tower", "Fortification", 150, 2, 2),
            ("Barricade", "wall", "Fortification", 100, 4, 2),
        ],
        each => each.Item1,
        each =>
        {
            var (name, look, category, health, width, length) = each;
            return new Rows()
                .With("Armor_Type", "building")
                .With("Target_Category", category)
                .With("Width", width)
                .With("Length", length)
                .With("Levels", Table(Enumerable.Range(1, Building.LastLevel), level => $"{name}_{level}", level => new Rows()
                    .With("Asset_Name", $"{look}_{level}")
                    .With("Hit_Points", Building.Round(health * Math.Pow(1.1, level - 1)))));
        });

    public static object Roads() => Table(
        Enumerable.Range(1, 6),
        road => $"road_{road}",
        road => new Rows().With("CommandCenter_Level", road * 2 - 1));

    public static IEnumerable<(Building Building, int Level)> Every =>
        Building.All.SelectMany(building => Enumerable.Range(1, Building.LastLevel).Select(level => (building, level)));

    public static Rows Table<T>(IEnumerable<T> items, Func<T, string> key, Func<T, Rows> row)
    {
        var table = new Rows();
        foreach (var item in items)
            table.Add(key(item), row(item));
        return table;
    }
}
