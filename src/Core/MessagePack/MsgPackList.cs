namespace Kelvarn;

using System.Collections;

/// <summary>A decoded array, in the order of the document.</summary>
public sealed class MsgPackList : IEnumerable<object?>
{
    readonly List<MsgPackValue> values;

    public MsgPackList(int count = 0) => values = new List<MsgPackValue>(count);

    internal MsgPackList(ReadOnlySpan<MsgPackValue> content)
    {
        values = new List<MsgPackValue>(content.Length);
        values.AddRange(content);
    }

    public int ValueCount => values.Count;

    /// <summary>An element without making an object of a number.</summary>
    public MsgPackValue this[int index] => values[index];

    public object? GetValue(int index) => values[index].ToObject();

    public void AddValue(object? value) => values.Add(new MsgPackValue(value));

    /// <summary>A copy with copies of all maps and lists inside.</summary>
    public MsgPackList Clone()
    {
        var copy = new MsgPackList(ValueCount);
        foreach (var value in values)
            copy.values.Add(value.Clone());
        return copy;
    }

    public IEnumerator<object?> GetEnumerator()
    {
        foreach (var value in values)
            yield return value.ToObject();
    }

    public override string ToString() => nameof(MsgPackList);

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
