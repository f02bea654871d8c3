namespace Kelvarn.Service.Sessions;

using System.Buffers;
using System.Net.WebSockets;
using Kelvarn.Wire;

/// <summary>One player's connection, from its opening to its end. It belongs to the world's thread.</summary>
public sealed class Session
{
    const int LongestMessage = 1024 * 1024;

    readonly World world;
    readonly FrameSocket line;

    internal Session(World world, FrameSocket line) => (this.world, this.line) = (world, line);

    /// <summary>Who acts here, none before the log-in. Whatever a message says about its sender counts for nothing.</summary>
    public long? Player
    {
        get;
        set
        {
            field = value;
            // He may speak at length as soon as he hears that he is known.
            line.LongestMessage = LongestMessage;
        }
    }

    /// <summary>The player is gone, whatever ended the connection.</summary>
    public Event<Session> Ended { get; } = new();

    /// <summary>
    /// The service has said goodbye. What the player still asks for comes too late: he wouldn't hear the answer.
    /// </summary>
    internal bool IsOver { get; private set; }

    /// <summary>Tells the player something that answers no request.</summary>
    public void Push(IMessage message) => world.Say(this, ToBytes(new Frame(message.CommType), message));

    /// <summary>Ends the connection, after everything that was said.</summary>
    public void Close() => world.Say(this, null);

    internal void Reply(Frame frame, IRecord message) => world.Say(this, ToBytes(frame, message), isReply: true);

    internal void Deliver(byte[]? frame)
    {
        if (frame is not null)
        {
            line.Send(frame);
            return;
        }
        IsOver = true;
        line.Close(WebSocketCloseStatus.NormalClosure);
    }

    static byte[] ToBytes(Frame frame, IRecord message)
    {
        var buffer = new ArrayBufferWriter<byte>();
        frame.Write(message, buffer);
        return buffer.WrittenSpan.ToArray();
    }
}
