/*
 * Lets a document be read in one way from two sources, a MsgPackMap or a dictionary of kept
 * properties. Each conversion sets one field and leaves the other null. Get looks a key up through
 * Find, GetOthers walks the entries, and both pass values through Read, which adds the key to the
 * path of a fault.
 */
namespace Kelvarn.Documents;

/// <summary>What a document is read from: a map as it arrived, or the properties that the client keeps of one.</summary>
public readonly struct DocumentMap
{
    /// <summary>
    /// Both fields are null in a default value, which reads as a map without keys; Document.TryRead
    /// passes one for null bytes.
    /// </summary>
    readonly MsgPackMap? map;
    readonly Dictionary<string, object>? properties;

    DocumentMap(MsgPackMap? map, Dictionary<string, object>? properties)
    {
        this.map = map;
        this.properties = properties;
    }

    public static implicit operator DocumentMap(MsgPackMap map) => new(map, null);

    public static implicit operator DocumentMap(Dictionary<string, object> properties) => new(null, properties);

    public T Get<T>(string key, Func<MsgPackValue, T> read) => Read(key, Find(key), read);

    public T Get<T>(string key, Func<MsgPackValue, T> read, T absent) =>
        Find(key) is { Type: not TypeCode.Empty } value ? Read(key, value, read) : absent;

    /// <summary>Every value whose key isn't among the known ones.</summary>
    public Dictionary<string, T> GetOthers<T>(Func<MsgPackValue, T> read, params ReadOnlySpan<string> known)
    {
        var others = new Dictionary<string, T>();
        foreach (var (key, value) in map ?? (IEnumerable<KeyValuePair<string, object?>>?)properties ?? [])
        {
            if (!known.Contains(key))
                others.Add(key, Read(key, new MsgPackValue(value), read));
        }
        return others;
    }

    MsgPackValue Find(string key)
    {
        if (properties is not null)
            return new MsgPackValue(properties.GetValueOrDefault(key));
        MsgPackValue value = default;
        map?.Find(key, out value);
        return value;
    }

    static T Read<T>(string key, MsgPackValue value, Func<MsgPackValue, T> read)
    {
        try
        {
            return read(value);
        }
        catch (DocumentException fault)
        {
            // A fault in entry "7" of "parts" takes on "7" first and then "parts", so Path runs
            // from the outside in, and Document.ReadWhatFits can drop just that entry.
            throw fault.Under(key);
        }
    }
}
