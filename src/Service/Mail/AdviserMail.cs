namespace Kelvarn.Service.Mail;

using Kelvarn.Definitions;
using Kelvarn.Mail;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>
/// Has the adviser write to new players once a day, beginning on the day after the first letter. He waits until they have read what
/// he wrote last.
/// </summary>
sealed class AdviserMail(Post post, Rules rules, TimeProvider time) : IBeginning, IConsequence
{
    public void Begin(Turn turn)
    {
        if (turn.Player.Get<AdviserLetters>().SentAt == 0)
            BeginAnew(turn.Player);
    }

    public void Draw(Player player)
    {
        var last = player.Get<AdviserLetters>();
        // Nobody writes to those who play by themselves.
        if (last.SentAt == 0)
            return;
        if (!last.IsRead)
        {
            if (HasUnread(player))
                return;
            player.Set(last = last with { IsRead = true });
        }
        if (time.Now >= last.SentAt + TutorialMailDefinition.Pause)
            SendNext(player);
    }

    /// <summary>He has written the first letter just now, and no other.</summary>
    public void BeginAnew(Player player) => player.Set(new AdviserLetters(time.Now, 0, IsRead: true));

    /// <summary>He doesn't wait any longer. After the last letter he writes no more.</summary>
    public void SendNext(Player player)
    {
        var last = player.Get<AdviserLetters>();
        if (rules.Tables.TutorialMails.Find(TutorialMailDefinition.KeyOf(last.Index + 2)) is not { } next)
            return;
        player.Set(new AdviserLetters(time.Now, last.Index + 1));
        post.Tell(
            player.Key, next.MailKey, details: null, MailDefinition.TutorialMailType,
            new Crate(next.MailKey, [new Reward(next.Gift, next.GiftCount, "item")]));
    }

    bool HasUnread(Player player)
    {
        var read = player.Get<MailCache>().IsRead;
        return post.MailboxOf(player.Key).Mail?
            .Any(head => head.Tags is [var id, _, MailDefinition.TutorialMailType, ..] && !read.GetValueOrDefault(id)) == true;
    }
}
