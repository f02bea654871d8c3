namespace Kelvarn.Tests;

using System.Buffers;
using Kelvarn.Wire;
using Quorvel;
using Quorvel.Transport;

/// <summary>A connection whose other end is the test: it sees what the client sends and answers as it likes.</summary>
sealed class Peer : Connection
{
    bool isOpen;

    public List<byte[]> Sent { get; } = [];

    /// <summary>The request numbers of what was sent; none where no answer was wanted.</summary>
    public IEnumerable<short?> Numbers => Sent.Select(frame => Frame.Read(frame, out _).Request);

    public override bool IsOpen() => isOpen;

    public override void Open() => Open(Error.NONE);

    public void Open(Error result)
    {
        isOpen = result == Error.NONE;
        Notify(listener => listener.OnOpened(this, result));
    }

    public override void Close() => isOpen = false;

    public override void Send(byte[] data) => Sent.Add(data);

    public void Break(Error reason)
    {
        isOpen = false;
        Notify(listener => listener.OnClosed(this, reason));
    }

    public void Say(byte[] frame) => Notify(listener => listener.OnData(this, frame, Error.NONE));

    /// <summary>A frame whose kind of message is filled in.</summary>
    public void Say(byte[] frame, CommType type)
    {
        System.Buffers.Binary.BinaryPrimitives.WriteInt16BigEndian(frame.AsSpan(1), (short)type);
        Say(frame);
    }

    public void Say(IMessage message, short? answered = null) => Say(ToBytes(new Frame(message.CommType, answered), message));

    public static byte[] ToBytes(Frame frame, IMessage message)
    {
        var buffer = new ArrayBufferWriter<byte>();
        frame.Write(message, buffer);
        return buffer.WrittenSpan.ToArray();
    }
}

/// <summary>A protocol service that knows the clock, and notes whatever reaches it.</summary>
sealed class Clockwork : IManagerDelegate
{
    public List<string> Heard { get; } = [];

    public bool OnReceive(CommType type, byte[] raw, int offset, Delegate? args)
    {
        Heard.Add($"{type}{(args is null ? "" : " answers")}");
        if (type != CommType.RSP_SYS_CLOCK_SYNC)
            return false;
        var isWhole = Message.TryRead<RspSysClockSync>(raw.AsSpan(offset), out var reply);
        (args as ReqLongDel)?.Invoke(reply?.Delta ?? 0, isWhole ? Error.NONE : Error.INVALID_DATA);
        return true;
    }

    public void OnError(CommType type, Delegate args, Error err)
    {
        Heard.Add($"{type} fails: {err}");
        ((ReqLongDel)args)(0, err);
    }
}
