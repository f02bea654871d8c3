namespace Kelvarn.Tests;

using System.Net.WebSockets;
using Kelvarn.Service.Sessions;
using Quorvel;

public class SessionTests : ServiceFixture
{
    /// <summary>Answers as the real subjects do, and counts who is there.</summary>
    sealed class Greeter : IRequests
    {
        public int Count { get; private set; }

        [OpenToAll]
        public RspPlayerLogin LogIn(Session session, ReqPlayerLogin request)
        {
            session.Player = request.PKey;
            session.Ended.Subscribe(this, _ => Count--);
            Count++;
            session.Push(new MsgPlayerGroupJoined("first", request.PKey));
            session.Push(new MsgPlayerGroupLeft("second", request.PKey));
            return new RspPlayerLogin(Error.NONE);
        }

        public RspPlayerLogout LogOut(Session session, ReqPlayerLogout request)
        {
            session.Close();
            return new RspPlayerLogout(Error.NONE);
        }

        public RspPlayerNameSet Fail(Session session, ReqPlayerNameSet request)
        {
            session.Push(new MsgPlayerTerminate("never said"));
            throw new InvalidOperationException("a bug");
        }

        public void Take(Session session, ReqPlayerMessage message) => session.Push(new MsgPlayerDispatch(message.Type));
    }

    [Fact]
    public async Task A_reply_comes_before_what_it_brought_about_and_a_goodbye_after_all()
    {
        var greeter = new Greeter();
        await using var service = await Start(greeter);
        using var caller = await Caller.Connect(service.Address);
        await caller.Send(new ReqPlayerLogin(1, 7, "token"), -5);
        var reply = (await caller.Hear())!.Value;
        Assert.Equal((CommType.RSP_PLAYER_LOGIN, (short?)-5), (reply.Frame.Type, reply.Frame.Request));
        Assert.Equal("first", (await caller.Hear<MsgPlayerGroupJoined>()).Name);
        Assert.Equal("second", (await caller.Hear<MsgPlayerGroupLeft>()).Name);

        await caller.Send(new ReqPlayerMessage("script"));
        Assert.Equal("script", (await caller.Hear<MsgPlayerDispatch>()).Type);

        Assert.Equal(1, greeter.Count);
        await caller.Send(new ReqPlayerLogout("token"), 2);
        Assert.Equal(Error.NONE, (await caller.Hear<RspPlayerLogout>()).Results);
        Assert.Null(await caller.Hear());
        Assert.Equal(WebSocketCloseStatus.NormalClosure, caller.Goodbye);
        caller.Dispose();
        Assert.True(SpinWait.SpinUntil(() => greeter.Count == 0, TimeSpan.FromSeconds(10)));
    }

    [Fact]
    public async Task Every_numbered_request_gets_one_reply_whatever_is_wrong_with_it()
    {
        using var log = Log.Capture();
        await using var service = await Start(new Greeter());
        using var caller = await Caller.Connect(service.Address);

        async Task<Error> Ask(Task sending)
        {
            await sending;
            return (await caller.Hear<RspPlayerNameSet>()).Results;
        }

        Assert.Equal(Error.INVALID_STATE, await Ask(caller.Send(new ReqPlayerNameSet("too early"), 1)));
        await caller.Send(new ReqPlayerLogin(1, 7, "token"));
        await caller.Hear<MsgPlayerGroupJoined>();
        await caller.Hear<MsgPlayerGroupLeft>();
        Assert.Equal(Error.EXCEPTION, await Ask(caller.Send(new ReqPlayerNameSet("a bug"), 2)));
        Assert.Equal(Error.INVALID_DATA, await Ask(caller.Send([4, 0, (byte)CommType.REQ_PLAYER_NAME_SET, 0x80, 0, 3, 0x18])));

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
