namespace Kelvarn.Tests;

using Kelvarn.Base;
using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.People;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

/// <summary>Events in the world as it ships, with the people in it.</summary>
public class EventTests : ServiceFixture
{
    public EventTests()
    {
        Rules = Rules.Load(Folder);
        // The day on which building counts.
        var roofs = Rules.Tables.Events.Find("roofs")!.Rounds;
        Clock.Set(DateTimeOffset.FromUnixTimeMilliseconds(roofs.GetNextStart(Clock.GetUtcNow().ToUnixTimeMilliseconds())).AddHours(12));
    }

    [Fact]
    public async Task What_players_do_brings_points_a_place_and_rewards_that_come_once()
    {
        await using var service = await Start(parts => parts.AddSingleton(new CrowdSettings()));
        using var ann = await Caller.LogIn(service.Address, "ann");
        await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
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

    static async Task<EventData?> Standing(Caller player) =>
        EventData.Decode(((MsgPackMap)Document.ReadValue(
            Kelvarn.Wire.Message.Read<PayloadPlayer>((await player.Ask<RspPlayerProfile>(new ReqPlayerProfile())).Data!).Props!)!)
            .FirstOrDefault(property => property.Key == EventData.PropertyOf("roofs")).Value);

    static async Task<IReadOnlyList<LeaderboardEntity>> Ranked(Caller player) =>
        (await player.Ask<RspLeaderboardMembersBetweenRanks>(new ReqLeaderboardMembersBetweenRanks("roofs_player-1", 0, 0, 1))).Entities!;
}
