namespace Kelvarn.Player;

/// <summary>How much money the player has spent.</summary>
public sealed class PlayerIAPData
{
    public void UpdateIAPData() { }
}
