namespace Kelvarn.Tests;

using Kelvarn.AI;
using Kelvarn.AI.Abilities;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Battle;
using Kelvarn.Definitions;

public class AbilityTests
{
    readonly TestBattle battle;
    readonly PlatoonData heroData = Units.Hero();
    readonly PlatoonEntity hero;
    readonly List<Strike> strikes = [];

    public AbilityTests()
    {
        battle = new TestBattle(abilities: new Dictionary<string, AbilityKind>
        {
            ["strike"] = new(use => Begin(new Strike(use))),
            ["slow strike"] = new(use => Begin(new Strike(use) { ReportsAtItsEnd = true }), ReportsItself: true),
        });
        hero = battle.Spawn(heroData, BattleRole.Attacker, 10, 10);
    }

    [Fact]
    public void A_heros_ability_is_ready_when_its_charge_is_full()
    {
        var timer = battle.Events.OfType<PlatoonSpawned>().Single().AbilityTimer!;
        timer.Initialize(_ => { });

        // 100 at 10 a second.
        battle.Run(9.9f);
        Assert.False(timer.Ready);
        battle.Run(0.2f);
        Assert.True(timer.Ready);
        Assert.Equal(1, hero.ChargePercentage);
    }

    [Fact]
    public void A_charge_that_is_lost_shows_at_once_and_one_that_jumps_climbs()
    {
        var timer = battle.Events.OfType<PlatoonSpawned>().Single().AbilityTimer!;
        timer.Initialize(_ => { });

        timer.ApplyDelta(50);
        battle.Run(TestBattle.Step);
        Assert.Equal(0.95f, timer.CoolDown, 0.0001f);
        battle.Run(1);
        timer.ApplyDelta(-1000);
        battle.Run(TestBattle.Step);
        Assert.Equal(1, timer.CoolDown);
    }

    [Fact]
    public void Charges_rest_while_the_fire_is_ceased_and_abilities_go_on()
    {
        battle.Events.OfType<PlatoonSpawned>().Single().AbilityTimer!.Initialize(_ => { });
        Trigger("strike");

        battle.Battle.BattleSim.Pause();
        battle.Run(1);

        Assert.Equal(0, hero.ChargePercentage);
        Assert.Equal(50, strikes.Single().Steps);
    }

    [Fact]
    public void A_second_use_ends_the_first()
    {
        Trigger("strike");
        Trigger("strike");
        battle.Run(TestBattle.Step);

        Assert.Equal([true, false], strikes.Select(strike => strike.Expired));
        Assert.Equal(2, battle.Events.OfType<SpecialAbilityUsed>().Count());
    }

    [Fact]
    public void A_charge_is_good_for_one_use_even_when_the_ability_spends_it_late()
    {
        Trigger("slow strike");
        Trigger("slow strike");
        Assert.Empty(battle.Events.OfType<SpecialAbilityUsed>());

        strikes.Single().SetAsExpired();
        Trigger("slow strike");

        Assert.Equal(2, strikes.Count);
        Assert.Single(battle.Events.OfType<SpecialAbilityUsed>());
    }

    [Theory]
    [InlineData("unheard of", false)]
    [InlineData(null, false)]
    [InlineData("strike", true)]
    public void An_ability_without_effect_still_costs_the_charge(string? kind, bool blinded)
    {
        hero.Buff(BuffType.SmokeBlinding, blinded ? 1 : 0, AIGuid.Default);

        Trigger(kind, requiredAiming: true);

        Assert.Empty(strikes);
        Assert.Single(battle.Events.OfType<SpecialAbilityUsed>());
    }

    void Trigger(string? kind, bool requiredAiming = false)
    {
        battle.Battle.QueueCommand(new TriggerSpecialAbility(hero, heroData, new SpecialAbilityDefinition
        {
            Key = "test",
            RequiredAiming = requiredAiming,
            Data = kind is null ? null : new Numbers("test", kind),
        }));
        battle.Run(0);
    }

    Strike Begin(Strike strike)
    {
        strikes.Add(strike);
        return strike;
    }

    sealed record Numbers(string AbilityKey, string AbilityType) : ISpecialAbilityData;

    sealed class Strike(AbilityUse use) : ISpecialAbility
    {
        public bool ReportsAtItsEnd { get; init; }

        public int Steps { get; private set; }

        public ITarget Owner => use.Owner;

        public bool Expired { get; private set; }

        public void Update(float deltaTime) => Steps += deltaTime > 0 ? 1 : 0;

        public void SetAsExpired()
        {
            if (ReportsAtItsEnd && !Expired)
                use.Report();
            Expired = true;
        }
    }
}
