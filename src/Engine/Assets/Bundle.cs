namespace Kelvarn.Engine;

using System.Collections.Concurrent;
using System.IO.Compression;
using Microsoft.Win32.SafeHandles;

/// <summary>
/// One file that holds many named assets. It can be read from any number of threads at once; each asset is made at its first use
/// and then shared by all who ask.
/// </summary>
/// <remarks>
/// The file begins with <see cref="Mark"/>, the length of its index and the index: a count, then for each asset its name, where
/// it begins behind the index, how long it is there, and how long once unpacked. Numbers are written as in
/// <see cref="BinaryReader"/>. An asset whose place is below 0 lies at its complement in another file of the same folder, whose
/// name and length end the index: what the program needs both at hand and as a package comes with it once.
/// </remarks>
public sealed class Bundle : IDisposable
{
    /// <summary>"KAB1"</summary>
    public const int Mark = 0x3142414B;

    readonly SafeFileHandle? file;
    readonly ReadOnlyMemory<byte> memory;
    readonly string? folder;
    readonly Dictionary<string, Entry> entries = new(StringComparer.OrdinalIgnoreCase);
    readonly ConcurrentDictionary<(long Start, Type Kind), Lazy<object>> made = new();

    SafeFileHandle? neighbour;

    Bundle(string path)
    {
        (Name, folder) = (Path.GetFileName(path), Path.GetDirectoryName(Path.GetFullPath(path)));
        file = File.OpenHandle(path);
    }

    Bundle(string name, ReadOnlyMemory<byte> memory) => (Name, this.memory) = (name, memory);

    public string Name { get; }

    public IReadOnlyCollection<string> Names => entries.Keys;

    /// <summary>Where the assets lie as they are packed, and how long they are there.</summary>
    public IEnumerable<(long Start, int Length)> Places => entries.Values.Select(entry => (entry.Start, entry.Packed));

    long Length => file is null ? memory.Length : RandomAccess.GetLength(file);

    /// <summary>
    /// Opens a file in which the bundle begins at some place. What is wrong with it is an <see cref="InvalidDataException"/>.
    /// </summary>
    public static Bundle Open(string path, long start = 0) => Open(new Bundle(path), start);

    /// <summary>Opens one that is in memory, and needs its file no more.</summary>
    public static Bundle Open(string name, ReadOnlyMemory<byte> content) => Open(new Bundle(name, content), 0);

    public bool Contains(string name) => entries.ContainsKey(name);

    /// <summary>An asset as the file has it; nothing when there is none of this name.</summary>
    public byte[]? Read(string name) => Read(name, out _);

    /// <param name="packed">The same as it lies in the file, for whoever puts it into another.</param>
    public byte[]? Read(string name, out byte[] packed)
    {
        packed = [];
        if (!entries.TryGetValue(name, out var entry))
            return null;
        packed = new byte[entry.Packed];
        Fill(packed, entry.Start);
        if (entry.Packed == entry.Length)
            return packed;
        var content = new byte[entry.Length];
        using var unpacked = new BrotliStream(new MemoryStream(packed), CompressionMode.Decompress);
        unpacked.ReadExactly(content);
        return content;
    }

    /// <summary>
    /// An asset ready for use, for the caller's own thread. Nothing when there is none of this name; when it is broken or of
    /// another kind, an error that tells why. Names with the same content share it.
    /// </summary>
    public T? Get<T>(string name) where T : class
    {
        if (typeof(T) == typeof(Template))
            return Get<Model>(name) is { } model ? (T)(object)AssetReader.ModelTemplate(name, model) : null;
        if (!entries.TryGetValue(name, out var entry))
            return null;
        var asset = made.GetOrAdd((entry.Start, typeof(T)), _ => new Lazy<object>(() => AssetReader.Read<T>(name, Read(name)!)));
        return (T)asset.Value;
    }

    public void Dispose()
    {
        file?.Dispose();
        neighbour?.Dispose();
    }

    static Bundle Open(Bundle bundle, long start)
    {
        try
        {
            bundle.ReadIndex(start);
            return bundle;
        }
        catch (Exception error)
        {
            bundle.Dispose();
            if (error is EndOfStreamException or OverflowException or ArgumentException or FormatException)
                throw new InvalidDataException($"{bundle.Name} is no bundle or not whole.", error);
            throw;
        }
    }

    void ReadIndex(long start)
    {
        var head = new byte[8];
        Fill(head, start);
        if (BitConverter.ToInt32(head) != Mark)
            throw new InvalidDataException($"{Name} is no bundle.");
        var length = BitConverter.ToInt32(head, 4);
        if (length < 0 || length > Length - start)
            throw new InvalidDataException($"{Name} is not whole.");
        var index = new byte[length];
        Fill(index, start + head.Length);
        var behind = start + head.Length + length;
        using var reader = new BinaryReader(new MemoryStream(index));
        for (var count = reader.ReadInt32(); count > 0; count--)
        {
            var name = reader.ReadString();
            var place = reader.ReadInt64();
            entries.Add(name, new Entry(place < 0 ? place : behind + place, reader.ReadInt32(), reader.ReadInt32()));
        }
        // What came from elsewhere has no neighbours here.
        var borrowed = folder is not null && reader.BaseStream.Position < length
            ? OpenNeighbour(reader.ReadString(), reader.ReadInt64())
            : 0;
        foreach (var (name, entry) in entries)
        {
            var (from, end) = entry.Start < 0 ? (~entry.Start, borrowed) : (entry.Start, Length);
            if (entry.Packed < 0 || entry.Length < 0 || from > end - entry.Packed)
                throw new InvalidDataException($"{Name} is not whole: \"{name}\" lies outside.");
        }
    }

    long OpenNeighbour(string name, long length)
    {
        if (Path.GetFileName(name) != name)
            throw new InvalidDataException($"{Name} leads to \"{name}\", out of its folder.");
        neighbour = File.OpenHandle(Path.Combine(folder!, name));
        return RandomAccess.GetLength(neighbour) == length
            ? length
            : throw new InvalidDataException($"{Name} belongs to another {name}.");
    }

    void Fill(Span<byte> bytes, long from)
    {
        if (file is null)
        {
            if (from + bytes.Length > memory.Length)
                throw new EndOfStreamException();
            memory.Span.Slice((int)from, bytes.Length).CopyTo(bytes);
            return;
        }
        var (source, place) = from < 0 ? (neighbour!, ~from) : (file, from);
        while (bytes.Length > 0)
        {
            var count = RandomAccess.Read(source, bytes, place);
            if (count == 0)
                throw new EndOfStreamException();
            bytes = bytes[count..];
            place += count;
        }
    }

    readonly record struct Entry(long Start, int Packed, int Length);
}
