/*
 * Checks weekly rewards, moves between areas, best ranks and the ranking of areas against a
 * running service. The tests enter players through Enter, which logs them in and settles them in
 * area 1, and then move the clock or run scripts to change the standings. Results are read back as
 * a client would: from the mailbox through Rewards, from a player's profile through Ranks, or with
 * LookUpRank. ParcelOffice supplies items and Gymnasium supplies strength where a test needs them.
 */
namespace Kelvarn.Tests;

using Kelvarn.Documents;
using Kelvarn.Mail;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

/// <summary>Rankings and areas in the world as it ships, with few people in it.</summary>
public class RankingTests : ServiceFixture
{
    static readonly TimeSpan week = TimeSpan.FromDays(7);

    public RankingTests() => Rules = Rules.Load(Folder);

    [Fact]
    public async Task At_the_end_of_each_week_ranks_bring_something_by_mail()
    {
        await using var service = await Start();
        using var ann = await Enter(service, "ann");
        var end = (await ann.Look<FollowedRankings>()).Times!["player_power"];
        // One millisecond before the end nothing has come yet; at the end itself the mail is
        // there. This pins the border to the exact moment.
        Clock.Set(DateTimeOffset.FromUnixTimeMilliseconds(end - 1));
        Assert.Empty(await Rewards(ann));

        Clock.Set(DateTimeOffset.FromUnixTimeMilliseconds(end));
        var mail = Assert.Single(await Rewards(ann));
        var content = Document.Read<RankMail>((await ann.Ask<RspMailBody>(new ReqMailBody(mail.MailKey))).Body!.Data!);
        // Ann is the only player, so she must be first.
        Assert.Equal(1, content.Placements["player_power"].Places![$"{ann.Key}"].Rank);
        // It doesn't wait for ever.
        Assert.Equal((long)TimeSpan.FromDays(30).TotalMilliseconds, mail.Expires);

        // Nobody gets more for weeks in which there was no service.
        Clock.Set(Clock.GetUtcNow() + 3 * week);
        // Three weeks have passed but only one mail was added. The first one, 21 days old, is
        // still within its 30 days, which makes two.
        Assert.Equal(2, (await Rewards(ann)).Count);
    }

    [Fact]
    public async Task Whoever_has_a_permit_moves_to_another_area_once()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, ParcelOffice>());
        using var ann = await Enter(service, "ann");
        using var bob = await Enter(service, "bob");
        // Ann has no permit yet, as the third refusal shows. The first two therefore prove that
        // the area is checked before the items.
        Assert.Equal("no_such_area", await ann.WhyNot(new MigrateServer("77")));
        Assert.Equal("already_there", await ann.WhyNot(new MigrateServer("1")));
        Assert.Equal("not_enough_items", await ann.WhyNot(new MigrateServer("3")));

        await ann.Run(new PackParcel("MigrationToken_1", 2));
        // The parcel is picked by its title, as other mail may lie in the box. The permits count
        // only once the mail has been opened.
        var parcel = (await ann.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail!.First(mail => mail.Title == "parcel");
        await ann.Run(new OpenMails([], [parcel.MailKey]));
        Assert.Equal("", await ann.Run(new MigrateServer("3")));
        // A second tap comes too late.
        Assert.Equal("already_there", await ann.WhyNot(new MigrateServer("3")));

        // The move replaces the old place instead of adding one, and the ranks follow: ann leaves
        // the ranking of area 1, where bob stays first, and enters that of area 3.
        Assert.Equal(["3"], (await ann.Look<Places>()).Locations.Keys);
        Assert.Equal(Error.NONE, (await ann.Ask<RspAreaEnter>(new ReqAreaEnter("3", 0))).Results);
        Assert.Equal(1, (await ann.Run(new LookUpRank("player_power-3"))).Rank);
        Assert.Equal("not_ranked", await ann.WhyNot(new LookUpRank("player_power-1")));
        Assert.Equal(1, (await bob.Run(new LookUpRank("player_power-1"))).Rank);
    }

    [Fact]
    public async Task The_best_rank_stays_when_others_become_stronger()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Gymnasium>());
        using var ann = await Enter(service, "ann");
        using var bob = await Enter(service, "bob");
        await ann.Run(new Train(1000));
        // The pairs hold the current rank and the best one. Ann goes from (1, 1) to (2, 1) when
        // bob's 2000 passes her 1000: the first number falls back, the second stays.
        Assert.Equal((1, 1), await Ranks(ann));
        await bob.Run(new Train(2000));
        Assert.Equal((2, 1), await Ranks(ann));
        Assert.Equal((1, 1), await Ranks(bob));
    }

    /// <summary>
    /// Each case names a ranking and the key of the area that must lead it. Area 1 leads by
    /// population because ann, the only player, lives there.
    /// </summary>
    [Theory]
    // from the highest score down
    [InlineData("area_population", "1")]
    [InlineData("areas_alphabetic", "4")]
    [InlineData("area_rank", "4")]
    public async Task Areas_are_ranked_too(string ranking, string first)
    {
        await using var service = await Start();
        using var ann = await Enter(service, "ann");
        var areas = (await ann.Ask<RspLeaderboardMembersBetweenRanks>(new ReqLeaderboardMembersBetweenRanks(ranking, 1, 0, 1))).Entities!;
        Assert.Equal(first, areas[0].SKey);
        var home = areas.Single(area => area.SKey == "1");
        // Asked by a player, the ranking of areas answers with the rank of the area she lives in,
        // so it must match the entry for area 1.
        Assert.Equal(home.Rank, (await ann.Run(new LookUpRank(ranking))).Rank);
        Assert.Equal(("Northmark", 1), (Document.Read<AreaProfile>(home.Profile!).Name, Document.Read<AreaProfile>(home.Profile!).Population));
    }

    /// <summary>
    /// Hands the open Caller over to the test, which has to dispose of it.
    /// </summary>
    static async Task<Caller> Enter(ServiceHost service, string name)
    {
        var player = await Caller.LogIn(service.Address, name);
        await player.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
        return player;
    }

    static async Task<(int Now, int Best)> Ranks(Caller player)
    {
        var battles = ((MsgPackMap)(await player.Run(new LookAtPlayer(player.Key))).ToObject()!).GetMap("battle_stats")!;
        return (battles.GetInt("leaderboard_current_rank", 0), battles.GetInt("leaderboard_best_rank", 0));
    }

    /// <summary>
    /// Reads the mailbox anew at each call and keeps only the ranking mails. Nothing waits between
    /// a change of the clock and this request, so rewards that are due must be in the very next
    /// answer.
    /// </summary>
    static async Task<List<InfoMailHead>> Rewards(Caller player) =>
        [.. (await player.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail!.Where(mail => mail.Title == "leaderboard_player_mail_rewards")];
}

[Script("train")]
public sealed partial record Train([Key("power")] int Power) : IScript<string>;

/// <summary>Makes players stronger at once.</summary>
sealed class Gymnasium : IScripts
{
    /// <summary>
    /// Puts a whole new Strength in place whose single entry is "training", so that a test decides
    /// by one number who is stronger.
    /// </summary>
    public Answer<string> Train(Turn turn, Train order)
    {
        turn.Player.Set(new Strength(new Dictionary<string, int> { ["training"] = order.Power }, 0));
        return "ok";
    }
}
