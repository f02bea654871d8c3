namespace Quorvel;

using System.Buffers.Binary;

/// <summary>A place or a region of an area, as messages carry it: a byte for its kind, then its numbers.</summary>
public abstract record Point
{
    const int LongestPoint = 17;

    public abstract byte[] Serialize();

    /// <summary>None when the bytes are of no kind of point. Numbers that are cut off count as 0.</summary>
    public static Point? Deserialize(ReadOnlySpan<byte> data)
    {
        Span<byte> whole = stackalloc byte[LongestPoint];
        data[..Math.Min(data.Length, LongestPoint)].CopyTo(whole);
        return whole[0] switch
        {
            1 => new Point2i(Number(whole, 0), Number(whole, 1)),
            2 => new Point3i(Number(whole, 0), Number(whole, 1), Number(whole, 2)),
            3 => new Point4i(Number(whole, 0), Number(whole, 1), Number(whole, 2), Number(whole, 3)),
            _ => null,
        };
    }

    /// <summary>Takes a point from a stream; of anything else only the first byte.</summary>
    public static Point? Deserialize(Stream stream)
    {
        var kind = stream.ReadByte();
        if (kind is < 1 or > 3)
            return null;
        Span<byte> data = stackalloc byte[LongestPoint];
        data[0] = (byte)kind;
        var numbers = data.Slice(1, 4 * (kind + 1));
        stream.ReadAtLeast(numbers, numbers.Length, throwOnEndOfStream: false);
        return Deserialize(data);
    }

    protected static byte[] Serialize(byte kind, params ReadOnlySpan<int> numbers)
    {
        var bytes = new byte[1 + 4 * numbers.Length];
        bytes[0] = kind;
        for (var i = 0; i < numbers.Length; i++)
            BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(1 + 4 * i), numbers[i]);
        return bytes;
    }

    static int Number(ReadOnlySpan<byte> data, int index) => BinaryPrimitives.ReadInt32BigEndian(data[(1 + 4 * index)..]);
}

public record Point2i(int X = 0, int Y = 0) : Point
{
    public override byte[] Serialize() => Serialize(1, X, Y);
}

public sealed record Point3i(int X = 0, int Y = 0, int Z = 0) : Point2i(X, Y)
{
    public override byte[] Serialize() => Serialize(2, X, Y, Z);
}

/// <summary>A rectangle: a corner, and its width and height from there.</summary>
public sealed record Point4i(int X = 0, int Y = 0, int W = 0, int H = 0) : Point2i(X, Y)
{
    public override byte[] Serialize() => Serialize(3, X, Y, W, H);
}
