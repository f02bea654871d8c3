namespace Kelvarn;

using System.Buffers.Binary;
using System.Runtime.Serialization;
using System.Text;

/// <summary>
/// Reads MessagePack documents: maps as <see cref="MsgPackMap"/>, arrays as <see cref="MsgPackList"/>, text, bytes, booleans, nil
/// as null, and numbers. Whole numbers of up to 32 bits are an <see cref="int"/> however they were written, except those written
/// as unsigned 32 bits, which are a <see cref="uint"/>. One reader serves any number of documents, on one thread at a time.
/// </summary>
public sealed class MsgPackReader
{
    public const int DEFAULT_BUFFER_SIZE = 8192;
    public const int MAX_CACHED_KEY_LENGTH = 128;
    public const int MaxDepth = 512;

    // Text that repeats, like the kind of a unit, is short.
    const int MaxCachedTextLength = 32;

    // The keys of a larger map are names of rows: they don't repeat.
    const int MaxColumns = 256;

    readonly MsgPackTextCache keyCache = new();
    readonly MsgPackTextCache textCache = new();
    readonly MsgPackKeysCache keysCache = new();

    byte[] workBuffer;
    byte[] buffer;
    int position;
    int end;
    bool useKeyCache;
    bool fillKeyCache;
    bool isLittleEndian;
    bool isEndOfStream;

    // Containers are made when they are complete. Until then their values and keys wait here, those of the innermost on top, so
    // nothing is ever reserved on a document's word.
    Container[] open = new Container[16];
    MsgPackValue[] values = new MsgPackValue[64];
    string[] keys = new string[64];
    int depth;
    int valueCount;
    int keyCount;

    /// <param name="buffer">Where streams are read into. It is replaced when a document is longer.</param>
    public MsgPackReader(byte[]? buffer = null)
    {
        if (buffer is { Length: < 1024 })
            throw new ArgumentOutOfRangeException(nameof(buffer), "Buffer should be at least 1024 bytes long.");
        this.buffer = workBuffer = buffer ?? new byte[DEFAULT_BUFFER_SIZE];
    }

    /// <summary>The value read last; after <see cref="Parse"/> the document.</summary>
    public object? Value => valueCount == 0 ? null : values[valueCount - 1].ToObject();

    public bool IsEndOfStream() => isEndOfStream;

    /// <summary>Takes the next document, all that is left in the stream.</summary>
    public void Setup(
        Stream stream,
        MsgPackReaderFeatures features = MsgPackReaderFeatures.AllowKeyCaching | MsgPackReaderFeatures.AutoFillKeyCache,
        Endianness endianness = Endianness.BigEndian)
    {
        ArgumentNullException.ThrowIfNull(stream);
        if (!stream.CanRead)
            throw new ArgumentException("stream not readable");
        var length = 0;
        while (stream.Read(workBuffer, length, workBuffer.Length - length) is > 0 and var read)
        {
            length += read;
            if (length == workBuffer.Length)
                Array.Resize(ref workBuffer, 2 * length);
        }
        Setup(new ArraySegment<byte>(workBuffer, 0, length), features, endianness);
    }

    /// <summary>Takes the next document where it stands; its bytes must not change until it is read.</summary>
    public void Setup(
        ArraySegment<byte> document,
        MsgPackReaderFeatures features = MsgPackReaderFeatures.AllowKeyCaching | MsgPackReaderFeatures.AutoFillKeyCache,
        Endianness endianness = Endianness.BigEndian)
    {
        Forget();
        buffer = document.Array ?? [];
        position = document.Offset;
        end = document.Offset + document.Count;
        useKeyCache = features.HasFlag(MsgPackReaderFeatures.AllowKeyCaching);
        fillKeyCache = features.HasFlag(MsgPackReaderFeatures.AutoFillKeyCache);
        isLittleEndian = endianness != Endianness.BigEndian;
    }

    /// <summary>Names a key of the document that was just set up: wherever it stands there, it comes back as this string.</summary>
    public void AddStringToKeyCache(string key)
    {
        if (Encoding.UTF8.GetByteCount(key) < MAX_CACHED_KEY_LENGTH)
            keyCache.Add(key);
    }

