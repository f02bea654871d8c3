namespace Kelvarn.Service.Battles;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Base;
using Kelvarn.Service.Scripts;
using Miravoll.Utility;

/// <summary>The squads of people whom the service plays: as strong as their gates, under the heroes who lead them.</summary>
static class Warbands
{
    public static Dictionary<string, BattleArenaSlot> Gather(Turn turn, BattleArenaDefinition arena)
    {
        var (player, tables, now) = turn;
        var level = Math.Max(player.Get<HomeBase>().Levels().GetValueOrDefault("Gate"), 1);
        var random = new QVRandom((int)((player.Key * 31 + now) % int.MaxValue));
        var squad = new Dictionary<string, BattleArenaSlot>();
        foreach (var (key, place) in arena.OffenseSlots)
        {
            if (place.Type != PlatoonSlotType.Hero)
            {
                var troops = tables.Troops.Values.Where(troop => troop.Trainable && troop.BattleSlotType == place.Type).ToList();
                if (troops.Count > 0)
                    squad[key] = new BattleArenaSlot(key, troops[random.Range(0, troops.Count)].TroopName, level) { Count = 1, Tier = 1, Health = 1 };
            }
            else if (squad.Count == 0 && tables.Heroes.Find(player.Get<Command>().Commander.CommanderId) is { } leader)
            {
                squad[key] = new BattleArenaSlot(key, leader.Key, level) { Count = 1, Tier = leader.TierStart, Health = 1, CollectionLevel = 1 };
            }
        }
        return squad;
    }
}
