namespace Kelvarn.Wire;

using System.Buffers;
using System.Text;

/// <summary>Writes messages in the Thrift compact protocol, straight into the buffer of a frame.</summary>
public ref struct MessageWriter(IBufferWriter<byte> target)
{
    const int LongestNumber = 10;

    readonly IBufferWriter<byte> target = target;
    Span<byte> free;
    int lent;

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
            Reserve(1 + value.Length * 3);
            var length = Encoding.UTF8.GetBytes(value, free[1..]);
            free[0] = (byte)length;
            free = free[(1 + length)..];
            return;
        }
        var size = Encoding.UTF8.GetByteCount(value);
        Number((uint)size);
        Reserve(size);
        free = free[Encoding.UTF8.GetBytes(value, free)..];
    }

    public void Bytes(byte[] value)
    {
        Number((uint)value.Length);
        Reserve(value.Length);
        value.CopyTo(free);
        free = free[value.Length..];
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
        if (lent > 0)
            target.Advance(lent - free.Length);
        free = [];
        lent = 0;
    }

    void Byte(int value)
    {
        Reserve(1);
        free[0] = (byte)value;
        free = free[1..];
    }

    void Number(ulong value)
    {
        Reserve(LongestNumber);
        var length = 0;
        while (value >= 0x80)
        {
            free[length++] = (byte)(value | 0x80);
            value >>= 7;
        }
        free[length++] = (byte)value;
        free = free[length..];
    }

    void Reserve(int size)
    {
        if (free.Length >= size)
            return;
        Flush();
        free = target.GetSpan(size);
        lent = free.Length;
    }
}
