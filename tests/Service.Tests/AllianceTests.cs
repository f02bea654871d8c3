/*
 * Plays alliances through from founding to disbanding, with several players logged in to one
 * service at once. Most tests found an alliance with Founding, bring others in with Join and send
 * orders through Command, which wraps a script in a GuildScript and gives back only the error
 * code. What came of it is then read from another side: a profile, a document through Look, a
 * letter or a message that the service sends by itself. Steps within a test build on each other,
 * so their order matters. Waiting times pass by setting Clock.
 */
namespace Kelvarn.Tests;

using System.Globalization;
using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Mail;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

public class AllianceTests : ServiceFixture
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each begins with rules from WorldRules.Make;
    /// some tests then load tables of their own into them.
    /// </summary>
    public AllianceTests() => Rules = WorldRules.Make();

    /// <summary>
    /// A closed alliance needs both values switched together: 1 and false, where an open one has 0
    /// and true.
    /// </summary>
    static CreateGuild Founding(string name, bool isClosed = false) =>
        new(name, "TAG", "We play.", isClosed ? 1 : 0, "ES", "1", !isClosed);

    static Task<Error> Command(Caller caller, string alliance, IScript command) =>
        Command(caller, alliance, new GuildScript(command));

    /// <summary>
    /// Takes the finished GuildScript, so that tests can list orders in a table; the other overload
    /// wraps a bare script first.
    /// </summary>
    static async Task<Error> Command(Caller caller, string alliance, GuildScript command) =>
        (await caller.Ask<RspGroupRequest>(new ReqGroupRequest(alliance, GuildScript.Name, Document.ToBytes(command)))).Results;

    static async Task<Error> Join(Caller caller, string alliance) =>
        (await caller.Ask<RspPlayerGroupJoin>(new ReqPlayerGroupJoin(alliance))).Results;

    [Fact]
    public async Task Members_act_only_on_those_below_them_and_as_far_as_their_rank_allows()
    {
        await using var service = await Start();
        using var leader = await Caller.LogIn(service.Address, "leader");
        using var second = await Caller.LogIn(service.Address, "second");
        using var third = await Caller.LogIn(service.Address, "third");
        using var outsider = await Caller.LogIn(service.Address, "outsider");
        var alliance = (await leader.Run(Founding("Lighthouse"))).Id;
        Assert.Equal(Error.NONE, await Join(second, alliance));
        Assert.Equal(Error.NONE, await Join(third, alliance));

        // A plain member may not kick anyone. After the leader makes him a general, the same
        // player may do more, as the table below shows.
        Assert.Equal(Error.GROUP_INVALID_PERMISSIONS, await Command(second, alliance, new KickMember(third.Key)));
        Assert.Equal(Error.NONE, await Command(leader, alliance, new ChangeRole(second.Key, "general")));
        Assert.Equal(Error.GROUP_NOT_A_MEMBER, await Command(outsider, alliance, new KickMember(third.Key)));
        // Here the one who orders is a member and the target is not, and the answer is the same as
        // for an outsider who orders.
        Assert.Equal(Error.GROUP_NOT_A_MEMBER, await Command(leader, alliance, new KickMember(outsider.Key)));
        // The rows run in order and each depends on those before. The first promotion makes the
        // third player an officer; the next would make him a general like the one who promotes.
        // After TransferOwnership the former leader can no longer disband. The command stands on
        // both sides of the comparison so that a failure shows which row it was.
        foreach (var (caller, command, expected) in new (Caller, GuildScript, Error)[]
        {
            (second, new(new KickMember(leader.Key)), Error.GROUP_INVALID_PERMISSIONS),
            (second, new(new PromoteMember(third.Key)), Error.NONE),
            // He would become as high as the one who promotes him.
            (second, new(new PromoteMember(third.Key)), Error.GROUP_INVALID_PERMISSIONS),
            (second, new(new DemoteMember(third.Key)), Error.GROUP_INVALID_PERMISSIONS),
            (second, new(new TransferOwnership(second.Key)), Error.GROUP_INVALID_PERMISSIONS),
            (second, new(new EditGuild("Lighthouse", "TAG", "We play well.", 0, "ES")), Error.NONE),
            (second, new(new EditGuild("Mine", "TAG", "We play well.", 0, "ES")), Error.GROUP_INVALID_PERMISSIONS),
            (second, new(new DisbandGuild()), Error.GROUP_INVALID_PERMISSIONS),
            (leader, new(new ChangeRole(third.Key, "leader")), Error.INVALID_ARG_VALUE),
            (leader, new(new TransferOwnership(second.Key)), Error.NONE),
            (leader, new(new DisbandGuild()), Error.GROUP_INVALID_PERMISSIONS),
        })
            Assert.Equal((command, expected), (command, await Command(caller, alliance, command)));

        // Asked by someone who is no member, so the profile is open to outsiders.
        var profile = await outsider.Ask<RspGroupProfile>(new ReqGroupProfile(alliance, "info"));
        var report = Document.Read<GuildReport>(profile.Data!);
        // All three are still there, since the kicks among them were refused.
        Assert.Equal(3, report.MemberCount);
        var properties = report.Properties!.ToDictionary(property => property.Key, property => property.Value.ToObject()!);
        Assert.Equal((second.Key, "We play well."), (GuildFacts.Read(properties).LeaderKey, GuildFacts.Read(properties).Message));
        // In the order leader, second, third: the former leader is now a general, the second
        // leads, and the third is still the officer that the one allowed promotion made him.
        Assert.Equal(
            ["general", "leader", "officer"],
            new[] { leader, second, third }.Select(member =>
                new MsgPackValue(properties[GuildMemberCard.PropertyOf(member.Key)]).Document<GuildMemberCard>().Role));
    }

    [Fact]
    public async Task Members_read_who_has_ended_their_alliance()
    {
        await using var service = await Start();
        using var leader = await Caller.LogIn(service.Address, "leader");
        using var member = await Caller.LogIn(service.Address, "member");
        var alliance = (await leader.Run(Founding("Last round"))).Id;
        Assert.Equal(Error.NONE, await Join(member, alliance));
        Assert.Equal(Error.NONE, await Command(leader, alliance, new DisbandGuild()));
        // Read after the alliance is gone, so the letter has to carry the news itself; its body
        // names the alliance and the leader who ended it.
        var mail = Assert.Single((await member.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail!, mail => mail.Title == "guild_mail_disband");
        var news = Document.Read<GuildNews>((await member.Ask<RspMailBody>(new ReqMailBody(mail.MailKey))).Body!.Data!);
        Assert.Equal(new GuildNews(new GuildReference(alliance), leader.Key), news);
    }

    [Fact]
    public async Task A_closed_alliance_takes_in_whom_it_invites_or_accepts_and_nobody_comes_back_at_once()
    {
        await using var service = await Start();
        using var leader = await Caller.LogIn(service.Address, "leader");
        using var guest = await Caller.LogIn(service.Address, "guest");
        using var applicant = await Caller.LogIn(service.Address, "applicant");
        var alliance = (await leader.Run(Founding("Closed door", isClosed: true))).Id;
        // The name differs from the founded one only in upper and lower case and still counts as
        // taken.
        Assert.Equal("name_taken", await guest.WhyNot(new CheckAllianceName("closed DOOR")));

        // The same Join fails before the invitation and works after it, with nothing else in
        // between that concerns the guest.
        Assert.Equal(Error.GROUP_INVITE_REQUIRED, await Join(guest, alliance));
        Assert.Equal(Error.NONE, await Command(leader, alliance, new InvitePlayer(guest.Key)));
        Assert.Equal(Error.REJECTED, await Command(leader, alliance, new InvitePlayer(applicant.Key)));
        Assert.Equal(Error.NONE, await Join(guest, alliance));

        await applicant.Run(new SubmitApplication(alliance));
        // The guest is a member by now, but his rank does not let him accept anyone; the
        // application stays open for the leader.
        Assert.Equal(Error.GROUP_INVALID_PERMISSIONS, await Command(guest, alliance, new AcceptApplication(applicant.Key)));
        Assert.Equal(Error.NONE, await Command(leader, alliance, new AcceptApplication(applicant.Key)));
        // The applicant sends no Join of his own; the service tells him that he is in.
        var joined = await applicant.Await<MsgPlayerGroupJoined>();
        Assert.Equal((alliance, applicant.Key), (joined.Name, joined.PKey));

        Assert.Equal(Error.NONE, (await guest.Ask<RspPlayerGroupLeave>(new ReqPlayerGroupLeave(alliance))).Results);
        // Even a new invitation does not shorten the wait after leaving. It is not used up by the
        // refused Join either: a day later the same one lets him in.
        Assert.Equal(Error.NONE, await Command(leader, alliance, new InvitePlayer(guest.Key)));
        Assert.Equal(Error.GROUP_MEMBERSHIP_REJECTED, await Join(guest, alliance));
        Clock.Set(Clock.GetUtcNow().AddDays(1));
        Assert.Equal(Error.NONE, await Join(guest, alliance));
    }

    [Fact]
    public async Task Only_neighbours_come_together()
    {
        await using var service = await Start();
        using var leader = await Caller.LogIn(service.Address, "leader");
        using var stranger = await Caller.LogIn(service.Address, "stranger");
        // The two enter different areas, "1" and "2", and that alone keeps them apart in the three
        // checks below: joining, inviting and the list of alliances.
        await leader.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
        await stranger.Ask<RspAreaEnter>(new ReqAreaEnter("2", 0));
        var alliance = (await leader.Run(Founding("Nearby"))).Id;
        Assert.Equal(Error.GROUP_MEMBERSHIP_REJECTED, await Join(stranger, alliance));
        Assert.Equal(Error.GROUP_MEMBERSHIP_REJECTED, await Command(leader, alliance, new InvitePlayer(stranger.Key)));
        Assert.Empty(await stranger.Run(new GetAvailableGuilds(1, 10)));
    }

    [Fact]
    public async Task Whoever_comes_back_hears_that_nobody_has_answered_him_and_finds_no_old_invitations()
    {
        await using var service = await Start();
        using var leader = await Caller.LogIn(service.Address, "leader");
        using var guest = await Caller.LogIn(service.Address, "guest");
        // Closed, so that the application stays unanswered and does not make the guest a member.
        var alliance = (await leader.Run(Founding("Deaf ears", isClosed: true))).Id;
        await guest.Run(new SubmitApplication(alliance));
        Assert.Equal(Error.NONE, await Command(leader, alliance, new InvitePlayer(guest.Key)));

        Clock.Set(Clock.GetUtcNow().AddDays(30));
        // A second login of the same player after 30 days. Both the application and the invitation
        // are gone by then, but only the application is followed by a letter.
        using var back = await Caller.LogIn(service.Address, "guest");
        var ties = await back.Look<GuildTies>();
        Assert.Equal((null, 0), (ties.Application, ties.Invitations.Count));
        Assert.Single((await back.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail!, mail => mail.Title == "guild_mail_application_expire");
    }

    [Fact]
    public async Task Whoever_follows_an_alliance_hears_what_changes_until_he_leaves()
    {
        await using var service = await Start();
        using var leader = await Caller.LogIn(service.Address, "leader");
        using var member = await Caller.LogIn(service.Address, "member");
        var alliance = (await leader.Run(Founding("Echo"))).Id;
        // Listening is for members; the same request works below, once he has joined.
        Assert.Equal(
            Error.GROUP_NOT_A_MEMBER,
            (await member.Ask<RspGroupListenerRegister>(new ReqGroupListenerRegister(alliance))).Results);
        await Join(member, alliance);
        foreach (var caller in new[] { leader, member })
        {
            var group = (await caller.Ask<RspGroupListenerRegister>(new ReqGroupListenerRegister(alliance))).Group!;
            // Both get the full list of members with the registration, the founder first.
            Assert.Equal([leader.Key, member.Key], group.Base!.Members);
        }

        await member.Ask<RspPlayerNameSet>(new ReqPlayerNameSet("Neo"));
        // The update carries the changed properties as a packed map, in which each member's card
        // lies under a key made from the player's key.
        var news = (MsgPackMap)Document.ReadValue((await leader.Await<MsgGroupUpdate>()).Group!.Props!)!;
        Assert.Equal("Neo", ((MsgPackMap)news.GetValue(GuildMemberCard.PropertyOf(member.Key))!).GetValue("guild_member_name"));

        Assert.Equal(Error.NONE, await Command(leader, alliance, new KickMember(member.Key)));
        // The kicked player hears of it in two messages, that he has left and a "guild_exit".
        await member.Await<MsgPlayerGroupLeft>();
        Assert.Equal("guild_exit", (await member.Await<MsgPlayerDispatch>()).Type);
        // Updates that only change properties, like the new name above, have no Base; the members
        // are in one that has it.
        var change = await leader.Await<MsgGroupUpdate>(update => update.Group!.Base is not null);
        Assert.Equal([leader.Key], change.Group!.Base!.Members);
        await Command(leader, alliance, new EditGuild("Echo", "TAG", "Quiet.", 0, "ES"));
        // Silence can't be awaited, so the member asks for the time after the leader's edit and
        // reads everything up to the answer. An update about the alliance would have to turn up
        // among those frames.
        await member.Send(new ReqSysClockSync(0), 1);
        // Nothing about the alliance came before this.
        while (await member.Hear() is var (frame, _) && frame.Type != CommType.RSP_SYS_CLOCK_SYNC)
            Assert.NotEqual(CommType.MSG_GROUP_UPDATE, frame.Type);
    }

    [Fact]
    public async Task Allies_shorten_each_others_work_once_each_and_earn_honour_up_to_a_limit()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Worksite>());
        using var builder = await Caller.LogIn(service.Address, "builder");
        using var mason = await Caller.LogIn(service.Address, "mason");
        using var helper = await Caller.LogIn(service.Address, "helper");
        var alliance = (await builder.Run(Founding("Helping hands"))).Id;
        await Join(helper, alliance);
        await Join(mason, alliance);
        // Both ask for help with work "1". Asking twice is refused, and so is asking for "2",
        // which has not been begun.
        foreach (var asker in new[] { builder, mason })
        {
            await asker.Run(new BeginWork("1"));
            await asker.Run(new RequestGuildHelp("construction", "1"));
            Assert.Equal("already_asked", await asker.WhyNot(new RequestGuildHelp("construction", "1")));
            Assert.Equal("nothing_to_help_with", await asker.WhyNot(new RequestGuildHelp("construction", "2")));
        }
        // The key of the level that the building still has: by it the player's game knows that he has asked.
        Assert.Equal("Yard_1", (await builder.Look<HelpDiary>()).Record.Active.Values.Single().ActionKey);
        await builder.Run(new BeginWork("2"));
        // Work "2" has now been begun, so the reason is another one: the request for "1" is still
        // open.
        Assert.Equal("help_underway", await builder.WhyNot(new RequestGuildHelp("construction", "2")));

        // The reply's Reason holds a list with one entry for each request that was helped with, so
        // its length tells how many there were.
        async Task<GuildReply> HelpAll(Caller caller) => Document.Read<GuildReply>((await caller.Ask<RspGroupRequest>(
            new ReqGroupRequest(alliance, GuildScript.Name, Document.ToBytes(new GuildScript(new HelpAll()))))).Data!);
        // Two requests are open, the builder's and the mason's. The helper answers both, and a
        // second call finds nothing left for him.
        Assert.Equal(2, ((MsgPackList)(await HelpAll(helper)).Reason!.Value.ToObject()!).ValueCount);
        Assert.Empty((MsgPackList)(await HelpAll(helper)).Reason!.Value.ToObject()!);
        // Nobody helps himself.
        Assert.Single((MsgPackList)(await HelpAll(builder)).Reason!.Value.ToObject()!);

        // 10 - 1 hours less 60 seconds is 8 hours 59 minutes from now. The builder's work was
        // helped with once, by the helper; his own HelpAll reached only the mason's.
        var end = Clock.GetUtcNow().AddHours(10 - 1).AddSeconds(-60).ToUnixTimeMilliseconds();
        Assert.Equal(end, (await builder.Look<HomeBase>()).Upgrades["1"].State.FinalTime);
        Assert.Equal(15, (await helper.Look<HelpDiary>()).Record.Honor);

        // Whoever goes to others can ask them with the same work, unless it has been helped with.
        await helper.Run(new BeginWork("1"));
        await helper.Run(new RequestGuildHelp("construction", "1"));
        // Both leave and found alliances of their own, each with work "1" already asked for in the
        // old one. They differ in one thing: the mason's was helped with, the helper's was not.
        foreach (var (leaver, next) in new[] { (helper, "Other hands"), (mason, "Third hands") })
        {
            await leaver.Ask<RspPlayerGroupLeave>(new ReqPlayerGroupLeave(alliance));
            await leaver.Run(Founding(next));
        }
        await helper.Run(new RequestGuildHelp("construction", "1"));
        // The mason's request had been answered, so moving on does not let him ask for the same
        // work again.
        Assert.Equal("already_asked", await mason.WhyNot(new RequestGuildHelp("construction", "1")));
    }

    [Fact]
    public async Task Allies_cant_raid_each_other()
    {
        await using var service = await Start();
        using var one = await Caller.LogIn(service.Address, "one");
        using var other = await Caller.LogIn(service.Address, "other");
        // Both stand in the same area, as joining an alliance below requires.
        foreach (var caller in new[] { one, other })
            await caller.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
        var none = new Dictionary<string, string>();
        var raid = new AttackBase(new Offence(none, none, "1", "map_0", 0, 0, 100, 50), other.Key);
        // The raid may fail for other reasons, so this only rules out the one in question. The
        // same raid, sent again after both are allies, must give exactly that reason.
        Assert.NotEqual("own_alliance", await one.WhyNot(raid));
        await Join(other, (await one.Run(Founding("Good neighbors"))).Id);
        Assert.Equal("own_alliance", await one.WhyNot(raid));
    }

    [Fact]
    public async Task Gifts_reach_every_ally_and_are_opened_once_while_they_are_fresh()
    {
        const string box = """{ "box": { "input": [], "output": [{ "id": "cookie", "type": "item", "count": 2 }], "reqs": {} } }""";
        var recipes = global::MessagePack.MessagePackSerializer.ConvertFromJson(box);
        // The recipes are packed as MessagePack, as the reader gets them, and loaded before the
        // service starts. Opening a box yields two cookies.
        Rules.Tables.Recipes.Load(new TuningReader(_ => new MemoryStream(recipes)), Rules.Tables);
        await using var service = await Start();
        using var leader = await Caller.LogIn(service.Address, "leader");
        var alliance = (await leader.Run(Founding("Bakery"))).Id;
        using var member = await Caller.LogIn(service.Address, "member");
        await Join(member, alliance);
        // From each who is there, to all.
        Assert.True(await service.Give(new Reward("box", 1, "guild_gift")));

        // The member has a gift from each of the two, his own included. The senders are sorted,
        // and the leader comes first because he logged in first and has the lower key.
        var gifts = (await member.Look<GiftPile>()).Gifts;
        Assert.Equal([leader.Key, member.Key], gifts.Values.Select(gift => gift.SourcePlayer).Order());
        var first = long.Parse(gifts.Keys.First(), CultureInfo.InvariantCulture);
        // The same gift twice: the first claim opens it, the second is answered with IsDone false.
        Assert.True(await Ask(member, new ClaimGift(first)));
        Assert.False(await Ask(member, new ClaimGift(first)));

        // One that comes while the others are opened stays.
        Assert.True(await Ask(member, new ClaimAllGifts()));
        // Brings new gifts after everything has been opened. ClearGifts succeeds but must leave
        // the pile at the size it had, so these are not thrown away unopened.
        await service.Give(new Reward("box", 1, "guild_gift"));
        var count = (await member.Look<GiftPile>()).Gifts.Count;
        Assert.True(await Ask(member, new ClearGifts()));
        Assert.Equal(count, (await member.Look<GiftPile>()).Gifts.Count);
        // Two gifts were opened with two cookies each, so 4. The refused second claim and the
        // gifts not yet opened add nothing.
        Assert.Equal(4, (await member.Look<CookieJar>()).Cookies);

        // Three days later the unopened gifts have run out: claiming fails, and clearing now
        // empties the pile.
        Clock.Set(Clock.GetUtcNow().AddDays(3));
        Assert.False(await Ask(member, new ClaimAllGifts()));
        Assert.True(await Ask(member, new ClearGifts()));
        Assert.Empty((await member.Look<GiftPile>()).Gifts);

        // Player orders travel in a GuildScript like those of an alliance, but through
        // ReqPlayerRequest, and success is in the reply's IsDone.
        static async Task<bool> Ask(Caller caller, IScript command) => Document.Read<GuildReply>((await caller.Ask<RspPlayerRequest>(
            new ReqPlayerRequest(GuildScript.Name, Document.ToBytes(new GuildScript(command))))).Data!).IsDone;
    }

    [Fact]
    public async Task A_bonus_is_bought_with_what_members_gave_and_stays_with_the_alliance()
    {
        // Just enough tables for one purchase: a box brings 30 ore, and the bonus "speed_1" costs
        // 50 and stands in the tree "shared" at "1_1_skill".
        var tuning = new Dictionary<string, string>
        {
            ["buildings"] = """{ "Embassy": {} }""",
            ["building_levels"] = """{ "Embassy_1": { "Level": 1 } }""",
            ["base_progression"] = """
                [{ "Plot_Id": "Embassy_0", "Building_Type": "Embassy", "Building_Level": 1, "Starter": true }]
                """,
            ["inventoryItems"] = """{ "box": { "Item_Type": "GuildPack", "Value_Type": "ore", "Value": 30 } }""",
            ["recipes"] = """{ "price": { "input": [{ "id": "ore", "type": "item", "count": 50 }], "output": [], "reqs": {} } }""",
            ["research"] = """{ "speed_1": { "bonus_type": "speed", "building_required": "Embassy_1", "recipe_id": "price" } }""",
            ["research_trees"] = """{ "shared": { "1_1_skill": "speed" } }""",
        };
        // A table not listed above is read as an empty map, so loading does not fail on it.
        var reader = new TuningReader(asset => new MemoryStream(
            global::MessagePack.MessagePackSerializer.ConvertFromJson(tuning.GetValueOrDefault(asset, "{}"))));
        var tables = Rules.Tables;
        // Each Load is handed all tables, so what a later one can look up there depends on this
        // order.
        foreach (var table in new ITuningTable[]
        {
            tables.Lod1, tables.InventoryItems, tables.Recipes, tables.Research, tables.ResearchTrees,
        })
            table.Load(reader, tables);
        await using var service = await Start();
        using var leader = await Caller.LogIn(service.Address, "leader");
        using var member = await Caller.LogIn(service.Address, "member");
        var alliance = (await leader.Run(Founding("Quarry"))).Id;
        await Join(member, alliance);
        // One box for each of the two, who must both have logged in and joined by now.
        await service.Give(new Reward("box", 1, "item"));

        var order = new PurchaseGuildBonus("shared", "1_1_skill", "GuildsEmbassy");
        await member.Run(new UseItem("box", false, 1));
        // The member has given ore himself, but that does not give him the right to spend it.
        Assert.Equal(Error.GROUP_INVALID_PERMISSIONS, await Command(member, alliance, order));
        // 30 of 50.
        Assert.Equal(Error.REJECTED, await Command(leader, alliance, order));
        // The leader's box brings the alliance to 60, enough for the price of 50; the order
        // refused before now goes through unchanged.
        await leader.Run(new UseItem("box", false, 1));
        Assert.Equal(Error.NONE, await Command(leader, alliance, order));
        // Read by the member, who did not buy it: the bonus reaches him through the alliance.
        Assert.Equal("speed_1", (await member.Look<Studies>()).Trees["shared"]["1_1_skill"].SkillKey);

        await member.Ask<RspPlayerGroupLeave>(new ReqPlayerGroupLeave(alliance));
        // The bonus was never his own, so leaving takes it from him.
        Assert.Empty((await member.Look<Studies>()).Trees);
    }
}

[Document]
public sealed partial record CookieJar([Key("inv_cookie")] long Cookies);
