namespace Kelvarn.Content.Rules;

using Kelvarn.Definitions;

/// <summary>All lessons, and what they show.</summary>
static class Lessons
{
    /// <summary>Each under the name of its asset, which may hold several.</summary>
    static readonly Dictionary<string, Func<object>> written = new(FirstMeetings.All.Select(each => KeyValuePair.Create(each.Asset, each.Make)))
    {
        [MainLesson.Name] = MainLesson.Make,
        [HandOff] = MakeHandOff,
    };

    /// <summary>The hint that in a battle one can fire, too.</summary>
    public const string TapEnemies = "tap_enemies";

    /// <summary>Those that the game would never read.</summary>
    public static IEnumerable<string> Unlisted => written.Keys.Except(TutorialIds.Assets);

    const string HandOff = "contextual_tutorial_handoff";

    public static IEnumerable<(string Asset, Func<object> Make)> All =>
    [
        .. TutorialIds.Assets.Select(asset => (asset, written[asset])),
        (MainLesson.State, MainLesson.MakeState),
        ("tutorial_popups", FirstMeetings.Popups),
        ("tutorial_hints", Hints),
        ("tutorial_map", Land),
    ];

    /// <summary>From here the player goes on by himself; he is shown where he finds the whole land.</summary>
    static object MakeHandOff() => new[]
    {
        Lesson.Make(
            HandOff,
            state: "",
            [Lesson.InScene("LOD1Scene", "LOD2Scene"), Lesson.IsSo(MainLesson.Name), Lesson.IsNotSo(HandOff)],
            [
                Lesson.Do(TutorialStepType.AwaitForExclusiveWindowMode),
                Lesson.Say("lesson_handoff"),
                Lesson.Do(TutorialStepType.CallAction, ("ActiontId", HandOff)),
            ]),
    };

    /// <summary>Said while the player goes on playing.</summary>
    static object Hints() => new Rows().With(TapEnemies, new Rows()
        .With("title_key", "")
        .With("content_key", "TIP_BATTLE_1")
        // Below the bar, above the field.
        .With("popup_offset_y", 410)
        .With("duration", 6)
        .With("ignore_inputs", true));

    /// <summary>An empty piece of land with the player's base, for lessons that need one of their own.</summary>
    static object Land() => new Rows()
        .With("map_name", "tutorial")
        .With("map_type", "map_0")
        .With("player_position_x", 610)
        .With("player_position_y", 600)
        .With("spawns", new[]
        {
            new Rows().With("id", "oil_field_1").With("type", "resource").With("x", 612).With("y", 601),
        })
        .With("player_bases", Array.Empty<Rows>());
}
