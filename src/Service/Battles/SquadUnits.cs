namespace Kelvarn.Service.Battles;

using Kelvarn.Battle;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Missions;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>Armies as documents tell of them, and as the rules have them. Both know everybody by his place.</summary>
static class SquadUnits
{
    /// <summary>By what fighters fight in the player's battles, after all that he has achieved.</summary>
    public static ArmyRules GetArmyRules(this Turn turn) => ArmyRules.For(
        turn.Tables, turn.Player.GetCount, name => turn.Player.Get<ReachedObjectives>().All?.GetValueOrDefault(name)?.IsCollected == true);

    /// <param name="heroes">The ids of the player's heroes.</param>
    public static Dictionary<string, SquadUnit> DescribeHeroes(this Player player, Tables tables, IReadOnlyDictionary<string, string> heroes) => heroes
        .Select(hero => (Place: hero.Key, Hero: player.FindHero(hero.Value)))
        .Where(hero => hero.Hero is not null)
        .ToDictionary(hero => hero.Place, hero => new SquadUnit(
            hero.Hero!.Type, HeroTraining.GetLevel(tables, hero.Hero.XP), 1, hero.Hero.Tier, hero.Hero.Health, hero.Hero.Collection));

    /// <param name="troops">Each with its level and tier.</param>
    public static Dictionary<string, SquadUnit> DescribeTroops(IReadOnlyDictionary<string, string> troops) => troops.ToDictionary(troop => troop.Key, troop =>
    {
        var (name, level, tier) = TroopKey.Parse(troop.Value);
        return new SquadUnit(name, level, 1, tier);
    });

    public static Dictionary<string, BattleArenaSlot> ToArmy(this IEnumerable<KeyValuePair<string, SquadUnit>> units) => units.ToDictionary(
        unit => unit.Key,
        unit => new BattleArenaSlot(unit.Key, unit.Value.Type, unit.Value.Level)
        {
            Count = unit.Value.Count,
            Tier = unit.Value.Tier,
            Health = unit.Value.Health,
            CollectionLevel = unit.Value.Collection?.Level ?? 0,
            Parts = unit.Value.Collection?.Parts,
        });

    /// <summary>Those of people and of the computer, who have no sets of parts.</summary>
    public static Dictionary<string, SquadUnit> ToUnits(this IEnumerable<KeyValuePair<string, BattleArenaSlot>> army) => army.ToDictionary(
        unit => unit.Key,
        unit => new SquadUnit(
            unit.Value.Type, unit.Value.Level, Math.Max(unit.Value.Count, 1), unit.Value.Tier, unit.Value.Health,
            unit.Value.IsHero() ? HeroCollection.GetDefaultHeroCollection(1) : null));
}
