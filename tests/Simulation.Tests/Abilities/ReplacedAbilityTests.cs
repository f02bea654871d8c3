/*
 * Checks that an ability cut short by the hero's next one leaves no trace on the hero, an ally or
 * an enemy hero. The state of all three is recorded before the first ability, must differ while it
 * works, and must be the same again once Heal has replaced it.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

public class ReplacedAbilityTests
{
    // Each kind reads its own.
    static readonly (string, object?)[] numbers =
    [
        ("duration", 9), ("maximium_duration", 9), ("maximum_duration", 9), ("shield_duration", 9), ("phase_1_duration", 9),
        ("slow_duration", 9), ("stun_seconds", 9), ("base_percent", 0.5), ("damage_blocked_percent", 0.5),
        ("phase_1_shield", 0.5), ("slow_percent", 0.5), ("base_stun", 1), ("damage_multiplier", 1), ("self", true),
        ("targets", 1), ("target_count", 1), ("targeting_type", "weakest"),
    ];

    [Theory]
    [InlineData(SpecialAbilityType.DamageBuff)]
    [InlineData(SpecialAbilityType.Relentless)]
    [InlineData(SpecialAbilityType.Shield)]
    [InlineData(SpecialAbilityType.Defender)]
    [InlineData(SpecialAbilityType.ChargingPhalanx)]
    [InlineData(SpecialAbilityType.DesertGuardian)]
    [InlineData(SpecialAbilityType.AttackSpeedDebuff)]
    [InlineData(SpecialAbilityType.CrowdControl)]
    [InlineData(SpecialAbilityType.Smoke)]
    [InlineData(SpecialAbilityType.FrostMissiles)]
    [InlineData(SpecialAbilityType.ScumSlinger)]
    public void Nobody_keeps_anything_of_an_ability_that_the_heros_next_one_replaces(string kind)
    {
        // The durations of 9 seconds outlast the test, so whatever is undone was undone by the
        // replacement and not by time.
        var battle = new AbilityBattle(kind, numbers);
        PlatoonEntity[] all = [battle.Hero, battle.Ally(), battle.Enemy(Units.Hero())];
        battle.Run(1);
        // ToArray takes the values now; a lazy query would read the later state and compare it
        // with itself.
        var before = all.Select(State).ToArray();

        battle.Use();
        battle.Run(1);
        // Without this check a kind that changed nothing would pass the last one too.
        Assert.NotEqual(before, all.Select(State));
        battle.Use(battle.Hero, AbilityBattle.Define(SpecialAbilityType.Heal));
        battle.Run(0.1f);

        Assert.Equal(before, all.Select(State));
    }

    /// <summary>
    /// The tuple compares by value. An effect on anything not listed here goes unnoticed.
    /// </summary>
    static object State(PlatoonEntity platoon) => (
        platoon.ProtectionPercent,
        platoon.Stunned,
        platoon.Blinded,
        platoon.Weapon.Disabled,
        platoon.Weapon.Ammo.Damage,
        platoon.Weapon.FireRateBuff,
        platoon.Weapon.TurnSpeedModifier);
}
