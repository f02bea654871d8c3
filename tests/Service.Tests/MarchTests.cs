namespace Kelvarn.Tests;

using Kelvarn.Base;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Accounts;
using Kelvarn.Service.Map;
using Kelvarn.Service.People;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

[Script("come_home")]
public sealed partial record ComeHome([Key("x")] int X, [Key("y")] int Y, [Key("hours")] int Hours = 0) : IScript<string>;

[Script("take_at_once")]
public sealed partial record TakeAtOnce([Key("id")] string Id) : IScript<IReadOnlyList<Crate>>;

[Script("drop_crates")]
public sealed partial record DropCrates([Key("x")] int X, [Key("y")] int Y) : IScript<string>;

/// <summary>Has a field hold crates in place of its goods.</summary>
sealed class Supplier(Land land) : IScripts
{
    public Answer<string> Drop(Turn turn, DropCrates order)
    {
        var site = land.At("1", order.X, order.Y)!;
        var field = Document.Read<ResourceOnMap>(site.Card) with { TuningId = "scrap_field_2", Tier = 2, Amount = 10 };
        land.Put(site with { Card = Document.ToBytes(field) });
        return "ok";
    }
}

/// <summary>Has all heroes of a player return from a battle with some oil. The way takes its time, or as many hours as the order says.</summary>
sealed class Trumpeter(Homecomings homecomings, Marches marches, TimeProvider time) : IScripts
{
    /// <summary>Asks for the oil as late as they are home, before anybody else has noticed that they are.</summary>
    public Answer<IReadOnlyList<Crate>> Take(Turn turn, TakeAtOnce order) =>
        time.GetUtcNow().ToUnixTimeMilliseconds() != turn.Now ? new Refused("time_has_passed")
            : homecomings.Claim(turn with { Now = Marches.Find(turn.Player, order.Id)!.States[^1].FinalTime }, new ClaimConvoy("1", order.Id));

    public Answer<string> Call(Turn turn, ComeHome order)
    {
        var heroes = turn.Player.Get<HeroCamp>().Heroes.Keys.Index().ToDictionary(hero => $"slot_{hero.Index}", hero => hero.Item);
        var battle = new OpenBattle(OpenBattle.Camp, turn.Now, heroes, new Dictionary<string, string>(), X: order.X, Y: order.Y);
        var id = homecomings.BringHome(turn, battle, new BattleCargo("7", battle.Type, Reward: new Crate("spoils", [new Reward("oil", 40, "item")])))!;
        if (order.Hours > 0)
        {
            marches.Change(turn.Player, id, Marches.Find(turn.Player, id)! with
            {
                States = [TimedState.Begin("1", Journey.ToHome, turn.Now, order.Hours * 3_600_000L)],
            });
        }
        return id;
    }
}

[Script("lose_way")]
public sealed partial record LoseWay : IScript<string>;

/// <summary>Sends somebody on a way that can't end.</summary>
sealed class Wanderer(Marches marches) : IScripts, ITraveller
{
    public IReadOnlyList<string> Types => ["lost"];

    public Answer<string> Lose(Turn turn, LoseWay order) => marches.Begin(
        turn.Player, "1", new Journey("lost", turn.Player.Key, 0, 0, 0, 0, 0, [TimedState.Begin("1", Journey.ToHome, turn.Now, 1)]));

    public void Pass(Service.Players.Player player, string id, Journey journey, string phase) => throw new InvalidOperationException("a bug");
}

/// <summary>Trucks and squads in the world as it ships.</summary>
public class MarchTests : ServiceFixture
{
    public MarchTests() => Rules = Rules.Load(Folder);

