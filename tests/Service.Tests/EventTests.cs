namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.People;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;
using MessagePackSerializer = global::MessagePack.MessagePackSerializer;

/// <summary>Does something that events count.</summary>
[Script("drill")]
sealed partial record Drill([Key("times")] int Times) : IScript<string>;

sealed class DrillGround : IScripts
{
    public Answer<string> Do(Turn turn, Drill drill)
    {
        turn.Player.Count("drills", drill.Times);
        return "ok";
    }
}

public class EventTests : ServiceFixture
{
    /// <summary>The world as it ships, with its people, on a day on which building counts.</summary>
    [Fact]
    public async Task What_players_do_brings_points_a_place_and_rewards_that_come_once()
    {
        var world = Rules.Load(Folder);
        Rules.Change(world);
        (Rules.Items, Rules.Grounds) = (world.Items, world.Grounds);
        var roofs = Rules.Tables.Events.Find("roofs")!.Rounds;
        Clock.Set(DateTimeOffset.FromUnixTimeMilliseconds(roofs.GetNextStart(Clock.GetUtcNow().ToUnixTimeMilliseconds())).AddHours(12));
        await using var service = await Start(parts => parts.AddSingleton(new CrowdSettings()));
        using var ann = await Caller.Settle(service.Address, "ann");
        Assert.Null(await Standing(ann));
        Assert.Equal("nothing_to_claim", await ann.WhyNot(new ClaimMilestoneReward("roofs_1")));

        var home = await ann.Look<HomeBase>();
        var center = home.Buildings.Values.Single(building => building.Type == "CommandCenter").InstanceId;
        var other = home.Buildings.Values.First(building => building.Type != "CommandCenter" && building.Level == 1).InstanceId;
        foreach (var building in new[] { center, other })
        {
            await ann.Run(new UpgradeBuilding(building));
            Clock.Set(Clock.GetUtcNow() + TimeSpan.FromMinutes(5));
            await ann.Run(new CompleteBuilding(building));
        }
        Assert.Equal(80, (await Standing(ann))!.Points);
        Assert.NotEmpty((await ann.Run(new ClaimMilestoneReward("roofs_1"))).Rewards!);
        Assert.Equal("already_claimed", await ann.WhyNot(new ClaimMilestoneReward("roofs_1")));
        Assert.Equal("nothing_to_claim", await ann.WhyNot(new ClaimMilestoneReward("roofs_2")));
        Assert.Equal("unknown_milestone", await ann.WhyNot(new ClaimMilestoneReward("roofs_77")));

        var before = await Ranked(ann);
        var own = before.Single(entry => entry.IKey == ann.Key);
        Assert.Equal(80, own.Score);
        // Some are better, and some whom a beginner passes.
        Assert.True(own.Rank > 3 && own.Rank < before.Count, $"{own.Rank} of {before.Count}");
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(6));
        Assert.NotEqual(before.Select(entry => entry.Score), (await Ranked(ann)).Select(entry => entry.Score));

        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(6));
        var mail = (await ann.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail;
        Assert.Single(mail, letter => letter.Title == "leaderboard_player_mail_rewards" && letter.Tags!.Contains("roofs"));
    }

    [Fact]
    public async Task Whoever_joins_an_alliance_after_an_event_sees_how_far_it_came()
    {
        Rules.Change(WorldRules.Make());
        Fill(Rules.Tables.Events, """
            { "race": {
                "type": "guild_bounty", "leaderboard_time_start": "2020-01-01", "leaderboard_time_duration_min": 1440,
                "leaderboards_downtime_min": 1440, "extra_time_min": 600, "leaderboard_repeat_count": -1
            } }
            """);
        Fill(Rules.Tables.EventMilestones, """{ "race_1": { "required_points": 50000 } }""");
        var race = Rules.Tables.Events.Find("race")!.Rounds;
        var end = race.GetNextStart(Clock.GetUtcNow().ToUnixTimeMilliseconds()) + race.Duration;
        Clock.Set(DateTimeOffset.FromUnixTimeMilliseconds(end).AddHours(1));
        await using var service = await Start(parts => parts.AddSingleton(new CrowdSettings()));
        using var ann = await Caller.Settle(service.Address, "ann");
        for (var second = 0; second < 40; second++)
        {
            Clock.Set(Clock.GetUtcNow().AddSeconds(1));
            await ann.Ask<RspSysClockSync>(new ReqSysClockSync(0));
        }
        var alliance = "";
        foreach (var each in await ann.Run(new GetAvailableGuilds(1, 100)))
            alliance = await ann.Run(new GetGuildSummary(each.Key)) is { Recruitment: 0, MemberCount: > 5 } ? each.Key : alliance;
        await ann.Ask<RspPlayerGroupJoin>(new ReqPlayerGroupJoin(alliance));
        Assert.True(await PointsOf(alliance, ann) > 0);
    }

    [Fact]
    public async Task The_points_of_an_alliance_pay_whoever_helped_and_stay_when_he_leaves()
    {
        Rules.Change(WorldRules.Make());
        Fill(Rules.Tables.Events, """
            { "race": {
                "type": "guild_bounty", "leaderboard_time_start": "2020-01-01", "leaderboard_time_duration_min": 1440,
                "leaderboard_repeat_count": -1, "guild_member_min": 2
            } }
            """);
        Fill(Rules.Tables.EventTasks, """{ "race_drill": { "tracking_key": "drills", "required_quantity": 2, "reward_points": 10 } }""");
        Fill(Rules.Tables.EventMilestones, """{ "race_1": { "required_points": 50 } }""");
        await using var service = await Start(parts => parts.AddSingleton<IScripts, DrillGround>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.LogIn(service.Address, "bob");
        var alliance = (await ann.Run(new CreateGuild("Lighthouse", "TAG", "We play.", 0, "ES", "1", true))).Id;
        // One alone is no alliance.
        await ann.Run(new Drill(100));
        await bob.Ask<RspPlayerGroupJoin>(new ReqPlayerGroupJoin(alliance));
        await bob.Run(new Drill(11));
        Assert.Equal(50, await PointsOf(alliance, ann));

        Assert.Equal("nothing_to_claim", await ann.WhyNot(new ClaimMilestoneReward("race_1")));
        await ann.Run(new Drill(2));
        await ann.Run(new ClaimMilestoneReward("race_1"));

        await bob.Ask<RspPlayerGroupLeave>(new ReqPlayerGroupLeave(alliance));
        Assert.Equal("nothing_to_claim", await bob.WhyNot(new ClaimMilestoneReward("race_1")));
        Assert.Equal(60, await PointsOf(alliance, ann));
    }

    static void Fill(ITuningTable table, string rows) =>
        table.Load(new TuningReader(_ => new MemoryStream(MessagePackSerializer.ConvertFromJson(rows))), new Tables());

    static async Task<long> PointsOf(string alliance, Caller member)
    {
        var report = Document.Read<GuildReport>((await member.Ask<RspGroupProfile>(new ReqGroupProfile(alliance, "info"))).Data!);
        return GuildEventData.Decode([.. (IEnumerable<object>)report.Properties![EventData.PropertyOf("race")].ToObject()!]).Points;
    }

    static async Task<EventData?> Standing(Caller player) =>
        EventData.Decode(((MsgPackMap)Document.ReadValue(
            Kelvarn.Wire.Message.Read<PayloadPlayer>((await player.Ask<RspPlayerProfile>(new ReqPlayerProfile())).Data!).Props!)!)
            .FirstOrDefault(property => property.Key == EventData.PropertyOf("roofs")).Value);

    static async Task<IReadOnlyList<LeaderboardEntity>> Ranked(Caller player) =>
        (await player.Ask<RspLeaderboardMembersBetweenRanks>(new ReqLeaderboardMembersBetweenRanks("roofs_player-1", 0, 0, 1))).Entities!;
}
