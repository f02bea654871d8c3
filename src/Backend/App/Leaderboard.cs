namespace Quorvel.App;

using System.Globalization;

/// <summary>Asks about the rankings of players and alliances. Nothing of it is kept.</summary>
public static class Leaderboard
{
    public delegate void LeaderboardsInfo(IReadOnlyList<InfoLeaderboard>? boards, Error err);

    public delegate void LeaderboardInfo(InfoLeaderboard? board, Error err);

    public delegate void LeaderboardEntries(IReadOnlyList<LeaderboardEntity>? entries, Error err);

    public delegate void LeaderboardMemberInfo(LeaderboardEntity? entry, Error err);

    static Protocol.Leaderboard Protocol => Manager.Instance.ProtoLeaderboard;

    public static void GetList(LeaderboardsInfo callback) => Protocol.RequestLeaderboardsInfo(callback.Invoke);

    public static void GetInfo(string name, LeaderboardInfo callback) => Protocol.RequestLeaderboardInfo(name, callback.Invoke);

    /// <param name="ascOrder">The lowest score comes first.</param>
    /// <param name="includeProfile">Whether the entries bring the documents about those whom they rank.</param>
    public static void GetEntitiesBetweenRanks(
        string leaderboard, int startRank, int endRank, bool ascOrder, bool includeProfile, LeaderboardEntries callback) =>
        Protocol.RequestLeaderboardQueryRank(leaderboard, includeProfile, ascOrder, startRank, endRank, callback.Invoke);

    /// <inheritdoc cref="GetEntitiesBetweenRanks"/>
    public static void GetEntitiesBetweenScores(
        string leaderboard, int startScore, int endScore, bool ascOrder, bool includeProfile, LeaderboardEntries callback) =>
        Protocol.RequestLeaderboardQueryScore(leaderboard, includeProfile, ascOrder, startScore, endScore, callback.Invoke);

    /// <summary>The place of a player.</summary>
    public static void GetEntityInfo(
        string leaderboard, long key, bool ascOrder, bool includeProfile, LeaderboardMemberInfo callback) =>
        GetEntityInfo(leaderboard, key.ToString(CultureInfo.InvariantCulture), ascOrder, includeProfile, callback);

    /// <summary>The place of whoever has the key: a player's in decimal, or an alliance's id.</summary>
    public static void GetEntityInfo(
        string leaderboard, string key, bool ascOrder, bool includeProfile, LeaderboardMemberInfo callback) =>
        Protocol.RequestLeaderboardEntityInfo(leaderboard, key, ascOrder, includeProfile, callback.Invoke);
}
