namespace Kelvarn.Content.Rules;

/// <summary>
/// Who leads new players through their lessons, and who speaks at which moment of a mission.
/// </summary>
static class Dialogues
{
    const string Before = "before", Look = "look", Begin = "begin", End = "end", Fall = "fall", After = "after";

    /// <summary>Who tells before each mission what it asks for.</summary>
    static readonly string[] advisers =
    [
        "Anvil", "Sparrow", "Sparrow", "Anvil", "Sparrow", "Anvil", "Mercy", "Anvil", "Anvil", "Sparrow",
        "Anvil", "Sparrow", "Sparrow", "Viper", "Viper", "Mercy", "Sparrow", "Dune", "Viper", "Sparrow",
        "Sparrow", "Winter", "Anvil", "Winter", "Mercy", "Sparrow", "Mercy", "Ember", "Winter", "Anvil",
    ];

    /// <summary>Each speaks one line. Whoever answers stands on the other side.</summary>
    static readonly (int Mission, string Moment, string[] Speakers)[] all =
    [
        .. advisers.Select((adviser, index) => (index + 1, Before, new[] { adviser })),
        (2, Begin, ["Anvil"]), (2, End, ["Anvil"]), (2, After, ["Anvil"]),
        (3, Begin, ["Anvil"]), (3, End, ["Ember"]),
        (4, Begin, ["Sparrow"]), (4, End, ["Sparrow"]),
        (5, Look, ["Drummer"]), (5, Begin, ["Drummer"]), (5, End, ["Drummer"]),
        (6, Begin, ["Sparrow", "Magpie"]), (6, Fall, ["Magpie"]), (6, End, ["Sparrow"]),
        (7, Begin, ["Mercy", "Scorpion"]), (7, Fall, ["Scorpion"]), (7, End, ["Anvil"]),
        (8, Begin, ["Sparrow"]), (8, End, ["Sparrow"]),
        (9, Begin, ["Anvil", "Viper"]), (9, Fall, ["Viper"]), (9, End, ["Sparrow"]),
        (10, Look, ["Sparrow"]), (10, Begin, ["Jackal", "Sparrow"]), (10, Fall, ["Jackal"]), (10, End, ["Sparrow"]), (10, After, ["Jackal"]),
        (11, Begin, ["Crow", "Anvil"]), (11, End, ["Anvil"]),
        (12, Begin, ["Sparrow"]), (12, End, ["Sparrow"]),
        (13, Begin, ["Mercy"]), (13, End, ["Mercy"]),
        (14, Begin, ["Drummer"]), (14, End, ["Drummer"]),
        (15, Begin, ["Anvil"]), (15, End, ["Sparrow"]),
        (16, Begin, ["Sparrow"]), (16, End, ["Sparrow"]),
        (17, Look, ["Sparrow"]), (17, Begin, ["Dune", "Anvil"]), (17, Fall, ["Dune"]), (17, End, ["Dune"]), (17, After, ["Dune"]),
        (18, Begin, ["Ember"]), (18, Fall, ["Snare"]), (18, End, ["Ember"]),
        (19, Begin, ["Sparrow", "Eclipse"]), (19, Fall, ["Eclipse"]), (19, End, ["Sparrow"]),
        (20, Look, ["Viper"]), (20, Begin, ["Crow", "Anvil"]), (20, Fall, ["Crow"]), (20, End, ["Viper"]),
        (21, Begin, ["Keystone", "Sparrow"]), (21, Fall, ["Keystone"]), (21, End, ["Sparrow"]),
        (22, Begin, ["Mirror", "Anvil"]), (22, Fall, ["Mirror"]), (22, End, ["Anvil"]),
        (23, Begin, ["Vesper"]), (23, Fall, ["Vesper"]), (23, End, ["Mercy"]),
        (24, Begin, ["Winter"]), (24, Fall, ["Crescendo"]), (24, End, ["Winter"]),
        (25, Begin, ["Winter"]), (25, Fall, ["Verdict"]), (25, End, ["Winter"]),
        (26, Begin, ["Oath", "Sparrow"]), (26, Fall, ["Oath"]), (26, End, ["Oath"]),
        (27, Look, ["Sparrow"]), (27, Begin, ["Halberd", "Sparrow"]), (27, Fall, ["Halberd"]), (27, End, ["Halberd"]), (27, After, ["Winter"]),
        (28, Begin, ["Crow", "Halberd"]), (28, End, ["Ember"]),
        (29, Begin, ["Drummer"]), (29, Fall, ["Simoom"]), (29, End, ["Jackal"]),
        (30, Begin, ["Crow", "Anvil"]), (30, Fall, ["Crow"]), (30, End, ["Sparrow"]), (30, After, ["Anvil"]),
    ];

