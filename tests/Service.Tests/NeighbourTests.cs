/*
 * Checks what players notice of each other in a shared world: bases on the map, chat, private
 * messages and mail. Most tests start a service in the test's process, log players in and compare
 * the answers to one with the messages pushed to another; the last runs the service as a program
 * of its own and kills it. Map tests and room chat need Settle first, because a player without a
 * home has no area to enter and may not join the room. Time moves where a test sets the Clock, so
 * expiry and paging can be checked to the second.
 */
namespace Kelvarn.Tests;

using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

public class NeighbourTests : ServiceFixture
{
    public NeighbourTests() => Rules = WorldRules.Make();

    /// <summary>Gives the player a home and shows him all of the map.</summary>
    static async Task<Tile> Settle(Caller caller)
    {
        // The order matters: the area's id comes from AssignArea, and both later requests need it.
        // Registering without a window is what makes the whole map visible. A player who already
        // has a home can be settled again and gets the same tile back.
        var area = await caller.Run(new AssignArea());
        var entered = await caller.Ask<RspAreaEnter>(new ReqAreaEnter(area.AreaId, 0));
        Assert.Equal([area.AreaId], entered.Player!.Areas);
        Assert.Equal(Error.NONE, (await caller.Ask<RspAreaListenerRegister>(new ReqAreaListenerRegister(area.AreaId))).Results);
        return Document.Read<EnteredArea>(entered.Data!).Location!;
    }

    /// <summary>
    /// The corner comes first, then width and height, both equal to size. Window(home.X - 50,
    /// home.Y - 50, 100) thus has the home in its middle.
    /// </summary>
    static byte[] Window(int x, int y, int size) => new Point4i(x, y, size, size).Serialize();

    [Fact]
    public async Task People_who_wore_the_faces_of_heroes_in_an_older_world_have_their_own()
    {
        long tom;
        // This service must be gone before the world file is opened by hand, hence the block of
        // its own. Tom's key is kept because the rows changed below are found by it.
        await using (var before = await Start(parts => parts.AddSingleton<IScripts, Gardener>()))
        {
            using var caller = await Caller.LogIn(before.Address, "tom");
            await Settle(caller);
            tom = caller.Key;
        }
        // Without an account he is one of those whom the service plays.
        using (var store = new WorldFile(Path.Combine(Folder, "service", "world.db"), Clock).Open())
        {
            // From here the stored world is turned into an older one: Tom wears a hero's id as his
            // commander, on his map card and inside a chat line. The next service has to clear all
            // that when it starts on the same file.
            var commander = new ActiveCommander("Hero-Anvil", "", new Dictionary<string, EquipmentSet>());
            new Properties(store, $"player {tom}").Set(new Command(commander));
            var card = Document.ToBytes(new BaseOnMap("tom", 1, 1, commander.CommanderId, "", null, 0));
            store.Run($"DELETE FROM accounts");
            store.Run($"DELETE FROM properties WHERE owner = 'faces'");
            store.Run($"UPDATE landmarks SET card = {card} WHERE key = {tom}");
            store.Run($"""
                INSERT INTO lines (place, is_room, player, name, text, time)
                VALUES ('chat_1', 1, {tom}, 'tom', '/commanderKey Hero-Anvil /message hello', 1)
                """);
            // Everything has to be committed before the store closes, or the next service would
            // not find the older world.
            store.Commit();
        }
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        await Settle(ann);
        var said = (await ann.Ask<RspChatChannelMessages>(new ReqChatChannelMessages("chat_1", -1, -1, true))).Messages!;
        // Only the hero's name is cut out of the line. The blanks on both sides of it stay, which
        // is why two stand together.
        Assert.Equal("/commanderKey  /message hello", Assert.Single(said).Text);
        var map = (await ann.Ask<RspAreaSync>(new ReqAreaSync("1"))).Area!.Incoming![0];
        Assert.Equal("", Document.Read<BaseOnMap>(map.Single(entity => entity.Key == tom).Data!).CommanderKey);
    }

