namespace Kelvarn.Definitions;

/// <summary>What the lessons are called, for client and service alike.</summary>
public static class TutorialIds
{
    /// <summary>Each has a file of its own, and is offered in this order.</summary>
    public static IReadOnlyList<string> Assets { get; } =
    [
        "tutorial_main",
        "contextual_tutorial_campaigns",
        "contextual_tutorial_faction_building_part_1",
        "contextual_tutorial_campaign_1_2",
        "contextual_tutorial_campaign_1_3",
        "contextual_tutorial_campaign_1_4",
        "contextual_tutorial_command_center",
        "contextual_tutorial_handoff",
        "contextual_tutorial_popup_base_defense",
        "contextual_tutorial_popup_blueprints",
        "contextual_tutorial_popup_convoy",
        "contextual_tutorial_popup_daily_missions",
        "contextual_tutorial_popup_equipment",
        "contextual_tutorial_popup_guild",
        "contextual_tutorial_popup_leaderboard",
        "contextual_tutorial_popup_lod3",
        "contextual_tutorial_popup_repair",
        "contextual_tutorial_popup_research",
        "contextual_tutorial_popup_resources",
        "contextual_tutorial_popup_upgrade_base",
        "contextual_tutorial_popup_help",
        "contextual_tutorial_popup_events",
        "contextual_tutorial_popup_rps_factions",
        "contextual_tutorial_popup_rps_classes",
        "contextual_tutorial_popup_scouting",
        "contextual_tutorial_popup_zidoze",
    ];

    /// <summary>Where the tables have the names of all lessons.</summary>
    internal static string[] Names { get; } = [.. Assets.Select(asset => $"{asset} Name")];

    /// <summary>With those that stand in the file of another.</summary>
    public static IReadOnlyList<string> All { get; } =
    [
        .. Assets,
        "contextual_tutorial_collect_campaign_1_1",
        "contextual_tutorial_lod3",
        "contextual_tutorial_attack_campaign_1_2",
        "contextual_tutorial_resource_tile",
    ];
}
