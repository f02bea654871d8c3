/*
 * Looks up dictionary entries with a fallback for missing keys, which is either stored on the way
 * or only handed back, and copies untyped dictionaries into typed ones.
 */
namespace Miravoll.Utility;

using System.Collections;

public static class DictionaryUtility
{
    public static TValue GetOrAddValue<TKey, TValue>(IDictionary<TKey, TValue> dict, TKey key) where TValue : new() =>
        GetOrAddValue(dict, key, static () => new TValue());

    public static TValue GetOrAddValue<TKey, TValue>(IDictionary<TKey, TValue> dict, TKey key, Func<TValue> creator)
    {
        // The creator runs only for a missing key; a stored null counts as present and is returned
        // as it is.
        if (!dict.TryGetValue(key, out var value))
            dict.Add(key, value = creator());
        return value;
    }

    public static TValue GetValueOrDefault<TKey, TValue>(IReadOnlyDictionary<TKey, TValue> dict, TKey key, TValue defaultValue) =>
        dict.TryGetValue(key, out var value) ? value : defaultValue;

    /// <summary>What the creator makes isn't added.</summary>
    public static TValue GetValueOrDefault<TKey, TValue>(
        IReadOnlyDictionary<TKey, TValue> dict, TKey key, Func<TValue> valueCreator) =>
        dict.TryGetValue(key, out var value) ? value : valueCreator();

    /// <summary>The entries of a loose dictionary that have the wanted types.</summary>
    public static Dictionary<TKey, TValue> HybridToDictionary<TKey, TValue>(IDictionary hd) where TKey : notnull
    {
        var typed = new Dictionary<TKey, TValue>();
        foreach (DictionaryEntry entry in hd)
        {
            // Entries of other types are skipped silently, and so is a null value, since a type
            // pattern never matches null.
            if (entry is { Key: TKey key, Value: TValue value })
                typed.Add(key, value);
        }
        return typed;
    }
}