    [Fact]
    public async Task Players_see_each_other_come_and_move_where_they_look()
    {
        await using var service = await Start(parts =>
            parts.AddSingleton<IScripts, ParcelOffice>().AddSingleton<IScripts, Gardener>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.LogIn(service.Address, "bob");
        var home = await Settle(ann);
        var next = await Settle(bob);
        Assert.NotEqual(home, next);
        // Ann settled first and watches the whole map, so Bob's arrival is pushed to her without
        // her asking.
        var came = await ann.Await<MsgAreaEntityEnter>();
        Assert.Equal((bob.Key, new Point4i(next.X, next.Y, 1, 1)), (came.Data.Key, Point.Deserialize(came.Data.Loc)));
        // Bob has chosen no commander: the map shows the usual one only if none is named.
        Assert.Null(Document.Read<BaseOnMap>(came.Data.Data!).CommanderKey);

        // The game keeps everything on the map in one table.
        foreach (var x in new[] { 1201, 1202 })
            await ann.Run(new PlantTree(new Tile(x, 1201)));
        var all = (await ann.Ask<RspAreaSync>(new ReqAreaSync("1"))).Area!.Incoming![0];
        // Two bases and two trees make four. Keys must differ across kinds of entity, or one would
        // replace another in the game's table.
        Assert.Equal(4, all.Select(entity => entity.Key).Distinct().Count());

        // Bob has no item to move his base with until he opens his parcel.
        var target = new TargetedRelocate(new Tile(20, 900));
        Assert.Equal("not_enough_items", await bob.WhyNot(target));
        await bob.Run(new PackParcel("BaseRelocator_1", 2));
        var mail = (await bob.Await<MsgMailboxUpdate>()).Head!;
        Assert.Equal([mail.MailKey.ToString(), "parcel", "system_reward"], mail.Tags);
        // A stranger's parcel is answered as if it did not exist, and Ann's attempt leaves it
        // unopened for Bob.
        Assert.Equal(Error.NOT_FOUND, (await ann.Ask<RspMailExecute>(new ReqMailExecute(mail.MailKey))).Results);
        for (var i = 0; i < 2; i++)
            Assert.Equal(Error.NONE, (await bob.Ask<RspMailExecute>(new ReqMailExecute(mail.MailKey))).Results);
        // A refused move costs nothing: Bob holds two items here, and both moves that follow, to
        // the target and back, still succeed.
        Assert.Equal("tile_taken", await bob.WhyNot(new TargetedRelocate(home)));
        await bob.Run(target);
        // The message carries both ends of the move: Loc is where the base stands now, SrcLoc
        // where it stood before.
        var moved = await ann.Await<MsgAreaEntityMove>();
        Assert.Equal(new Point4i(20, 900, 1, 1), Point.Deserialize(moved.Data.Loc));
        Assert.Equal(new Point4i(next.X, next.Y, 1, 1), Point.Deserialize(moved.SrcLoc));
        await bob.Run(new TargetedRelocate(next));
        // The parcel was opened twice, but brought only two.
        Assert.Equal("not_enough_items", await bob.WhyNot(target));

        // Ann looks away, and back.
        var seen = await ann.Ask<RspAreaListenerRegister>(
            new ReqAreaListenerRegister("1", Window(home.X - 50, home.Y - 50, 100)));
        Assert.Equal([ann.Key, bob.Key], seen.Area!.Incoming![0].Select(entity => entity.Key).Order());
        // An update names a point and no size. At the far corner nothing comes into view and both
        // bases leave it.
        await ann.Send(new ReqAreaListenerUpdate("1", new Point2i(0, 0).Serialize()));
        var change = (await ann.Await<MsgAreaListenerUpdate>()).Payload;
        Assert.Equal((0, 2), (change.Incoming!.Count, change.Outgoing![0].Count));
        await ann.Send(new ReqAreaListenerUpdate("1", new Point2i(home.X, home.Y).Serialize()));
        // The window now lies around the point sent, which is Ann's own home, so only her base is
        // sure to be in it.
        Assert.Contains(ann.Key, (await ann.Await<MsgAreaListenerUpdate>()).Payload.Incoming![0].Select(entity => entity.Key));
    }

    [Fact]
    public async Task Whoever_leaves_his_move_to_chance_stays_within_a_walk()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, ParcelOffice>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        var home = await Settle(ann);
        Assert.Equal("not_enough_items", await ann.WhyNot(new RandomRelocate()));
        await ann.Run(new PackParcel("random_relocate", 1));
        await ann.Ask<RspMailExecute>(new ReqMailExecute((await ann.Await<MsgMailboxUpdate>()).Head!.MailKey));
        await ann.Run(new RandomRelocate());
        // Single also proves that the old place was given up: a base stands in one place at a
        // time.
        var place = Assert.Single((await ann.Look<Places>()).Locations.Values);
        // The distance is the larger of the two differences, so a move by 3 and -40 counts as 40.
        // The lower bound of 2 rules out staying put or landing on a neighbouring tile.
        Assert.InRange(Math.Max(Math.Abs(place.X - home.X), Math.Abs(place.Y - home.Y)), 2, 60);
    }

