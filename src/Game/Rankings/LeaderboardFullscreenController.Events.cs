namespace Kelvarn.Rankings;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Quorvel;
using Quorvel.App;

/// <summary>The rankings that belong to events.</summary>
public sealed partial class LeaderboardFullscreenController
{
    /// <summary>Whom an event ranks, as far as the player can be among them, and by which table ranks are rewarded.</summary>
    internal static IReadOnlyList<(LeaderboardType Type, string Tiers)> ListEventBoards(EventDefinition contest) => contest.Type switch
    {
        EventDefinition.SOLO_EVENT_TYPE => [(LeaderboardType.Player, contest.LeaderboardSoloTierType)],
        EventDefinition.GUILD_EVENT_TYPE when GuildId is not null =>
            [(LeaderboardType.Guild, contest.LeaderboardAlliesTierType), (LeaderboardType.Ally, contest.LeaderboardGuildTierType)],
        EventDefinition.WARDEPOT_EVENT_TYPE when GuildId is not null =>
        [
            (LeaderboardType.Player, contest.LeaderboardSoloTierType),
            (LeaderboardType.Guild, contest.LeaderboardAlliesTierType),
            (LeaderboardType.Ally, contest.LeaderboardGuildTierType),
        ],
        _ => [],
    };

    /// <summary>Asks for the player's place in each ranking of an event.</summary>
    /// <inheritdoc cref="RequestPowerLeaderboardsData"/>
    public static int GetEventLeaderboardData(
        EventDefinition contest, Action<LeaderboardEntity, LeaderboardData> playerDataReceived, Action<string, LeaderboardData> errorReceived)
    {
        var boards = ListEventBoards(contest);
        foreach (var (type, tiers) in boards)
            Ask(Describe(contest, type, tiers), playerDataReceived, errorReceived);
        return boards.Count;
    }

    /// <summary>Finds the player, or his alliance, in a ranking of an event.</summary>
    public static void GetLeaderboardEventEntityInfo(
        LeaderboardType type, EventDefinition contest, Action<LeaderboardEntity?, Error> callback) =>
        Leaderboard.GetEntityInfo(
            NameOf(contest, type), OwnKey(type), ascOrder: false, includeProfile: true, (entity, error) => callback(entity, error));

    /// <summary>Opens the rankings of an event, once it is known where the player stands.</summary>
    /// <param name="asker">Where he tapped. When he has left it by then, he wants something else.</param>
    public static void Open(EventDefinition contest, Component asker)
    {
        var group = new CombinedLeaderboardData(contest.EventId) { IsEventLeaderboard = true };
        var (answers, asked) = (0, 0);
        asked = GetEventLeaderboardData(contest, (_, board) => Collect(board), (_, board) => Collect(board));

        void Collect(LeaderboardData board)
        {
            group.EventType = board.EventType;
            group.AddLeaderboard(board);
            if (++answers == asked && asker.IsAlive)
                Kelv.Systems.FullscreenSystem.Instance?.ShowFullscreen(new LeaderboardFullscreenController(), group);
        }
    }

    static LeaderboardData Describe(EventDefinition contest, LeaderboardType type, string tiers) => new(NameOf(contest, type), type)
    {
        StartTimeInSeconds = (long)contest.GetStartTimeSeconds(),
        EndTimeInSeconds = (long)contest.GetCurrentEndTimeInSeconds(),
        EndTimeWithExtraTimeInSeconds = (long)contest.GetCurrentEndTimeWithExtraTimeInSeconds(),
        TierType = tiers,
        GroupingKey = contest.EventId,
        IsEventLeaderboard = true,
        EventType = contest.Type switch
        {
            EventDefinition.WARDEPOT_EVENT_TYPE => LeaderboardEventType.Wardepot,
            EventDefinition.GUILD_EVENT_TYPE => LeaderboardEventType.Guild,
            _ => LeaderboardEventType.Solo,
        },
        LocalizationKey = $"{contest.LocalizationKey}_{WordOf(type).ToUpperInvariant()}",
        DefinitionKey = type == LeaderboardType.Player ? contest.EventId : "",
    };

    static string NameOf(EventDefinition contest, LeaderboardType type) => type == LeaderboardType.Ally
        ? $"{contest.EventId}_{ALLY_TYPE}_{Hash(GuildId ?? "")}"
        : $"{contest.EventId}_{WordOf(type)}-{Player.PlayerLocation.HomeAreaId}";

    static string WordOf(LeaderboardType type) => type switch
    {
        LeaderboardType.Guild => GUILD_TYPE,
        LeaderboardType.Ally => ALLY_TYPE,
        _ => PLAYER_TYPE,
    };
}
