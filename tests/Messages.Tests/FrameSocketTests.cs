/*
 * Checks how a FrameSocket reads, queues, answers and closes, over a real TCP connection on the
 * loopback address. The constructor joins the two ends: the socket under test takes the server's
 * side, and the peer's side stays a bare stream. Say writes one client frame to that stream and
 * Hear reads one server frame from it. Run is started without being awaited, so that a test can
 * act as the peer meanwhile and look at how Run ended afterwards.
 */
namespace Kelvarn.Tests;

using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using Kelvarn.Wire;

/// <summary>One end works as the service's does. The other one speaks byte by byte, as any peer may.</summary>
public sealed class FrameSocketTests : IDisposable
{
    const int LongestMessage = 8000;
    /// <summary>
    /// The first byte of a frame: 0x80 marks it as the last of its message, and the low four bits
    /// give the kind, 2 for binary, 8 for close, 9 for ping and 10 for pong.
    /// </summary>
    const byte Message = 0x82, Goodbye = 0x88, Ping = 0x89, Pong = 0x8A;

    // Only a fault takes so long, however busy the machine is.
    readonly CancellationTokenSource patience = new(TimeSpan.FromMinutes(2));
    readonly TcpClient peer = new();
    readonly NetworkStream wire;
    readonly FrameSocket line;

    public FrameSocketTests()
    {
        // Port 0 lets the system choose a free one. Connect can return before the accept below,
        // because the listener's queue takes the connection.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        peer.Connect((IPEndPoint)listener.LocalEndpoint);
        wire = peer.GetStream();
        line = new FrameSocket(
            WebSocket.CreateFromStream(listener.AcceptTcpClient().GetStream(), new WebSocketCreationOptions { IsServer = true }), LongestMessage);
    }

    [Fact]
    public async Task Signs_of_life_are_answered_while_a_message_takes_long_unless_too_much_waits_behind_it()
    {
        var isDone = new TaskCompletionSource();
        List<byte> dealtWith = [];
        // The handler stands still until isDone is set, so messages pile up behind the first.
        var running = line.Run(async (data, _) =>
        {
            await isDone.Task;
            dealtWith.Add(data[0]);
        });
        Say(Message, [1]);
        Say(Message, [2]);
        Say(Ping, []);
        Assert.Equal(Pong, (await Hear()).Kind);

        // Five messages of 2001 bytes make 10,005, more than the 8000 allowed, so reading stops
        // and the ping behind them goes unanswered until the handler moves on.
        for (byte i = 3; i < 8; i++)
            Say(Message, [i, .. new byte[LongestMessage / 4]]);
        Say(Ping, []);
        // This one Hear is awaited again further down. A second call would compete with it for the
        // same bytes.
        var answer = Hear();
        await Task.WhenAny(answer, Task.Delay(200));
        Assert.False(answer.IsCompleted);
        Assert.Empty(dealtWith);

        isDone.SetResult();
        Assert.Equal(Pong, (await answer).Kind);
        // 0x03E9 is 1001, sent with the high byte first, which is EndpointUnavailable. Run returns
        // it only after all seven messages are dealt with in order.
        Say(Goodbye, [0x03, 0xE9]);
        Assert.Equal(WebSocketCloseStatus.EndpointUnavailable, await running.WaitAsync(patience.Token));
        Assert.Equal([1, 2, 3, 4, 5, 6, 7], dealtWith);
    }

    [Fact]
    public async Task What_was_asked_before_the_end_is_answered_whatever_ends_it()
    {
        var running = line.Run(async (data, _) =>
        {
            // Yielding makes the handler finish later, so the answers may still be pending when
            // the overlong message arrives.
            await Task.Yield();
            line.Send(data);
        });
        Say(Message, [1]);
        Say(Message, [2]);
        Say(Message, new byte[LongestMessage + 1]);
        Assert.Equal([1], (await Hear()).Data);
        Assert.Equal([2], (await Hear()).Data);
        var (kind, reason) = await Hear();
        Assert.Equal((Goodbye, (int)WebSocketCloseStatus.MessageTooBig), (kind, (reason[0] << 8) + reason[1]));
        // The peer leaves without answering the goodbye, so Run ends in an exception rather than
        // with a close status.
        peer.Close();
        await Assert.ThrowsAsync<WebSocketException>(() => running.WaitAsync(patience.Token));
    }

    /// <summary>
    /// The handler's own exception comes out of Run, while the peer receives only a close frame.
    /// </summary>
    [Fact]
    public async Task Who_fails_to_deal_with_a_message_hears_it_and_the_peer_hears_the_end()
    {
        var running = line.Run((_, _) => throw new InvalidOperationException("a bug"));
        Say(Message, [1]);
        Say(Message, [2]);
        Assert.Equal(Goodbye, (await Hear()).Kind);
        await Assert.ThrowsAsync<InvalidOperationException>(() => running.WaitAsync(patience.Token));
    }

    public void Dispose()
    {
        line.Dispose();
        peer.Dispose();
        patience.Dispose();
    }

    /// <summary>A client masks what it says, here with zeros.</summary>
    void Say(byte kind, byte[] data) => wire.Write(
        [kind, .. data.Length < 126 ? [(byte)(0x80 | data.Length)] : new byte[] { 0xFE, (byte)(data.Length >> 8), (byte)data.Length }, 0, 0, 0, 0, .. data]);

    /// <summary>
    /// A server does not mask its frames, so the second byte is the length itself. That holds up to
    /// 125 bytes, which is enough for the answers expected here.
    /// </summary>
    async Task<(byte Kind, byte[] Data)> Hear()
    {
        var head = new byte[2];
        await wire.ReadExactlyAsync(head, patience.Token);
        var data = new byte[head[1]];
        await wire.ReadExactlyAsync(data, patience.Token);
        return (head[0], data);
    }
}
