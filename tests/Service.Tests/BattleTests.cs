namespace Kelvarn.Tests;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Mail;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

[Script("raise_gate")]
public sealed partial record RaiseGate : IScript<string>;

/// <summary>Gives players a gate and a garage that they couldn't have built yet.</summary>
sealed class Gatehouse : IScripts
{
    public Answer<string> Raise(Turn turn, RaiseGate order)
    {
        var home = turn.Player.Get<HomeBase>();
        turn.Player.Set(home with
        {
            Buildings = new Dictionary<string, Building>(home.Buildings)
            {
                ["gate"] = new("gate", "Gate", 1, "Gate_0"),
                ["garage"] = new("garage", "Garage", 1, "Garage_0"),
            },
        });
        return "ok";
    }
}

/// <summary>While it is full, nothing that changes a player can be saved.</summary>
sealed class Disk : IConsequence
{
    public bool IsFull { get; set; }

    public void Draw(Player player)
    {
        if (IsFull)
            throw new IOException("There is no room left.");
    }
}

/// <summary>Battles in the world as it ships.</summary>
public class BattleTests : ServiceFixture
{
    static readonly Dictionary<string, int> nothing = [];

    public BattleTests() => Rules = Rules.Load(Folder);

    [Fact]
    public async Task A_camp_is_taken_once_and_whoever_did_not_hear_the_answer_hears_it_again()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        var hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
        var (key, camp) = await FindCamp(ann);
        var attack = new AttackCamp(Lead(hero), camp.TuningId, key);
        Assert.Equal("unknown_hero", await ann.WhyNot(attack with { Offence = Lead("99") }));
        Assert.Equal("not_enough_troops", await ann.WhyNot(attack with { Offence = Lead(hero, new() { ["slot_2"] = "Titan_9_9" }) }));

