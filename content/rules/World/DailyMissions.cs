namespace Kelvarn.Content.Rules;

using System.Globalization;

/// <summary>Short tasks for one day, and what waits for those who finish all of a day.</summary>
static class DailyMissions
{
    /// <summary>What the service counts for each, and how many times more the hardest missions of a day ask for.</summary>
    static readonly (string Name, string Counter, int Needed, int Hardest, string Action)[] all =
    [
        ("collect", "resources_collected", 2_000, 3, "LOD1ResourceArea"),
        ("build", "buildings_upgraded", 1, 1, "LOD1"),
        ("train", "troops_trained", 2, 2, "TrainUnit"),
        ("camps", "pve_generic_win", 1, 2, "FindPVEBase"),
        ("fight", "battles", 2, 2, "LOD2"),
        ("gather", "trucks_unloaded", 1, 1, "LOD2"),
        ("scout", "regions_scouted", 2, 1, "FindFogTile"),
        ("repair", "heroes_repaired", 1, 1, "RepairHero"),
        ("help", "helps_given", 3, 1, "GuildFullscreen"),
    ];

    /// <summary>Whose dog tags each day brings, one after the other: those who are met in no mission.</summary>
    static readonly string[] days =
    [
        "Rally", "Warden", "Drummer", "Fogbank", "Stitch", "Vigil", "Banner", "Falcon", "Wrench", "Hammer", "Mirage", "Firefly", "Locust",
        "Lantern", "Tempest", "Rampart", "Gavel", "Meteor", "Tide",
    ];

    /// <summary>
    /// The first time it calls the hero, the second time it promotes him and the third time again, wherever in the row a player begins.
    /// </summary>
    const int Tags = 48;

    public static object Table() => BaseTables.Table(all, mission => $"daily_{mission.Name}", mission => new Rows()
        .With("CC_Level_Multiplier", mission.Name == "collect" ? 0.5f : 0)
        .With("Tracking_Base_Requirement", mission.Needed)
        .With("Tracking_Key", mission.Counter)
        .With("Display_Text_Localization_Key", $"DAILY_{mission.Name.ToUpperInvariant()}")
        .With("Reward", $"daily_{mission.Name}_reward")
        .With("Action_Key", mission.Action)
        .With("Min_Requirement_Multiplier", 1)
        .With("Max_Requirement_Multiplier", mission.Hardest));

    /// <summary>They go on without an end.</summary>
    public static object Periods() => days.Index().Select(day => new Rows
    {
        ["id"] = $"day_{day.Index + 1}",
        ["start_time"] = new DateTime(2024, 1, 1).AddDays(day.Index).ToString("s", CultureInfo.InvariantCulture) + "Z",
        ["duration_hours"] = 24,
        ["completion_reward"] = RewardOf(day.Index),
        ["template"] = LookOf(day.Item),
    }).ToList();

    /// <summary>Whoever's dog tags the day brings shows himself.</summary>
    public static object Looks() => BaseTables.Table(days, LookOf, name => new Rows()
        .With("background_image", "banner_rays")
        .With("showcased_hero", $"Hero-{name}")
        .With("content_color", "#6E9A4C")
        .With("hero_pos_w", 430).With("hero_pos_h", 362).With("hero_pos_x", -160)
        .With("hero_pos_w_small", 298).With("hero_pos_h_small", 300));

    public static IEnumerable<(string Key, (string, long)[] Output)> Rewards =>
    [
        .. all.Select(mission => ($"daily_{mission.Name}_reward", ((string, long)[])[("speedup_1m", 2), ("silver", 500)])),
        .. days.Index().Select(day => (
            RewardOf(day.Index), ((string, long)[])[(Heroes.BlueprintOf(day.Item), Tags), ("gold", 25), ("speedup_15m", 1)])),
    ];

    static string LookOf(string name) => $"daily_{name.ToLowerInvariant()}";

    static string RewardOf(int day) => $"daily_all_{day + 1}_reward";
}
