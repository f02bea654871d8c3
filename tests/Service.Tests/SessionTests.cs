/*
 * Checks the rules of a connection: the order of what is sent, who may speak before logging in,
 * how much may be sent or left unread, and that faulty requests are answered. Greeter takes the
 * place of the real subjects and misbehaves on demand, by pushing before it replies, throwing, or
 * flooding the caller. Callers connect over real sockets, so a test must first wait for a reply or
 * a count before it relies on what the service did. Hourglass lets time limits run out without
 * waiting for them.
 */
namespace Kelvarn.Tests;

using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Security.Cryptography;
using Kelvarn.Service.Sessions;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

public class SessionTests : ServiceFixture
{
    /// <summary>Answers as the real subjects do, but to requests that they don't know, and counts who is there.</summary>
    sealed class Greeter : IRequests
    {
        /// <summary>
        /// The 375000 random bytes become 500000 characters in Base64, so sixty of them make 30
        /// million.
        /// </summary>
        static readonly string noise = Convert.ToBase64String(RandomNumberGenerator.GetBytes(375_000));

        /// <summary>
        /// Goes up at login and down through the session's Ended, so zero again means that the end
        /// of the session was noticed.
        /// </summary>
        public int Count { get; private set; }

        public List<string> Taken { get; } = [];

        /// <summary>
        /// Methods without this attribute are closed to those who haven't logged in, which gives
        /// them INVALID_STATE.
        /// </summary>
        [OpenToAll]
        public RspSysInfo LogIn(Session session, ReqSysInfo request)
        {
            session.Player = 7;
            session.Ended.Subscribe(this, _ => Count--);
            Count++;
            // Both are pushed before the method returns, yet the caller must hear the reply first.
            session.Push(new MsgPlayerGroupJoined("first", 7));
            session.Push(new MsgPlayerGroupLeft("second", 7));
            return new RspSysInfo(Error.NONE, "1");
        }

        public RspChatToken LogOut(Session session, ReqChatToken request)
        {
            // Closes before the reply exists; the reply must still go out ahead of the goodbye.
            session.Close();
            return new RspChatToken(Error.NONE);
        }

        public RspChatCommand Fail(Session session, ReqChatCommand request)
        {
            // The exception below must take this message with it, so the caller gets only an
            // error.
            session.Push(new MsgPlayerTerminate("never said"));
            throw new InvalidOperationException("a bug");
        }

        public void Take(Session session, MsgGameAnnouncement message)
        {
            // Noted before the flood begins, so Taken tells that the message has arrived and not
            // that everything has been pushed.
            Taken.Add(message.Announcement);
            // It can't be made shorter, and is far more than what is on its way to somebody who doesn't read.
            for (var i = 0; message.Announcement == "everything" && i < 60; i++)
                session.Push(new MsgPlayerDispatch(noise));
            session.Push(new MsgPlayerDispatch("heard"));
        }
    }

    [Fact]
    public async Task A_reply_comes_before_what_it_brought_about_and_a_goodbye_after_all()
    {
        var greeter = new Greeter();
        await using var service = await Start(parts => parts.AddSingleton<IRequests>(greeter));
        using var caller = await Caller.Connect(service.Address);
        // A negative number must come back unchanged in the reply's frame.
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
        // The service has to see the connection end before Count can fall. Taken is read only
        // after that, when the late message could no longer slip in.
        await caller.SayGoodbye();
        Assert.True(SpinWait.SpinUntil(() => greeter.Count == 0, TimeSpan.FromMinutes(2)));
        Assert.Equal(["listen"], greeter.Taken);
    }

    [Fact]
    public async Task Whoever_does_not_log_in_is_sent_away_and_may_send_little_until_then()
    {
        var hourglass = new Hourglass(Clock);
        await using var service = await Start(parts => parts.AddSingleton<IRequests, Greeter>().AddSingleton<TimeProvider>(hourglass));
        using var player = await Caller.Connect(service.Address);
        await player.Ask<RspSysInfo>(new ReqSysInfo("", ""));
        // After login a message of this size is allowed, while the same size is too big for the
        // talkative one below.
        await player.Send(new MsgGameAnnouncement(new string('x', 10_000)));
        using var stranger = await Caller.Connect(service.Address);
        // The answer shows that the stranger's session is running before the time limits are made
        // to end.
        await stranger.Ask<RspSysClockSync>(new ReqSysClockSync(0));
        using var talkative = await Caller.Connect(service.Address);
        await talkative.Send(new byte[10_000]);
        Assert.Null(await talkative.Hear());
        Assert.Equal(WebSocketCloseStatus.MessageTooBig, talkative.Goodbye);
        hourglass.RunOut();
        Assert.Null(await stranger.Hear());
        Assert.Equal(WebSocketCloseStatus.NormalClosure, stranger.Goodbye);
        // The player's limit ran out as well, but he has logged in and must still be served.
        await player.Ask<RspSysClockSync>(new ReqSysClockSync(0));
    }

