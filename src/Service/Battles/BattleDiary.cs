namespace Kelvarn.Service.Battles;

using Kelvarn.Player;
using Kelvarn.Service.Players;

/// <summary>Remembers the last battles of each player.</summary>
static class BattleDiary
{
    const int Remembered = 30;

    public static void Note(this Player player, FoughtBattle battle) =>
        player.Set(new BattleLog([battle, .. player.Get<BattleLog>().Battles.Take(Remembered - 1)]));
}
