namespace Quorvel.Utils;

public static class Compare
{
    /// <summary>Whether two byte strings hold the same, or neither is there.</summary>
    public static bool Binary(byte[]? a1, byte[]? a2) =>
        ReferenceEquals(a1, a2) || (a1 is not null && a2 is not null && a1.AsSpan().SequenceEqual(a2));

    public static bool UUID(byte[]? a1, byte[]? a2) => Binary(a1, a2);
}
