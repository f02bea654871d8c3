namespace Kelvarn.Service.Scripts;

using Kelvarn.Alliance;
using Kelvarn.Documents;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Players;
using Kelvarn.Service.Sessions;
using Quorvel;

/// <summary>Has the players' scripts run, and tells them what it changed.</summary>
sealed class ScriptRequests(ScriptTable<Turn> scripts, Roster players, World world, Rules rules, TimeProvider time) : IRequests
{
    public RspPlayerRequest Run(Session session, ReqPlayerRequest request)
    {
        var reply = Run(session, request.Type, request.Data);
        return new RspPlayerRequest(Error.NONE, request.Type, reply, players.Get(session.Player!.Value).TakeNews());
    }

    public void Take(Session session, ReqPlayerMessage message) => Run(session, message.Type, message.Data);

    byte[] Run(Session session, string type, byte[]? arguments)
    {
        // What players ask about alliances comes as one script that names the one meant.
        var isWrapped = type == GuildScript.Name;
        if (isWrapped && Document.TryRead<GuildCommandName>(arguments, out var command))
            type = command.Command;
        var outcome = Answer(session, type, arguments);
        if (outcome.Refusal is { } refusal)
        {
            if (!refusal.Keeps)
                world.TakeBack();
            return isWrapped ? GuildReplies.Refuse(refusal) : Document.Refuse(refusal.Reason);
        }
        return isWrapped ? GuildReplies.Accept(outcome) : Document.Accept(outcome.Response!);
    }

    Outcome Answer(Session session, string type, byte[]? arguments)
    {
        if (scripts.Find(type) is { } script)
            return script(new Turn(players.Get(session.Player!.Value), rules.Tables, time.Now), arguments);
        Log.Warning($"[Scripts] there is no script \"{type}\"");
        return new Outcome(new Refused("unknown_script"));
    }
}
