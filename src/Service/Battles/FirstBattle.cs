namespace Kelvarn.Service.Battles;

using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>
/// The battle to which the main lesson leads a new player. He fights it with an army that is lent to him: it costs him nothing, and
/// whoever loses it or leaves it can begin again.
/// </summary>
static class FirstBattle
{
    const string Lesson = "tutorial_main", Mission = "campaign_1_1";

    public static bool HasWonFirstBattle(this Player player) => player.GetCount(Mission) > 0;

    /// <summary>Only until it is won, only to those who are still being led, and nobody else than the lesson names.</summary>
    /// <param name="troops">Each with its level and tier.</param>
    public static bool Lends(this Turn turn, string mission, IEnumerable<string> troops)
    {
        if (mission != Mission || turn.Player.HasWonFirstBattle()
            || turn.Player.Get<HeardLessons>().All?.GetValueOrDefault(Lesson)?.IsCompleted == true)
            return false;
        var lent = turn.Tables.TutorialStates.GetArmies(turn.Tables.Tutorials.Find(Lesson)?.DataKey ?? "")
            .SelectMany(army => army.FrontTroops.Concat(army.SupportTroops))
            .Select(troop => new TroopKey(troop.Key, troop.Level, troop.Tier).ToString())
            .ToHashSet();
        return troops.All(lent.Contains);
    }

    /// <summary>Heroes who fought beside the player's own in such a battle, by their places. He doesn't have them yet.</summary>
    public static Dictionary<string, SquadUnit> DescribeLent(this Turn turn, OpenBattle battle, string arena)
    {
        var tables = turn.Tables;
        var heroes = tables.TutorialStates.GetArmies(tables.Tutorials.Find(Lesson)?.DataKey ?? "").FirstOrDefault(army => army.Heroes.Count > 0)?.Heroes;
        var places = tables.BattleArenas.Find(arena)?.OffenseSlots.Where(slot => slot.Value.Type == PlatoonSlotType.Hero).Select(slot => slot.Key);
        return (places ?? []).Zip(heroes ?? [])
            .Where(hero => !battle.Heroes.ContainsKey(hero.First))
            .ToDictionary(hero => hero.First, hero => new SquadUnit(hero.Second, 1, 1, 1, 1, HeroCollection.GetDefaultHeroCollection(1)));
    }
}
