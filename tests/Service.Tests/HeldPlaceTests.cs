namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Mail;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Map;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

[Script("flood")]
public sealed partial record Flood([Key("sites")] IReadOnlyList<long> Sites) : IScript<string>;

/// <summary>Takes the land from under what stands there, as a newer map may.</summary>
sealed class Sea(Land land) : IScripts
{
    public Answer<string> Rise(Turn turn, Flood order)
    {
        foreach (var site in order.Sites)
            land.Remove(land.Find(AreaEntityType.ELEMENT, site)!);
        return "ok";
    }
}

/// <summary>War factories and lookouts in the world as it ships.</summary>
public class HeldPlaceTests : ServiceFixture
{
    public HeldPlaceTests() => Rules = Rules.Load(Folder);

    [Fact]
    public async Task A_war_factory_works_for_the_alliance_whose_heroes_win_it_until_they_leave()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Architect>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        await ann.Run(new GrowUp());
        var key = await Find(ann, NodeOnMap.WarFactory, card => Document.Read<WarFactoryOnMap>(card).TuningId);
        var heroes = (await ann.Look<HeroCamp>()).Heroes.Keys.ToList();
        var (troop, count) = (await ann.Look<HiredTroops>()).Troops.First();
        var attack = new ConquerWarFactory(key, [TroopKey.Parse(troop).ToNumber(Rules.Tables)], [.. heroes.Select(long.Parse)]);
        Assert.Equal("not_in_an_alliance", await ann.WhyNot(attack));
        await ann.Run(new CreateGuild("Night Shift", "NIT", "", 0, "ES", "1", true));
        Assert.Equal("unknown_hero", await ann.WhyNot(attack with { Heroes = [99] }));
        Assert.True((await ann.Run(new WarFactoryQuestion(0, key))).Profile is { IsDefault: true, Heroes.Count: > 0 });

        Assert.Equal("taken", await ann.Run(attack));
        Assert.Equal(count - 1, (await ann.Look<HiredTroops>()).Troops.GetValueOrDefault(troop));
        Assert.Equal("own_alliance", await ann.WhyNot(attack));
        Assert.Equal("already_there", await ann.WhyNot(new ReinforceWarFactory(key, [], heroes)));
        var squad = (await ann.Run(new WarFactoryQuestion(ann.Key, key))).Profile!;
        Assert.Equal(ann.Key, squad.DefenderKey);
        Assert.Equal(1, squad.Heroes["slot_0"].Health);
        await ann.Run(new SetHeroHealth(heroes[0], 0.4f, 0));
        Assert.Equal(0.4f, (await ann.Run(new WarFactoryQuestion(ann.Key, key))).Profile!.Heroes["slot_0"].Health);
        await Pass(ann, TimeSpan.FromMinutes(75));
        Assert.Single((await ann.Look<GiftPile>()).Gifts);
        // What was begun before he looked isn't lost.
        await Pass(ann, TimeSpan.FromMinutes(46));
        Assert.Equal(2, (await ann.Look<GiftPile>()).Gifts.Count);

