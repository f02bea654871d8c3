namespace Kelvarn.Player;

/// <summary>The gifts that wait for the player in his alliance.</summary>
public sealed class PlayerGuildGifts
{
    public void UpdatePlayerGuildGift() { }
}
