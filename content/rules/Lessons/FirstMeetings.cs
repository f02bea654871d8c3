namespace Kelvarn.Content.Rules;

using Kelvarn.Definitions;
using static Lesson;

/// <summary>
/// Each subject of the game introduces itself when the player meets it for the first time: with a page that he finds again in the help
/// of his profile, or with a word from somebody.
/// </summary>
static class FirstMeetings
{
    const string Base = "LOD1Scene", Map = "LOD2Scene", First = "contextual_tutorial_";

    /// <param name="Name">Behind "contextual_tutorial_popup_".</param>
    /// <param name="When">How the player meets it.</param>
    sealed record Page(string Name, string Picture, Rows When);

    static readonly Page[] pages =
    [
        new("base_defense", "defence", Asks("defence_chosen")),
        new("blueprints", "tags", IsSo("heroes_windows")),
        new("convoy", "trucks", Chose(TutoriaSelectionRequirementType.MapTile, "Resource_Neutral")),
        new("daily_missions", "jobs", Asks("missions_wait")),
        new("equipment", "parts", Asks("parts_shown")),
        new("guild", "alliance", IsSo("guild_fullscreen")),
        new("leaderboard", "ranking", Asks("leaderboard_b")),
        new("lod3", "land", IsSo("LOD3")),
        new("repair", "repair", Asks("garage_chosen")),
        new("research", "research", IsSo("research_fullscreen")),
        new("resources", "goods", Asks("resources_b")),
        new("upgrade_base", "welding", Asks("upgrade_c")),
        new("help", "help", Asks("helpers_shown")),
        new("events", "events", Asks("event_building_clicked", "event_hud_clicked")),
        new("rps_factions", "armies", IsSo("pve_popup")),
        new("rps_classes", "classes", Asks("squad_shown_again")),
        new("scouting", "scouts", IsSo("scout_popup")),
        new("zidoze", "next", IsSo("ZidozeHUDSelected")),
    ];

    /// <summary>Each under the name of its asset, which may hold several.</summary>
    public static IEnumerable<(string Asset, Func<object> Make)> All =>
    [
        .. pages.Select(page => ($"{First}popup_{page.Name}", (Func<object>)(() => Make(page)))),
        ($"{First}campaigns", () => new[]
        {
            Introduce("collect_campaign_1_1", [IsSo("missions_fullscreen"), Asks("spoils_wait"), Asks("attentive")],
            [
                Do(TutorialStepType.ShowFullscreen, ("FullscreenName", "Missions"), ("CampaignId", "campaign_1_1")),
                Say("lesson_collect"),
                PointAt("Take"),
            ]),
            Introduce("campaigns", [IsSo("missions_fullscreen"), IsSo("campaign_1_complete"), Asks("attentive")], [Say("lesson_campaigns")]),
        }),
        ($"{First}campaign_1_2", () => new[]
        {
            Mission(2),
            Introduce("attack_campaign_1_2", [IsSo("attack_squad_fullscreen")], [Say("lesson_squad")]),
        }),
        ($"{First}campaign_1_3", () => new[] { Mission(3) }),
        ($"{First}campaign_1_4", () => new[] { Mission(4) }),
        ($"{First}command_center", () => new[] { Introduce("command_center", [Asks("upgrade_b")], [Say("lesson_command_center")]) }),
        ($"{First}faction_building_part_1", () => new[]
        {
            Introduce("faction_building_part_1", [IsSo("troops_fullscreen")], [Say("lesson_troops")]),
        }),
    ];

    /// <summary>What the pages show and say.</summary>
    public static object Popups()
    {
        var table = new Rows();
        foreach (var page in pages)
        {
            table.Add($"{First}popup_{page.Name}", new Rows()
                .With("title_localization_key", $"LESSON_{page.Name.ToUpperInvariant()}_TITLE")
                .With("voice_over_sfx", "")
                .With("pages", new[]
                {
                    new Rows()
                        .With("header_image", $"lesson_{page.Picture}")
                        .With("description_localization_key", $"LESSON_{page.Name.ToUpperInvariant()}"),
                }));
        }
        return table;
    }

    static Rows[] Make(Page page)
    {
        var name = $"popup_{page.Name}";
        var show = Do(TutorialStepType.ShowContextualTutorialPopup, ("PopupId", First + name));
        var lesson = Introduce(name, [page.When], [show]);
        return page.Name switch
        {
            "convoy" => [lesson, ShowField()],
            // Nobody asks for it, so it waits until he looks up.
            "upgrade_base" =>
            [
                Introduce(
                    name,
                    [page.When],
                    [Do(TutorialStepType.AwaitForExclusiveWindowMode), show, Do(TutorialStepType.UnlockUserInput)]),
            ],
            "lod3" => [lesson, Introduce("lod3", [IsSo("LOD3"), IsSo("campaign_1_2")], [Say("lesson_overview")])],
            _ => [lesson],
        };
    }

    /// <summary>Behind the fog lies a field, and a truck stands idle. Whoever was just sent his own way sees to his first reward before.</summary>
    static Rows ShowField() => Lesson.Make(
        $"{First}resource_tile",
        state: "",
        [InScene(Map), .. Beginnings("resource_tile"), IsSo("campaign_1_1"), IsNotSo("campaign_1_1_claim"), IsSo("valid_resource_tile")],
        [
            Do(TutorialStepType.AwaitForExclusiveWindowMode),
            Do(TutorialStepType.GoToTile),
            Say("lesson_field"),
            PointAt(TutorialTargetType.Tile),
            Do(TutorialStepType.UnlockUserInput),
            Do(TutorialStepType.CallAction, ("ActiontId", $"{First}resource_tile")),
        ]);

    /// <summary>A word before one of the first missions, to whoever has won the one before it.</summary>
    static Rows Mission(int number) => Introduce(
        $"campaign_1_{number}",
        [IsSo("campaign_popup"), IsSo($"campaign_1_{number - 1}"), IsNotSo($"campaign_1_{number}")],
        // The enemy of whom he speaks is seen first.
        [Do(TutorialStepType.AwaitForTime, ("AwaitTimeSeconds", 0.8f)), Say($"lesson_mission_{number}")]);

    static Rows Introduce(string name, Rows[] when, Rows[] steps) => Lesson.Make(
        First + name,
        state: "",
        [InScene(Base, Map), .. Beginnings(name), .. when],
        [.. steps, Do(TutorialStepType.CallAction, ("ActiontId", First + name))]);

    /// <summary>Nothing is explained before the player is on his own, and nothing twice.</summary>
    static Rows[] Beginnings(string name) => [IsSo($"{First}handoff"), IsNotSo(First + name)];
}
