/*
 * Checks the tuning tables by letting units and buildings made from them meet on real fields. Each
 * battle is a Referee on an open field: line-ups are placed, Begin starts it, and Step moves it on
 * until something is decided. Stand builds the line-up of one unit, and Hurts uses two of them for
 * a duel.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.Battle;

/// <summary>The units of the tables on a field of battle.</summary>
public sealed class ArmyTests
{
    /// <summary>
    /// Shared by all units here, so it has to stay empty.
    /// </summary>
    static readonly Dictionary<string, float> noBonuses = [];
    static readonly ArmyRules rules = new(TuningTests.Load());

    [Fact]
    public void Every_unit_finds_its_way_to_an_enemy_and_hurts_it()
    {
        var troops = rules.Tables.Troops.Keys
            .Select(troop => PlatoonData.FromTroopName(rules, troop, 1, 1, 1, 1, noBonuses)!);
        var heroes = rules.Tables.Heroes.Keys
            .Select(hero => PlatoonData.FromHeroKey(rules, hero, 1, 1, 0, null, 1, 1, noBonuses));
        // Compares names instead of a flag, so that a failure lists the units that did no damage.
        Assert.Empty(troops.Concat(heroes).Where(unit => !Hurts(unit)).Select(unit => unit.Name));
    }

    /// <summary>Whoever decides a battle unseen would otherwise let armies win that the player sees before standing bunkers.</summary>
    [Fact]
    public void A_field_is_not_won_before_all_buildings_of_its_defence_have_fallen()
    {
        Assert.All(rules.Tables.Battles.Values, defence =>
        {
            var field = rules.OpenField(50, 50);
            var buildings = Fortifications.RaiseAll(
                rules.Tables, rules.Tables.BattleArenas.Get(defence.Arena)!, defence.DefenseBuildings, field.Battlefield.NextId);
            Assert.Equal(defence.DefenseBuildings.Count, buildings.Count);
            var referee = new Referee(field, rules, 60);
            var attacker = PlatoonData.FromTroopName(rules, "Sentry", 1, 1, 1, 1, noBonuses)!;
            Dictionary<string, PlatoonData> nobody = [];
            referee.Place(Stand(attacker, 5), new LineUp(nobody, nobody, new Dictionary<string, Vector3>()), buildings);
            referee.Begin();
            // The defence has no platoons here, so only its buildings can keep the battle open
            // right after Begin.
            Assert.Null(referee.Result);
        });
    }

    [Fact]
    public void No_hero_whom_players_win_over_fights_for_the_militia()
    {
        var leaders = rules.Tables.PveGeneric.Values.Where(camp => camp.Faction == "NewMilitia")
            .SelectMany(camp => rules.Tables.BattleVariations.Get(camp.Layout)!.DefenseSlots.Values).SelectMany(slot => slot.Types)
            .Where(rules.Tables.Heroes.ContainsKey).Distinct();
        // The exact list also fails if the camps name no hero at all, which an empty search would
        // otherwise hide.
        Assert.Equal(["Hero-NewMilitiaSoldier"], leaders);
    }

    /// <summary>Against a gun that stands still, as far away as armies are at first.</summary>
    static bool Hurts(PlatoonData unit)
    {
        // Set by the Watcher and never cleared. Only damage above zero from the damager with id 1
        // counts, so hits by the enemy don't. The unit starts 22 cells away from the enemy, or 8
        // if it is stationary, as it can't come closer.
        var hurts = false;
        var enemy = PlatoonData.FromTroopName(rules, "Sentry", 1, 1, 1, 1, noBonuses)!;
        var referee = new Referee(rules.OpenField(50, 50), rules, 60)
        {
            Watcher = happened => hurts |= happened is DamageDealt { Damage: > 0 } dealt && dealt.DamagerId.Value == 1,
        };
        // The defender is placed first.
        referee.Place(Stand(unit, unit.PlatoonMetaData.StationaryTroop ? 25 : 11), Stand(enemy, 33), []);
        referee.Begin();
        while (!hurts && referee.Result is null)
            referee.Step(0.02f);
        return hurts;
    }

    /// <summary>
    /// Unit and position must have the same key. X is 25, the middle of a field 50 wide.
    /// </summary>
    static LineUp Stand(PlatoonData unit, int z) => new(
        new Dictionary<string, PlatoonData>(),
        new Dictionary<string, PlatoonData> { ["slot"] = unit },
        new Dictionary<string, Vector3> { ["slot"] = new(25, 0, z) });
}
