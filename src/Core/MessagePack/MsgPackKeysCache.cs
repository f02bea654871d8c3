namespace Kelvarn;

/// <summary>Finds the keys that an earlier map of the document had, so that the rows of a table share theirs.</summary>
sealed class MsgPackKeysCache
{
    const int Size = 256;

    readonly MsgPackKeys?[] sets = new MsgPackKeys?[Size];

    /// <summary>The set of just these keys in this order; when there is none, a place for it.</summary>
    public ref MsgPackKeys? Find(ReadOnlySpan<string> names, out bool found)
    {
        var hash = 0;
        foreach (var name in names)
            hash = hash * 31 + name.Length;
        ref var set = ref sets[(hash ^ (hash >> 8)) & (Size - 1)];
        found = set is not null && set.Names.SequenceEqual(names);
        return ref set;
    }

    public void Clear() => Array.Clear(sets);
}
