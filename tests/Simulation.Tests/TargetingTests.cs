/*
 * Checks how targets are weighed from platoon data alone, with no battle running. One test adds up
 * the parts of a single weight, the other lets the weights sort a list of enemies and pick the
 * first. The first uses its own table, in which each weight has a different size, so that a wrong
 * sum shows which part is off.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI.Platoons;
using Kelvarn.AI.Targets;
using Kelvarn.AI.Weapons;
using Kelvarn.Battle;

public class TargetingTests
{
    static readonly Targeting Targeting = new(new Dictionary<string, TargetWeight>
    {
        ["all"] = new(1, 10, 20, 30, 40, 50, HealthWeight: 100, PowerWeight: 1000, 0),
    });

    /// <summary>
    /// The 1 is for a shared layer bit: 0b11 and 0b10 match, 0b01 and 0b10 don't. Then comes the
    /// weight of the category, none for "Normal". Health adds 100 when full and 200 at half, but
    /// takes off 500 at zero; each point of power adds 1000.
    /// </summary>
    [Theory]
    [InlineData("FrontTroop", 0b01, 1, 2, 0b01, 1 + 10 + 100 + 2000)]
    [InlineData("Hero", 0b11, 0.5f, 0, 0b10, 1 + 20 + 200)]
    [InlineData("SupportTroop", 0b01, 1, 0, 0b10, 30 + 100)]
    // Whoever looks everywhere prefers no column.
    [InlineData("Fortification", 0b01, 1, 0, 0, 1 + 40 + 100)]
    [InlineData("Building", 0b01, 0, 0, 0b01, 1 + 50 - 500)]
    [InlineData("Normal", 0b01, 1, 0, 0b01, 1 + 100)]
    public void A_target_is_worth_the_sum_of_what_the_weapon_prefers(
        string category, int layer, float health, int power, int soughtLayer, float weight)
    {
        var target = new PlatoonData
        {
            PlatoonId = "",
            Name = "",
            Layer = layer,
            NavData = Units.Infantry().NavData,
            WeaponData = Units.Infantry().WeaponData,
            Ammo = Units.Infantry().Ammo,
            PlatoonMetaData = new BattleTroopMetaData { TargetCategory = category },
            Stats = new TroopStats { TroopHealthPercent = health, TroopPower = power },
        };

        Assert.Equal(weight, Weigh("all"));
        // A targeting type missing from the table weighs 0 and doesn't throw.
        Assert.Equal(0, Weigh("nobody's"));

        float Weigh(string targetingType) => Targeting.GetWeightByPlatoonData(
            target, new FindTargetingArgs(BattleRole.Defender, TargetType.All, targetingType, soughtLayer));
    }

    [Fact]
    public void Whom_a_platoon_would_pick_is_known_before_the_battle()
    {
        var (healthy, weak, hurt) = (Units.Infantry(), Units.Infantry(health: 20), Units.Infantry(health: 50));
        var enemies = new List<PlatoonData> { healthy, weak, hurt };

        var picked = TargetUtility.TryFindAttackableByPlatoonData(
            enemies, new FindTargetingArgs(BattleRole.Defender, TargetType.All, "weakest", 0), TestBattle.Preferences);

        Assert.Same(weak, picked);
        // The search sorts the caller's own list, most wounded first.
        Assert.Equal([weak, hurt, healthy], enemies);
    }
}
