/*
 * Sends the requests that have message types of their own, such as those for moving, leaving,
 * founding and renaming, and checks that they are accepted or refused by the same rules as
 * scripts. Ann and bob talk to one service; what one does is often checked by what the other
 * receives or can look up. Move and Leave return just the error code, and Give supplies items by
 * way of ParcelOffice and the mailbox, since moves, departures and new names cost something.
 */
namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Documents;
using Kelvarn.Mail;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

/// <summary>What players ask for with messages of its own is decided as if they had asked with a script.</summary>
public class RequestTests : ServiceFixture
{
    /// <summary>
    /// The name is left empty because it comes from the request: the group founded with this below
    /// is called Lighthouse.
    /// </summary>
    static readonly byte[] founding = Document.ToBytes(new CreateGuild("", "TAG", "We play.", 0, "ES", "1", true));

    public RequestTests() => Rules = WorldRules.Make();

    [Fact]
    public async Task Bases_move_and_leave_for_an_item_and_not_where_others_stand()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, ParcelOffice>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.LogIn(service.Address, "bob");
        // Bob hasn't entered any area yet, so there is no base that could leave.
        Assert.Equal(Error.KEY_NOT_IN_LAYER, await Leave(bob, "1"));
        var home = Document.Read<EnteredArea>((await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0))).Data!).Location!;
        await bob.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));

        var (target, taken) = (new Point2i(20, 900).Serialize(), new Point2i(home.X, home.Y).Serialize());
        // Bob now has a base but no items, so both requests are rejected although the target is
        // free.
        Assert.Equal(Error.REJECTED, await Move(bob, "1", target));
        Assert.Equal(Error.REJECTED, await Leave(bob, "1"));
        // One of each is enough for the whole test. Three moves are refused before one succeeds,
        // so a refused move doesn't use up the item.
        await Give(bob, "BaseRelocator_1", "MigrationToken_1");
        Assert.Equal(Error.INVALID_AREA, await Move(bob, "77", target));
        // A lone 0 announces a document but none follows, so the place can't be read. The accepted
        // move below has the same first byte with a document behind it.
        Assert.Equal(Error.INVALID_LOCATION_FORMAT, await Move(bob, "1", [0]));
        Assert.Equal(Error.LOCATION_OCCUPIED, await Move(bob, "1", taken));
        // A place may also come as a document.
        Assert.Equal(Error.NONE, await Move(bob, "1", [0, .. Document.ToBytes(new Tile(21, 901))]));
        // "is var" always matches; it only names the awaited value so that its parts can be
        // compared as a pair, and the default is never taken.
        Assert.Equal((21, 901), (await bob.Look<Places>()).Locations["1"] is var site ? (site.X, site.Y) : default);

        Assert.Equal(Error.NONE, await Leave(bob, "1"));
        Assert.Empty((await bob.Look<Places>()).Locations);
        // Having left area 1, bob lives nowhere and may enter another area.
        Assert.Equal(Error.NONE, (await bob.Ask<RspAreaEnter>(new ReqAreaEnter("3", 0))).Results);
        Assert.Equal(["3"], (await bob.Look<Places>()).Locations.Keys);
    }

    [Fact]
    public async Task Whoever_finds_allies_while_he_lives_nowhere_lives_where_they_do_or_leaves_them()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, ParcelOffice>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.LogIn(service.Address, "bob");
        await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
        var harbour = (await ann.Run(new CreateGuild("Harbour", "HAR", "", 0, "ES", "1", true))).Id;
        // Bob lives nowhere at this point, so he can join an alliance from area 1. Settling in
        // area 3 then takes him out of it.
        Assert.Equal(Error.NONE, (await bob.Ask<RspPlayerGroupJoin>(new ReqPlayerGroupJoin(harbour))).Results);
        await bob.Ask<RspAreaEnter>(new ReqAreaEnter("3", 0));
        Assert.Equal("not_in_an_alliance", await bob.WhyNot(new GetGuildName()));

        // Leaving an area costs this item, and bob must live nowhere again before he founds an
        // alliance.
        await Give(bob, "MigrationToken_1");
        await Leave(bob, "3");
        var roamers = (await bob.Run(new CreateGuild("Roamers", "ROA", "", 0, "ES", "1", true))).Id;
        await bob.Ask<RspAreaEnter>(new ReqAreaEnter("4", 0));
        // Here bob is the founder and alone, so the alliance goes with him to area 4 instead of
        // losing him.
        Assert.Equal("4", (await ann.Run(new GetGuildSummary(roamers))).AreaId);
        Assert.Equal(roamers, await bob.Run(new GetGuildName()));
    }

    [Fact]
    public async Task Scripts_run_the_same_for_a_player_his_area_and_the_game()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        IScript script = new GetGuildsPage(1, 5);
        // The same name and bytes go out by all three ways, so that the replies can be compared
        // byte for byte.
        var (name, question) = (script.ScriptName, Document.ToBytes(script));
        // An area runs scripts only for players who have entered it; the same request succeeds
        // after ReqAreaEnter.
        Assert.Equal(Error.AREA_SCRIPT_REJECTED, (await ann.Ask<RspAreaRequest>(new ReqAreaRequest("1", name, question))).Results);
        await ann.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0));
        var reply = (await ann.Ask<RspPlayerRequest>(new ReqPlayerRequest(name, question))).Data;
        var ofArea = await ann.Ask<RspAreaRequest>(new ReqAreaRequest("1", name, question));
        var ofGame = await ann.Ask<RspGameRequest>(new ReqGameRequest(name, question));
        Assert.Equal(reply, ofArea.Data);
        Assert.Equal(reply, ofGame.Data);
        Assert.Equal(((sbyte?)2, "kelvarn"), (ofArea.Area!.Base!.Layers, ofGame.Game!.Base!.Name));
        Assert.Equal(Error.NONE, (await ann.Ask<RspGameProfile>(new ReqGameProfile("public", 1))).Results);
        Assert.Equal(Error.INVALID_TYPE, (await ann.Ask<RspGameProfile>(new ReqGameProfile("secrets", 1))).Results);
    }

    [Fact]
    public async Task An_alliances_channel_tells_who_comes_and_goes_and_when_it_ends()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.LogIn(service.Address, "bob");
        // An unknown type is refused even with complete founding data, and the right type is
        // refused without that data. Neither attempt leaves ann in a group, or the third one would
        // fail.
        Assert.Equal(Error.INVALID_TYPE, (await ann.Ask<RspGroupCreate>(new ReqGroupCreate("Lighthouse", "guild of thieves", founding))).Results);
        Assert.Equal(Error.REJECTED, (await ann.Ask<RspGroupCreate>(new ReqGroupCreate("Lighthouse"))).Results);
        var founded = await ann.Ask<RspGroupCreate>(new ReqGroupCreate("Lighthouse", Data: founding));
        Assert.Equal([founded.Name!], founded.Player!.Groups!);
        Assert.Equal(Error.GROUP_ALREADY_MEMBER, (await ann.Ask<RspGroupCreate>(new ReqGroupCreate("Another", Data: founding))).Results);
        Assert.Equal("Lighthouse", await bob.Run(new GuildQuestion(GuildQuestion.OtherPlayersAlliance, ann.Key)));

        await bob.Ask<RspPlayerGroupJoin>(new ReqPlayerGroupJoin(founded.Name!));
        // The channel is named after the Name that the service returned, not after "Lighthouse",
        // which is what players see.
        var channel = $"Guild_{founded.Name}";
        Assert.Equal((channel, bob.Key), await ann.Await<MsgChatChannelJoin>() is var came ? (came.Channel, came.PKey) : default);
        // Closing the connection is what makes bob leave the channel. The using declaration
        // disposes of him again at the end, so Dispose has to bear a second call.
        bob.Dispose();
        Assert.Equal((channel, bob.Key), await ann.Await<MsgChatChannelLeave>() is var gone ? (gone.Channel, gone.PKey) : default);
        using var again = await Caller.LogIn(service.Address, "bob");
        // Bob is still a member, so logging in alone brings him back into the channel.
        Assert.Equal(bob.Key, (await ann.Await<MsgChatChannelJoin>()).PKey);
        await ann.Ask<RspGroupRequest>(new ReqGroupRequest(founded.Name!, GuildScript.Name, Document.ToBytes(new GuildScript(new DisbandGuild()))));
        // The new connection has to be open before the alliance is disbanded, as it is the one
        // that hears of the end.
        Assert.Equal(channel, (await again.Await<MsgChatChannelDestroy>()).Channel);
    }

    [Fact]
    public async Task Whoever_watches_a_player_hears_of_his_new_name()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, ParcelOffice>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.LogIn(service.Address, "bob");
        // Ann has to watch before the name changes, or there would be nothing to tell her.
        await ann.Ask<RspPresenceMonitor>(new ReqPresenceMonitor([bob.Key]));
        await Give(bob, "rename_item");
        Assert.Equal(Error.NONE, (await bob.Ask<RspPlayerNameSet>(new ReqPlayerNameSet("Bobby"))).Results);
        Assert.Equal("Bobby", Document.Read<PublicProfile>((await ann.Hear<MsgPresencePlayerUpdate>()).Data).Name);
    }

    static async Task<Error> Move(Caller caller, string area, byte[] place) =>
        (await caller.Ask<RspAreaMove>(new ReqAreaMove(area, 0, place))).Results;

    static async Task<Error> Leave(Caller caller, string area) => (await caller.Ask<RspAreaExit>(new ReqAreaExit(area, 0))).Results;

    /// <summary>
    /// Sends one parcel for each item, then opens and deletes all mail in the box, whatever it is.
    /// An item named twice is given twice. The box is empty afterwards, so a later call handles
    /// only new mail.
    /// </summary>
    static async Task Give(Caller caller, params string[] items)
    {
        foreach (var item in items)
            await caller.Run(new PackParcel(item, 1));
        var parcels = (await caller.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail!.Select(mail => mail.MailKey).ToList();
        await caller.Run(new OpenMails([], parcels));
        await caller.Run(new DeleteMails(parcels.ToDictionary(key => key, key => "")));
        Assert.Empty((await caller.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail!);
    }
}
