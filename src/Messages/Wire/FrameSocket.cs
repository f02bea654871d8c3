namespace Kelvarn.Wire;

using System.Net.WebSockets;
using System.Threading.Channels;

/// <summary>
/// One end of an open WebSocket, the client's or the service's. It sends what is queued, in order, and reads whole messages. A
/// peer that stops reading, or sends more than a message may hold, is cut off.
/// </summary>
public sealed class FrameSocket(WebSocket socket, int longestMessage) : IDisposable
{
    const int SmallBuffer = 4096;

    /// <summary>Bytes that wait for a peer to read them. A single message may be longer.</summary>
    const int MostWaiting = 16 * 1024 * 1024;

    /// <summary>What even an empty message takes while it waits.</summary>
    const int Envelope = 100;

    // Compressing less than this costs more than it saves.
    const int ShortestCompressed = 256;

    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    readonly Channel<byte[]> outgoing = Channel.CreateUnbounded<byte[]>();
    readonly Channel<(byte[] Data, WebSocketMessageType Type)> incoming = Channel.CreateUnbounded<(byte[], WebSocketMessageType)>();
    readonly SemaphoreSlim progress = new(0, 1);
    readonly CancellationTokenSource ending = new();
    byte[] buffer = new byte[SmallBuffer];
    WebSocketCloseStatus closing = WebSocketCloseStatus.NormalClosure;
    long waiting, unfinished;

    /// <summary>How many bytes the next message may have, and those that wait to be dealt with together.</summary>
    public int LongestMessage { get; set; } = longestMessage;

    /// <summary>Queues a message, from any thread. After <see cref="Close"/> it goes nowhere.</summary>
    public void Send(byte[] message)
    {
        var size = message.Length + Envelope;
        if (Interlocked.Add(ref waiting, size) is var all && (all <= MostWaiting || all == size))
        {
            outgoing.Writer.TryWrite(message);
            return;
        }
        outgoing.Writer.TryComplete();
        socket.Abort();
    }

    /// <summary>Says goodbye once everything queued has left.</summary>
    public void Close(WebSocketCloseStatus status = WebSocketCloseStatus.NormalClosure)
    {
        closing = status;
        outgoing.Writer.TryComplete();
    }

    /// <summary>
    /// Works until both ends have said goodbye, and tells what the other gave as its reason. Each message is handed over when the
    /// one before it is dealt with.
    /// </summary>
    /// <exception cref="WebSocketException">The connection broke.</exception>
    public async Task<WebSocketCloseStatus> Run(Func<byte[], WebSocketMessageType, ValueTask> receive)
    {
        var sending = SendAll();
        var reading = ReadAll();
        try
        {
            await foreach (var (data, type) in incoming.Reader.ReadAllAsync())
            {
                await receive(data, type);
                Interlocked.Add(ref unfinished, -data.Length - Envelope);
                if (progress.CurrentCount == 0)
                    progress.Release();
            }
        }
        finally
        {
            Close(closing);
            await sending;
            // Where a message couldn't be dealt with, it would go on.
            await ending.CancelAsync();
            await reading;
        }
        return socket.CloseStatus ?? WebSocketCloseStatus.Empty;
    }

    public void Dispose()
    {
        socket.Dispose();
        progress.Dispose();
        ending.Dispose();
    }

    /// <summary>
    /// Signs of life are answered and noticed only while somebody reads, and a single message may take long to deal with.
    /// </summary>
    async Task ReadAll()
    {
        try
        {
            while (await Receive() is { } message)
            {
                Interlocked.Add(ref unfinished, message.Data.Length + Envelope);
                incoming.Writer.TryWrite(message);
                await Rest(LongestMessage);
            }
            incoming.Writer.Complete();
        }
        catch (Exception broken)
        {
            // It is told after all that came before it.
            incoming.Writer.Complete(broken);
        }
    }

    /// <summary>Reads nothing until so few bytes are left to be dealt with.</summary>
    async ValueTask Rest(int most)
    {
        while (Interlocked.Read(ref unfinished) > most)
            await progress.WaitAsync(ending.Token);
    }

    async Task SendAll()
    {
        try
        {
            await foreach (var message in outgoing.Reader.ReadAllAsync())
            {
                using var limit = new CancellationTokenSource(patience);
                var isShort = message.Length < ShortestCompressed;
                var flags = WebSocketMessageFlags.EndOfMessage | (isShort ? WebSocketMessageFlags.DisableCompression : 0);
                await socket.SendAsync(message, WebSocketMessageType.Binary, flags, limit.Token);
                Interlocked.Add(ref waiting, -message.Length - Envelope);
            }
            ending.CancelAfter(patience);
            if (socket.State is WebSocketState.Open or WebSocketState.CloseReceived)
                await socket.CloseOutputAsync(closing, null, ending.Token);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            // Whoever reads learns it from the broken socket.
            socket.Abort();
        }
    }

    /// <summary>Whoever still sends when the connection ends never hears why, so what he sends is read until patience ends.</summary>
    async ValueTask PassOver()
    {
        try
        {
            while ((await socket.ReceiveAsync(buffer.AsMemory(), ending.Token)).MessageType != WebSocketMessageType.Close)
            {
            }
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            // He has gone, or never ends.
        }
    }

    /// <summary>The next whole message; none when the other end says goodbye.</summary>
    async ValueTask<(byte[] Data, WebSocketMessageType Type)?> Receive()
    {
        var length = 0;
        while (true)
        {
            if (length >= LongestMessage)
            {
                // What was asked before is still answered.
                await Rest(0);
                Close(WebSocketCloseStatus.MessageTooBig);
                await PassOver();
                throw new WebSocketException($"A message is longer than {LongestMessage} bytes");
            }
            if (length == buffer.Length)
                Array.Resize(ref buffer, Math.Min(2 * length, LongestMessage));
            var part = await socket.ReceiveAsync(buffer.AsMemory(length), ending.Token);
            if (part.MessageType == WebSocketMessageType.Close)
                return null;
            length += part.Count;
            if (!part.EndOfMessage)
                continue;
            var message = buffer.AsSpan(0, length).ToArray();
            // One long message doesn't hold its memory for the rest of the session.
            if (buffer.Length > 16 * SmallBuffer)
                buffer = new byte[SmallBuffer];
            return (message, part.MessageType);
        }
    }
}
