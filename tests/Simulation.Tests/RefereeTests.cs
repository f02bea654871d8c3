namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.AI.Abilities;
using Kelvarn.AI.Events;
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

    [Fact]
    public void Nobody_to_fight_is_a_victory() =>
        Assert.Equal(BattleResult.AttackerWins, Begin(Units.Infantry(), defender: null).Result);

    [Fact]
    public void A_hero_uses_its_ability_whenever_it_is_charged()
    {
        var referee = Begin(Units.Hero(chargeRequired: 20, chargePerSecond: 10), Units.Emplacement());

        for (var time = 0f; time < 7; time += TestBattle.Step)
            referee.Step(TestBattle.Step);

        Assert.Equal(3, battle.Events.OfType<SpecialAbilityUsed>().Count());
    }

    Referee Begin(PlatoonData attacker, PlatoonData? defender, float seconds = 60)
    {
        var referee = new Referee(battle.Battle, seconds, key => new SpecialAbilityDefinition { Key = key })
        {
            Watcher = battle.Events.Add,
        };
        referee.Begin(LineUp(attacker, z: 5), LineUp(defender, z: 45), []);
        return referee;
    }

    static LineUp LineUp(PlatoonData? platoon, int z) => new(
        new Dictionary<string, PlatoonData>(),
        platoon is null ? new Dictionary<string, PlatoonData>() : new() { ["slot"] = platoon },
        new Dictionary<string, Vector3> { ["slot"] = new(25, 0, z) });
}