        await ann.Run(new LeaveWarFactory(key));
        Assert.Equal("no_such_squad", await ann.WhyNot(new LeaveWarFactory(key)));
        await Pass(ann, TimeSpan.FromHours(2));
        Assert.All((await ann.Look<HeroCamp>()).Heroes.Values, hero => Assert.Equal(HeroStates.Idle, hero.State));
        Assert.Equal(2, (await ann.Look<GiftPile>()).Gifts.Count);
    }

    [Fact]
    public async Task Whoever_leaves_his_alliance_holds_nothing_for_it_and_has_his_heroes_back()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Architect>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        await ann.Run(new GrowUp());
        var key = await Find(ann, NodeOnMap.WarFactory, card => Document.Read<WarFactoryOnMap>(card).TuningId);
        var alliance = (await ann.Run(new CreateGuild("Night Shift", "NIT", "", 0, "ES", "1", true))).Id;
        var (troop, heroes) = ((await ann.Look<HiredTroops>()).Troops.Keys.First(), (await ann.Look<HeroCamp>()).Heroes.Keys);
        await ann.Run(new ConquerWarFactory(key, [TroopKey.Parse(troop).ToNumber(Rules.Tables)], [.. heroes.Select(long.Parse)]));
        await Pass(ann, TimeSpan.FromMinutes(30));
        Assert.Equal("others_out", await ann.WhyNot(new MigrateServer("3")));

        await ann.Ask<RspPlayerGroupLeave>(new ReqPlayerGroupLeave(alliance));
        Assert.Empty((await ann.Look<WarFactories>()).Factories);
        await Pass(ann, TimeSpan.FromHours(2));
        Assert.All((await ann.Look<HeroCamp>()).Heroes.Values, hero => Assert.Equal(HeroStates.Idle, hero.State));
        Assert.Empty((await ann.Look<GiftPile>()).Gifts);
    }

    [Fact]
    public async Task A_lookout_shows_its_holder_the_land_and_holds_a_crate_each_day()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, ParcelOffice>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        var key = await Find(ann, NodeOnMap.ControlTile, card => Document.Read<ControlTileOnMap>(card).TuningId);
        Assert.Equal("not_travelling", await ann.WhyNot(new ClaimControlTile(key)));
        await ann.Run(new AttackControlTile(key));
        await ann.Run(new LoseControlTileBattle(key));
        Assert.Equal("not_travelling", await ann.WhyNot(new ClaimControlTile(key)));
        await ann.Run(new AttackControlTile(key));
        Assert.Equal("lookout_attacked", await ann.WhyNot(new AttackControlTile(key)));
        Assert.Equal("not_back", await ann.WhyNot(new ClaimControlTile(key)));
        Assert.Equal("nothing_to_claim", await ann.WhyNot(new CollectControlTileCrate(key)));
        var before = CountOpen(await ann.Look<UncoveredLand>());

        // His guards wait there until he has time.
        await Pass(ann, TimeSpan.FromHours(5));
        await ann.Run(new ClaimControlTile(key));
        Assert.True(CountOpen(await ann.Look<UncoveredLand>()) > before);
        Assert.NotNull((await ann.Run(new CollectControlTileCrate(key))).Rewards);
        Assert.Equal("nothing_to_claim", await ann.WhyNot(new CollectControlTileCrate(key)));
        await Pass(ann, TimeSpan.FromDays(1));
        await ann.Run(new CollectControlTileCrate(key));

        // Where he lives no more he holds nothing.
        await ann.Run(new PackParcel("MigrationToken_1", 4));
        var parcel = (await ann.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail!.First(mail => mail.Title == "parcel");
        await ann.Run(new OpenMails([], [parcel.MailKey]));
        await ann.Run(new MigrateServer("3"));
        Assert.Empty((await ann.Look<HeldLookouts>()).Emptied);

        // Nor are his guards on their way there any more.
        await ann.Run(new MigrateServer("1"));
        await ann.Run(new AttackControlTile(key));
        await ann.Run(new MigrateServer("3"));
        await ann.Run(new MigrateServer("1"));
        await ann.Run(new AttackControlTile(key));
    }

    [Fact]
    public async Task Whoever_held_what_a_newer_map_has_no_land_for_has_his_squad_and_a_place_for_another_lookout()
    {
        List<string> heroes;
        int troops;
        string troop;
        await using (var old = await Start(parts => parts.AddSingleton<IScripts, Architect>().AddSingleton<IScripts, Sea>()))
        {
            using var ann = await Caller.LogIn(old.Address, "ann");
            await ann.Run(new GrowUp());
            var key = await Find(ann, NodeOnMap.WarFactory, card => Document.Read<WarFactoryOnMap>(card).TuningId);
            var lookout = await Find(ann, NodeOnMap.ControlTile, card => Document.Read<ControlTileOnMap>(card).TuningId);
            heroes = [.. (await ann.Look<HeroCamp>()).Heroes.Keys];
            (troop, troops) = (await ann.Look<HiredTroops>()).Troops.First();
            await ann.Run(new CreateGuild("Night Shift", "NIT", "", 0, "ES", "1", true));
            await ann.Run(new ConquerWarFactory(key, [TroopKey.Parse(troop).ToNumber(Rules.Tables)], [.. heroes.Select(long.Parse)]));
            await ann.Run(new AttackControlTile(lookout));
            await Pass(ann, TimeSpan.FromMinutes(50));
            await ann.Run(new ClaimControlTile(lookout));
            await ann.Run(new Flood([key, lookout]));
        }
        await using var service = await Start();
        using var again = await Caller.LogIn(service.Address, "ann");
        Assert.Empty((await again.Look<WarFactories>()).Factories);
        Assert.Empty((await again.Look<HeldLookouts>()).Emptied);
        Assert.Equal(troops, (await again.Look<HiredTroops>()).Troops[troop]);
        await Pass(again, TimeSpan.FromHours(2));
        Assert.All((await again.Look<HeroCamp>()).Heroes.Values, hero => Assert.Equal(HeroStates.Idle, hero.State));
    }

    static int CountOpen(UncoveredLand land) => RegionBitmap.Read(land.Areas!["1"]).Count();

    /// <summary>The weakest of a kind, once the land is full.</summary>
    async Task<long> Find(Caller caller, string kind, Func<byte[], string> levelOf)
    {
        await caller.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
        for (var second = 0; second < 40; second++)
            await Pass(caller, TimeSpan.FromSeconds(1));
        var layers = (await caller.Ask<RspAreaListenerRegister>(new ReqAreaListenerRegister("1"))).Area!.Incoming!;
        return layers[1].Where(site => Document.Read<NodeOnMap>(site.Data!).Kind == kind)
            .MinBy(site => int.Parse(levelOf(site.Data!).Split('_')[^1]))!.Key;
    }

    async Task Pass(Caller caller, TimeSpan time)
    {
        Clock.Set(Clock.GetUtcNow() + time);
        await caller.Ask<RspSysClockSync>(new ReqSysClockSync(0));
    }
}
