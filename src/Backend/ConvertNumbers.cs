/*
 * Converts numbers and identifiers to and from bytes with the highest byte first, and texts to and
 * from UTF-16 with the lowest byte first. Two reflection and collection helpers at the end pick
 * out values by their type. Nothing here keeps state, so the calls need no order.
 */
namespace Quorvel.Utils;

using System.Buffers.Binary;
using System.Collections;
using System.Numerics;
using System.Text;

// Numbers, identifiers and texts in the order of bytes that the service uses: the highest first.
public static partial class Convert
{
    /// <summary>
    /// The argument's type sets the length: the int 258 gives 0, 0, 1, 2, but as a short it gives
    /// 1, 2.
    /// </summary>
    public static byte[] GetBytes<T>(T t) where T : IBinaryInteger<T>
    {
        var bytes = new byte[t.GetByteCount()];
        t.WriteBigEndian(bytes);
        return bytes;
    }

    public static byte[] GetBytes(double t) => GetBytes(BitConverter.DoubleToInt64Bits(t));

    /// <summary>
    /// This reader and those below ignore what follows the number, but throw if too few bytes
    /// remain after the offset.
    /// </summary>
    public static short ToInt16(byte[] data, int offset) => BinaryPrimitives.ReadInt16BigEndian(data.AsSpan(offset));

    public static ushort ToUInt16(byte[] data, int offset) => BinaryPrimitives.ReadUInt16BigEndian(data.AsSpan(offset));

    public static int ToInt32(byte[] data, int offset) => BinaryPrimitives.ReadInt32BigEndian(data.AsSpan(offset));

    public static uint ToUInt32(byte[] data, int offset) => BinaryPrimitives.ReadUInt32BigEndian(data.AsSpan(offset));

    public static long ToLong(byte[] data, int offset) => BinaryPrimitives.ReadInt64BigEndian(data.AsSpan(offset));

    public static ulong ToULong(byte[] data, int offset) => BinaryPrimitives.ReadUInt64BigEndian(data.AsSpan(offset));

    public static double ToDouble(byte[] data, int offset) => BinaryPrimitives.ReadDoubleBigEndian(data.AsSpan(offset));

    /// <summary>
    /// Needs exactly 16 bytes, otherwise the constructor throws.
    /// </summary>
    public static Guid ToGuid(byte[] net) => new(net, bigEndian: true);

    public static Guid ToBigEndianGuid(byte[] net) => ToGuid(net);

    /// <summary>The identifier whose bytes stand in the other order.</summary>
    public static Guid ToBigEndianGuid(Guid guid) => ToGuid(guid.ToByteArray());

    /// <summary>
    /// The counterpart of ToGuid; a plain ToByteArray would turn round the first three groups.
    /// </summary>
    public static byte[] ToByte(Guid guid) => guid.ToByteArray(bigEndian: true);

    public static byte[] StringToBinary(string str) => Encoding.Unicode.GetBytes(str);

    public static string BinaryToString(byte[] bytes) => Encoding.Unicode.GetString(bytes);

    public static bool IsOfType<T>(object? value) => value is T;

    /// <summary>
    /// Nulls and elements of other types are dropped, and a source that is no sequence gives an
    /// empty list.
    /// </summary>
    public static List<T> ToList<T>(object? source) => source is IEnumerable values ? [.. values.OfType<T>()] : [];

    /// <summary>The public properties of an object that hold a value of this type, by name.</summary>
    public static Dictionary<string, T> ToDictionary<T>(object source)
    {
        Dictionary<string, T> found = [];
        foreach (var property in source.GetType().GetProperties())
        {
            // Indexers are passed over because they can't be read without arguments; null values
            // fail the type test.
            if (property.GetIndexParameters().Length == 0 && property.GetValue(source) is T value)
                found[property.Name] = value;
        }
        return found;
    }
}
