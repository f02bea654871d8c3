namespace Kelvarn;

using System.Runtime.CompilerServices;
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

    /// <summary>
    /// The tables are read once, in the first seconds, when the runtime still runs most methods as they come. Those that meet
    /// every value are optimised before their first call: that takes a third off the load.
    /// </summary>
    internal const MethodImplOptions FastAtOnce = MethodImplOptions.AggressiveOptimization;

    // Text that repeats, like the kind of a unit, is short.
    const int MaxCachedTextLength = 32;

    // The keys of a larger map are names of rows: they don't repeat.
    const int MaxColumns = 256;

    readonly MsgPackTextCache keyCache = new();
    readonly MsgPackTextCache textCache = new();
    readonly Columns?[] columns = new Columns?[64];

    byte[] workBuffer;
    MsgPackBytes bytes;
    MsgPackValue value;
    int depth;
    bool useKeyCache;
    bool fillKeyCache;

    /// <param name="buffer">Where streams are read into. It is replaced when a document is longer.</param>
    public MsgPackReader(byte[]? buffer = null)
    {
        if (buffer is { Length: < 1024 })
            throw new ArgumentOutOfRangeException(nameof(buffer), "Buffer should be at least 1024 bytes long.");
        workBuffer = buffer ?? new byte[DEFAULT_BUFFER_SIZE];
    }

    /// <summary>The value read last.</summary>
    public object? Value => value.ToObject();

    public bool IsEndOfStream() => bytes.Left == 0;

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
        bytes = new MsgPackBytes(document, endianness, this);
        useKeyCache = features.HasFlag(MsgPackReaderFeatures.AllowKeyCaching);
        fillKeyCache = features.HasFlag(MsgPackReaderFeatures.AutoFillKeyCache);
    }

    /// <summary>Names a key of the document that was just set up: there it always comes back as this string.</summary>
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

    /// <summary>Reads one whole value with all that is in it; false when none is left.</summary>
    public bool NextToken()
    {
        if (bytes.Left == 0)
            return false;
        depth = 0;
        value = ReadValue(0);
        return true;
    }

    /// <summary>Drops the document and all that was kept to read the next one faster.</summary>
    public void Reset()
    {
        Forget();
        bytes = default;
        workBuffer = new byte[DEFAULT_BUFFER_SIZE];
    }

    void Forget()
    {
        value = default;
        keyCache.Clear();
        textCache.Clear();
        Array.Clear(columns);
    }

    /// <param name="owed">How many values the containers around this one still wait for.</param>
    [MethodImpl(FastAtOnce)]
    MsgPackValue ReadValue(int owed)
    {
        if (bytes.TryTakeText(out var text))
            return MsgPackValue.OfReference(MakeText(text));
        var format = bytes.Take(1)[0];
        switch ((MsgPackType)format)
        {
            case <= MsgPackType.PositiveFixIntEnd:
                return MsgPackValue.Of((int)format);
            case >= MsgPackType.NegativeFixIntStart:
                return MsgPackValue.Of((int)(sbyte)format);
            case <= MsgPackType.FixMapEnd:
                return MsgPackValue.OfReference(ReadMap(format & 0x0fu, owed));
            case <= MsgPackType.FixArrayEnd:
                return MsgPackValue.OfReference(ReadList(format & 0x0fu, owed));
            case MsgPackType.Nil:
                return default;
            case MsgPackType.False or MsgPackType.True:
                return MsgPackValue.Of(format == (byte)MsgPackType.True);
            case MsgPackType.UInt8:
                return MsgPackValue.Of((int)bytes.TakeNumber(1));
            case MsgPackType.UInt16:
                return MsgPackValue.Of((int)bytes.TakeNumber(2));
            case MsgPackType.UInt32:
                return MsgPackValue.Of((uint)bytes.TakeNumber(4));
            case MsgPackType.UInt64:
                return MsgPackValue.Of(bytes.TakeNumber(8));
            case MsgPackType.Int8:
                return MsgPackValue.Of((int)(sbyte)bytes.TakeNumber(1));
            case MsgPackType.Int16:
                return MsgPackValue.Of((int)(short)bytes.TakeNumber(2));
            case MsgPackType.Int32:
                return MsgPackValue.Of((int)bytes.TakeNumber(4));
            case MsgPackType.Int64:
                return MsgPackValue.Of((long)bytes.TakeNumber(8));
            case MsgPackType.Float32:
                return MsgPackValue.Of(BitConverter.UInt32BitsToSingle((uint)bytes.TakeNumber(4)));
            case MsgPackType.Float64:
                return MsgPackValue.Of(BitConverter.UInt64BitsToDouble(bytes.TakeNumber(8)));
            case MsgPackType.Bin8 or MsgPackType.Bin16 or MsgPackType.Bin32:
                return MsgPackValue.OfReference(bytes.TakePayload(1 << (format - (int)MsgPackType.Bin8)).ToArray());
            case MsgPackType.Array16 or MsgPackType.Array32:
                return MsgPackValue.OfReference(ReadList(bytes.TakeNumber(2 << (format - (int)MsgPackType.Array16)), owed));
            case MsgPackType.Map16 or MsgPackType.Map32:
                return MsgPackValue.OfReference(ReadMap(bytes.TakeNumber(2 << (format - (int)MsgPackType.Map16)), owed));
            default:
                throw new UnknownMsgPackFormatException(format);
        }
    }

    string MakeText(ReadOnlySpan<byte> text) =>
        text.Length <= MaxCachedTextLength ? textCache.Get(text, keep: true) : Encoding.UTF8.GetString(text);

    [MethodImpl(FastAtOnce)]
    MsgPackList ReadList(ulong announced, int owed)
    {
        var values = Enter(announced, owed);
        for (var i = 0; i < values.Length; i++)
            values[i] = ReadValue(owed + values.Length - i - 1);
        depth--;
        return new MsgPackList(values);
    }

    [MethodImpl(FastAtOnce)]
    MsgPackMap ReadMap(ulong announced, int owed)
    {
        var values = Enter(announced, owed);
        // The rows of a table have the same keys: first compare with those of the last map that began like this one.
        var guess = (uint)(31 * values.Length + bytes.Glance()) % columns.Length;
        var row = columns[guess]?.Fit(values.Length) == true ? columns[guess] : null;
        var read = 0;
        while (read < row?.Places.Length && bytes.TryTake(row.Places[read]))
        {
            values[read] = ReadValue(owed + values.Length - read - 1);
            read++;
        }
        if (row is null || read < values.Length)
            columns[guess] = row = ReadNewColumns(row, read, values, owed);
        depth--;
        return new MsgPackMap(row.Keys, values);
    }

    /// <summary>Reads the rest of a map that has other keys than expected, or had from some place on.</summary>
    [MethodImpl(FastAtOnce)]
    Columns ReadNewColumns(Columns? begun, int read, MsgPackValue[] values, int owed)
    {
        var keys = new MsgPackKeys(values.Length);
        var places = new MsgPackPlace[values.Length];
        for (var i = 0; i < read; i++)
        {
            keys.Add(begun!.Keys[i]);
            places[i] = begun.Places[i];
        }
        for (; read < values.Length; read++)
        {
            var start = bytes.Position;
            var stillOwed = owed + values.Length - read - 1;
            var key = ReadKey(stillOwed, repeats: values.Length <= MaxColumns);
            places[read] = new MsgPackPlace(start, bytes.Position - start);
            // A key that comes again keeps its place and takes the new value.
            var index = keys.IndexOf(key);
            if (index < 0)
            {
                index = keys.Count;
                keys.Add(key);
            }
            values[index] = ReadValue(stillOwed);
        }
        return new Columns(keys, places);
    }

    string ReadKey(int owed, bool repeats)
    {
        if (bytes.TryTakeText(out var text))
        {
            return useKeyCache && text.Length < MAX_CACHED_KEY_LENGTH
                ? keyCache.Get(text, keep: fillKeyCache && repeats)
                : Encoding.UTF8.GetString(text);
        }
        var key = ReadValue(owed);
        return key.Type is TypeCode.Empty or TypeCode.Object
            ? throw new SerializationException("A MessagePack map has a key that is no text, number or boolean.")
            : key.ToString();
    }

    /// <summary>Makes room for what a container announces.</summary>
    MsgPackValue[] Enter(ulong announced, int owed)
    {
        if (++depth > MaxDepth)
            throw new SerializationException($"A MessagePack document is nested more than {MaxDepth} deep.");
        // Every value takes a byte at least, so no document gets more room than it can fill.
        if ((long)announced > bytes.Left - owed)
            throw new MsgPackUnexpectedEndOfStreamException(this);
        return announced == 0 ? [] : new MsgPackValue[announced];
    }

    /// <summary>The keys of a map and where they stood in the document.</summary>
    sealed record Columns(MsgPackKeys Keys, MsgPackPlace[] Places)
    {
        /// <summary>A map in which a key came twice is no example for others.</summary>
        public bool Fit(int count) => Places.Length == count && Keys.Count == count;
    }
}
