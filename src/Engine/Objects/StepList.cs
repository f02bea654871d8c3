namespace Kelvarn.Engine;

/// <summary>
/// What is stepped each frame, in the order in which it came. Members may come and go during a pass: a removed one is not
/// visited any more, a new one is visited in the same pass. Passing through it allocates nothing.
/// </summary>
public sealed class StepList<T> where T : class
{
    readonly List<T?> members = [];
    readonly Dictionary<T, int> places = new(ReferenceEqualityComparer.Instance);
    int passes;

    public int Count => places.Count;

    public void Add(T member)
    {
        if (places.TryAdd(member, members.Count))
            members.Add(member);
    }

    public void Remove(T member)
    {
        if (places.Remove(member, out var place))
            members[place] = null;
    }

    public Pass GetEnumerator()
    {
        if (passes == 0 && members.Count > 2 * places.Count + 8)
            CloseGaps();
        passes++;
        return new Pass(this);
    }

    void CloseGaps()
    {
        members.RemoveAll(member => member is null);
        for (var i = 0; i < members.Count; i++)
            places[members[i]!] = i;
    }

    public struct Pass(StepList<T> list) : IDisposable
    {
        int next;

        public T Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (next < list.members.Count)
            {
                if (list.members[next++] is { } member)
                {
                    Current = member;
                    return true;
                }
            }
            return false;
        }

        public readonly void Dispose() => list.passes--;
    }
}
