namespace Kelvarn.Player;

/// <summary>The offers that the player has seen.</summary>
public sealed class PlayerPromoBanners
{
    public void UpdatePromoBanners() { }
}
