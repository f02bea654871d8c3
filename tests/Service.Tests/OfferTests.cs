/*
 * Loses battles on purpose against a running service and checks when the pack "regroup" is offered
 * to a single player, and for how long. Each test starts a service with the Lift scripts, logs in
 * ann, runs Rise and then calls Lose as often as it needs. OwnOffers.Since, keyed by pack, tells
 * whether an offer has begun, and PurchasePack tells whether it still holds.
 */
namespace Kelvarn.Tests;

using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Scripts;
using Kelvarn.Store;
using Microsoft.Extensions.DependencyInjection;

/// <summary>Packs that players are offered alone, in the world as it ships.</summary>
public class OfferTests : ServiceFixture
{
    const string Consolation = "regroup";

    public OfferTests() => Rules = Rules.Load(Folder);

    /// <summary>
    /// The hours count from the fifth defeat: after 23 the pack is still sold, after exactly 24 it
    /// is refused. A null refusal means that the purchase must succeed.
    /// </summary>
    [Theory]
    [InlineData(23, null)]
    [InlineData(24, "offer_over")]
    public async Task Whoever_has_lost_several_battles_can_buy_a_pack_for_a_day(int hours, string? refusal)
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Lift>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        await ann.Run(new Rise(9));
        var hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
        // Four defeats, one short of what the offer needs, so the purchase below is still refused.
        for (var defeat = 1; defeat < 5; defeat++)
            await Lose(ann, hero);
        Assert.Equal("offer_over", await ann.WhyNot(new PurchasePack(Consolation)));
        await Lose(ann, hero);
        var since = (await ann.Look<OwnOffers>()).Since![Consolation];
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(hours));
        // Another defeat doesn't prolong it.
        await Lose(ann, hero);
        Assert.Equal(since, (await ann.Look<OwnOffers>()).Since![Consolation]);

        if (refusal is not null)
            Assert.Equal(refusal, await ann.WhyNot(new PurchasePack(Consolation)));
        else
            Assert.NotEmpty((await ann.Run(new PurchasePack(Consolation))).Products);
    }

    /// <summary>As far as somebody comes in two hours: a command centre of level 7, two heroes, and battles that he loses.</summary>
    [Fact]
    public async Task Nobody_is_offered_a_pack_of_his_own_in_his_first_hours()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Lift>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        await service.Give(new Reward("Hero-Sparrow", 1, "hero"));
        await service.Give(new Reward("CommandCenter", 7, "level"));
        await ann.Run(new Rise(7));
        // Five defeats are enough after Rise(9) in the test above; here even six must start no
        // offer.
        for (var defeat = 0; defeat < 6; defeat++)
            await Lose(ann, (await ann.Look<HeroCamp>()).Heroes.Keys.First());
        Assert.Empty((await ann.Look<OwnOffers>()).Since!);
    }

    static async Task Lose(Caller player, string hero)
    {
        var none = new Dictionary<string, int>();
        var squad = new Offence(new Dictionary<string, string> { ["slot_0"] = hero }, new Dictionary<string, string>(), "1", "map_0", 0, 0, 100, 50);
        // EndMission needs the Id that StartMission returns, so a defeat takes both calls in this
        // order.
        var battle = (await player.Run(new StartMission(squad, "campaign_1_1", 0, IsLesson: false))).Id!;
        var ends = new Dictionary<string, UnitEnd> { ["slot_0"] = new(0.9f) };
        await player.Run(new EndMission(new BattleCourse(battle, SettledBattle.Lose, "", ends, new Dictionary<string, UnitEnd>(), none, none, none)));
    }
}
