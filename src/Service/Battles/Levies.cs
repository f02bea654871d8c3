namespace Kelvarn.Service.Battles;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>Squads that players send out.</summary>
static class Levies
{
    /// <summary>When a battle is over that nobody had to interrupt, in milliseconds since 1970.</summary>
    public static long FindEnd(this Tables tables, OpenBattle battle) =>
        battle.StartTime + tables.GameConfig.Get(GameConfigKey.max_battle_time, absent: 0) * 1000L;

    /// <param name="heroes">Their ids by their places.</param>
    /// <param name="troops">Each with its level and tier.</param>
    /// <param name="areLent">The troops aren't the player's own.</param>
    /// <returns>Why these can't fight there.</returns>
    public static Refused? FindFault(
        this Turn turn, string arena, IReadOnlyDictionary<string, string> heroes, IReadOnlyDictionary<string, string> troops,
        bool areLent = false)
    {
        if (heroes.Count == 0 && troops.Count == 0)
            return new Refused("no_army");
        if (turn.Tables.BattleArenas.Find(arena)?.OffenseSlots is not { } places
            || heroes.Keys.Any(place => places.GetValueOrDefault(place)?.Type != PlatoonSlotType.Hero)
            || troops.Keys.Any(place => places.GetValueOrDefault(place) is not { } slot || slot.Type == PlatoonSlotType.Hero))
            return new Refused("unknown_place");
        if (heroes.Values.Distinct().Count() < heroes.Count)
            return new Refused("hero_twice");
        foreach (var id in heroes.Values)
        {
            if (turn.Player.FindHero(id) is not { } hero)
                return new Refused("unknown_hero");
            if (!HeroDamageStateDefinition.CanFight(turn.Tables, hero.Health))
                return new Refused("hero_damaged");
            if (!turn.IsFree(hero))
                return new Refused("hero_busy");
        }
        var hired = turn.Player.Get<HiredTroops>().Troops;
        // Those who fight already are counted until they are lost.
        var fighting = turn.Player.Get<OpenBattles>().Battles.Values
            .Where(battle => !battle.IsLent).SelectMany(battle => battle.Platoons.Values).ToList();
        return !areLent && troops.Values.CountBy(troop => troop)
            .Any(troop => hired.GetValueOrDefault(troop.Key) - fighting.Count(other => other == troop.Key) < troop.Value)
            ? new Refused("not_enough_troops")
            : null;
    }

    /// <summary>Troops leave the player's base for good.</summary>
    public static void Spend(this Turn turn, IEnumerable<string> troops)
    {
        var hired = turn.Player.Get<HiredTroops>();
        var left = hired.Troops;
        foreach (var troop in troops)
            left = left.GetValueOrDefault(troop) > 1 ? left.With(troop, left[troop] - 1) : left.Without(troop);
        turn.Player.Set(hired with { Troops = left });
    }
}
