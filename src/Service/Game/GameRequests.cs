namespace Kelvarn.Service.Game;

using Kelvarn.Service.Sessions;
using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>The state that all players share.</summary>
sealed class GameRequests(Store store) : IRequests
{
    public RspGameInfo Describe(Session session, ReqGameInfo request) => new(
        Error.NONE,
        new PayloadGame(new InfoGame(World.GameKey, "kelvarn", "live"), new Properties(store, "game").All()));
}
