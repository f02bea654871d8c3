namespace Kelvarn.Tests;

using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Store;

/// <summary>Packs that players are offered alone, in the world as it ships.</summary>
public class OfferTests : ServiceFixture
{
    const string Consolation = "regroup";

    public OfferTests() => Rules = Rules.Load(Folder);

    [Theory]
    [InlineData(23, null)]
    [InlineData(24, "offer_over")]
    public async Task Whoever_loses_a_battle_can_buy_a_pack_for_a_day(int hours, string? refusal)
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        Assert.Equal("offer_over", await ann.WhyNot(new PurchasePack(Consolation)));

        var hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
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

    static async Task Lose(Caller player, string hero)
    {
        var none = new Dictionary<string, int>();
        var squad = new Offence(new Dictionary<string, string> { ["slot_0"] = hero }, new Dictionary<string, string>(), "1", "map_0", 0, 0, 100, 50);
        var battle = (await player.Run(new StartMission(squad, "campaign_1_1", 0, IsLesson: false))).Id!;
        var ends = new Dictionary<string, UnitEnd> { ["slot_0"] = new(0.9f) };
        await player.Run(new EndMission(new BattleCourse(battle, SettledBattle.Lose, "", ends, new Dictionary<string, UnitEnd>(), none, none, none)));
    }
}
