namespace Kelvarn.Service.Mail;

using System.Globalization;
using System.Runtime.Serialization;
using Kelvarn.Documents;
using Kelvarn.Mail;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rewards;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Opens players' mail and gives them what is in it, once.</summary>
sealed class Letters(Post post, Claims claims) : IScripts
{
    public Answer<IReadOnlyDictionary<string, MsgPackValue>> Open(Turn turn, OpenMails order) =>
        order.ReadKeys.Concat(order.UnreadKeys)
            .Distinct()
            .Where(key => post.Find(turn.Player.Key, key) is not null)
            .ToDictionary(Post.IdOf, key => new MsgPackValue(Read(Open(turn, key))));

    public Answer<string> Delete(Turn turn, DeleteMails order)
    {
        foreach (var key in order.Mails.Keys.Where(key => post.Find(turn.Player.Key, key) is not null))
            Delete(turn.Player, key);
        return "ok";
    }

    public Answer<string> Forget(Turn turn, DeleteMailFromCache order)
    {
        // A mail that is still there would bring its gifts again.
        if (!long.TryParse(order.MailId, CultureInfo.InvariantCulture, out var key) || post.Find(turn.Player.Key, key) is null)
            Forget(turn.Player, order.MailId);
        return "ok";
    }

    /// <summary>Opens a mail of the player. Whatever it brings is his from then on.</summary>
    internal byte[]? Open(Turn turn, long key)
    {
        var player = turn.Player;
        var id = Post.IdOf(key);
        var content = post.Open(key).Data;
        var read = player.Get<MailCache>().IsRead;
        if (read.GetValueOrDefault(id))
            return content;
        player.Set(new MailCache(read.With(id, true)));
        // Only the game's own mail brings anything.
        if (post.Find(player.Key, key) is { FromKey: 0 } && Document.TryRead<MailContent>(content, out var mail))
        {
            foreach (var crate in mail.Crates)
                claims.Give(turn, crate);
        }
        return content;
    }

    internal void Delete(Player player, long key)
    {
        Forget(player, Post.IdOf(key));
        post.Delete(key);
    }

    /// <summary>Players may send each other anything. What can't be read keeps no other mail closed.</summary>
    static object? Read(byte[]? content)
    {
        try
        {
            return content is null ? null : Document.ReadValue(content);
        }
        catch (SerializationException fault)
        {
            Log.Warning($"[Letters] {fault.Message}");
            return null;
        }
    }

    static void Forget(Player player, string id) => player.Set(new MailCache(player.Get<MailCache>().IsRead.Without(id)));
}
