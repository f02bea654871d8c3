namespace Kelvarn;

using System.Collections;

/// <summary>A decoded map from texts to values, in the order they were stored.</summary>
public sealed class MsgPackMap : IEnumerable<KeyValuePair<string, object?>>
{
    MsgPackKeys keys;
    MsgPackValue[] values;
    bool sharesKeys;

    public MsgPackMap(int count = 0)
    {
        keys = new MsgPackKeys(count);
        values = count == 0 ? [] : new MsgPackValue[count];
    }

    /// <summary>A map over keys that others use too.</summary>
    internal MsgPackMap(MsgPackKeys keys, MsgPackValue[] values)
    {
        this.keys = keys;
        this.values = values;
        sharesKeys = true;
    }

    public int ValueCount => keys.Count;

    /// <summary>Stores a value. A key that is there already keeps its place in the order.</summary>
    public void SetValue(string key, object? value) => SetValue(key, new MsgPackValue(value));

    /// <summary>The value under the key; an absent key is an error.</summary>
    public object? GetValue(string key) =>
        Find(key, out var value) ? value.ToObject() : throw new KeyNotFoundException($"The map has no key '{key}'.");

    public bool TryGetValue(string key, out object? value)
    {
        var found = Find(key, out var stored);
        value = stored.ToObject();
        return found;
    }

    /// <summary>As <see cref="TryGetValue"/>, without making an object of a number.</summary>
    public bool Find(string key, out MsgPackValue value)
    {
        var index = keys.IndexOf(key);
        value = index < 0 ? default : values[index];
        return index >= 0;
    }

    /// <summary>An entry by its place in the order, without making an object of a number.</summary>
    public KeyValuePair<string, MsgPackValue> At(int index) => new(keys[index], values[index]);

    public bool ContainsKey(string key) => keys.IndexOf(key) >= 0;

    public void Clear()
    {
        keys = new MsgPackKeys(0);
        values = [];
        sharesKeys = false;
    }

    /// <summary>A copy with copies of all maps and lists inside.</summary>
    public MsgPackMap Clone() => new(ShareKeys(), Array.ConvertAll(values, value => value.Clone()));

    public Enumerator GetEnumerator() => new(this);

    public override string ToString() => nameof(MsgPackMap);

    IEnumerator<KeyValuePair<string, object?>> IEnumerable<KeyValuePair<string, object?>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void SetValue(string key, MsgPackValue value)
    {
        var index = keys.IndexOf(key);
        if (index < 0)
        {
            if (sharesKeys)
                keys = keys.Copy();
            sharesKeys = false;
            index = keys.Count;
            keys.Add(key);
            if (index == values.Length)
                Array.Resize(ref values, Math.Max(4, 2 * index));
        }
        values[index] = value;
    }

    internal MsgPackKeys ShareKeys()
    {
        sharesKeys = true;
        return keys;
    }

    public struct Enumerator(MsgPackMap map) : IEnumerator<KeyValuePair<string, object?>>
    {
        int index = -1;

        public readonly KeyValuePair<string, object?> Current => new(map.keys[index], map.values[index].ToObject());

        readonly object IEnumerator.Current => Current;

        public bool MoveNext() => ++index < map.ValueCount;

        public void Reset() => index = -1;

        public readonly void Dispose()
        {
        }
    }
}
