namespace Kelvarn.Tests;

using System.Net.WebSockets;
using Kelvarn.Documents;
using Kelvarn.Player;
using Quorvel;

public class LogInTests : ServiceFixture
{
    [Fact]
    public async Task A_player_is_in_one_place_at_a_time()
    {
        await using var service = await Start();
        using var first = await Caller.LogIn(service.Address, "ann");
        Assert.Equal("NOT SET", first.Welcome!.Player!.Base!.Name);
        Assert.Equal(Clock.GetUtcNow().ToUnixTimeMilliseconds(), first.Welcome.Time);
        using var second = await Caller.LogIn(service.Address, "ann");
        Assert.Equal(first.Key, second.Key);
        Assert.Equal(Error.NET_DISCONNECT_OTHER_DEVICE, (await first.Hear<MsgSysError>()).Results);
        Assert.Null(await first.Hear());

        // The first one's end doesn't take the second one with it.
        first.Dispose();
        Assert.Equal("Ann", (await second.Ask<RspPlayerNameSet>(new ReqPlayerNameSet(" Ann "))).Name);
        Assert.Equal(Error.NONE, (await second.Ask<RspPlayerLogout>(new ReqPlayerLogout(""))).Results);
        Assert.Null(await second.Hear());
        Assert.Equal(WebSocketCloseStatus.NormalClosure, second.Goodbye);
    }

    [Fact]
    public async Task Whoever_watches_a_player_hears_him_come_and_go()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        using var bob = await Caller.LogIn(service.Address, "bob");
        for (var i = 0; i < 2; i++)
        {
            var present = await ann.Ask<RspPresenceMonitor>(new ReqPresenceMonitor([bob.Key, bob.Key + 1]));
            Assert.Equal([bob.Key], present.Entities!.Select(one => one.Key));
        }
        bob.Dispose();
        Assert.Equal(bob.Key, (await ann.Hear<MsgPresencePlayerOffline>()).PKey);
        using var again = await Caller.LogIn(service.Address, "bob");
        Assert.Equal(bob.Key, (await ann.Hear<MsgPresencePlayerOnline>()).PKey);

        await ann.Ask<RspPresenceUnmonitor>(new ReqPresenceUnmonitor([bob.Key]));
        again.Dispose();
        using var last = await Caller.LogIn(service.Address, "bob");
        // Nobody watches who doesn't exist yet.
        using var next = await Caller.LogIn(service.Address, "cid");
        Assert.Equal(bob.Key + 1, next.Key);
        await ann.Send(new ReqSysClockSync(0), 1);
        await ann.Hear<RspSysClockSync>();
    }

    [Fact]
    public async Task What_was_answered_outlives_a_service_that_is_killed()
    {
        // Each time the service dies amid more requests than the player has heard answered.
        var last = 0;
        for (var round = 0; round < 3; round++)
        {
            using var service = StartProgram(out var address);
            using (var caller = await Caller.LogIn(address, "ann"))
            {
                var kept = (await caller.Look<Bookmarks>()).Areas?["1"].Values.Single().Name;
                Assert.True(last == 0 || int.Parse(kept!) >= last);
                var first = last + 1;
                for (var i = 0; i < 200; i++)
                {
                    IScript order = new BookmarkTile(5, 5, $"{first + i}", "1", "Favorite");
                    await caller.Send(new ReqPlayerRequest(order.ScriptName, Document.ToBytes(order)), 1);
                }
                for (; last < first + 50; last++)
                    await caller.Await<RspPlayerRequest>();
                service.Kill();
            }
            service.WaitForExit();
        }
    }

    [Fact]
    public async Task Whoever_played_until_the_service_was_killed_was_there_until_then()
    {
        long key;
        using (var service = StartProgram(out var address, clockIsDriven: true))
        {
            using var ann = await Caller.LogIn(address, "ann");
            key = ann.Key;
            for (var hour = 0; hour < 10; hour++)
            {
                Clock.Set(Clock.GetUtcNow() + TimeSpan.FromHours(1));
                TellTime(service);
                await ann.Ask<RspSysClockSync>(new ReqSysClockSync(0));
            }
            // Whatever is saved of her doesn't undo it.
            Assert.Equal(Error.NONE, (await ann.Ask<RspPlayerNameSet>(new ReqPlayerNameSet("Ann"))).Results);
            service.Kill();
            service.WaitForExit();
        }
        var killed = Clock.GetUtcNow();
        Clock.Set(killed + TimeSpan.FromHours(5));
        using var later = StartProgram(out var next, clockIsDriven: true);
        using var bob = await Caller.LogIn(next, "bob");
        var profile = Document.Read<PlayerProfile>((await bob.Ask<RspPlayerProfile>(new ReqPlayerProfile(key, "player_profile"))).Data!);
        Assert.Equal("Ann", profile.Basics.PlayerName);
        Assert.Equal(killed, DateTimeOffset.FromUnixTimeMilliseconds(profile.LastActive), TimeSpan.FromMinutes(10));
        later.Kill();
        later.WaitForExit();
    }
}
