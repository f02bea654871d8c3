namespace Kelvarn.Wire;

using System.Buffers;
using System.Text;

/// <summary>Writes messages in the Thrift compact protocol, straight into the buffer of a frame.</summary>
public ref struct MessageWriter(IBufferWriter<byte> target)
{
    const int LongestNumber = 10;

    readonly IBufferWriter<byte> target = target;
    Span<byte> free;
    int position;

    public delegate void Item<in T>(ref MessageWriter writer, T item);

    /// <summary>Announces a field. <paramref name="last"/> is the number of the one written before it, at first 0.</summary>
    public void Field(int number, int last, int type)
    {
        if (number - last is > 0 and < 16 and var step)
        {
            Byte(step << 4 | type);
            return;
        }
        Byte(type);
        Int(number);
    }

    /// <summary>Ends a record.</summary>
    public void End() => Byte(WireType.End);

    public void SByte(sbyte value) => Byte(value);

    public void Short(short value) => Int(value);

    public void Int(int value) => Number((uint)(value << 1 ^ value >> 31));

    public void Long(long value) => Number((ulong)(value << 1 ^ value >> 63));

    public void String(string value)
    {
        // A short text is written behind the one byte that its length is sure to take.
        if (value.Length <= 0x7F / 3)
        {
            var room = Reserve(1 + value.Length * 3);
            // Nearly all of them are plain ASCII, which is twice as fast.
            if (Ascii.FromUtf16(value, room[1..], out var length) != OperationStatus.Done)
                length = Encoding.UTF8.GetBytes(value, room[1..]);
            room[0] = (byte)length;
            position += 1 + length;
            return;
        }
        var size = Encoding.UTF8.GetByteCount(value);
        Number((uint)size);
        Encoding.UTF8.GetBytes(value, Reserve(size));
        position += size;
    }

    public void Bytes(byte[] value)
    {
        Number((uint)value.Length);
        value.CopyTo(Reserve(value.Length));
        position += value.Length;
    }

    public void List<T>(IReadOnlyList<T> items, int itemType, Item<T> writeItem)
    {
        var count = items.Count;
        if (count < 15)
        {
            Byte(count << 4 | itemType);
        }
        else
        {
            Byte(0xF0 | itemType);
            Number((uint)count);
        }
        for (var i = 0; i < count; i++)
            writeItem(ref this, items[i]);
    }

    public void Map<T>(IReadOnlyDictionary<string, T> map, int valueType, Item<T> writeValue)
    {
        Number((uint)map.Count);
        if (map.Count == 0)
            return;
        Byte(WireType.Bytes << 4 | valueType);
        foreach (var (key, value) in map)
        {
            String(key);
            writeValue(ref this, value);
        }
    }

    /// <summary>Hands over what was written; nothing counts before.</summary>
    public void Flush()
    {
        if (position > 0)
            target.Advance(position);
        free = [];
        position = 0;
    }

    void Byte(int value)
    {
        if ((uint)position >= (uint)free.Length)
            Grow(1);
        free[position++] = (byte)value;
    }

    void Number(ulong value)
    {
        var room = Reserve(LongestNumber);
        var length = 0;
        while (value >= 0x80)
        {
            room[length++] = (byte)(value | 0x80);
            value >>= 7;
        }
        room[length] = (byte)value;
        position += length + 1;
    }

    /// <summary>At least this much room behind what is written.</summary>
    Span<byte> Reserve(int size)
    {
        if (free.Length - position < size)
            Grow(size);
        return free[position..];
    }

    void Grow(int size)
    {
        Flush();
        free = target.GetSpan(size);
    }
}
