namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Battle;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Mail;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Accounts;
using Kelvarn.Service.People;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

[Script("grow_up")]
public sealed partial record GrowUp : IScript<string>;

[Script("send_astray")]
public sealed partial record SendAstray([Key("hero")] string Hero) : IScript<string>;

/// <summary>Makes a player's base as large as alliances want it.</summary>
sealed class Architect : IScripts
{
    public Answer<string> Mislay(Turn turn, SendAstray order)
    {
        var camp = turn.Player.Get<HeroCamp>();
        turn.Player.Set(camp with { Heroes = new Dictionary<string, OwnedHero>(camp.Heroes)
        {
            [order.Hero] = camp.Heroes[order.Hero] with { State = HeroStates.Reinforcing },
        } });
        return "ok";
    }

    public Answer<string> Raise(Turn turn, GrowUp order)
    {
        var home = turn.Player.Get<HomeBase>();
        turn.Player.Set(home with { Buildings = home.Buildings.ToDictionary(building => building.Key, building => building.Value with { Level = 9 }) });
        return "ok";
    }
}

/// <summary>The small war depots in the world as it ships, where only the computer and those who play are.</summary>
public class DepotTests : ServiceFixture
{
    static readonly Dictionary<string, string> none = [];

    readonly Coord depot;

    public DepotTests()
    {
        Rules = Rules.Load(Folder);
        depot = Rules.Tables.MapWarDepots.Values.First(place => place.WarDepotTuningId == "supply_depot_1").WarDepotLocation;
    }

    string Id => WarDepot.NameOf("1", depot.X, depot.Y);

    Task<ServiceHost> Open() => Start(parts => parts.AddSingleton<IScripts, Architect>());

    async Task<(Caller Player, string Hero, string Troop)> Join(ServiceHost service, string name = "ann")
    {
        var ann = await Caller.LogIn(service.Address, name);
        await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
        await ann.Run(new GrowUp());
        return (ann, (await ann.Look<HeroCamp>()).Heroes.Keys.First(), (await ann.Look<HiredTroops>()).Troops.First(troop => troop.Value > 1).Key);
    }

    SendToWarDepot Send(string slot, string hero, string troop) => new(
        "1", "map_0", depot.X, depot.Y, slot, none, new Dictionary<string, string> { ["slot_0"] = hero },
        new Dictionary<string, string> { ["slot_2"] = troop });

    Task<WarDepot> Look(Caller caller) => caller.Run(new LookAtWarDepot("1", Id));

    static CreateGuild Founding(string name = "Diggers") => new(name, name[..3].ToUpperInvariant(), "We dig.", 0, "ES", "1", IsPublic: true);