    static Task<RspChatChannelSendMessage> Say(Caller caller, string text)
    {
        // The sender's key and name are false on purpose. The service has to put in those of the
        // connection, as the listeners check below.
        var line = new ChatChannelMessage(PKey: 1, PName: "somebody else", Channel: "chat_1", IsRoom: true, Text: text);
        return caller.Ask<RspChatChannelSendMessage>(new ReqChatChannelSendMessage(line));
    }

    [Fact]
    public async Task Neighbours_hear_each_other_and_read_what_was_said_before()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.LogIn(service.Address, "bob");
        var room = new ReqChatChannelJoin("chat_1", IsRoom: true);
        // Nobody may join the room of an area before he has a home in it; after Settle the same
        // request is accepted.
        Assert.Equal(Error.REJECTED, (await ann.Ask<RspChatChannelJoin>(room)).Result);
        foreach (var caller in new[] { ann, bob })
        {
            await Settle(caller);
            Assert.Equal(Error.NONE, (await caller.Ask<RspChatChannelJoin>(room)).Result);
        }
        for (var i = 1; i <= 5; i++)
        {
            Assert.Equal(Error.NONE, (await Say(ann, $"Привет {i}")).Result);
            foreach (var caller in new[] { ann, bob })
            {
                var line = (await caller.Await<MsgChatChannelMessages>()).Messages![0];
                Assert.Equal((ann.Key, "NOT SET", $"Привет {i}"), (line.PKey, line.PName, line.Text));
            }
            // Ten seconds between lines give each its own time, which paging by time needs.
            Clock.Set(Clock.GetUtcNow().AddSeconds(10));
        }

        // The lines were said at 0, 10, 20, 30 and 40 seconds and the clock now stands at 50, so
        // 30 seconds back is the moment of the third.
        var third = Clock.GetUtcNow().AddSeconds(-30).ToUnixTimeSeconds();
        // A start of -1 means no limit in time and an amount of -1 no limit in number. Forward
        // from -1 gives the newest lines, backward the oldest. From a given time that moment
        // itself is left out: forward with one line gives 4, the nearest later one, and backward
        // gives 2 and 1. Each page lists the newest first.
        foreach (var (start, amount, isForward, expected) in new (long, int, bool, int[])[]
        {
            (-1, 2, true, [5, 4]),
            (-1, 2, false, [2, 1]),
            (-1, -1, true, [5, 4, 3, 2, 1]),
            (third, 1, true, [4]),
            (third, -1, false, [2, 1]),
        })
        {
            var page = await bob.Ask<RspChatChannelMessages>(
                new ReqChatChannelMessages("chat_1", start, amount, true, isForward));
            Assert.Equal(expected.Select(number => $"Привет {number}"), page.Messages!.Select(line => line.Text));
        }
        // Bob is no member of this channel, so he may not read it either.
        Assert.Equal(Error.REJECTED, (await bob.Ask<RspChatChannelMessages>(new ReqChatChannelMessages("Guild_a1"))).Result);

