namespace Kelvarn.Content.Rules;

/// <summary>Short tasks for one day, and the parts of the day that have their own.</summary>
static class DailyMissions
{
    /// <param name="Counter">What the service counts for it.</param>
    static readonly (string Name, string Counter, int Needed, string Action)[] all =
    [
        ("collect", "resources_collected", 2_000, "LOD1"),
        ("build", "buildings_upgraded", 2, "Building_CommandCenter"),
        ("train", "troops_trained", 4, "TrainUnit"),
        ("camps", "camps_won", 2, "FindPVEBase"),
        ("gather", "fields_gathered", 2, "LOD2"),
        ("scout", "regions_scouted", 3, "FindFogTile"),
        ("research", "researches_started", 1, "ResearchFullscreen"),
        ("repair", "heroes_repaired", 1, "RepairHero"),
        ("help", "helps_given", 3, "GuildFullscreen"),
        ("attack", "bases_attacked", 1, "FindPVPBase"),
    ];

    public static object Table() => BaseTables.Table(all, mission => $"daily_{mission.Name}", mission => new Rows()
        .With("CC_Level_Multiplier", mission.Name == "collect" ? 0.5f : 0)
        .With("Tracking_Base_Requirement", mission.Needed)
        .With("Tracking_Key", mission.Counter)
        .With("Display_Text_Localization_Key", $"DAILY_{mission.Name.ToUpperInvariant()}")
        .With("Reward", $"daily_{mission.Name}_reward")
        .With("Action_Key", mission.Action)
        .With("Min_Requirement_Multiplier", 1)
        .With("Max_Requirement_Multiplier", 3));

    public static object Periods() => new[]
    {
        new Rows
        {
            ["id"] = "every_day",
            ["start_time"] = "2024-01-01T00:00:00Z",
            ["duration_hours"] = 24,
            ["completion_reward"] = "daily_all_reward",
        },
    };

    public static IEnumerable<(string Key, (string, long)[] Output)> Rewards =>
    [
        .. all.Select(mission => ($"daily_{mission.Name}_reward", ((string, long)[])[("speedup_5m", 1), ("silver", 500)])),
        ("daily_all_reward", [("gold", 25), ("speedup_60m", 1)]),
    ];
}