    [Fact]
    public async Task A_depot_where_something_fails_keeps_nobody_from_coming_home_from_others()
    {
        string hero;
        await using (var service = await Open())
        {
            (var ann, hero, var troop) = await Join(service);
            using var _ = ann;
            await ann.Run(Founding());
            await ann.Run(Send("0_0", hero, troop));
        }
        var other = Rules.Tables.MapWarDepots.Values.First(place => place.WarDepotLocation != depot).WarDepotLocation;
        using (var store = new WorldFile(Path.Combine(Folder, "service", "world.db"), Clock).Open())
        {
            // Nobody knows who this is.
            var ghost = new DepotSquad(0, -1, "", new Dictionary<string, SquadUnit>(), 0, Heroes: none, Begin: 1, End: 2);
            new Properties(store, "war depots").Set(
                WarDepot.NameOf("1", other.X, other.Y), new DepotLog(new Dictionary<string, int>(), [ghost], long.MaxValue / 2, long.MaxValue / 2));
            store.Commit();
        }
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(2));
        using var log = Log.Capture();
        await using var later = await Open();
        using var again = await Caller.LogIn(later.Address, "ann");
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromMinutes(2));
        await again.Ask<RspSysClockSync>(new ReqSysClockSync(0));
        Assert.Contains(log.Lines, line => line.Message.Contains("DepotBook", StringComparison.Ordinal));
        Assert.Equal(HeroStates.Idle, (await again.Look<HeroCamp>()).Heroes[hero].State);
    }

    [Fact]
    public async Task A_squad_brings_its_share_home_once_also_when_the_service_was_away_meanwhile()
    {
        int troops;
        long before;
        DepotOccupant squad;
        await using (var service = await Open())
        {
            var (ann, hero, troop) = await Join(service);
            using var _ = ann;
            Assert.Equal("not_in_an_alliance", await ann.WhyNot(Send("0_0", hero, troop)));
            await ann.Run(Founding());
            Assert.Equal("place_taken", await ann.WhyNot(Send("0_1", hero, troop)));
            Assert.Equal("enemy_lane", await ann.WhyNot(Send("2_1", hero, troop)));
            (troops, before) = ((await ann.Look<HiredTroops>()).Troops[troop], (await ann.Look<Stock>()).Oil);
            await ann.Run(Send("0_0", hero, troop));
            Assert.Equal("hero_busy", await ann.WhyNot(Send("0_1", hero, troop)));
            Assert.Equal(HeroStates.Reinforcing, (await ann.Look<HeroCamp>()).Heroes[hero].State);
            Assert.Equal([Id], (await ann.Look<OwnWarDepots>()).Areas!["1"]);
            squad = (await Look(ann)).Occupants![WarDepot.NameOfOccupant(ann.Key, 0, 0)];
            Assert.Equal(ann.Key, squad.PlayerKey);
        }
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(2));
        await using var later = await Open();
        using var again = await Caller.LogIn(later.Address, "ann");
        var journey = (await again.Look<Journeys>()).Areas["1"].Single().Value;
        var report = await ReadMail<MiningReport>(again, "report_war_depot_mining_success");
        Assert.Equal((2, 0, null), (report.Battle.Battle.PlayerSquad!.Count, report.Defences, report.Battle.Lane));
        Assert.Equal(journey.GetCargo<WarDepotCargo>().Gathered, report.Gathered);
        var mails = (await again.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail;
        Assert.Equal(journey.States[^1].FinalTime, mails.Single(mail => mail.Title == "report_war_depot_mining_success").Received);
        // As everybody saw it in the depot.
        var arena = Rules.Tables.BattleArenas.Find(squad.Arena)!;
        var army = squad.Defenders!.ToDictionary(unit => unit.Key, unit => new BattleArenaSlot(unit.Key, unit.Value.Type, unit.Value.Level)
        {
            Count = 1, Tier = unit.Value.Tier, Health = unit.Value.Health, CollectionLevel = unit.Value.Collection?.Level ?? 0,
        });
        Assert.Equal(
            LineUp.Place(new Battle.ArmyRules(Rules.Tables), arena.DefenseSlots, army, squad.Bonuses!).Power,
            report.Battle.Battle.PlayerPower);
        var oil = (await again.Run(new ClaimAllConvoys())).Single().Rewards!.Single(reward => reward.Id == "oil").Count;
        Assert.Equal("nothing_to_claim", await again.WhyNot(new ClaimAllConvoys()));
        Assert.Equal(journey.GetCargo<WarDepotCargo>().Gathered!.Single(reward => reward.Id == "oil").Count, oil);
        Assert.Equal(before + oil, (await again.Look<Stock>()).Oil);
        // What only alliances can use is theirs.
        var rare = report.Gathered.Single(reward => reward.Id == "titanium").Count;
        var alliance = (await again.Ask<RspGroupListenerRegister>(new ReqGroupListenerRegister(await again.Run(new GetGuildName())))).Group!;
        Assert.Equal(rare, Document.Read<GuildStock>(alliance.Props!).Resources["titanium"]);
        Assert.Equal(troops, (await again.Look<HiredTroops>()).Troops.Values.First(count => count > 1));
        Assert.All((await again.Look<HeroCamp>()).Heroes.Values, hero => Assert.Equal(HeroStates.Idle, hero.State));
        Assert.Empty((await again.Look<OwnWarDepots>()).Areas!["1"]);
    }

    [Fact]
    public async Task Whoever_is_back_after_a_night_finds_all_at_home_who_stood_in_line()
    {
        await using (var service = await Open())
        {
            var (ann, hero, troop) = await Join(service);
            using var _ = ann;
            await ann.Run(Founding());
            Assert.True(await service.Give(new Reward("Hero-Mercy", 1, "hero")));
            await ann.Run(Send("0_0", hero, troop));
            await ann.Run(Send("0_1", (await ann.Look<HeroCamp>()).Heroes.Keys.First(other => other != hero), troop));
        }
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(8));
        await using var later = await Open();
        using var again = await Caller.LogIn(later.Address, "ann");
        Assert.All((await again.Look<HeroCamp>()).Heroes.Values, hero => Assert.Equal(HeroStates.Idle, hero.State));
    }

    [Fact]
    public async Task Whoever_fights_a_battle_digs_nowhere_until_it_is_over()
    {
        await using var service = await Open();
        var (ann, hero, troop) = await Join(service);
        using var _ = ann;
        await ann.Run(Founding());
        var places = new[] { "slot_2", "slot_3", "slot_4" }.Take((await ann.Look<HiredTroops>()).Troops[troop]).ToDictionary(place => place, _ => troop);
        var battle = await ann.Run(new StartMission(
            new Offence(new Dictionary<string, string> { ["slot_0"] = hero }, places, "1", "map_0", 0, 0, 100, 50), "campaign_1_1", 0, IsLesson: false));
        Assert.Equal("hero_busy", await ann.WhyNot(Send("0_0", hero, troop)));
        Assert.True(await service.Give(new Reward("Hero-Mercy", 1, "hero")));
        var other = (await ann.Look<HeroCamp>()).Heroes.Keys.First(other => other != hero);
        Assert.Equal("not_enough_troops", await ann.WhyNot(Send("0_0", other, troop)));
        await ann.Run(new SettleMission(battle.Id!, ""));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Squads_come_home_from_depots_that_a_newer_map_has_moved_or_given_up(bool hasOthers)
    {
        if (!hasOthers)
            Rules.Tables.MapWarDepots.Load(new TuningReader(_ => new MemoryStream([0x80])), Rules.Tables);
        var before = Rules.Load(Folder);
        before.Tables.MapWarDepots.Load(
            new TuningReader(_ => new MemoryStream(
                [0x82, 0xA7, .. "640_600"u8, 0xAE, .. "supply_depot_1"u8, 0xA7, .. "600_640"u8, 0xAE, .. "supply_depot_1"u8])),
            before.Tables);
        await using (var old = await ServiceHost.Start(
            Folder, Clock, Task.FromResult(before),
            parts => parts.AddSingleton(new PasswordCost(1)).AddSingleton(new CrowdSettings(IsWanted: false)).AddSingleton<IScripts, Architect>()))
        {
            var (ann, _, troop) = await Join(old);
            using var _ = ann;
            await ann.Run(Founding());
            foreach (var hero in new[] { "Hero-Sparrow", "Hero-Mercy" })
                Assert.True(await old.Give(new Reward(hero, 1, "hero")));
            var heroes = (await ann.Look<HeroCamp>()).Heroes.Keys.ToList();
            await ann.Run(Send("0_0", heroes[0], troop) with { X = 640, Y = 600 });
            await ann.Run(Send("0_0", heroes[1], troop) with { X = 600, Y = 640 });
            // Of the third nobody knows where he stands.
            await ann.Run(new SendAstray(heroes[2]));
            Assert.All((await ann.Look<HeroCamp>()).Heroes.Values.Take(3), hero => Assert.Equal(HeroStates.Reinforcing, hero.State));
        }
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(2));
        await using var service = await Open();
        using var again = await Caller.LogIn(service.Address, "ann");
        Assert.Empty((await again.Look<OwnWarDepots>()).Areas!["1"]);
        var back = (await again.Look<Journeys>()).Areas["1"].Values.Select(journey => journey.GetCargo<WarDepotCargo>()).ToList();
        Assert.Equal(2, back.Count);
        Assert.All(back, cargo => Assert.Contains(cargo.Gathered!, goods => goods is { Id: "oil", Count: > 0 }));
        Assert.Equal(
            [HeroStates.Traveling, HeroStates.Traveling, HeroStates.Idle], (await again.Look<HeroCamp>()).Heroes.Values.Take(3).Select(hero => hero.State));
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(2));
        Assert.Equal(2, (await again.Run(new ClaimAllConvoys())).Count);
        Assert.All((await again.Look<HeroCamp>()).Heroes.Values, hero => Assert.Equal(HeroStates.Idle, hero.State));
    }

    static async Task<T> ReadMail<T>(Caller caller, string kind) where T : IDocument<T>
    {
        var mail = Assert.Single((await caller.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail, mail => mail.Title == kind);
        return Document.Read<T>((await caller.Ask<RspMailExecute>(new ReqMailExecute(mail.MailKey))).Data!);
    }

    AttackWarDepot Attack(string hero, string slot) => new(
        new Offence(new Dictionary<string, string> { ["slot_0"] = hero }, none, "1", "map_0", depot.X, depot.Y, 10, 10), Id, slot);

    static BattleCourse Course(string battle, string result) => new(
        battle, result, "1", new Dictionary<string, UnitEnd> { ["slot_0"] = new(0.5f) }, new Dictionary<string, UnitEnd>(),
        new Dictionary<string, int>(), new Dictionary<string, int>(), new Dictionary<string, int>());

    [Fact]
    public async Task Whoever_is_driven_out_reads_by_whom_and_how_long_he_held()
    {
        await using var service = await Open();
        var (ann, hero, troop) = await Join(service);
        var (bob, enemy, _) = await Join(service, "bob");
        using var _ = ann;
        using var __ = bob;
        await ann.Run(Founding());
        await bob.Run(Founding("Robbers"));
        await ann.Run(Send("0_0", hero, troop));
        foreach (var result in new[] { SettledBattle.Lose, SettledBattle.Win })
        {
            var battle = (await bob.Run(Attack(enemy, "0_0"))).Id!;
            Clock.Set(Clock.GetUtcNow() + TimeSpan.FromMinutes(3));
            await bob.Run(new EndAttackOnWarDepot(Course(battle, result)));
            Clock.Set(Clock.GetUtcNow() + TimeSpan.FromMinutes(2));
        }
        // His squad comes home from the same people.
        var leader = (await ann.Look<HeroCamp>()).Heroes[hero].Type;
        Assert.All(
            (await bob.Look<Journeys>()).Areas["1"].Values.Select(journey => journey.GetCargo<BattleCargo>()),
            cargo => Assert.Equal(("Diggers", leader), (cargo.EnemyAlliance, cargo.EnemyCommander)));
        await ann.Run(new RequestWarDepotMiningReport("1", (await ann.Look<Journeys>()).Areas["1"].Single().Key));
        var report = await ReadMail<MiningReport>(ann, "report_war_depot_mining_failed");
        Assert.Equal(("Robbers", 1), (report.Battle.Battle.EnemyGuild, report.Defences));
        // He keeps what he has earned by holding out.
        Assert.Contains(report.Gathered, reward => reward.Id == Rules.Tables.GetContents("depot_held")[0].Id);
        Assert.Equal((DepotLaneReport.Own, DepotLaneReport.Nobody), (report.Battle.Lane!.SidesBefore["0_0"], report.Battle.Lane.SidesAfter["0_0"]));
    }

    [Fact]
    public async Task Whoever_beats_the_last_of_a_lane_finds_it_free()
    {
        await using var service = await Open();
        var (ann, hero, troop) = await Join(service);
        using var _ = ann;
        await ann.Run(Founding());
        var attack = Attack(hero, "2_0");
        Assert.Equal("no_such_squad", await ann.WhyNot(attack with { Slot = "0_0" }));
        var battle = (await ann.Run(attack)).Id!;
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromMinutes(3));
        await ann.Run(new EndAttackOnWarDepot(Course(battle, SettledBattle.Win)));
        Assert.DoesNotContain(WarDepot.NameOfPlace(2, 0), (await Look(ann)).Places!.Keys);
        var lane = (await ReadMail<DepotBattleReport>(ann, "report_war_depot_defeat_mining_node")).Lane!;
        Assert.Equal((DepotLaneReport.Enemy, DepotLaneReport.Nobody), (lane.SidesBefore["2_0"], lane.SidesAfter["2_0"]));
        Assert.Equal("no_such_squad", await ann.WhyNot(attack));
    }

    [Fact]
    public async Task Whoever_comes_back_to_a_battle_after_hours_reads_only_of_those_whom_he_met()
    {
        await using var service = await Open();
        var (ann, hero, _) = await Join(service);
        using var _ = ann;
        await ann.Run(Founding());
        var attack = Attack(hero, "2_0");
        // The enemy comes again, and whom he sends then is no longer one of the first.
        foreach (var length in new[] { TimeSpan.FromMinutes(3), TimeSpan.FromHours(3) })
        {
            while (!(await Look(ann)).Places!.ContainsKey(WarDepot.NameOfPlace(2, 0)))
                Clock.Set(Clock.GetUtcNow() + TimeSpan.FromMinutes(5));
            var battle = (await ann.Run(attack)).Id!;
            Clock.Set(Clock.GetUtcNow() + length);
            await ann.Run(new EndAttackOnWarDepot(Course(battle, SettledBattle.Win)));
            Clock.Set(Clock.GetUtcNow() + TimeSpan.FromMinutes(10));
        }
        var lane = (await ReadMail<DepotBattleReport>(ann, "report_war_depot_attack_victory")).Lane!;
        Assert.Equal((DepotLaneReport.Enemy, DepotLaneReport.Nobody), (lane.SidesBefore["2_0"], lane.SidesBefore["2_1"]));
    }

    [Fact]
    public async Task A_victory_counts_also_when_the_beaten_went_home_meanwhile()
    {
        await using var service = await Open();
        var (ann, hero, troop) = await Join(service);
        var (bob, enemy, _) = await Join(service, "bob");
        using var _ = ann;
        using var __ = bob;
        await ann.Run(Founding());
        await bob.Run(Founding("Robbers"));
        await ann.Run(Send("0_0", hero, troop));
        var digging = (await Look(ann)).Occupants!.Values.Single(squad => squad.PlayerKey == ann.Key);
        Clock.Set(DateTimeOffset.FromUnixTimeMilliseconds(digging.States.Values.First().FinalTime) - TimeSpan.FromMinutes(1));
        var battle = (await bob.Run(Attack(enemy, "0_0"))).Id!;
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromMinutes(3));
        var ended = await bob.Run(new EndAttackOnWarDepot(Course(battle, SettledBattle.Win)));
        Assert.NotNull(ended.Reward);
        Assert.Equal("Diggers", (await ReadMail<DepotBattleReport>(bob, "report_war_depot_defeat_mining_node")).Battle.EnemyGuild);
        // Who went home in time has lost nothing.
        Assert.Single((await ann.Look<Journeys>()).Areas["1"]);
    }

    [Fact]
    public async Task People_and_the_computer_fight_for_depots_while_somebody_watches()
    {
        using var log = Log.Capture();
        await using var service = await Start(parts => parts.AddSingleton(new CrowdSettings()));
        using var ann = await Caller.LogIn(service.Address, "ann");
        await Pass(TimeSpan.FromSeconds(1), 40);
        var place = Rules.Tables.MapWarDepots.Values.First(place => place.WarDepotTuningId == "titanium_depot_6").WarDepotLocation;
        var look = new LookAtWarDepot("1", WarDepot.NameOf("1", place.X, place.Y));
        var first = await ann.Run(look);
        HashSet<long> seen = [];
        for (var hour = 0; hour < 6; hour++)
        {
            await Pass(TimeSpan.FromMinutes(59), 1);
            await ann.Run(look);
            await Pass(TimeSpan.FromSeconds(1), 20);
            var now = await ann.Run(look);
            seen.UnionWith(now.Occupants!.Values.Select(squad => squad.SquadId));
            Assert.True(now.LastWave > first.LastWave || hour == 0);
        }
        Assert.True(seen.Count > first.Occupants!.Count, string.Join(' ', seen));
        Assert.DoesNotContain(log.Lines, line => line.Message.Contains("DepotBook"));

        async Task Pass(TimeSpan time, int times)
        {
            for (var i = 0; i < times; i++)
            {
                Clock.Set(Clock.GetUtcNow() + time);
                await ann.Ask<RspSysClockSync>(new ReqSysClockSync(0));
            }
        }
    }
}
