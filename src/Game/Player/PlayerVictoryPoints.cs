namespace Kelvarn.VictoryPoints;

using Kelvarn.Player;
using Quorvel.App;

/// <summary>The medals that the player has won.</summary>
public sealed class PlayerVictoryPoints
{
    public int VictoryPoints { get; private set; }

    public void UpdatePlayerVictoryPoints() => VictoryPoints = Manager.LocalPlayer.Read<Strength>().Medals;
}
