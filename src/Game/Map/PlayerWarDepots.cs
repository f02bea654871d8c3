namespace Kelvarn.Player;

/// <summary>The war depots that the player's alliance holds.</summary>
public sealed class PlayerWarDepots
{
    public void UpdateWarDepots() { }

    /// <summary>Asks for news of them from time to time; called every frame.</summary>
    public void Update() { }
}
