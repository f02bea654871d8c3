namespace Miravoll.Utility;

using System.Diagnostics.CodeAnalysis;

/// <summary>A dictionary that is stored as two lists. Keys are looked up in these, as they were last stored or read.</summary>
public class SerializableDictionary<TKey, TValue> : Dictionary<TKey, TValue> where TKey : notnull
{
    public List<TKey> keys = [];
    public List<TValue> values = [];

    public void OnBeforeSerialize()
    {
        keys = [.. Keys];
        values = [.. Values];
    }

    public void OnAfterDeserialize()
    {
        Clear();
        if (keys.Count != values.Count)
        {
            throw new InvalidDataException(
                $"there are {keys.Count} keys and {values.Count} values after deserialization. " +
                "Make sure that both key and value types are serializable.");
        }
        foreach (var (key, value) in keys.Zip(values))
            Add(key, value);
    }

    public new bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        var place = keys.IndexOf(key);
        value = place < 0 ? default : values[place];
        return place >= 0;
    }
}
