namespace Kelvarn.Player;

/// <summary>The announcements that the player has seen.</summary>
public sealed class PlayerAnnouncements
{
    public void UpdateAnnouncements() { }
}
