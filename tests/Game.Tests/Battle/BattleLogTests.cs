/*
 * Sends six hand-made entries to the player's data as a battle log and checks how the log sorts
 * them by opponent and how many it counts as new against a stored time.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Kelvarn.Systems;
using static Tuning;

public sealed class BattleLogTests : HomeGame
{
    [Fact]
    public void The_log_parts_players_from_the_computer_and_counts_the_attacks_since_the_last_look()
    {
        Preferences.Current.SetString("last_battle_log_view_timestamp", "1000");
        Tell(("battle_log", new object[]
        {
            Fought("pvp_generic", "defense", 1000),
            Fought("pvp_generic", "defense", 999),
            Fought("pvp_generic", "attack", 2000),
            Fought("pve_campaign", "attack", 2000),
            Fought("never heard of", "attack", 2000),
            Map(("entry_type", "defense"), ("timestamp", 2000)),
        }));
        var log = Player.PlayerBattleLog;
        // Six entries go in and five come out: of the two without a known type, one is dropped and
        // the other is listed as PVEGenericBattle.
        Assert.Equal(3, log.PvpEntries.Count);
        Assert.Equal([BattleType.PVECampaign, BattleType.PVEGenericBattle], log.PveEntries.Select(entry => entry.BattleType));
        // Four entries are later than 1000, yet the count is 1, so a late time alone does not make
        // an entry new.
        Assert.Equal(1, log.NewBattleLogEntriesCount);

        static object Fought(string type, string entry, long time) =>
            Map(("battle_type", type), ("entry_type", entry), ("timestamp", time));
    }
}
