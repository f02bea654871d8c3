namespace Kelvarn.Missions;

using Kelvarn.Documents;

/// <summary>The player's missions of the day.</summary>
[Document]
public sealed partial record DailyMissions([Key("daily_missions")] DailyMissionPeriod? Period = null);

/// <summary>Times are milliseconds since 1970.</summary>
[Document]
public sealed partial record DailyMissionPeriod(
    [Key("start_time")] long Start,
    [Key("end_time")] long End,
    [Key("next_start_time")] long NextStart,
    // How far the player was when they were made for him. Rewards grow with his level.
    [Key("cc_level")] int CommandCenterLevel,
    [Key("player_level")] int PlayerLevel,
    [Key("completion_reward")] string CompletionReward,
    [Key("template")] string Template = "",
    // When the last of them was finished and paid.
    [Key("timestamp")] long Completion = 0,
    // The reward for all of them was taken.
    [Key("claimed")] bool IsClaimed = false,
    [Key("set_01")] IReadOnlyDictionary<string, DailyMissionState>? First = null,
    [Key("set_02")] IReadOnlyDictionary<string, DailyMissionState>? Second = null,
    [Key("set_03")] IReadOnlyDictionary<string, DailyMissionState>? Third = null,
    [Key("tutorial_mission_set_completed")] bool IsTutorialCompleted = false,
    [Key("promotional_popup_shown")] bool IsIntroduced = false);

[Document]
public sealed partial record DailyMissionState(
    [Key("required")] int Required,
    // The count that the mission follows, as it was when the day began.
    [Key("counted_from")] int CountedFrom,
    [Key("current")] int Current = 0,
    [Key("claimed")] bool IsClaimed = false,
    [Key("tier")] int Tier = 1,
    // When it was finished.
    [Key("timestamp")] long Time = 0);
