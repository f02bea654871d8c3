namespace Kelvarn.Wire;

using System.Text;

/// <summary>Reads messages in the Thrift compact protocol, straight from the bytes of a frame.</summary>
/// <remarks>The bytes come from outside: no length in them is trusted further than the bytes that are there.</remarks>
public ref struct MessageReader(ReadOnlySpan<byte> bytes)
{
    const int DeepestNesting = 64;

    // What a map may reserve on the word of its header alone.
    const int TrustedMapSize = 256;

    readonly ReadOnlySpan<byte> bytes = bytes;
    int position;
    int depth;

    public delegate T Item<out T>(ref MessageReader reader);

    /// <summary>Steps into a record, a list or a skipped value.</summary>
    public void Enter()
    {
        if (++depth > DeepestNesting)
            throw new MessageException("Depth limit exceeded");
    }

    public void Leave() => depth--;

    /// <summary>
    /// Moves on to the next field: its number shifted left by four, with its kind in the lowest four bits; 0 at the end.
    /// <paramref name="number"/> holds the number of the field before it.
    /// </summary>
    public int Field(ref int number)
    {
        int header = Byte();
        var type = header & 15;
        if (type == WireType.End)
            return 0;
        var step = header >> 4;
        number = step == 0 ? Short() : number + step;
        return number << 4 | type;
    }

    public sbyte SByte() => (sbyte)Byte();

    public short Short() => (short)Int();

    public int Int()
    {
        var value = (uint)Number();
        return (int)(value >> 1) ^ -(int)(value & 1);
    }

    public long Long()
    {
        var value = Number();
        return (long)(value >> 1) ^ -(long)(value & 1);
    }

    public string String() => Encoding.UTF8.GetString(Take(Size()));

    public byte[] Bytes() => Take(Size()).ToArray();

    public T[] List<T>(int itemType, Item<T> readItem)
    {
        var (count, type) = ListHeader();
        if (count == 0)
            return [];
        Expect(itemType, type);
        var items = new T[count];
        for (var i = 0; i < items.Length; i++)
            items[i] = readItem(ref this);
        return items;
    }

    public Dictionary<string, T> Map<T>(int valueType, Item<T> readValue)
    {
        var (count, keyType, type) = MapHeader();
        if (count == 0)
            return [];
        Expect(WireType.Bytes, keyType);
        Expect(valueType, type);
        var map = new Dictionary<string, T>(Math.Min(count, TrustedMapSize));
        for (var i = 0; i < count; i++)
            map[String()] = readValue(ref this);
        return map;
    }

    /// <summary>Passes over the value of a field that this version doesn't know.</summary>
    public void Skip(int type)
    {
        Enter();
        switch (type)
        {
            case WireType.True or WireType.False:
                break;
            case WireType.Byte:
                Byte();
                break;
            case WireType.Short or WireType.Int or WireType.Long:
                Number();
                break;
            case WireType.Double:
                Take(8);
                break;
            case WireType.Uuid:
                Take(16);
                break;
            case WireType.Bytes:
                Take(Size());
                break;
            case WireType.Record:
                for (var number = 0; Field(ref number) is not 0 and var field;)
                    Skip(field & 15);
                break;
            case WireType.List or WireType.Set:
                var list = ListHeader();
                for (var i = 0; i < list.Count; i++)
                    SkipItem(list.Type);
                break;
            case WireType.Map:
                var map = MapHeader();
                for (var i = 0; i < map.Count; i++)
                {
                    SkipItem(map.KeyType);
                    SkipItem(map.Type);
                }
                break;
            default:
                throw new MessageException($"No value is of kind {type}");
        }
        Leave();
    }

    void SkipItem(int type)
    {
        if (type is WireType.True or WireType.False)
            Byte();
        else
            Skip(type);
    }

    (int Count, int Type) ListHeader()
    {
        int header = Byte();
        var count = header >> 4;
        return (count == 15 ? Size() : Fits(count), header & 15);
    }

    (int Count, int KeyType, int Type) MapHeader()
    {
        var count = Size();
        if (count == 0)
            return default;
        int types = Byte();
        return (count, types >> 4, types & 15);
    }

    static void Expect(int wanted, int type)
    {
        if (type != wanted)
            throw new MessageException($"A list or map holds values of kind {type} where kind {wanted} belongs");
    }

    /// <summary>A number of bytes or of items. An item takes at least one byte, so it can't exceed what is left.</summary>
    int Size()
    {
        var size = Number();
        return size <= (ulong)(bytes.Length - position) ? (int)size : throw MessageException.CutShort();
    }

    readonly int Fits(int count) => count <= bytes.Length - position ? count : throw MessageException.CutShort();

    ReadOnlySpan<byte> Take(int count)
    {
        var taken = bytes.Slice(position, Fits(count));
        position += count;
        return taken;
    }

    byte Byte()
    {
        if ((uint)position >= (uint)bytes.Length)
            throw MessageException.CutShort();
        return bytes[position++];
    }

    ulong Number()
    {
        ulong value = Byte();
        if (value < 0x80)
            return value;
        value &= 0x7F;
        for (var shift = 7; shift < 64; shift += 7)
        {
            ulong next = Byte();
            value |= (next & 0x7F) << shift;
            if (next < 0x80)
                return value;
        }
        throw new MessageException("A number is longer than any number can be");
    }
}
