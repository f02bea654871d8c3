namespace Kelvarn;

using System.Buffers.Binary;

/// <summary>The part of a document that is still to be read. Asking for more than is left is an error.</summary>
struct MsgPackBytes(ArraySegment<byte> document, Endianness endianness, MsgPackReader reader)
{
    readonly byte[] buffer = document.Array ?? [];
    readonly int end = document.Offset + document.Count;
    readonly bool isLittleEndian = endianness != Endianness.BigEndian;

    public int Position { get; private set; } = document.Offset;

    public readonly int Left => end - Position;

    /// <summary>The next bytes of a value's fixed part.</summary>
    public ReadOnlySpan<byte> Take(int count)
    {
        if (count > Left)
            throw new MsgPackUnexpectedEndOfStreamException("Unexpected end of stream") { Reader = reader };
        Position += count;
        return new ReadOnlySpan<byte>(buffer, Position - count, count);
    }

    public ulong TakeNumber(int width)
    {
        var bytes = Take(width);
        return width switch
        {
            1 => bytes[0],
            2 => isLittleEndian ? BinaryPrimitives.ReadUInt16LittleEndian(bytes) : BinaryPrimitives.ReadUInt16BigEndian(bytes),
            4 => isLittleEndian ? BinaryPrimitives.ReadUInt32LittleEndian(bytes) : BinaryPrimitives.ReadUInt32BigEndian(bytes),
            _ => isLittleEndian ? BinaryPrimitives.ReadUInt64LittleEndian(bytes) : BinaryPrimitives.ReadUInt64BigEndian(bytes),
        };
    }

    /// <summary>Text or bytes behind a length of so many bytes.</summary>
    public ReadOnlySpan<byte> TakePayload(int lengthWidth)
    {
        var bytesRequired = TakeNumber(lengthWidth);
        if (bytesRequired > int.MaxValue)
            throw new ArgumentOutOfRangeException(nameof(bytesRequired));
        return (int)bytesRequired <= Left ? Take((int)bytesRequired) : throw new MsgPackUnexpectedEndOfStreamException(reader);
    }

    public bool TryTakeText(out ReadOnlySpan<byte> text)
    {
        var format = Left > 0 ? (MsgPackType)buffer[Position] : MsgPackType.Nil;
        if (format is >= MsgPackType.FixStrStart and <= MsgPackType.FixStrEnd)
        {
            Position++;
            text = Take(format - MsgPackType.FixStrStart);
            return true;
        }
        if (format is >= MsgPackType.Str8 and <= MsgPackType.Str32)
        {
            Position++;
            text = TakePayload(1 << (format - MsgPackType.Str8));
            return true;
        }
        text = default;
        return false;
    }

    /// <summary>Takes the next bytes if they are the same as an earlier part of the document.</summary>
    public bool TryTake(MsgPackPlace earlier)
    {
        var isSame = earlier.Length <= Left
            && buffer.AsSpan(Position, earlier.Length).SequenceEqual(buffer.AsSpan(earlier.Start, earlier.Length));
        if (isSame)
            Position += earlier.Length;
        return isSame;
    }

    /// <summary>A number that is likely to differ where the next two bytes do.</summary>
    public readonly int Glance() => Left < 2 ? 0 : 7 * buffer[Position] + buffer[Position + 1];
}

readonly record struct MsgPackPlace(int Start, int Length);
