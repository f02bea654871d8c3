/*
 * Checks training, research, hiring and the choice of defenders against the small numbers of
 * ArmyRules, so that costs and times can be reckoned by hand. A test sends orders as a logged-in
 * player: Run has them carried out, WhyNot gives the reason for a refusal, and Look reads the
 * document that shows the outcome. The scripts of Battleground bring about what the tests need
 * besides: lost troops, a hero, more oil. Waiting is done by moving the fixture's clock.
 */
namespace Kelvarn.Tests;

using Kelvarn.Base;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;

[Script("lead_army")]
public sealed partial record LeadArmy([Key("hero")] string Hero) : IScript<string>;

[Script("earn_oil")]
public sealed partial record EarnOil([Key("count")] int Count) : IScript<string>;

/// <summary>Loses all troops of a player in battle, and finds him a hero or oil there.</summary>
sealed class Battleground : IScripts
{
    public Answer<string> Lead(Turn turn, LeadArmy order)
    {
        // Only Troops is replaced, so what is in training stays. The camp is replaced whole:
        // afterwards the player has the ordered hero and no other.
        turn.Player.Set(turn.Player.Get<HiredTroops>() with { Troops = new Dictionary<string, int>() });
        turn.Player.Set(new HeroCamp(new Dictionary<string, OwnedHero> { [order.Hero] = new(order.Hero, "", 1, 0, 1, 0) }));
        return "ok";
    }

    public Answer<string> Earn(Turn turn, EarnOil order)
    {
        turn.Player.Inventory.Add("oil", order.Count);
        return "ok";
    }
}

public class ArmyTests : ServiceFixture
{
    /// <summary>
    /// Key of the building that trains Riflemen here, the NewMilitiaComplex, second in the list of
    /// starting buildings.
    /// </summary>
    const string Complex = "2";

    static readonly TrainTroop rifleman = new("Rifleman", 1, Complex, false);

    public ArmyTests() => Rules = ArmyRules.Make();

