/*
 * Extension methods that read typed values straight from a MsgPackMap and write lists, maps and
 * values of unknown kind. Get and GetOthers find the values and run a reader such as Int or List
 * on each; readers for nested values take a further reader for the items. A value of the wrong
 * kind raises the exception made by Unfit, and Read puts the key before its message at each map on
 * the way out. The writing methods put a header with the count first, except WriteEntries.
 */
namespace Kelvarn.Documents;

using MessagePack;

/// <summary>
/// The values that documents hold. Each is read from whatever width a number came in; nil reads as nothing, and a value of
/// another kind is an error that names its key.
/// </summary>
public static class DocumentValues
{
    public delegate void WriteItem<in T>(ref MessagePackWriter writer, T item);

    /// <summary>
    /// The answer of Find is ignored, so a missing key goes to the reader too, which decides what
    /// nothing means for its kind.
    /// </summary>
    public static T Get<T>(this MsgPackMap map, string key, Func<MsgPackValue, T> read)
    {
        map.Find(key, out var value);
        return Read(key, value, read);
    }

    /// <summary>
    /// Takes the default for a missing key and for nil alike. A 0, false or empty text that was
    /// sent is a value and is kept.
    /// </summary>
    public static T Get<T>(this MsgPackMap map, string key, Func<MsgPackValue, T> read, T absent) =>
        map.Find(key, out var value) && value.Type != TypeCode.Empty ? Read(key, value, read) : absent;

    /// <summary>Every value whose key isn't among the known ones.</summary>
    public static Dictionary<string, T> GetOthers<T>(
        this MsgPackMap map, Func<MsgPackValue, T> read, params ReadOnlySpan<string> known)
    {
        var others = new Dictionary<string, T>();
        foreach (var (key, value) in map)
        {
            // With no known keys every entry is read, which is how Map uses this.
            if (!known.Contains(key))
                others.Add(key, Read(key, new MsgPackValue(value), read));
        }
        return others;
    }

    public static bool Bool(this MsgPackValue value) => value.Type switch
    {
        TypeCode.Empty => false,
        TypeCode.Boolean => (bool)value.ToObject()!,
        _ => throw Unfit(value, "a yes or no"),
    };

    /// <summary>
    /// Goes through Long first, so the range is checked before the cast: 3000000000 is refused
    /// instead of wrapping to a negative number.
    /// </summary>
    public static int Int(this MsgPackValue value) =>
        value.Long() is >= int.MinValue and <= int.MaxValue and var number ? (int)number : throw Unfit(value, "a smaller number");

    /// <summary>
    /// A UInt64 is taken only while Integer isn't negative, because numbers from
    /// 9223372036854775808 up don't fit a long. Fractional kinds are refused, not rounded.
    /// </summary>
    public static long Long(this MsgPackValue value) => value.Type switch
    {
        TypeCode.Empty or TypeCode.Int32 or TypeCode.UInt32 or TypeCode.Int64 => value.Integer,
        TypeCode.UInt64 when value.Integer >= 0 => value.Integer,
        _ => throw Unfit(value, "a whole number"),
    };

    /// <summary>
    /// Narrows without a range check: digits beyond the precision of a float are lost, and 1e300
    /// becomes infinity.
    /// </summary>
    public static float Float(this MsgPackValue value) => (float)value.Double();

    /// <summary>
    /// Whole numbers are accepted too, through Long, since a peer may send 2 where 2.0 is meant;
    /// nil thus gives 0.
    /// </summary>
    public static double Double(this MsgPackValue value) =>
        value.Type is TypeCode.Single or TypeCode.Double ? value.Real : value.Long();

    public static string String(this MsgPackValue value) => value.Type switch
    {
        TypeCode.Empty => "",
        TypeCode.String => value.ToString(),
        _ => throw Unfit(value, "a text"),
    };

    /// <summary>A name from an enumeration, in any letter case. An unknown one, from a newer peer, reads as the first.</summary>
    public static T Enum<T>(this MsgPackValue value) where T : struct, Enum =>
        System.Enum.TryParse<T>(value.String(), ignoreCase: true, out var name) ? name : default;

