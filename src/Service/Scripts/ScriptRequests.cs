/*
 * Takes script calls that come for a player, an area or the whole game and passes them all to one
 * private Run. That finds the script through Answer, undoes the world's changes if it refuses, and
 * packs the outcome into bytes. The public methods differ in what they send along with those
 * bytes; the Take methods send nothing back.
 */
namespace Kelvarn.Service.Scripts;

using Kelvarn.Alliance;
using Kelvarn.Documents;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Game;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Sessions;
using Quorvel;

/// <summary>Has the players' scripts run, and tells them what it changed.</summary>
/// <remarks>Whether a player asks for himself, in his area or in the whole game, the same scripts answer him by the same rules.</remarks>
sealed class ScriptRequests(
    ScriptTable<Turn> scripts, Roster players, Land land, GameRequests game, World world, Rules rules, TimeProvider time) : IRequests
{
    /// <summary>
    /// Error.NONE stands even when the script refuses, since the refusal is inside the reply's
    /// bytes. The session must have a player.
    /// </summary>
    public RspPlayerRequest Run(Session session, ReqPlayerRequest request)
    {
        // This has to come before TakeNews, or the news would lack what this script changed.
        var reply = Run(session, request.Type, request.Data);
        return new RspPlayerRequest(Error.NONE, request.Type, reply, players.Get(session.Player!.Value).TakeNews());
    }

    public void Take(Session session, ReqPlayerMessage message) => Run(session, message.Type, message.Data);

    /// <summary>
    /// Arguments are evaluated from left to right, so Everything is read after the script has run.
    /// </summary>
    public RspGameRequest Run(Session session, ReqGameRequest request) =>
        new(Error.NONE, request.Type, Run(session, request.Type, request.Data), game.Everything());

    public void Take(Session session, ReqGameMessage message) => Run(session, message.Type, message.Data);

    /// <summary>Players decide nothing where they don't live.</summary>
    public RspAreaRequest Run(Session session, ReqAreaRequest request)
    {
        if (land.FindArea(request.Name) is not { } area)
            return new RspAreaRequest(Error.INVALID_AREA, request.Name, request.Type);
        return players.Get(session.Player!.Value).Areas.Contains(area.Name)
            ? new RspAreaRequest(Error.NONE, request.Name, request.Type, Run(session, request.Type, request.Data), area.Describe())
            : new RspAreaRequest(Error.AREA_SCRIPT_REJECTED, request.Name, request.Type);
    }

    /// <summary>
    /// An unknown or foreign area is turned down here as well, but the sender doesn't hear of it.
    /// </summary>
    public void Take(Session session, ReqAreaMessage message) => Run(session, new ReqAreaRequest(message.Name, message.Type, message.Data));

    byte[] Run(Session session, string type, byte[]? arguments)
    {
        // What players ask about alliances comes as one script that names the one meant.
        var isWrapped = false;
        // The inner name replaces the type while the arguments stay whole, so the named script
        // reads its own fields from the same bytes. An empty command leaves the type as it was.
        if (type == GuildScript.Name && Document.TryRead<GuildCommandName>(arguments, out var command) && command.Command != "")
            (type, isWrapped) = (command.Command, true);
        var outcome = Answer(session, type, arguments);
        if (outcome.Refusal is { } refusal)
        {
            // What the script did before it refused is undone, unless the refusal says that it
            // stands.
            if (!refusal.Keeps)
                world.TakeBack();
            return isWrapped ? GuildReplies.Refuse(refusal) : Document.Refuse(refusal.Reason);
        }
        return isWrapped ? GuildReplies.Accept(outcome) : Document.Accept(outcome.Response!);
    }

    Outcome Answer(Session session, string type, byte[]? arguments)
    {
        // Tables and time are read anew for each call, so a change of the rules holds from the
        // next script on.
        if (scripts.Find(type) is { } script)
            return script(new Turn(players.Get(session.Player!.Value), rules.Tables, time.Now), arguments);
        Log.Warning($"[Scripts] there is no script \"{type}\"");
        return new Outcome(new Refused("unknown_script"));
    }
}