    [Fact]
    public async Task Troops_are_trained_one_after_another_also_while_nobody_plays()
    {
        await using (var service = await Start())
        {
            using var ann = await Caller.LogIn(service.Address, "ann");
            Assert.Equal(3, (await ann.Look<HiredTroops>()).Troops["Rifleman_1_1"]);
            await ann.Run(rifleman);
            await ann.Run(rifleman);
            Assert.Equal("training_full", await ann.WhyNot(rifleman));
            // Both troops were paid for when they were ordered, 100 oil each; the refused third
            // cost nothing.
            Assert.Equal(800, await Oil(ann));

            // The first was ready after 60 seconds, the second will be after 120. So the queue has
            // room again, but four troops and one in training use up the capacity of 5.
            Clock.Set(Clock.GetUtcNow() + TimeSpan.FromSeconds(90));
            // Whoever is ready makes room for the next.
            Assert.Equal("troops_full", await ann.WhyNot(rifleman));
        }
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(1));
        await using var next = await Start();
        using var again = await Caller.LogIn(next.Address, "ann");
        var hired = await again.Look<HiredTroops>();
        // The second was finished while no service ran. A queue that has emptied is gone from
        // Queues, not kept as an empty list.
        Assert.Equal((5, 0), (hired.Troops["Rifleman_1_1"], hired.Queues.Count));
    }

    /// <summary>
    /// Raider is of another faction, Sentry isn't marked as trainable, building "1" trains no
    /// Riflemen, tier 2 needs research first, and tier 0 lies below the lowest tier.
    /// </summary>
    [Theory]
    [InlineData("Raider", 1, Complex, "unknown_troop")]
    [InlineData("Sentry", 1, Complex, "unknown_troop")]
    [InlineData("Rifleman", 1, "1", "unknown_troop")]
    [InlineData("Rifleman", 2, Complex, "tier_locked")]
    [InlineData("Rifleman", 0, Complex, "tier_locked")]
    [InlineData("Rifleman", 1, "9", "unknown_building")]
    public async Task Buildings_train_only_what_the_player_can_have(string troop, int tier, string building, string reason)
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        Assert.Equal(reason, await ann.WhyNot(new TrainTroop(troop, tier, building, true)));
        Assert.Equal(1000, await Oil(ann));
    }

    /// <summary>
    /// Two orders leave 800 of 1,000 oil, and the refund is 50. With 1,190 earned the store holds
    /// 1,990, just below its cap of 2,000, and ends at 2,040; with 1,200 it is full and stays at
    /// 2,000.
    /// </summary>
    [Theory]
    [InlineData(0, 850)]
    // A store that has some room takes all of it, a full one nothing: so the player was told.
    [InlineData(1_190, 2_040)]
    [InlineData(1_200, 2_000)]
    public async Task Whoever_waits_can_be_given_up_once_for_half_the_price_and_the_next_moves_up(int earned, int left)
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Battleground>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        await ann.Run(rifleman);
        await ann.Run(rifleman);
        var queue = (await ann.Look<HiredTroops>()).Queues[Complex];
        Assert.Equal("training_begun", await ann.WhyNot(new CancelTroop(queue[0].Start, Complex)));
        await ann.Run(new EarnOil(earned));
        await ann.Run(new CancelTroop(queue[1].Start, Complex));
        Assert.Equal("not_training", await ann.WhyNot(new CancelTroop(queue[1].Start, Complex)));
        Assert.Equal(left, await Oil(ann));
        await ann.Run(rifleman);
        // The new troop starts when the first is done, as the cancelled one would have, so it ends
        // at the same time.
        Assert.Equal(queue[1].End, (await ann.Look<HiredTroops>()).Queues[Complex][1].End);
    }

    [Fact]
    public async Task What_the_first_needs_less_of_a_speed_up_helps_the_next()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        await ann.Run(rifleman);
        await ann.Run(rifleman);
        // It saves a minute and a half, and is bought for gold.
        await ann.Run(new SpeedUpTraining(Complex, new Dictionary<string, int> { ["drill"] = 1 }, true));
        var hired = await ann.Look<HiredTroops>();
        var left = Assert.Single(hired.Queues[Complex]);
        // Of the 90 seconds the first needs 60; the other 30 go to the second, which has 30 left.
        // Three starting troops and the finished one make 4.
        Assert.Equal((4, 30_000), (hired.Troops["Rifleman_1_1"], left.End - Clock.GetUtcNow().ToUnixTimeMilliseconds()));
    }

    [Fact]
    public async Task Research_opens_the_next_tier_when_it_is_completed_and_keeps_its_building_busy()
    {
        // Research is ordered by its place in the tree, and the answer names what was begun with
        // its level, here ranks_1. The second place depends on the first.
        var (ranks, aim) = (new StartResearch("militia", "1_1_skill", Complex), new StartResearch("militia", "1_2_skill", Complex));
        var better = rifleman with { Tier = 2 };
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        Assert.Equal("research_locked", await ann.WhyNot(aim));
        Assert.Equal("ranks_1", await ann.Run(ranks));
        Assert.Equal("research_underway", await ann.WhyNot(ranks));
        Assert.Equal("research_underway", await ann.WhyNot(new CompleteResearch(Complex)));
        Assert.Equal("building_busy", await ann.WhyNot(rifleman));
        Assert.Equal("building_busy", await ann.WhyNot(new UpgradeBuilding(Complex)));
        Assert.Equal(900, await Oil(ann));

        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(1));
        await ann.Run(new CompleteResearch(Complex));
        Assert.Equal("not_researching", await ann.WhyNot(new CompleteResearch(Complex)));
        Assert.Equal(30, (await ann.Look<Strength>()).Power["research"]);
        // The next level waits for the building's.
        Assert.Equal("research_locked", await ann.WhyNot(ranks));
        // Tier 2 costs 200 oil. This training keeps the building busy in its turn, which is why
        // aim is refused for that below and no longer as locked.
        await ann.Run(better);
        Assert.Equal(700, await Oil(ann));
        Assert.Equal("building_busy", await ann.WhyNot(aim));
    }

    [Fact]
    public async Task The_agency_sells_what_it_has_until_others_come()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        Assert.Equal("not_for_sale", await ann.WhyNot(new HireSpecialOps("Rifleman_1_1")));
        await ann.Run(new ReRollSpecialOps());
        var first = (await ann.Look<SpecialOpsOffer>()).Set!;
        // The next offer is due only after eight hours, so this second roll changes nothing.
        await ann.Run(new ReRollSpecialOps());
        Assert.Equal(first.NextRoll, (await ann.Look<SpecialOpsOffer>()).Set!.NextRoll);

        var troop = Assert.Single(first.Troops).Key;
        await ann.Run(new HireSpecialOps(troop));
        Assert.Equal("sold_out", await ann.WhyNot(new HireSpecialOps(troop)));
        Assert.Equal(4, (await ann.Look<HiredTroops>()).Troops.Values.Sum());

        // It costs more each time, until others come by themselves.
        await ann.Run(new RefreshSpecialOps());
        await ann.Run(new RefreshSpecialOps());
        var everything = await ann.Ask<Quorvel.RspPlayerProfile>(new Quorvel.ReqPlayerProfile());
        // Meta shows the gold: 100 at the start, less 5 for the first refresh and 10 for the
        // second.
        Assert.Equal(85, Wire.Message.Read<Quorvel.PayloadPlayer>(everything.Data!).Base!.Meta);
        // When the eight hours are over a roll brings a new offer, and the count of paid refreshes
        // starts again at 0.
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(8));
        await ann.Run(new ReRollSpecialOps());
        Assert.Equal(0, (await ann.Look<SpecialOpsOffer>()).Set!.RefreshCount);
    }

    [Fact]
    public async Task Own_heroes_defend_the_base_and_the_gate_provides_the_others()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Battleground>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        await ann.Run(new LeadArmy("anvil"));
        // Refused in turn: a hero she hasn't got, a hero at a place that isn't for heroes, and one
        // hero at two places.
        Assert.Equal("unknown_hero", await ann.WhyNot(Choose(("left", "someone"))));
        Assert.Equal("unknown_hero", await ann.WhyNot(Choose(("front", "anvil"))));
        Assert.Equal("unknown_hero", await ann.WhyNot(Choose(("left", "anvil"), ("right", "anvil"))));
        await ann.Run(Choose(("right", "anvil")));
        var squad = (await ann.Look<Defences>()).Squads[Defences.HomeBase];
        // Nobody was chosen for left, so it gets the GarrisonHero; front is no place for heroes
        // and doesn't appear.
        Assert.Equal(new() { ["left"] = DefenceSquad.GarrisonHero, ["right"] = "anvil" }, squad.Heroes.ToDictionary());

        // Troops that fell don't come back with the next visit.
        using var again = await Caller.LogIn(service.Address, "ann");
        Assert.Empty((await again.Look<HiredTroops>()).Troops);

        static SelectDefence Choose(params (string Place, string Hero)[] heroes) => new(
            heroes.ToDictionary(hero => hero.Place, hero => hero.Hero),
            new Dictionary<string, IReadOnlyDictionary<string, int>>());
    }

    static async Task<long> Oil(Caller player) => (await player.Look<OilStock>()).Oil;
}

[Document]
public sealed partial record OilStock([Key("inv_oil")] long Oil);
