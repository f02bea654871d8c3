namespace Kelvarn.Service.Scripts;

using Kelvarn.Documents;
using Kelvarn.Service.Players;
using Kelvarn.Service.Sessions;
using Quorvel;

/// <summary>Has the players' scripts run, and tells them what it changed.</summary>
sealed class ScriptRequests(ScriptTable scripts, Roster players, World world, Rules rules, TimeProvider time) : IRequests
{
    public RspPlayerRequest Run(Session session, ReqPlayerRequest request)
    {
        var reply = Run(session, request.Type, request.Data);
        return new RspPlayerRequest(Error.NONE, request.Type, reply, players.Get(session.Player!.Value).TakeNews());
    }

    public void Take(Session session, ReqPlayerMessage message) => Run(session, message.Type, message.Data);

    byte[] Run(Session session, string type, byte[]? arguments)
    {
        if (scripts.Find(type) is not { } script)
        {
            Log.Warning($"[Scripts] there is no script \"{type}\"");
            return Document.Refuse("unknown_script");
        }
        var turn = new Turn(players.Get(session.Player!.Value), rules.Tables, time.GetUtcNow().ToUnixTimeMilliseconds());
        var (reply, isRefused) = script(turn, arguments);
        if (isRefused)
            world.TakeBack();
        return reply;
    }
}
