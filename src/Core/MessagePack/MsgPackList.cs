namespace Kelvarn;

using System.Collections;

/// <summary>A decoded array, in the order of the document.</summary>
public sealed class MsgPackList : IEnumerable<object?>
{
    MsgPackValue[] values;

    public MsgPackList(int count = 0) => values = count == 0 ? [] : new MsgPackValue[count];

    internal MsgPackList(MsgPackValue[] values)
    {
        this.values = values;
        ValueCount = values.Length;
    }

    public int ValueCount { get; private set; }

    /// <summary>An element without making an object of a number.</summary>
    public MsgPackValue this[int index]
    {
        get
        {
            ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)index, (uint)ValueCount, nameof(index));
            return values[index];
        }
    }

    public object? GetValue(int index) => this[index].ToObject();

    public void AddValue(object? value)
    {
        if (ValueCount == values.Length)
            Array.Resize(ref values, Math.Max(4, 2 * ValueCount));
        values[ValueCount++] = new MsgPackValue(value);
    }

    /// <summary>A copy with copies of all maps and lists inside.</summary>
    public MsgPackList Clone() => new(Array.ConvertAll(values[..ValueCount], value => value.Clone()));

    public IEnumerator<object?> GetEnumerator()
    {
        for (var i = 0; i < ValueCount; i++)
            yield return values[i].ToObject();
    }

    public override string ToString() => nameof(MsgPackList);

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
