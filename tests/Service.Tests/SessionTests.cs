namespace Kelvarn.Tests;

using System.Net.WebSockets;
using Kelvarn.Service.Sessions;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

public class SessionTests : ServiceFixture
{
    /// <summary>Answers as the real subjects do, but to requests that they don't know, and counts who is there.</summary>
    sealed class Greeter : IRequests
    {
        public int Count { get; private set; }

        public List<string> Taken { get; } = [];

        [OpenToAll]
        public RspSysInfo LogIn(Session session, ReqSysInfo request)
        {
            session.Player = 7;
            session.Ended.Subscribe(this, _ => Count--);
            Count++;
            session.Push(new MsgPlayerGroupJoined("first", 7));
            session.Push(new MsgPlayerGroupLeft("second", 7));
            return new RspSysInfo(Error.NONE, "1");
        }

        public RspChatToken LogOut(Session session, ReqChatToken request)
        {
            session.Close();
            return new RspChatToken(Error.NONE);
        }

        public RspChatCommand Fail(Session session, ReqChatCommand request)
        {
            session.Push(new MsgPlayerTerminate("never said"));
            throw new InvalidOperationException("a bug");
        }

        public void Take(Session session, MsgGameAnnouncement message)
        {
            Taken.Add(message.Announcement);
            for (var i = 0; message.Announcement == "everything" && i < 40; i++)
                session.Push(new MsgPlayerDispatch(new string('x', 500_000)));
            session.Push(new MsgPlayerDispatch("heard"));
        }
    }

    [Fact]
    public async Task A_reply_comes_before_what_it_brought_about_and_a_goodbye_after_all()
    {
        var greeter = new Greeter();
        await using var service = await Start(parts => parts.AddSingleton<IRequests>(greeter));
        using var caller = await Caller.Connect(service.Address);
        await caller.Send(new ReqSysInfo("", ""), -5);
        var reply = (await caller.Hear())!.Value;
        Assert.Equal((CommType.RSP_SYS_INFO, (short?)-5), (reply.Frame.Type, reply.Frame.Request));
        Assert.Equal("first", (await caller.Hear<MsgPlayerGroupJoined>()).Name);
        Assert.Equal("second", (await caller.Hear<MsgPlayerGroupLeft>()).Name);

        await caller.Send(new MsgGameAnnouncement("listen"));
        Assert.Equal("heard", (await caller.Hear<MsgPlayerDispatch>()).Type);

        Assert.Equal(1, greeter.Count);
        await caller.Send(new ReqChatToken(), 2);
        Assert.Equal(Error.NONE, (await caller.Hear<RspChatToken>()).Results);
        Assert.Null(await caller.Hear());
        Assert.Equal(WebSocketCloseStatus.NormalClosure, caller.Goodbye);

        // Whoever was sent away does nothing more, though he can still speak.
        await caller.Send(new MsgGameAnnouncement("too late"));
        await caller.SayGoodbye();
        Assert.True(SpinWait.SpinUntil(() => greeter.Count == 0, TimeSpan.FromMinutes(2)));
        Assert.Equal(["listen"], greeter.Taken);
    }

    [Fact]
    public async Task Whoever_does_not_log_in_is_sent_away_and_may_send_little_until_then()
    {
        await using var service = await Start(parts => parts
            .AddSingleton<IRequests, Greeter>().AddSingleton(new LogInPatience(TimeSpan.FromSeconds(1))));
        using var player = await Caller.Connect(service.Address);
        await player.Ask<RspSysInfo>(new ReqSysInfo("", ""));
        await player.Send(new MsgGameAnnouncement(new string('x', 10_000)));
        using var silent = await Caller.Connect(service.Address);
        using var talkative = await Caller.Connect(service.Address);
        await talkative.Send(new byte[10_000]);
        Assert.Null(await talkative.Hear());
        Assert.Equal(WebSocketCloseStatus.MessageTooBig, talkative.Goodbye);
        Assert.Null(await silent.Hear());
        Assert.Equal(WebSocketCloseStatus.NormalClosure, silent.Goodbye);
        await player.Ask<RspSysClockSync>(new ReqSysClockSync(0));
    }

    [Fact]
    public async Task Whoever_asks_for_more_than_he_reads_is_cut_off()
    {
        using var log = Log.Capture();
        await using var service = await Start(parts => parts.AddSingleton<IRequests, Greeter>());
        using var caller = await Caller.Connect(service.Address);
        await caller.Ask<RspSysInfo>(new ReqSysInfo("", ""));
        await caller.Send(new MsgGameAnnouncement("everything"));
        await Assert.ThrowsAsync<WebSocketException>(() => caller.Await<MsgPlayerDispatch>(news => news.Type == "heard"));
    }

    [Fact]
    public async Task Every_numbered_request_gets_one_reply_whatever_is_wrong_with_it()
    {
        using var log = Log.Capture();
        await using var service = await Start(parts => parts.AddSingleton<IRequests, Greeter>());
        using var caller = await Caller.Connect(service.Address);

        async Task<Error> Ask(Task sending)
        {
            await sending;
            return (await caller.Hear<RspChatCommand>()).Result;
        }

        Assert.Equal(Error.INVALID_STATE, await Ask(caller.Send(new ReqChatCommand("too early"), 1)));
        await caller.Send(new ReqSysInfo("", ""));
        await caller.Hear<MsgPlayerGroupJoined>();
        await caller.Hear<MsgPlayerGroupLeft>();
        Assert.Equal(Error.EXCEPTION, await Ask(caller.Send(new ReqChatCommand("a bug"), 2)));
        Assert.Equal(Error.INVALID_DATA, await Ask(caller.Send([4, 0, (byte)CommType.REQ_CHAT_COMMAND, 0x80, 0, 3, 0x18])));

        await caller.Send([4, 0x70, 0, 0x80, 0, 4]);
        var unknown = (await caller.Hear())!.Value;
        Assert.Equal((0x7001, (short?)4), ((int)unknown.Frame.Type, unknown.Frame.Request));

        // What is no frame at all has no number to answer to; the next request finds nothing changed.
        await caller.Send([]);
        await caller.Send([4, 0]);
        await caller.Send([9, 9, 9, 9, 9, 9]);
        await caller.Send(new ReqSysClockSync(0), 5);
        Assert.Equal(Clock.GetUtcNow().ToUnixTimeMilliseconds(), (await caller.Hear<RspSysClockSync>()).Delta);

        await caller.Send(new byte[2_000_000]);
        Assert.Null(await caller.Hear());
        Assert.Equal(WebSocketCloseStatus.MessageTooBig, caller.Goodbye);
    }
}
