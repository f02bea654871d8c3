namespace Kelvarn.Content.Rules;

using System.Globalization;

/// <summary>Short tasks for one day, and what waits for those who finish all of a day.</summary>
static class DailyMissions
{
    /// <summary>What the service counts for each, and how many times more the hardest missions of a day ask for.</summary>
    static readonly (string Name, string Counter, int Needed, int Hardest, string Action)[] all =
    [
        ("collect", "resources_collected", 2_000, 3, "LOD1ResourceArea"),
        ("build", "buildings_upgraded", 2, 2, "LOD1"),
        ("train", "troops_trained", 3, 3, "TrainUnit"),
        ("camps", "pve_generic_win", 2, 3, "FindPVEBase"),
        ("fight", "battles", 3, 3, "LOD2"),
        ("gather", "trucks_unloaded", 2, 2, "LOD2"),
        ("scout", "regions_scouted", 2, 2, "FindFogTile"),
        ("research", "researches_started", 1, 1, "ResearchFullscreen"),
        ("repair", "heroes_repaired", 2, 2, "RepairHero"),
        ("attack", "pvp_generic_win", 1, 1, "FindPVPBase"),
        ("help", "helps_given", 3, 3, "GuildFullscreen"),
    ];

    /// <summary>Whose dog tags each day of a week brings.</summary>
    static readonly string[] week = ["Jackal", "Magpie", "Dune", "Halberd", "Magpie", "Dune", "Jackal"];

    public static object Table() => BaseTables.Table(all, mission => $"daily_{mission.Name}", mission => new Rows()
        .With("CC_Level_Multiplier", mission.Name == "collect" ? 0.5f : 0)
        .With("Tracking_Base_Requirement", mission.Needed)
        .With("Tracking_Key", mission.Counter)
        .With("Display_Text_Localization_Key", $"DAILY_{mission.Name.ToUpperInvariant()}")
        .With("Reward", $"daily_{mission.Name}_reward")
        .With("Action_Key", mission.Action)
        .With("Min_Requirement_Multiplier", 1)
        .With("Max_Requirement_Multiplier", mission.Hardest));

    /// <summary>The first day was a Monday.</summary>
    public static object Periods() => week.Index().Select(day => new Rows
    {
        ["id"] = $"day_{day.Index + 1}",
        ["start_time"] = new DateTime(2024, 1, day.Index + 1).ToString("s", CultureInfo.InvariantCulture) + "Z",
        ["duration_hours"] = 24,
        ["completion_reward"] = RewardOf(day.Index),
        ["template"] = LookOf(day.Item),
    }).ToList();

    /// <summary>Whoever's dog tags the day brings shows himself.</summary>
    public static object Looks() => BaseTables.Table(week.Distinct(), LookOf, name => new Rows()
        .With("background_image", "banner_rays")
        .With("showcased_hero", $"Hero-{name}")
        .With("content_color", "#6E9A4C")
        .With("hero_pos_w", 430).With("hero_pos_h", 362).With("hero_pos_x", -160)
        .With("hero_pos_w_small", 298).With("hero_pos_h_small", 300));

    public static IEnumerable<(string Key, (string, long)[] Output)> Rewards =>
    [
        .. all.Select(mission => ($"daily_{mission.Name}_reward", ((string, long)[])[("speedup_5m", 1), ("silver", 500)])),
        .. week.Index().Select(day => (
            RewardOf(day.Index), ((string, long)[])[(Heroes.BlueprintOf(day.Item), 5), ("gold", 25), ("speedup_60m", 1)])),
    ];

    static string LookOf(string name) => $"daily_{name.ToLowerInvariant()}";

    static string RewardOf(int day) => $"daily_all_{day + 1}_reward";
}