    /// <summary>Reads the whole document. Where several values follow each other, the last is the result.</summary>
    public object? Parse()
    {
        while (NextToken())
        {
        }
        return Value;
    }

    /// <summary>
    /// Reads one value, in a map with its key, or completes the container whose last value was read. False at the end of the
    /// document.
    /// </summary>
    public bool NextToken()
    {
        if (depth == 0)
        {
            isEndOfStream = position == end;
            if (isEndOfStream)
                return false;
            valueCount = 0;
        }
        else
        {
            ref var container = ref open[depth - 1];
            if (container.Missing == 0)
            {
                Close(container);
                return true;
            }
            container.Missing--;
            if (container.IsMap)
                ReadKey(container.Count <= MaxColumns);
        }
        ReadValue();
        return true;
    }

    /// <summary>Drops the document and all that was kept to read the next one faster.</summary>
    public void Reset()
    {
        Forget();
        buffer = workBuffer = new byte[DEFAULT_BUFFER_SIZE];
        position = end = 0;
        values = new MsgPackValue[64];
        keys = new string[64];
    }

    void Forget()
    {
        Array.Clear(values, 0, valueCount);
        Array.Clear(keys, 0, keyCount);
        depth = valueCount = keyCount = 0;
        isEndOfStream = false;
        keyCache.Clear();
        textCache.Clear();
        keysCache.Clear();
    }

    void ReadKey(bool repeats)
    {
        if (keyCount == keys.Length)
            Array.Resize(ref keys, 2 * keyCount);
        keys[keyCount++] = TryReadText(out var text) ? Key(text, repeats) : ReadOtherKey();
    }

    string Key(ReadOnlySpan<byte> text, bool repeats) =>
        useKeyCache && text.Length < MAX_CACHED_KEY_LENGTH
            ? keyCache.Get(text, repeats && fillKeyCache)
            : Encoding.UTF8.GetString(text);

    /// <summary>A number or a boolean becomes a key by its text.</summary>
    string ReadOtherKey()
    {
        var depthBefore = depth;
        ReadValue();
        var key = depth == depthBefore ? values[--valueCount] : default;
        return key.Type is TypeCode.Empty or TypeCode.Object
            ? throw new SerializationException("A MessagePack map has a key that is no text, number or boolean.")
            : key.ToString();
    }

    void ReadValue()
    {
        if (TryReadText(out var text))
        {
            Push(MsgPackValue.OfReference(
                text.Length <= MaxCachedTextLength ? textCache.Get(text, true) : Encoding.UTF8.GetString(text)));
            return;
        }
        var format = Take(1)[0];
        switch ((MsgPackType)format)
        {
            case <= MsgPackType.PositiveFixIntEnd:
                Push(MsgPackValue.Of((int)format));
                break;
            case >= MsgPackType.NegativeFixIntStart:
                Push(MsgPackValue.Of((int)(sbyte)format));
                break;
            case <= MsgPackType.FixMapEnd:
                Open(isMap: true, format & 0x0fu);
                break;
            case <= MsgPackType.FixArrayEnd:
                Open(isMap: false, format & 0x0fu);
                break;
            case MsgPackType.Nil:
                Push(default);
                break;
            case MsgPackType.False or MsgPackType.True:
                Push(MsgPackValue.Of(format == (byte)MsgPackType.True));
                break;
            case MsgPackType.UInt8:
                Push(MsgPackValue.Of((int)TakeNumber(1)));
                break;
            case MsgPackType.UInt16:
                Push(MsgPackValue.Of((int)TakeNumber(2)));
                break;
            case MsgPackType.UInt32:
                Push(MsgPackValue.Of((uint)TakeNumber(4)));
                break;
            case MsgPackType.UInt64:
                Push(MsgPackValue.Of(TakeNumber(8)));
                break;
            case MsgPackType.Int8:
                Push(MsgPackValue.Of((int)(sbyte)TakeNumber(1)));
                break;
            case MsgPackType.Int16:
                Push(MsgPackValue.Of((int)(short)TakeNumber(2)));
                break;
            case MsgPackType.Int32:
                Push(MsgPackValue.Of((int)TakeNumber(4)));
                break;
            case MsgPackType.Int64:
                Push(MsgPackValue.Of((long)TakeNumber(8)));
                break;
            case MsgPackType.Float32:
                Push(MsgPackValue.Of(BitConverter.UInt32BitsToSingle((uint)TakeNumber(4))));
                break;
            case MsgPackType.Float64:
                Push(MsgPackValue.Of(BitConverter.UInt64BitsToDouble(TakeNumber(8))));
                break;
            case MsgPackType.Bin8:
                Push(MsgPackValue.OfReference(TakePayload(TakeNumber(1)).ToArray()));
                break;
            case MsgPackType.Bin16:
                Push(MsgPackValue.OfReference(TakePayload(TakeNumber(2)).ToArray()));
                break;
            case MsgPackType.Bin32:
                Push(MsgPackValue.OfReference(TakePayload(TakeNumber(4)).ToArray()));
                break;
            case MsgPackType.Array16:
                Open(isMap: false, TakeNumber(2));
                break;
            case MsgPackType.Array32:
                Open(isMap: false, TakeNumber(4));
                break;
            case MsgPackType.Map16:
                Open(isMap: true, TakeNumber(2));
                break;
            case MsgPackType.Map32:
                Open(isMap: true, TakeNumber(4));
                break;
            default:
                throw new UnknownMsgPackFormatException(format);
        }
    }

