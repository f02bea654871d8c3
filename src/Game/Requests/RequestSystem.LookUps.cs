namespace Kelvarn.Systems;

using Kelvarn.Documents;
using Kelvarn.MapTypes;
using Kelvarn.Missions;
using Kelvarn.Player;
using Quorvel;
using Quorvel.App;

/// <summary>What one can ask about players and rankings.</summary>
public sealed partial class RequestSystem
{
    /// <summary>Asks where another player's base stands. Nobody is told when there is no answer.</summary>
    public void LoadOtherPlayerInfo(long playerKey, Action<Coord> playerLoaded) =>
        Manager.LocalPlayer!.Lookup<MsgPackMap>(playerKey, "player_info", (reply, error) =>
        {
            if (error == Error.NONE && reply is not null)
                playerLoaded(PlayerWhereabouts.Read(reply).Location is { } tile ? new Coord(tile.X, tile.Y) : default);
            else
                log.Error("Error: " + error.Name());
        });

    /// <summary>Asks how another player's base is defended, and hears the whole answer. A failure only stands in the log.</summary>
    public static void GetPlayerBase(long playerKey, Action<MsgPackMap?, Error> getPlayerCallBack) =>
        Ask(new LookAtBase(playerKey), getPlayerCallBack);

    /// <summary>Asks who another player is. A failure only stands in the log.</summary>
    public static void GetPlayerProfile(long playerKey, Action<MsgPackMap?, Error> getPlayerProfileCallBack) =>
        Ask(new LookAtPlayer(playerKey), getPlayerProfileCallBack);

    /// <summary>Asks what another player has, list by list.</summary>
    public static void GetPlayerInfoData(long playerId, Action<IReadOnlyDictionary<string, IReadOnlyList<string>>> playerInfo) =>
        Ask(new LookAtBelongings(playerId), (reply, _) =>
            playerInfo(reply?.GetValue("response") is MsgPackMap answer ? Belongings.Read(answer).Lists : new Dictionary<string, IReadOnlyList<string>>()));

    static void Ask<T>(T question, Action<MsgPackMap?, Error> answered) where T : IDocument, IScript => Manager.LocalPlayer?.ScriptRequest<MsgPackMap>(
        question.ScriptName, question, (_, reply, error) =>
        {
            if (error == Error.NONE)
                answered(reply, Error.NONE);
            else
                log.Error("Error: " + error.Name());
        });

    /// <summary>Asks where the player stands in a ranking.</summary>
    public void TempLeaderboardMemberLookup(
        string leaderboardName, Action<LeaderboardEntity> successCallback, Action<string> errorCallback) =>
        SendRequest(
            new LookUpRank(leaderboardName),
            standing => successCallback(new LeaderboardEntity(Score: standing.Score, Rank: standing.Rank)),
            errorCallback);

    /// <summary>Follows a ranking from now on. Nobody answers.</summary>
    public void TrackLeaderboard(string leaderboardKey) => SendMessage(new TrackLeaderboard(leaderboardKey));

    /// <summary>The player knows of the reward. Nobody answers.</summary>
    public void ClearLeaderboardNotification(string leaderboardName) => SendMessage(new ClearLeaderboardNotification(leaderboardName));
}
