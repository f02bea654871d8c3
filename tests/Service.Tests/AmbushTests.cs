/*
 * Checks when a player's base is attacked by the other people around it, how strong they are and
 * what the defender learns of it. The tests move the fixture's clock themselves: in steps by Pass,
 * which sends a request after each one, or in one jump between two services. The scripts Rise and
 * Follow change players from inside the service, and need the IScripts that answers them to be
 * given to Start. Prepare makes a player ready to be attacked; the outcome is then read from
 * documents such as BattleLog and ActiveAttack.
 */
namespace Kelvarn.Tests;

using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Mail;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.People;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

[Script("rise")]
public sealed partial record Rise([Key("level")] int Level) : IScript<string>;

/// <summary>Lifts players to the level that they ask for.</summary>
sealed class Lift : IScripts
{
    public Answer<string> Rise(Turn turn, Rise order)
    {
        turn.Player.Set(new Progress(order.Level));
        return "ok";
    }
}

[Script("follow")]
public sealed partial record Follow([Key("hero")] string Hero) : IScript<string>;

/// <summary>Puts everybody under the hero who is asked for.</summary>
sealed class Promotion(Roster players) : IScripts
{
    public Answer<string> Follow(Turn turn, Follow order)
    {
        // Keys are tried upwards from 1 until Find has nobody, so this reaches everybody only
        // while the keys have no gap.
        for (var key = 1; players.Find(key) is { } player; key++)
            player.Set(new Command(new ActiveCommander(order.Hero, "", new Dictionary<string, EquipmentSet>())));
        return "ok";
    }
}

public class AmbushTests : ServiceFixture
{
    /// <summary>
    /// The rules come from the tables in the fixture's folder, so the levels and power limits below
    /// depend on that data.
    /// </summary>
    public AmbushTests() => Rules = Rules.Load(Folder);

    [Fact]
    public async Task Other_people_attack_whoever_is_away_for_days_but_only_once()
    {
        await using var service = await Start(parts => parts.AddSingleton(new CrowdSettings()).AddSingleton<IScripts, Lift>());
        using var bob = await Caller.LogIn(service.Address, "bob");
        await Pass(bob, 60, TimeSpan.FromSeconds(1));
        using (var ann = await Caller.LogIn(service.Address, "ann"))
        {
            await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
            await ann.Run(new Rise(14));
            await ann.Leave(bob);
        }
        // In steps of a day the service gets a request on each of the ten days, not just one at
        // their end.
        await Pass(bob, 10, TimeSpan.FromDays(1));
        using var back = await Caller.LogIn(service.Address, "ann");
        var attack = Assert.Single((await back.Look<BattleLog>()).Battles);
        Assert.Equal(FoughtBattle.Defence, attack.Entry);
        Assert.InRange(attack.AttackerPower, 1, attack.DefenderPower * 1.3);
    }

    /// <summary>Whoever plays little isn't left out of the war, and meets people who are hardly above him in it.</summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    [InlineData(5, true)]
    public async Task The_first_attacks_are_gentle(int level, bool isAttacked)
    {
        await using var service = await Start(parts => parts.AddSingleton(new CrowdSettings()).AddSingleton<IScripts, Lift>());
        using var bob = await Caller.LogIn(service.Address, "bob");
        await Pass(bob, 60, TimeSpan.FromSeconds(1));
        using (var ann = await Caller.LogIn(service.Address, "ann"))
        {
            await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
            await ann.Run(new Rise(level));
            await ann.Leave(bob);
        }
        // Nobody comes while her first shield lasts.
        await Pass(bob, 3, TimeSpan.FromHours(23));
        // Now 69 hours have gone by, three short of the three days that Prepare lets pass for the
        // same peace.
        using (var ann = await Caller.LogIn(service.Address, "ann"))
        {
            Assert.Empty((await ann.Look<BattleLog>()).Battles);
            await ann.Leave(bob);
        }
        await Pass(bob, 8, TimeSpan.FromDays(1));
        using var back = await Caller.LogIn(service.Address, "ann");
        var attacks = (await back.Look<BattleLog>()).Battles;
        Assert.Equal(isAttacked, attacks.Count > 0);
        // For level 4 the enemies may be of levels 1 to 5. For level 3 the list is empty, and both
        // of these checks pass without looking at anything.
        Assert.All(attacks, attack => Assert.InRange(attack.EnemyLevel, 1, level + 1));
        // An attacker may be 4 percent stronger here, against 30 percent for the player of level
        // 14 above.
        Assert.All(attacks, attack => Assert.InRange(attack.AttackerPower, 1, attack.DefenderPower * 1.04));
    }

