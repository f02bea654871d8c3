/*
 * Checks the rules of the battle as a whole: when commands take effect, how it ends, and which way
 * the sides face. Each test builds its own TestBattle, since some need play switched off.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;

public class BattleTests
{
    [Fact]
    public void Commands_wait_for_the_next_step()
    {
        var battle = new TestBattle();
        battle.Battle.QueueCommand(new Retreat());
        // Collecting events does not carry out queued commands, so the list stays empty. Run(0)
        // still performs a step, which does.
        battle.Battle.ProcessEvents(battle.Events.Add);
        Assert.Empty(battle.Events);

        battle.Run(0);

        Assert.Equal([new BattleFinished(BattleEndingReason.PlayerRetreated, BattleResult.AttackerLoses)], battle.Events);
    }

    [Theory]
    [InlineData(true, BattleResult.AttackerWins)]
    [InlineData(false, BattleResult.AttackerLoses)]
    public void A_decided_battle_stands_still(bool attackerWins, BattleResult result)
    {
        var battle = new TestBattle();
        var platoon = battle.Spawn(Units.Infantry(), BattleRole.Attacker, 10, 10);
        battle.Spawn(Units.Infantry(), BattleRole.Defender, 10, 40);
        battle.Run(1);
        // The platoon is still on its way to an enemy that began 30 off, so an unchanged place
        // proves that the ending stopped it.
        var place = platoon.Position;

        battle.Battle.QueueCommand(new FinishBattle(attackerWins));
        battle.Run(1);

        Assert.Equal(new BattleFinished(BattleEndingReason.BattleFinished, result), battle.Events[^1]);
        Assert.Equal(place, platoon.Position);
    }

    [Fact]
    public void The_players_shot_lands_even_while_the_fire_is_ceased()
    {
        var battle = new TestBattle(play: false);
        var target = battle.Spawn(Units.Infantry(), BattleRole.Defender, 10, 30);

        // The missile has 20 to fly at speed 10 and lands after 2 seconds: nothing has happened at
        // 1.9, and by 2.1 the health is 100 - 25 = 75.
        battle.Battle.QueueCommand(new SpawnMissilePlayer(
            10, new Ammo(25), new Vector3(10, 0, 10), Vector3.UnitZ, target, new AIGuid(1000), [], 0, 0));
        battle.Run(1.9f);
        Assert.Equal(100, target.Health);
        battle.Run(0.2f);
        Assert.Equal(75, target.Health);
    }

    [Fact]
    public void The_sides_face_each_other()
    {
        var battle = new TestBattle(play: false);

        Assert.Equal(Vector3.UnitZ, battle.Spawn(Units.Tank(), BattleRole.Attacker, 10, 10).Direction);
        Assert.Equal(-Vector3.UnitZ, battle.Spawn(Units.Tank(), BattleRole.Defender, 10, 40).Direction);
    }
}