    public static byte[] Bytes(this MsgPackValue value) => Reference<byte[]>(value, "bytes") ?? [];

    /// <summary>
    /// nil is read as an empty map, so each parameter of the record gets its default value.
    /// </summary>
    public static T Document<T>(this MsgPackValue value) where T : IDocument<T> =>
        T.Read(Reference<MsgPackMap>(value, "a map") ?? new MsgPackMap());

    /// <summary>
    /// One unfit item fails the whole list, and the message doesn't tell its place, because only
    /// maps add their keys.
    /// </summary>
    public static T[] List<T>(this MsgPackValue value, Func<MsgPackValue, T> read)
    {
        if (Reference<MsgPackList>(value, "a list") is not { } list)
            return [];
        var items = new T[list.ValueCount];
        for (var i = 0; i < items.Length; i++)
            items[i] = read(list[i]);
        return items;
    }

    public static Dictionary<string, T> Map<T>(this MsgPackValue value, Func<MsgPackValue, T> read) =>
        Reference<MsgPackMap>(value, "a map") is { } map ? map.GetOthers(read) : [];

    public static void WriteList<T>(ref this MessagePackWriter writer, IReadOnlyList<T> items, WriteItem<T> writeItem)
    {
        writer.WriteArrayHeader(items.Count);
        for (var i = 0; i < items.Count; i++)
            writeItem(ref writer, items[i]);
    }

    public static void WriteMap<T>(ref this MessagePackWriter writer, IReadOnlyDictionary<string, T> map, WriteItem<T> writeItem)
    {
        writer.WriteMapHeader(map.Count);
        writer.WriteEntries(map, writeItem);
    }

    /// <summary>
    /// Writes no header, so that the entries can lie beside other keys of the same map. The caller
    /// must have counted them: two fixed keys and three entries need a header of 5.
    /// </summary>
    public static void WriteEntries<T>(
        ref this MessagePackWriter writer, IReadOnlyDictionary<string, T> map, WriteItem<T> writeItem)
    {
        foreach (var (key, value) in map)
        {
            writer.Write(key);
            writeItem(ref writer, value);
        }
    }

    /// <summary>Writes a value that was read before as what it was.</summary>
    public static void WriteAny(ref this MessagePackWriter writer, MsgPackValue value)
    {
        switch (value.ToObject())
        {
            case null: writer.WriteNil(); break;
            case bool flag: writer.Write(flag); break;
            case string text: writer.Write(text); break;
            case float number: writer.Write(number); break;
            case double number: writer.Write(number); break;
            // Has its own case because Integer is signed and can't hold the upper half of the
            // range; other whole numbers go through Integer below.
            case ulong number: writer.Write(number); break;
            case byte[] bytes: writer.Write(bytes); break;
            case MsgPackList list:
                writer.WriteArrayHeader(list.ValueCount);
                for (var i = 0; i < list.ValueCount; i++)
                    writer.WriteAny(list[i]);
                break;
            case MsgPackMap map:
                writer.WriteMapHeader(map.ValueCount);
                foreach (var (key, item) in map)
                {
                    writer.Write(key);
                    writer.WriteAny(new MsgPackValue(item));
                }
                break;
            default: writer.Write(value.Integer); break;
        }
    }

    static T Read<T>(string key, MsgPackValue value, Func<MsgPackValue, T> read)
    {
        try
        {
            return read(value);
        }
        catch (DocumentException fault)
        {
            // Nested maps build the text from the inside out, as in "parts: 7: ...". The keys are
            // only in the message here; Path stays empty.
            throw new DocumentException($"{key}: {fault.Message}");
        }
    }

    /// <summary>
    /// Tells nil from a wrong kind: nil gives null, for which each caller puts its own empty value,
    /// while anything that isn't a T is an error.
    /// </summary>
    static T? Reference<T>(MsgPackValue value, string wanted) where T : class =>
        value.Type == TypeCode.Empty ? null : value.ToObject() as T ?? throw Unfit(value, wanted);

    static DocumentException Unfit(MsgPackValue value, string wanted) => new($"{value} stands where {wanted} belongs");
}
