namespace Kelvarn.Content;

using Kelvarn.Engine;

/// <summary>A file in which bundles lie as they are, out of which another bundle of the same folder may borrow.</summary>
public sealed class Neighbour
{
    readonly Dictionary<ReadOnlyMemory<byte>, long> places = new(SameBytes.Comparer);

    /// <param name="name">Which it will have when it lies beside the other, if not this one.</param>
    public Neighbour(string path, string? name = null)
    {
        var file = File.ReadAllBytes(path);
        (Name, Length) = (name ?? Path.GetFileName(path), file.Length);
        var mark = BitConverter.GetBytes(Bundle.Mark);
        for (var at = 0; file.AsSpan(at).IndexOf(mark) is >= 0 and var next; at++)
        {
            at += next;
            foreach (var (start, length) in PlacesAt(file.AsMemory(at)))
                places.TryAdd(file.AsMemory(at + (int)start, length), at + start);
        }
    }

    public string Name { get; }

    public long Length { get; }

    /// <summary>Where this content begins; nothing when it doesn't lie there.</summary>
    public long? Find(ReadOnlyMemory<byte> content) => places.TryGetValue(content, out var place) ? place : null;

    static IEnumerable<(long Start, int Length)> PlacesAt(ReadOnlyMemory<byte> content)
    {
        try
        {
            return Bundle.Open("", content).Places;
        }
        catch (InvalidDataException)
        {
            // The mark stood there by chance.
            return [];
        }
    }
}
