namespace Kelvarn.Mail;

using Kelvarn.Convoys;
using Kelvarn.Documents;
using Kelvarn.Player;

/// <summary>What a player reads about a battle. Who attacked and who won follows from the kind of the mail.</summary>
[Document]
public sealed partial record BattleReport(
    // The kind of camp or the mission, when nobody's base was attacked.
    [Key("pve_tuning_key")] string PveTuningKey = "",
    [Key("enemy_name")] string EnemyName = "",
    [Key("enemy_guild")] string EnemyGuild = "",
    [Key("enemy_commander_key")] string EnemyCommander = "",
    [Key("x")] int X = 0,
    [Key("y")] int Y = 0,
    // What the attacker carried off.
    [Key("resources_looted")] Loot? Loot = null,
    [Key("xp_gained")] int Experience = 0,
    [Key("enemy_power")] int EnemyPower = 0,
    [Key("enemy_level")] int EnemyLevel = 0,
    [Key("player_power")] int PlayerPower = 0,
    [Key("player_level")] int PlayerLevel = 0,
    // What the winner has got besides.
    [Key("battle_reward")] Crate? Reward = null,
    // By the places in which they stood.
    [Key("enemy_squad")] IReadOnlyDictionary<string, SquadUnit>? EnemySquad = null,
    [Key("player_squad")] IReadOnlyDictionary<string, SquadUnit>? PlayerSquad = null);
