namespace Kelvarn.Content;

/// <summary>Finds contents by what they are, not by where they came from.</summary>
sealed class SameBytes : IEqualityComparer<ReadOnlyMemory<byte>>
{
    public static SameBytes Comparer { get; } = new();

    public bool Equals(ReadOnlyMemory<byte> one, ReadOnlyMemory<byte> other) => one.Span.SequenceEqual(other.Span);

    public int GetHashCode(ReadOnlyMemory<byte> bytes)
    {
        var hash = new HashCode();
        hash.AddBytes(bytes.Span);
        return hash.ToHashCode();
    }
}
