namespace Kelvarn.Player;

using Kelvarn.Convoys;
using Kelvarn.Documents;

/// <summary>The least that a player's card shows.</summary>
[Document]
public sealed partial record PublicProfile([Key("player_key")] long PlayerKey, [Key("name")] string Name);

/// <summary>What the profile screen shows of a player.</summary>
[Document]
public sealed partial record PlayerProfile(
    [Key("basic_information")] BasicInformation Basics,
    // When he was last there, in milliseconds since 1970.
    [Key("last_active")] long LastActive,
    [Key("guild_information")] GuildInformation? Guild = null,
    [Key("battle_stats")] BattleStats? Battles = null,
    [Key("army_stats")] ArmyStats? Army = null,
    [Key("base_stats")] IReadOnlyDictionary<string, float>? Base = null);

[Document]
public sealed partial record BasicInformation(
    [Key("player_key")] long PlayerKey,
    [Key("player_name")] string PlayerName,
    [Key("player_commander_key")] string CommanderKey,
    [Key("player_level")] int Level,
    [Key("player_xp")] int Experience,
    [Key("player_cc_level")] int CommandCenterLevel,
    [Key("player_vip_points")] long VIPPoints);

[Document]
public sealed partial record GuildInformation(
    [Key("guild_id")] string Id,
    [Key("guild_name")] string Name,
    [Key("guild_tag")] string Tag,
    [Key("guild_leaderboard_rank")] int Rank);

[Document]
public sealed partial record BattleStats(
    [Key("successful_pvp_attack")] int SuccessfulPvPAttacks = 0,
    [Key("failed_pvp_attack")] int FailedPvPAttacks = 0,
    [Key("successful_pvp_defense")] int SuccessfulPvPDefenses = 0,
    [Key("failed_pvp_defense")] int FailedPvPDefenses = 0,
    [Key("successful_pve_attack")] int SuccessfulPvEAttacks = 0,
    [Key("failed_pve_attack")] int FailedPvEAttacks = 0,
    [Key("leaderboard_current_rank")] int LeaderboardCurrentRank = 0,
    [Key("leaderboard_best_rank")] int LeaderboardBestRank = 0);

[Document]
public sealed partial record ArmyStats(
    [Key("heroes_unlocked")] int HeroesUnlocked = 0,
    [Key("troop_lost")] int TroopsLost = 0,
    // How many of each kind were trained, by names like "mortarJeep_trained".
    [OtherKeys] IReadOnlyDictionary<string, int>? Trained = null);

/// <summary>How much better than a beginner he does things at home, as shares.</summary>
/// <param name="All">These, and the sums of all his bonuses by their own names.</param>
public sealed record BaseStats(IReadOnlyDictionary<string, float> All)
{
    public const string Regions = "Uncover_Fog";

    public float ConstructionSpeed => All.GetValueOrDefault("construction_speed");

    public float ResearchSpeed => All.GetValueOrDefault("research_speed");

    public float OilProductionSpeed => All.GetValueOrDefault("oil_production");

    public float SilverProductionSpeed => All.GetValueOrDefault("silver_production");

    public float SteelProductionSpeed => All.GetValueOrDefault("steel_production");

    public float ConvoyCollectionSpeed => All.GetValueOrDefault("convoy_gather_speed");

    public float ScoutingPlaneSpeed => All.GetValueOrDefault("scout_speed");

    public float HeroHealingSpeed => All.GetValueOrDefault("repair_speed");

    public float TroopTrainingSpeed => All.GetValueOrDefault("training_speed");

    public int MapTilesUncovered => (int)All.GetValueOrDefault(Regions);
}

/// <summary>Where to find a player on the map.</summary>
[Document]
public sealed partial record PlayerWhereabouts([Key("location")] Tile Location);

/// <summary>Whether a player's base may be attacked.</summary>
[Document]
public sealed partial record BattleStatus(
    [Key("has_active_shield")] bool HasActiveShield,
    [Key("can_be_attacked")] bool CanBeAttacked);

/// <summary>How a player's base is defended, and what an attacker could carry off.</summary>
[Document]
public sealed partial record DefendedBase(
    // The field of battle, whose places the maps below name.
    [Key("arena")] string Arena,
    [Key("battle_slot_capacity")] int SlotCapacity,
    [Key("player_name")] string Name,
    [Key("player_guild")] string Alliance,
    [Key("commander_key")] string CommanderKey,
    [Key("command_center_level")] int CommandCenterLevel,
    [Key("player_lvl")] int Level,
    [Key("defense_bonuses")] IReadOnlyDictionary<string, float> Bonuses,
    [Key("defense_buildings")] IReadOnlyDictionary<string, SquadUnit> Buildings,
    [Key("defense_slots")] IReadOnlyDictionary<string, SquadUnit> Defenders,
    [Key("unprotected_resources")] Loot Unprotected);
