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
    /// <param name="neighbour">What lies there already isn't written again.</param>
    public void Write(Stream file, IEnumerable<(string Name, byte[] Content)> assets, Neighbour? neighbour = null)
    {
        var packed = assets.AsParallel()
            .Select(asset => (asset.Name, asset.Content.Length, Packed: PackOnce(asset.Content)))
            .OrderBy(asset => asset.Name, StringComparer.Ordinal).ToArray();
        using var index = new MemoryStream();
        using var writer = new BinaryWriter(index);
        writer.Write(packed.Length);
        // Levels of a building that look alike share their place.
        var places = new Dictionary<ReadOnlyMemory<byte>, long>(SameBytes.Comparer);
        var end = 0L;
        foreach (var (name, length, content) in packed)
        {
            var place = ~neighbour?.Find(content);
            if (place is null && places.TryAdd(content, end))
                end += content.Length;
            writer.Write(name);
            writer.Write(place ?? places[content]);
            writer.Write(content.Length);
            writer.Write(length);
        }
        if (neighbour is not null)
        {
            writer.Write(neighbour.Name);
            writer.Write(neighbour.Length);
        }
        file.Write(BitConverter.GetBytes(Bundle.Mark));
        file.Write(BitConverter.GetBytes((int)index.Length));
        index.WriteTo(file);
        foreach (var (content, _) in places.OrderBy(place => place.Value))
            file.Write(content.Span);
    }

    /// <summary>Spares packing what somebody else has packed before.</summary>
    public void Keep(byte[] content, byte[] packed) => known.TryAdd(content, new Lazy<byte[]>(packed));

    byte[] PackOnce(byte[] content) => known.GetOrAdd(content, new Lazy<byte[]>(() => Pack(content))).Value;

    static byte[] Pack(byte[] content)
    {
        var packed = new MemoryStream();
        using (var packing = new BrotliStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            packing.Write(content);
        return packed.Length < content.Length ? packed.ToArray() : content;
    }
}
