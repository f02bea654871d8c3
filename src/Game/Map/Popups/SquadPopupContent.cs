namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.Troops;

/// <summary>Who defends something, and how strong they are beside the best that the player could send.</summary>
public sealed class SquadPopupContent : VerticalLayout
{
    readonly DefenderCards defenders;
    readonly PowerBalance balance;

    public SquadPopupContent()
    {
        Spacing = 10;
        AddChildren(defenders = new DefenderCards(), balance = new PowerBalance());
    }

    public void Load(BattleData battle)
    {
        defenders.Load(battle);
        // A lesson may have lent him an army already.
        balance.Show(battle.OffensePower > 0 ? battle.OffensePower : BestSquad.GetPower(battle), battle.DefensePower);
    }
}
