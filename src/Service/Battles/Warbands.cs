namespace Kelvarn.Service.Battles;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Base;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Miravoll.Utility;

/// <summary>The squads of people whom the service plays: as strong as their gates, under the heroes who lead them.</summary>
static class Warbands
{
    /// <summary>After so many levels one more hero comes along, and all are of the next tier, up to the last that research opens.</summary>
    const int TierLevels = 4, LastTier = 5;

    public static int LevelOf(Player player) => Math.Max(player.Get<HomeBase>().Levels().GetValueOrDefault("Gate"), 1);

    /// <summary>What he has of a kind of troop: never better than one that is asked for.</summary>
    public static TroopKey FindTroop(Player player, TroopKey wanted) => wanted with
    {
        Level = Math.Min(wanted.Level, LevelOf(player)),
        Tier = Math.Min(wanted.Tier, TierAt(LevelOf(player))),
    };

    /// <param name="level">Below his gate's for a squad that isn't his best.</param>
    public static Dictionary<string, BattleArenaSlot> Gather(Turn turn, BattleArenaDefinition arena, int? level = null)
    {
        var (player, tables, now) = turn;
        var reached = level ?? LevelOf(player);
        var tier = TierAt(reached);
        var random = new QVRandom((int)((player.Key * 31 + now) % int.MaxValue));
        var heroes = FindHeroes(tables);
        var next = FindLeader(player, tables);
        var squad = new Dictionary<string, BattleArenaSlot>();
        foreach (var (key, place) in arena.OffenseSlots)
        {
            if (place.Type != PlatoonSlotType.Hero)
            {
                var troops = tables.Troops.Values.Where(troop => troop.Trainable && troop.BattleSlotType == place.Type).ToList();
                if (troops.Count > 0)
                    squad[key] = new BattleArenaSlot(key, troops[random.Range(0, troops.Count)].TroopName, reached) { Count = 1, Tier = tier, Health = 1 };
            }
            else if (next is not null && squad.Values.Count(unit => unit.IsHero()) < tier)
            {
                squad[key] = new BattleArenaSlot(key, next.Key, reached) { Count = 1, Tier = Math.Max(next.TierStart, tier), Health = 1, CollectionLevel = 1 };
                heroes.Remove(next);
                next = heroes.Count > 0 ? heroes[random.Range(0, heroes.Count)] : null;
            }
        }
        return squad;
    }

    /// <summary>Who leads his squads away from home. Heroes who only defend gates stay there, and another one goes, always the same.</summary>
    public static HeroDefinition? FindLeader(Player player, Tables tables)
    {
        var (leader, heroes) = (tables.Heroes.Find(player.Get<Command>().Commander.CommanderId), FindHeroes(tables));
        return leader is { DefenseOnly: true } && heroes.Count > 0 ? heroes[(int)(player.Key % heroes.Count)] : leader;
    }

    /// <summary>Those whom one can own.</summary>
    static List<HeroDefinition> FindHeroes(Tables tables) => [.. tables.Heroes.Collectible.Values.Where(hero => !hero.DefenseOnly)];

    static int TierAt(int level) => Math.Min(1 + level / TierLevels, LastTier);
}
