namespace Kelvarn.Tests;

using Kelvarn.Wire;
using Quorvel;
using Quorvel.Transport;

public class TransportTests : GameFixture
{
    readonly Peer peer = new();
    readonly Clockwork clockwork = new();
    readonly Manager transport;
    readonly List<Error> launched = [];
    readonly List<string> ended = [];

    public TransportTests()
    {
        transport = new Manager(peer);
        transport.Register(clockwork);
        transport.Launch(launched.Add);
    }

    void Ask(string name) => transport.Send(new ReqSysClockSync(0), End(name));

    ReqLongDel End(string name) => (delta, err) => ended.Add(err == Error.NONE ? $"{name}: {delta}" : $"{name}: {err}");

    [Fact]
    public void A_request_for_an_answer_is_numbered_and_a_message_is_not()
    {
        transport.Send(new ReqSysClockSync(1));
        transport.Send(new ReqSysClockSync(1), End("first"));
        transport.Send(new ReqSysClockSync(1), End("second"), isCompressed: true);

        Assert.Equal("04 0003 00 16 02 00", Hex(peer.Sent[0], 1, 3, 4, 5, 6));
        Assert.Equal("04 0003 80 0001 160200", Hex(peer.Sent[1], 1, 3, 4, 6));
        Assert.Equal("04 0003 C0 0002 00000003 160200", Hex(peer.Sent[2], 1, 3, 4, 6, 10));
    }

    static string Hex(byte[] frame, params int[] cuts) => string.Join(
        ' ', cuts.Prepend(0).Zip([.. cuts, frame.Length], (from, to) => System.Convert.ToHexString(frame[from..to])));

    [Fact]
    public void Replies_reach_who_asked_and_pushes_reach_everybody()
    {
        Ask("first");
        Ask("second");
        peer.Say(Peer.ToBytes(new Frame(CommType.RSP_SYS_CLOCK_SYNC, 2, IsWrapped: true), new RspSysClockSync(22)));
        peer.Say(new MsgCmsPackageUpdate("tuning"));
        peer.Say(new RspSysClockSync(11), 1);

        Assert.Equal(["second: 22", "first: 11"], ended);
        Assert.Equal(["RSP_SYS_CLOCK_SYNC answers", "MSG_CMS_PACKAGE_UPDATE", "RSP_SYS_CLOCK_SYNC answers"], clockwork.Heard);
        Assert.False(Game.Errands.AnyUnderway);
    }

    [Fact]
    public void Requests_time_out_in_the_order_of_sending_one_a_frame_and_only_when_late()
    {
        Ask("first");
        Frames(1, 5);
        Ask("second");
        Ask("third");
        peer.Say(new RspSysClockSync(3), 3);
        Frames(1, 55);
        Assert.Equal(["third: 3"], ended);

        Frames(1, 5.01);
        Assert.Equal(["third: 3", "first: REQ_TIMEOUT"], ended);
        Frames(1, 0);
        Assert.Equal(["third: 3", "first: REQ_TIMEOUT", "second: REQ_TIMEOUT"], ended);
    }

    [Fact]
    public void A_lost_connection_fails_what_was_asked_before_anybody_can_ask_anew()
    {
        transport.Send(new ReqSysClockSync(0), new ReqLongDel((_, err) =>
        {
            ended.Add($"first: {err}");
            Ask("again");
        }));
        transport.Send(new ReqSysClockSync(0), new ReqLongDel((_, _) => throw new InvalidOperationException("a screen is gone")));
        Ask("third");
        using var log = Log.Capture();
        peer.Break(Error.GAME_SERVER_UNAVAILABLE);

        Assert.False(transport.IsReady);
        Assert.Equal(["first: NET_CONN_DISCONNECT", "third: NET_CONN_DISCONNECT"], ended);
        Assert.Equal([Error.NONE, Error.GAME_SERVER_UNAVAILABLE], launched);
        Frames(1);
        Assert.Equal("again: NET_NO_CONN", ended[^1]);
        Assert.Equal(3, peer.Sent.Count);
        Assert.False(Game.Errands.AnyUnderway);
    }

