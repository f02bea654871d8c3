/*
 * Checks how a building takes damage and where it can be hit. Build spawns one through the command
 * queue and looks it up as a target, and Hit damages it directly, without a missile.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.AI;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;

public class BuildingTests
{
    readonly TestBattle battle = new();

    [Fact]
    public void A_building_falls_once_and_keeps_its_ground_until_it_is_cleared()
    {
        var building = Build("Fortification");

        // The first hit leaves 40 of 100. The second takes only those 40 from the building but is
        // credited to the shooter as 90, and the third reports nothing. Skip(1) passes over the
        // event that precedes the hits.
        Hit(building, 60);
        Hit(building, 90);
        Hit(building, 90);
        battle.Run(1);

        Assert.Equal(
            [
                new BuildingDamaged(building.Id, 40, 0.4f, 60),
                new DamageDealt(AIGuid.Default, 60),
                new BuildingDamaged(building.Id, 0, 0, 40),
                new DamageDealt(AIGuid.Default, 90),
                new BuildingDestroyed(building.Id),
            ],
            battle.Events.Skip(1));
    }

    [Theory]
    [InlineData("Fortification", 2)]
    [InlineData("Gate", 1)]
    public void Only_the_door_of_a_gate_can_be_hit(string category, float radius)
    {
        var building = Build(category);

        Assert.Equal(radius, building.Radius);
        // The position is the middle of the ground: 10 + 4 / 2 = 12 and 20 + 2 / 2 = 21.
        Assert.Equal(new Vector3(12, 0, 21), building.Position);
    }

    ITarget Build(string category)
    {
        var id = battle.Battle.Battlefield.NextId();
        battle.Battle.QueueCommand(new SpawnBuilding(id, 10, 20, 4, 2)
        {
            Category = category,
            TargetCategory = TargetableCategory.Fortification,
            Health = 100,
            Role = BattleRole.Defender,
        });
        // The building exists only once a step has carried out the command, so the lookup must
        // follow it.
        battle.Run(0);
        return battle.Battle.BattleSim.TargetLocator.FindTargetById(id)!;
    }

    static void Hit(ITarget building, float amount) => ((IDamageable)building).Damage(new Damage(
        amount, AIGuid.Default, Vector3.UnitZ, DamageCause.Bullet, DamageCategory.Missile, DamageType.SimpleDamage, false, 1));
}
