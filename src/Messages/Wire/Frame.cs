namespace Kelvarn.Wire;

using System.Buffers;
using System.Buffers.Binary;
using Quorvel;

/// <summary>
/// What stands before a message on its way: its number among the messages and, when it is a request that wants an answer or that
/// answer, the number of the request.
/// </summary>
/// <param name="IsWrapped">The message follows as a length and so many bytes.</param>
public readonly record struct Frame(CommType Type, short? Request = null, bool IsWrapped = false)
{
    /// <summary>The first byte of every frame. Another one means another format.</summary>
    public const sbyte Version = 4;

    const byte Numbered = 0x80;
    const byte Wrapped = 0x40;

    /// <summary>Appends the frame with its message.</summary>
    public void Write(IRecord message, IBufferWriter<byte> target)
    {
        if (IsWrapped)
        {
            Write(Message.ToBytes(message), target);
            return;
        }
        WriteHead(target);
        Message.Write(message, target);
    }

    /// <summary>Appends the frame with the bytes of a message, always as a length and the bytes.</summary>
    public void Write(byte[] message, IBufferWriter<byte> target)
    {
        WriteHead(target);
        BinaryPrimitives.WriteInt32BigEndian(target.GetSpan(4), message.Length);
        target.Advance(4);
        target.Write(message);
    }

    /// <summary>Reads what stands before the message, and where that begins and ends.</summary>
    /// <exception cref="MessageException">The bytes are no frame of this version, or end too early.</exception>
    public static Frame Read(ReadOnlySpan<byte> bytes, out Range message)
    {
        var position = 0;
        var version = (sbyte)Take(bytes, ref position, 1)[0];
        if (version != Version)
            throw new MessageException($"The frame is of version {version}, not {Version}");
        var type = (CommType)BinaryPrimitives.ReadInt16BigEndian(Take(bytes, ref position, 2));
        var flags = Take(bytes, ref position, 1)[0];
        short? request = (flags & Numbered) == 0 ? null : BinaryPrimitives.ReadInt16BigEndian(Take(bytes, ref position, 2));
        message = position..bytes.Length;
        if ((flags & Wrapped) != 0)
        {
            var length = BinaryPrimitives.ReadInt32BigEndian(Take(bytes, ref position, 4));
            var start = position;
            Take(bytes, ref position, length);
            message = start..position;
        }
        return new Frame(type, request, (flags & Wrapped) != 0);
    }

    void WriteHead(IBufferWriter<byte> target)
    {
        var head = target.GetSpan(6);
        head[0] = (byte)Version;
        BinaryPrimitives.WriteInt16BigEndian(head[1..], (short)Type);
        head[3] = (byte)((Request is null ? 0 : Numbered) | (IsWrapped ? Wrapped : 0));
        if (Request is { } number)
            BinaryPrimitives.WriteInt16BigEndian(head[4..], number);
        target.Advance(Request is null ? 4 : 6);
    }

    static ReadOnlySpan<byte> Take(ReadOnlySpan<byte> bytes, ref int position, int count)
    {
        if ((uint)count > (uint)(bytes.Length - position))
            throw new MessageException("The frame is cut short");
        position += count;
        return bytes.Slice(position - count, count);
    }
}
