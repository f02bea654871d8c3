namespace Kelvarn.Content.Rules;

using System.Globalization;

/// <summary>
/// What players are told to do next. The way through the zones leads from the first minute to the last level of the command centre,
/// a chapter for each level; beside it are goals that take longer, each with a next one.
/// </summary>
static class Objectives
{
    /// <summary>Something that players do again and again, which the service counts.</summary>
    /// <param name="At">How often they have done it when their command centre reaches a level.</param>
    /// <param name="Goals">How often for the goals beside the way.</param>
    sealed record Deed(string Name, string Counter, string Action, string Target, Func<int, int> At, int[] Goals);

    /// <param name="Chapter">The level of the command centre that it leads to.</param>
    sealed record Step(string Name, string Counter, int Needed, string Text, string Value, string Action, string Target, string Picture, int Chapter)
    {
        /// <summary>The value is the key of a text.</summary>
        public bool IsNamed { get; init; }

        public string Category { get; init; } = "";

        public string After { get; init; } = "";

        /// <summary>How many goals of its kind come before it.</summary>
        public int Rung { get; init; }

        public string Reward => $"objective_{Name}_reward";
    }

    const int ChaptersOfZone = 5;

    /// <summary>The level of the command centre that beginners' stocks no longer pay for.</summary>
    const int FirstToSaveFor = 6;

    static readonly Deed
        camps = new("camps", "pve_generic_win", "FindPVEBase", "", level => level - 1, [5, 15, 40, 100, 250, 600, 1_500]),
        collect = new(
            "collect", "resources_collected", "LOD1ResourceArea", "",
            level => level <= 2 ? 500 : (int)Building.Round(Building.HourlyIncome(level)),
            [20_000, 200_000, 2_000_000, 20_000_000]),
        missions = new("missions", "pve_campaign_win", "LOD2", "Campaign", level => Math.Max(1, level / 2), [5, 10, 20, 30]),
        train = new("train", "troops_trained", "TrainUnit", "Rifleman", level => level * level / 3, [20, 60, 200, 600, 2_000, 6_000]),
        research = new("research", "researches", "ResearchFullscreen", "", level => (level - 2) / 2, [5, 15, 40, 80, 160]),
        scout = new("scout", "regions_scouted", "FindFogTile", "", level => level - 2, [10, 30, 80, 200, 400]),
        repair = new("repair", "heroes_repaired", "RepairHero", "", level => (level - 3) / 2, [5, 20, 60, 200, 500]),
        gather = new("gather", "trucks_unloaded", "LOD2", "", level => level, [3, 15, 60, 250, 1_000]),
        raids = new("raids", "pvp_generic_win", "FindPVPBase", "", level => level, [3, 15, 50, 200, 800]),
        works = new("works", "buildings_upgraded", "LOD1", "", level => level * 4, [25, 60, 120, 250, 500]);

    /// <summary>Two of them belong to each chapter, in turn. What a deed needs was built in a chapter before.</summary>
    static readonly Deed[] turns = [camps, collect, missions, train, research, scout, repair];

    static readonly (string Category, Deed[] Deeds)[] goals =
    [
        ("base", [works, collect]),
        ("army", [train, research, repair]),
        ("world", [camps, missions, gather, scout, raids]),
    ];

    static readonly Dictionary<int, (string Building, int To)> others = ArrangeOthers();

    /// <summary>Whose dog tags wait at the end of each zone.</summary>
    static readonly string[] prizes = ["Jackal", "Magpie", "Dune", "Halberd", "Jackal", "Halberd"];

    /// <summary>Whoever is there from the first day is promoted with each second zone.</summary>
    static readonly string[] firstOnes = ["Sparrow", "Anvil"];

    const int TagsOfFirstOnes = 40;

    static IEnumerable<Step> Way => Enumerable.Range(2, Building.LastLevel - 1).SelectMany(chapter => Chapter(chapter).Select(step => step with
    {
        Category = CategoryOf((chapter - 1) / ChaptersOfZone),
        After = chapter > 2 ? $"CommandCenter_{chapter - 1}" : "",
    }));

    static IEnumerable<Step> Goals => Enumerable.Range(1, Building.LastLevel / ChaptersOfZone)
        .Select(rung => Raise("CommandCenter", rung * ChaptersOfZone, rung * ChaptersOfZone) with
        {
            Name = $"goal_center_{rung}",
            Category = "base",
            After = rung > 1 ? $"goal_center_{rung - 1}" : "",
            Rung = rung - 1,
        })
        .Concat(Deeds);

    static IEnumerable<Step> Deeds =>
        from category in goals
        from deed in category.Deeds
        from rung in deed.Goals.Index()
        select Do(deed, rung.Item, 4 + rung.Index * 4, $"goal_{deed.Name}_{rung.Index + 1}") with
        {
            Category = category.Category,
            After = rung.Index > 0 ? $"goal_{deed.Name}_{rung.Index}" : "",
            Rung = rung.Index,
        };

    static IEnumerable<Step> All => Way.Concat(Goals);

