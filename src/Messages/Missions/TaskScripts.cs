namespace Kelvarn.Missions;

using Kelvarn.Documents;
using Kelvarn.Player;

/// <summary>The player has done what a lesson asked for.</summary>
[Script("complete_tutorial")]
public sealed partial record CompleteTutorial([Key("tutorial_key")] string Tutorial) : IScript<string>;

/// <summary>The player needs no more lessons.</summary>
[Script("complete_all_tutorials")]
public sealed partial record CompleteTutorials : IScript<string>;

/// <summary>The player wants to be called otherwise.</summary>
/// <param name="Item">What he pays with.</param>
/// <param name="Buy">Whether to buy that when he has none.</param>
[Script("set_player_name")]
public sealed partial record SetPlayerName(
    [Key("player_name")] string PlayerName, [Key("item_key")] string Item, [Key("try_buy")] bool Buy) : IScript<string>;

/// <summary>As <see cref="CompleteMission"/>, for missions outside the campaigns.</summary>
[Script("mission_complete")]
public sealed partial record CompleteOtherMission([Key("campaign_mission_key")] string Mission) : IScript<string>;

/// <summary>Takes what an objective brings.</summary>
[Script("objectives_collect_reward")]
public sealed partial record CollectObjective([Key("objective")] string Objective) : IScript<Crate>;

/// <summary>Takes what all objectives of a zone bring together.</summary>
[Script("objectives_collect_zone_mastery_reward")]
public sealed partial record CollectZoneMastery([Key("objective")] string Category) : IScript<Crate>;

/// <summary>Takes what every finished objective brings.</summary>
[Script("objectives_collect_all")]
public sealed partial record CollectAllObjectives : IScript<IReadOnlyList<Crate>>;

/// <summary>Takes what a mission of the day brings.</summary>
[Script("missions_collect_reward")]
public sealed partial record CollectDailyMission([Key("mission_key")] string Mission) : IScript<Crate>;

/// <summary>Takes what all missions of the day bring together.</summary>
[Script("missions_collect_completion_reward")]
public sealed partial record CollectDailyCompletion : IScript<Crate>;
