namespace Kelvarn.Player;

/// <summary>Who defends the player's places.</summary>
public sealed class PlayerDefense
{
    public void UpdatePlayerDefenses() { }

    /// <summary>The service tells who attacks the player.</summary>
    public void ProcessAttacker(object? data) { }
}
