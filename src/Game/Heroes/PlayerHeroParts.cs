namespace Kelvarn.Heroes;

/// <summary>The parts that the player has for his heroes.</summary>
public sealed class PlayerHeroParts
{
    public void UpdateHeroParts() { }
}
