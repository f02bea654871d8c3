namespace Kelvarn;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>A number that changes with every byte, by which what a disk gives back is known to be what was written.</summary>
public static class Checksum
{
    /// <param name="before">The checksum of what goes before.</param>
    public static uint Of(ReadOnlySpan<byte> data, uint before = 0)
    {
        var sum = ~before;
        var words = MemoryMarshal.Cast<byte, ulong>(data);
        foreach (var word in words)
            sum = BitOperations.Crc32C(sum, word);
        foreach (var rest in data[(words.Length * sizeof(ulong))..])
            sum = BitOperations.Crc32C(sum, rest);
        return ~sum;
    }
}