    bool TryReadText(out ReadOnlySpan<byte> text)
    {
        var format = position < end ? (MsgPackType)buffer[position] : MsgPackType.Nil;
        text = default;
        if (format is >= MsgPackType.FixStrStart and <= MsgPackType.FixStrEnd)
        {
            position++;
            text = Take((byte)format & 0x1f);
            return true;
        }
        if (format is < MsgPackType.Str8 or > MsgPackType.Str32)
            return false;
        position++;
        text = TakePayload(TakeNumber(1 << (format - MsgPackType.Str8)));
        return true;
    }

    /// <summary>The next bytes of a value's fixed part.</summary>
    ReadOnlySpan<byte> Take(int count)
    {
        if (count > end - position)
            throw new MsgPackUnexpectedEndOfStreamException("Unexpected end of stream");
        position += count;
        return buffer.AsSpan(position - count, count);
    }

    ulong TakeNumber(int width)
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

    ReadOnlySpan<byte> TakePayload(ulong bytesRequired)
    {
        if (bytesRequired > int.MaxValue)
            throw new ArgumentOutOfRangeException(nameof(bytesRequired));
        if ((int)bytesRequired > end - position)
            throw new MsgPackUnexpectedEndOfStreamException(this);
        return Take((int)bytesRequired);
    }

    void Push(MsgPackValue value)
    {
        if (valueCount == values.Length)
            Array.Resize(ref values, 2 * valueCount);
        values[valueCount++] = value;
    }

    void Open(bool isMap, ulong count)
    {
        // Every value takes a byte at least.
        if (count > (ulong)(end - position))
            throw new MsgPackUnexpectedEndOfStreamException(this);
        if (depth == MaxDepth)
            throw new SerializationException($"A MessagePack document is nested more than {MaxDepth} deep.");
        if (depth == open.Length)
            Array.Resize(ref open, 2 * depth);
        open[depth++] = new Container(isMap, (int)count);
    }

    void Close(Container container)
    {
        depth--;
        valueCount -= container.Count;
        var content = values.AsSpan(valueCount, container.Count);
        object made;
        if (container.IsMap)
        {
            keyCount -= container.Count;
            var names = keys.AsSpan(keyCount, container.Count);
            made = MakeMap(names, content);
            names.Clear();
        }
        else
            made = new MsgPackList(content);
        content.Clear();
        Push(MsgPackValue.OfReference(made));
    }

    MsgPackMap MakeMap(ReadOnlySpan<string> names, ReadOnlySpan<MsgPackValue> content)
    {
        ref var known = ref keysCache.Find(names, out var found);
        if (found)
            return new MsgPackMap(known!, content.ToArray());
        var map = new MsgPackMap(names.Length);
        for (var i = 0; i < names.Length; i++)
            map.SetValue(names[i], content[i]);
        // A key that came twice has left a shorter map.
        if (map.ValueCount == names.Length)
            known = map.ShareKeys();
        return map;
    }

    struct Container(bool isMap, int count)
    {
        public readonly bool IsMap = isMap;
        public readonly int Count = count;
        public int Missing = count;
    }
}
