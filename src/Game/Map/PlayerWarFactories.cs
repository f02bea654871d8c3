namespace Kelvarn.Player;

/// <summary>The war factories that the player's alliance fights for.</summary>
public sealed class PlayerWarFactories
{
    public void UpdatePlayerWarFactories() { }
}
