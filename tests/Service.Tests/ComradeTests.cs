namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Cheats;
using Kelvarn.Service.People;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

/// <summary>How people whom nobody plays treat a player who joins them, in the world as it ships.</summary>
public class ComradeTests : ServiceFixture
{
    public ComradeTests() => Rules = Rules.Load(Folder);

    [Fact]
    public async Task Allies_make_up_for_lost_troops_with_no_more_and_no_better_than_they_have_themselves()
    {
        await using var service = await Open();
        var (ann, _) = await Join(service);
        using var __ = ann;
        using var enemy = await Caller.Settle(service.Address, "enemy");
        await Pass(ann, TimeSpan.FromDays(3));
        var lost = TroopKey.Parse((await ann.Look<HiredTroops>()).Troops.Keys.First()) with { Level = 30, Tier = 5 };
        Assert.True(await service.Give(new Reward($"{lost}", 1, RecipeComponent.Key_type_troop)));
        var before = (await ann.Look<HiredTroops>()).Troops;
        var battle = (await ann.Run(new AttackBase(
            new Offence(new Dictionary<string, string>(), new Dictionary<string, string> { ["slot_2"] = $"{lost}" }, "1", "map_0", 0, 0, 10, 50),
            enemy.Key))).Id!;
        // He gives up.
        await ann.Run(new EndAttackOnBase(new BattleCourse(
            battle, SettledBattle.Lose, "1", new Dictionary<string, UnitEnd>(), new Dictionary<string, UnitEnd>(),
            new Dictionary<string, int>(), new Dictionary<string, int>(), new Dictionary<string, int>())));
        for (var i = 0; i < 10; i++)
            await Pass(ann, TimeSpan.FromMinutes(5));

        var after = (await ann.Look<HiredTroops>()).Troops;
        Assert.Equal(before.Values.Sum(), after.Values.Sum());
        var gift = TroopKey.Parse(after.First(troop => troop.Value > before.GetValueOrDefault(troop.Key)).Key);
        Assert.Equal(lost.Name, gift.Name);
        // The highest gate there is in this alliance.
        Assert.InRange(gift.Level, 1, 7);
        Assert.InRange(gift.Tier, 1, 2);
    }

    [Fact]
    public async Task Nobody_rises_among_people_who_have_known_him_for_a_day()
    {
        await using var service = await Open();
        var (ann, alliance) = await Join(service);
        using var _ = ann;
        for (var i = 0; i < 20; i++)
            await ann.Run(new Cheat("add_guild_reputation"));
        var first = await Role();
        await Pass(ann, TimeSpan.FromHours(12));
        await Pass(ann, TimeSpan.FromHours(12));
        Assert.Equal(first, await Role());
        await Pass(ann, TimeSpan.FromDays(3));
        await Pass(ann, TimeSpan.FromHours(1));
        Assert.NotEqual(first, await Role());

        async Task<string> Role()
        {
            var facts = (MsgPackMap)Document.ReadValue((await ann.Ask<RspGroupSync>(new ReqGroupSync(alliance))).Group!.Props!)!;
            return (string)((MsgPackMap)facts.GetValue(GuildMemberCard.PropertyOf(ann.Key))!).GetValue("guild_member_role")!;
        }
    }

    Task<ServiceHost> Open() => Start(parts =>
        parts.AddSingleton(new CrowdSettings()).AddSingleton(new DeveloperMode(IsOn: true)).AddSingleton<IScripts, Architect>());

    /// <summary>A player among beginners.</summary>
    async Task<(Caller Ann, string Alliance)> Join(ServiceHost service)
    {
        var ann = await Caller.Settle(service.Address, "ann");
        await ann.Run(new GrowUp());
        foreach (var id in (await ann.Run(new GetAvailableGuilds(1, 100))).Select(alliance => alliance.Key))
        {
            if ((await ann.Run(new GetGuildSummary(id))).Tag != "PTG")
                continue;
            Assert.Equal(Error.NONE, (await ann.Ask<RspPlayerGroupJoin>(new ReqPlayerGroupJoin(id))).Results);
            return (ann, id);
        }
        throw new InvalidOperationException("The beginners haven't come.");
    }

    async Task Pass(Caller caller, TimeSpan time)
    {
        Clock.Set(Clock.GetUtcNow() + time);
        await caller.Ask<RspSysClockSync>(new ReqSysClockSync(0));
    }
}