    [Fact]
    public async Task A_truck_brings_its_load_once_also_when_the_service_was_away_meanwhile()
    {
        Tile tile;
        long before;
        await using (var service = await Start())
        {
            using var ann = await Caller.LogIn(service.Address, "ann");
            tile = (await FindField(ann)).Tile;
            before = await CountGoods(ann);
            await ann.Run(new SendMobilization(tile));
            Assert.Equal("already_gathering", await ann.WhyNot(new SendMobilization(tile)));
            Assert.Equal("not_back", await ann.WhyNot(new CollectTruckResources("1")));
        }
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(3));
        await using var later = await Start();
        using var again = await Caller.LogIn(later.Address, "ann");
        await again.Run(new CollectTruckResources("1"));
        Assert.Equal("nothing_to_collect", await again.WhyNot(new CollectTruckResources("1")));
        Assert.Equal(before + 4_000, await CountGoods(again));
        Assert.Empty((await again.Look<Journeys>()).Areas["1"]);
        // A small field holds no more than a truck can carry.
        Assert.Equal("no_field", await again.WhyNot(new SendMobilization(tile)));
    }

    [Fact]
    public async Task A_truck_brings_as_many_crates_as_it_can_carry_and_they_are_opened_at_home()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Supplier>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        var (tile, _) = await FindField(ann);
        await ann.Run(new DropCrates(tile.X, tile.Y));
        var id = await ann.Run(new SendMobilization(tile));
        Assert.Equal(5, (await ann.Look<Journeys>()).Areas["1"][id].GetCargo<TruckCargo>().Load);
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(3));
        var crate = Crate.Read((MsgPackMap)(await ann.Run(new CollectTruckResources("1"))).ToObject()!);
        Assert.Equal((ResourceTileDefinition.Crate, 20), (crate.Name, crate.Rewards!.Single(reward => reward.Id == "scrap").Count));
        Assert.Equal("nothing_to_collect", await ann.WhyNot(new CollectTruckResources("1")));
    }

    [Fact]
    public async Task A_journey_that_fails_holds_up_no_other()
    {
        using var log = Log.Capture();
        await using var service = await Start(parts =>
            parts.AddSingleton<IScripts, Trumpeter>().AddSingleton<IScripts, Wanderer>().AddSingleton<ITraveller, Wanderer>());
        using var ann = await Caller.Settle(service.Address, "ann");
        var home = (await ann.Look<Places>()).Locations["1"];
        await ann.Run(new ComeHome(home.X + 1, home.Y));
        var lost = await ann.Run(new LoseWay());
        Assert.All((await ann.Look<HeroCamp>()).Heroes.Values, hero => Assert.Equal(HeroStates.Traveling, hero.State));
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(1));
        Assert.All((await ann.Look<HeroCamp>()).Heroes.Values, hero => Assert.Equal(HeroStates.Idle, hero.State));
        Assert.Contains(log.Lines, line => line.Message.Contains($"journey {lost} of player {ann.Key}", StringComparison.Ordinal));
    }

    [Fact]
    public async Task Hurried_trucks_bring_as_much_and_others_see_them_without_their_load()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.LogIn(service.Address, "bob");
        var id = await ann.Run(new SendMobilization((await FindField(ann)).Tile));
        var slow = (await ann.Look<Journeys>()).Areas["1"][id];
        var seen = Document.Read<SeenJourneys>((await bob.Ask<RspPlayerProfile>(new ReqPlayerProfile(ann.Key, "convoys"))).Data!);
        Assert.Equal(slow.States, seen.Areas!["1"].All![id].States);
        Assert.Null(seen.Areas["1"].All![id].Cargo);

        await ann.Run(new SpeedUpMobilization(slow.TargetX, slow.TargetY, id, new Dictionary<string, int> { ["speedup_1m"] = 1 }, Buy: true));
        var fast = (await ann.Look<Journeys>()).Areas["1"][id];
        Assert.Equal(Math.Max(Now, slow.States[^1].FinalTime - 60_000), fast.States[^1].FinalTime);
        Assert.Equal(slow.States[1].Duration, fast.States[1].FinalTime - fast.States[1].InitialTime + fast.States[1].BonusTime);

    }

    [Fact]
    public async Task A_truck_that_is_called_back_takes_as_long_as_it_was_away_and_can_be_hurried()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        var (tile, _) = await FindField(ann);
        var id = await ann.Run(new SendMobilization(tile));
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromSeconds(5));
        await ann.Run(new CancelMobilization(tile.X, tile.Y));
        Assert.Equal("not_travelling", await ann.WhyNot(new CancelMobilization(tile.X, tile.Y)));
        Assert.Equal(Now + 5_000, (await ann.Look<Journeys>()).Areas["1"][id].States.Single().FinalTime);
        await ann.Run(new SpeedUpMobilization(tile.X, tile.Y, id, new Dictionary<string, int> { ["speedup_1m"] = 1 }, Buy: true));
        await ann.Run(new CollectTruckResources("1"));
    }

    [Fact]
    public async Task A_squad_is_busy_until_it_is_home_and_its_spoils_are_taken_once()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Trumpeter>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        var (tile, _) = await FindField(ann);
        var id = await ann.Run(new ComeHome(tile.X, tile.Y));
        Assert.All((await ann.Look<HeroCamp>()).Heroes.Values, hero => Assert.Equal(HeroStates.Traveling, hero.State));
        Assert.Equal("not_back", await ann.WhyNot(new ClaimConvoy("1", id)));
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromMinutes(30));
        Assert.All((await ann.Look<HeroCamp>()).Heroes.Values, hero => Assert.Equal(HeroStates.Idle, hero.State));
        Assert.Equal(40, (await ann.Run(new ClaimAllConvoys())).Single().Rewards!.Single().Count);
        Assert.Equal("nothing_to_claim", await ann.WhyNot(new ClaimAllConvoys()));
    }

    [Fact]
    public async Task Heroes_are_free_when_their_spoils_are_taken_in_the_very_moment_in_which_they_are_home()
    {
        long ann;
        var hasty = new Hasty(Clock);
        using (var time = new WorldTime(hasty, Path.Combine(Folder, "time")))
        {
            await using var service = await ServiceHost.Start(Folder, time, Task.FromResult(Rules), parts => parts
                .AddSingleton(new PasswordCost(1)).AddSingleton(new CrowdSettings(IsWanted: false)).AddSingleton<IScripts, Trumpeter>());
            using var caller = await Caller.LogIn(service.Address, "ann");
            ann = caller.Key;
            var (tile, _) = await FindField(caller);
            var id = await caller.Run(new ComeHome(tile.X, tile.Y, Hours: 1));
            Assert.Equal("not_back", await caller.WhyNot(new TakeAtOnce(id)));
            hasty.Pace = 1000;
            string? refusal;
            while ((refusal = await caller.Try(new ClaimConvoy("1", id))) == "not_back")
            {
            }
            Assert.Null(refusal);
            Assert.All((await caller.Look<HeroCamp>()).Heroes.Values, hero => Assert.Equal(HeroStates.Idle, hero.State));
        }

        // Those whom an older version left on the road come home, too.
        Clock.Set(Clock.GetUtcNow().AddYears(1));
        using (var store = new WorldFile(Path.Combine(Folder, "service", "world.db"), Clock).Open())
        {
            var player = new Properties(store, $"player {ann}");
            var camp = player.Get<HeroCamp>();
            player.Set(camp with { Heroes = camp.Heroes.ToDictionary(hero => hero.Key, hero => hero.Value with { State = HeroStates.Traveling }) });
            store.Commit();
        }
        await using var later = await Start();
        using var again = await Caller.LogIn(later.Address, "ann");
        Assert.All((await again.Look<HeroCamp>()).Heroes.Values, hero => Assert.Equal(HeroStates.Idle, hero.State));
    }

    /// <summary>The clock of a machine on which time passes between any two looks at it.</summary>
    sealed class Hasty(TimeProvider clock) : TimeProvider
    {
        long passed;

        /// <summary>So many hundredths of a second.</summary>
        public long Pace { get; set; } = 1;

        public override long TimestampFrequency => 100;

        public override DateTimeOffset GetUtcNow() => clock.GetUtcNow();

        public override long GetTimestamp() => Interlocked.Add(ref passed, Pace);
    }

    [Fact]
    public async Task Other_people_travel_as_long_as_somebody_plays()
    {
        await using var service = await Start(parts => parts.AddSingleton(new CrowdSettings()));
        using var ann = await Caller.LogIn(service.Address, "ann");
        for (var round = 0; round < 3; round++)
        {
            for (var second = 0; second < 120; second++)
            {
                Clock.Set(Clock.GetUtcNow() + TimeSpan.FromSeconds(round == 0 ? 1 : 4));
                await ann.Ask<RspSysClockSync>(new ReqSysClockSync(0));
            }
            var bases = (await ann.Ask<RspAreaSync>(new ReqAreaSync("1"))).Area!.Incoming![0];
            var travelling = bases.Select(entity => (entity.Key, Document.Read<BaseOnMap>(entity.Data!).Convoys))
                .Where(home => home.Convoys is { Count: > 0 }).ToList();
            Assert.InRange(travelling.Count, 150, 320);
            Assert.Equal([Journey.Gathering, Journey.Attack, Journey.BattleReturn], new[] { Journey.Gathering, Journey.Attack, Journey.BattleReturn }
                .Where(kind => travelling.Exists(home => home.Convoys!.ContainsKey(kind))));
            var someone = Document.Read<SeenJourneys>((await ann.Ask<RspPlayerProfile>(new ReqPlayerProfile(travelling[0].Key, "convoys"))).Data!);
            Assert.Single(someone.Areas!["1"].All!);
        }
    }

    long Now => Clock.GetUtcNow().ToUnixTimeMilliseconds();

    static async Task<long> CountGoods(Caller caller)
    {
        var stock = await caller.Look<Stock>();
        return stock.Oil + stock.Steel + stock.Silver;
    }

    async Task<(Tile Tile, ResourceOnMap Field)> FindField(Caller caller)
    {
        var home = Document.Read<EnteredArea>((await caller.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0))).Data!).Location!;
        for (var second = 0; second < 20; second++)
        {
            Clock.Set(Clock.GetUtcNow() + TimeSpan.FromSeconds(1));
            await caller.Ask<RspSysClockSync>(new ReqSysClockSync(0));
        }
        var layers = (await caller.Ask<RspAreaListenerRegister>(new ReqAreaListenerRegister("1"))).Area!.Incoming!;
        return layers[1]
            .Where(site => Document.Read<NodeOnMap>(site.Data!).Kind == NodeOnMap.Resource)
            .Select(site => (Place: (Point4i)Point.Deserialize(site.Loc)!, Field: Document.Read<ResourceOnMap>(site.Data!)))
            .Where(site => site.Field.Tier == 1)
            .OrderBy(site => Math.Abs(site.Place.X - home.X) + Math.Abs(site.Place.Y - home.Y))
            .Select(site => (new Tile(site.Place.X, site.Place.Y), site.Field))
            .First();
    }
}

[Document]
public sealed partial record Stock([Key("inv_oil")] long Oil, [Key("inv_steel")] long Steel, [Key("inv_silver")] long Silver);
