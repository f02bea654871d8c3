namespace Kelvarn.Tests;

using System.Buffers;
using System.Net.WebSockets;
using Kelvarn.Wire;

/// <summary>Somebody at the other end of the service's socket, who may send anything.</summary>
sealed class Caller : IDisposable
{
    readonly ClientWebSocket socket = new();
    readonly CancellationTokenSource patience = new(TimeSpan.FromSeconds(20));

    public static async Task<Caller> Connect(ServiceAddress address)
    {
        var caller = new Caller();
        caller.socket.Options.RemoteCertificateValidationCallback = (_, certificate, _, _) => address.IsProvenBy(certificate);
        await caller.socket.ConnectAsync(new Uri($"wss://{address.Host}:{address.Port}/fe/game"), caller.patience.Token);
        return caller;
    }

    public Task Send(byte[] bytes) => socket.SendAsync(bytes, WebSocketMessageType.Binary, true, patience.Token);

    public Task Send(IMessage message, short? number = null)
    {
        var frame = new ArrayBufferWriter<byte>();
        new Frame(message.CommType, number).Write(message, frame);
        return Send(frame.WrittenSpan.ToArray());
    }

    /// <summary>What comes next; none when the service says goodbye, with <see cref="Goodbye"/> as its reason.</summary>
    public async Task<(Frame Frame, byte[] Body)?> Hear()
    {
        var buffer = new byte[65536];
        var part = await socket.ReceiveAsync(buffer, patience.Token);
        if (part.MessageType == WebSocketMessageType.Close)
            return null;
        Assert.True(part.EndOfMessage);
        var frame = Frame.Read(buffer.AsSpan(0, part.Count), out var body);
        return (frame, buffer.AsSpan(0, part.Count)[body].ToArray());
    }

    public async Task<T> Hear<T>() where T : IMessage<T>
    {
        var (frame, body) = (await Hear())!.Value;
        Assert.Equal(T.CommType, frame.Type);
        return Message.Read<T>(body);
    }

    public WebSocketCloseStatus? Goodbye => socket.CloseStatus;

    public void Dispose()
    {
        socket.Dispose();
        patience.Dispose();
    }
}
