namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.Missions;
using Kelvarn.Service.People;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

public class CrowdTests : ServiceFixture
{
    public CrowdTests() => Rules = WorldRules.Make();

    /// <summary>They come one group after the other.</summary>
    async Task Gather(Caller caller)
    {
        for (var second = 0; second < 40; second++)
            await Wait(caller, TimeSpan.FromSeconds(1));
    }

    async Task Wait(Caller caller, TimeSpan time)
    {
        Clock.Set(Clock.GetUtcNow() + time);
        await caller.Ask<RspSysClockSync>(new ReqSysClockSync(0));
    }

    [Fact]
    public async Task A_new_world_has_other_people_who_live_play_and_talk()
    {
        await using var service = await Start(parts =>
            parts.AddSingleton(new CrowdSettings()).AddSingleton<IScripts, Worksite>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        await Gather(ann);
        await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
        var map = (await ann.Ask<RspAreaListenerRegister>(new ReqAreaListenerRegister("1"))).Area!.Incoming![0];
        Assert.InRange(map.Count, 300, 500);
        Assert.Equal(map.Count, map.Select(entity => Point.Deserialize(entity.Loc)).Distinct().Count());

        var best = await ann.Run(new GetAvailableGuilds(1, 100));
        Assert.Equal(20, best.Count);
        Assert.Equal(Enumerable.Range(1, 20).Select(rank => (long)rank), best.Select(alliance => alliance.Rank));
        List<AllianceSummary> summaries = [];
        foreach (var alliance in best)
            summaries.Add(await ann.Run(new GetGuildSummary(alliance.Key)));
        Assert.Equal(summaries.OrderBy(one => one.Recruitment), summaries);
        var summary = summaries[0];
        Assert.Equal([best[0].Key], await ann.Run(new SearchGuilds(summary.Tag)));

        var top = (await ann.Ask<RspLeaderboardMembersBetweenRanks>(
            new ReqLeaderboardMembersBetweenRanks("player_power-1", 1, 0, 11, 13))).Entities!;
        Assert.Equal([11, 12, 13], top.Select(entity => entity.Rank!.Value));
        Assert.NotNull(Document.Read<RankedProfile>(top[0].Profile!).PlayerName);
        var own = await ann.Run(new LookUpRank("player_power-1"));
        var entry = (await ann.Ask<RspLeaderboardMemberInfo>(
            new ReqLeaderboardMemberInfo("player_power-1", 0, ann.Key.ToString()))).Entity!;
        Assert.Equal((own.Rank, own.Score), (entry.Rank!.Value, entry.Score!.Value));

        var said = (await ann.Ask<RspChatChannelMessages>(new ReqChatChannelMessages("chat_1", -1, -1, true))).Messages!;
        Assert.True(said.Count > 10);
        Assert.True(said.Select(line => line.Text).Distinct().Count() > said.Count / 2);
    }

    [Fact]
    public async Task Other_people_take_players_in_help_them_and_follow_their_invitations()
    {
        await using var service = await Start(parts =>
            parts.AddSingleton(new CrowdSettings()).AddSingleton<IScripts, Worksite>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        await Gather(ann);
        await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
        AllianceSummary? closed = null;
        foreach (var alliance in await ann.Run(new GetAvailableGuilds(1, 100)))
            closed = await ann.Run(new GetGuildSummary(alliance.Key)) is { Recruitment: 1 } summary ? summary : closed;
        await ann.Run(new SubmitApplication(closed!.Id));
        await Wait(ann, TimeSpan.FromMinutes(3));
        Assert.Equal(closed.Id, await ann.Run(new GetGuildName()));

        // They help her with her work, too.
        await ann.Run(new BeginWork("1"));
        await ann.Run(new RequestGuildHelp("construction", "1"));
        var end = (await ann.Look<HomeBase>()).Upgrades["1"].State.FinalTime;
        await Wait(ann, TimeSpan.FromMinutes(2));
        Assert.True((await ann.Look<HomeBase>()).Upgrades["1"].State.FinalTime < end);

        await Wait(ann, TimeSpan.FromHours(10));

        // Nobody was there to help in time, as the service slept.
        await ann.Run(new BeginWork("2"));
        await ann.Run(new RequestGuildHelp("construction", "2"));
        await Wait(ann, TimeSpan.FromDays(3));
        await ann.Ask<RspPlayerGroupLeave>(new ReqPlayerGroupLeave(closed.Id));

        var own = (await ann.Run(new CreateGuild("Company", "COM", "", 1, "US", "1", false))).Id;
        var loner = (await ann.Ask<RspAreaSync>(new ReqAreaSync("1"))).Area!.Incoming![0]
            .First(entity => entity.Key != ann.Key && Document.Read<BaseOnMap>(entity.Data!).AllianceId == "");
        var invitation = Document.ToBytes(new GuildScript(new InvitePlayer(loner.Key)));
        Assert.Equal(
            Error.NONE,
            (await ann.Ask<RspGroupRequest>(new ReqGroupRequest(own, GuildScript.Name, invitation))).Results);
        Assert.Equal(1, (await ann.Run(new GetGuildSummary(own))).MemberCount);
        await Wait(ann, TimeSpan.FromMinutes(3));
        Assert.Equal(2, (await ann.Run(new GetGuildSummary(own))).MemberCount);
    }
}
