namespace Kelvarn.Service.Mail;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Mail;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Storage;
using MessagePack;
using Microsoft.Data.Sqlite;
using Quorvel;

/// <summary>All players' mail.</summary>
public sealed class Post(Store store, Online online, Rules rules, TimeProvider time) : IHappening
{
    const long Never = -1;

    /// <summary>Mails go only some time after a start: a wrong clock may have been put right by the next one.</summary>
    readonly long firstCleaning = time is WorldTime ? time.Now + (long)TimeSpan.FromHours(1).TotalMilliseconds : 0;

    long? due;

    long IHappening.Due => due ??= Math.Max(firstCleaning, store.Read(
        $"SELECT min(received + expires) FROM mails WHERE expires >= 0",
        row => row.IsDBNull(0) ? long.MaxValue : row.GetInt64(0)).Single());

    public InfoMailbox MailboxOf(long owner) => new(owner, store.Read($"""
        SELECT key, owner, sender, received, title, expires, tags, sender_name FROM mails
        WHERE owner = {owner} ORDER BY key
        """, ReadHead));

    /// <summary>A mail that lies in this player's mailbox.</summary>
    public InfoMailHead? Find(long owner, long key) => store.Read($"""
        SELECT key, owner, sender, received, title, expires, tags, sender_name FROM mails
        WHERE owner = {owner} AND key = {key}
        """, ReadHead).FirstOrDefault();

    public InfoMailBody Open(long key) =>
        store.Read($"SELECT message, data FROM mails WHERE key = {key}", ReadBody).Single();

    /// <summary>What mails are called outside the mailbox.</summary>
    public static string IdOf(long key) => key.ToString(CultureInfo.InvariantCulture);

    /// <summary>How many mails of other players lie in a mailbox.</summary>
    public long CountLetters(long owner) => store.Count($"SELECT count(*) FROM mails WHERE owner = {owner} AND sender <> 0");

    /// <summary>Sends what a player wrote.</summary>
    /// <param name="expires">How long it lives; none for ever.</param>
    /// <param name="tags">The first is the mail's id, which isn't for him to choose.</param>
    public void Send(
        Player from, long to, string title, string? message, byte[]? data, long? expires, IReadOnlyList<string> tags) =>
        Announce(to, Add(to, from.Key, from.Info.Name, title, message, data, expires ?? Never, [.. tags.Skip(1)], time.Now));

    /// <summary>Sends what the game has to say.</summary>
    /// <param name="tuningKey">The key of the mail's definition.</param>
    /// <param name="details">What this kind of mail says besides.</param>
    /// <param name="type">Where the inbox shows it.</param>
    /// <param name="crates">What the player gets when he opens it.</param>
    public void Tell(
        long to, string tuningKey, IDocument? details = null, string type = "info", params IReadOnlyList<Crate> crates) =>
        Tell(to, tuningKey, details, type, [], crates);

    /// <summary>Sends a gift as the table of such letters has it.</summary>
    /// <param name="times">How often he gets what is in it.</param>
    public void Give(long to, string rewardKey, int times = 1)
    {
        if (rules.Tables.MailboxRewards.Get(rewardKey) is not { } letter)
            return;
        var goods = letter.Payloads.Select(part => new Reward(part.ItemId, part.Count * times, part.Type));
        Tell(to, rewardKey, null, MailDefinition.SystemRewardMailType, [], [new Crate(rewardKey, [.. goods])], time.Now, letter);
    }

    /// <inheritdoc cref="Tell(long, string, IDocument?, string, IReadOnlyList{Crate})"/>
    /// <param name="tags">By what his client knows it without opening it.</param>
    /// <param name="moment">When it happened, if that is a while ago: the service may have been away.</param>
    public void Tell(
        long to,
        string tuningKey,
        IDocument? details,
        string type,
        IReadOnlyList<string> tags,
        IReadOnlyList<Crate> crates,
        long? moment = null) => Tell(to, tuningKey, details, type, tags, crates, moment ?? time.Now, null);

    void Tell(
        long to,
        string tuningKey,
        IDocument? details,
        string type,
        IReadOnlyList<string> tags,
        IReadOnlyList<Crate> crates,
        long moment,
        MailBoxRewardDefinition? letter)
    {
        // However long ago it happened, there is as much time to read it.
        var expires = rules.Tables.Mails.Find(tuningKey) is { ExpirationTimeSeconds: > 0 and var seconds }
            ? seconds * 1000 + time.Now - moment
            : Never;
        var key = Add(to, 0, "", letter?.Title ?? tuningKey, letter?.Message, null, expires, [tuningKey, type, .. tags], moment);
        var others = details is null
            ? null
            : Document.Entries(details)
                .ToDictionary(entry => entry.Key, entry => new MsgPackValue(Document.ReadValue(entry.Value)));
        var content = Document.ToBytes(new MailContent(IdOf(key), tuningKey, crates, others));
        store.Run($"UPDATE mails SET data = {content} WHERE key = {key}");
        Announce(to, key);
    }

    /// <summary>What hadn't expired by then lives longer, though never longer from now on than it was meant to.</summary>
    public void Postpone(long since, long by, long now)
    {
        store.Run($"""
            UPDATE mails SET expires = expires + min({by}, {now} - received)
            WHERE expires >= 0 AND received + expires > {since} AND received < {now}
            """);
        due = null;
    }

    public void Delete(long key) => store.Run($"DELETE FROM mails WHERE key = {key}");

    void IHappening.Happen(long now)
    {
        var expired = store.Read(
            $"SELECT key, owner FROM mails WHERE expires >= 0 AND received + expires <= {now}",
            row => (Key: row.GetInt64(0), Owner: row.GetInt64(1)));
        foreach (var (key, owner) in expired)
        {
            Delete(key);
            online.Push(owner, new MsgMailboxUpdate(key, MailboxUpdateType.EXPIRED));
        }
        due = null;
    }

    long Add(
        long owner,
        long sender,
        string name,
        string title,
        string? message,
        byte[]? data,
        long expires,
        IReadOnlyList<string> tags,
        long received)
    {
        var packedTags = MessagePackSerializer.Serialize(tags.ToArray());
        store.Run($"""
            INSERT INTO mails (owner, sender, sender_name, title, message, data, tags, received, expires)
            VALUES ({owner}, {sender}, {name}, {title}, {message}, {data}, {packedTags}, {received}, {expires})
            """);
        due = null;
        return store.Count($"SELECT last_insert_rowid()");
    }

    void Announce(long owner, long key) => online.Push(owner, new MsgMailboxUpdate(key, MailboxUpdateType.NEW, Find(owner, key)));

    static InfoMailHead ReadHead(SqliteDataReader row) => new(
        row.GetInt64(0),
        row.GetInt64(1),
        row.GetInt64(2),
        row.GetInt64(3),
        row.GetString(4),
        row.GetInt64(5),
        [IdOf(row.GetInt64(0)), .. MessagePackSerializer.Deserialize<string[]>(row.GetFieldValue<byte[]>(6))],
        FromName: row.GetString(7));

    static InfoMailBody ReadBody(SqliteDataReader row) =>
        new(row.IsDBNull(0) ? null : row.GetString(0), row.IsDBNull(1) ? null : row.GetFieldValue<byte[]>(1));
}
