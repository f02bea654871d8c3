namespace Kelvarn.Rankings;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Miravoll.Utility;
using Quorvel;

/// <summary>What the rankings are called at the service, and how the player stands in them.</summary>
public sealed partial class LeaderboardFullscreenController
{
    const string PLAYER_TYPE = "player";
    const string GUILD_TYPE = "guild";
    const string ALLY_TYPE = "allies";

    /// <summary>What all rankings that run all year are called together.</summary>
    const string PowerGroup = "power_leaderboard";

    static PlayerSystem Player => PlayerSystem.Instance;

    static string? GuildId => Player.PlayerAlliance.GetPlayerGuildData()?.Id;

    /// <summary>Asks for the player's place in each ranking that runs all year.</summary>
    /// <param name="playerDataReceived">Told rank and score only.</param>
    /// <param name="errorReceived">Told of each in which he has no place.</param>
    /// <returns>How many were asked for.</returns>
    public static int RequestPowerLeaderboardsData(
        Action<LeaderboardEntity, LeaderboardData> playerDataReceived, Action<string, LeaderboardData> errorReceived)
    {
        var home = Player.PlayerLocation.HomeAreaId;
        return DefinitionSystem.Instance.GetActiveLeaderboardDefinition()
            .Count(definition => RequestPowerLeaderboardData(definition, home, playerDataReceived, errorReceived));
    }

    /// <returns>False when the player can't be in it.</returns>
    public static bool RequestPowerLeaderboardData(
        LeaderboardDefinition definition,
        string homeAreaId,
        Action<LeaderboardEntity, LeaderboardData> playerDataReceived,
        Action<string, LeaderboardData> errorReceived)
    {
        if (NameOf(definition, homeAreaId) is not var (key, type))
            return false;
        var leaderboard = new LeaderboardData(key, type)
        {
            StartTimeInSeconds = definition.GetLeaderboardStartTimestampInSeconds(),
            EndTimeInSeconds = definition.GetLeaderboardEndTimestampInSeconds(),
            EndTimeWithExtraTimeInSeconds = definition.GetCurrentEndTimeWithExtraTimeInSeconds(),
            TierType = definition.TierType,
            LocalizationKey = definition.LocalizationKey,
            GroupingKey = PowerGroup,
            DefinitionKey = definition.Key,
        };
        Ask(leaderboard, playerDataReceived, errorReceived);
        return true;
    }

    /// <summary>The name of a ranking that runs all year, and whom it ranks; nothing for allies without an alliance.</summary>
    internal static (string Key, LeaderboardType Type)? NameOf(LeaderboardDefinition definition, string homeAreaId)
    {
        switch (definition.LeaderboardType)
        {
            case PLAYER_TYPE:
                return ($"{definition.Key}-{homeAreaId}", LeaderboardType.Player);
            case GUILD_TYPE:
                return ($"{definition.Key}-{homeAreaId}", LeaderboardType.Guild);
            case ALLY_TYPE:
                return GuildId is { } guild ? ($"{definition.Key}_{Hash(guild)}", LeaderboardType.Ally) : null;
            default:
                Log.Warning($"Unknown leaderboard type: {definition.LeaderboardType}");
                return null;
        }
    }

    /// <summary>Whom a ranking that runs all year ranks.</summary>
    internal static LeaderboardType TypeOf(LeaderboardDefinition definition) => definition.LeaderboardType switch
    {
        GUILD_TYPE => LeaderboardType.Guild,
        ALLY_TYPE => LeaderboardType.Ally,
        _ => LeaderboardType.Player,
    };

    /// <summary>By what the player, or his alliance, is found in a ranking.</summary>
    internal static string OwnKey(LeaderboardType type) => type == LeaderboardType.Guild
        ? GuildId ?? ""
        : Quorvel.App.Manager.LocalPlayer?.Key.ToString(CultureInfo.InvariantCulture) ?? "";

    static string Hash(string guildId) => HashUtility.GetMD5Hash(guildId).ToLowerInvariant();

    static void Ask(
        LeaderboardData leaderboard,
        Action<LeaderboardEntity, LeaderboardData> playerDataReceived,
        Action<string, LeaderboardData> errorReceived) => RequestSystem.Instance.TempLeaderboardMemberLookup(
            leaderboard.Key, entity => playerDataReceived(entity, leaderboard), error => errorReceived(error, leaderboard));
}