    /// <summary>A clock whose timers end when the test says so.</summary>
    sealed class Hourglass(TimeProvider clock) : TimeProvider
    {
        /// <summary>
        /// Timers are made on the service's threads while the test empties the queue on its own.
        /// </summary>
        readonly ConcurrentQueue<Action> timers = [];

        public override DateTimeOffset GetUtcNow() => clock.GetUtcNow();

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        {
            // Kept for RunOut even if the owner disposes of the timer, so the callback must bear
            // being called after it was cancelled, as it is for a player who has logged in.
            timers.Enqueue(() => callback(state));
            // The real timer is given no due time, so that it doesn't go off by itself however
            // long the test takes.
            return base.CreateTimer(callback, state, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        }

        public void RunOut()
        {
            while (timers.TryDequeue(out var end))
                end();
        }
    }

    [Fact]
    public async Task Whoever_asks_for_more_than_he_reads_is_cut_off()
    {
        using var log = Log.Capture();
        var greeter = new Greeter();
        await using var service = await Start(parts => parts.AddSingleton<IRequests>(greeter));
        using var witness = await Caller.Connect(service.Address);
        using var caller = await Caller.Connect(service.Address, reads: false);
        await caller.Send(new ReqSysInfo("", ""));
        await caller.Send(new MsgGameAnnouncement("everything"));
        Assert.True(SpinWait.SpinUntil(() => greeter.Taken.Count == 1, TimeSpan.FromMinutes(2)));
        // All is said when somebody else gets an answer. Soon after, the caller would be cut off for his silence alone.
        await witness.Ask<RspSysClockSync>(new ReqSysClockSync(0));
        // Only now does the caller begin to read. What had already been sent may still arrive, but
        // the connection must break before "heard", which was pushed last.
        caller.Read();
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
            // The sending has already begun when it is passed in; it is awaited here so that the
            // next thing heard is its reply.
            await sending;
            return (await caller.Hear<RspChatCommand>()).Result;
        }

        Assert.Equal(Error.INVALID_STATE, await Ask(caller.Send(new ReqChatCommand("too early"), 1)));
        await caller.Send(new ReqSysInfo("", ""));
        // The two greetings are taken off first, or Ask would meet them in place of its reply.
        await caller.Hear<MsgPlayerGroupJoined>();
        await caller.Hear<MsgPlayerGroupLeft>();
        Assert.Equal(Error.EXCEPTION, await Ask(caller.Send(new ReqChatCommand("a bug"), 2)));
        // The frame is in order and carries the number 3, but its last byte is no body for
        // ReqChatCommand. The error must come back under the type that belongs to the request.
        Assert.Equal(Error.INVALID_DATA, await Ask(caller.Send([4, 0, (byte)CommType.REQ_CHAT_COMMAND, 0x80, 0, 3, 0x18])));

        // The type 0x7000 belongs to no request, yet the reply comes as 0x7001, one higher, and
        // with the same number 4.
        await caller.Send([4, 0x70, 0, 0x80, 0, 4]);
        var unknown = (await caller.Hear())!.Value;
        Assert.Equal((0x7001, (short?)4), ((int)unknown.Frame.Type, unknown.Frame.Request));

        // What is no frame at all has no number to answer to; the next request finds nothing changed.
        await caller.Send([]);
        await caller.Send([4, 0]);
        await caller.Send([9, 9, 9, 9, 9, 9]);
        await caller.Send(new ReqSysClockSync(0), 5);
        Assert.Equal(Clock.GetUtcNow().ToUnixTimeMilliseconds(), (await caller.Hear<RspSysClockSync>()).Delta);

        // Two million bytes are too much even after login, and end the connection.
        await caller.Send(new byte[2_000_000]);
        Assert.Null(await caller.Hear());
        Assert.Equal(WebSocketCloseStatus.MessageTooBig, caller.Goodbye);
    }
}
