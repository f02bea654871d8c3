namespace Kelvarn.Battle;

/// <summary>
/// Something that the player told a battle. With the armies, the seed and all orders, the same battle can be fought again.
/// </summary>
/// <param name="Step">How many steps had been fought.</param>
/// <param name="Target">The id of the hero, of the enemy who is shot at, or the side.</param>
/// <param name="Damage">Of a shot.</param>
public sealed record BattleOrder(int Step, BattleOrderType Type, int Target = 0, float Damage = 0);

public enum BattleOrderType
{
    Pause,
    Resume,
    Retreat,
    UseAbility,
    ActivateAbility,
    Shoot,

    /// <summary>The heroes of a side use their abilities as soon as they are charged.</summary>
    UseAll,

    /// <summary>They wait for the player's word.</summary>
    WaitForWord,
}
