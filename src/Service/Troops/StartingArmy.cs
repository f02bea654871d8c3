namespace Kelvarn.Service.Troops;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;

/// <summary>Gives players the troops that everybody begins with, once, and somebody to defend their base.</summary>
sealed class StartingArmy : IBeginning
{
    const int Each = 3;

    public void Begin(Turn turn)
    {
        turn.SetHomeDefence(turn.GetHomeDefence());
        if (turn.Player.Get<EarlierTroops>().Troops is not null)
        {
            turn.Muster();
            return;
        }
        turn.Player.Set(turn.Player.Get<HiredTroops>() with { Troops = Muster(turn.Tables) });
    }

    /// <summary>Who belongs to it, and how many of each.</summary>
    public static Dictionary<string, int> Muster(Tables tables) => tables.Troops.Values
        .Where(troop => troop.IsStarter)
        .ToDictionary(troop => new TroopKey(troop.TroopName, 1, troop.InitialTier).ToString(), _ => Each);
}
