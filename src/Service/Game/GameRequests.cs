namespace Kelvarn.Service.Game;

using Kelvarn.Service.Sessions;
using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>The state that all players share.</summary>
sealed class GameRequests(Store store) : IRequests
{
    public RspGameInfo Describe(Session session, ReqGameInfo request) => new(Error.NONE, Everything());

    /// <summary>There is one document about the game, which everybody may read.</summary>
    public RspGameProfile Show(Session session, ReqGameProfile request) => request.Type is null or "public"
        ? new RspGameProfile(Error.NONE, Everything(), request.Type, new Properties(store, "game").All())
        : new RspGameProfile(Error.INVALID_TYPE, Type: request.Type);

    public PayloadGame Everything() => new(new InfoGame(World.GameKey, "kelvarn", "live"), new Properties(store, "game").All());
}