    /// <summary>Her heroes come home, and her shield ends, when the game has been closed already.</summary>
    [Theory]
    [InlineData(10, 1)]
    [InlineData(45, 240)]
    public async Task The_time_in_which_no_service_ran_is_no_peace_and_an_attack_meets_whatever_protects_the_base_in_its_hour(int days, int hoursFromHome)
    {
        string defender;
        await using (var service = await Start(parts =>
            parts.AddSingleton(new CrowdSettings()).AddSingleton<IScripts, Lift>().AddSingleton<IScripts, Trumpeter>()))
        {
            using var ann = await Caller.LogIn(service.Address, "ann");
            await Prepare(ann);
            var hero = (await ann.Look<HeroCamp>()).Heroes.Values.First();
            defender = hero.Type;
            // The squad takes the hero's InstanceId, whereas the battle report names units by
            // Type, which is why defender keeps the Type for the last check.
            await ann.Run(new SelectDefence(
                new Dictionary<string, string> { [(await ann.Look<Defences>()).Squads[Defences.HomeBase].Heroes.Keys.First()] = hero.InstanceId },
                new Dictionary<string, IReadOnlyDictionary<string, int>>()));
            var home = (await ann.Look<Places>()).Locations["1"];
            // The hero is 1 or 240 hours from home, so he is back before the earliest attack that
            // is accepted, after 1 or 15 days. He is in the report only if the defence is reckoned
            // for the hour of the attack.
            await ann.Run(new ComeHome(home.X + 3, home.Y, hoursFromHome));
            await PutUpShield(service, ann);
            await ann.SayGoodbye();
        }
        // Read when the first service has been disposed of, so that none runs during the jump that
        // follows.
        var closed = Clock.GetUtcNow();
        Clock.Set(closed + TimeSpan.FromDays(days));
        await using var later = await Start(parts => parts.AddSingleton(new CrowdSettings()));
        using var back = await Caller.LogIn(later.Address, "ann");
        var attack = Assert.Single((await back.Look<BattleLog>()).Battles, battle => battle.Entry == FoughtBattle.Defence);
        // The shield covers the first day, and the attack may lie at most 30 days back. For 10
        // days that allows day 1 to day 9; for 45 days, Max(1, 15) gives day 15 to day 44.
        Assert.InRange(
            DateTimeOffset.FromUnixTimeMilliseconds(attack.Time!.Value),
            closed + TimeSpan.FromDays(Math.Max(1, days - 30)),
            closed + TimeSpan.FromDays(days - 1));
        var mail = (await back.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail
            .Single(head => head.Title.StartsWith("report_pvp_defense", StringComparison.Ordinal));
        Assert.Equal(attack.Time, mail.Received);
        var report = Document.Read<BattleReport>((await back.Ask<RspMailExecute>(new ReqMailExecute(mail.MailKey))).Data!);
        Assert.Contains(defender, report.PlayerSquad!.Values.Select(unit => unit.Type));
    }

    [Fact]
    public async Task Whoever_is_back_when_his_shield_has_just_ended_was_not_attacked()
    {
        await using var service = await Start(parts => parts.AddSingleton(new CrowdSettings()).AddSingleton<IScripts, Lift>());
        using var bob = await Caller.LogIn(service.Address, "bob");
        using (var ann = await Caller.LogIn(service.Address, "ann"))
            await Prepare(ann);
        // Each shield lasts 24 hours and each step takes five minutes more, so the base is open
        // for just those five minutes. The empty log at the next visit shows that they brought no
        // attack.
        for (var day = 0; day < 5; day++)
        {
            using var ann = await Caller.LogIn(service.Address, "ann");
            Assert.Empty((await ann.Look<BattleLog>()).Battles);
            await PutUpShield(service, ann);
            await ann.Leave(bob);
            await Pass(bob, 1, TimeSpan.FromHours(24) + TimeSpan.FromMinutes(5));
        }
    }

    [Fact]
    public async Task Whoever_plays_hears_of_an_attack_a_minute_before_it_is_decided()
    {
        await using var service = await Start(parts => parts.AddSingleton(new CrowdSettings()).AddSingleton<IScripts, Lift>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        await Prepare(ann);
        // Attack starts one on demand, and its result tells whether it began: further down it is
        // false, as one is underway.
        Assert.True(await service.Attack());
        Assert.Equal("battle_attackers", (await ann.Await<MsgPlayerDispatch>()).Type);
        Assert.NotNull((await ann.Look<ActiveAttack>()).Attack);
        Assert.False(await service.Attack());
        await Pass(ann, 5, TimeSpan.FromSeconds(10));
        Assert.NotNull((await ann.Look<ActiveAttack>()).Attack);
        // The attack was still open after 50 seconds; this sixth step makes the full minute.
        await Pass(ann, 1, TimeSpan.FromSeconds(10));
        await AssertDecided(ann);
        Assert.Equal(FoughtBattle.Defence, Assert.Single((await ann.Look<BattleLog>()).Battles).Entry);
    }

    [Fact]
    public async Task An_attack_does_not_go_on_for_ever_when_player_and_service_leave_meanwhile()
    {
        await using (var service = await Start(parts => parts.AddSingleton(new CrowdSettings()).AddSingleton<IScripts, Lift>()))
        {
            using var ann = await Caller.LogIn(service.Address, "ann");
            await Prepare(ann);
            Assert.True(await service.Attack());
            // She leaves before the clock has moved, so the attack is still undecided when the
            // first service ends.
            await ann.SayGoodbye();
        }
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(1));
        await using var later = await Start(parts => parts.AddSingleton(new CrowdSettings()));
        using var back = await Caller.LogIn(later.Address, "ann");
        await AssertDecided(back);
        Assert.Single((await back.Look<BattleLog>()).Battles);
    }

    [Fact]
    public async Task Heroes_who_only_defend_gates_lead_no_attack()
    {
        await using var service = await Start(parts =>
            parts.AddSingleton(new CrowdSettings()).AddSingleton<IScripts, Lift>().AddSingleton<IScripts, Promotion>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        await Prepare(ann);
        // This comes after Prepare because it reaches only players who exist already. They now
        // follow a hero who may only defend, so the attackers must have been given another one.
        await ann.Run(new Follow(Rules.Tables.Heroes.Values.First(hero => hero.DefenseOnly).Key));
        Assert.True(await service.Attack());
        await Pass(ann, 7, TimeSpan.FromSeconds(10));
        var attackers = Assert.Single((await ann.Look<BattleLog>()).Battles).Heroes!;
        // Needed because Assert.All passes on an empty collection.
        Assert.NotEmpty(attackers);
        Assert.All(attackers.Keys, hero => Assert.False(Rules.Tables.Heroes.Find(hero)!.DefenseOnly));
    }

    /// <summary>People live around her, and her first peace is over.</summary>
    async Task Prepare(Caller ann)
    {
        await Pass(ann, 60, TimeSpan.FromSeconds(1));
        await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
        // Level 14 is far above level 4, which was enough to be attacked in the test of the gentle
        // attacks.
        await ann.Run(new Rise(14));
        await Pass(ann, 1, TimeSpan.FromDays(3));
    }

    /// <summary>For a day.</summary>
    static async Task PutUpShield(ServiceHost service, Caller caller)
    {
        Assert.True(await service.Give(new Reward("shield_24h", 1, "item")));
        await caller.Run(new ActivateShield("shield_24h"));
    }

    static async Task AssertDecided(Caller defender)
    {
        Assert.Null((await defender.Look<ActiveAttack>()).Attack);
        Assert.Empty((await defender.Look<Attackers>()).Players);
    }

    /// <summary>
    /// Waits for an answer after each step, so the caller must be logged in. The whole span is
    /// times multiplied by time: 60 steps of a second make a minute.
    /// </summary>
    async Task Pass(Caller caller, int times, TimeSpan time)
    {
        for (var i = 0; i < times; i++)
        {
            Clock.Set(Clock.GetUtcNow() + time);
            await caller.Ask<RspSysClockSync>(new ReqSysClockSync(0));
        }
    }
}