    [Fact]
    public void A_shut_down_transport_still_answers_everybody_once()
    {
        using var log = Log.Capture();
        Ask("first");
        transport.Shutdown();
        Ask("late");
        peer.Break(Error.NONE);
        Assert.Empty(ended);

        Frames(2);
        Assert.Equal(["first: NET_CONN_DISCONNECT", "late: NET_NO_CONN"], ended);
        Assert.Equal([Error.NONE], launched);
        Assert.False(Game.Errands.AnyUnderway);
    }

    [Fact]
    public void Only_the_connection_in_use_counts()
    {
        Ask("first");
        var next = new Peer();
        transport.Connection = next;
        Assert.False(transport.IsReady || peer.IsOpen() || Game.Errands.AnyUnderway);
        peer.Break(Error.NET_GENERIC);
        peer.Say(new RspSysClockSync(1), 1);
        Assert.Empty(ended);

        transport.Launch(launched.Add);
        Ask("second");
        next.Say(new RspSysClockSync(2), 2);
        Assert.Equal(["second: 2"], ended);
        Frames(1, 61);
        Assert.Equal("first: REQ_TIMEOUT", ended[^1]);
    }

    [Fact]
    public void When_the_numbers_come_round_those_in_use_are_passed_over()
    {
        Ask("first");
        Ask("second");
        for (var i = 0; i <= ushort.MaxValue; i++)
        {
            transport.Send(new ReqSysClockSync(0), new ReqLongDel((_, _) => { }));
            peer.Say(new RspSysClockSync(0), peer.Numbers.Last());
            peer.Sent.Clear();
        }
        Ask("last");
        peer.Say(new RspSysClockSync(1), 1);
        Frames(1, 61);
        Frames(1);
        Assert.Equal(["first: 1", "second: REQ_TIMEOUT", "last: REQ_TIMEOUT"], ended);
    }

    [Fact]
    public void Whatever_the_peer_does_every_request_ends_once_and_memory_stays_flat()
    {
        const int count = 20_000;
        var ends = new byte[count];
        var chance = new Random(7);
        var callbacks = new List<WeakReference>();
        for (var i = 0; i < count; i++)
        {
            using var log = Log.Capture();
            var each = i;
            var end = new ReqLongDel((_, _) => ends[each]++);
            callbacks.Add(new WeakReference(end));
            transport.Send(new ReqSysClockSync(0), end);
            var number = peer.Numbers.Last()!.Value;
            var reply = Peer.ToBytes(new Frame(CommType.RSP_SYS_CLOCK_SYNC, number), new RspSysClockSync(1));
            var misdeeds = new Action[]
            {
                () => peer.Say(reply),
                () => { peer.Say(reply); peer.Say(reply); },
                () => peer.Say(reply[..^1]),
                () => { peer.Say(reply[..5]); peer.Say([]); peer.Say(reply); },
                () => { peer.Say(new RspSysInfo(Error.NONE, "1"), number); peer.Say(reply); },
                () => { peer.Say([4, 0x7F, 0xFF, 0x80, .. reply[4..]]); peer.Say([3, .. reply[1..]]); peer.Say(reply); },
                () => { peer.Say(new RspSysClockSync(1), (short)chance.Next()); peer.Say(reply); },
                () => { if (i % 5 != 0) peer.Say(reply); },
            };
            misdeeds[chance.Next(misdeeds.Length)]();
            peer.Sent.Clear();
            clockwork.Heard.Clear();
            if (i % 10 == 0)
                Frames(1, 1);
        }
        while (Game.Errands.AnyUnderway)
            Frames(1, 1);

        Assert.DoesNotContain(ends, times => times != 1);
        GC.Collect();
        Assert.InRange(callbacks.Count(callback => callback.IsAlive), 0, 10);
    }
}
