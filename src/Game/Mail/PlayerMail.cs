namespace Kelvarn.Player;

/// <summary>The player's mail by kind, and what of it is unread.</summary>
public sealed class PlayerMail
{
    public int UnreadInfoMailCount { get; private set; }

    public int UnreadReportMailCount { get; private set; }

    public int UnreadRewardMailCount { get; private set; }

    public void UpdatePlayerMails() { }
}