    /// <summary>What is said in lessons. Sparrow and Anvil lead the first one.</summary>
    static readonly (string Lesson, string[] Speakers)[] lessons =
    [
        ("welcome", ["Sparrow"]), ("name", ["Anvil"]), ("envelope", ["Sparrow"]), ("oil", ["Sparrow"]), ("rain", ["Anvil"]),
        ("nearly", ["Sparrow"]), ("smoke", ["Sparrow"]), ("jeeps", ["Anvil"]), ("shield", ["Anvil"]), ("shots", ["Sparrow"]),
        ("won", ["Anvil", "Sparrow"]), ("handoff", ["Sparrow"]),
        ("collect", ["Anvil"]), ("campaigns", ["Sparrow"]), ("squad", ["Anvil"]), ("mission_2", ["Anvil"]), ("mission_3", ["Mercy"]),
        ("mission_4", ["Anvil"]), ("command_center", ["Anvil"]), ("troops", ["Anvil"]), ("overview", ["Sparrow"]), ("field", ["Sparrow"]),
    ];

    /// <summary>Lines that speak of something that is heard.</summary>
    static readonly Dictionary<string, string> sounds = new()
    {
        ["TALK_LESSON_SMOKE_1"] = "Home_Alarm",
        ["TALK_10_BEGIN_1"] = "machine_gun",
        ["TALK_23_BEGIN_1"] = "Battle_Airplane_Flyby_Start",
        ["TALK_28_BEGIN_1"] = "Battle_TanksArtillery_Rolling",
        ["TALK_30_END_1"] = "LOD2_Base_Relocation",
    };

    public static object Table()
    {
        var dialogues = new Rows();
        foreach (var (lesson, speakers) in lessons)
            dialogues.Add($"lesson_{lesson}", speakers.Select((speaker, place) => Line($"lesson_{lesson}", speaker, place)).ToList());
        foreach (var (mission, moment, speakers) in all)
            dialogues.Add(Key(mission, moment), speakers.Select((speaker, place) => Line($"{mission}_{moment}", speaker, place)).ToList());
        return dialogues;
    }

    static Rows Line(string talk, string speaker, int place)
    {
        var text = $"TALK_{talk}_{place + 1}".ToUpperInvariant();
        return new()
        {
            ["hero_name"] = $"HERO_{speaker.ToUpperInvariant()}",
            ["position"] = place % 2 == 0 ? "left" : "right",
            ["localizationKey"] = text,
            ["character"] = new Rows { ["Main"] = $"Hero-{speaker}" },
            ["effect"] = sounds.TryGetValue(text, out var sound)
                ? new[] { new Rows { ["type"] = "sfx", ["playmode"] = "Play", ["marker"] = "", ["key"] = sound } }
                : [],
        };
    }

    /// <summary>Tells a mission when somebody speaks.</summary>
    /// <param name="leader">The hero whose fall is remarked on.</param>
    public static void Mark(Rows mission, int number, string? leader)
    {
        foreach (var (_, moment, _) in all.Where(each => each.Mission == number))
        {
            mission.Add(
                moment switch
                {
                    Before => "Bookmark_Mission_Activate_Now",
                    Look => "Bookmark_Mission_Inspect",
                    Begin => "Bookmark_Battle_Begin",
                    End => "Bookmark_Battle_End",
                    After => "Bookmark_Mission_Activate_After",
                    _ => "Bookmark_Battle_Enemy_Hero_Death",
                },
                Key(number, moment));
            if (moment == Fall)
                mission.Add("Bookmark_Battle_Enemy_Hero", leader);
        }
    }

    static string Key(int mission, string moment) => $"battle_{mission}_{moment}";
}
