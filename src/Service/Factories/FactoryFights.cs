namespace Kelvarn.Service.Factories;

using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service.Battles;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>Has squads fight for a war factory, and tells those who play how it went.</summary>
sealed class FactoryFights(Raids raids, BattleReports reports) : IPart
{
    /// <param name="army">The attacker's.</param>
    /// <param name="owner">Whose squad defends it; nobody for the computer's guards.</param>
    /// <returns>Whether the attacker wins, and the health of his heroes by their places.</returns>
    public (bool Wins, IReadOnlyDictionary<string, float> Heroes) Fight(
        Turn turn, Factory factory, IReadOnlyDictionary<string, BattleArenaSlot> army, Player? owner, Target target)
    {
        var (player, tables, now) = turn;
        var (arena, rules, bonuses) = (tables.BattleArenas.Find(target.Arena)!, turn.GetArmyRules(), turn.GetBonuses());
        var (wins, health) = Umpire.Decide(rules, $"{factory.Site.Key} {player.Key} {now}", army, bonuses, target);
        var fought = new FoughtBattle(
            owner is null ? OpenBattle.Camp : OpenBattle.Base,
            wins ? SettledBattle.Win : SettledBattle.Lose,
            FoughtBattle.Attack,
            army.Values.Where(unit => unit.IsHero()).ToDictionary(hero => hero.Type, hero => hero.Level),
            [.. army.Values.Where(unit => !unit.IsHero()).Select(troop => new TroopKey(troop.Type, troop.Level, troop.Tier).ToString())],
            now,
            factory.Site.Place.X,
            factory.Site.Place.Y,
            LineUp.Place(rules, arena.OffenseSlots, army, bonuses).Power,
            LineUp.Place(rules, arena.DefenseSlots, target.Defenders, target.Bonuses).Power,
            target.Key,
            EnemyLevel: target.Level);
        var armies = new Armies(army, target.Defenders);
        if (owner is null)
        {
            Tell(player, fought, armies);
            return (wins, health);
        }
        Tell(player, raids.Meet(fought, owner, new Loot()), armies);
        Tell(owner, raids.Meet(
            fought with { Entry = FoughtBattle.Defence, Result = wins ? SettledBattle.Lose : SettledBattle.Win }, player, new Loot()), armies);
        return (wins, health);
    }

    void Tell(Player reader, FoughtBattle battle, Armies armies)
    {
        reader.Note(battle);
        reports.Send(reader, battle, armies, site: NodeOnMap.WarFactory);
    }
}
