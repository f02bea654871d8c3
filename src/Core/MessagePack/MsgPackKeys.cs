namespace Kelvarn;

using System.Numerics;
using System.Runtime.CompilerServices;

/// <summary>The keys of a map in their order. Maps that were read with equal keys, like rows of a table, share them.</summary>
sealed class MsgPackKeys(int capacity)
{
    // Up to here comparing the key with each is faster than looking it up.
    const int FewKeys = 8;

    string[] names = capacity == 0 ? [] : new string[capacity];

    // Places in `names` plus 1 by the hash of the name, 0 for none; made when first needed.
    int[]? slots;

    public int Count { get; private set; }

    public string this[int index] => names[index];

    public ReadOnlySpan<string> Names => names.AsSpan(0, Count);

    /// <summary>The place of a key, or -1.</summary>
    [MethodImpl(MsgPackReader.FastAtOnce)]
    public int IndexOf(string key)
    {
        ArgumentNullException.ThrowIfNull(key);
        if (Count <= FewKeys)
            return Names.IndexOf(key);
        // Several threads may get here at once with shared keys: each makes the same table, and any of them serves.
        var table = slots ?? (slots = MakeSlots());
        for (var slot = key.GetHashCode() & (table.Length - 1); table[slot] != 0; slot = (slot + 1) & (table.Length - 1))
        {
            if (names[table[slot] - 1] == key)
                return table[slot] - 1;
        }
        return -1;
    }

    /// <summary>Adds a key that isn't there yet.</summary>
    public void Add(string key)
    {
        if (Count == names.Length)
            Array.Resize(ref names, Math.Max(4, 2 * Count));
        names[Count++] = key;
        if (slots is null)
            return;
        if (2 * Count > slots.Length)
            slots = null;
        else
            Insert(slots, Count - 1);
    }

    public MsgPackKeys Copy()
    {
        var copy = new MsgPackKeys(Count + 1) { Count = Count };
        Names.CopyTo(copy.names);
        return copy;
    }

    int[] MakeSlots()
    {
        var table = new int[BitOperations.RoundUpToPowerOf2((uint)names.Length * 2)];
        for (var i = 0; i < Count; i++)
            Insert(table, i);
        return table;
    }

    [MethodImpl(MsgPackReader.FastAtOnce)]
    void Insert(int[] table, int index)
    {
        var slot = names[index].GetHashCode() & (table.Length - 1);
        while (table[slot] != 0)
            slot = (slot + 1) & (table.Length - 1);
        table[slot] = index + 1;
    }
}
