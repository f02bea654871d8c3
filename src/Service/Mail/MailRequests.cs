/*
 * Answers requests to list, read, send, delete and execute mails for the player of the session.
 * Read, Delete and Execute ask Has first, because the calls behind them find a mail by its key
 * alone and would take anybody's. Post stores the mails, while Letters does what also touches the
 * player: gifts and the marks of what he has read.
 */
namespace Kelvarn.Service.Mail;

using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Sessions;
using Quorvel;

/// <summary>Players' mailboxes, each for its owner only.</summary>
sealed class MailRequests(Post post, Letters letters, Roster players, Rules rules, TimeProvider time) : IRequests
{
    /// <summary>
    /// Characters of the message and bytes of the data, added up.
    /// </summary>
    const int LongestMail = 100_000;

    /// <summary>Every log-in brings the heads of all mails.</summary>
    const int LongestHead = 1000;
    const int MostLetters = 1000;

    public RspMailbox List(Session session, ReqMailbox request) => new(Error.NONE, post.MailboxOf(session.Player!.Value));

    public RspMailBody Read(Session session, ReqMailBody request) => Has(session, request.MailKey)
        ? new RspMailBody(Error.NONE, post.Open(request.MailKey))
        : new RspMailBody(Error.NOT_FOUND);

    /// <summary>
    /// The checks run before anything is stored, and their order decides which error the sender
    /// hears.
    /// </summary>
    public RspMailSend Send(Session session, ReqMailSend request)
    {
        if (players.Find(request.ToKey) is null)
            return new RspMailSend(Error.NOT_FOUND);
        // Each tag counts one more than its length, so empty tags add up too. A title of 20
        // characters with two tags of 10 makes 20 + 11 + 11 = 42.
        var head = (request.Title?.Length ?? 0) + (request.Tags?.Sum(tag => tag.Length + 1) ?? 0);
        if (head > LongestHead || (request.Message?.Length ?? 0) + (request.Data?.Length ?? 0) > LongestMail)
            return new RspMailSend(Error.INVALID_DATA);
        // By these the game's own mails are known.
        if (request.Tags?.Any(rules.Tables.Mails.ContainsKey) == true)
            return new RspMailSend(Error.REJECTED);
        // The people of the world don't read.
        if (!players.IsPlayed(request.ToKey))
            return new RspMailSend(Error.NONE);
        // Mails from the game itself don't count. With 999 letters one more gets in, with 1000
        // none.
        if (post.CountLetters(request.ToKey) >= MostLetters)
            return new RspMailSend(Error.REJECTED);
        var sender = players.Get(session.Player!.Value);
        post.Send(sender, request.ToKey, request.Title ?? "", request.Message, request.Data, request.Expires, request.Tags ?? []);
        return new RspMailSend(Error.NONE);
    }

    public RspMailDelete Delete(Session session, ReqMailDelete request)
    {
        if (!Has(session, request.MailKey))
            return new RspMailDelete(Error.NOT_FOUND, request.MailKey);
        // This goes through Letters rather than Post, so that the mark of having been read goes
        // with the mail.
        letters.Delete(players.Get(session.Player!.Value), request.MailKey);
        return new RspMailDelete(Error.NONE, request.MailKey);
    }

    public RspMailExecute Execute(Session session, ReqMailExecute request)
    {
        if (!Has(session, request.MailKey))
            return new RspMailExecute(Error.NOT_FOUND, request.MailKey);
        var player = players.Get(session.Player!.Value);
        // Unlike Read, this marks the mail as read and gives what is in it. The news is taken
        // afterwards and so can tell of the gifts.
        var content = letters.Open(new Turn(player, rules.Tables, time.Now), request.MailKey);
        return new RspMailExecute(Error.NONE, request.MailKey, content, player.TakeNews());
    }

    bool Has(Session session, long key) => post.Find(session.Player!.Value, key) is not null;
}