    public static object Table() => BaseTables.Table(All.Index(), each => each.Item.Name, each =>
    {
        var step = each.Item;
        return new Rows()
            .With("Tracking_Key", step.Counter)
            .With("Display_Text_Localization_Key", step.Text)
            .With("Display_Value", step.Value)
            .With("Display_Value_Localized", step.IsNamed ? true : null)
            .With("Required_Quantity", step.Needed)
            .With("Reward", step.Reward)
            .With("Is_Recommended", true)
            .With("Order", each.Index + 1)
            .With("Category", step.Category)
            .With("Action", step.Action)
            .With("Target", step.Target)
            .With("Asset_Name", step.Picture)
            .With("PowerValue", step.Chapter * 5)
            .With("Victory_Points", step.Chapter)
            .With("Trigger_CTA", step.Chapter <= 3 ? true : null)
            .With("Required_Criteria", "greater_or_equal")
            .With("Required_Objective_1", step.After);
    });

    public static object Categories()
    {
        var categories = BaseTables.Table(Zone.All, zone => CategoryOf(zone.Number - 1), zone => new Rows()
            .With("Viewable_items", ChaptersOfZone)
            .With("Order", zone.Number)
            .With("Name_Localization_Key", $"ZONE_{zone.Name}")
            .With("Reward", $"{zone.Group}_reward")
            .With("Header_Template", zone.Group));
        foreach (var (index, (category, deeds)) in goals.Index())
        {
            categories.Add(category, new Rows()
                .With("Viewable_items", deeds.Length + 1)
                .With("Order", Zone.All.Count + index + 1)
                .With("Name_Localization_Key", $"OBJECTIVES_{category.ToUpperInvariant()}"));
        }
        return categories;
    }

    /// <summary>Whoever can be won in a zone stands in it.</summary>
    public static object Looks() => BaseTables.Table(Zone.All, zone => zone.Group, zone => new Rows()
        .With("background_image", $"banner_{zone.Ground}")
        .With("showcased_hero", $"Hero-{prizes[zone.Number - 1]}")
        .With("hero_pos_w", 430).With("hero_pos_h", 362).With("hero_pos_x", -160));

    public static IEnumerable<(string Key, (string, long)[] Output)> Rewards =>
    [
        .. Way.Select(step => (step.Reward, Shrink(RewardOf(step, "15m"), LevelTables.RewardScaling(step.Chapter)))),
        .. Goals.Select(step => (step.Reward, Enlarge(step, RewardOf(step, "60m")))),
        .. Zone.All.Select(zone => ($"{zone.Group}_reward", ((string, long)[])
        [
            (Heroes.BlueprintOf(firstOnes[zone.Number % 2]), TagsOfFirstOnes * ((zone.Number + 1) / 2) * ((zone.Number + 1) / 2)),
            (Heroes.BlueprintOf(prizes[zone.Number - 1]), 10), ("gold", 50 + 50 * zone.Number), ("speedup_60m", 2 * zone.Number),
            ("hero_xp_large", zone.Number),
        ])),
    ];

    /// <summary>
    /// What takes weeks is to be felt by somebody who has come so far, and the more the longer it takes: hours for long works, and manuals.
    /// More goods than other rewards bring would leave nothing to save for.
    /// </summary>
    static (string, long)[] Enlarge(Step step, (string Item, long Count)[] reward)
    {
        // The first two of each kind are reached within days.
        var times = step.Rung - 1;
        if (times < 1)
            return reward;
        // Whoever is out there so much has much to repair.
        if (!reward.Any(part => part.Item.StartsWith("speedup_", StringComparison.Ordinal)))
            reward = [.. reward, ("speedup_repair_60m", 1)];
        return
        [
            .. reward.Select(part => part.Item switch
            {
                "speedup_5m" => ("speedup_60m", 2L * times),
                var item when item.StartsWith("speedup_", StringComparison.Ordinal) => (item, 3L * times),
                _ => part,
            }),
            ("hero_xp_large", 2 * times),
        ];
    }

    /// <summary>What is worth as much when somebody gets it so many times.</summary>
    static (string, long)[] Shrink((string Item, long Count)[] reward, int times) =>
    [
        .. reward.Select(each => times == 1 ? each : each.Item switch
        {
            "speedup_5m" => ("speedup_1m", Math.Max(1, each.Count * 5 / times)),
            "speedup_15m" => ("speedup_1m", Math.Max(1, each.Count * 15 / times)),
            var item => (item, Math.Max(1, each.Count / times)),
        }),
    ];

    /// <summary>What else is raised in each chapter: of all other buildings the one that was named longest ago, a little behind the rest.</summary>
    static Dictionary<int, (string Building, int To)> ArrangeOthers()
    {
        var (others, last) = (new Dictionary<int, (string, int)>(), new Dictionary<string, (int Chapter, int To)>());
        for (var chapter = 3; chapter <= Building.LastLevel; chapter++)
        {
            var next = Building.All
                .Where(building => !building.IsStarter && building.Category != Building.Resource && building.Opens < chapter - 1)
                .MinBy(building => last.GetValueOrDefault(building.Name).Chapter);
            if (next is null)
                continue;
            var to = Math.Max((chapter - 1) * 2 / 3, last.GetValueOrDefault(next.Name, (0, 1)).Item2 + 1);
            last[next.Name] = (chapter, to);
            others.Add(chapter, (next.Name, to));
        }
        return others;
    }

