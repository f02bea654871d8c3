namespace Kelvarn.Player;

/// <summary>The player's mail by kind, and what of it is unread.</summary>
public sealed class PlayerMail
{
    public void UpdatePlayerMails() { }
}
