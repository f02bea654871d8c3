namespace Kelvarn.Player;

/// <summary>The battles that the player has fought.</summary>
public sealed class PlayerBattleLog
{
    public void UpdateBattleLog() { }
}
