namespace Kelvarn.Documents;

using System.Globalization;

/// <summary>
/// The kinds of value that documents hold. A number may have come in any width; nil reads as nothing; a value of another kind is
/// an error.
/// </summary>
public static class DocumentReading
{
    public static bool Bool(this MsgPackValue value) => value.Type switch
    {
        TypeCode.Empty => false,
        TypeCode.Boolean => (bool)value.ToObject()!,
        _ => throw Unfit(value, "a yes or no"),
    };

    public static int Int(this MsgPackValue value) =>
        value.Long() is >= int.MinValue and <= int.MaxValue and var number ? (int)number : throw Unfit(value, "a smaller number");

    public static long Long(this MsgPackValue value) => value.Type switch
    {
        TypeCode.Empty or TypeCode.Int32 or TypeCode.UInt32 or TypeCode.Int64 => value.Integer,
        TypeCode.UInt64 when value.Integer >= 0 => value.Integer,
        _ => throw Unfit(value, "a whole number"),
    };

    public static float Float(this MsgPackValue value) => (float)value.Double();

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

    public static byte[] Bytes(this MsgPackValue value) => value.ToObject() switch
    {
        null => [],
        byte[] bytes => bytes,
        _ => throw Unfit(value, "bytes"),
    };

    public static T Document<T>(this MsgPackValue value) where T : IDocument<T> => T.Read(value.Map());

    public static T[] List<T>(this MsgPackValue value, Func<MsgPackValue, T> read) => value.ToObject() switch
    {
        null => [],
        IEnumerable<object?> list => [.. list.Select(item => read(new MsgPackValue(item)))],
        _ => throw Unfit(value, "a list"),
    };

    public static Dictionary<string, T> Map<T>(this MsgPackValue value, Func<MsgPackValue, T> read) =>
        value.Map().GetOthers(read);

    /// <summary>
    /// A map whose keys are whole numbers. They may also have come as texts. Of two that mean the same number, the last counts, as it
    /// does in every map.
    /// </summary>
    public static Dictionary<long, T> NumberedMap<T>(this MsgPackValue value, Func<MsgPackValue, T> read)
    {
        Dictionary<long, T> map = [];
        foreach (var (name, item) in value.Map(read))
        {
            if (!long.TryParse(name, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var key))
                throw new DocumentException($"\"{name}\" stands where the number of an entry belongs");
            map[key] = item;
        }
        return map;
    }

    static DocumentMap Map(this MsgPackValue value) => value.ToObject() switch
    {
        null => default,
        MsgPackMap map => map,
        Dictionary<string, object> properties => properties,
        _ => throw Unfit(value, "a map"),
    };

    static DocumentException Unfit(MsgPackValue value, string wanted) => new($"{value} stands where {wanted} belongs");
}