        using var bob = await Caller.Settle(service.Address, "bob");
        await ann.Run(new RollCampCrates("1", key));
        var other = (await bob.Run(attack with { Offence = Lead((await bob.Look<HeroCamp>()).Heroes.Keys.First()) })).Id!;
        var battle = (await ann.Run(attack)).Id!;
        var end = new EndAttackOnCamp(Win(battle, 0.4f));
        Assert.Equal("impossible_victory", await ann.WhyNot(end));
        PassTime();
        Assert.Equal("no_such_battle", await ann.WhyNot(new EndAttackOnCamp(Win("1-99", 0.4f))));
        var won = await ann.Run(end);
        var oil = won.Reward!.Rewards!.Single(reward => reward.Id == "oil").Count;
        Assert.True(oil > 0);
        // The first of its kind brings something more.
        var kind = Rules.Tables.PveGeneric.Find(camp.TuningId)!;
        Assert.Superset(
            Rules.Tables.GetContents(kind.FirstRewardBundle).Select(reward => reward.Id).ToHashSet(),
            won.Reward.Rewards!.Select(reward => reward.Id).ToHashSet());
        Assert.Equal(won.Reward.Rewards, (await ann.Run(end)).Reward!.Rewards);
        Assert.Equal(0.4f, (await ann.Look<HeroCamp>()).Heroes[hero].Health, 3);
        Assert.Single((await ann.Look<BattleLog>()).Battles);
        Assert.Equal("camp_fell", await ann.WhyNot(attack));
        // He began before that, and wins when not even ruins are left.
        PassTime();
        Assert.Equal(won.Reward.Rewards, (await bob.Run(new EndAttackOnCamp(Win(other, 0.4f)))).Reward!.Rewards);
    }

    [Fact]
    public async Task A_victory_that_cannot_be_saved_at_once_stays_one()
    {
        var disk = new Disk();
        await using var service = await Start(parts => parts.AddSingleton<IConsequence>(disk));
        using var ann = await Caller.LogIn(service.Address, "ann");
        var hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
        // One that her hero wouldn't take if nobody helped him.
        var (key, camp) = await FindCamp(
            ann, camps => camps.Where(camp => LevelOf(camp.Camp) <= 4).MaxBy(camp => LevelOf(camp.Camp)));
        var end = new EndAttackOnCamp(Win((await ann.Run(new AttackCamp(Lead(hero), camp.TuningId, key))).Id!, 0.4f));
        PassTime();
        disk.IsFull = true;
        await ann.Send(new ReqPlayerRequest(((IScript)end).ScriptName, Document.ToBytes(end)), 1);
        while ((await ann.Hear())!.Value.Frame.Request != 1)
            continue;
        disk.IsFull = false;
        // By now it would have been decided without her.
        PassTime();
        Assert.NotNull((await ann.Run(end)).Reward);

        int LevelOf(CampOnMap camp) => Rules.Tables.PveGeneric.Get(camp.TuningId)!.Level;
    }

    [Fact]
    public async Task A_battle_that_nobody_ended_is_decided_the_same_way_whoever_asks_and_how_often()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        var hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
        // Strong enough to win, as everybody is who begins.
        var troop = (await ann.Look<HiredTroops>()).Troops.First().Key;
        var mission = Fight("campaign_1_1", hero, new() { ["slot_2"] = troop, ["slot_3"] = troop });
        Assert.Equal("mission_locked", await ann.WhyNot(mission with { Mission = "campaign_1_2" }));
        var battle = (await ann.Run(mission)).Id!;
        var settled = await ann.Run(new SettleMission(battle, ""));
        Assert.Equal(SettledBattle.Win, settled.Result);
        Assert.Equal(settled.Reward!.Rewards, (await ann.Run(new SettleMission(battle, ""))).Reward!.Rewards);
        Assert.Empty((await ann.Look<OpenBattles>()).Battles);
    }

    [Fact]
    public async Task A_battle_that_nobody_watches_is_over_with_its_answer()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        var hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
        var (troop, count) = (await ann.Look<HiredTroops>()).Troops.First();
        var platoons = new Dictionary<string, SentPlatoon> { ["slot_2"] = new(troop, 1), ["slot_3"] = new(troop, 1) };
        var order = new SettleMissionAtOnce(
            new InstantOffence("1", "map_0", 0, 0, new Dictionary<string, string> { ["slot_0"] = hero }, platoons), 0, "campaign_1_1");
        Assert.Equal("mission_locked", await ann.WhyNot(order with { Mission = "campaign_1_2" }));
        Assert.Equal(SettledBattle.Win, (await ann.Run(order)).Result);
        Assert.Empty((await ann.Look<OpenBattles>()).Battles);
        Assert.Equal(count - 2, (await ann.Look<HiredTroops>()).Troops.GetValueOrDefault(troop));
    }

    [Fact]
    public async Task Nobody_gains_by_what_he_claims_about_a_battle()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        var hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
        var (key, _) = await FindCamp(ann);
        var attack = new AttackCamp(Lead(hero), "campaign_1_1_reward", key);
        Assert.Equal(
            "unknown_place",
            await ann.WhyNot(
                attack with { Offence = attack.Offence with { Heroes = new Dictionary<string, string> { ["roof"] = hero } } }));
        var battle = (await ann.Run(attack)).Id!;
        PassTime();
        await ann.Run(new EndAttackOnCamp(Win(battle, float.NaN)));
        Assert.Equal(0, (await ann.Look<HeroCamp>()).Heroes[hero].Health);
        // The kind of camp isn't a mission that was won.
        Assert.Equal("mission_locked", await ann.WhyNot(Fight("campaign_1_2", hero, [])));
    }

    [Fact]
    public async Task A_beginner_alone_cannot_say_that_he_took_the_strongest_camp()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        var hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
        var (key, camp) = await FindCamp(ann, FindStrongest);
        var battle = (await ann.Run(new AttackCamp(Lead(hero), camp.TuningId, key))).Id!;
        PassTime();
        Assert.Equal("impossible_victory", await ann.WhyNot(new EndAttackOnCamp(Win(battle, 1))));
        // Others decide it, as if he had left.
        PassTime();
        Assert.Empty((await ann.Look<OpenBattles>()).Battles);
        Assert.Equal(SettledBattle.Lose, (await ann.Run(new SettleAttackOnCamp(battle, "1"))).Result);
    }

    [Fact]
    public async Task Troops_that_were_left_in_a_battle_cannot_fight_the_next()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        var hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
        var (troop, count) = (await ann.Look<HiredTroops>()).Troops.First();
        var squad = new Dictionary<string, string> { ["slot_2"] = troop, ["slot_3"] = troop };
        Assert.InRange(count, 2, 3);
        var battle = (await ann.Run(Fight("campaign_1_1", hero, squad))).Id;
        // Whoever didn't hear the answer asks again.
        Assert.Equal(battle, (await ann.Run(Fight("campaign_1_1", hero, squad))).Id);
        var (key, camp) = await FindCamp(ann);
        Assert.Equal(
            "not_enough_troops",
            await ann.WhyNot(new AttackCamp(Lead(hero, squad) with { Heroes = new Dictionary<string, string>() }, camp.TuningId, key)));
    }

    [Fact]
    public async Task A_battle_that_was_left_is_over_even_when_the_next_is_refused()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        var hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
        var squad = new Dictionary<string, string> { ["slot_2"] = (await ann.Look<HiredTroops>()).Troops.Keys.First() };
        await ann.Run(Fight("campaign_1_1", hero, squad));
        Assert.Equal("unknown_mission", await ann.WhyNot(Fight("campaign_0_0", hero, squad)));
        Assert.Empty((await ann.Look<OpenBattles>()).Battles);
    }

    [Fact]
    public async Task The_army_of_the_first_lesson_is_lent_until_it_has_won()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        var hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
        var troops = (await ann.Look<HiredTroops>()).Troops;
        var lesson = Fight("campaign_1_1", hero, new() { ["slot_2"] = "Rifleman_1_1", ["slot_3"] = "Rifleman_1_1" }) with { IsLesson = true };
        Assert.Equal("not_enough_troops", await ann.WhyNot(lesson with { Offence = Lead(hero, new() { ["slot_2"] = "Titan_9_9" }) }));

        // Lost, and begun again as if nothing had happened.
        await ann.Run(new EndMission(Win((await ann.Run(lesson)).Id!, 0) with { Result = SettledBattle.Lose }));
        Assert.Equal(1, (await ann.Look<HeroCamp>()).Heroes[hero].Health);
        // Left, nobody fights it for him.
        await ann.Run(lesson);
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromDays(2));
        Assert.Empty((await ann.Look<OpenBattles>()).Battles);
        Assert.Single((await ann.Look<BattleLog>()).Battles);
        await ann.Run(new EndMission(Win((await ann.Run(lesson)).Id!, 0.5f)));
        Assert.Equal(troops, (await ann.Look<HiredTroops>()).Troops);

        Assert.Equal("mission_done", await ann.WhyNot(lesson));
        // Whoever was lent has fought, too.
        var squad = (await Read(ann, "report_pve_attack_victory")).PlayerSquad!;
        Assert.Equal(["slot_0", "slot_1", "slot_2", "slot_3"], squad.Keys.Order());
        Assert.Equal("Hero-Sparrow", squad["slot_1"].Type);
    }

    [Fact]
    public async Task Whoever_attacks_a_base_gives_up_his_shield_and_leaves_one_behind()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.Settle(service.Address, "bob");
        var hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
        var attack = new AttackBase(Lead(hero), bob.Key);
        Assert.Equal("unknown_base", await ann.WhyNot(attack));
        await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
        await PutUpShield(bob);
        Assert.Equal("base_shielded", await ann.WhyNot(attack));
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(9));

        var battle = (await ann.Run(attack)).Id!;
        var (shield, now) = ((await ann.Look<Protection>()).Shield!, Clock.GetUtcNow().ToUnixTimeMilliseconds());
        var penalty = shield.PenaltyExpiration - now;
        Assert.True(shield.Expiration <= now && penalty > 0);
        var before = (await bob.Look<OilStock>()).Oil;
        PassTime();
        var won = await ann.Run(new EndAttackOnBase(Win(battle, 0.9f)));
        // Most of what lies open is left.
        Assert.InRange(won.Loot!.Oil, 1, before / 5);
        Assert.Equal(before - won.Loot.Oil, (await bob.Look<OilStock>()).Oil);
        Assert.Equal((SettledBattle.Lose, FoughtBattle.Defence, ann.Key), (await bob.Look<BattleLog>()).Battles.Select(fought =>
            (fought.Result, fought.Entry, fought.EnemyKey)).Single());
        Assert.Equal("base_shielded", await ann.WhyNot(attack));

        // The next time he has to do without one for longer. Whoever came hurt doesn't leave in better health.
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(9));
        await PutUpShield(ann);
        battle = (await ann.Run(attack)).Id!;
        Assert.True((await ann.Look<Protection>()).Shield!.PenaltyExpiration - Clock.GetUtcNow().ToUnixTimeMilliseconds() > penalty);
        PassTime();
        await ann.Run(new EndAttackOnBase(Win(battle, 1)));
        Assert.Equal(0.9f, (await ann.Look<HeroCamp>()).Heroes[hero].Health);

        // Whoever is plundered meanwhile is protected again, and need not wait for a better shield.
        battle = (await bob.Run(new AttackBase(Lead((await bob.Look<HeroCamp>()).Heroes.Keys.First()), ann.Key))).Id!;
        PassTime();
        await bob.Run(new EndAttackOnBase(Win(battle, 1)));
        Assert.Equal(0, (await ann.Look<Protection>()).Shield!.PenaltyExpiration);
    }

    [Fact]
    public async Task Whoever_puts_up_a_shield_while_he_is_attacked_loses_no_goods()
    {
        await using var service = await Start();
        using var ann = await Caller.Settle(service.Address, "ann");
        using var bob = await Caller.Settle(service.Address, "bob");
        EndFirstPeace();
        var battle = (await ann.Run(new AttackBase(Lead((await ann.Look<HeroCamp>()).Heroes.Keys.First()), bob.Key))).Id!;
        await PutUpShield(bob);
        var before = (await bob.Look<OilStock>()).Oil;
        PassTime();
        Assert.Equal(0, (await ann.Run(new EndAttackOnBase(Win(battle, 1)))).Loot!.Oil);
        Assert.InRange((await bob.Look<OilStock>()).Oil, before, long.MaxValue);
    }

    [Fact]
    public async Task Whoever_defended_a_base_that_fell_is_hurt_until_the_gate_has_repaired_him()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Gatehouse>());
        using var ann = await Caller.Settle(service.Address, "ann");
        using var bob = await Caller.Settle(service.Address, "bob");
        await bob.Run(new RaiseGate());
        var defender = (await bob.Look<HeroCamp>()).Heroes.Keys.First();
        var choice = new SelectDefence(
            new Dictionary<string, string> { [(await bob.Look<Defences>()).Squads[Defences.HomeBase].Heroes.Keys.First()] = defender },
            new Dictionary<string, IReadOnlyDictionary<string, int>>());
        await bob.Run(choice);
        var attack = new AttackBase(Lead((await ann.Look<HeroCamp>()).Heroes.Keys.First()), bob.Key);
        // Beginners are left alone for some days.
        Assert.Equal("base_shielded", await ann.WhyNot(attack));
        EndFirstPeace();
        var battle = (await ann.Run(attack)).Id!;
        PassTime();
        await ann.Run(new EndAttackOnBase(Win(battle, 1)));

        Assert.InRange((await bob.Look<HeroCamp>()).Heroes[defender].Health, 0.1f, 0.5f);
        Assert.Equal("defenders_in_repair", await bob.WhyNot(choice));
        Assert.Equal("building_busy", await bob.WhyNot(new UpgradeBuilding("gate")));
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromMinutes(Rules.Tables.GameConfig.Get(GameConfigKey.town_recovery_minutes, absent: 0)));
        Assert.Equal(1, (await bob.Look<HeroCamp>()).Heroes[defender].Health);
        await bob.Run(choice);
        Assert.Equal("not_upgradable", await bob.WhyNot(new UpgradeBuilding("gate")));
    }

    [Fact]
    public async Task Whoever_is_away_neither_defends_the_base_nor_is_hurt_there()
    {
        await using var service = await Start();
        using var ann = await Caller.Settle(service.Address, "ann");
        using var bob = await Caller.Settle(service.Address, "bob");
        var hero = (await bob.Look<HeroCamp>()).Heroes.Values.First();
        var place = (await bob.Look<Defences>()).Squads[Defences.HomeBase].Heroes.Keys.First();
        await bob.Run(new SelectDefence(
            new Dictionary<string, string> { [place] = hero.InstanceId }, new Dictionary<string, IReadOnlyDictionary<string, int>>()));
        EndFirstPeace();
        Assert.Equal(hero.Type, await Defender());

        // In a battle, and on his way home from it.
        var (key, camp) = await FindCamp(bob);
        var away = (await bob.Run(new AttackCamp(Lead(hero.InstanceId), camp.TuningId, key))).Id!;
        Assert.NotEqual(hero.Type, await Defender());
        var battle = (await ann.Run(new AttackBase(Lead((await ann.Look<HeroCamp>()).Heroes.Keys.First()), bob.Key))).Id!;
        PassTime();
        await ann.Run(new EndAttackOnBase(Win(battle, 1)));
        Assert.Equal(1, (await bob.Look<HeroCamp>()).Heroes[hero.InstanceId].Health);
        await bob.Run(new EndAttackOnCamp(Win(away, 0.9f)));
        Assert.NotEqual(hero.Type, await Defender());

        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(2));
        Assert.Equal(hero.Type, await Defender());

        // Whoever leaves a battle isn't there for ever.
        (key, camp) = await FindCamp(bob);
        await bob.Run(new AttackCamp(Lead(hero.InstanceId), camp.TuningId, key));
        Assert.NotEqual(hero.Type, await Defender());
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromDays(2));
        Assert.Equal(hero.Type, await Defender());

        async Task<string> Defender()
        {
            var defence = (MsgPackMap)(await ann.Run(new LookAtBase(bob.Key))).ToObject()!;
            return DefendedBase.Read(defence).Defenders[place].Type;
        }
    }

    [Fact]
    public async Task Whoever_closes_the_game_in_a_battle_finds_it_decided_and_can_have_his_hero_repaired_for_good()
    {
        string hero, battle;
        long begun;
        await using (var service = await Start(parts => parts.AddSingleton<IScripts, Gatehouse>()))
        {
            using var ann = await Caller.Settle(service.Address, "ann");
            await ann.Run(new RaiseGate());
            hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
            var (key, camp) = await FindCamp(ann, FindStrongest);
            begun = Clock.GetUtcNow().ToUnixTimeMilliseconds();
            battle = (await ann.Run(new AttackCamp(Lead(hero), camp.TuningId, key))).Id!;
        }
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(2));
        await using var later = await Start();
        using var back = await Caller.LogIn(later.Address, "ann");
        Assert.Empty((await back.Look<OpenBattles>()).Battles);
        Assert.Equal((0, HeroStates.Idle), await Hero());
        var report = (await back.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail.Single(head => head.Tags![1] == "report_pve_attack_defeat");
        Assert.InRange(report.Received - begun, 1, TimeSpan.FromMinutes(5).TotalMilliseconds);

        await back.Run(new RepairHero(hero, "garage"));
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromDays(1));
        await back.Run(new CompleteHeroRepair(hero, "garage"));
        // His client may have begun to ask before it heard of the end.
        Assert.Equal(SettledBattle.Lose, (await back.Run(new SettleAttackOnCamp(battle, "1"))).Result);
        Assert.Equal("no_such_battle", await back.WhyNot(new EndAttackOnCamp(Win(battle, 1))));
        Assert.Equal((1, HeroStates.Idle), await Hero());

        async Task<(float, string)> Hero()
        {
            var owned = (await back.Look<HeroCamp>()).Heroes[hero];
            return (owned.Health, owned.State);
        }
    }

    [Fact]
    public async Task A_battle_that_was_interrupted_for_long_ends_as_it_was_fought()
    {
        await using var service = await Start();
        using var ann = await Caller.Settle(service.Address, "ann");
        var hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
        var (key, camp) = await FindCamp(ann);
        var battle = (await ann.Run(new AttackCamp(Lead(hero), camp.TuningId, key))).Id!;
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(3));
        await ann.Run(new EndAttackOnCamp(Win(battle, 0.7f)));
        Assert.Equal(0.7f, (await ann.Look<HeroCamp>()).Heroes[hero].Health);
    }

    [Fact]
    public async Task Nobody_is_under_attack_any_more_when_he_has_left_the_land_meanwhile()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, ParcelOffice>());
        using var ann = await Caller.Settle(service.Address, "ann");
        using var bob = await Caller.Settle(service.Address, "bob");
        await bob.Run(new PackParcel("MigrationToken_1", 1));
        await bob.Run(new OpenMails([], [.. (await bob.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail!.Select(mail => mail.MailKey)]));
        EndFirstPeace();
        var battle = (await ann.Run(new AttackBase(Lead((await ann.Look<HeroCamp>()).Heroes.Keys.First()), bob.Key))).Id!;
        Assert.Equal(Error.NONE, (await bob.Ask<RspAreaExit>(new ReqAreaExit("1", 0))).Results);
        PassTime();
        await ann.Run(new SettleAttackOnBase(battle, "1"));
        Assert.Empty((await bob.Look<Attackers>()).Players);
        Assert.Null((await bob.Look<ActiveAttack>()).Attack);
    }

    [Fact]
    public async Task Both_sides_read_how_a_battle_for_a_base_went()
    {
        await using var service = await Start();
        using var ann = await Caller.Settle(service.Address, "ann");
        using var bob = await Caller.Settle(service.Address, "bob");
        EndFirstPeace();
        var battle = (await ann.Run(new AttackBase(Lead((await ann.Look<HeroCamp>()).Heroes.Keys.First()), bob.Key))).Id!;
        // Who is there hears of it at once.
        Assert.Equal("battle_attackers", (await bob.Await<MsgPlayerDispatch>()).Type);
        Assert.Equal(ann.Key, (await bob.Look<ActiveAttack>()).Attack?.AttackerKey);
        PassTime();
        var won = await ann.Run(new EndAttackOnBase(Win(battle, 1)));
        Assert.Null((await bob.Look<ActiveAttack>()).Attack);
        var attack = await Read(ann, "report_pvp_attack_victory");
        var defence = await Read(bob, "report_pvp_defense_defeat");
        Assert.Equal((won.Loot, won.Loot), (attack.Loot, defence.Loot));
        // The winner sees all at once, and reads of the loot apart.
        Assert.Equal([.. attack.Reward!.Rewards!, .. won.Loot!.ToRewards()], won.Reward!.Rewards);
        Assert.Null(defence.Reward);
        Assert.Equal((100, 50, 50, 100), (attack.PlayerPower, attack.EnemyPower, defence.PlayerPower, defence.EnemyPower));
        Assert.Equal(["slot_0"], attack.PlayerSquad!.Keys);
        Assert.Equal(attack.PlayerSquad["slot_0"].Type, defence.EnemySquad!["slot_0"].Type);
        Assert.NotEmpty(defence.PlayerSquad!);
    }

    static async Task<BattleReport> Read(Caller reader, string kind)
    {
        var mail = (await reader.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail.Single(head => head.Tags![1] == kind);
        return Document.Read<BattleReport>((await reader.Ask<RspMailExecute>(new ReqMailExecute(mail.MailKey))).Data!);
    }

    void EndFirstPeace() => Clock.Set(Clock.GetUtcNow() + TimeSpan.FromDays(3));

    /// <summary>As long as the slowest victories take.</summary>
    void PassTime() => Clock.Set(Clock.GetUtcNow() + TimeSpan.FromMinutes(3));

    static async Task PutUpShield(Caller caller)
    {
        await caller.Run(new BuyItem("shield_8h", 1));
        await caller.Run(new ActivateShield("shield_8h"));
    }

    static StartMission Fight(string mission, string hero, Dictionary<string, string> troops) =>
        new(Lead(hero, troops), mission, 0, IsLesson: false);

    static Offence Lead(string hero, Dictionary<string, string>? troops = null) =>
        new(new Dictionary<string, string> { ["slot_0"] = hero }, troops ?? [], "1", "map_0", 0, 0, 100, 50);

    /// <param name="health">What the hero has left.</param>
    static BattleCourse Win(string battle, float health) => new(
        battle, SettledBattle.Win, "", new Dictionary<string, UnitEnd> { ["slot_0"] = new(health) }, new Dictionary<string, UnitEnd>(),
        nothing, nothing, nothing);

    (long Key, CampOnMap Camp) FindStrongest(IEnumerable<(long Key, CampOnMap Camp)> camps) =>
        camps.MaxBy(camp => Rules.Tables.PveGeneric.Get(camp.Camp.TuningId)!.Level);

    async Task<(long Key, CampOnMap Camp)> FindCamp(Caller caller, Func<IEnumerable<(long Key, CampOnMap Camp)>, (long, CampOnMap)>? choose = null)
    {
        await caller.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
        for (var second = 0; second < 20; second++)
        {
            Clock.Set(Clock.GetUtcNow() + TimeSpan.FromSeconds(1));
            await caller.Ask<RspSysClockSync>(new ReqSysClockSync(0));
        }
        var layers = (await caller.Ask<RspAreaListenerRegister>(new ReqAreaListenerRegister("1"))).Area!.Incoming!;
        var camps = layers[1].Where(site => Document.Read<NodeOnMap>(site.Data!).Kind == NodeOnMap.Camp)
            .Select(site => (site.Key, Document.Read<CampOnMap>(site.Data!))).ToList();
        return choose?.Invoke(camps) ?? camps[0];
    }
}
