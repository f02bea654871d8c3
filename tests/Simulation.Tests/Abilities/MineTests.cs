/*
 * Lays mines between the hero and an enemy and checks when they go off and how hard they hit. Lay
 * uses the ability and hands the mine it announces back to the battle as a command; the tests then
 * run the clock and read hits and events.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI.Abilities;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.Definitions;

public class MineTests
{
    static readonly (string, object?)[] row =
    [
        ("damage_multiplier", 2), ("expired_damage_multiplier", 1), ("scan_radius", 1), ("damage_radius", 4),
        ("expired_scan_radius", 9), ("expiration_time", 2), ("lane_distance_modifier", 0.5), ("horizontal_position_a", 25),
    ];

    readonly AbilityBattle battle = new(SpecialAbilityType.TrapAbility, row);

    [Theory]
    // Halfway to the enemy it lies 2.5 cells before it: too far to be set off, near enough to hit.
    [InlineData(15, 10)]
    [InlineData(12, 20)]
    [InlineData(25, 0)]
    public void A_mine_goes_off_once_under_an_enemy_or_weaker_when_its_time_is_over(int enemyZ, float damage)
    {
        // An enemy at 12 has the mine 1 cell away, within scan_radius, for 20. At 25 it is 7.5
        // away, beyond damage_radius, so the mine is used up without a hit.
        battle.Enemy(z: enemyZ);

        Lay();
        battle.Run(3);

        Assert.Equal(damage > 0 ? [damage] : [], battle.Hits.Select(hit => hit.Damage));
        Assert.Single(battle.Events.OfType<SpecialEntityUsed>());
    }

    [Fact]
    public void A_new_row_makes_the_last_one_go_off_first()
    {
        battle.Enemy();
        Lay();
        battle.Run(1);

        Lay();
        // Barely a second of the first mine's two has passed, so its 20 comes from being replaced
        // and not from its time running out.
        Assert.Equal([20], battle.Hits.Select(hit => hit.Damage));
        battle.Run(3);

        Assert.Equal([20, 10], battle.Hits.Select(hit => hit.Damage));
        Assert.Equal(2, battle.Events.OfType<SpecialEntityUsed>().Count());
    }

    void Lay()
    {
        battle.Use();
        battle.Run(0.04f);
        // The ability merely announces the mine, and it lies in the battle once the command below
        // is carried out. Last is needed because events of earlier mines stay in the list.
        var laid = battle.Events.OfType<SpecialEntityFired>().Last();
        Assert.Equal(25, ((RadialTrapData)laid.EntityData).Position.X);
        battle.Battle.QueueCommand(
            new AddSpecialEntity(laid.EntityId, laid.OwnerId, laid.EntityData.EntityType, laid.EntityData));
    }
}
