/*
 * Lets a connection become a player's session and ends it again. LogIn checks the request, runs
 * the beginnings and then the consequences on the player, registers the session with Online, and
 * replies with everything about him. LogOut closes the session through the world.
 */
namespace Kelvarn.Service.Sessions;

using Kelvarn.Service.Accounts;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Quorvel;

/// <summary>Lets players in and out, each by one session at a time.</summary>
sealed class LogInRequests(
    Tickets tickets,
    Roster players,
    Online online,
    Post post,
    Rules rules,
    TimeProvider time,
    IEnumerable<IBeginning> beginnings,
    IEnumerable<IConsequence> consequences) : IRequests
{
    [OpenToAll]
    public RspPlayerLogin LogIn(Session session, ReqPlayerLogin request)
    {
        if (session.Player is not null)
            return new RspPlayerLogin(Error.INVALID_STATE);
        if (tickets.Take(request.Token) is not { } key || key != request.PKey || request.GKey != World.GameKey)
            return new RspPlayerLogin(Error.INVALID_TOKEN);
        var player = players.Get(key);
        var now = time.Now;
        // Until then it is known for how long he was away.
        foreach (var beginning in beginnings)
            beginning.Begin(new Turn(player, rules.Tables, now));
        player.SetActive(now);
        // He is told everything at once.
        foreach (var consequence in consequences)
            consequence.Draw(player);
        player.ForgetDone();
        if (online.Enter(key, session) is { } other)
        {
            // The notice goes before Close: both pass through the world's Say, and a notice after
            // the goodbye would come too late.
            other.Push(new MsgSysError(Error.NET_DISCONNECT_OTHER_DEVICE));
            other.Close();
        }
        // The end of the session counts as activity too, so Reminders measures an absence from
        // there and not from the log-in.
        session.Ended.Subscribe(this, _ => players.Get(key).SetActive(time.Now));
        return new RspPlayerLogin(
            Error.NONE, Time: now, Player: player.Everything(), Mailbox: post.MailboxOf(key));
    }

    public RspPlayerLogout LogOut(Session session, ReqPlayerLogout request)
    {
        session.Close();
        return new RspPlayerLogout(Error.NONE);
    }
}