    static string CategoryOf(int zone) => $"{Zone.All[zone].Group}_mastery";

    static IEnumerable<Step> Chapter(int level)
    {
        var before = level - 1;
        // It takes seconds, and the rest can wait for it.
        if (level == 2)
        {
            yield return Raise("CommandCenter", level, level);
            // Her dog tags are there from the first minute.
            yield return new Step(
                "call_sparrow", "heroes", 2, "OBJECTIVE_CALL", "HERO_SPARROW", "HeroFullscreen", "", "Hero-Sparrow_bust", level) { IsNamed = true };
        }
        foreach (var building in Building.All.Where(building => !building.IsStarter && Math.Max(building.Opens, 1) == before))
        {
            yield return new Step(
                $"{building.Name}_1", $"building_{building.Name}", 1, "OBJECTIVE_BUILD", $"BUILDING_{building.Name.ToUpperInvariant()}",
                "Build", building.Plot.Split('_')[0], $"{building.Look}_1", level) { IsNamed = true };
        }
        // The first battles have brought books enough for it.
        if (level == 3)
            yield return new Step("hero_2", "hero_level", 2, "OBJECTIVE_HERO_LEVEL", "2", "HeroFullscreen", "", "Hero-Anvil_bust", level);
        var place = (level - 2) * 2;
        yield return Do(turns[place % turns.Length], level);
        if (level == 2)
        {
            yield return Do(turns[place + 1], level);
            yield break;
        }
        // From here on a level costs what a base brings in hours. There has long been room for a second one of each.
        if (level == FirstToSaveFor)
        {
            foreach (var building in Building.All.Where(building => building.Plots > 1))
            {
                yield return new Step(
                    $"{building.Name}_both", $"count_{building.Name}", building.Plots, "OBJECTIVE_BUILD_ANOTHER",
                    $"BUILDING_{building.Name.ToUpperInvariant()}", "Build", building.Plot, $"{building.Look}_1", level) { IsNamed = true };
            }
        }
        // What the next level waits for, what it is paid with, and what brings that.
        string[] needed = (level % 3) switch
        {
            0 => ["SteelYard", "SteelMill"],
            1 => ["OilDepot", "SteelYard", "SilverMine"],
            _ => ["OilRefinery", "SteelYard", "SilverVault"],
        };
        foreach (var building in needed)
            yield return Raise(building, before, level);
        if (others.TryGetValue(level, out var other))
            yield return Raise(other.Building, other.To, level);
        yield return Do(turns[(place + 1) % turns.Length], level);
        yield return Raise("CommandCenter", level, level);
    }

    static Step Raise(string name, int to, int chapter) => new(
        $"{name}_{to}", $"building_{name}", to, $"OBJECTIVE_RAISE_{name.ToUpperInvariant()}", to.ToString(CultureInfo.InvariantCulture),
        "Upgrade", name, $"{Building.All.First(building => building.Name == name).Look}_{to}", chapter);

    static Step Do(Deed deed, int level) => Do(deed, deed.At(level), level, $"{deed.Name}_{level}");

    static Step Do(Deed deed, int times, int chapter, string name) => new(
        name, deed.Counter, times, $"OBJECTIVE_{deed.Name.ToUpperInvariant()}{(times == 1 ? "_ONCE" : "")}",
        times.ToString(CultureInfo.InvariantCulture), deed.Action, deed.Target, $"deed_{deed.Counter}", chapter);

    /// <summary>
    /// Goods for the next work, and now and then something that one doesn't spend at once. The first works cost little: more than
    /// they need would fill the stores, and then nothing can be collected.
    /// </summary>
    static (string, long)[] RewardOf(Step step, string speedUp)
    {
        var goods = Building.Round(Math.Min(300 + Building.HourlyIncome(step.Chapter) * 0.08, 40 * Math.Pow(step.Chapter, 2.5)));
        return step.Action switch
        {
            "Upgrade" when step.Target == "CommandCenter" =>
            [
                ("gold", 10 + 2 * step.Chapter), ("oil", goods), ("steel", goods), (SpeedUp("building"), 1),
            ],
            "Upgrade" or "Build" => [("steel", goods), ("silver", goods), ("speedup_5m", 1)],
            "RepairHero" => [("oil", goods), (SpeedUp("repair"), 1)],
            "TrainUnit" => [("oil", goods), ("silver", goods), (SpeedUp("training"), 1)],
            "ResearchFullscreen" => [("oil", goods), ("silver", goods), (SpeedUp("research"), 1)],
            "FindPVEBase" or "LOD2" => [("oil", goods), ("hero_xp_small", 1 + step.Chapter / 4)],
            _ => [("oil", goods), ("silver", goods), ("speedup_5m", 1)],
        };

        // Of use for the same kind of work.
        string SpeedUp(string queue) => $"speedup_{queue}_{speedUp}";
    }
}
