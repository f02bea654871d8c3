/*
 * Checks that a battle can be repeated from the orders given in it. Fight runs a battle to its end
 * and returns its events as text, together with the orders the referee has kept. The first run is
 * steered by Play; the second gets only the kept orders, sent through JSON, and may run at another
 * speed. Both lists of events must be equal, so anything in the battle that depends on chance or
 * on the number of calls breaks this test.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using System.Text.Json;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Definitions;

/// <summary>Two heroes lay mines, while the attacker's player takes part in the battle.</summary>
public class OrderTests
{
    static readonly ArmyRules rules = new(ArmyTests.Rows(("specialAbilities", Tuning.Map(("test", AbilityBattle.Row(
        SpecialAbilityType.TrapAbility,
        ("damage_multiplier", 2), ("scan_radius", 1), ("damage_radius", 3), ("expiration_time", 3),
        ("lane_distance_modifier", 1), ("horizontal_position_1", 25), ("horizontal_position_2", 22)))))));

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    public void Kept_orders_make_the_same_battle_again_however_fast_it_is_seen(int speed)
    {
        var (course, orders) = Fight(speed: 1, [], isPlayed: true);
        // Makes sure that both of the player's orders to use the ability took effect; otherwise
        // two battles without them could agree and prove little.
        Assert.Equal(2, course.Count(happened => happened.StartsWith("[SpecialAbilityUsed] - [Owner = [AIGuid] Guid=0]", StringComparison.Ordinal)));

        var kept = JsonSerializer.Deserialize<List<BattleOrder>>(JsonSerializer.Serialize(orders))!;

        Assert.Equal(course, Fight(speed, kept, isPlayed: false).Course);
    }

    /// <summary>His heroes wait for his word, he pauses, and he shoots.</summary>
    static void Play(Referee referee, int step, AIGuid hero, AIGuid enemy)
    {
        // Steps count calls, paused ones included. Shots fall on 450, 500 and so on: 400 is
        // excluded by the comparison, and 601 is no multiple of 50, so no case hides another.
        switch (step)
        {
            case 0:
                referee.SwitchAutomatic(BattleRole.Attacker, isOn: false);
                break;
            case 203 or 601:
                referee.UseAbility(hero);
                break;
            case 301:
                referee.Pause();
                break;
            case 350:
                referee.Resume();
                break;
            case > 400 when step % 50 == 0:
                referee.Shoot(enemy, 15);
                break;
        }
    }

    static (List<string> Course, IReadOnlyList<BattleOrder> Orders) Fight(
        int speed, IReadOnlyList<BattleOrder> orders, bool isPlayed)
    {
        List<string> course = [];
        List<AIGuid> heroes = [];
        var isOver = false;
        // The watcher is set before Place and Begin, because the heroes appear in these calls and
        // the loop needs both ids at its first step. The limit of 60 seconds makes sure that the
        // loop ends.
        var referee = new Referee(new TestBattle(play: false).Battle, rules, seconds: 60) { Watcher = Follow, Orders = orders };
        referee.Place(LineUp(z: 10), LineUp(z: 35), []);
        referee.Begin();
        for (var step = 0; !isOver; step++)
        {
            if (isPlayed)
                Play(referee, step, heroes[0], heroes[1]);
            referee.Step(TestBattle.Step, speed);
        }
        return (course, referee.Orders);

        void Follow(AIEvent happened)
        {
            // Set before the event is recorded, so the finish itself and whatever follows it stay
            // out of the course.
            isOver |= happened is BattleFinished;
            // At once: what an event tells of goes on changing.
            if (!isOver)
                course.Add(happened.ToString());
            // The attacker is placed first, so heroes[0] is the player's hero and heroes[1] the
            // enemy.
            if (happened is PlatoonSpawned spawned)
                heroes.Add(spawned.Platoon.PlatoonId);
        }
    }

    static LineUp LineUp(int z) => new(
        new Dictionary<string, PlatoonData> { ["slot"] = Units.Hero(health: 300, chargeRequired: 30) },
        new Dictionary<string, PlatoonData>(),
        new Dictionary<string, Vector3> { ["slot"] = new(25, 0, z) });
}
