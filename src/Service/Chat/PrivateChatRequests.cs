/*
 * Stores what one player says to another in private_lines and reads it back in pages. Say fills in
 * sender, name and time, inserts the line, trims old ones and then pushes it to the receiver. The
 * public Read methods differ in the filters they give the private one, whose query demands that
 * the session's player is sender or receiver. Lines past their time are left out on reading,
 * whether or not Trim has deleted them yet.
 */
namespace Kelvarn.Service.Chat;

using Kelvarn.Service.Players;
using Kelvarn.Service.Sessions;
using Kelvarn.Service.Storage;
using Microsoft.Data.Sqlite;
using Quorvel;

/// <summary>Lets two players talk.</summary>
sealed class PrivateChatRequests(Store store, Roster players, Online online, TimeProvider time) : IRequests
{
    /// <summary>So many lines come at once, however many were asked for.</summary>
    const int LongestPage = 1000;

    /// <summary>So many lines of two players are kept, and so many that one of them has said to anybody.</summary>
    const int KeptOfTwo = 300, KeptOfOne = 3000;

    public RspChatPrivateSendMessage Say(Session session, ReqChatPrivateSendMessage request)
    {
        if (request.Msg is not { PKeyReceiver: { } receiver, Text: { } text } message || !Lines.IsShortEnough(text, message.Data))
            return new RspChatPrivateSendMessage(Error.INVALID_DATA);
        if (players.Find(receiver) is null)
            return new RspChatPrivateSendMessage(Error.NOT_FOUND);
        var sender = players.Get(session.Player!.Value);
        // Sender, name and time come from the session and the clock, whatever the client filled
        // in, so nobody speaks under another's key. Text, data and Expires stay as they were sent.
        var said = message with
        {
            GKey = World.GameKey,
            PKeySender = sender.Key,
            PNameSender = sender.Info.Name,
            Timestamp = time.GetUtcNow().ToUnixTimeSeconds(),
        };
        store.Run($"""
            INSERT INTO private_lines (sender, receiver, name, text, data, time, expires)
            VALUES ({sender.Key}, {receiver}, {said.PNameSender}, {text}, {said.Data}, {said.Timestamp}, {said.Expires})
            """);
        // Comes after the insert, so the new line counts towards the limits.
        Trim(sender.Key, receiver, said.Timestamp.Value);
        // The line is stored by now, so the receiver can read it later even without this push. The
        // sender gets just the reply.
        online.Push(receiver, new MsgChatPrivateMessages([said]));
        return new RspChatPrivateSendMessage(Error.NONE);
    }

    void Trim(long speaker, long hearer, long now)
    {
        // The inner query skips the newest 300 lines between the two, whoever said them, and finds
        // the 301st; it and all older ones go. With 300 or fewer it finds nothing, the comparison
        // with NULL isn't true, and nothing is deleted.
        store.Run($"""
            DELETE FROM private_lines WHERE sender IN ({speaker}, {hearer}) AND receiver IN ({speaker}, {hearer}) AND id <= (
                SELECT id FROM private_lines WHERE sender IN ({speaker}, {hearer}) AND receiver IN ({speaker}, {hearer})
                ORDER BY id DESC LIMIT 1 OFFSET {KeptOfTwo})
            """);
        // The speaker's expired lines go however few he has: one said at 1000 with 60 seconds to
        // live goes from 1060 on. A line without expiry can only fall to the limit on his number
        // of lines.
        store.Run($"""
            DELETE FROM private_lines WHERE sender = {speaker} AND (expires > 0 AND time + expires <= {now} OR id <= (
                SELECT id FROM private_lines WHERE sender = {speaker} ORDER BY id DESC LIMIT 1 OFFSET {KeptOfOne}))
            """);
    }

    public RspChatPrivateMessages Read(Session session, ReqChatPrivateMessages request) =>
        new(Error.NONE, Read(session, null, null, request.Start, request.Amount, request.IsForward));

    /// <summary>
    /// With his own key as the sender, he gets what he has said to anybody.
    /// </summary>
    public RspChatPrivateMessagesFromPlayer Read(Session session, ReqChatPrivateMessagesFromPlayer request) =>
        new(Error.NONE, Read(session, null, request.PKeySender, request.Start, request.Amount, request.IsForward));

    /// <summary>
    /// Filters by the other player on either side, so both halves of the talk come.
    /// </summary>
    public RspChatPrivateMessagesBetweenPlayer Read(Session session, ReqChatPrivateMessagesBetweenPlayer request) =>
        new(Error.NONE, Read(session, request.PKey, null, request.Start, request.Amount, request.IsForward));

    // Pages as those of rooms and channels.
    List<ChatPrivateMessage> Read(Session session, long? other, long? sender, long start, int amount, bool isForward)
    {
        var own = session.Player!.Value;
        // SQLite takes a negative LIMIT as none at all, so -1 has to become 1000 here, as does
        // 5000. Zero stays and gives an empty page.
        amount = amount is < 0 or > LongestPage ? LongestPage : amount;
        // A line may say for how many seconds it lives.
        var now = time.GetUtcNow().ToUnixTimeSeconds();
        // True for -1 forward, which begins at the newest line, and for 500 backward, which takes
        // the lines before 500. The other two cases, 500 forward and -1 backward, read upwards
        // from start below.
        if ((start < 0) == isForward)
        {
            var until = start < 0 ? long.MaxValue : start;
            return store.Read($"""
                SELECT sender, receiver, name, text, data, time, expires FROM private_lines
                WHERE {own} IN (sender, receiver) AND ({other} IS NULL OR {other} IN (sender, receiver))
                    AND ({sender} IS NULL OR sender = {sender}) AND time < {until}
                    AND (ifnull(expires, 0) <= 0 OR time + expires > {now})
                ORDER BY id DESC LIMIT {amount}
                """, ReadLine);
        }
        // Ascending order makes LIMIT keep the lines nearest to start: with lines at 501, 502 and
        // 503, start 500 and amount 2, it takes 501 and 502. Reversed, they come newest first like
        // the other pages.
        var lines = store.Read($"""
            SELECT sender, receiver, name, text, data, time, expires FROM private_lines
            WHERE {own} IN (sender, receiver) AND ({other} IS NULL OR {other} IN (sender, receiver))
                AND ({sender} IS NULL OR sender = {sender}) AND time > {start}
                AND (ifnull(expires, 0) <= 0 OR time + expires > {now})
            ORDER BY id LIMIT {amount}
            """, ReadLine);
        lines.Reverse();
        return lines;
    }

    /// <summary>
    /// Reads columns by position, so both SELECT lists must keep this order.
    /// </summary>
    static ChatPrivateMessage ReadLine(SqliteDataReader row) => new(
        World.GameKey,
        row.GetInt64(0),
        row.GetInt64(1),
        row.GetString(2),
        row.GetString(3),
        row.IsDBNull(4) ? null : row.GetFieldValue<byte[]>(4),
        row.GetInt64(5),
        row.IsDBNull(6) ? null : row.GetInt64(6));
}
