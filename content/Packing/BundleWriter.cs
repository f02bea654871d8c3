namespace Kelvarn.Content;

using System.Collections.Concurrent;
using System.IO.Compression;
using Kelvarn.Engine;

/// <summary>Writes many named assets into one file, in the form that <see cref="Bundle"/> reads.</summary>
public sealed class BundleWriter
{
    /// <summary>What lies in several bundles is packed once.</summary>
    readonly ConcurrentDictionary<byte[], Lazy<byte[]>> known = new(ReferenceEqualityComparer.Instance);

    /// <summary>The same assets always give the same file.</summary>
    public void Write(Stream file, IEnumerable<(string Name, byte[] Content)> assets)
    {
        var packed = assets.AsParallel()
            .Select(asset => (asset.Name, asset.Content.Length, Packed: known.GetOrAdd(asset.Content, new Lazy<byte[]>(() => Pack(asset.Content))).Value))
            .OrderBy(asset => asset.Name, StringComparer.Ordinal).ToArray();
        using var index = new MemoryStream();
        using var writer = new BinaryWriter(index);
        writer.Write(packed.Length);
        // Levels of a building that look alike share their place.
        var places = new Dictionary<ReadOnlyMemory<byte>, long>(new SameBytes());
        var end = 0L;
        foreach (var (name, length, content) in packed)
        {
            if (places.TryAdd(content, end))
                end += content.Length;
            writer.Write(name);
            writer.Write(places[content]);
            writer.Write(content.Length);
            writer.Write(length);
        }
        file.Write(BitConverter.GetBytes(Bundle.Mark));
        file.Write(BitConverter.GetBytes((int)index.Length));
        index.WriteTo(file);
        foreach (var (content, _) in places.OrderBy(place => place.Value))
            file.Write(content.Span);
    }

    static byte[] Pack(byte[] content)
    {
        var packed = new MemoryStream();
        using (var packing = new BrotliStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            packing.Write(content);
        return packed.Length < content.Length ? packed.ToArray() : content;
    }

    sealed class SameBytes : IEqualityComparer<ReadOnlyMemory<byte>>
    {
        public bool Equals(ReadOnlyMemory<byte> one, ReadOnlyMemory<byte> other) => one.Span.SequenceEqual(other.Span);

        public int GetHashCode(ReadOnlyMemory<byte> bytes)
        {
            var hash = new HashCode();
            hash.AddBytes(bytes.Span);
            return hash.ToHashCode();
        }
    }
}
