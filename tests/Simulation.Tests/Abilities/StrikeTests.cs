namespace Kelvarn.Tests;

using Kelvarn.AI.Events;
using Kelvarn.Definitions;

public class StrikeTests
{
    [Fact]
    public void A_single_attack_aims_strikes_after_its_delay_and_gives_the_weapon_back()
    {
        var battle = new AbilityBattle(
            SpecialAbilityType.SingleAttack, ("damage_multiplier", 3), ("damage_delay", 0.5), ("targeting", "weakest"));
        var enemy = battle.Enemy(x: 35);
        battle.Enemy(Units.Emplacement(), x: 10, z: 40);

        battle.Use();
        battle.Run(0.1f);
        Assert.True(battle.Hero.Weapon.Disabled);
        battle.Run(3);

        Assert.Equal((enemy.Id, 30), Assert.Single(battle.Hits.Select(hit => (hit.Target, hit.Damage))));
        Assert.Equal((1, false), (battle.Uses, battle.Hero.Weapon.Disabled));
    }
}
