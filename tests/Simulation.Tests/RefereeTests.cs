/*
 * Plays whole battles under a referee and checks the result, the clock, pauses and hero abilities.
 * Begin sets up a battle with at most one platoon on each side, 40 cells apart, and Run advances
 * it by a number of seconds. The referee reports each event to the list of the test battle, from
 * which the tests count abilities and hits and pick out platoons. As the platoons are known only
 * through these events, Begin must come before any look at the list.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.AI;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Definitions;

public class RefereeTests
{
    readonly TestBattle battle = new(play: false);

    [Fact]
    public void An_attacker_without_time_has_lost()
    {
        var referee = Begin(Units.Emplacement(), Units.Emplacement(), seconds: 5);

        while (referee.Result is null)
            referee.Step(TestBattle.Step);

        Assert.Equal(BattleResult.AttackerLoses, referee.Result);
        Assert.Equal(5, referee.Time, 0.05f);
    }

    /// <summary>
    /// The result is read without a single step, so Begin itself has to notice that a side is
    /// empty.
    /// </summary>
    [Fact]
    public void Nobody_to_fight_is_a_victory() =>
        Assert.Equal(BattleResult.AttackerWins, Begin(Units.Infantry(), defender: null).Result);

    [Fact]
    public void A_hero_uses_its_ability_whenever_it_is_charged()
    {
        var referee = Begin(Units.Hero(chargeRequired: 20, chargePerSecond: 10), Units.Emplacement());

        Run(referee, 7);

        // Charging takes 20 / 10 = 2 s and starts again after each use, so 7 s hold uses at about
        // 2, 4 and 6 s.
        Assert.Equal(3, battle.Events.OfType<SpecialAbilityUsed>().Count());
    }

    [Fact]
    public void A_side_that_waits_for_orders_uses_what_is_ready_once_it_no_longer_waits()
    {
        var referee = Begin(Units.Hero(chargeRequired: 20, chargePerSecond: 10), Units.Emplacement());
        referee.SwitchAutomatic(BattleRole.Attacker, isOn: false);
        Run(referee, 5);
        Assert.Empty(battle.Events.OfType<SpecialAbilityUsed>());

        referee.SwitchAutomatic(BattleRole.Attacker, isOn: true);
        Run(referee, 0.1f);

        // Five seconds would have filled the charge two and a half times, but only one use may
        // follow: charge beyond the full amount is not saved up.
        Assert.Single(battle.Events.OfType<SpecialAbilityUsed>());
    }

    [Fact]
    public void Whoever_retreats_has_lost()
    {
        var referee = Begin(Units.Emplacement(), Units.Emplacement());

        referee.Retreat();
        // Exactly one step, which is all a retreat may take to decide the battle.
        Run(referee, TestBattle.Step);

        Assert.Equal(BattleResult.AttackerLoses, referee.Result);
    }

    [Fact]
    public void A_pause_stops_the_armies_and_the_clock()
    {
        var referee = Begin(Units.Infantry(), Units.Infantry());
        Run(referee, 1);
        var walker = battle.Events.OfType<PlatoonSpawned>().First().Platoon;

        referee.Pause();
        Run(referee, 0.1f);
        // Read a little after the pause began, so the comparison covers the 2 s that follow.
        var place = walker.Position;
        Run(referee, 2);
        Assert.Equal((place, 1), (walker.Position, MathF.Round(referee.Time, 2)));

        referee.Resume();
        Run(referee, 1);
        Assert.NotEqual(place, walker.Position);
        // One second before the pause and one after it; the 2.1 s in between must not count.
        Assert.Equal(2, referee.Time, 0.01f);
    }

    [Fact]
    public void Whoever_walks_is_seen_all_the_way_between_two_steps()
    {
        var referee = Begin(Units.Infantry(), Units.Infantry());
        Run(referee, 1);
        var walker = battle.Events.OfType<PlatoonSpawned>().First().Platoon;
        var start = walker.Position;

        // One call at speed 4 covers four steps of the battle. PositionAt takes the share of that
        // call, from 0 at its start to 1 at its end, so 0.25 is the end of the first of the four
        // steps, 0.04 cells on.
        referee.Step(TestBattle.Step, speed: 4);

        Assert.Equal((start, walker.Position), (walker.PositionAt(0), walker.PositionAt(1)));
        Assert.Equal(0.04f, Vector3.Distance(start, walker.PositionAt(0.25f)), 0.001f);
    }

    [Fact]
    public void Called_troops_stand_beside_their_hero_and_fall_when_their_time_is_over_whatever_protects_them()
    {
        var referee = Begin(
            Units.Hero(chargeRequired: 20, chargePerSecond: 10),
            Units.Emplacement(),
            ability: AbilityBattle.Row(
                SpecialAbilityType.TroopSpawn,
                ("troop_key", "Scout"), ("troop_amount", 3), ("x_offset", 4), ("y_offset", 2), ("max_time", 1)));
        // Switched off so that the troops come when the test asks for them and not as soon as the
        // charge is full.
        referee.SwitchAutomatic(BattleRole.Attacker, isOn: false);
        Run(referee, 4);
        // The hero is the platoon whose spawning carries an ability timer.
        var hero = battle.Events.OfType<PlatoonSpawned>().First(spawned => spawned.AbilityTimer is not null).Platoon;
        var (x, z) = ((int)hero.Position.X, (int)hero.Position.Z);

        referee.UseAbility(hero.PlatoonId);
        // The troops do not appear within UseAbility itself, so a few steps have to pass before
        // they can be found by their spawner.
        Run(referee, 0.06f);
        var troops = battle.Events.OfType<PlatoonSpawned>()
            .Select(spawned => (PlatoonEntity)spawned.Platoon).Where(platoon => platoon.Spawner == hero.PlatoonId).ToList();
        // Three troops at a distance of 4 begin 3 × 4 / 2 = 6 to the left of the hero and go on in
        // steps of 4: −6, −2 and +2.
        Assert.Equal([x - 6, x - 2, x + 2], troops.Select(troop => (int)MathF.Round(troop.Position.X)));
        Assert.All(troops, troop => Assert.Equal((z + 2, BattleRole.Attacker), ((int)MathF.Round(troop.Position.Z), troop.Role)));
        // Either buff would save its platoon from a hit; the end of max_time must kill regardless.
        // The third troop has no protection, for comparison.
        troops[0].Buff(BuffType.Invincible, 1, troops[0].Id);
        troops[1].Buff(BuffType.ProtectionPercent, 1, troops[1].Id);
        Run(referee, 1);

        Assert.All(troops, troop => Assert.True(troop.IsDead));
    }

    [Fact]
    public void Laid_mines_go_off_under_the_enemy()
    {
        var referee = Begin(
            Units.Hero(chargeRequired: 20, chargePerSecond: 10),
            Units.Emplacement(),
            ability: AbilityBattle.Row(
                SpecialAbilityType.TrapAbility,
                ("damage_multiplier", 2), ("scan_radius", 1), ("damage_radius", 3), ("expiration_time", 10),
                ("lane_distance_modifier", 1), ("horizontal_position_1", 25), ("horizontal_position_2", 5)));

        // The charge is full after 2 s and again after 4, so the mines are laid once. They last 10
        // s and cannot expire within the test.
        Run(referee, 3);

        // The enemy stands at x = 25, where one mine lies; the other at x = 5 is far out of its
        // radius of 3. So there is one hit, of 10 doubled by the multiplier.
        var hit = Assert.Single(battle.Events.OfType<PlatoonDamagedEvent>());
        Assert.Equal((20, DamageCause.Trap), (hit.Damage, hit.DamageCause));
        Assert.Single(battle.Events.OfType<SpecialEntityUsed>());
    }

    static void Run(Referee referee, float seconds)
    {
        // Starting half a step late rounds the number of steps to the nearest whole one, so that
        // summed rounding errors can't add or drop a step.
        for (var time = TestBattle.Step / 2; time < seconds; time += TestBattle.Step)
            referee.Step(TestBattle.Step);
    }

    Referee Begin(PlatoonData attacker, PlatoonData? defender, float seconds = 60, object? ability = null)
    {
        var rules = new ArmyRules(ArmyTests.Rows(
            ("specialAbilities", Tuning.Map(("test", ability ?? Tuning.Map(("type", "none")))))));
        // The watcher has to be set before Place and Begin, or the spawning of the platoons would
        // be missing from the events.
        var referee = new Referee(battle.Battle, rules, seconds) { Watcher = battle.Events.Add };
        referee.Place(LineUp(attacker, z: 5), LineUp(defender, z: 45), []);
        referee.Begin();
        return referee;
    }

    /// <summary>
    /// The position is found by the same key as the platoon. Without a platoon the position
    /// remains, and the side is simply empty.
    /// </summary>
    static LineUp LineUp(PlatoonData? platoon, int z) => new(
        new Dictionary<string, PlatoonData>(),
        platoon is null ? new Dictionary<string, PlatoonData>() : new() { ["slot"] = platoon },
        new Dictionary<string, Vector3> { ["slot"] = new(25, 0, z) });
}