        await ann.Ask<RspChatPrivateSendMessage>(
            new ReqChatPrivateSendMessage(new ChatPrivateMessage(PKeyReceiver: bob.Key, Text: "psst")));
        Assert.Equal("psst", (await bob.Await<MsgChatPrivateMessages>()).Messages![0].Text);
        using var eve = await Caller.LogIn(service.Address, "eve");
        // Eve neither sent nor received the message, so she must see none of it, even when she
        // asks for everything.
        Assert.Empty((await eve.Ask<RspChatPrivateMessages>(new ReqChatPrivateMessages(Amount: -1))).Messages!);
        var between = new ReqChatPrivateMessagesBetweenPlayer(bob.Key, Amount: -1);
        Assert.Single((await ann.Ask<RspChatPrivateMessagesBetweenPlayer>(between)).Messages!);

        // Closing the connection is enough to leave the room; Bob sends no request for it. The
        // using above disposes of him once more at the end, so a Caller must bear being disposed
        // of twice.
        bob.Dispose();
        Assert.Equal(bob.Key, (await ann.Await<MsgChatChannelLeave>()).PKey);
    }

    [Fact]
    public async Task Two_players_keep_the_last_of_what_they_said_and_nothing_that_was_said_for_a_moment()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.LogIn(service.Address, "bob");
        // This Say hides the one of the class: it writes privately to Bob, and the seconds say how
        // long the message lives.
        Task Say(string text, long? seconds = null) => ann.Ask<RspChatPrivateSendMessage>(
            new ReqChatPrivateSendMessage(new ChatPrivateMessage(PKeyReceiver: bob.Key, Text: text, Expires: seconds)));
        async Task<List<string?>> Read() =>
            [.. (await bob.Ask<RspChatPrivateMessages>(new ReqChatPrivateMessages(-1, -1, true))).Messages!.Select(line => line.Text)];
        for (var i = 0; i < 310; i++)
            await Say($"{i}");
        await Say("burn this", 5);
        // 311 messages were sent and 300 are kept. The passing one counts among them while it
        // lives, which leaves room for 299 others: 309 down to 11.
        Assert.Equal(["burn this", .. Enumerable.Range(11, 299).Reverse().Select(i => $"{i}")], await Read());
        // The message is gone at the very second its time is up, not one later.
        Clock.Set(Clock.GetUtcNow().AddSeconds(5));
        Assert.Equal("309", (await Read())[0]);
    }

    [Fact]
    public async Task Mail_lies_in_one_mailbox_until_it_is_deleted_or_too_old()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.LogIn(service.Address, "bob");
        async Task Send(string title, long? expires = null) => Assert.Equal(
            Error.NONE, (await ann.Ask<RspMailSend>(new ReqMailSend(bob.Key, title, "Text", Expires: expires))).Results);
        await Send("Kept");
        await Send("Deleted");
        // Letters count their time in milliseconds, private messages in seconds: 5000 here is the
        // same five seconds that the clock is moved below.
        await Send("Short", 5000);
        // The answers go to Ann, while Bob's keys arrive as messages of their own. They come in
        // the order of sending, so keys[0] is "Kept" and keys[1] is "Deleted".
        var keys = new List<long>();
        while (keys.Count < 3)
            keys.Add((await bob.Await<MsgMailboxUpdate>()).MailKey);
        // Neither reading nor deleting works on another's mail, and the answer does not tell Ann
        // that the key exists.
        Assert.Equal(Error.NOT_FOUND, (await ann.Ask<RspMailBody>(new ReqMailBody(keys[0]))).Results);
        Assert.Equal("Text", (await bob.Ask<RspMailBody>(new ReqMailBody(keys[0]))).Body!.Message);
        Assert.Equal(Error.NOT_FOUND, (await ann.Ask<RspMailDelete>(new ReqMailDelete(keys[1]))).Results);
        Assert.Equal(keys[1], (await bob.Ask<RspMailDelete>(new ReqMailDelete(keys[1]))).MailKey);
        Clock.Set(Clock.GetUtcNow().AddSeconds(5));
        Assert.Equal(["Kept"], TitlesOfLetters((await bob.Ask<RspMailbox>(new ReqMailbox())).Mailbox!));
        // The mailbox also comes with the login, and there too the deleted and the expired letter
        // must be missing.
        using var again = await Caller.LogIn(service.Address, "bob");
        Assert.Equal(["Kept"], TitlesOfLetters(again.Welcome!.Mailbox!));
    }

    [Fact]
    public async Task What_players_heard_answered_outlives_a_service_that_is_killed()
    {
        Tile? home = null;
        // The least that must be found after the next start: what was there before plus what was
        // answered before the kill.
        var (lines, mails) = (0, 0);
        for (var round = 0; round < 3; round++)
        {
            // A program of its own is needed, because Kill must end it with no chance to tidy up
            // or save.
            using var service = StartProgram(out var address);
            using (var ann = await Caller.LogIn(address, "ann"))
            using (var bob = await Caller.LogIn(address, "bob"))
            {
                // In the first round Ann settles twice, later only once, because home is already
                // set. Her tile must be the same every time, across kills too.
                Assert.Equal(home ??= await Settle(ann), await Settle(ann));
                // The chat comes newest first and is turned round; the mailbox needs no turning.
                // The texts are running numbers, so a gap or a repeat shows at once.
                var said = (await ann.Ask<RspChatChannelMessages>(new ReqChatChannelMessages("chat_1", -1, -1, true))).Messages!
                    .Where(line => line.PKey == ann.Key).Select(line => int.Parse(line.Text!)).Reverse().ToList();
                var received = TitlesOfLetters(bob.Welcome!.Mailbox!).Select(int.Parse).ToList();
                // More may have been done than was answered, but nothing less and nothing twice.
                Assert.Equal(Enumerable.Range(1, said.Count), said);
                Assert.Equal(Enumerable.Range(1, received.Count), received);
                Assert.True(said.Count >= lines && received.Count >= mails);
                (lines, mails) = (said.Count, received.Count);

                // Everything is sent without waiting for answers, so that much is still under way
                // when the service dies. The numbers go on from what was found: after 25 lines the
                // next is 26.
                for (var i = 1; i <= 80; i++)
                {
                    await ann.Send(new ReqChatChannelSendMessage(
                        new ChatChannelMessage(Channel: "chat_1", IsRoom: true, Text: (said.Count + i).ToString())), 1);
                    await ann.Send(new ReqMailSend(bob.Key, (received.Count + i).ToString()), 1);
                }
                // Reading stops after 20 answered letters of 80, and the lines answered meanwhile
                // are counted too. The rest may or may not have been stored. If Hear gives null,
                // the test fails here instead of waiting for ever.
                while (mails < received.Count + 20)
                {
                    var (frame, _) = (await ann.Hear())!.Value;
                    lines += frame.Type == CommType.RSP_CHAT_CHANNEL_SEND_MESSAGE ? 1 : 0;
                    mails += frame.Type == CommType.RSP_MAIL_SEND ? 1 : 0;
                }
                service.Kill();
            }
            // The next round starts on the same world, so the killed program has to be really gone
            // first.
            service.WaitForExit();
        }
    }

    /// <summary>What other players wrote; the game writes letters too.</summary>
    static IEnumerable<string> TitlesOfLetters(InfoMailbox mailbox) =>
        mailbox.Mail.Where(mail => mail.FromKey != 0).Select(mail => mail.Title);
}
