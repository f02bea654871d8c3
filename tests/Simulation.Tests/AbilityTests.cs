/*
 * Tests what abilities have in common: charging, starting, replacing, interrupting and paying for
 * a use. The constructor registers made-up kinds that differ in their flags and spawns a hero
 * whose timer it takes from the spawn event. Trigger sends a use through the battle, which calls
 * Begin to make a Strike; Begin keeps each one in strikes, so tests can see how many started, how
 * many steps they took and whether they have expired.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI.Abilities;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Commands;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

public class AbilityTests
{
    readonly TestBattle battle;
    readonly PlatoonEntity hero;
    readonly AbilityTimer charge;
    readonly List<Strike> strikes = [];

    public AbilityTests()
    {
        // The kinds share one behaviour, so a difference between them in a test comes from the
        // flag. The last one's maker returns null, which stands for an ability that does not
        // start.
        battle = new TestBattle(abilities: new Dictionary<string, AbilityKind>
        {
            ["strike"] = new(Begin, FiresAtOnce: true),
            ["slow strike"] = new(Begin, ReportsItself: true),
            ["unstoppable strike"] = new(Begin, IsUnstoppable: true),
            ["strike of others"] = new(_ => null),
        });
        hero = battle.Spawn(Units.Hero(), BattleRole.Attacker, 10, 10);
        // Single holds because the hero is the first platoon to spawn.
        charge = battle.Events.OfType<PlatoonSpawned>().Single().AbilityTimer!;
    }

    [Fact]
    public void A_heros_ability_is_ready_when_its_charge_is_full()
    {
        charge.Initialize(_ => { });

        // 100 at 10 a second.
        battle.Run(9.9f);
        Assert.False(charge.Ready);
        battle.Run(0.2f);
        Assert.True(charge.Ready);
        Assert.Equal(1, hero.ChargePercentage);
    }

    [Fact]
    public void A_charge_that_is_lost_shows_at_once_and_one_that_jumps_climbs()
    {
        charge.Initialize(_ => { });

        charge.ApplyDelta(50);
        battle.Run(TestBattle.Step);
        // CoolDown is the share still missing. Half a charge was added, but one step later it
        // shows 0.95 and not 0.5.
        Assert.Equal(0.95f, charge.CoolDown, 0.0001f);
        battle.Run(1);
        charge.ApplyDelta(-1000);
        battle.Run(TestBattle.Step);
        // The loss is far greater than the charge, so the value stops at 1, and it is there after
        // a single step.
        Assert.Equal(1, charge.CoolDown);
    }

    [Fact]
    public void Charges_rest_while_the_fire_is_ceased_and_abilities_go_on()
    {
        Trigger("strike");
        charge.Initialize(_ => { });

        battle.Battle.BattleSim.Pause();
        battle.Run(1);

        Assert.Equal(0, hero.ChargePercentage);
        // One second makes 50 steps of 0.02, none of them lost to the pause, while the charge
        // stays at 0.
        Assert.Equal(50, strikes.Single().Steps);
    }

    [Fact]
    public void A_second_use_ends_the_first_and_what_it_did_to_others()
    {
        var enemy = battle.Spawn(Units.Emplacement(), BattleRole.Defender, 10, 15);
        Trigger("unstoppable strike");
        // Hold changes both the enemy and the hero's weapon, so the test sees whether the
        // replacement undoes both. Being unstoppable does not save the first strike from it.
        strikes[0].Hold(enemy);
        Assert.Equal((true, true), (enemy.Stunned, hero.Weapon.Disabled));

        Trigger("strike");
        battle.Run(TestBattle.Step);

        Assert.Equal([true, false], strikes.Select(strike => strike.Expired));
        Assert.Equal((false, false), (enemy.Stunned, hero.Weapon.Disabled));
        Assert.Equal(2, battle.Events.OfType<SpecialAbilityUsed>().Count());
    }

    [Theory]
    [InlineData("strike", 0)]
    [InlineData("slow strike", 0)]
    [InlineData("unstoppable strike", 1)]
    public void An_interrupted_ability_does_nothing_more_and_has_cost_its_charge(string kind, int stepsAfter)
    {
        Trigger(kind);

        // An unstoppable strike still takes its next step, the others take none. The slow strike
        // has not reported its use by then, so the interruption must bring that one event.
        strikes.Single().SetAsExpired();
        battle.Run(TestBattle.Step);

        Assert.Equal(stepsAfter, strikes.Single().Steps);
        Assert.Single(battle.Events.OfType<SpecialAbilityUsed>());
    }

    [Fact]
    public void A_charge_is_good_for_one_use_even_when_the_ability_spends_it_late()
    {
        Trigger("slow strike");
        // This must start nothing, as the charge of the first is not yet spent; End spends it and
        // brings the event.
        Trigger("slow strike");
        Assert.Empty(battle.Events.OfType<SpecialAbilityUsed>());

        strikes.Single().End();
        Trigger("slow strike", isCharged: false);
        Assert.Single(strikes);

        Trigger("slow strike");
        Assert.Equal(2, strikes.Count);
        // Still one event: the second strike has begun but not ended, so it has not reported its
        // use.
        Assert.Single(battle.Events.OfType<SpecialAbilityUsed>());
    }

    [Fact]
    public void The_dead_use_no_abilities_and_those_at_work_go_on()
    {
        Trigger("strike");
        // The buff of 1 keeps the hero from starting the second strike, while the first still
        // takes its step.
        hero.Buff(BuffType.Damage, 1, AIGuid.Default);
        Trigger("strike");
        battle.Run(TestBattle.Step);

        Assert.Equal(1, Assert.Single(strikes).Steps);
    }

    [Theory]
    [InlineData("unheard of", false)]
    [InlineData(null, false)]
    [InlineData("strike of others", false)]
    [InlineData("strike", true)]
    public void An_ability_without_effect_still_costs_the_charge(string? kind, bool blinded)
    {
        // Blinding matters because the use requires aiming. The other cases get 0 and fail for
        // their own reasons: an unknown kind, no data, or a maker that returns null.
        hero.Buff(BuffType.SmokeBlinding, blinded ? 1 : 0, AIGuid.Default);

        Trigger(kind, requiredAiming: true);

        Assert.Empty(strikes);
        Assert.Single(battle.Events.OfType<SpecialAbilityUsed>());
    }

    void Trigger(string? kind, bool requiredAiming = false, bool isCharged = true)
    {
        var ability = new SpecialAbilityDefinition
        {
            Key = "test",
            RequiredAiming = requiredAiming,
            Data = kind is null ? null : new Numbers("test", kind),
        };
        // The two ways differ in whether the hero's charge is filled first; a plain command leaves
        // it as it is.
        if (isCharged)
            battle.Use(hero, ability);
        else
            battle.Battle.QueueCommand(new TriggerSpecialAbility(hero, Units.Hero(), ability));
        // A run of 0 seconds carries out the queued command without a step.
        battle.Run(0);
    }

    Strike Begin(AbilityUse use)
    {
        strikes.Add(new Strike(use));
        return strikes[^1];
    }

    sealed record Numbers(string AbilityKey, string AbilityType) : ISpecialAbilityData;

    sealed class Strike(AbilityUse use) : SpecialAbility<Numbers>(use)
    {
        public int Steps { get; private set; }

        /// <summary>
        /// Counts steps that take time, so the runs of 0 seconds in Trigger do not disturb the
        /// numbers.
        /// </summary>
        public override void Update(float deltaTime) => Steps += deltaTime > 0 ? 1 : 0;

        public void Hold(PlatoonEntity enemy)
        {
            Weapon.AimAt(enemy);
            Lasting(BuffType.Stun).Give(enemy, 1);
        }
    }
}
